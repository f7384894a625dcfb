/*
 * Carries what the player owns in the save: currencies, weapon cards, weapon states and the
 * premium status. EnsureInitialized runs from the top down, each record replacing its null
 * children before repairing them. Numbers are not clamped at this level, and null list entries
 * stay.
 */
namespace Tindervale.Gameplay.Save.Format;

public sealed class PlayerSaveDto
{
    public CurrencySaveDto Currency { get; set; } = new();
    public InventorySaveDto Inventory { get; set; } = new();
    public bool PremiumActive { get; set; }

    /// <summary>Empty when the premium status has no end.</summary>
    public string PremiumExpiresAtUtc { get; set; } = "";

    public void EnsureInitialized()
    {
        PremiumExpiresAtUtc ??= "";
        (Currency ??= new CurrencySaveDto()).EnsureInitialized();
        (Inventory ??= new InventorySaveDto()).EnsureInitialized();
    }
}

public sealed class CurrencySaveDto
{
    public List<CurrencyEntrySaveDto?> Entries { get; set; } = [];

    public void EnsureInitialized() => Entries ??= [];
}

public sealed class CurrencyEntrySaveDto
{
    public string? Id { get; set; } = "";
    public int Value { get; set; }
}

public sealed class InventorySaveDto
{
    public List<WeaponCardSaveDto?> WeaponCards { get; set; } = [];
    public List<WeaponStateSaveDto?> Weapons { get; set; } = [];

    public void EnsureInitialized()
    {
        WeaponCards ??= [];
        Weapons ??= [];
        // A null entry is skipped, not removed, so the list keeps its length and order and readers
        // must still test each entry.
        foreach (var weapon in Weapons) weapon?.EnsureInitialized();
    }
}

public sealed class WeaponCardSaveDto
{
    public string? WeaponId { get; set; } = "";
    public int Count { get; set; }
}

public sealed class WeaponStateSaveDto
{
    public string? WeaponId { get; set; } = "";
    public bool Unlocked { get; set; }
    public int Level { get; set; }
    public int Xp { get; set; }
    public int TotalXp { get; set; }
    public List<string?> PurchasedMasteryEffectIds { get; set; } = [];

    /// <summary>
    /// Only the list is replaced when null; ids inside it may be null themselves.
    /// </summary>
    public void EnsureInitialized() => PurchasedMasteryEffectIds ??= [];
}
