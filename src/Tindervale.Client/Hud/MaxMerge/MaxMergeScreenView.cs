/*
 * Runs the celebration of a fully merged weapon. ApplyArgs fills in pictures and text and then
 * shows the window, whose animation starts on being enabled. Marks in that animation come back
 * through the relay: one asks listeners to launch the projectile, the other unlocks the close
 * button. A click then raises ScreenFinished once and locks the button again, leaving the actual
 * closing to listeners.
 */
using Tindervale.Client.Core;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;

namespace Tindervale.Client.Hud.MaxMerge;

/// <param name="abilityDescription">The description's key among the weapon texts.</param>
public sealed class MaxMergeWindowArgs(
    Sprite? oldWeaponSprite, Sprite? upgradedWeaponSprite, Sprite? abilityIconSprite, string? abilityDescription) : IWindowArgs
{
    public Sprite? OldWeaponSprite { get; } = oldWeaponSprite;

    public Sprite? UpgradedWeaponSprite { get; } = upgradedWeaponSprite;

    public Sprite? AbilityIconSprite { get; } = abilityIconSprite;

    public string? AbilityDescription { get; } = abilityDescription;
}

/// <summary>Celebrates a weapon that has reached the highest tier, and the ability that it has learnt.</summary>
public sealed partial class MaxMergeScreenView : BaseWindow, IGameplayModalWindow
{
    // Marks in the screen's animation.
    private const int ProjectileLaunchCallbackId = 1;
    /// <summary>
    /// Has to agree with the relay callback placed at 2.1 seconds in the clip, as the launch id has
    /// to with the one at 1.2.
    /// </summary>
    private const int CloseAllowedCallbackId = 2;

    /// <summary>
    /// This and the other null! fields are assigned while the template builds the window, before
    /// the view is used.
    /// </summary>
    private Transform launchStartTransform = null!;
    private readonly Template visualProjectileTemplate = StarFlightTemplates.Projectile;
    private readonly Template impactVfxTemplate = StarFlightTemplates.Impact;
    private Image oldWeaponImage = null!;
    private Image upgradedWeaponImage = null!;
    private SceneObject abilityInfoRoot = null!;
    private CanvasGroup abilityInfoCanvasGroup = null!;
    private Image abilityIconImage = null!;
    private TextLabel abilityDescriptionText = null!;
    private Button closeButton = null!;
    private AnimationEventRelay animationEventRelay = null!;

    /// <summary>
    /// Mirrors the button's Interactable and is checked again on click; both are changed together.
    /// </summary>
    private bool _canClose;

    /// <summary>
    /// Raised from the animation and not from Show, so listeners should subscribe before the launch
    /// mark is reached.
    /// </summary>
    public event Action? ProjectileLaunchRequested;

    /// <summary>Raised when the player closes the screen.</summary>
    public event Action? ScreenFinished;

    GameplayModalType IGameplayModalWindow.ModalType => GameplayModalType.MaxMerge;

    /// <summary>From where the weapon flies back to its place.</summary>
    public Transform LaunchStartTransform => launchStartTransform;

    public Template VisualProjectileTemplate => visualProjectileTemplate;

    public Template ImpactVfxTemplate => impactVfxTemplate;

    /// <summary>
    /// Looks only at the window's own switch, so an inactive parent does not make it false.
    /// </summary>
    public bool IsVisible => Object.ActiveSelf;

    public override void ApplyArgs(IWindowArgs? args)
    {
        // The pattern also rejects null, so opening the window without arguments throws.
        if (args is not MaxMergeWindowArgs merge) throw new InvalidOperationException("MaxMergeScreenView requires MaxMergeWindowArgs.");
        SetWeaponSprites(merge.OldWeaponSprite, merge.UpgradedWeaponSprite);
        SetAbilityPresentation(merge.AbilityIconSprite, merge.AbilityDescription);
        // Comes last because enabling the object starts the animation, which should already find
        // the new content.
        Show();
    }

    public void SetWeaponSprites(Sprite? old, Sprite? upgraded)
    {
        oldWeaponImage.Show(old);
        upgradedWeaponImage.Show(upgraded);
    }

    /// <summary>Shows the ability block if both icon and description are given; the animation fades it in.</summary>
    public void SetAbilityPresentation(Sprite? icon, string? description)
    {
        // A destroyed icon counts as missing, and so does a description of spaces alone; either
        // hides the whole block.
        var hasAbility = icon.IsAlive() && !string.IsNullOrWhiteSpace(description);
        abilityInfoRoot.SetActive(hasAbility);
        // Clears the opacity left by an earlier showing, so the block does not flash up before the
        // clip fades it in at 0.56.
        abilityInfoCanvasGroup.Alpha = 0f;
        if (!hasAbility) return;
        abilityIconImage.Show(icon);
        abilityDescriptionText.Text = GameLocalization.GetText(description, "Weapons");
    }

    public void Show()
    {
        // Locks closing before the object is enabled, so a tap left over from play cannot skip the
        // celebration.
        ResetCloseState();
        Object.SetActive(true);
    }

    /// <summary>
    /// An initialized window goes through Close and so ends in OnCloseAsync; one that was never
    /// initialized is just locked and switched off.
    /// </summary>
    public void Hide()
    {
        if (IsInitialized)
        {
            Close();
            return;
        }

        ResetCloseState();
        Object.SetActive(false);
    }

    protected override Task OnCloseAsync(WindowCloseRequest closeRequest, CancellationToken cancellationToken)
    {
        ResetCloseState();
        return Task.CompletedTask;
    }

    /// <summary>
    /// Paired with OnDisable, so a window that is shown repeatedly handles each mark and click
    /// once.
    /// </summary>
    protected override void OnEnable()
    {
        animationEventRelay.OnCallbackInvoked += HandleAnimationCallbackInvoked;
        closeButton.Clicked += HandleCloseClicked;
    }

    protected override void OnDisable()
    {
        animationEventRelay.OnCallbackInvoked -= HandleAnimationCallbackInvoked;
        closeButton.Clicked -= HandleCloseClicked;
    }

    /// <summary>
    /// One assignment clears both, so the flag and the button cannot drift apart.
    /// </summary>
    private void ResetCloseState() => closeButton.Interactable = _canClose = false;

    private void HandleAnimationCallbackInvoked(int callbackId)
    {
        if (callbackId == CloseAllowedCallbackId) closeButton.Interactable = _canClose = true;
        if (callbackId == ProjectileLaunchCallbackId) ProjectileLaunchRequested?.Invoke();
    }

    private void HandleCloseClicked()
    {
        if (!_canClose) return;
        // Locking before the event means that a second click, or one made from a listener, is
        // ignored.
        ResetCloseState();
        ScreenFinished?.Invoke();
    }
}
