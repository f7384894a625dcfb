using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core;

namespace Tindervale.Client.Presentation.Backpack.Cells;

/// <summary>What stands on a cell that cannot be used: for a price it goes away, or it stays for ever.</summary>
public class BackpackBlockedCellView : SceneComponentBase
{
    private static readonly int s_offTrigger = Animator.Id("Off");
    private static readonly int s_lumberOffTrigger = Animator.Id("LumberOff");

    public Animator animator = null!;
    public TextLabel priceText = null!;

    /// <summary>The price tag around the text; null if the text stands alone.</summary>
    public SceneObject? priceRoot;

    /// <summary>Real seconds from the start of the last animation until the view is gone.</summary>
    public float unlockHideDelay = 2f;

    public GridCoord Coord { get; private set; }

    /// <summary>Whether the player can open the cell.</summary>
    public bool IsUnlockable { get; private set; }

    public void Initialize(GridCoord coord, Vector3 worldPosition, int unlockCost)
    {
        Coord = coord;
        Object.Name = FormattableString.Invariant($"BlockedCell_{coord.x}_{coord.y}");
        Transform.Position = worldPosition;
        IsUnlockable = true;
        SetPrice(unlockCost);
    }

    public void SetPrice(int unlockCost) => priceText.Text = Amounts.Plain(unlockCost);

    public void SetAffordable(bool canAfford, Color affordableColor, Color insufficientColor) =>
        priceText.Color = canAfford ? affordableColor : insufficientColor;

    public void SetLabelVisible(bool isVisible) => (priceRoot ?? priceText.Object).SetActive(isVisible);

    public void ConfigureAsUnavailable()
    {
        IsUnlockable = false;
        SetLabelVisible(false);
    }

    /// <summary>Plays the animation for a cell the player paid for, then destroys the view.</summary>
    public void PlayUnlockAndDestroy()
    {
        animator.ResetTrigger(s_offTrigger);
        PlayHideAnimation(s_offTrigger);
    }

    /// <summary>Plays the animation for a cell a lumberjack cleared, then destroys the view.</summary>
    public void PlayLumberUnlockAndDestroy() => PlayHideAnimation(s_lumberOffTrigger);

    public void DestroySelf()
    {
        if (this.IsAlive()) Lifetime.Destroy(Object);
    }

    private void PlayHideAnimation(int trigger)
    {
        animator.SetTrigger(trigger);
        new Sequence().Wait(unlockHideDelay).Call(DestroySelf).Unscaled().Link(Object);
    }
}
