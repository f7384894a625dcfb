/*
 * Keeps an ad button over each weapon ability button whose cooldown the player may end early.
 * SetButtons compares the wanted offers with _buttonsByWeaponId on each call: it reuses or creates
 * what is needed, moves it into place, destroys the rest and shows the root only if an offer
 * remains. A rewarded ad runs the callback from the latest SetButtons with the weapon's id. The
 * panel starts in the prep phase, so nothing is offered until SetPrepPhase(false).
 */
using System.Numerics;
using Autofac;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Ads;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Combat.Abilities;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Hud;

/// <summary>Offers over the ability buttons to end a cooldown at once for an ad.</summary>
public sealed class AdsAbilityButtonsPanel : SceneComponentBase
{
    private const string Placement = "ad_rewarded_RV_Ability_Cooldown";
    private const float SmallestScale = 0.01f;

    internal RectTransform _root = null!;
    internal Template<AdsButton> _buttonTemplate = null!;
    internal float _buttonWidth = 185f;
    internal float _buttonScale = 0.5f;

    /// <summary>From the middle of the ability button, in units of the root.</summary>
    internal Vector2 _buttonPositionOffset;

    [Inject] private readonly ILifetimeScope _objectResolver = null!;
    [Inject(Optional = true)] private readonly AnalyticsService? _analyticsService = null;

    private readonly Dictionary<string, AdsButton> _buttonsByWeaponId = new(StringComparer.Ordinal);
    /// <summary>
    /// Working list of SetButtons, filled and emptied within one call so that the calls of each
    /// frame share one list.
    /// </summary>
    private readonly List<string> _missingButtonIds = [];
    private Action<string>? _onRewardedSuccess;
    private bool _isPrepPhase = true;
    private bool _hasAdSkipTicket;

    /// <summary>Creates, places and removes the offer buttons. Called each frame of a battle.</summary>
    /// <param name="rewardedCooldownWeaponIds">The weapons that may have an offer.</param>
    /// <param name="abilityButtonsPanel">The buttons over which the offers lie.</param>
    public void SetButtons(
        IReadOnlyList<WeaponAbilityButtonUiState>? states, ICollection<string>? rewardedCooldownWeaponIds, bool hasAdSkipTicket,
        Action<string>? onRewardedSuccess, WeaponAbilityButtonsPanel? abilityButtonsPanel = null)
    {
        if (!_root.IsAlive()) return;
        _onRewardedSuccess = onRewardedSuccess;
        _hasAdSkipTicket = hasAdSkipTicket;
        // Every existing button counts as missing until GetOrCreateButton takes its id off the
        // list. With buttons for A and B and an offer only for B, A stays listed and is destroyed
        // below.
        _missingButtonIds.AddRange(_buttonsByWeaponId.Keys);
        var hasButtons = false;
        // With null states the comparison is false, so, as in the prep phase, the loop is skipped
        // and the existing buttons are all destroyed.
        for (var i = 0; i < states?.Count && !_isPrepPhase; i++)
        {
            var state = states[i];
            if (!ShouldShowButton(state, rewardedCooldownWeaponIds) || !abilityButtonsPanel.IsAlive()
                || !abilityButtonsPanel.TryGetButtonRectTransform(state.WeaponId, out var abilityButton)) continue;
            // The place is set again on each call and goes through world space, so the ability
            // button may move and need not share a parent with the offer.
            var button = GetOrCreateButton(state.WeaponId);
            ((RectTransform)button.Transform).AnchoredPosition = _root.ToLocal(abilityButton.ToWorld(abilityButton.Rect.Center)) + _buttonPositionOffset;
            button.SetTicketMode(hasAdSkipTicket);
            button.Object.SetActive(true);
            hasButtons = true;
        }

        foreach (var weaponId in _missingButtonIds)
        {
            if (_buttonsByWeaponId.Remove(weaponId, out var button)) RuntimeObjectDestroyer.Destroy(button.Object);
        }

        _missingButtonIds.Clear();
        _root.Object.SetActive(hasButtons);
    }

    public void SetPrepPhase(bool isPrepPhase)
    {
        // Entering the prep phase only hides the buttons; the next SetButtons destroys them.
        _isPrepPhase = isPrepPhase;
        _root.Object.SetActive(!isPrepPhase && _buttonsByWeaponId.Count > 0);
    }

    public void SetTicketMode(bool hasAdSkipTicket)
    {
        // Buttons created after this call get the flag from SetButtons.
        if (_hasAdSkipTicket == hasAdSkipTicket) return;
        _hasAdSkipTicket = hasAdSkipTicket;
        foreach (var button in _buttonsByWeaponId.Values) button.SetTicketMode(hasAdSkipTicket);
    }

    public void Clear()
    {
        foreach (var button in _buttonsByWeaponId.Values) RuntimeObjectDestroyer.Destroy(button.Object);
        _buttonsByWeaponId.Clear();
        _root.Object.SetActive(false);
    }

    /// <param name="ownerName">The owner's name, for the error message.</param>
    public void ValidateDependencies(string ownerName)
    {
        if (!_root.IsAlive()) throw new UnassignedFieldException($"{ownerName}: required field '_adsAbilityButtonsPanel._root' is not assigned.");
        if (!_buttonTemplate.IsAlive())
            throw new UnassignedFieldException($"{ownerName}: required field '_adsAbilityButtonsPanel._buttonTemplate' is not assigned.");
    }

    protected override void OnWake()
    {
        base.OnWake();
        _root.Object.SetActive(false);
    }

    /// <summary>
    /// A weapon with 0 ready charges, a disabled button and 3.2 s left gets an offer if its id is
    /// in the collection. One with a charge ready gets none, and a null collection allows none.
    /// </summary>
    private static bool ShouldShowButton(in WeaponAbilityButtonUiState state, ICollection<string>? weaponIds) =>
        state is { HasAbility: true, ReadyCharges: < 1, IsButtonEnabled: false, NextReadyCooldownRemaining: > 0f }
        && !string.IsNullOrWhiteSpace(state.WeaponId) && weaponIds?.Contains(state.WeaponId) == true;

    private AdsButton GetOrCreateButton(string weaponId)
    {
        // Must happen even if the stored button is dead: its entry is overwritten below, and an id
        // left on the list would get the new button destroyed in the same call.
        _missingButtonIds.Remove(weaponId);
        if (_buttonsByWeaponId.TryGetValue(weaponId, out var button) && button.IsAlive()) return button;
        button = Templates.Create(_buttonTemplate, _root, _objectResolver);
        button.Name = "AdsAbilityButton_" + weaponId;
        var area = (RectTransform)button.Transform;
        area.AnchorMin = area.AnchorMax = area.Pivot = new Vector2(0.5f);
        area.SetSize(Axis.Horizontal, _buttonWidth);
        // At scale 0.5 the width of 185 covers 92.5 units of the root. The lower bound keeps a
        // zero or negative scale from collapsing or mirroring the button.
        area.LocalScale = new Vector2(MathF.Max(_buttonScale, SmallestScale));
        button.Initialize(Placement);
        button.RewardedRequested += HandleRewardedRequested;
        // The field is read when the reward comes, so a reused button reports to the newest
        // callback, while the weapon id stays the one it was created for.
        button.RewardedSuccess += () => _onRewardedSuccess?.Invoke(weaponId);
        return _buttonsByWeaponId[weaponId] = button;
    }

    private void HandleRewardedRequested() => _analyticsService?.TrackClick("Gameplay", "reset_ability_cooldown_rewarded");
}
