namespace Tindervale.Gameplay.Meta.MetaShop;

/// <summary>Where the two day counts of the first-purchase bonus come from.</summary>
public static class MetaShopFirstPurchaseBonusRemoteConfigProvider
{
    public const int DefaultFullDiscountCycleDays = 28;
    public const int DefaultMaxPackDiscountLockDays = 21;

    private static Func<int>? s_fullDiscountCycleDays;
    private static Func<int>? s_maxPackDiscountLockDays;

    /// <summary>Sets the sources of the two day counts; null selects the default.</summary>
    public static void SetProviders(Func<int>? fullDiscountCycleDaysProvider, Func<int>? maxPackDiscountLockDaysProvider)
    {
        s_fullDiscountCycleDays = fullDiscountCycleDaysProvider;
        s_maxPackDiscountLockDays = maxPackDiscountLockDaysProvider;
    }

    /// <summary>How long the bonus takes to come back after a pack of gems was bought.</summary>
    public static int GetFullDiscountCycleDays() => Read(s_fullDiscountCycleDays, DefaultFullDiscountCycleDays);

    /// <summary>How long the largest pack locks the bonus.</summary>
    public static int GetMaxPackDiscountLockDays() => Read(s_maxPackDiscountLockDays, DefaultMaxPackDiscountLockDays);

    private static int Read(Func<int>? provider, int fallback)
    {
        try
        {
            return Math.Max(0, provider?.Invoke() ?? fallback);
        }
        catch (Exception)
        {
            return fallback;
        }
    }
}
