using Tindervale.Engine.Motion;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Menu.BattlePass;

/// <summary>How the rewards of a track roll by when the offer has opened.</summary>
public sealed class TrackAutoScroll
{
    /// <summary>The row at which the scroll ends. The first row is reached again after a whole round.</summary>
    public int targetRowIndex;

    /// <summary>The point of the list at which the target row stops, as a fraction from the top.</summary>
    public float scrollerOffset;

    /// <summary>The point of the target row that is aligned with <see cref="scrollerOffset"/>, as a fraction of its height.</summary>
    public float cellOffset;

    /// <summary>Counts the gap below the row as part of it.</summary>
    public bool useSpacing;

    public Ease tweenType = Ease.InOutCubic;
    public LoopDirection loopDirection = LoopDirection.Down;
    public float durationSeconds = 2.5f;

    /// <summary>How far the list is moved on once it has arrived.</summary>
    public float stopOffsetPixels;
}
