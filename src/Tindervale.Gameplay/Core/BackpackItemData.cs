using Newtonsoft.Json;

namespace Tindervale.Gameplay.Core;

/// <summary>One weapon as the backpack holds it.</summary>
public sealed class BackpackItemData
{
    public const int HighestTier = 4;

    /// <summary>Unique among all placed weapons; the backpack assigns it.</summary>
    public string instanceId = "";

    /// <summary>The weapon that summoned this one in battle; null for bought weapons.</summary>
    public string? summonerRuntimeId;

    /// <summary>The weapon's id in the weapon database.</summary>
    public string itemId = "";

    public int tier = 1;
    public ShapeLayoutData shape = new();

    /// <summary>The older name of <see cref="tier"/>, for data written under it.</summary>
    [JsonProperty("level")]
    public int LegacyLevel
    {
        set => tier = value;
    }

    public bool CanMergeWith(BackpackItemData? other) =>
        other is not null && string.Equals(itemId, other.itemId, StringComparison.Ordinal) && tier == other.tier && tier < HighestTier;

    public BackpackItemData Clone() => new()
    {
        instanceId = instanceId,
        summonerRuntimeId = summonerRuntimeId,
        itemId = itemId,
        tier = tier,
        shape = shape?.Clone() ?? new ShapeLayoutData(),
    };
}
