using Tindervale.Gameplay.Combat;
using static Tindervale.Gameplay.Core.GameConstants;

namespace Tindervale.Client.Presentation.Backpack.Mastery;

/// <summary>Which signs of mastery a weapon shows. Those of all other weapons are off.</summary>
public readonly record struct WeaponMasteryLook
{
    // From these levels of the player's collection on.
    public const int DamageFlagRedLevel = 15;
    public const int EngineerAuraLevel = 5;
    public const int MineNeighboursLevel = 5;

    public bool IsPoisonous { get; init; }

    public bool HasElectricianEyes { get; init; }

    public bool HasElectricianGunLight { get; init; }

    public bool HasIcemanSnow { get; init; }

    public bool HasMineShine { get; init; }

    public bool HasLumberjackEyes { get; init; }

    public bool HasSpeedFlagLightning { get; init; }

    public bool HasSpeedFlagShine { get; init; }

    public bool HasDamageFlagShine { get; init; }

    public bool IsDamageFlagRed { get; init; }

    public bool HasEngineerAura { get; init; }

    /// <summary>Whether the Tomahawk's wind shows. Set by battle events, not derived from the runtime.</summary>
    public bool HasTomahawkWind { get; init; }

    /// <summary>The look that a weapon's mastery bonuses call for, with <see cref="HasTomahawkWind"/> off.</summary>
    public static WeaponMasteryLook Of(WeaponRuntime runtime)
    {
        ref readonly var bonuses = ref runtime.MasteryBonuses;
        return new WeaponMasteryLook
        {
            IsPoisonous = Is(WeaponIds.TheBoy) && bonuses.poisonChargesOnHit > 0,
            HasElectricianEyes = Is(WeaponIds.Electrician) && (bonuses.attackSpeedPercent > 0f || bonuses.stunOnHitChance > 0f),
            HasElectricianGunLight = Is(WeaponIds.Electrician) && bonuses.chainContinuationChance > 0f,
            HasIcemanSnow = Is(WeaponIds.Iceman) && bonuses.targetSlowDamageBonusEnabled,
            HasMineShine = Is(WeaponIds.Mine) && bonuses.cashierWalletThresholdAdjacentCritChanceActive,
            HasLumberjackEyes = Is(WeaponIds.Lumberjack) && bonuses.multiShotProjectileCountOverride > 1,
            HasSpeedFlagLightning = Is(WeaponIds.SpeedFlag) && bonuses.adjacentElectrifiedOnHitActive,
            HasSpeedFlagShine = Is(WeaponIds.SpeedFlag) && bonuses.singleTargetBannerMultiplierActive,
            HasDamageFlagShine = Is(WeaponIds.DamageFlag) && bonuses.singleTargetBannerMultiplierActive,
            IsDamageFlagRed = IsRedDamageFlag(runtime.WeaponId, runtime.MetaLevel),
            HasEngineerAura = Is(WeaponIds.Engineer) && runtime.MetaLevel >= EngineerAuraLevel,
        };

        bool Is(string weaponId) => string.Equals(runtime.WeaponId, weaponId, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>Whether a weapon is the War Banner at a collection level that turns him red.</summary>
    public static bool IsRedDamageFlag(string? weaponId, int metaLevel) =>
        metaLevel >= DamageFlagRedLevel && string.Equals(weaponId, WeaponIds.DamageFlag, StringComparison.OrdinalIgnoreCase);

    /// <summary>Whether it matters who stands beside a helper. For the Piggy Bank it does from its first mastery on.</summary>
    public static bool HasUseForNeighbours(string? weaponId, int metaLevel) =>
        metaLevel >= MineNeighboursLevel || !string.Equals(weaponId, WeaponIds.Mine, StringComparison.OrdinalIgnoreCase);
}
