/*
 * Holds the perk table together with a list of icons, and answers icon lookups by perk kind. The
 * first TryGetIcon after loading turns the list into a dictionary, and later calls reuse it until
 * OnLoaded marks it dirty again. Validation is separate: it reports the first fault found in the
 * table and changes nothing.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Progression.Perks;

/// <summary>The authored perks with their icons.</summary>
public sealed class PerkDatabaseSO : DataAsset
{
    public const string DefaultAssetPath = "Assets/_Project/Configs/PerkDatabase.asset";
    public const string DefaultGeneratedJsonPath = "Assets/_Project/Configs/Generated/perks.generated.json";
    public const string DefaultSourceAction = "Perks";

    // Where the table is imported from and kept; nothing reads these during play.
    public string sourceAction = DefaultSourceAction;
    public string sourceDocumentUrl = "";
    public string generatedJsonPath = DefaultGeneratedJsonPath;

    public PerkDatabaseData database = new();
    public List<PerkIconEntryData> icons = [];

    /// <summary>
    /// Keyed by kind rather than by perk id, so perks of the same kind share one icon.
    /// </summary>
    private readonly Dictionary<string, Sprite> _iconByPerkKind = new(StringComparer.Ordinal);
    /// <summary>
    /// Changes to the icon list after a lookup go unnoticed until this is set again.
    /// </summary>
    [NonSerialized] private bool _isCacheDirty = true;

    public PerkDatabaseData Database => database;

    public string GeneratedJsonPath => string.IsNullOrWhiteSpace(generatedJsonPath) ? DefaultGeneratedJsonPath : generatedJsonPath;

    public static bool ValidateDatabase(PerkDatabaseData? database, out string? error)
    {
        error = FindFault(database);
        return error is null;
    }

    public override void OnLoaded()
    {
        database ??= new PerkDatabaseData();
        _isCacheDirty = true;
    }

    public bool ValidateDatabase(out string? error) => ValidateDatabase(database, out error);

    public bool TryGetIcon(string? perkKind, [NotNullWhen(true)] out Sprite? sprite)
    {
        RebuildCacheIfNeeded();
        sprite = null;
        return !string.IsNullOrWhiteSpace(perkKind) && _iconByPerkKind.TryGetValue(perkKind, out sprite);
    }

    private static string? FindFault(PerkDatabaseData? database)
    {
        // An absent table, an absent array and an empty array all count as the same fault.
        if (database?.perks is not { Length: > 0 } perks) return "PerkDatabaseSO has no perk definitions.";
        // Compares case-sensitively, as FindDefinition does: "Fire" and "fire" are two perks. With
        // equal ids, FindDefinition would only ever reach the first.
        var ids = new HashSet<string>(StringComparer.Ordinal);
        for (var i = 0; i < perks.Length; i++)
        {
            if (perks[i] is not { } perk) return FormattableString.Invariant($"PerkDatabaseSO has null perk definition at index {i}.");
            if (string.IsNullOrWhiteSpace(perk.perkTypeId))
                return FormattableString.Invariant($"PerkDatabaseSO has perk definition with empty perkTypeId at index {i}.");
            if (!ids.Add(perk.perkTypeId)) return $"PerkDatabaseSO has duplicate perkTypeId '{perk.perkTypeId}'.";
        }

        return null;
    }

    private void RebuildCacheIfNeeded()
    {
        if (!_isCacheDirty) return;
        _iconByPerkKind.Clear();
        foreach (var entry in icons ?? [])
        {
            // Entries without a kind or a live sprite are skipped, so a later entry of that kind
            // can still supply the icon; among usable ones the first wins.
            if (!string.IsNullOrWhiteSpace(entry?.perkKind) && entry.sprite.IsAlive())
                _iconByPerkKind.TryAdd(entry.perkKind, entry.sprite);
        }

        _isCacheDirty = false;
    }
}

public sealed class PerkIconEntryData
{
    [Names(ContentId.PerkKind)] public string perkKind = "";
    public Sprite? sprite;
}
