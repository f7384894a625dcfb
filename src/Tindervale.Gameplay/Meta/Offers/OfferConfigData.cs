using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Meta.Offers;

/// <summary>One way to take an offer.</summary>
public sealed class OfferProductData
{
    /// <summary>Unique within the offer.</summary>
    public string productId = "";

    public string ProductId => productId ?? "";
}

/// <summary>One offer that the game can put in front of the player.</summary>
public sealed class OfferConfigData
{
    public string id = "";

    /// <summary>Some offers give each place in this list a meaning of its own, such as a tier.</summary>
    public List<OfferProductData> products = [];

    [TextKey("Common")] public string localizationKey = "";

    /// <summary>Inactive rows are treated as absent.</summary>
    public bool active = true;

    /// <summary>Of several offers that could be shown, the highest comes first.</summary>
    public int priority;

    /// <summary>Granted to whoever takes the offer, unless its feature decides otherwise.</summary>
    public List<Reward> rewards = [];

    // How many levels the player must have completed, at least and at most; 0 sets no limit.
    public int minLevelFilter;
    public int maxLevelFilter;

    /// <summary>More conditions, such as "GameDay_3 &amp; !Purchased".</summary>
    public string customFilter = "";

    /// <summary>The pause between two runs of the offer.</summary>
    public float coolDownDurationHours;

    /// <summary>How long the offer runs once its popup has opened.</summary>
    public float hotDurationHours;

    /// <summary>A text for each product, such as "60".</summary>
    public List<string> discount = [];

    public string Id => id ?? "";

    public IReadOnlyList<OfferProductData> Products => products ??= [];

    public string LocalizationKey => localizationKey ?? "";

    public IReadOnlyList<Reward> Rewards => rewards ??= [];

    public int MinLevelFilter => Math.Max(0, minLevelFilter);

    public int MaxLevelFilter => Math.Max(0, maxLevelFilter);

    public string CustomFilter => customFilter ?? "";

    public float CoolDownDurationHours => coolDownDurationHours > 0f ? coolDownDurationHours : 0f;

    public float HotDurationHours => hotDurationHours > 0f ? hotDurationHours : 0f;

    public int IndexOfProduct(string? productId)
    {
        for (var i = 0; i < Products.Count; i++)
        {
            if (Products[i]?.ProductId == productId) return i;
        }

        return -1;
    }

    /// <summary>Returns the product's discount text, or the last one for an index past the end of the list.</summary>
    public string GetDiscount(int productIndex) =>
        discount is { Count: > 0 } ? discount[Math.Clamp(productIndex, 0, discount.Count - 1)] ?? "" : "";

    /// <summary>Returns the discount with exactly one percent sign, such as "60%"; empty without a discount.</summary>
    public string GetDiscountLabel(int productIndex)
    {
        var text = GetDiscount(productIndex).AsSpan().Trim();
        return text.IsEmpty ? "" : $"{text.TrimEnd('%').Trim()}%";
    }
}
