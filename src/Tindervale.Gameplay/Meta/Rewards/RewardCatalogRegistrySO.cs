/*
 * Groups the catalogs that say which reward ids exist and gives them a common pattern of a
 * membership test and a validation. Weapon ids are searched in the weapon database, whereas
 * premium and activity ids are listed in the entries of an IdCatalogSO. Its subclasses add only
 * the name that appears in error messages.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Meta.Rewards;

/// <summary>What rewards may name, and how they look. Each catalog may be missing.</summary>
public sealed class RewardCatalogRegistrySO : DataAsset
{
    public WeaponCatalogSO? weaponCatalog;
    public RewardVisualCatalogSO? rewardVisualCatalog;
    public PremiumCatalogSO? premiumCatalog;
    public ActivityCatalogSO? activityCatalog;

    public WeaponCatalogSO? WeaponCatalog => weaponCatalog;

    public RewardVisualCatalogSO? RewardVisualCatalog => rewardVisualCatalog;

    public PremiumCatalogSO? PremiumCatalog => premiumCatalog;

    public ActivityCatalogSO? ActivityCatalog => activityCatalog;
}

/// <summary>The weapons that rewards may name.</summary>
public sealed class WeaponCatalogSO : DataAsset
{
    public WeaponDatabaseSO? weaponDatabase;

    public WeaponDatabaseSO? WeaponDatabase => weaponDatabase;

    /// <summary>
    /// The search runs only after the database is alive and could be opened; otherwise the answer
    /// is false for any id.
    /// </summary>
    public bool ContainsId(string? weaponId) =>
        weaponDatabase.IsAlive() && weaponDatabase.TryGetDatabase(out var database, out _) && database.FindWeaponDefinition(weaponId) is not null;

    public bool ValidateCatalog(out string? error)
    {
        // Set in advance because the && below skips ValidateDatabase when the reference is not
        // alive. When ValidateDatabase does run, it replaces this text with its own result.
        error = "WeaponCatalogSO is missing WeaponDatabaseSO reference.";
        return weaponDatabase.IsAlive() && weaponDatabase.ValidateDatabase(out error);
    }
}

public sealed class PremiumCatalogSO() : IdCatalogSO("Premium catalog");

/// <summary>The activities that points can belong to.</summary>
public sealed class ActivityCatalogSO() : IdCatalogSO("Activity catalog");

public sealed class IdCatalogEntryData
{
    public string? id;

    public string Id => id ?? "";
}

/// <summary>A catalog of valid ids, compared case-sensitively.</summary>
public abstract class IdCatalogSO : DataAsset
{
    public List<IdCatalogEntryData> entries = [];

    /// <summary>
    /// Begins the validation messages, as in "Premium catalog entry" or "Premium catalog has
    /// duplicate id".
    /// </summary>
    private readonly string _subject;
    private readonly FirstById<IdCatalogEntryData> _entriesById = new(entry => entry.id);

    private protected IdCatalogSO(string subject) => _subject = subject;

    public IReadOnlyList<IdCatalogEntryData> Entries => entries;

    /// <summary>
    /// Loading may have filled the entries, so the lookup is renewed afterwards.
    /// </summary>
    public override void OnLoaded() => _entriesById.Renew();

    public bool ContainsId(string? id) => _entriesById.TryGet(id, entries, out _);

    public bool ValidateCatalog(out string? error)
    {
        var faults = new CatalogFaults();
        // Under the ordinal comparer "Gold" and "gold" are two ids, not duplicates.
        faults.Check(entries, $"{_subject} entry", $"{_subject} has duplicate id", StringComparer.Ordinal, entry => entry.id, entry => entry.Id);
        return faults.AreNone(out error);
    }
}
