using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Visuals;

namespace Tindervale.Gameplay.Meta.Rewards;

/// <summary>The template that displays a reward.</summary>
public sealed class RewardVisualCatalogEntryData
{
    public RewardKind kind;
    public string? id;
    public string? contextId;
    public Template? prefab;

    public string Id => id ?? "";

    public string ContextId => contextId ?? "";
}

/// <summary>The template that displays offer content other than a reward.</summary>
public sealed class CustomRewardVisualCatalogEntryData
{
    public string? id;
    public Template? prefab;

    public string Id => id ?? "";
}

/// <summary>The icon of a reward.</summary>
public sealed class RewardSpriteVisualCatalogEntryData
{
    public RewardKind kind;
    public string? id;
    public SpriteResizerData? spriteData;

    public string Id => id ?? "";
}

/// <summary>How rewards look. Ids ignore letter case, and of two entries for one reward the first counts.</summary>
public sealed class RewardVisualCatalogSO : DataAsset
{
    private const string KeySeparator = "::";

    public List<RewardVisualCatalogEntryData> entries = [];

    /// <summary>Small items, for places with little room.</summary>
    public List<RewardVisualCatalogEntryData> shortEntries = [];

    public List<CustomRewardVisualCatalogEntryData> customEntries = [];
    public List<RewardSpriteVisualCatalogEntryData> spriteEntries = [];

    private readonly FirstById<RewardVisualCatalogEntryData> _entries = new(KeyOf, StringComparer.OrdinalIgnoreCase);
    private readonly FirstById<RewardVisualCatalogEntryData> _shortEntries = new(KeyOf, StringComparer.OrdinalIgnoreCase);
    private readonly FirstById<CustomRewardVisualCatalogEntryData> _customEntries = new(entry => entry.id, StringComparer.OrdinalIgnoreCase);
    private readonly FirstById<RewardSpriteVisualCatalogEntryData> _spriteEntries = new(KeyOf, StringComparer.OrdinalIgnoreCase);

    public IReadOnlyList<RewardVisualCatalogEntryData> Entries => entries;

    public IReadOnlyList<RewardVisualCatalogEntryData> ShortEntries => shortEntries;

    public IReadOnlyList<CustomRewardVisualCatalogEntryData> CustomEntries => customEntries;

    public override void OnLoaded()
    {
        _entries.Renew();
        _shortEntries.Renew();
        _customEntries.Renew();
        _spriteEntries.Renew();
    }

    public bool TryGetEntry(
        RewardKind kind, string? id, string? contextId, [NotNullWhen(true)] out RewardVisualCatalogEntryData? entry) =>
        _entries.TryGet(BuildKey(kind, id, contextId), entries, out entry);

    public bool TryGetShortEntry(
        RewardKind kind, string? id, string? contextId, [NotNullWhen(true)] out RewardVisualCatalogEntryData? entry) =>
        _shortEntries.TryGet(BuildKey(kind, id, contextId), shortEntries, out entry);

    public bool TryGetCustomEntry(string? id, [NotNullWhen(true)] out CustomRewardVisualCatalogEntryData? entry) =>
        _customEntries.TryGet(id, customEntries, out entry);

    /// <summary>Finds a reward's icon. Returns the catalog's own record, which must not be changed.</summary>
    public bool TryGetSpriteData(RewardKind kind, string? id, [NotNullWhen(true)] out SpriteResizerData? spriteData)
    {
        spriteData = _spriteEntries.TryGet(BuildSpriteKey(kind, id), spriteEntries, out var entry) && HasSprite(entry) ? entry.spriteData : null;
        return spriteData is not null;
    }

    public bool ValidateCatalog(out string? error)
    {
        var faults = new CatalogFaults();
        CheckItems(entries, "Reward visual catalog");
        CheckItems(shortEntries, "Reward short visual catalog");
        faults.Check(
            customEntries, "Custom reward visual catalog entry", "Custom reward visual catalog has duplicate id", StringComparer.OrdinalIgnoreCase,
            entry => entry.id, entry => entry.Id, entry => entry.prefab.IsAlive() ? null : "has no prefab.");
        faults.Check(
            spriteEntries, "Reward sprite visual entry", "Reward sprite visual catalog has duplicate key", StringComparer.OrdinalIgnoreCase,
            entry => entry.id, entry => BuildSpriteKey(entry.kind, entry.id), entry => HasSprite(entry) ? null : "must have sprite data.");
        return faults.AreNone(out error);

        void CheckItems(List<RewardVisualCatalogEntryData> items, string subject) => faults.Check(
            items, $"{subject} entry", $"{subject} has duplicate key", StringComparer.OrdinalIgnoreCase,
            entry => entry.id, entry => BuildKey(entry.kind, entry.id, entry.contextId),
            entry => entry.prefab.IsAlive() || TryGetSpriteData(entry.kind, entry.id, out _) ? null : "must have prefab or sprite visual data.");
    }

    private static bool HasSprite(RewardSpriteVisualCatalogEntryData entry) => entry.spriteData?.sprite.IsAlive() == true;

    private static string BuildKey(RewardKind kind, string? id, string? contextId) =>
        kind + KeySeparator + contextId + KeySeparator + id;

    private static string BuildSpriteKey(RewardKind kind, string? id) => kind + KeySeparator + id;

    /// <summary>The entry's lookup key; null for a blank id, which leaves the entry out.</summary>
    private static string? KeyOf(RewardVisualCatalogEntryData entry) =>
        string.IsNullOrWhiteSpace(entry.id) ? null : BuildKey(entry.kind, entry.id, entry.contextId);

    private static string? KeyOf(RewardSpriteVisualCatalogEntryData entry) =>
        string.IsNullOrWhiteSpace(entry.id) ? null : BuildSpriteKey(entry.kind, entry.id);
}
