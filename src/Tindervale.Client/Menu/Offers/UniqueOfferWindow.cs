/*
 * Shows the price button, discount, clock and reward slots of the unique offer, with the first
 * slot reserved for the removal of ads. The presenter supplies the values through Render and
 * SetRemainingTime, and a click on the price button goes back to it as PurchaseRequested. Build
 * fills the slot array, and ValidateDependencies checks the array and its entries.
 */
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Core;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Menu.Offers;

/// <summary>The pack that comes once and ends the interruptions by ads.</summary>
public sealed partial class UniqueOfferWindow : BaseOfferPopupView
{
    private const int NO_ADS_SLOT_INDEX = 0;
    /// <summary>
    /// The shift between a reward in the config and its slot: reward 0 goes into slot 1.
    /// </summary>
    private const int CONFIG_REWARD_SLOT_OFFSET = 1;
    private const string REWARD_AMOUNT_PREFIX = "x";
    private const string INDEXED_FIELD_NAME_FORMAT = "{0}[{1}]";

    private UITextButtonView _priceButton = null!;
    private RewardSlot[] _rewardSlots = null!;
    private ClockContainerView _clockContainerView = null!;
    private TextLabel _discountText = null!;
    private Button _closeButton = null!;

    public event Action? PurchaseRequested;

    /// <param name="noAdsText">The caption of the first slot, which shows the removal of ads rather than a reward.</param>
    public void Render(bool isInteractable, string discount, string noAdsText, IReadOnlyList<Reward> rewards, IRewardVisuals rewardVisuals)
    {
        _priceButton.SetInteractable(isInteractable);
        _discountText.ShowDiscount(discount);
        var noAds = _rewardSlots[NO_ADS_SLOT_INDEX];
        noAds.SetVisible(true);
        noAds.SetInteractable(false);
        noAds.CountText.Text = noAdsText;
        // The loop runs over slots, not rewards. With four slots and two rewards, slots 1 and 2
        // take rewards 0 and 1, and slot 3 is given null; a fourth reward would have no slot and
        // is not shown.
        for (var i = CONFIG_REWARD_SLOT_OFFSET; i < _rewardSlots.Length; i++)
        {
            var reward = i - CONFIG_REWARD_SLOT_OFFSET < rewards.Count ? rewards[i - CONFIG_REWARD_SLOT_OFFSET] : null;
            _rewardSlots[i].SetReward(reward, rewardVisuals, isInteractable: false);
            if (reward is not null) _rewardSlots[i].CountText.Text = REWARD_AMOUNT_PREFIX + Amounts.Plain(reward.Amount);
        }
    }

    public void SetRemainingTime(string timeText) => _clockContainerView.SetTimeText(timeText);

    protected override void OnWake()
    {
        base.OnWake();
        _priceButton.Button.Clicked += HandlePriceClicked;
        DeclineWith(_closeButton);
    }

    protected override void ValidateDependencies()
    {
        base.ValidateDependencies();
        // The array itself is checked before the loop reads its length. An entry is then reported
        // with its index, for example _rewardSlots[2].
        if (_rewardSlots is null) throw new UnassignedFieldException($"{GetType().Name}: required field '{nameof(_rewardSlots)}' is not assigned.");
        for (var i = 0; i < _rewardSlots.Length; i++)
            RequireAssigned(_rewardSlots[i], string.Format(INDEXED_FIELD_NAME_FORMAT, nameof(_rewardSlots), i));
    }

    private void HandlePriceClicked() => PurchaseRequested?.Invoke();
}
