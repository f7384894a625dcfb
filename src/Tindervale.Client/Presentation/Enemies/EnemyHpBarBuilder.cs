using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Enemies;

internal static class EnemyHpBarBuilder
{
    public const float BossIconSize = 0.56f;

    // The pieces are drawn for the screen, on which a unit of the world is this long.
    private const float ScreenScale = Sprite.UnitsPerLength / 192f;
    private const float Rim = 0.06f;

    /// <summary>Draws the strip of lost HP in white.</summary>
    private static readonly Material s_white = MakeWhite();

    /// <summary>A bar in the middle of its parent.</summary>
    /// <param name="worldSize">In units of the world.</param>
    public static EnemyHpBar Build(Transform parent, Vector2 worldSize, bool isBoss)
    {
        var size = worldSize / ScreenScale;
        var bar = parent.Add("HpBar");
        var root = bar.Add("Look");
        var bounce = root.Add("Bounce");
        bounce.LocalScale = new Vector2(ScreenScale);
        var back = bounce.AddPicture("ui/hp-bar");
        if (isBoss) Stretch(back, size);

        // PERF: a bar of the drawing's own proportions is drawn in one piece instead of three.
        else back.Transform.LocalScale = size / (back.Sprite?.Bounds.Size ?? Vector2.One);

        // Both parts begin at the left end, so that they shrink towards it.
        var room = size - new Vector2(2f * Rim);
        var left = new Vector2(-room.X * 0.5f, 0f);
        var (fill, foreground) = AddPart(bounce, isBoss ? "ui/hp-fill-boss" : "ui/hp-fill", 1, left, room);
        var (delta, deltaRenderer) = AddPart(bounce, "ui/hp-fill", 2, left, room);
        deltaRenderer.Material = s_white;
        if (isBoss)
        {
            // Beside the bar, not on it, where it would hide the last of the fill.
            var place = new Vector2(-0.5f * worldSize.X - 0.3f * BossIconSize, 0.05f);
            root.AddPicture("icons/boss", 3, place).Transform.LocalScale = new Vector2(BossIconSize);
        }

        root.Object.SetActive(false);

        return bar.Object.Add<EnemyHpBar>(b =>
        {
            (b.hpBarRoot, b.hpBarBounceTransform) = (root.Object, bounce);
            (b.hpFillTransform, b.hpForeground) = (fill, foreground);
            (b.hpDeltaTransform, b.hpDeltaRenderer) = (delta, deltaRenderer);
        });
    }

    private static Material MakeWhite()
    {
        var material = new Material(MaterialKind.Flash);
        material.SetFloat(Material.Id("_HitFlash"), 1f);
        return material;
    }

    private static (Transform Part, SpriteRenderer Renderer) AddPart(Transform parent, string path, int order, Vector2 left, Vector2 size)
    {
        var part = parent.Add("Fill", left);
        var renderer = part.AddPicture(path, order, new Vector2(size.X * 0.5f, 0f));
        Stretch(renderer, size);
        return (part, renderer);
    }

    private static void Stretch(SpriteRenderer renderer, Vector2 size)
    {
        renderer.Mode = SpriteMode.Sliced;
        renderer.Size = size;

        // Wherever the drawing has its pivot, the bar stands in the middle.
        if (renderer.Sprite is { } sprite) renderer.Transform.LocalPosition += new Vector3((sprite.PivotShare - new Vector2(0.5f)) * size, 0f);
    }
}
