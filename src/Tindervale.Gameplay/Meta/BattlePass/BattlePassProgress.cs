namespace Tindervale.Gameplay.Meta.BattlePass;

/// <summary>Where the player's experience stands on the ladder.</summary>
public readonly record struct BattlePassProgress(int Level, int CurrentLevelXp, int RequiredXp, bool IsMaxLevel);

/// <summary>A reward that can be claimed now.</summary>
public readonly record struct BattlePassClaimCandidate(int Level, BattlePassRewardConfigData Reward);
