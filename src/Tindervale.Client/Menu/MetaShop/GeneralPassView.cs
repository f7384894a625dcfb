/*
 * Shows the pass and passes on the wish to buy it. OnWake collects the ticket labels and listens
 * to the button; Apply then brings the state, and a press leaves as PurchaseRequested for the
 * listener to act on. Nothing is bought here.
 */
using Tindervale.Client.Core;
using Tindervale.Client.UI.Rewards;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.MetaShop;

namespace Tindervale.Client.Menu.MetaShop;

/// <summary>Offers the pass that brings tickets every day. It vanishes once the player has it.</summary>
public sealed partial class GeneralPassView : SceneComponentBase
{
    private readonly List<GeneralPassDailyTicketsTextView> _dailyTicketsTextViews = [];

    private RewardSlot _rewardSlot1 = null!;
    private RewardSlot _rewardSlot2 = null!;
    private RewardSlot _rewardSlot3 = null!;
    private Button _button = null!;

    public event Action? PurchaseRequested;

    public void Apply(MetaShopGeneralPassPresentationData? pass, IRewardVisuals? rewardVisuals)
    {
        Object.SetActive(pass is { IsOwned: false });
        // Null and an owned pass both end here with the object switched off, so the rest can rely
        // on a pass that is for sale.
        if (pass is not { IsOwned: false }) return;
        _button.Interactable = pass.IsInteractable;
        foreach (var text in _dailyTicketsTextViews) text.Apply(pass.DailyAdSkipTicketAmount);
        Show(_rewardSlot1, 0);
        Show(_rewardSlot2, 1);
        Show(_rewardSlot3, 2);

        // With two initial rewards, index 2 is out of range and the third slot gets null.
        void Show(RewardSlot slot, int index) =>
            slot.SetReward(index < pass.InitialRewards.Count ? pass.InitialRewards[index] : null, rewardVisuals, isInteractable: false);
    }

    protected override void OnWake()
    {
        base.OnWake();
        Object.FindAll(_dailyTicketsTextViews, inactive: true);
        _button.Clicked += HandleClicked;
    }

    private void HandleClicked() => PurchaseRequested?.Invoke();
}
