using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Progression.Talents;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>Every talent, bought in its turn, changes a number of the run. No place of the tree that a save may hold is gone.</summary>
internal sealed class TalentsAreFelt : ContentRule
{
    private const int LevelsWithTalents = 100;

    public override IEnumerable<ContentFault> FindFaults(GameContent content)
    {
        var table = TalentDatabaseData.LoadDefault();
        foreach (var track in (string[])[TalentTrackIds.Primary, TalentTrackIds.Secondary])
        {
            var progress = new TalentProgressStateData();
            var before = NumbersOf(progress, table);
            foreach (var node in TalentPurchaseService.GetTrack(table, track))
            {
                progress.AddPurchasedNodeId(node.nodeId);
                var after = NumbersOf(progress, table);
                if (after == before) yield return new ContentFault($"talents, {node.nodeId}, value", "rounds to nothing");
                before = after;
            }

            var savedIds = Enumerable.Range(0, 2 * LevelsWithTalents).Select(block => $"{track}_{block / 2 + 1}_{block % 2}");
            foreach (var id in savedIds.Where(id => !progress.IsPurchased(id)))
                yield return new ContentFault("talents", $"lacks '{id}', which players have paid for");
        }
    }

    /// <summary>The slow cap counts as the whole charges that combat makes of it.</summary>
    private static TalentRuntimeStats NumbersOf(TalentProgressStateData progress, TalentDatabaseData table)
    {
        var stats = TalentRuntimeStatsResolver.Resolve(progress, table);
        EnemyEffectChargeRules.BindTalentRuntimeStatsProvider(() => stats);
        var slowCap = EnemyEffectChargeRules.GetSlowMaxCharges();
        EnemyEffectChargeRules.BindTalentRuntimeStatsProvider(null);
        return stats with { slowMaxChargesBonus = slowCap };
    }
}
