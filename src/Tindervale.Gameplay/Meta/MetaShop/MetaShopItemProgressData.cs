namespace Tindervale.Gameplay.Meta.MetaShop;

/// <summary>What was claimed of one shop item on the current shop day.</summary>
public sealed class MetaShopItemProgressData(string? itemId)
{
    private const int LastSequentialPhase = 2;

    public string ItemId { get; } = itemId ?? "";
    public bool FreeClaimed { get; set; }
    public int AdsClaimsUsed { get; set => field = Math.Max(0, value); }

    /// <summary>The step of an item that is free first, then for an ad, then for hard currency: 0 to 2.</summary>
    public int SequentialSoftShopPhase { get; set => field = Math.Clamp(value, 0, LastSequentialPhase); }

    public int SequentialSoftShopReloadsUsed { get; set => field = Math.Max(0, value); }

    public bool HasProgress =>
        FreeClaimed || AdsClaimsUsed > 0 || SequentialSoftShopPhase > 0 || SequentialSoftShopReloadsUsed > 0;

    public MetaShopItemProgressData Clone() => new(ItemId)
    {
        FreeClaimed = FreeClaimed,
        AdsClaimsUsed = AdsClaimsUsed,
        SequentialSoftShopPhase = SequentialSoftShopPhase,
        SequentialSoftShopReloadsUsed = SequentialSoftShopReloadsUsed,
    };
}
