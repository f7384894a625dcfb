using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Meta.Offers.Features;

/// <summary>How far the talent tree is open. The number is also that of the offer's product.</summary>
public enum TalentProgressionTier
{
    Entry = 0,
    Early = 1,
    Mid = 2,
    Late = 3,
    Endgame = 4,
}

public sealed class TalentProgressionOfferContext : OfferContext, IOfferProductContext
{
    public TalentProgressionTier Tier { get; set; }

    int IOfferProductContext.ProductIndex => (int)Tier;
}

/// <summary>
/// When the talent pack is offered, and what it holds. It has a product for each tier; its first reward comes with every
/// tier, and then there is one more for each.
/// </summary>
public static class TalentProgressionOfferRules
{
    public const string AVAILABLE_FILTER = "TalentProgressionAvailable";
    public const string MEDAL_CURRENCY = GameConstants.CurrencyIds.TalentToken;

    /// <summary>The pack is not offered to a player with more medals than this.</summary>
    private const int MostMedals = 9;

    /// <summary>The number of unlocked talent blocks at which each tier begins.</summary>
    private static readonly int[] s_firstBlocks = [9, 33, 73, 129, 193];

    public static bool TryGetTier(int unlockedBlocks, out TalentProgressionTier tier)
    {
        var reached = s_firstBlocks.Count(first => unlockedBlocks >= first);
        tier = (TalentProgressionTier)Math.Max(0, reached - 1);
        return reached > 0;
    }

    public static bool IsConfigured(OfferConfigData? config) =>
        config is not null && config.Products.Count == s_firstBlocks.Length && config.Rewards.Count == s_firstBlocks.Length + 1;

    public static IReadOnlyList<Reward> GetRewards(OfferConfigData? config, int tier) =>
        IsConfigured(config) && Enum.IsDefined((TalentProgressionTier)tier)
            ? [config!.Rewards[0].Clone(), config.Rewards[tier + 1].Clone()]
            : throw new InvalidOperationException("TalentProgression requires five products and six reward entries.");

    public static bool WasPurchased(OfferSaveStateData state, int tier) =>
        state.Purchased.Exists(purchased => purchased.OfferId == FiatOfferIds.TALENT_PROGRESSION && purchased.ProductIndex == tier);

    /// <summary>Whether the offer may begin to run now. Only one of its kind exists at a time, and each tier is sold once.</summary>
    public static bool CanActivate(
        OfferSaveStateData state, OfferInstanceStateData candidate, OfferConfigData config, int unlockedBlocks, int medals, DateTime utcNow)
    {
        if (medals > MostMedals || !IsConfigured(config)) return false;
        if (!TryGetTier(unlockedBlocks, out var tier) || WasPurchased(state, (int)tier)) return false;
        if (state.Hot.Exists(IsTalentOffer) || state.Pending.Exists(IsOther) || state.Cooldown.Exists(IsOther)) return false;
        var resting = state.Cooldown.Find(instance => instance.InstanceId == candidate.InstanceId);
        return resting is null || utcNow.Ticks >= OfferTimes.AddHours(resting.ExpiredAtUtcTicks, config.CoolDownDurationHours);

        bool IsOther(OfferInstanceStateData instance) => IsTalentOffer(instance) && instance.InstanceId != candidate.InstanceId;
    }

    private static bool IsTalentOffer(OfferInstanceStateData instance) => instance.OfferId == FiatOfferIds.TALENT_PROGRESSION;
}
