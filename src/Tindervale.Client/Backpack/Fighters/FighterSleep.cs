using System.Numerics;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Backpack.Fighters;

/// <summary>How a stunned fighter looks: in the shade, and counting sheep that jump over its head one after another.</summary>
internal sealed class FighterSleep
{
    private const string SheepDrawing = "effects/status-stun";
    private const int SheepOrder = 60;
    private const float JumpHeight = 0.12f;

    // PERF: each tint needs a paint of its own, so the shade falls in steps.
    private const float ShadeSteps = 6f;

    private static readonly Color s_shade = Color.FromHex("#9C9CCB");

    private readonly IReadOnlyList<SpriteRenderer> _fighter;
    private readonly SceneObject _flock;
    private readonly Vector3[] _places;

    private float _shownShade;

    /// <param name="fighter">What lies in the shade.</param>
    /// <param name="place">Above the fighter's head.</param>
    public FighterSleep(SceneObject parent, IReadOnlyList<SpriteRenderer> fighter, Vector2 place)
    {
        _fighter = fighter;
        _flock = new SceneObject("Sheep", parent.Transform);
        _flock.Transform.LocalPosition = new Vector3(place, 0f);
        foreach (var part in Figure.Load(SheepDrawing)?.Parts ?? [])
        {
            var sheep = new SceneObject(part.Name, _flock.Transform);
            sheep.Transform.LocalPosition = new Vector3(part.Pivot, 0f);
            sheep.Add<SpriteRenderer>(r => (r.Sprite, r.Order) = (part.Sprite, SheepOrder));
        }

        _places = new Vector3[_flock.Transform.ChildCount];
        for (var i = 0; i < _places.Length; i++) _places[i] = _flock.Transform.ChildAt(i).LocalPosition;
        _flock.SetActive(false);
    }

    /// <param name="depth">0 is awake, 1 asleep.</param>
    /// <param name="time">The share of a round in which each sheep jumps once.</param>
    public void Show(float depth, float time)
    {
        var shade = MathF.Round(depth * ShadeSteps) / ShadeSteps;
        if (shade != _shownShade) Shade(shade);
        _flock.SetActive(shade > 0f);
        if (shade == 0f) return;
        _flock.Transform.LocalScale = new Vector2(depth);
        for (var i = 0; i < _places.Length; i++)
        {
            var jump = MathF.Max(MathF.Sin((time - i / (float)_places.Length) * MathF.Tau), 0f);
            _flock.Transform.ChildAt(i).LocalPosition = _places[i] + new Vector3(0f, jump * JumpHeight, 0f);
        }
    }

    private void Shade(float shade)
    {
        _shownShade = shade;
        var tint = Color.Lerp(Color.White, s_shade, shade);
        foreach (var renderer in _fighter) renderer.Color = tint.WithAlpha(renderer.Color.A);
    }
}
