namespace Tindervale.Gameplay.Progression.Perks;

/// <summary>What the tokens of a perk's texts stand for.</summary>
internal readonly record struct PerkCardText(
    string? PerkTypeId, string? PerkKind, string? WeaponId, float CurrentValue, float IncrementValue, float ResultValueAfterPick,
    float CapValue, string? Rarity)
{
    /// <param name="text">Such as "+{incrementValue}%".</param>
    /// <param name="perkKind">Decides whether the numbers are percent.</param>
    public string Fill(string text, string? perkKind) => text
        .Replace("{perkTypeId}", PerkTypeId, StringComparison.Ordinal)
        .Replace("{perkKind}", PerkKind, StringComparison.Ordinal)
        .Replace("{weaponId}", WeaponId, StringComparison.Ordinal)
        .Replace("{currentValue}", PerkDatabaseData.FormatTokenValue(perkKind, CurrentValue), StringComparison.Ordinal)
        .Replace("{incrementValue}", PerkDatabaseData.FormatTokenValue(perkKind, IncrementValue), StringComparison.Ordinal)
        .Replace("{resultValueAfterPick}", PerkDatabaseData.FormatTokenValue(perkKind, ResultValueAfterPick), StringComparison.Ordinal)
        .Replace("{capValue}", PerkDatabaseData.FormatTokenValue(perkKind, CapValue), StringComparison.Ordinal)
        .Replace("{rarity}", Rarity, StringComparison.Ordinal);
}
