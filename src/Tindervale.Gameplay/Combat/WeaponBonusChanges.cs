namespace Tindervale.Gameplay.Combat;

// What a weapon's card on the board shows when one of its bonuses changes. IsInitialState marks the first value of a
// weapon that has just come onto the board.

public readonly record struct UniqueWeaponDamageBonusChange(float PreviousPercent, float CurrentPercent, bool IsInitialState);

public readonly record struct WeaponCountDamageBonusChange(float PreviousPercent, float CurrentPercent, bool IsInitialState);

public readonly record struct AndroidCritDamageBonusChange(float PreviousPercent, float CurrentPercent, bool IsInitialState);

public readonly record struct DamageFlagAuraCritDamageBonusChange(
    float PreviousPercent, float CurrentPercent, bool IsInitialState);

public readonly record struct SpeedFlagAuraAttackSpeedBonusChange(
    float PreviousPercent, float CurrentPercent, bool IsInitialState);

public readonly record struct DamageFlagAuraDamageBonusChange(int PreviousValue, int CurrentValue, bool IsInitialState);

public readonly record struct MineWalletThresholdCritChanceBonusChange(
    float PreviousPercent, float CurrentPercent, bool IsInitialState);

public readonly record struct MineAdjacentIncomeBonusChange(int PreviousValue, int CurrentValue, bool IsInitialState);

public readonly record struct MrBlizzardFieldDamageBonusChange(float GeometryPercent, float AdjacentFactionPercent);

public readonly record struct MarineAdjacentAttackSpeedBonusChange(
    float PreviousPercent, float CurrentPercent, bool IsInitialState);

public readonly record struct SniperAdjacentAttackSpeedBonusChange(
    float PreviousPercent, float CurrentPercent, bool IsInitialState);

public readonly record struct AdjacentPoisonOnHitBonusChange(bool IsActive);

public readonly record struct AdjacentCorrosionOnHitBonusChange(bool IsActive);

/// <summary>The power of all weapons together, and what it has gained or lost.</summary>
public readonly record struct DeckPowerChange(float TotalPower, float Delta);
