using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Progression.Talents;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Menu.Talents;

/// <summary>Works out how the talent tree looks from the table and from what the player has.</summary>
public sealed class TalentScreenBuilder(
    TalentDatabaseData table,
    TalentProgressStateData progress,
    ProjectSaveState projectSaveState,
    TalentPurchaseService purchaseService,
    RewardVisualService rewardVisualService)
{
    public TalentScreenRenderData Build(string selectedNodeId)
    {
        var lines = BuildLines();
        var selected = Array.Find(table.nodes ?? [], node => node is not null && node.nodeId == selectedNodeId);
        var (left, right) = (FindLastBought(lines, line => line.LeftCell), FindLastBought(lines, line => line.RightCell));
        return new TalentScreenRenderData(
            lines, selected is null ? "" : selectedNodeId, selected is null ? null : BuildPopup(selected), Math.Max(left, right), left);
    }

    /// <summary>Whether it is the talent's turn to be bought, and whether the player can pay for it.</summary>
    public TalentBuyPopupButtonState GetButtonState(TalentNodeConfigData node) =>
        GetButtonState(node, purchaseService.FindNextNode(table, node.trackId));

    private static int FindLastBought(List<TalentLineRenderData> lines, Func<TalentLineRenderData, TalentCellRenderData?> cellOf) =>
        lines.FindLastIndex(line => cellOf(line) is { State: TalentCellViewState.Claimed });

    private static string LevelText(TalentNodeConfigData node) =>
        GameLocalization.WithParameters(GameLocalization.GetText(LocalizationKeys.Common.LEVEL_0), Math.Max(0, node.unlockCompletedLevelIndex) + 1);

    private static string TextOf(string? key) =>
        string.IsNullOrWhiteSpace(key) ? "" : GameLocalization.GetText(key.Trim(), LocalizationKeys.Weapons.GroupKey);

    private List<TalentLineRenderData> BuildLines()
    {
        var lineByBlock = new Dictionary<string, TalentLineRenderData>(StringComparer.Ordinal);
        foreach (var cell in BuildCells(TalentTrackIds.Primary))
        {
            var line = LineOf(cell.Node!);
            if (line.LeftCell is not null) Log.Error($"TalentPresenter found duplicate primary talent line for nodeId={cell.Node!.nodeId}.");
            line.LeftCell = cell;
        }

        foreach (var cell in BuildCells(TalentTrackIds.Secondary))
        {
            var line = LineOf(cell.Node!);
            if (line.RightCell is not null) Log.Error($"TalentPresenter found duplicate secondary talent line for nodeId={cell.Node!.nodeId}.");
            line.RightCell = cell;
        }

        var lines = lineByBlock.Values.OrderBy(line => line.UnlockCompletedLevelIndex).ThenBy(line => line.TrackIndex).ToList();
        var (left, right) = (FindLastBought(lines, line => line.LeftCell), FindLastBought(lines, line => line.RightCell));
        for (var i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            line.LeftProgressActive = left >= i;
            line.RightProgressActive = right >= i;
            line.NonReachLevelImageActive = projectSaveState.CurrentLevelIndex < line.UnlockCompletedLevelIndex;
            line.ShowLevelLabel = i == lines.Count - 1 || lines[i + 1].UnlockCompletedLevelIndex != line.UnlockCompletedLevelIndex;
        }

        return lines;

        TalentLineRenderData LineOf(TalentNodeConfigData node)
        {
            var key = TalentDatabaseData.GetBlockKey(node);
            if (lineByBlock.TryGetValue(key, out var line)) return line;
            return lineByBlock[key] = new TalentLineRenderData
            {
                TrackIndex = node.trackIndex,
                UnlockCompletedLevelIndex = Math.Max(0, node.unlockCompletedLevelIndex),
                LevelLabelText = LevelText(node),
            };
        }
    }

    private IEnumerable<TalentCellRenderData> BuildCells(string trackId)
    {
        var next = purchaseService.FindNextNode(table, trackId);
        return TalentPurchaseService.GetTrack(table, trackId).Select(node => new TalentCellRenderData
        {
            Node = node,
            State = IsPurchased(node) ? TalentCellViewState.Claimed : IsReached(node) ? TalentCellViewState.Reached : TalentCellViewState.Locked,
            CanBuy = GetButtonState(node, next) == TalentBuyPopupButtonState.Available,
            NameText = TextOf(node.NameKey),
        });
    }

    private TalentBuyPopupButtonState GetButtonState(TalentNodeConfigData node, TalentNodeConfigData? next)
    {
        if (IsPurchased(node) || !IsReached(node) || next?.nodeId != node.nodeId) return TalentBuyPopupButtonState.Unavailable;
        return purchaseService.CanAfford(node) ? TalentBuyPopupButtonState.Available : TalentBuyPopupButtonState.NotEnoughCurrency;
    }

    private TalentPopupRenderData BuildPopup(TalentNodeConfigData node)
    {
        var cost = purchaseService.GetResolvedCostAmount(node);
        var (price, currency) = cost > 0
            ? (Amounts.Plain(cost), FindCurrencySprite(node))
            : (GameLocalization.GetText(LocalizationKeys.Common.FREE), null);
        var description = GameLocalization.WithParameters(TextOf(node.DescriptionKey), TalentAmounts.Format(node));
        return new TalentPopupRenderData(
            node, TextOf(node.NameKey), description, price, LevelText(node), GetButtonState(node), currency, IsPurchased(node));
    }

    private SpriteResizerData? FindCurrencySprite(TalentNodeConfigData node) => string.IsNullOrWhiteSpace(node.costCurrencyId)
        ? null
        : rewardVisualService.GetSpriteDataOrNull(new Reward(RewardKind.Currency, node.costCurrencyId, Math.Max(0, node.costAmount)));

    private bool IsPurchased(TalentNodeConfigData node) => progress.IsPurchased(node.nodeId);

    private bool IsReached(TalentNodeConfigData node) => projectSaveState.CurrentLevelIndex >= Math.Max(0, node.unlockCompletedLevelIndex);
}
