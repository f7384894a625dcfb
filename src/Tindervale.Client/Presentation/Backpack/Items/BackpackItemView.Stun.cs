using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;

namespace Tindervale.Client.Presentation.Backpack.Items;

// A stunned weapon sleeps in a layer of its animator; looks without that layer have two triggers for it.
public sealed partial class BackpackItemView
{
    private const string StunnedLayerName = "BarelState";

    private static readonly int s_stunnedParameter = Animator.Id("Barel");
    private static readonly int s_stunActivatedTrigger = Animator.Id("FreezeActivate");
    private static readonly int s_stunResetTrigger = Animator.Id("FreezeReset");
    private static readonly int s_stunnedEmptyState = Animator.Id("Tower_EmptyState");
    private static readonly int s_stunnedSpawnState = Animator.Id("Tower_BarelSpawn");
    private static readonly int s_stunnedIdleState = Animator.Id("Tower_BarelIdle");

    /// <summary>Shows the stun at once, before combat's own state arrives.</summary>
    public void PlayStunActivatedReaction()
    {
        IsStunned = true;
        if (!_weaponAnimator.IsAlive()) return;
        _weaponAnimator.ResetTrigger(s_stunResetTrigger);
        _weaponAnimator.SetBool(s_stunnedParameter, true);
        FallAsleep();
    }

    public void ForceClearStunPresentation()
    {
        IsStunned = false;
        if (!_weaponAnimator.IsAlive()) return;
        _weaponAnimator.SetBool(s_stunnedParameter, false);
        TryPlayStunState(s_stunnedEmptyState);
    }

    private void SyncStunAnimation(bool wasStunned)
    {
        if (!_weaponAnimator.IsAlive()) return;
        _weaponAnimator.ResetTrigger(IsStunned ? s_stunResetTrigger : s_stunActivatedTrigger);
        _weaponAnimator.SetBool(s_stunnedParameter, IsStunned);
        if (!IsStunned)
        {
            if (wasStunned && IsAsleep()) TryPlayStunState(s_stunnedEmptyState);
            _weaponAnimator.SetTrigger(s_stunResetTrigger);
        }
        else if (!wasStunned) FallAsleep();
        else if (_weaponAnimator.LayerIndex(StunnedLayerName) >= 0 && !IsAsleep()) TryPlayStunState(s_stunnedSpawnState);
    }

    private void FallAsleep()
    {
        if (!TryPlayStunState(s_stunnedSpawnState)) _weaponAnimator!.SetTrigger(s_stunActivatedTrigger);
    }

    private bool TryPlayStunState(int state)
    {
        var layer = _weaponAnimator!.LayerIndex(StunnedLayerName);
        if (layer < 0 || !_weaponAnimator.HasState(state, layer)) return false;
        _weaponAnimator.ResetTrigger(s_stunActivatedTrigger);
        _weaponAnimator.ResetTrigger(s_stunResetTrigger);
        _weaponAnimator.Play(state, layer);
        return true;
    }

    private bool IsAsleep()
    {
        var layer = _weaponAnimator!.LayerIndex(StunnedLayerName);
        return layer >= 0 && (IsStunnedState(_weaponAnimator.CurrentState(layer)) || IsStunnedState(_weaponAnimator.NextState(layer)));

        static bool IsStunnedState(AnimatorState? state) =>
            state is not null && (state.Is(s_stunnedSpawnState) || state.Is(s_stunnedIdleState));
    }
}
