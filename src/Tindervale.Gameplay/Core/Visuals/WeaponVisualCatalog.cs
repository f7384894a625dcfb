/*
 * Finds the look of a weapon by its id, supplies the card sprites of damage types, and checks the
 * authored looks. OnLoaded marks the id index as stale, fills in missing names and logs all faults
 * as one message, without disabling the catalog. Lookups build the index when it is stale, so
 * later changes to the entries need another OnLoaded. ValidateCatalog checks the entries
 * themselves, while ValidateKnownWeaponIds checks that given weapons have one.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Core.Visuals;

/// <summary>The looks of all weapons, and of the damage types on their cards.</summary>
public sealed class WeaponVisualCatalog : DataAsset
{
    public List<WeaponVisualConfig> entries = [];
    public Dictionary<WeaponDamageType, Sprite?> damageTypeBackSprites = [];
    public Dictionary<WeaponDamageType, Sprite?> damageTypeIconSprites = [];

    private readonly FirstById<WeaponVisualConfig> _configs = new(config => config.weaponId);

    public override void OnLoaded()
    {
        _configs.Renew();
        foreach (var entry in entries ?? [])
        {
            // The fault texts below quote the name, so it has to be set before validation.
            if (entry is { Name: "" }) entry.Name = entry.weaponId ?? "";
        }

        if (!ValidateCatalog(out var errorMessage)) Log.Error(errorMessage, this);
    }

    public bool TryGetByWeaponId(string? weaponId, [NotNullWhen(true)] out WeaponVisualConfig? config) =>
        _configs.TryGet(weaponId, entries, out config);

    /// <summary>
    /// For callers that cannot go on without a look: a blank or unknown id throws. Use
    /// TryGetByWeaponId where a missing look is acceptable.
    /// </summary>
    public WeaponVisualConfig GetByWeaponId(string? weaponId) =>
        TryGetByWeaponId(weaponId, out var config)
            ? config
            : throw new InvalidOperationException($"WeaponVisualCatalog has no config for weaponId '{weaponId}'.");

    /// <summary>
    /// Null when the dictionary is null, has no such damage type, or holds no sprite for it.
    /// </summary>
    public Sprite? GetDamageTypeBackSprite(WeaponDamageType damageType) => damageTypeBackSprites?.GetValueOrDefault(damageType);

    public Sprite? GetDamageTypeIconSprite(WeaponDamageType damageType) => damageTypeIconSprites?.GetValueOrDefault(damageType);

    /// <summary>
    /// Collects all faults, one per line, so that content can be corrected in one pass. The text is
    /// null exactly when the result is true.
    /// </summary>
    public bool ValidateCatalog([NotNullWhen(false)] out string? errorMessage)
    {
        var faults = FindFaults();
        errorMessage = faults.Count > 0 ? string.Join('\n', faults) : null;
        return errorMessage is null;
    }

    /// <summary>
    /// Looks ids up through the same index as the game, so a difference in case counts as missing.
    /// Blank ids are skipped, and a null list passes.
    /// </summary>
    public bool ValidateKnownWeaponIds(IReadOnlyList<string>? weaponIds, [NotNullWhen(false)] out string? errorMessage)
    {
        var missing = (weaponIds ?? []).Where(id => !string.IsNullOrWhiteSpace(id) && !TryGetByWeaponId(id, out _)).ToList();
        errorMessage = missing.Count > 0 ? "WeaponVisualCatalog is missing configs for weaponIds: " + string.Join(", ", missing) : null;
        return errorMessage is null;
    }

    /// <summary>
    /// Adds the faults of one look to the shared list. It leaves the id to the caller, which alone
    /// can see duplicates.
    /// </summary>
    private static void FindFaults(WeaponVisualConfig config, List<string> faults)
    {
        CheckAssigned(config.backpackVisualPrefab, nameof(config.backpackVisualPrefab));
        CheckAssigned(config.shopVisualPrefab, nameof(config.shopVisualPrefab));
        CheckAssigned(config.projectilePrefab, nameof(config.projectilePrefab));
        // Written as a negation so that NaN fails as well; the two chain checks below do the same.
        if (!(config.projectileSpeed > 0f)) Add("must have projectileSpeed greater than zero.");
        CheckAssigned(config.hitVfxPrefab, nameof(config.hitVfxPrefab));
        // The chain's numbers matter only if it has an effect to fly. Its speed must be above
        // zero, but a delay of exactly 0 is accepted.
        if (config.chainFlightVfxPrefab.IsAlive())
        {
            if (!(config.chainFlightVfxSpeed > 0f)) Add("must have chainFlightVfxSpeed greater than zero.");
            if (!(config.chainFlightVfxDestroyDelay >= 0f)) Add("must have chainFlightVfxDestroyDelay >= 0.");
        }

        // The firefighter's wave has a preview, but leaves nothing on the field.
        if (config.enemyFieldEffectPrefab.IsAlive() != config.enemyFieldEffectPreviewPrefab.IsAlive()
            && !string.Equals(config.weaponId, GameConstants.WeaponIds.Firefighter, StringComparison.OrdinalIgnoreCase))
            Add("must assign both enemyFieldEffectPrefab and enemyFieldEffectPreviewPrefab together.");

        void Add(string fault) => faults.Add($"Weapon visual config '{config.Name}' {fault}");

        void CheckAssigned(Template? template, string field)
        {
            if (!template.IsAlive()) Add($"is missing {field}.");
        }
    }

    private List<string> FindFaults()
    {
        var faults = new List<string>();
        var ids = new HashSet<string>(StringComparer.Ordinal);
        for (var i = 0; i < (entries?.Count ?? 0); i++)
        {
            // A missing entry is reported by its place in the list, since it has no name or id to
            // quote.
            if (!entries![i].IsAlive())
            {
                faults.Add(FormattableString.Invariant($"Weapon visual entry #{i} is null."));
                continue;
            }

            var id = entries[i].weaponId;
            if (string.IsNullOrWhiteSpace(id)) faults.Add(FormattableString.Invariant($"Weapon visual entry #{i} has empty weaponId."));
            else if (!ids.Add(id)) faults.Add($"Weapon visual catalog has duplicate weaponId '{id}'.");
            // Runs even if the id was blank or a duplicate, so one pass reports the other faults
            // of that entry too.
            FindFaults(entries[i], faults);
        }

        return faults;
    }
}
