/*
 * Decides which weapon abilities get an offer to skip their cooldown for an ad or a ticket, and
 * feeds the ability buttons. A manual cast makes a weapon eligible, DropEndedOffers removes it
 * once it is no longer cooling down, and a claimed reward bars new offers for it until the next
 * prep phase. Three sets carry this: eligible weapons, those already rewarded in this battle, and
 * those whose offer has been reported to analytics. RefreshWeaponAbilityButtons ties them together
 * and shows offers only during a battle.
 */
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Combat.Abilities;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Publisher;

namespace Tindervale.Client.Run.Hud;

// The weapons' abilities, and the offers to have one again at once for an ad.
public sealed partial class RunHudController
{
    private const string CooldownPlacement = RewardedAdPlacements.RvAbilityCooldown;

    /// <summary>
    /// Ids in the three sets ignore case, as does IsOffered: "Sword" and "sword" are one weapon.
    /// </summary>
    private readonly HashSet<string> _rewardedAbilityCooldownWeaponIds = new(StringComparer.OrdinalIgnoreCase);
    private readonly HashSet<string> _rewardedAbilityCooldownWeaponIdsUsedInCurrentBattle = new(StringComparer.OrdinalIgnoreCase);
    private readonly HashSet<string> _trackedRewardedAbilityCooldownWeaponIds = new(StringComparer.OrdinalIgnoreCase);
    /// <summary>
    /// Working list of DropEndedOffers, empty between calls; reusing it saves a new list each
    /// frame.
    /// </summary>
    private readonly List<string> _endedOfferWeaponIds = [];
    private readonly Action<string> _handleRewardedAbilityCooldownSuccess;

    /// <summary>The cached availability of the cooldown ad; null until first needed.</summary>
    private bool? _isRewardedAbilityCooldownPlacementAvailable;

    /// <summary>Refreshes the ability buttons and their ad offers. Called every frame of a battle.</summary>
    public void RefreshWeaponAbilityButtons()
    {
        var states = _getWeaponAbilityButtonStates();
        var isBattleActive = _getBattleController()?.State == BattleState.Battle;
        // Only in battle: offers restored before it starts would otherwise be dropped if their
        // weapons show no cooldown yet.
        if (isBattleActive) DropEndedOffers(states);

        // PERF: the ticket is only looked up when there is an offer to spend it on.
        var hasOffers = isBattleActive && _rewardedAbilityCooldownWeaponIds.Count > 0 && IsCooldownOfferUnlocked();
        var hasTicket = hasOffers && _rewardedAdsService.HasAdSkipTicket;
        // With a ticket no ad is needed, so the placement is not even asked about.
        hasOffers = hasOffers && (hasTicket || IsCooldownPlacementAvailable());
        _hudView.SetWeaponAbilityButtons(
            states, _onWeaponAbilityClicked, hasOffers ? _rewardedAbilityCooldownWeaponIds : null, hasTicket,
            _handleRewardedAbilityCooldownSuccess);
        if (hasOffers && !hasTicket) TrackCooldownOffers(states);
    }

    /// <summary>Records a manual cast, which makes the weapon eligible for a cooldown offer.</summary>
    public void MarkManualWeaponAbilityUsed(string? weaponId)
    {
        // A weapon rewarded in this battle gets no new offer from later casts.
        if (string.IsNullOrWhiteSpace(weaponId) || _rewardedAbilityCooldownWeaponIdsUsedInCurrentBattle.Contains(weaponId)) return;
        _rewardedAbilityCooldownWeaponIds.Add(weaponId);
        // A new cast starts a new offer, which is to be reported again.
        _trackedRewardedAbilityCooldownWeaponIds.Remove(weaponId);
    }

    public void SetRewardedAbilityCooldownPlacementAvailable(bool isAvailable)
    {
        _isRewardedAbilityCooldownPlacementAvailable = isAvailable;
        RefreshWeaponAbilityButtons();
    }

    public List<string> CreateRewardedAbilityCooldownOfferWeaponIdsSnapshot() => [.. _rewardedAbilityCooldownWeaponIds];

    public void RestoreRewardedAbilityCooldownOfferWeaponIds(IReadOnlyList<string?>? weaponIds)
    {
        // The given ids replace the current ones, so a null list leaves no offers at all.
        _rewardedAbilityCooldownWeaponIds.Clear();
        _trackedRewardedAbilityCooldownWeaponIds.Clear();
        foreach (var weaponId in weaponIds ?? [])
        {
            if (!string.IsNullOrWhiteSpace(weaponId)) _rewardedAbilityCooldownWeaponIds.Add(weaponId);
        }
    }

    /// <summary>
    /// With 0 charges and 2.5 s left on a disabled button the offer stands; with 1 charge, or 0 s
    /// left, it ends.
    /// </summary>
    private static bool ShouldShowRewardedAbilityCooldownOffer(in WeaponAbilityButtonUiState state) =>
        state is { HasAbility: true, ReadyCharges: < 1, IsButtonEnabled: false, NextReadyCooldownRemaining: > 0f }
        && !string.IsNullOrWhiteSpace(state.WeaponId);

    private bool IsCooldownOfferUnlocked() => _getCurrentLevelNumber() >= OstrelKit.gameConfig.rv_ability_cooldown_unlock_level;

    /// <summary>
    /// Asked once and then kept, until SetRewardedAbilityCooldownPlacementAvailable overwrites it.
    /// </summary>
    private bool IsCooldownPlacementAvailable() =>
        _isRewardedAbilityCooldownPlacementAvailable ??= _rewardedAdsService.IsRewardedPlacementAvailable(CooldownPlacement);

    private void DropEndedOffers(IReadOnlyList<WeaponAbilityButtonUiState> states)
    {
        foreach (var weaponId in _rewardedAbilityCooldownWeaponIds)
        {
            if (!IsOffered(weaponId)) _endedOfferWeaponIds.Add(weaponId);
        }

        foreach (var weaponId in _endedOfferWeaponIds)
        {
            _rewardedAbilityCooldownWeaponIds.Remove(weaponId);
            _trackedRewardedAbilityCooldownWeaponIds.Remove(weaponId);
        }

        _endedOfferWeaponIds.Clear();

        bool IsOffered(string weaponId)
        {
            for (var i = 0; i < states.Count; i++)
            {
                if (ShouldShowRewardedAbilityCooldownOffer(states[i]) && weaponId.Equals(states[i].WeaponId, StringComparison.OrdinalIgnoreCase))
                    return true;
            }

            return false;
        }
    }

    private void TrackCooldownOffers(IReadOnlyList<WeaponAbilityButtonUiState> states)
    {
        for (var i = 0; i < states.Count; i++)
        {
            // Add comes last because it marks the offer as reported: it returns true the first
            // time and false on later frames, which gives one report per offer.
            if (ShouldShowRewardedAbilityCooldownOffer(states[i]) && _rewardedAbilityCooldownWeaponIds.Contains(states[i].WeaponId)
                && _trackedRewardedAbilityCooldownWeaponIds.Add(states[i].WeaponId)) _analyticsService.TrackRewardedOffer(CooldownPlacement);
        }
    }

    private void HandleRewardedAbilityCooldownSuccess(string weaponId)
    {
        if (string.IsNullOrWhiteSpace(weaponId)) return;
        // Recorded before the callback, so a manual cast marked during it is already refused. The
        // eligible set is left to DropEndedOffers.
        _rewardedAbilityCooldownWeaponIdsUsedInCurrentBattle.Add(weaponId);
        _trackedRewardedAbilityCooldownWeaponIds.Remove(weaponId);
        _onRewardedAbilityCooldownSuccess(weaponId);
        RefreshWeaponAbilityButtons();
    }

    private void HandleBattleStateChanged(BattleState state)
    {
        // The bar lasts through the battle and falls when the next prep phase begins.
        if (state == BattleState.Prep) _rewardedAbilityCooldownWeaponIdsUsedInCurrentBattle.Clear();
    }
}
