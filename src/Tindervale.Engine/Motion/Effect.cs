using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;

namespace Tindervale.Engine.Motion;

/// <summary>A visual that moves by itself after all animators have.</summary>
public abstract class Effect : SortedComponent, IVisual
{
    private static readonly List<Effect?> s_live = [];

    private protected Effect()
    {
    }

    /// <summary>Follows the real time instead of the game's.</summary>
    public bool Unscaled { get; set; }

    public abstract void Draw(Painter painter);

    protected override void OnEnable() => s_live.Add(this);

    // The gap is closed after the step under way, so that no effect is skipped.
    protected override void OnDisable() => s_live[s_live.IndexOf(this)] = null;

    internal static void StepAll()
    {
        for (var i = 0; i < s_live.Count; i++)
        {
            if (s_live[i] is { } effect) effect.Step(effect.Unscaled ? Time.UnscaledDelta : Time.Delta);
        }

        s_live.RemoveAll(static e => e is null);
    }

    internal static void Reset() => s_live.Clear();

    private protected abstract void Step(float seconds);
}
