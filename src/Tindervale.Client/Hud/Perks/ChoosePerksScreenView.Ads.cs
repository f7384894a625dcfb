/*
 * Handles the offers of the perk choice: a free reroll, a paid reroll and taking all cards.
 * RefreshAdsButtons derives what is visible from the hint, the reroll flags, the unlock level and
 * the stored uses, so it has to run after any of these changes. Payments arrive in the two
 * handlers, which check that a choice is shown, store the spent use, refresh the buttons and only
 * then raise the event that carries out the reward.
 */
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Publisher;

namespace Tindervale.Client.Hud.Perks;

// The offers below the cards. On the very first choice a hint takes their place.
public sealed partial class ChoosePerksScreenView
{
    private const string RerollPlacement = "ad_rewarded_PerkChoiceReroll";
    private const string ClaimAllPlacement = "ad_rewarded_RV_Claim_All_Perks";

    [Inject] private readonly ProjectSaveState _projectSaveState = null!;
    [Inject] private readonly SaveService _saveService = null!;

    /// <summary>
    /// May be absent or destroyed, so the code checks before touching either ad button; the free
    /// button is taken for granted.
    /// </summary>
    private CapAdsButton? _claimAllButton;
    private CapAdsButton? _rerollButton;
    private Button _freeRerollButton = null!;
    private SceneObject? _firstPerkChoiceHintRoot;
    private MetaTutorialTextBubbleView _firstPerkChoiceHintBubble = null!;

    private PerkChoiceAdsUsesPlayerPrefsStorage? _perkChoiceAdsUsesStorage;

    /// <summary>Each opening of the window allows one reroll that was paid for.</summary>
    private bool _isRerollAvailable;

    /// <summary>
    /// Takes precedence over the paid offer: while it is set, the paid reroll button is hidden.
    /// </summary>
    private bool _hasFreeRerollAvailable;
    private bool _isInfiniteRerollEnabled;

    /// <summary>Raised when the player has paid for a reroll or takes a free one.</summary>
    public event Action? RerollRequested;

    /// <summary>Raised when the player has paid for all three cards.</summary>
    public event Action? ClaimAllRequested;

    /// <summary>
    /// The pattern covers a missing button, a destroyed one and one whose parent is switched off.
    /// </summary>
    public bool IsRerollRewardedOfferVisible => _rerollButton is { IsDestroyed: false, Object.ActiveInHierarchy: true };

    public bool IsClaimAllRewardedOfferVisible => _claimAllButton is { IsDestroyed: false, Object.ActiveInHierarchy: true };

    /// <summary>
    /// Says only whether a reroll is permitted; the remaining uses are checked separately.
    /// </summary>
    private bool CanReroll => _isRerollAvailable || _hasFreeRerollAvailable || _isInfiniteRerollEnabled;

    /// <summary>
    /// Created on first use, because it needs the injected save services. It gets RequestForceSave
    /// as its way to save.
    /// </summary>
    private PerkChoiceAdsUsesPlayerPrefsStorage Uses =>
        _perkChoiceAdsUsesStorage ??= new PerkChoiceAdsUsesPlayerPrefsStorage(_projectSaveState, _saveService.RequestForceSave);

    /// <summary>
    /// Reads the storage on each access and falls back to the maximum per level when nothing is
    /// stored.
    /// </summary>
    private int RemainingRerolls => Uses.LoadRerollRemainingUsesOrDefault(PerkChoiceAdsUsageRules.MaxUsesPerLevel);

    private int RemainingClaimAlls => Uses.LoadClaimAllRemainingUsesOrDefault(PerkChoiceAdsUsageRules.MaxUsesPerLevel);

    private bool IsClaimAllUnlocked
    {
        get
        {
            var unlockLevel = OstrelKit.gameConfig.rv_claim_all_perks_unlock_level;
            // The index counts from zero, hence the + 1: with an unlock level of 5, index 4 is the
            // first to pass. A value below 1 removes the gate.
            return unlockLevel < 1 || _projectSaveState.CurrentLevelIndex + 1 >= unlockLevel;
        }
    }

    public void SetInfiniteRerollEnabled(bool isEnabled)
    {
        _isInfiniteRerollEnabled = isEnabled;
        RefreshAdsButtons();
    }

    public void SetFreeRerollAvailable(bool isAvailable)
    {
        _hasFreeRerollAvailable = isAvailable;
        RefreshAdsButtons();
    }

    /// <summary>
    /// Changes only how payment is displayed, so visibility needs no refresh.
    /// </summary>
    public void SetAdSkipTicketAvailable(bool hasAdSkipTicket)
    {
        _rerollButton?.SetTicketMode(hasAdSkipTicket);
        _claimAllButton?.SetTicketMode(hasAdSkipTicket);
    }

    private void BindButtons()
    {
        // Removing before adding keeps a single subscription however often this runs; removing a
        // handler that is absent does nothing.
        _freeRerollButton.Clicked -= HandleRerollEarned;
        _freeRerollButton.Clicked += HandleRerollEarned;
        Bind(_rerollButton, RerollPlacement, HandleRerollEarned);
        Bind(_claimAllButton, ClaimAllPlacement, HandleClaimAllRewarded);

        static void Bind(CapAdsButton? button, string placement, Action handler)
        {
            if (!button.IsAlive()) return;
            button.Initialize(placement);
            button.RewardedSuccess -= handler;
            button.RewardedSuccess += handler;
        }
    }

    private void RefreshAdsButtons()
    {
        // Reads the hint's own switch, so the hint must be shown or hidden before this method is
        // called.
        var isHintVisible = _firstPerkChoiceHintRoot is { IsDestroyed: false, ActiveSelf: true };
        _freeRerollButton.Object.SetActive(!isHintVisible && _hasFreeRerollAvailable && RemainingRerolls > 0);
        // The free and the paid button exclude each other through the free flag, so at most one
        // reroll is offered.
        Refresh(_rerollButton, RerollPlacement, RemainingRerolls, !isHintVisible && !_hasFreeRerollAvailable && CanReroll);
        Refresh(_claimAllButton, ClaimAllPlacement, RemainingClaimAlls, !isHintVisible && IsClaimAllUnlocked);

        static void Refresh(CapAdsButton? button, string placement, int remainingUses, bool isOffered)
        {
            if (!button.IsAlive()) return;
            button.UpdateCountText(remainingUses.ToString());
            button.Object.SetActive(isOffered && remainingUses > 0);
            // The placement is set only on a button that is really offered.
            if (button.Object.ActiveSelf) button.SetPlacement(placement);
        }
    }

    /// <summary>
    /// Serves both the free button and the paid one, so a free reroll also uses up one of the
    /// stored uses.
    /// </summary>
    private void HandleRerollEarned()
    {
        var remaining = RemainingRerolls;
        // Checks again at the moment of the reward, since the window's state may have changed
        // while an ad was playing.
        if (!CanReroll || remaining < 1 || _shownChoice is null) return;
        // Infinite mode spends neither the flag nor a use, although it still needs at least one
        // left. Otherwise 3 remaining become 2.
        if (!_isInfiniteRerollEnabled)
        {
            // A free reroll leaves the paid one of this opening untouched.
            if (!_hasFreeRerollAvailable) _isRerollAvailable = false;
            Uses.SaveRerollRemainingUses(remaining - 1);
        }

        RefreshAdsButtons();
        RerollRequested?.Invoke();
    }

    private void HandleClaimAllRewarded()
    {
        var remaining = RemainingClaimAlls;
        // Keeps the choice in a local, because listeners may replace _shownChoice before
        // RestoreIfNotTaken runs.
        if (remaining < 1 || _shownChoice is not { } choice) return;
        Uses.SaveClaimAllRemainingUses(remaining - 1);
        RefreshAdsButtons();
        ClaimAllRequested?.Invoke();
        RestoreIfNotTaken(choice);
    }

    /// <summary>Explains the first choice of an installation.</summary>
    private void ShowFirstPerkChoiceHintIfNeeded()
    {
        if (_projectSaveState.FirstPerkChoiceHintShown)
        {
            HideFirstPerkChoiceHint();
            return;
        }

        // Without a hint root the method leaves before the flag is set, so the hint is not
        // recorded as shown.
        if (!_firstPerkChoiceHintRoot.IsAlive()) return;
        _firstPerkChoiceHintRoot.SetActive(true);
        var text = LocalizationKeys.Common.FIRST_PERK_HINT;
        _firstPerkChoiceHintBubble.SetLocalizationText(text.Key, text.Group);
        // Not awaited: the bubble plays on by itself, and the token ends it when the window is
        // destroyed.
        _firstPerkChoiceHintBubble.ShowAsync(DestroyToken).Forget(this);
        // Recorded as soon as the hint appears, not when it is dismissed, so quitting midway does
        // not bring it back.
        _projectSaveState.FirstPerkChoiceHintShown = true;
        _saveService.RequestForceSave();
    }

    private void HideFirstPerkChoiceHint() => _firstPerkChoiceHintRoot?.SetActive(false);
}
