using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Core.Visuals;

/// <summary>How rare a weapon is; the battle shop offers the rarer ones on later levels only.</summary>
public enum WeaponInfoPopupRarity
{
    Common = 0,
    Rare = 1,
    Epic = 2,
    Legendary = 3,
}

/// <summary>How one weapon looks, and what windows show about it. Prefer the properties, which clamp authored values.</summary>
public sealed class WeaponVisualConfig : DataAsset
{
    [Names(ContentId.Weapon)] public string weaponId = "";

    /// <summary>The damage type that cards and the weapon's own window show.</summary>
    public WeaponDamageType damageType;

    /// <summary>The weapon in the backpack and while it is dragged.</summary>
    public Template? backpackVisualPrefab;

    /// <summary>The weapon in the shop strip.</summary>
    public Template? shopVisualPrefab;

    public Template? projectilePrefab;

    /// <summary>The projectile of shots that a perk sends on to another enemy.</summary>
    public Template? bounceProjectilePrefab;

    /// <summary>The projectile of the active ability's shots.</summary>
    public Template? skillProjectilePrefab;

    public Template? firefighterCorrosionProjectilePrefab;
    public Template? masteryPoisonProjectilePrefab;

    /// <summary>The grenade that a mastered weapon throws when a mine of its expires.</summary>
    public Sprite? masteryMineExpireGrenadeProjectileSprite;

    public Template? hitVfxPrefab;
    public Template? activeAbilityHitVfxPrefab;
    public Template? masteryPoisonHitVfxPrefab;
    public Template? masteryPoisonProcVfxPrefab;
    public Template? perkHitVfxPrefab;
    public Template? perkCritBonusHitVfxPrefab;
    public Template? skillCastFinishedVfxPrefab;
    public Template? skillCastFinishedPlayerFieldVfxPrefab;
    public Template? skillImpactVfxPrefab;
    public Template? killVfxPrefab;
    public Template? instantKillVfxPrefab;
    public Template? explosionOnKillVfxPrefab;

    /// <summary>Shown where a shot loses its target, and where an effect on the road ends by itself.</summary>
    public Template? projectileTargetLostVfxPrefab;

    /// <summary>Flies along the enemies that a chain hits.</summary>
    public Template? chainFlightVfxPrefab;

    /// <summary>Marks the backpack cells that the weapon's aura reaches.</summary>
    public Template? buffCellPrefab;

    public Template? enemyFieldEffectPrefab;

    /// <summary>Takes the field effect's place at the highest tier.</summary>
    public Template? enemyFieldEffectMaxLevelPrefab;

    /// <summary>Animator flag of the field effect while an ability strengthens it.</summary>
    public string? enemyFieldEffectAbilityDurationBoolName;

    public Template? enemyFieldEffectPreviewPrefab;
    public bool spawnEnemyFieldEffectPerRoadCell;
    public Template? spawnedWorldEffectPrefab;
    public Template? spawnedWorldEffectExplosionVfxPrefab;

    // The weapon's picture in the shop below the highest tier and at it.
    public Sprite? gameplayCommonIconSprite;
    public Sprite? gameplayLegendaryIconSprite;

    /// <summary>The picture in the shop once its mastery shows.</summary>
    public Sprite? masteryShopIconSprite;

    public float masteryShopIconScale = 1f;
    public Sprite? abilityIconSprite;
    public Sprite? popupIconSprite;
    public Sprite? popupBackSprite;

    /// <summary>The cells that the weapon takes.</summary>
    public Sprite? popupShapeSprite;

    // Keys in the group "Weapons".
    [TextKey("Weapons")] public string weaponDisplayName = "";
    [TextKey("Weapons")] public string popupDescription = "";
    [TextKey("Weapons")] public string popupAbilityDescription = "";

    public WeaponInfoPopupRarity popupRarity;

    /// <summary>What the weapon's own window lists, in order.</summary>
    public List<WeaponStatType> popupStatList = [];

    public Color flashColor = Color.White;

    /// <summary>How bright the weapon flashes when it fires, 0 to 1.</summary>
    public float hitFlashIntensity = 0.8f;

    /// <summary>How bright the weapon stays while it reloads, 0 to 1.</summary>
    public float burstCooldownHitFlashIntensity = 0.25f;

    // Units of the world a second.
    public float projectileSpeed = 10f;
    public float bounceProjectileSpeed = 10f;
    public float chainFlightVfxSpeed = 30f;

    public float chainFlightVfxDestroyDelay = 0.15f;
    public float firePhaseNormalized;
    public float fastFirePhaseNormalized;

    /// <summary>Seconds from the decision to fire to the shot.</summary>
    public float fireDelaySeconds;

    public float fastFireDelaySeconds;

    public string WeaponId => weaponId;
    public WeaponDamageType DamageType => damageType;
    public Template? BackpackVisualPrefab => backpackVisualPrefab;
    public Template? ShopVisualPrefab => shopVisualPrefab;
    public Template? ProjectilePrefab => projectilePrefab;
    public Template? BounceProjectilePrefab => bounceProjectilePrefab;
    public Template? SkillProjectilePrefab => skillProjectilePrefab;
    public Template? FirefighterCorrosionProjectilePrefab => firefighterCorrosionProjectilePrefab;
    public Template? MasteryPoisonProjectilePrefab => masteryPoisonProjectilePrefab;
    public Sprite? MasteryMineExpireGrenadeProjectileSprite => masteryMineExpireGrenadeProjectileSprite;
    public Template? HitVfxPrefab => hitVfxPrefab;
    public Template? MasteryPoisonHitVfxPrefab => masteryPoisonHitVfxPrefab;
    public Template? MasteryPoisonProcVfxPrefab => masteryPoisonProcVfxPrefab;
    public Template? PerkHitVfxPrefab => perkHitVfxPrefab;
    public Template? PerkCritBonusHitVfxPrefab => perkCritBonusHitVfxPrefab;
    public Template? SkillCastFinishedVfxPrefab => skillCastFinishedVfxPrefab;
    public Template? SkillCastFinishedPlayerFieldVfxPrefab => skillCastFinishedPlayerFieldVfxPrefab;
    public Template? SkillImpactVfxPrefab => skillImpactVfxPrefab;
    public Template? KillVfxPrefab => killVfxPrefab;
    public Template? InstantKillVfxPrefab => instantKillVfxPrefab;
    public Template? ExplosionOnKillVfxPrefab => explosionOnKillVfxPrefab;
    public Template? ProjectileTargetLostVfxPrefab => projectileTargetLostVfxPrefab;
    public Template? ChainFlightVfxPrefab => chainFlightVfxPrefab;
    public Template? BuffCellPrefab => buffCellPrefab;
    public Template? EnemyFieldEffectPrefab => enemyFieldEffectPrefab;
    public Template? EnemyFieldEffectMaxLevelPrefab => enemyFieldEffectMaxLevelPrefab;
    public string? EnemyFieldEffectAbilityDurationBoolName => enemyFieldEffectAbilityDurationBoolName;
    public Template? EnemyFieldEffectPreviewPrefab => enemyFieldEffectPreviewPrefab;
    public bool SpawnEnemyFieldEffectPerRoadCell => spawnEnemyFieldEffectPerRoadCell;
    public Template? SpawnedWorldEffectPrefab => spawnedWorldEffectPrefab;
    public Template? SpawnedWorldEffectExplosionVfxPrefab => spawnedWorldEffectExplosionVfxPrefab;
    public Sprite? GameplayCommonIconSprite => gameplayCommonIconSprite;
    public Sprite? GameplayLegendaryIconSprite => gameplayLegendaryIconSprite;
    public Sprite? MasteryShopIconSprite => masteryShopIconSprite;
    public float MasteryShopIconScale => Math.Clamp(masteryShopIconScale, 0.1f, 1f);
    public Sprite? AbilityIconSprite => abilityIconSprite;
    public Sprite? PopupIconSprite => popupIconSprite;
    public Sprite? PopupBackSprite => popupBackSprite;
    public Sprite? PopupShapeSprite => popupShapeSprite;
    public string WeaponDisplayName => weaponDisplayName;
    public string PopupDescription => popupDescription;
    public string PopupAbilityDescription => popupAbilityDescription;
    public WeaponInfoPopupRarity PopupRarity => popupRarity;
    public IReadOnlyList<WeaponStatType> PopupStatList => popupStatList;
    public Color FlashColor => flashColor;
    public float HitFlashIntensity => hitFlashIntensity;
    public float BurstCooldownHitFlashIntensity => burstCooldownHitFlashIntensity;
    public float ProjectileSpeed => projectileSpeed;
    public float BounceProjectileSpeed => bounceProjectileSpeed;
    public float ChainFlightVfxSpeed => chainFlightVfxSpeed;
    public float ChainFlightVfxDestroyDelay => chainFlightVfxDestroyDelay;
    public float FirePhaseNormalized => Numbers.Clamp01(firePhaseNormalized);
    public float FastFirePhaseNormalized => Numbers.Clamp01(fastFirePhaseNormalized);
    public float FireDelaySeconds => Math.Max(0f, fireDelaySeconds);
    public float FastFireDelaySeconds => Math.Max(0f, fastFireDelaySeconds);

    public Template? ResolvedBounceProjectilePrefab => Assigned(bounceProjectilePrefab) ?? projectilePrefab;

    public Template? ResolvedSkillProjectilePrefab => Assigned(skillProjectilePrefab) ?? projectilePrefab;

    public Template? ResolvedSkillImpactVfxPrefab => Assigned(skillImpactVfxPrefab) ?? hitVfxPrefab;

    public float ResolvedBounceProjectileSpeed => bounceProjectileSpeed > 0f ? bounceProjectileSpeed : projectileSpeed;

    public Template? ResolveHitVfx(bool useActiveAbilityHitVfx) =>
        (useActiveAbilityHitVfx ? Assigned(activeAbilityHitVfxPrefab) : null) ?? hitVfxPrefab;

    public Template? ResolveSkillImpactVfx(bool useActiveAbilityHitVfx) =>
        Assigned(skillImpactVfxPrefab) ?? ResolveHitVfx(useActiveAbilityHitVfx);

    private static Template? Assigned(Template? template) => template.IsAlive() ? template : null;
}
