/*
 * Looks up prefabs and icons for rewards in a catalog that may be missing. The overloads that take
 * a Reward pass its kind and ids to the fuller ones, and the OrNull methods turn a failed lookup
 * into null. Prefab lookups first pass the id through ToShownId and succeed only with a live
 * prefab. Icon lookups hand out a new record each time.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.UI.Rewards;

/// <summary>Finds the looks of rewards in the catalog. What it does not find, views leave out.</summary>
public sealed class RewardVisualService(RewardCatalogRegistrySO? registry) : IRewardVisuals
{
    /// <summary>
    /// Null if there is no registry or it holds no catalog; the lookups then report failure instead
    /// of throwing.
    /// </summary>
    private readonly RewardVisualCatalogSO? _catalog = registry?.RewardVisualCatalog;

    public bool TryGetPrefab(Reward reward, [NotNullWhen(true)] out Template? prefab) =>
        TryGetPrefab(reward.Kind, reward.Id, reward.ContextId, out prefab);

    public bool TryGetPrefab(RewardKind kind, string? id, string? contextId, [NotNullWhen(true)] out Template? prefab)
    {
        prefab = null;
        // A kind and id without an entry end here, so the fallback to the fighter's look is for
        // cards that have an entry but no live prefab in it.
        if (_catalog is null || !_catalog.TryGetEntry(kind, ToShownId(kind, id), contextId, out var entry)) return false;
        prefab = entry.prefab;

        // Cards look like their fighter unless they have a look of their own.
        if (!prefab.IsAlive() && kind == RewardKind.WeaponCard && _catalog.TryGetEntry(RewardKind.WeaponUnlock, id, contextId, out var unlock))
            prefab = unlock.prefab;
        // Success depends on the prefab, not on the entry. A WeaponCard entry with no prefab still
        // gives true if the WeaponUnlock entry for the same id has a live one.
        return prefab.IsAlive();
    }

    /// <summary>A small item, for places with little room.</summary>
    public bool TryGetShortPrefab(Reward reward, [NotNullWhen(true)] out Template? prefab) =>
        TryGetShortPrefab(reward.Kind, reward.Id, reward.ContextId, out prefab);

    public bool TryGetShortPrefab(RewardKind kind, string? id, string? contextId, [NotNullWhen(true)] out Template? prefab)
    {
        // There is no fallback to the fighter here: a card without a live short prefab gives
        // false, even where TryGetPrefab would find the unlock's look.
        prefab = _catalog is not null && _catalog.TryGetShortEntry(kind, ToShownId(kind, id), contextId, out var entry) ? entry.prefab : null;
        return prefab.IsAlive();
    }

    /// <summary>A copy of the icon's record.</summary>
    public bool TryGetSpriteData(RewardKind kind, string? id, [NotNullWhen(true)] out SpriteResizerData? spriteData)
    {
        spriteData = null;
        if (_catalog is null || !_catalog.TryGetSpriteData(kind, id, out var authored)) return false;
        // Callers can change the scale of this record without changing the catalog's. The rate is
        // computed last, once sprite and scale are both set.
        spriteData = new SpriteResizerData { sprite = authored.sprite, scale = authored.scale };
        spriteData.ComputeRate();
        return true;
    }

    public bool TryGetSpriteData(Reward reward, [NotNullWhen(true)] out SpriteResizerData? spriteData) =>
        TryGetSpriteData(reward.Kind, reward.Id, out spriteData);

    public bool TryGetSprite(Reward reward, [NotNullWhen(true)] out Sprite? sprite)
    {
        // A record whose sprite is null gives false here, though TryGetSpriteData gives true for
        // it.
        sprite = GetSpriteOrNull(reward);
        return sprite is not null;
    }

    public Template? GetPrefabOrNull(Reward reward) => TryGetPrefab(reward, out var prefab) ? prefab : null;

    public SpriteResizerData? GetSpriteDataOrNull(Reward reward) => TryGetSpriteData(reward, out var spriteData) ? spriteData : null;

    public Sprite? GetSpriteOrNull(Reward reward) => GetSpriteDataOrNull(reward)?.sprite;

    /// <summary>A token that is yet to be picked looks like the first of them.</summary>
    private static string? ToShownId(RewardKind kind, string? id) =>
        kind == RewardKind.Currency && string.Equals(id, RewardNamespaceIdParser.AnySquadTokenId, StringComparison.OrdinalIgnoreCase)
            ? GameConstants.CurrencyIds.SquadTokenPhysical
            : id;
}
