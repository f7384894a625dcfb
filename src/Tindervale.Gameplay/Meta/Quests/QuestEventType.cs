namespace Tindervale.Gameplay.Meta.Quests;

/// <summary>What quests count. The numbers are stored in content. A pawn is a weapon; mining is auto-grind.</summary>
public enum QuestEventType
{
    AppLaunched = 0,
    BattleStarted = 1,
    EnemyKilled = 2,
    BossKilled = 3,
    WaveCompleted = 4,
    PawnPurchased = 5,
    PawnMerged = 6,
    PerkSelected = 7,
    ShopRerolled = 8,
    RunCurrencySpent = 9,
    PawnPlacedCount = 10,
    PawnTierReached = 11,
    SameFactionPawnCount = 12,
    DamageDealt = 13,
    RunCurrencyEarned = 14,
    BattleStartedWithFaction = 15,
    WaveCompletedWithoutBaseDamage = 16,
    WaveReached = 17,
    RewardedAdViewed = 18,
    MiningAutoRewardCollected = 19,
    InstantMiningRewardCollected = 20,
    DungeonEntered = 21,
    PawnUpgraded = 22,
    TalentUpgraded = 23,
}

/// <summary>Receives the game events that quests count.</summary>
public interface IQuestProgress
{
    /// <param name="filterId">What the event was about, for quests that count only that; may be empty.</param>
    void ReportProgress(QuestEventType eventType, int amount, string filterId);
}
