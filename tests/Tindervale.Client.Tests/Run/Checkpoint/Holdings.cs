using Tindervale.Client.Core;
using Tindervale.Client.Hud;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Tests.Run.Checkpoint;

/// <summary>What a player has, in words that two sessions can be compared by. What is left to chance is only counted.</summary>
internal static class Holdings
{
    public static string Of(Player player)
    {
        var state = player.Game.Resolve<ProjectSaveState>();
        var wallet = player.Game.Resolve<WalletDomainService>();
        var camp = $"level {state.CurrentLevelIndex + 1}, " + string.Join(' ', GameConstants.CurrencyIds.AllIds
            .Where(id => id != GameConstants.CurrencyIds.Energy && wallet.GetCurrency(id) > 0).Select(id => $"{id} {wallet.GetCurrency(id)}"));
        if (Scenes.Active.Name != SceneNames.Gameplay) return camp;

        var run = player.Battle.RunState;
        var xp = run.currentXp + Enumerable.Range(0, run.xpLevel).Sum(RunState.ResolveRequiredXp);
        var offers = player.Loop.DebugController.DebugBuildShopOffersSummary().Split('\n')[1..];
        return $"{camp}; wave {run.CurrentWave}, coins {run.RunCurrency}, xp {xp}, choosing {run.Perks.HasPendingChoice}, "
            + $"perks {run.Perks.ResolutionHistory.Count}, perk ads {state.PerkChoiceRerollAdsRemainingUses}+{state.PerkChoiceClaimAllAdsRemainingUses}, "
            + $"free perk rerolls {run.FreePerkChoiceRerollsRemaining}, tiers {player.Backpack.ItemsData.Sum(item => item.tier)}, "
            + $"trees {player.Backpack.BlockedCells.Count}, revived {run.ReviveUsed}, "
            + $"reroll for {player.Game.Resolve<GameplayLoopHudView>().rerollCostText.Text}, offers {offers.Length}, stored {offers.Count(offer => offer.Contains("stored=true"))}";
    }
}
