/*
 * Turns a weapon's definition and the player's collection into plain data for the menu.
 * BuildCardState reads saved progress, BuildLevelPreview keeps the merge tier and compares two
 * levels, and BuildTierPreview keeps the level and compares two tiers. Both previews call the
 * modifier applier once for each side, so the two sets of numbers are worked out the same way.
 * Without a definition each returns an object with default values instead of null.
 */
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Meta.Collection;

/// <summary>What a weapon's card in the menu shows of the player's state.</summary>
public sealed class WeaponMetaCardStateData
{
    public string weaponId = "";
    public bool unlocked;
    public int weaponLevel;
    public int weaponXp;
    public int totalWeaponXp;
    public int maxWeaponLevel;
    public int cardCount;
    public int fakeUpgradeCost;
    public bool canUpgrade;
    public WeaponDefinitionData? definition;
}

/// <summary>A weapon's numbers now and one upgrade level higher.</summary>
public sealed class WeaponUpgradePreviewData
{
    public string weaponId = "";
    public int mergeTier;
    public int fromWeaponLevel;
    public int toWeaponLevel;
    public int upgradeCost;
    /// <summary>
    /// Says just that a higher level exists; ownership and cards are not looked at, unlike
    /// canUpgrade on the card state.
    /// </summary>
    public bool canUpgrade;
    public WeaponUpgradeResolvedTierData? currentStats;
    public WeaponUpgradeResolvedTierData? nextStats;
}

/// <summary>A weapon's numbers now and one merge tier higher.</summary>
public sealed class WeaponTierPreviewData
{
    public string weaponId = "";
    public int weaponLevel;
    public int fromMergeTier;
    public int toMergeTier;
    public bool canPreviewNextTier;
    public WeaponUpgradeResolvedTierData? currentStats;
    public WeaponUpgradeResolvedTierData? nextStats;
}

/// <summary>
/// Builds previews of a weapon's next level and next tier. Real prices come from
/// <see cref="WeaponCardProgressionService"/>; the cost here is a placeholder.
/// </summary>
public sealed class WeaponUpgradePreviewBuilder(WeaponUpgradeModifierApplier modifierApplier)
{
    public const int FakeUpgradeCost = 10;

    private readonly WeaponUpgradeModifierApplier _modifierApplier =
        modifierApplier ?? throw new ArgumentNullException(nameof(modifierApplier));

    public WeaponUpgradePreviewBuilder() : this(new WeaponUpgradeModifierApplier())
    {
    }

    /// <summary>
    /// The limit is the highest level listed in the definition, not the cost config's
    /// MaxWeaponLevel. Null rows are ignored, and a missing or empty list gives 1.
    /// </summary>
    public static int GetMaxWeaponLevel(WeaponDefinitionData? definition) =>
        Math.Max(1, (definition?.levels ?? []).Max(level => level?.level) ?? 1);

    public WeaponMetaCardStateData BuildCardState(WeaponDefinitionData? definition, CollectionsStateData? collections)
    {
        if (definition is null || string.IsNullOrWhiteSpace(definition.weaponId)) return new WeaponMetaCardStateData();
        var state = collections?.GetWeaponState(definition.weaponId);
        var card = new WeaponMetaCardStateData
        {
            weaponId = definition.weaponId,
            definition = definition,
            unlocked = state is { Unlocked: true },
            weaponLevel = state?.Level ?? 0,
            weaponXp = state?.Xp ?? 0,
            totalWeaponXp = state?.TotalXp ?? 0,
            maxWeaponLevel = GetMaxWeaponLevel(definition),
            cardCount = collections?.GetWeaponCardCount(definition.weaponId) ?? 0,
            fakeUpgradeCost = FakeUpgradeCost,
        };
        // Set after the object is built because it depends on its other fields. An unlocked weapon
        // at level 3 of 5 passes with 10 cards and fails with 9.
        card.canUpgrade = card.unlocked && card.cardCount >= FakeUpgradeCost && card.weaponLevel < card.maxWeaponLevel;
        return card;
    }

    public WeaponUpgradePreviewData BuildLevelPreview(WeaponDefinitionData? definition, int mergeTier, int currentWeaponLevel)
    {
        if (definition is null) return new WeaponUpgradePreviewData();
        var from = Math.Max(0, currentWeaponLevel);
        // The next level stops at the definition's highest. With 5 levels, 3 leads to 4, while 5
        // stays at 5, so both sides show the same level and canUpgrade is false.
        var to = Math.Min(GetMaxWeaponLevel(definition), from + 1);
        // The tier is looked up once and used for both sides, so the difference between them comes
        // from the level alone.
        var tier = definition.GetTierData(mergeTier);
        return new WeaponUpgradePreviewData
        {
            weaponId = definition.weaponId,
            mergeTier = mergeTier,
            fromWeaponLevel = from,
            toWeaponLevel = to,
            upgradeCost = FakeUpgradeCost,
            canUpgrade = from < to,
            currentStats = _modifierApplier.BuildTierData(definition, tier, from),
            nextStats = _modifierApplier.BuildTierData(definition, tier, to),
        };
    }

    public WeaponTierPreviewData BuildTierPreview(WeaponDefinitionData? definition, int currentMergeTier, int weaponLevel)
    {
        if (definition is null) return new WeaponTierPreviewData();
        // A negative level is treated as 0, as in the level preview.
        var level = Math.Max(0, weaponLevel);
        // A null result means there is no higher tier. It turns canPreviewNextTier off, while
        // toMergeTier still holds the next number, so check the flag before showing the next side.
        var nextTier = definition.GetTierData(currentMergeTier + 1);
        return new WeaponTierPreviewData
        {
            weaponId = definition.weaponId,
            weaponLevel = level,
            fromMergeTier = currentMergeTier,
            toMergeTier = currentMergeTier + 1,
            canPreviewNextTier = nextTier is not null,
            currentStats = _modifierApplier.BuildTierData(definition, definition.GetTierData(currentMergeTier), level),
            nextStats = _modifierApplier.BuildTierData(definition, nextTier, level),
        };
    }
}
