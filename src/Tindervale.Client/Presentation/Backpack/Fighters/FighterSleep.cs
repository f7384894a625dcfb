using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.Presentation.Enemies;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Backpack.Fighters;

/// <summary>How a stunned fighter looks: in the shade, with sheep that jump over its head.</summary>
internal sealed class FighterSleep
{
    private const string SheepDrawing = "effects/status-stun";
    private const int SheepOrder = 60;

    // PERF: each tint needs a paint of its own, so the shade falls in steps.
    private const float ShadeSteps = 6f;

    private static readonly Color s_shade = Color.FromHex("#9C9CCB");

    private readonly IReadOnlyList<SpriteRenderer> _fighter;
    private readonly Transform _sheep;

    private float _shownShade;

    /// <param name="fighter">What lies in the shade.</param>
    /// <param name="place">Above the fighter's head.</param>
    public FighterSleep(Transform parent, IReadOnlyList<SpriteRenderer> fighter, Vector2 place)
    {
        _fighter = fighter;
        _sheep = parent.Add("Sheep", place);
        foreach (var part in Pictures.RequireFigure(SheepDrawing).Parts)
            _sheep.Add(part.Name, part.Pivot).Object.Add<SpriteRenderer>(r => (r.Sprite, r.Order) = (part.Sprite, SheepOrder));
        _sheep.Object.Add<SheepOverhead>();
        _sheep.Object.SetActive(false);
    }

    /// <param name="depth">0 is awake, 1 asleep.</param>
    public void Show(float depth)
    {
        var shade = MathF.Round(depth * ShadeSteps) / ShadeSteps;
        if (shade != _shownShade) Shade(shade);
        if (shade > 0f) _sheep.LocalScale = new Vector2(depth);
    }

    private void Shade(float shade)
    {
        _shownShade = shade;
        _sheep.Object.SetActive(shade > 0f);
        var tint = Color.Lerp(Color.White, s_shade, shade);
        foreach (var renderer in _fighter) renderer.Color = tint.WithAlpha(renderer.Color.A);
    }
}
