using System.Numerics;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Core;

/// <summary>Fighters and monsters that only stand about. They breathe, each in its own time.</summary>
internal static class Mascots
{
    private const float BreathSeconds = 1.6f;
    private const float BreathDepth = 0.02f;
    private const float HeadSway = 2f;

    /// <summary>How far behind the breath the head moves.</summary>
    private const float SwayDelay = 0.15f;

    // Where the feet are in the drawings: fighters on their cloth, monsters at one height.
    private const float ClothMargin = 0.04f;
    private const float MonsterGround = -0.3f;

    extension(Transform parent)
    {
        /// <summary>Puts a mascot with its feet on a point.</summary>
        /// <param name="drawing">The drawing's path below the art folder.</param>
        /// <param name="place">Where the feet stand, in the parent's space.</param>
        /// <param name="scale">Units of the parent to a cell of the backpack.</param>
        /// <param name="isTurned">Friends look left and monsters right, unless they are turned round.</param>
        public Transform AddMascot(string drawing, Vector2 place, float scale, bool isTurned = false)
        {
            var figure = Pictures.RequireFigure(drawing);
            var cloth = figure.Find("mat")?.Sprite.Bounds;
            var feet = new Vector2(figure.Find("body")?.Pivot.X ?? 0f, cloth?.Y + ClothMargin ?? MonsterGround);
            var mascot = parent.Add("Mascot", place);
            mascot.LocalScale = new Vector2(scale);
            mascot.AddPicture("ui/shadow").Transform.LocalScale = new Vector2(0.5f * MathF.Max(1f, (cloth?.Width ?? 0f) * 0.8f));
            var body = mascot.Add("Body");
            var parts = body.AddFigure(figure, place: -feet);
            foreach (var name in (string[])["mat", "tier"]) parts.Child(name)?.SetActive(false);

            var side = isTurned ? -1f : 1f;
            var phase = 0.37f * place.X / scale;
            var breath = new Clip(BreathSeconds, loop: true).Scale(body, t =>
            {
                var air = BreathDepth * MathF.Sin((t + phase) * MathF.Tau);
                return new Vector2(side * (1f - 0.5f * air), 1f + air);
            });
            if (parts.Descendant("head") is { } head)
                breath.Turn(head.Transform, t => HeadSway * MathF.Sin((t + phase - SwayDelay) * MathF.Tau));
            mascot.Object.Add<Animator>(animator =>
            {
                animator.Unscaled = true;
                animator.Controller = new AnimatorController().Layer("Base", layer => layer.State("Breathe", breath));
            });
            return mascot;
        }
    }
}
