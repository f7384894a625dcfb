using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Progression.Mastery;

namespace Tindervale.Client.Run.Loop;

/// <summary>Reports the events of a run to the quests and the battle pass.</summary>
internal sealed class RunQuestReports(GameplayRuntimeController runtimeController, QuestController questController, IBattlePassXpAwards battlePass)
{
    /// <summary>The factions, with the names that quests use as their context id.</summary>
    private static readonly (WeaponMasteryFactionTag Faction, string Name)[] s_factions =
    [
        (WeaponMasteryFactionTag.Poison, "Poison"),
        (WeaponMasteryFactionTag.Frost, "Frost"),
        (WeaponMasteryFactionTag.Strike, "Strike"),
        (WeaponMasteryFactionTag.Electricity, "Electricity"),
    ];

    private bool _baseDamagedInCurrentWave;

    private BackpackService? Backpack => runtimeController.BackpackShopDragController.CurrentBackpackService;

    /// <summary>Reports an event that quests only count.</summary>
    public void Report(QuestEventType eventType, int amount = 1) => questController.ReportProgress(eventType, amount, "");

    public void ReportBattleStarted()
    {
        _baseDamagedInCurrentWave = false;
        Report(QuestEventType.BattleStarted);
        foreach (var (faction, name) in s_factions)
        {
            if (CountWeapons(faction) > 0) questController.ReportProgress(QuestEventType.BattleStartedWithFaction, 1, name);
        }
    }

    public void HandleQuestEnemyDied(EnemyRuntime enemy)
    {
        Report(QuestEventType.EnemyKilled);
        if (enemy.IsBoss) Report(QuestEventType.BossKilled);
    }

    public void HandleQuestDamageApplied(DamageAppliedData damage)
    {
        if (damage.AppliedDamage > 0) Report(QuestEventType.DamageDealt, damage.AppliedDamage);
    }

    public void HandleQuestBaseHpChanged(float previousBaseHp, float currentBaseHp) =>
        _baseDamagedInCurrentWave |= previousBaseHp > currentBaseHp && runtimeController.Controller?.State == BattleState.Battle;

    public void ReportWaveCompleted(int waveId)
    {
        Report(QuestEventType.WaveCompleted);
        questController.ReportMaxProgress(QuestEventType.WaveReached, waveId, "");
        if (!_baseDamagedInCurrentWave) Report(QuestEventType.WaveCompletedWithoutBaseDamage);
        battlePass.Award(BattlePassXpSource.WaveCompleted);
    }

    public void ReportRunWon(bool isDungeonRun) =>
        battlePass.Award(isDungeonRun ? BattlePassXpSource.DungeonLevelWon : BattlePassXpSource.RegularLevelWon);

    /// <summary>Reports the backpack's weapon count, highest tier and largest faction; call it when its contents change.</summary>
    public void ReportBackpackQuestState()
    {
        if (Backpack is not { } backpack) return;
        var (count, highestTier) = (0, 0);
        foreach (var placement in backpack.Placements)
        {
            if (placement.item is not { } item) continue;
            count++;
            highestTier = Math.Max(highestTier, item.tier);
        }

        questController.ReportMaxProgress(QuestEventType.PawnPlacedCount, count, "");
        questController.ReportMaxProgress(QuestEventType.PawnTierReached, highestTier, "");
        questController.ReportMaxProgress(QuestEventType.SameFactionPawnCount, s_factions.Max(known => CountWeapons(known.Faction)), "");
    }

    private int CountWeapons(WeaponMasteryFactionTag faction) =>
        Backpack?.Placements.Count(placement => WeaponMasteryFactionResolver.IsInFaction(
            runtimeController.WeaponDatabase?.FindWeaponDefinition(placement.item?.itemId), faction)) ?? 0;
}
