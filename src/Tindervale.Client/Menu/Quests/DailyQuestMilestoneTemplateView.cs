/*
 * Shows a milestone of the activity points and reports a press with its id. The owner calls Bind,
 * then Render whenever the data changes; the first Render creates the reward's picture and later
 * ones reuse it. SetState turns three flags into what is visible and pressable, and MarkClaimed
 * uses it to show a claim without new data. SetRewarded is separate and handles the ad icon, so
 * Render alone does not update it.
 */
using System.Globalization;
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Rewards;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Menu.Quests;

/// <summary>A reward for gathered activity points. Some also require an ad.</summary>
public sealed partial class DailyQuestMilestoneTemplateView : SceneComponentBase
{
    private const float NormalGlowWidth = 152f;
    private const float NormalGlowHeight = 171f;

    private RectTransform rewardRoot = null!;
    private Template<DailyQuestItem> rewardVisualPrefab = null!;
    private Image lockedRewardOverlay = null!;
    private SceneObject selection = null!;
    private SceneObject glow = null!;
    private Button button = null!;
    private Image? rewardedVideoIcon;
    private Sprite? rewardedTicketSprite;
    private TextLabel? thresholdText;
    private SceneObject? claimMarker;

    private Action<int>? _claimRequested;
    private DailyQuestItem? _rewardVisual;
    /// <summary>
    /// The icon's sprite as the template set it, saved on waking so that SetRewarded can bring it
    /// back after showing a ticket.
    /// </summary>
    private Sprite? _defaultRewardedVideoSprite;

    public int MilestoneId { get; private set; }

    /// <param name="claimRequested">Called with the milestone's id.</param>
    public void Bind(Action<int> claimRequested)
    {
        ArgumentNullException.ThrowIfNull(claimRequested);
        _claimRequested = claimRequested;
    }

    public void Render(DailyQuestMilestonePresentationData data, IRewardVisuals rewardVisualService)
    {
        ArgumentNullException.ThrowIfNull(data);
        ArgumentNullException.ThrowIfNull(rewardVisualService);
        MilestoneId = data.MilestoneId;
        thresholdText?.Text = data.Threshold.ToString(CultureInfo.InvariantCulture);
        // The picture is created just once, and again only if it has been destroyed, so repeated
        // renders do not pile up copies.
        if (!_rewardVisual.IsAlive()) _rewardVisual = Templates.Create(rewardVisualPrefab, rewardRoot);
        _rewardVisual.InitializeMilestoneVisual(data.Reward, rewardVisualService);
        // A newly created reward comes after the overlay among the children and would cover it, so
        // the overlay is moved back to the end.
        lockedRewardOverlay.Transform.SetLast();
        // CanClaim also stands for the reached threshold here, so a milestone that is neither
        // claimable nor claimed is drawn as locked and without a glow.
        SetState(data.CanClaim, data.IsClaimed, data.CanClaim);
    }

    public void SetState(bool canClaim, bool isClaimed, bool isThresholdReached)
    {
        // Being claimed overrides the other two flags. With all three true, the check is shown,
        // the glow and the locked overlay are off, and the button is disabled.
        selection.SetActive(isClaimed);
        glow.SetActive(isThresholdReached && !isClaimed);
        button.Interactable = canClaim && !isClaimed;
        // Follows the button's value set just above, so the marker appears exactly when a press
        // would count.
        claimMarker?.SetActive(button.Interactable);
        lockedRewardOverlay.Object.SetActive(!isClaimed && !isThresholdReached);
    }

    public void MarkClaimed() => SetState(canClaim: false, isClaimed: true, isThresholdReached: true);

    /// <summary>Shows or hides the icon of the ad or ticket that the milestone requires.</summary>
    public void SetRewarded(bool isRewarded, bool hasAdSkipTicket)
    {
        // Only a milestone without an ad gets the smaller glow of 152 by 171. A rewarded one keeps
        // the template's 176 by 186, and switching back to rewarded does not restore that size.
        if (!isRewarded)
        {
            var area = (RectTransform)glow.Transform;
            area.SetSize(Axis.Horizontal, NormalGlowWidth);
            area.SetSize(Axis.Vertical, NormalGlowHeight);
        }

        if (!rewardedVideoIcon.IsAlive()) return;
        rewardedVideoIcon.Object.SetActive(isRewarded);
        // The ticket replaces the film only if the milestone is rewarded, the player has a ticket
        // and its sprite was found. Otherwise the saved sprite is used, which is null before
        // OnWake, so a call before then would clear the icon.
        rewardedVideoIcon.Sprite = isRewarded && hasAdSkipTicket && rewardedTicketSprite is not null ? rewardedTicketSprite : _defaultRewardedVideoSprite;
    }

    /// <summary>
    /// Places the milestone along the bar and resets its vertical offset to 0.
    /// </summary>
    public void SetHorizontalPosition(float x) => ((RectTransform)Transform).AnchoredPosition = new Vector2(x, 0f);

    protected override void OnWake()
    {
        base.OnWake();
        _defaultRewardedVideoSprite = rewardedVideoIcon?.Sprite;
        button.Clicked += HandleClicked;
    }

    private void HandleClicked() => _claimRequested?.Invoke(MilestoneId);
}
