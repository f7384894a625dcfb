namespace Tindervale.Client.Presentation.Facts;

// What combat reports to the views after a simulated frame. Percentages are fractions: 0.15 is 15 %.

/// <summary>Marks the records that go over the fact bus.</summary>
public interface ICombatPresentationFact;

/// <summary>Reports that a weapon's percentage bonus has changed.</summary>
public interface IPercentBonusFact : ICombatPresentationFact
{
    CombatEntityRef Weapon { get; }

    float PreviousPercent { get; }

    float CurrentPercent { get; }

    /// <summary>True for the first report of this bonus for this weapon.</summary>
    bool IsInitialState { get; }
}

/// <summary>Reports that a weapon's whole-number bonus has changed.</summary>
public interface IAmountBonusFact : ICombatPresentationFact
{
    CombatEntityRef Weapon { get; }

    int PreviousValue { get; }

    int CurrentValue { get; }

    bool IsInitialState { get; }
}

/// <summary>A weapon has gained a property or lost it.</summary>
public interface ISwitchBonusFact : ICombatPresentationFact
{
    CombatEntityRef Weapon { get; }

    bool IsActive { get; }
}

public readonly record struct WeaponFiredFact(
    CombatEntityRef Weapon, CombatEntityRef? Target, PresentationSemanticId AttackVisualId, AttackVisualTags AttackTags,
    CombatPositionSnapshot SourcePosition, CombatPositionSnapshot TargetPosition) : ICombatPresentationFact;

/// <param name="Source">Of kind None where no weapon dealt the damage.</param>
/// <param name="FinalDamage">The hit points that the enemy lost.</param>
public readonly record struct DamageResolvedFact(
    CombatEntityRef Source, CombatEntityRef Target, int FinalDamage, bool IsCritical, bool IsLethal, DamagePresentationTags Tags,
    CombatPositionSnapshot TargetPosition) : ICombatPresentationFact;

public readonly record struct EnemyKilledFact(
    CombatEntityRef Enemy, CombatEntityRef? Killer, PresentationSemanticId KillVisualId, KillPresentationTags Tags,
    CombatPositionSnapshot DeathPosition) : ICombatPresentationFact;

public readonly record struct WeaponCounterChangedFact(
    CombatEntityRef Weapon, PresentationSemanticId CounterId, int PreviousValue, int CurrentValue, int MaximumValue,
    CounterChangeReason ChangeReason) : ICombatPresentationFact;

/// <summary>A full mastery counter has put its status on the enemies.</summary>
public readonly record struct ChargeResetFactionStatusAppliedFact(
    CombatEntityRef Weapon, PresentationSemanticId EffectId, int ChargeAmount) : ICombatPresentationFact;

public readonly record struct UniqueWeaponDamageBonusChangedFact(
    CombatEntityRef Weapon, float PreviousPercent, float CurrentPercent, bool IsInitialState) : IPercentBonusFact;

public readonly record struct WeaponCountDamageBonusChangedFact(
    CombatEntityRef Weapon, float PreviousPercent, float CurrentPercent, bool IsInitialState) : IPercentBonusFact;

public readonly record struct AndroidCritDamageBonusChangedFact(
    CombatEntityRef Weapon, float PreviousPercent, float CurrentPercent, bool IsInitialState) : IPercentBonusFact;

public readonly record struct DamageFlagAuraCritDamageBonusChangedFact(
    CombatEntityRef Weapon, float PreviousPercent, float CurrentPercent, bool IsInitialState) : IPercentBonusFact;

public readonly record struct SpeedFlagAuraAttackSpeedBonusChangedFact(
    CombatEntityRef Weapon, float PreviousPercent, float CurrentPercent, bool IsInitialState) : IPercentBonusFact;

public readonly record struct MineWalletThresholdCritChanceBonusChangedFact(
    CombatEntityRef Weapon, float PreviousPercent, float CurrentPercent, bool IsInitialState) : IPercentBonusFact;

public readonly record struct MarineAdjacentAttackSpeedBonusChangedFact(
    CombatEntityRef Weapon, float PreviousPercent, float CurrentPercent, bool IsInitialState) : IPercentBonusFact;

public readonly record struct SniperAdjacentAttackSpeedBonusChangedFact(
    CombatEntityRef Weapon, float PreviousPercent, float CurrentPercent, bool IsInitialState) : IPercentBonusFact;

public readonly record struct DamageFlagAuraDamageBonusChangedFact(
    CombatEntityRef Weapon, int PreviousValue, int CurrentValue, bool IsInitialState) : IAmountBonusFact;

public readonly record struct MineAdjacentIncomeBonusChangedFact(
    CombatEntityRef Weapon, int PreviousValue, int CurrentValue, bool IsInitialState) : IAmountBonusFact;

public readonly record struct AdjacentPoisonOnHitBonusChangedFact(CombatEntityRef Weapon, bool IsActive) : ISwitchBonusFact;

public readonly record struct AdjacentCorrosionOnHitBonusChangedFact(CombatEntityRef Weapon, bool IsActive) : ISwitchBonusFact;

/// <summary>The two parts of a field's damage bonus as they are now.</summary>
public readonly record struct MrBlizzardFieldDamageBonusFact(
    CombatEntityRef Weapon, float GeometryPercent, float AdjacentFactionPercent) : ICombatPresentationFact;

public readonly record struct MrBlizzardFieldKillExplosionFact(CombatEntityRef Weapon) : ICombatPresentationFact;
