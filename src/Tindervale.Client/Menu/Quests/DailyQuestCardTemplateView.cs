/*
 * Writes a quest's title, progress and points into a card and picks its background. Render does
 * all of it and ends in SetState, which can also be called alone when just the background has to
 * change.
 */
using System.Globalization;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Menu.Quests;

/// <summary>One of the two looks of a quest's card.</summary>
public sealed class DailyQuestCardTemplateView : SceneComponentBase
{
    public TextLabel titleText = null!;
    public TextLabel progressText = null!;
    public TextLabel activityPointsText = null!;
    public Image progressFill = null!;
    public UITextButtonView actionButton = null!;
    public Image backgroundImage = null!;
    public Sprite defaultBackground = null!;
    public Sprite claimedBackground = null!;

    public UITextButtonView ActionButton => actionButton;

    public void Render(DailyQuestPresentationData quest)
    {
        titleText.Text = quest.Title;
        progressText.Text = FormattableString.Invariant($"{quest.Progress}/{quest.Target}");
        activityPointsText.Text = quest.ActivityPoints.ToString(CultureInfo.InvariantCulture);
        // A target below 1 gives an empty bar instead of a division by zero. Progress past the
        // target is cut to a full bar, so 7 of 5 gives 1.
        progressFill.FillAmount = quest.Target < 1 ? 0f : Numbers.Clamp01((float)quest.Progress / quest.Target);
        SetState(quest.State);
    }

    /// <summary>
    /// Every state but Claimable gets claimedBackground, including a quest still in progress.
    /// </summary>
    public void SetState(DailyQuestPresentationState state) =>
        backgroundImage.Sprite = state == DailyQuestPresentationState.Claimable ? defaultBackground : claimedBackground;
}
