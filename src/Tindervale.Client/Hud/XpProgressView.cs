/*
 * Draws experience as a filled bar with a text such as "30/100", and gives flying points a place
 * to land. SetProgress brings both numbers into range and touches the scene only if they differ
 * from the pair last drawn. The landing point and the arrival animation depend on scene parts that
 * may be absent, so both check for a living object first.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Hud;

/// <summary>The experience bar, showing progress towards the next perk choice. Earned points fly here.</summary>
public sealed class XpProgressView : SceneComponentBase
{
    public SceneObject root = null!;
    public Image progressFill = null!;
    public TextLabel progressText = null!;

    /// <summary>Where the points land; the whole bar unless set.</summary>
    public RectTransform rewardTargetAnchor = null!;

    public Animator arrivalFeedbackAnimator = null!;
    public string arrivalFeedbackTriggerName = "XPArrived";

    /// <summary>
    /// Starts as (0, 0), which SetProgress cannot produce because its second number is at least 1,
    /// so the first call draws.
    /// </summary>
    private (int Xp, int Required) _shown;

    public void SetVisible(bool isVisible) => root.SetActive(isVisible);

    public void SetProgress(int currentXp, int currentRequiredXp)
    {
        // At least 1, so that the division has no zero divisor: 5 of 0 becomes 1/1, a full bar.
        var required = Math.Max(1, currentRequiredXp);
        var xp = Math.Clamp(currentXp, 0, required);
        if (_shown == (xp, required)) return;
        _shown = (xp, required);

        // Cut, not scaled: its end stays round.
        progressFill.FillAmount = xp / (float)required;
        progressText.Text = $"{xp}/{required}";
    }

    public bool TryGetRewardTargetWorldPoint(out Vector3 worldPoint)
    {
        var target = rewardTargetAnchor.IsAlive() ? rewardTargetAnchor : root.IsAlive() ? root.Transform : null;
        worldPoint = target?.Position ?? Vector3.Zero;
        return target is not null;
    }

    public void PlayArrivalFeedback()
    {
        if (arrivalFeedbackAnimator.IsAlive() && arrivalFeedbackTriggerName.Length > 0)
            arrivalFeedbackAnimator.SetTrigger(arrivalFeedbackTriggerName);
    }
}
