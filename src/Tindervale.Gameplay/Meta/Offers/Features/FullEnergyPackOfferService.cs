/*
 * Works out what the energy pack contains from whether interstitials are already off, and turns
 * them off when the pack is bought. The shown contents and the granted rewards both come from
 * GetStandardRewards, so they agree as long as the purchased flag stays the same. The flag is read
 * afresh on each call, so rewards must be resolved before Apply stores it if the buyer is to get
 * the list without its last reward.
 */
using Tindervale.Gameplay.Meta.Offers.Registration;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Ads;

namespace Tindervale.Gameplay.Meta.Offers.Features;

/// <summary>
/// The energy pack also turns interstitials off. A player who owns that already gets the row's last reward instead.
/// </summary>
public sealed class FullEnergyPackOfferService : IOfferRewardResolver, IOfferPurchaseEffect
{
    /// <summary>Names the picture that stands for the end of interstitials.</summary>
    public const string NO_INTERSTITIALS_CUSTOM_REWARD_ID = "NoInterstitialsPurchased";

    private readonly NoInterstitialsStorage _noInterstitialsStorage;

    public FullEnergyPackOfferService(ProjectSaveState projectSaveState, SaveService saveService)
    {
        ArgumentNullException.ThrowIfNull(projectSaveState);
        ArgumentNullException.ThrowIfNull(saveService);
        _noInterstitialsStorage = new NoInterstitialsStorage(projectSaveState, saveService.RequestForceSave);
    }

    /// <summary>What the pack shows as its contents.</summary>
    public IReadOnlyList<OfferRewardPresentationData> BuildPresentationRewards(OfferConfigData config)
    {
        ArgumentNullException.ThrowIfNull(config);
        var rewards = GetStandardRewards(config).Select(OfferRewardPresentationData.FromReward);
        return _noInterstitialsStorage.IsNoInterstitialsPurchased
            ? [.. rewards]
            : [.. rewards, OfferRewardPresentationData.FromCustom(NO_INTERSTITIALS_CUSTOM_REWARD_ID)];
    }

    /// <summary>
    /// With three rewards the count is 2 while interstitials are on and 3 once they are off; an
    /// empty list gives 0, not -1.
    /// </summary>
    public int GetStandardRewardCount(OfferConfigData config) =>
        _noInterstitialsStorage.IsNoInterstitialsPurchased ? config.Rewards.Count : Math.Max(0, config.Rewards.Count - 1);

    public IReadOnlyList<Reward> Resolve(OfferRewardRequest request) =>
        [.. GetStandardRewards(request.Config).Select(reward => reward.Clone())];

    public OfferPurchaseEffectResult Apply(OfferRewardRequest request)
    {
        // An owner's flag is not saved again, and the purchase still succeeds.
        if (!_noInterstitialsStorage.IsNoInterstitialsPurchased) _noInterstitialsStorage.SaveNoInterstitialsPurchased();
        return OfferPurchaseEffectResult.Success();
    }

    private IEnumerable<Reward> GetStandardRewards(OfferConfigData config) => config.Rewards.Take(GetStandardRewardCount(config));
}
