using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Meta.Offers;

/// <summary>One thing in an offer's popup: a reward, or something else that the offer brings and that has a picture.</summary>
public sealed class OfferRewardPresentationData
{
    private OfferRewardPresentationData(Reward? reward, string customRewardId)
    {
        Reward = reward;
        CustomRewardId = customRewardId;
    }

    public Reward? Reward { get; }

    public string CustomRewardId { get; }

    public bool IsCustom => CustomRewardId.Length > 0;

    public static OfferRewardPresentationData FromReward(Reward reward)
    {
        ArgumentNullException.ThrowIfNull(reward);
        return new OfferRewardPresentationData(reward.Clone(), "");
    }

    public static OfferRewardPresentationData FromCustom(string customRewardId)
    {
        if (string.IsNullOrWhiteSpace(customRewardId)) throw new ArgumentException("Custom reward id is empty.", nameof(customRewardId));
        return new OfferRewardPresentationData(null, customRewardId.Trim());
    }
}
