/*
 * Finds the look of an enemy by its unit id and checks the authored looks on loading. OnLoaded
 * marks the id index as stale, fills in missing names and logs all faults as one message; the
 * catalog stays usable even then. The first lookup afterwards builds the index from the entries,
 * so later changes to the list are seen only after another OnLoaded.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Core.Visuals;

/// <summary>How one kind of enemy looks.</summary>
public sealed class EnemyVisualConfig : DataAsset
{
    /// <summary>
    /// Compared with the sum of squares, so a colour counts as unset when its length is below about
    /// 0.00001.
    /// </summary>
    private const float InvisibleColorLength = 1e-10f;

    [Names(ContentId.Unit)] public string unitId = "";
    public Template? prefab;
    public Color normalHitFlashColor = Color.White;

    /// <summary>What a boss throws at weapons.</summary>
    public Template? disableWeaponProjectilePrefab;

    public float disableWeaponProjectileSpeed = 10f;

    /// <summary>The effect shown while the enemy is immune to statuses.</summary>
    public Template? cleanseImmunityVfxPrefab;

    /// <summary>The colour of a normal hit's flash; white if none is set.</summary>
    public Color NormalHitFlashColor
    {
        get
        {
            var (r, g, b, a) = normalHitFlashColor;
            // Alpha is part of the sum, so opaque black, with alpha 1, is kept; only a colour with
            // all four parts near zero turns white.
            return r * r + g * g + b * b + a * a < InvisibleColorLength ? Color.White : normalHitFlashColor;
        }
    }
}

/// <summary>The looks of all kinds of enemies.</summary>
public sealed class EnemyVisualCatalog : DataAsset
{
    /// <summary>The template for every kind of enemy without a look of its own.</summary>
    public Template? defaultPrefab;

    public List<EnemyVisualConfig> entries = [];

    private readonly FirstById<EnemyVisualConfig> _configs = new(config => config.unitId);

    public Template? DefaultPrefab => defaultPrefab;

    public override void OnLoaded()
    {
        _configs.Renew();
        foreach (var entry in entries ?? [])
        {
            // Names must be filled before validation, because the fault texts identify an entry by
            // its name.
            if (entry is { Name: "" }) entry.Name = entry.unitId ?? "";
        }

        if (!ValidateCatalog(out var errorMessage)) Log.Error(errorMessage, this);
    }

    /// <summary>
    /// Gives false for a blank or unknown id and does not fall back to the default template; that
    /// choice is left to the caller.
    /// </summary>
    public bool TryGetByUnitId(string? unitId, [NotNullWhen(true)] out EnemyVisualConfig? config) =>
        _configs.TryGet(unitId, entries, out config);

    public bool ValidateCatalog([NotNullWhen(false)] out string? errorMessage)
    {
        var faults = FindFaults();
        errorMessage = faults.Count > 0 ? string.Join('\n', faults) : null;
        return errorMessage is null;
    }

    private List<string> FindFaults()
    {
        var faults = new List<string>();
        if (!defaultPrefab.IsAlive()) faults.Add("Enemy visual catalog is missing defaultPrefab.");
        var ids = new HashSet<string>(StringComparer.Ordinal);
        // A null list counts as zero entries, which is why the loop body may use it without a
        // check.
        for (var i = 0; i < (entries?.Count ?? 0); i++)
        {
            var entry = entries![i];
            if (!entry.IsAlive())
            {
                faults.Add(FormattableString.Invariant($"Enemy visual entry #{i} is null."));
                // The checks below read the entry's members, so a missing entry has to end here.
                continue;
            }

            if (string.IsNullOrWhiteSpace(entry.unitId)) faults.Add(FormattableString.Invariant($"Enemy visual entry #{i} has empty unitId."));
            else if (!ids.Add(entry.unitId)) faults.Add($"Enemy visual catalog has duplicate unitId '{entry.unitId}'.");
            if (!entry.prefab.IsAlive()) faults.Add($"Enemy visual config '{entry.Name}' is missing prefab.");
            // The speed matters only when there is a projectile to throw. The negated comparison
            // also rejects NaN, which a plain test for zero or less would let through.
            if (entry.disableWeaponProjectilePrefab.IsAlive() && !(entry.disableWeaponProjectileSpeed > 0f))
                faults.Add($"Enemy visual config '{entry.Name}' must have disableWeaponProjectileSpeed greater than zero.");
        }

        return faults;
    }
}
