/*
 * Shows a quest on one of two cards that fill the same place, one for claimable and claimed quests
 * and one for quests in progress. Bind stores the owner's callbacks, Render fills both cards and
 * chooses the visible card and button, and a press passes on the QuestId of the last Render. The
 * go button and the ad button end in the same callback, so its receiver has to tell ad quests
 * apart by their id.
 */
using Tindervale.Client.Core;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Services.Ads;

namespace Tindervale.Client.Menu.Quests;

/// <summary>The card of a quest. It leads to where the quest is done, and then to its points.</summary>
public sealed partial class DailyQuestItemView : SceneComponentBase
{
    private const string ClaimedButtonName = "StandardClaimedButton";

    [Inject] private readonly RewardedAdsService _rewardedAdsService = null!;

    private DailyQuestCardTemplateView claimableView = null!;
    private DailyQuestCardTemplateView inProgressView = null!;
    /// <summary>
    /// May be null until ValidateDependencies has run, which looks the button up by name if the
    /// template has not set it.
    /// </summary>
    private UITextButtonView? claimedActionButton;
    private AdsButton rewardedAdButton = null!;

    /// <summary>
    /// Read at the moment of a press, so Bind can be called again without stacking handlers, and a
    /// press before the first Bind does nothing.
    /// </summary>
    private Action<int>? _claimRequested;
    private Action<int>? _goRequested;
    public int QuestId { get; private set; }

    /// <summary>Sets the callbacks of the claim and go buttons; both receive the quest's id.</summary>
    public void Bind(Action<int> claimRequested, Action<int> goRequested)
    {
        ArgumentNullException.ThrowIfNull(claimRequested);
        ArgumentNullException.ThrowIfNull(goRequested);
        (_claimRequested, _goRequested) = (claimRequested, goRequested);
    }

    public void Render(DailyQuestPresentationData quest)
    {
        QuestId = quest.QuestId;
        var isInProgress = quest.State == DailyQuestPresentationState.InProgress;
        var isClaimed = quest.State == DailyQuestPresentationState.Claimed;
        // Claimable and claimed quests share a card, so reaching the target swaps the cards, while
        // claiming swaps just the button and the background.
        claimableView.Object.SetActive(!isInProgress);
        inProgressView.Object.SetActive(isInProgress);
        claimableView.Render(quest);
        inProgressView.Render(quest);

        claimableView.ActionButton.Object.SetActive(!isClaimed);
        claimableView.ActionButton.SetInteractable(quest.State == DailyQuestPresentationState.Claimable);
        claimableView.ActionButton.SetText(GameLocalization.GetText(LocalizationKeys.Common.CLAIM));
        claimedActionButton!.Object.SetActive(isClaimed);
        // This button serves as a label for the claimed state and has no click handler, so it
        // stays disabled.
        claimedActionButton.SetInteractable(false);
        claimedActionButton.SetText(GameLocalization.GetText(LocalizationKeys.Common.CLAIMED));

        // A quest for watching an ad shows the film button in place of the go button, never both.
        inProgressView.ActionButton.Object.SetActive(!quest.IsRewardedAdQuest);
        inProgressView.ActionButton.SetText(GameLocalization.GetText(LocalizationKeys.Common.GO));
        rewardedAdButton.Object.SetActive(quest.IsRewardedAdQuest);
        // Ticket ownership is read at each Render, so a ticket gained or spent in between shows up
        // at the next one.
        rewardedAdButton.SetTicketMode(_rewardedAdsService.HasAdSkipTicket);
    }

    protected override void OnWake()
    {
        base.OnWake();
        // The click handlers are attached once, on waking, and not in Render, which may run many
        // times and would add them again.
        claimableView.ActionButton.Button.Clicked += HandleClaimClicked;
        inProgressView.ActionButton.Button.Clicked += HandleGoClicked;
        rewardedAdButton.Initialize(RewardedAdPlacements.DailyQuest);

        // Whoever listens shows the ad.
        rewardedAdButton.SetRewardedRequestHandler(_ => HandleGoClicked());
    }

    protected override void ValidateDependencies()
    {
        // A button that is already set is kept. Otherwise it is searched for below the claimable
        // card, and a failed search throws with this object's name, which is easier to trace than
        // a null reference in Render.
        if (claimedActionButton.IsAlive()) return;
        claimedActionButton = claimableView.Object.Descendant(ClaimedButtonName)?.Get<UITextButtonView>()
            ?? throw new UnassignedFieldException($"DailyQuestItemView on '{Name}': claimed button prefab is not present.");
    }

    private void HandleClaimClicked() => _claimRequested?.Invoke(QuestId);

    private void HandleGoClicked() => _goRequested?.Invoke(QuestId);
}
