/*
 * Runs the reward summary: fills the panel, then presents new weapons on a large card that shrinks
 * into the weapon's slot. ShowRewards must come first, as it hides those items and queues them in
 * _unlocks; PlayRewardAnimationAsync then reveals them in that order. The close button is locked
 * while weapons are queued, until the last reveal ends or the animation is cancelled.
 * CancelRewardAnimation is also the reset: it stops waits and tween, shows hidden items and
 * empties the queue. Waits and movements follow real time.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.UI.Rewards;

/// <summary>
/// Shows what the player has just got. New weapons come one after the other on a card that rises, glows and flies to its
/// place among the other rewards.
/// </summary>
public sealed partial class RewardSummaryView : BaseWindow, IGameplayModalWindow
{
    private const string MoveUpTrigger = "MoveUp";
    private const string VfxGlowTrigger = "VfxGlow";
    private const string ShowRewardTrigger = "ShowReward";
    private const string SetScaleOneTrigger = "SetScaleOne";
    private const string BackName = "back";

    private readonly float _animationStartDelay = 0.5f;
    private readonly float _moveUpFinishedDelay = 0.5f;
    private readonly float _vfxGlowFinishedDelay = 0.5f;
    private readonly float _rewardMoveDuration = 0.3f;
    private readonly Ease _rewardMoveEase = Ease.InOutSine;

    private Button _closeButton = null!;
    private RewardPanelView _rewardPanel = null!;
    private Animator _animator = null!;
    private TextLabel _newText = null!;
    private RectTransform _movedRoot = null!;
    private RectTransform _unlockCharacter = null!;
    private Image _pawnPreviewImage = null!;
    /// <summary>
    /// The rays behind the card, found by name under _movedRoot when the view wakes.
    /// </summary>
    private Transform _back = null!;

    private readonly List<PawnUnlockAnimationItem> _unlocks = [];
    /// <summary>
    /// The card's place from the layout, read on waking before a tween has moved it. Each reveal
    /// starts there.
    /// </summary>
    private Vector2 _movedRootPlace;
    /// <summary>
    /// Lives from the start of a reveal until CancelRewardAnimation disposes of it, even if the
    /// reveal has ended by then.
    /// </summary>
    private CancellationTokenSource? _animation;
    private Tween? _move;

    /// <summary>
    /// Hides the inherited member of the same name. A handler added through a base class reference
    /// goes to that one, not to this event.
    /// </summary>
    public new event Action? CloseRequested;

    GameplayModalType IGameplayModalWindow.ModalType => GameplayModalType.RewardSummary;

    /// <summary>Shows the rewards, those that are to be revealed still hidden.</summary>
    public void ShowRewards(IReadOnlyList<Reward>? rewards, IRewardVisuals? rewardVisuals)
    {
        // Resets what an earlier call left behind. It has to precede PrepareUnlocks, since it
        // empties the queue.
        CancelRewardAnimation();
        _movedRoot.AnchoredPosition = _movedRootPlace;
        var hasUnlocks = rewards?.Any(static reward => reward is { Kind: RewardKind.WeaponUnlock }) == true;
        // Without new weapons the chest makes its hop now. Otherwise it hops with each card that
        // rises.
        if (!hasUnlocks) _animator.SetTrigger(SetScaleOneTrigger);
        // The items must exist before PrepareUnlocks looks them up.
        _rewardPanel.Show(rewards, rewardVisuals);
        if (hasUnlocks && rewardVisuals is not null) PrepareUnlocks(rewards!);
    }

    /// <summary>Reveals the new weapons. Ends quietly if the window closes meanwhile.</summary>
    public async Task PlayRewardAnimationAsync(CancellationToken cancellationToken)
    {
        if (_unlocks.Count == 0) return;
        // Linked, so that the caller, the view's destruction or CancelRewardAnimation can each end
        // the reveal.
        _animation = CancellationTokenSource.CreateLinkedTokenSource(cancellationToken, DestroyToken);
        var token = _animation.Token;
        try
        {
            await Frames.DelayReal(_animationStartDelay, token);
            foreach (var unlock in _unlocks) await RevealAsync(unlock, token);

            // The last weapon is revealed: the popup may be closed now.
            _closeButton.Interactable = true;
        }
        catch (OperationCanceledException)
        {
        }
    }

    public void CancelRewardAnimation()
    {
        // Cancelling ends the waits in RevealAsync and PlayToEndAsync, and
        // PlayRewardAnimationAsync swallows the exception. The fields are then set to null, so
        // repeated calls do no harm.
        _animation?.Cancel();
        _animation?.Dispose();
        _animation = null;
        _move?.Kill();
        _move = null;
        RestoreUnlockVisuals();
    }

    /// <summary>Finds where the rewards may fly off from.</summary>
    public bool TryGetRewardFlightSource([NotNullWhen(true)] out RectTransform? source)
    {
        source = _rewardPanel.TryGetRewardFlightSource(out var found) ? found : Transform as RectTransform;
        return source is not null;
    }

    protected override void OnWake()
    {
        _back = _movedRoot.Object.Child(BackName)!.Transform;
        base.OnWake();
        _movedRootPlace = _movedRoot.AnchoredPosition;
        RestoreUnlockVisuals();
    }

    protected override void OnStart() => _closeButton.Clicked += HandleCloseClicked;

    protected override void OnDestroy() => CancelRewardAnimation();

    private void HandleCloseClicked() => CloseRequested?.Invoke();

    private void PrepareUnlocks(IReadOnlyList<Reward> rewards)
    {
        // PlayToEndAsync would wait for a state that never comes. Without the triggers nothing is
        // hidden or queued, and the weapons appear at once with the other rewards.
        if (!HasTrigger(MoveUpTrigger) || !HasTrigger(VfxGlowTrigger) || !HasTrigger(ShowRewardTrigger))
        {
            Log.Error("RewardSummaryView Animator requires MoveUp, VfxGlow, and ShowReward trigger parameters.", this);
            return;
        }

        foreach (var reward in rewards)
        {
            if (reward is not { Kind: RewardKind.WeaponUnlock }) continue;
            // The card takes its picture from the item that the panel has filled. A weapon without
            // one stays visible in its slot and gets no reveal.
            if (!_rewardPanel.TryGetRewardItem(reward, out var item) || item?.Object.Child("Icon")?.Get<Image>()?.Sprite is not { } sprite)
            {
                Log.Error($"RewardSummaryView could not find the WeaponUnlock item sprite for '{reward.Id}'.", this);
                continue;
            }

            var group = item.Object.GetOrAdd<CanvasGroup>();
            // Made transparent, not inactive, so that the item keeps the place and size that the
            // card flies to.
            group.Alpha = 0f;
            _unlocks.Add(new PawnUnlockAnimationItem(sprite, item, group));
        }

        // Locked only if something is queued: with an empty queue PlayRewardAnimationAsync returns
        // early and would not unlock the button.
        if (_unlocks.Count > 0) _closeButton.Interactable = false;

        bool HasTrigger(string name) => _animator.HasParameter(name, ParameterKind.Trigger);
    }

    private async Task RevealAsync(PawnUnlockAnimationItem unlock, CancellationToken token)
    {
        _pawnPreviewImage.Show(unlock.Sprite);
        // The reveal before this one left the card inactive, shrunk and in another slot.
        _movedRoot.AnchoredPosition = _movedRootPlace;
        _movedRoot.LocalScale = Vector2.One;
        _movedRoot.Object.SetActive(true);
        // Stays off while the card rises; the "VfxGlow" clip turns it on.
        _newText.Object.SetActive(false);
        await PlayToEndAsync(MoveUpTrigger, token);
        await Frames.DelayReal(_moveUpFinishedDelay, token);
        await PlayToEndAsync(VfxGlowTrigger, token);
        await Frames.DelayReal(_vfxGlowFinishedDelay, token);

        _back.LocalRotation = 0f;
        var seconds = MathF.Max(_rewardMoveDuration, 0f);
        // The panel may have scaled the parent of its items down, so the width seen is the item's
        // width times that scale. An item 132 wide at 0.79 appears about 104 wide, and a card 636
        // wide shrinks to 104 / 636 = 0.16.
        var itemWidth = unlock.Item.Size.X * unlock.Item.Parent!.LocalScale.X;
        // Kept in the field for CancelRewardAnimation to kill, and in a local for the wait below,
        // because cancelling sets the field to null.
        var move = _move = new Sequence()
            .Append(Tween.Move(_movedRoot, unlock.Item.Position, seconds).Ease(_rewardMoveEase))
            .Join(Tween.Scale(_movedRoot, itemWidth / _movedRoot.Size.X, seconds).Ease(_rewardMoveEase))
            .OnStart(() => _newText.Object.SetActive(false))
            .Unscaled()
            .Link(this);
        await Frames.Until(() => !move.IsPlaying, token);

        _move = null;
        _back.LocalRotation = 0f;
        // The card goes and the real item appears in the same step, so the weapon seems to settle
        // in its slot.
        _movedRoot.Object.SetActive(false);
        unlock.Group.Alpha = 1f;
        // The sparks must be in place before the trigger, since its clip plays them at time 0.
        _unlockCharacter.Position = unlock.Item.Position;
        // Not awaited: the next card may rise while the sparks still play.
        _animator.SetTrigger(ShowRewardTrigger);
    }

    /// <summary>Waits until the animator has left the state it is in, and then until it has played the next one.</summary>
    private async Task PlayToEndAsync(string trigger, CancellationToken token)
    {
        // The trigger must lead to another state than the current one, or the first wait would not
        // end. This holds for several weapons too, because "MoveUp" and "VfxGlow" take turns.
        var before = _animator.CurrentState();
        _animator.ResetTrigger(trigger);
        _animator.SetTrigger(trigger);
        await Frames.Until(() => _animator.CurrentState() != before, token);
        var entered = _animator.CurrentState();
        // Also ends if another state takes over, so an interrupted clip does not block the reveal.
        await Frames.Until(
            () => _animator.CurrentState() != entered || (!_animator.InTransition() && _animator.NormalizedTime() >= 1f), token);
    }

    /// <summary>
    /// Also runs when the view is destroyed, when parts of it may be gone already; hence the
    /// checks.
    /// </summary>
    private void RestoreUnlockVisuals()
    {
        if (_newText.IsAlive()) _newText.Object.SetActive(false);
        if (_back.IsAlive()) _back.LocalRotation = 0f;
        if (_movedRoot.IsAlive())
        {
            _movedRoot.Object.SetActive(false);
            _movedRoot.LocalScale = Vector2.One;
        }

        // Weapons not yet revealed become visible here, so a cancelled reveal leaves no empty
        // slots.
        foreach (var unlock in _unlocks)
        {
            if (unlock.Group.IsAlive()) unlock.Group.Alpha = 1f;
        }

        if (_closeButton.IsAlive()) _closeButton.Interactable = true;
        _unlocks.Clear();
    }

    /// <summary>A new weapon and its place among the rewards.</summary>
    private sealed record PawnUnlockAnimationItem(Sprite Sprite, RectTransform Item, CanvasGroup Group);
}
