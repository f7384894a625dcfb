/*
 * Shows and hides a speech bubble by playing animator states and switching its root object on and
 * off. Showing activates the root before it plays a state; hiding deactivates it only after the
 * state has played. Unfold mode waits out the state's length frame by frame, while static mode and
 * HideImmediate jump to a resting state. SetScreenCenterOffset builds on the position stored in
 * OnWake, so it must not run before that.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Tutorials;

namespace Tindervale.Client.UI.TutorialOverlay;

/// <summary>A speech bubble with a localized text. The caller positions it.</summary>
public sealed partial class MetaTutorialTextBubbleView : SceneComponentBase
{
    private static readonly int s_hiddenState = Animator.Id("Hidden");
    private static readonly int s_staticState = Animator.Id("Static");
    private static readonly int s_showState = Animator.Id("Show");
    private static readonly int s_hideState = Animator.Id("Hide");

    public RectTransform root = null!;
    public Animator animator = null!;
    public TextLabel text = null!;
    public UiForceRebuildView forceRebuilder = null!;

    /// <summary>
    /// Each offset is added to this value, not to the current position, so offsets replace one
    /// another: (0, 100) and then (0, 50) leave the root at the default plus (0, 50).
    /// </summary>
    private Vector2 _defaultRootAnchoredPosition;

    public RectTransform Root => root;

    public Animator Animator => animator;

    private bool IsPresentationAvailable => this.IsAlive() && root.IsAlive() && animator.IsAlive();

    /// <summary>Sets the text and resizes the bubble at once.</summary>
    public void SetLocalizationText(string? localizationKey, string? localizationGroup)
    {
        text.Text = GameLocalization.GetText(localizationKey, localizationGroup);
        forceRebuilder.ForceRebuild();
    }

    /// <summary>Offsets the bubble from its original position.</summary>
    public void SetScreenCenterOffset(Vector2 offset) => root.AnchoredPosition = _defaultRootAnchoredPosition + offset;

    /// <summary>Opens the bubble. Completes when the animation ends.</summary>
    public async Task ShowAsync(
        CancellationToken cancellationToken = default,
        MetaTutorialTextBubbleAnimationMode animationMode = MetaTutorialTextBubbleAnimationMode.Unfold)
    {
        if (!IsPresentationAvailable) return;
        root.Object.SetActive(true);
        if (animationMode == MetaTutorialTextBubbleAnimationMode.Static) PlayState(s_staticState);
        else await PlayStateAndWaitAsync(s_showState, cancellationToken);
    }

    /// <summary>Closes the bubble. Completes when the animation ends.</summary>
    public async Task HideAsync(
        CancellationToken cancellationToken = default,
        MetaTutorialTextBubbleAnimationMode animationMode = MetaTutorialTextBubbleAnimationMode.Unfold)
    {
        // An inactive root counts as hidden already, so a repeated call returns without playing
        // anything.
        if (!IsPresentationAvailable || !root.Object.ActiveSelf) return;
        if (animationMode == MetaTutorialTextBubbleAnimationMode.Static)
        {
            HideImmediate();
            return;
        }

        await PlayStateAndWaitAsync(s_hideState, cancellationToken);
        // Cancelling the wait throws before this line, so the root then stays active.
        root.Object.SetActive(false);
    }

    public void HideImmediate()
    {
        if (!IsPresentationAvailable) return;
        PlayState(s_hiddenState);
        root.Object.SetActive(false);
    }

    /// <summary>
    /// Does not wait for the animation. It passes no token, so only DestroyToken can cancel it.
    /// </summary>
    public void SetVisible(bool isVisible) => (isVisible ? ShowAsync() : HideAsync()).Forget(this);

    protected override void OnWake()
    {
        base.OnWake();
        _defaultRootAnchoredPosition = root.AnchoredPosition;
    }

    private void PlayState(int state)
    {
        animator.Play(state);
        animator.Evaluate();
    }

    private async Task PlayStateAndWaitAsync(int state, CancellationToken cancellationToken)
    {
        using var end = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken, DestroyToken);
        PlayState(state);
        // The length is read once, after PlayState has switched to the new state. A zero length
        // skips the loop; a length of 0.42 with a delta of 0.1 takes five passes.
        for (var (elapsed, length) = (0f, animator.StateLength()); elapsed < length;)
        {
            end.Token.ThrowIfCancellationRequested();
            elapsed += Time.Delta;
            await Frames.NextUpdate(end.Token);
        }
    }
}
