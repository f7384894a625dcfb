using System.Globalization;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;

namespace Tindervale.Gameplay.Progression.Perks;

/// <summary>All perks, and how often each category and rarity comes up. Never changed during play.</summary>
public sealed class PerkDatabaseData
{
    private const float WholeNumberTolerance = 0.0001f;

    public PerkDefinitionData[] perks = [];

    // A category with a weight below 1 is never offered.
    public int globalCategoryWeight = 1;
    public int weaponCategoryWeight = 1;
    public int utilityPersistentCategoryWeight = 1;
    public int utilityOneShotCategoryWeight = 1;

    public PerkRarityWeightsData globalRarityWeights = new();
    public PerkRarityWeightsData weaponRarityWeights = new();
    public PerkRarityWeightsData utilityPersistentRarityWeights = new();
    public PerkRarityWeightsData utilityOneShotRarityWeights = new();

    public PerkRarityPresentationData commonRarityPresentation = new();
    public PerkRarityPresentationData rareRarityPresentation = new();
    public PerkRarityPresentationData epicRarityPresentation = new();

    public bool HasAnyEnabledPerks
    {
        get
        {
            foreach (var perk in perks ?? [])
            {
                if (perk is { IsAvailable: true } && !string.IsNullOrWhiteSpace(perk.perkTypeId)) return true;
            }

            return false;
        }
    }

    public static bool IsPercentKind(string? perkKind) => PerkCombatKinds.IsPercent(perkKind);

    /// <summary>Formats a perk's value, such as "+15%" or "3".</summary>
    public static string FormatValue(string? perkKind, float value, bool includePlusSign)
    {
        var number = FormatTokenValue(perkKind, value) + (IsPercentKind(perkKind) ? "%" : "");
        return includePlusSign && value > 0f ? "+" + number : number;
    }

    /// <summary>The bare number as players read it.</summary>
    public static string FormatTokenValue(string? perkKind, float value) => FormatNumber(IsPercentKind(perkKind) ? value * 100f : value);

    /// <summary>Formats with at most three decimals, and none for what is nearly a whole number.</summary>
    public static string FormatNumber(float value)
    {
        var rounded = Numbers.RoundToInt(value);
        return MathF.Abs(value - rounded) < WholeNumberTolerance
            ? rounded.ToString(CultureInfo.InvariantCulture)
            : value.ToString("0.###", CultureInfo.InvariantCulture);
    }

    public int GetCategoryWeight(PerkCategory category) => category switch
    {
        PerkCategory.Global => globalCategoryWeight,
        PerkCategory.Weapon => weaponCategoryWeight,
        PerkCategory.UtilityPersistent => utilityPersistentCategoryWeight,
        PerkCategory.UtilityOneShot => utilityOneShotCategoryWeight,
        _ => 0,
    };

    public PerkRarityWeightsData? GetRarityWeights(PerkCategory category) => category switch
    {
        PerkCategory.Global => globalRarityWeights,
        PerkCategory.Weapon => weaponRarityWeights,
        PerkCategory.UtilityPersistent => utilityPersistentRarityWeights,
        PerkCategory.UtilityOneShot => utilityOneShotRarityWeights,
        _ => null,
    };

    public PerkRarityPresentationData? GetRarityPresentation(PerkRarity rarity) => rarity switch
    {
        PerkRarity.Common => commonRarityPresentation,
        PerkRarity.Rare => rareRarityPresentation,
        PerkRarity.Epic => epicRarityPresentation,
        _ => null,
    };

    /// <summary>The perk of that id, letter case included, or null.</summary>
    public PerkDefinitionData? FindDefinition(string? perkTypeId)
    {
        if (perks is null || string.IsNullOrWhiteSpace(perkTypeId)) return null;
        foreach (var perk in perks)
        {
            if (perk is not null && string.Equals(perk.perkTypeId, perkTypeId, StringComparison.Ordinal)) return perk;
        }

        return null;
    }

    /// <summary>Names the perk's description in the texts; empty for an unknown perk.</summary>
    public string GetDescription(string? perkTypeId) => FindDefinition(perkTypeId)?.presentation?.descriptionKey ?? "";
}

/// <summary>How often each rarity comes up within a category; 0 is never.</summary>
public sealed class PerkRarityWeightsData
{
    public int commonWeight = 1;
    public int rareWeight;
    public int epicWeight;

    public int GetWeight(PerkRarity rarity) => rarity switch
    {
        PerkRarity.Common => commonWeight,
        PerkRarity.Rare => rareWeight,
        PerkRarity.Epic => epicWeight,
        _ => 0,
    };
}

/// <summary>How cards show a rarity.</summary>
public sealed class PerkRarityPresentationData
{
    public string label = "";
    public string styleId = "";
    public int starCount = 1;
    public Color starColor = Color.White;
    public Sprite? starSprite;
}
