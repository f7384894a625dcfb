/*
 * Runs the timed parts of the popup: the level-up, the unlock of a mastery and the slide of the
 * card panel. After a deferred Render, PlayLevelUpAnimation starts the level text's animator and
 * walks through the waiting stat rows at the same time. The animator's callback writes the level
 * and releases the upgrade button. The mastery unlock turns input off while it runs, and
 * StopMasteryUnlockAnimation turns it on again, both at the normal end and when other code breaks
 * it off.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Hud.WeaponInfo;

// The animations after a level-up.
public sealed partial class WeaponInfoPopupView
{
    private const string LevelUpTrigger = "LevelUp";
    private const int ApplyLevelTextCallbackId = 1;
    private const float WeaponCardPanelSlideDurationSeconds = 0.3f;

    private Animator levelTextAnimator = null!;
    private AnimationEventRelay levelTextAnimationEventRelay = null!;
    private readonly float statLevelUpAnimationDelaySeconds = 0.5f;
    private RectTransform _weaponCardPanelAnimationRoot = null!;
    private CanvasGroup _weaponCardPanelCanvasGroup = null!;
    private readonly Vector2 _weaponCardPanelHiddenOffset = new(0f, -180f);

    /// <summary>
    /// Null when no level is held back. ShowLevel clears it, so a plain refresh during the
    /// animation also settles the level.
    /// </summary>
    private int? _pendingLevel;
    private bool _isLevelUpAnimationPlaying;
    private readonly Routine _statLevelUp = new();
    private readonly Routine _masteryUnlock = new();
    private bool _isWeaponCardPanelUnlocked;
    private Vector2 _weaponCardPanelRestingPosition;
    private Sequence? _weaponCardPanelSlide;

    public bool IsMasteryUnlockAnimationPlaying => _masteryUnlock.IsRunning;

    /// <summary>Brings in the level and the numbers that were held back, one after another.</summary>
    public void PlayLevelUpAnimation()
    {
        if (_pendingLevel is not null)
        {
            // Set before the sync, which reads it to lock the upgrade button.
            // HandleLevelTextCallback unlocks the button again.
            _isLevelUpAnimationPlaying = true;
            SyncUpgradeControls();
            levelTextAnimator.SetTrigger(LevelUpTrigger);
        }

        PlayStatLevelUpAsync().Forget(this);
    }

    /// <summary>Sets whether the panel with the weapon's cards is shown.</summary>
    public void SetWeaponCardPanelUnlocked(bool isUnlocked) => _isWeaponCardPanelUnlocked = isUnlocked;

    public void ShowWeaponCardPanelForTutorial()
    {
        // The flag must come first, because the open animation returns at once while the panel is
        // locked.
        SetWeaponCardPanelUnlocked(true);
        PlayWeaponCardPanelOpenAnimation();
    }

    public void PlayWeaponCardPanelOpenAnimation()
    {
        if (!_isWeaponCardPanelUnlocked || !rootObject.ActiveInHierarchy) return;
        _weaponCardPanelSlide?.Kill();
        // Starts from the resting place plus the offset, so a slide that was broken off halfway
        // leaves no drift. A panel resting at y = -30 starts at y = -210.
        _weaponCardPanelAnimationRoot.AnchoredPosition = _weaponCardPanelRestingPosition + _weaponCardPanelHiddenOffset;
        _weaponCardPanelCanvasGroup.Alpha = 0f;
        _weaponCardPanelSlide = new Sequence()
            .Append(Tween.MoveAnchored(_weaponCardPanelAnimationRoot, _weaponCardPanelRestingPosition, WeaponCardPanelSlideDurationSeconds))
            .Join(Tween.Alpha(_weaponCardPanelCanvasGroup, 1f, WeaponCardPanelSlideDurationSeconds))
            .Link(this);
    }

    private void RestWeaponCardPanel()
    {
        _weaponCardPanelSlide?.Kill();
        _weaponCardPanelAnimationRoot.AnchoredPosition = _weaponCardPanelRestingPosition;
        _weaponCardPanelCanvasGroup.Alpha = _isWeaponCardPanelUnlocked ? 1f : 0f;
    }

    private void HandleLevelTextCallback(int callbackId)
    {
        if (callbackId != ApplyLevelTextCallbackId) return;

        // Another refresh may have shown the level already.
        if (_pendingLevel is { } level) ShowLevel(level);
        // Cleared even if the level was shown in the meantime, or the upgrade button would stay
        // locked.
        _isLevelUpAnimationPlaying = false;
        SyncUpgradeControls();
    }

    private async Task PlayStatLevelUpAsync()
    {
        var end = _statLevelUp.Begin(ActiveToken);
        for (var i = 0; i < _parameterRows.Count && !end.IsCancellationRequested; i++)
        {
            // Unchanged rows are passed over without a wait: of three rows with the second
            // unchanged, the first plays at once and the third half a second later.
            if (!_parameterRows[i].HasPendingValueChange) continue;
            _parameterRows[i].PlayLevelUpAnimation();
            await Frames.Delay(statLevelUpAnimationDelaySeconds, end).Quietly();
        }
    }

    private void PlayMasteryUnlockAnimation(int unlockLevel)
    {
        var index = _masteryItems.FindIndex(item => item.UnlockLevel == unlockLevel);
        // The item after the learnt one is the next to open; it is null when the learnt one is
        // last. An unknown level gives index -1 and plays nothing.
        if (index >= 0 && IsActiveAndEnabled) PlayMasteryUnlockAsync(_masteryItems[index], _masteryItems.ElementAtOrDefault(index + 1)).Forget(this);
    }

    private async Task PlayMasteryUnlockAsync(WeaponInfoPopupMasteryItemView learnt, WeaponInfoPopupMasteryItemView? next)
    {
        var end = _masteryUnlock.Begin(ActiveToken);
        interactionCanvasGroup.Interactable = false;
        next?.PrepareOpeningAnimation();
        learnt.PlayPurchasingAnimation();
        // An interrupted wait leaves at once, so the later steps do not touch items that a new
        // Render may have destroyed.
        if (await Frames.Delay(WeaponInfoPopupMasteryItemView.PurchasingAnimationDurationSeconds, end).Quietly()) return;
        learnt.ApplyStateFromData();
        if (next is not null)
        {
            next.PlayOpeningAnimation();
            if (await Frames.Delay(WeaponInfoPopupMasteryItemView.OpeningAnimationDurationSeconds, end).Quietly()) return;
        }

        // The normal end shares the clean-up with a stop. The routine must still count as running
        // here, or input would stay off.
        StopMasteryUnlockAnimation();
    }

    /// <summary>Stops the mastery animation and shows the items' real states.</summary>
    private void StopMasteryUnlockAnimation()
    {
        if (!_masteryUnlock.IsRunning) return;
        _masteryUnlock.Cancel();
        interactionCanvasGroup.Interactable = true;
        foreach (var item in _masteryItems) item.ApplyStateFromData();
    }
}
