/*
 * Shows one reward slot of a pass level and turns its state into visible parts: reward, glows,
 * check mark, lock and claim button. Render sets all of them on each call, because slots are
 * reused for other levels. It also compares with what the slot showed last, to play the unlocking
 * once when the same slot goes from locked to unlocked. The lock has two paths, ShowLock for a
 * fixed state and OpenLockAsync for the animation, and both go through _lockHiding so that a newer
 * state cancels an older wait.
 */
using Tindervale.Client.Core;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Menu.BattlePass;

/// <summary>One reward of the pass, with its lock, and with its button once it can be claimed.</summary>
public sealed partial class BattlePassWrapperView : SceneComponentBase, IPointerClick
{
    private const string LockOpenState = "Lock_Open";
    private const float LockOpenAnimationDuration = 1.1666666f;

    private SceneObject _checkBox = null!;
    private SceneObject _lock = null!;
    private UIButtonBaseView _claimButton = null!;
    private SceneObject _shineVfx = null!;
    private SceneObject _rewardVfx = null!;
    private Animator _animator = null!;
    private RectTransform _rewardParent = null!;

    private SceneObject? _rewardVisual;
    /// <summary>
    /// Null until the first Render, so a slot that is first shown unlocked plays no animation.
    /// </summary>
    private Rendering? _rendered;
    private readonly Routine _lockHiding = new();
    private string? _pawnInfoWeaponId;

    public event Action? ClaimRequested;

    /// <summary>Raised with a fighter's id when the player presses an unlock reward that cannot be claimed yet.</summary>
    public event Action<string>? PawnInfoRequested;

    public void Render(
        int level, BattlePassTrack track, bool hasReward, Reward? reward, bool isTrackUnlocked, bool isClaimed, bool isClaimable,
        IRewardVisuals rewardVisualService)
    {
        Object.SetActive(true);
        // Must be worked out before _rendered is overwritten. Level 5 of Plus, locked and then
        // unlocked, plays the opening; a slot that moves from a locked level 5 to an unlocked
        // level 9 does not.
        var isUnlocking = isTrackUnlocked && _rendered == new Rendering(level, track, IsUnlocked: false);
        // Another Render during the opening now finds the slot unlocked already and hides the lock
        // at once.
        _rendered = new Rendering(level, track, isTrackUnlocked);
        _shineVfx.SetActive(hasReward && isClaimable);
        _rewardVfx.SetActive(hasReward && reward is { Kind: RewardKind.WeaponCard or RewardKind.WeaponUnlock });
        _rewardParent.Object.SetActive(hasReward);
        // Null turns the press into a no-op. Once the reward is claimable or claimed, the slot no
        // longer opens the fighter's details.
        _pawnInfoWeaponId = reward is { Kind: RewardKind.WeaponUnlock } && !isClaimed && !isClaimable ? reward.Id : null;
        _checkBox.SetActive(hasReward && isClaimed);
        _claimButton.Object.SetActive(hasReward && isClaimable);
        _claimButton.SetInteractable(hasReward && isClaimable);
        if (isUnlocking && hasReward) OpenLockAsync().Forget(this);
        else ShowLock(hasReward && !isTrackUnlocked);
        ShowReward(hasReward ? reward : null, rewardVisualService);
    }

    void IPointerClick.OnPointerClick(PointerEvent e)
    {
        if (_pawnInfoWeaponId is { } weaponId) PawnInfoRequested?.Invoke(weaponId);
    }

    protected override void OnWake()
    {
        base.OnWake();
        _claimButton.Button.Clicked += HandleClaimClicked;
    }

    /// <summary>
    /// A disabled slot drops its pending wait; the next Render settles the lock.
    /// </summary>
    protected override void OnDisable() => _lockHiding.Cancel();

    private void ShowReward(Reward? reward, IRewardVisuals rewardVisualService)
    {
        // Destroyed before the checks below, so a slot without a reward or template ends up empty
        // rather than showing the previous one.
        if (_rewardVisual.IsAlive()) Lifetime.Destroy(_rewardVisual);
        _rewardVisual = null;
        if (reward is null || !rewardVisualService.TryGetPrefab(reward, out var prefab)) return;
        _rewardVisual = Templates.Create(prefab, _rewardParent);
        _rewardVisual.Get<RewardItemView>()?.SetAmount(reward.Amount);
    }

    private void ShowLock(bool isLocked)
    {
        _lockHiding.Cancel();
        _animator.Enabled = false;
        // The opening ends faded out and shifted by 130, so without this reset a reused slot would
        // have an invisible padlock.
        _animator.ResetPose();
        _lock.SetActive(isLocked);
    }

    private async Task OpenLockAsync()
    {
        // Has to come before Begin, because ShowLock cancels _lockHiding and would end the new
        // wait too.
        ShowLock(true);
        var hiding = _lockHiding.Begin();
        _animator.Enabled = true;
        _animator.Play(LockOpenState);
        // The lock is hidden when the wait runs to its end. A cancelled wait leaves the lock
        // alone, as a newer call may have set it.
        if (!await Frames.DelayReal(LockOpenAnimationDuration, hiding).Quietly()) ShowLock(false);
    }

    private void HandleClaimClicked() => ClaimRequested?.Invoke();

    /// <summary>What a slot showed last. Lines are used again for other levels, which open no locks.</summary>
    private readonly record struct Rendering(int Level, BattlePassTrack Track, bool IsUnlocked);
}
