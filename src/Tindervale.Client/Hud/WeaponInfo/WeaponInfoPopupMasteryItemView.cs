/*
 * Shows one mastery of a weapon as locked, open or bought, and animates the step from one look to
 * the next. SetData stores the real state and shows it at once. To animate, a caller sets the new
 * data first, then uses a Prepare method to bring back the earlier look and a Play method to start
 * the clip, whose event calls ShowDataLook. SetData during a clip cuts it short, since it stops
 * the animator.
 */
using Tindervale.Client.Core;
using Tindervale.Client.Core.Localization;
using Tindervale.Engine.Motion;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.WeaponInfo;

namespace Tindervale.Client.Hud.WeaponInfo;

/// <summary>What a weapon learns at one level of its card.</summary>
public sealed partial class WeaponInfoPopupMasteryItemView : SceneComponentBase
{
    private const string PurchasingTrigger = "Purchasing";
    private const string OpeningTrigger = "Opening";
    private const float DefaultPurchasingAnimationDurationSeconds = 1.7f;
    private const float DefaultOpeningAnimationDurationSeconds = 2.4f;

    private Image _lockImage = null!;
    private LocalizedText _levelText = null!;
    private LocalizedText _descriptionText = null!;

    /// <summary>One toggle per <see cref="StateType"/>, in order. Each hides the other looks.</summary>
    private ModeGameObjectToggle[] _stateToggles = [];

    private Animator _animator = null!;

    private bool _isLocked;
    private bool _isPurchased;

    /// <summary>
    /// The values are indexes into _stateToggles, so they must run from 0 without gaps and match
    /// the order in which the template fills the array.
    /// </summary>
    private enum StateType
    {
        Locked = 0,
        NotBough = 1,
        Bough = 2,
    }

    public int UnlockLevel { get; set; }

    /// <summary>
    /// The template takes its clip length from here, so code that waits for this time stays in step
    /// with the clip.
    /// </summary>
    public static float PurchasingAnimationDurationSeconds => DefaultPurchasingAnimationDurationSeconds;

    public static float OpeningAnimationDurationSeconds => DefaultOpeningAnimationDurationSeconds;

    public void SetData(WeaponInfoPopupMasteryDisplayData? data)
    {
        // Null data gives level 0, locked and not bought, with both texts hidden. A negative level
        // becomes 0.
        UnlockLevel = Math.Max(0, data?.UnlockLevel ?? 0);
        (_isLocked, _isPurchased) = (data?.IsLocked ?? true, data?.IsPurchased ?? false);
        _levelText.Object.SetActive(data is not null);
        _levelText.SetText(LocalizationKeys.Common.LV_0, UnlockLevel);
        _descriptionText.Object.SetActive(data is not null);
        _descriptionText.Term = GameLocalization.GetTermWithGroup(data?.Description, "Weapons");
        ApplyStateFromData();
    }

    /// <summary>Stops any animation and shows the item's real state.</summary>
    public void ApplyStateFromData()
    {
        // Stopping the animator can also drop the clip's event, so the look is set directly
        // afterwards.
        ResetAnimator();
        ShowDataLook();
    }

    public void PreparePurchasingAnimation() => Show(StateType.NotBough);

    public void PlayPurchasingAnimation() => Play(PurchasingTrigger, StateType.NotBough);

    public void PrepareOpeningAnimation() => Show(StateType.Locked);

    public void PlayOpeningAnimation() => Play(OpeningTrigger, StateType.Locked);

    protected override void ValidateDependencies()
    {
        RequireNotEmpty(_stateToggles, nameof(_stateToggles));
        Require(_stateToggles.Length == 3, "required field '_stateToggles' must contain one toggle for each mastery state.");
        for (var i = 0; i < _stateToggles.Length; i++) RequireAssigned(_stateToggles[i], $"{nameof(_stateToggles)}[{i}]");
    }

    /// <summary>
    /// Locked takes precedence: an item flagged both locked and purchased is shown as locked.
    /// </summary>
    private void ShowDataLook() => Show(_isLocked ? StateType.Locked : _isPurchased ? StateType.Bough : StateType.NotBough);

    private void Show(StateType state) => _stateToggles[(int)state].SetActiveMode(true);

    /// <summary>Resets the animator to its default pose and stops it.</summary>
    private void ResetAnimator()
    {
        _animator.ResetPose();
        _animator.Enabled = false;
    }

    private void Play(string trigger, StateType look)
    {
        // ResetAnimator leaves the animator disabled, so it has to be enabled before the trigger
        // is set.
        _animator.Enabled = true;
        _animator.ResetPose();
        _animator.SetTrigger(trigger);
        _animator.Evaluate();
        // Shows the look from before the change, as the stored data already holds the new state;
        // the clip's event replaces it halfway.
        Show(look);
    }
}
