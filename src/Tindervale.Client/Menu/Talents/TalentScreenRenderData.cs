using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Progression.Talents;

namespace Tindervale.Client.Menu.Talents;

public enum TalentCellViewState
{
    Locked = 0,

    /// <summary>The player has reached the talent's level.</summary>
    Reached = 1,
    Claimed = 2,
}

public enum TalentBuyPopupButtonState
{
    Unavailable = 0,
    NotEnoughCurrency = 1,
    Available = 2,
}

/// <summary>The whole talent tree as it stands now. Line 0 is the lowest.</summary>
/// <param name="SelectedNodeId">Empty if no talent is looked at.</param>
/// <param name="MaxBoughtLineIndex">The highest line with a bought talent, or -1.</param>
/// <param name="AutoScrollLineIndex">The highest line with a bought talent of the first track, or -1.</param>
public sealed record TalentScreenRenderData(
    IReadOnlyList<TalentLineRenderData> Lines, string SelectedNodeId, TalentPopupRenderData? PopupData, int MaxBoughtLineIndex,
    int AutoScrollLineIndex);

/// <summary>Up to two talents that unlock side by side.</summary>
public sealed class TalentLineRenderData
{
    public int TrackIndex;
    public int UnlockCompletedLevelIndex;
    public bool ShowLevelLabel;

    /// <summary>Whether the line is shaded because its level is not reached yet.</summary>
    public bool NonReachLevelImageActive;

    public string LevelLabelText = "";
    public bool LeftProgressActive;
    public bool RightProgressActive;
    public TalentCellRenderData? LeftCell;
    public TalentCellRenderData? RightCell;
}

public sealed class TalentCellRenderData
{
    public TalentNodeConfigData? Node;
    public TalentCellViewState State;
    public bool CanBuy;
    public string NameText = "";
}

/// <summary>What the popup shows about one talent.</summary>
public sealed record TalentPopupRenderData(
    TalentNodeConfigData Node, string TitleText, string DescriptionText, string CostText, string RequiredLevelText,
    TalentBuyPopupButtonState ButtonState, SpriteResizerData? CurrencySpriteData, bool IsPurchased);
