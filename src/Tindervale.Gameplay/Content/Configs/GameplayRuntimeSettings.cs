using System.Numerics;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Content.Configs;

/// <summary>Experience for a merge.</summary>
public sealed class MergeLevelXpRewardData
{
    /// <summary>The tier that the merge produces.</summary>
    public int resultingMergeLevel;

    public int xpReward;
}

/// <summary>
/// The authored tuning of a run. One object is shared by all readers, so they see at once which level is played. Times
/// are seconds.
/// </summary>
public sealed class GameplayRuntimeSettings
{
    // Paths of the built-in tables.
    public string economyResourcePath = "Configs/economy";
    public string shopConfigResourcePath = "Configs/shop_config";
    public string talentConfigResourcePath = "Configs/talents";

    /// <summary>Index of the level that is played; written whenever a run is loaded.</summary>
    public int currentLevelIndex;

    /// <summary>The first level with experience and perks.</summary>
    public int xpFeatureStartLevelIndex;

    public int rvPawnStartLevelIndex;
    public RewardedPawnTierWeights rvPawnTierWeights = new();

    public GridSize backpackSize = new(7, 5);
    public int blockedCellUnlockCost = 5;

    // How long the battle stays in its timed states.
    public float prepareWaveDelay = 1f;
    public float finishedWaveDelay = 1f;
    public float prepareBossDelay = 1f;
    public float finishedBossDelay = 1f;
    public float prepareLoseDelay = 1f;

    /// <summary>How long weapons hold their fire after a wave began.</summary>
    public float waveStartAttackDelay;

    /// <summary>The pause that one active ability imposes on all.</summary>
    public float activeAbilityGlobalCooldownDuration = 0.5f;

    public float slowDecayIntervalSeconds = 3f;
    public int slowDecayChargesPerTick = 2;

    // Arrows that show the enemies' road at the start of a level.
    public bool enablePathPreviewAtLevelStart;
    public int pathPreviewArrowCount = 3;
    public float pathPreviewDelayBeforeFirstArrow = 0.5f;
    public float pathPreviewArrowSpawnInterval = 0.2f;
    public float pathPreviewDelayAfterLastArrow = 0.25f;
    public float pathPreviewArrowSpeed = 5f;

    public float weaponFlashDuration = 0.12f;

    // The flight of experience to its counter.
    public Template? xpRewardBlueProjectilePrefab;
    public Template? xpRewardGreenProjectilePrefab;
    public Template? xpRewardSpawnFxPrefab;
    public float xpRewardBurstRadius = 0.75f;
    public float xpRewardBurstDuration = 0.12f;
    public float xpRewardDelayMin = 0.4f;
    public float xpRewardDelayMax = 0.6f;
    public float xpRewardHomingDuration = 0.45f;
    public float xpRewardArcHeight = 0.6f;
    public Vector3 xpRewardStartScale = Vector3.One;
    public Vector3 xpRewardEndScale = new(0.6f, 0.6f, 1f);
    public float xpRewardSpawnFxLifetime = 2f;

    // The flight of coins to their counter.
    public Template? storedItemSellCoinProjectilePrefab;
    public Template? storedItemSellCoinSpawnFxPrefab;
    public float storedItemSellCoinBurstRadius = 0.35f;
    public float storedItemSellCoinBurstDuration = 0.1f;
    public float storedItemSellCoinDelayMin = 0.08f;
    public float storedItemSellCoinDelayMax = 0.16f;
    public float storedItemSellCoinHomingDuration = 0.45f;
    public float storedItemSellCoinArcHeight = 0.4f;
    public Vector3 storedItemSellCoinStartScale = new(0.75f, 0.75f, 1f);
    public Vector3 storedItemSellCoinEndScale = new(0.45f, 0.45f, 1f);
    public float storedItemSellCoinSpawnFxLifetime = 1.5f;

    public MergeLevelXpRewardData[] mergeXpRewards = [];

    [NonSerialized] private bool _forceXpFeatureEnabledForCurrentRun;

    public bool IsXpFeatureEnabledForLevel(int levelIndex) =>
        _forceXpFeatureEnabledForCurrentRun || levelIndex >= xpFeatureStartLevelIndex;

    /// <summary>Dungeon runs have experience and perks whatever their level.</summary>
    public void SetXpFeatureForcedForCurrentRun(bool isForced) => _forceXpFeatureEnabledForCurrentRun = isForced;

    public int GetMergeXpReward(int resultingMergeLevel)
    {
        foreach (var reward in mergeXpRewards ?? [])
        {
            if (reward is not null && reward.resultingMergeLevel == resultingMergeLevel) return Math.Max(0, reward.xpReward);
        }

        return 0;
    }
}
