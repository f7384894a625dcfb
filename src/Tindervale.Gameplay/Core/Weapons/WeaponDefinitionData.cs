namespace Tindervale.Gameplay.Core.Weapons;

/// <summary>
/// All that is authored about one weapon; never changed at run time. Authored data may leave any sub-record null, so
/// readers use the resolved accessors wherever there is one.
/// </summary>
public sealed class WeaponDefinitionData
{
    public string weaponId = "";
    public WeaponCategory category;
    public WeaponDamageType damageType = WeaponDamageType.Unknown;
    public bool hideInCollection;
    public WeaponAttackType attackType;

    /// <summary>The older targeting field; it only matters where <see cref="targetingPolicyType"/> has its default value.</summary>
    public TargetingMode targetingMode;

    public WeaponTargetingPolicyType targetingPolicyType;

    /// <summary>Which enemy along the road is aimed at, 1 being the first.</summary>
    public int targetEnemyIndexOnPath = 1;

    public WeaponAttackPatternType attackPatternType;
    public WeaponImpactShapeType impactShapeType;
    public WeaponHitDeliveryType hitDeliveryType;
    public WeaponOnHitEffectData onHitEffect = new();
    public EnemyFieldEffectDefinitionData enemyFieldEffect = new();
    public SpawnedWorldEffectDefinitionData spawnedWorldEffect = new();
    public WeaponBattleSummonData battleSummon = new();
    public WeaponActiveAbilityData? activeAbility;

    /// <summary>Each such weapon in the backpack opens one blocked cell after a battle.</summary>
    public bool clearsBlockedCellsAfterBattle;

    /// <summary>The older effect field; it only matters where <see cref="onHitEffect"/> has its default value.</summary>
    public WeaponAppliedEffectType appliedEffectType;

    public WeaponSupportEffectType supportEffectType;
    public bool startsReady;
    public ShapeLayoutData shape = new();

    /// <summary>Merge tiers, numbered 1, 2, 3 and so on.</summary>
    public WeaponTierData[] tiers = [];

    /// <summary>Meta upgrade levels.</summary>
    public WeaponLevelData[] levels = [];

    public bool HasActiveAbilityObject => activeAbility is not null;

    public bool HasNoActiveAbilityObject => activeAbility is null;

    public static bool HasValidWeaponId(string? value) => !string.IsNullOrWhiteSpace(value);

    /// <summary>Whether the tiers are numbered 1, 2, 3 and so on, without a gap.</summary>
    public static bool HasValidTiers(WeaponTierData[]? value)
    {
        if (value is not { Length: > 0 }) return false;
        for (var i = 0; i < value.Length; i++)
        {
            if (value[i] is null || value[i].tier != i + 1) return false;
        }

        return true;
    }

    public WeaponTargetingPolicyType GetResolvedTargetingPolicyType() =>
        targetingPolicyType == WeaponTargetingPolicyType.FirstOnPath && targetingMode == TargetingMode.Random
            ? WeaponTargetingPolicyType.Random
            : targetingPolicyType;

    public WeaponAttackPatternType GetResolvedAttackPatternType() =>
        attackPatternType == WeaponAttackPatternType.SingleShot && category == WeaponCategory.Buff
            ? WeaponAttackPatternType.PassiveSupport
            : attackPatternType;

    public int GetResolvedTargetEnemyIndexOnPath() => Math.Max(1, targetEnemyIndexOnPath);

    public WeaponImpactShapeType GetResolvedImpactShapeType() => impactShapeType;

    public WeaponHitDeliveryType GetResolvedHitDeliveryType() => hitDeliveryType;

    public WeaponSupportEffectType GetResolvedSupportEffectType() => supportEffectType;

    public WeaponAppliedEffectType GetResolvedAppliedEffectType() =>
        onHitEffect is { effectType: not WeaponAppliedEffectType.None } ? onHitEffect.effectType : appliedEffectType;

    public WeaponDamageType GetResolvedDamageType()
    {
        if (damageType != WeaponDamageType.Unknown) return damageType;
        return GetResolvedAppliedEffectType() switch
        {
            WeaponAppliedEffectType.Electrified => WeaponDamageType.Electric,
            WeaponAppliedEffectType.Slow => WeaponDamageType.Frost,
            WeaponAppliedEffectType.Poison => WeaponDamageType.Poison,
            _ => category switch
            {
                WeaponCategory.Poison => WeaponDamageType.Poison,
                WeaponCategory.Slow => WeaponDamageType.Frost,
                WeaponCategory.Buff => WeaponDamageType.None,
                WeaponCategory.Lightning => WeaponDamageType.Electric,
                _ => WeaponDamageType.Physical,
            },
        };
    }

    public EnemyFieldEffectType GetResolvedEnemyFieldEffectType() => enemyFieldEffect?.effectType ?? EnemyFieldEffectType.None;

    public EnemyFieldEffectShapeType GetResolvedEnemyFieldEffectShapeType() =>
        enemyFieldEffect?.shapeType ?? EnemyFieldEffectShapeType.MatchWeaponShape;

    public WeaponAppliedEffectType GetResolvedEnemyFieldOnHitEffectType() =>
        enemyFieldEffect?.onHitEffect?.effectType ?? WeaponAppliedEffectType.None;

    public SpawnedWorldEffectType GetResolvedSpawnedWorldEffectType() => spawnedWorldEffect?.effectType ?? SpawnedWorldEffectType.None;

    public WeaponAppliedEffectType GetResolvedSpawnedWorldEffectOnHitEffectType() =>
        spawnedWorldEffect?.onHitEffect?.effectType ?? WeaponAppliedEffectType.None;

    public bool HasBattleSummon() => !string.IsNullOrEmpty(battleSummon?.summonedWeaponId);

    public string? GetResolvedSummonedWeaponId() => battleSummon?.summonedWeaponId;

    public int GetResolvedSummonCount() => battleSummon?.summonCount ?? 0;

    /// <summary>Returns the tier with the given number, or null.</summary>
    public WeaponTierData? GetTierData(int tier)
    {
        if (tiers is null) return null;
        foreach (var entry in tiers)
        {
            if (entry is not null && entry.tier == tier) return entry;
        }

        return null;
    }

    /// <summary>The highest tier number; 0 without tiers.</summary>
    public int GetMaxTier()
    {
        var highest = 0;
        if (tiers is null) return highest;
        foreach (var entry in tiers)
        {
            if (entry is not null) highest = Math.Max(highest, entry.tier);
        }

        return highest;
    }

    /// <summary>Only weapons of the highest tier have their ability.</summary>
    public bool HasActiveAbilityAtTier(int tier) => activeAbility is { IsDefined: true } && tier > 0 && tier == GetMaxTier();

    public WeaponActiveAbilityData? GetResolvedActiveAbilityData(int tier) => HasActiveAbilityAtTier(tier) ? activeAbility : null;

    public int GetTierPrice(int tier, int fallbackPrice) => Math.Max(0, GetTierData(tier)?.price ?? fallbackPrice);

    public bool ClearsBlockedCellsAfterBattle() => clearsBlockedCellsAfterBattle;

    public BackpackItemData CreateBackpackItem(int tier, string instanceId) => new()
    {
        instanceId = instanceId,
        itemId = weaponId,
        tier = tier,
        shape = shape?.Clone() ?? new ShapeLayoutData(),
    };

    public void AddActiveAbilityForEditor() => activeAbility = new WeaponActiveAbilityData();

    public void RemoveActiveAbilityForEditor() => activeAbility = null;
}

/// <summary>The weapon that appears in the backpack for the time of a battle.</summary>
public sealed class WeaponBattleSummonData
{
    [Names(ContentId.Weapon)] public string? summonedWeaponId;
    public int summonCount;
}
