/*
 * Shows the activity points on the bar, in the number and on the milestones, all through
 * ShowActivityPoints so that the three agree. RenderActivityProgress either jumps to the new
 * points or runs a tween that calls ShowActivityPoints at each step. _displayedActivityPoints
 * keeps the last value shown, so a render in the middle of a run goes on from there.
 */
using System.Globalization;
using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;

namespace Tindervale.Client.Menu.Quests;

// The bar of activity points. New points run in, and light up the milestones that they pass.
public sealed partial class DailyQuestsPopupWindow
{
    private const float ActivityProgressAnimationDuration = 0.7f;

    private Tween? _activityProgressTween;

    /// <summary>The points on display; null until the first render after the window opened.</summary>
    private float? _displayedActivityPoints;

    private void RenderActivityProgress(DailyQuestsPresentationData data)
    {
        // The old tween's callbacks hold the old data and would draw it over the new.
        _activityProgressTween?.Kill();
        var points = Math.Max(0, data.ActivityPoints);
        var most = data.MaxActivityPoints;
        if (most < 1 || _displayedActivityPoints is not { } shown || points <= shown)
        {
            ShowActivityPoints(data, points);
            return;
        }

        ShowActivityPoints(data, shown);
        var start = Numbers.Clamp01(shown / most);
        var end = Numbers.Clamp01((float)points / most);
        // With 20 points shown, 50 new and 100 as the most, the fill runs from 0.2 to 0.5 and the
        // number from 20 to 50. The run cannot pass the most, so OnComplete sets the exact points,
        // such as 120 of 100.
        _activityProgressTween = Tween.Value(start, end, ActivityProgressAnimationDuration, fill => ShowActivityPoints(data, fill * most))
            .Ease(Ease.OutCubic).Unscaled().Link(this).OnComplete(() => ShowActivityPoints(data, points));
    }

    private void ShowActivityPoints(DailyQuestsPresentationData data, float points)
    {
        _displayedActivityPoints = points;
        activityFill.FillAmount = data.MaxActivityPoints < 1 ? 0f : Numbers.Clamp01(points / data.MaxActivityPoints);
        activityPointsText.Text = ((int)points).ToString(CultureInfo.InvariantCulture);
        ApplyMilestoneStates(_milestones, data.Milestones, points);
        ApplyMilestoneStates(_rewardedMilestones, data.RewardedMilestones, points);
    }

    private static void ApplyMilestoneStates(
        List<DailyQuestMilestoneTemplateView> views, IReadOnlyList<DailyQuestMilestonePresentationData> milestones, float points)
    {
        for (var i = 0; i < Math.Min(views.Count, milestones.Count); i++)
        {
            // A milestone that can already be claimed still waits here until the running points
            // reach it.
            var isReached = points >= milestones[i].Threshold;
            views[i].SetState(milestones[i].CanClaim && isReached, milestones[i].IsClaimed, isReached);
        }
    }

    private void ForgetActivityPoints()
    {
        _activityProgressTween?.Kill();
        _displayedActivityPoints = null;
    }
}
