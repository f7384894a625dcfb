/*
 * Connects the battle pass window to the pass service, the analytics and the other windows. The
 * service's Changed event redraws the window, so the claim handlers do not redraw it themselves.
 * Each player action is tracked as a click first; claims then show a summary of what was received,
 * and the rest open a further window. Leaving with Back leads to the main menu.
 */
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.Menu.WeaponInfo;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Menu.BattlePass;

public sealed class BattlePassBinding : WindowPresenterBinding<BattlePassView, EmptyWindowArgs>
{
    protected override Type PresenterType => typeof(BattlePassPresenter);
}

public sealed class BattlePassPresenter : WindowPresenter<BattlePassView, EmptyWindowArgs>
{
    private const string MainMenuId = "MainMenu";

    [Inject] private readonly BattlePassService _battlePassService = null!;
    [Inject] private readonly IRewardVisuals _rewardVisualService = null!;
    [Inject] private readonly MenuShell _menuShell = null!;
    [Inject] private readonly AnalyticsService _analyticsService = null!;

    protected override void OnCreated()
    {
        Window.ClaimAllRequested += HandleClaimAllRequested;
        Window.RewardClaimRequested += HandleRewardClaimRequested;
        Window.TrackPurchaseRequested += HandleTrackPurchaseRequested;
        Window.XpSourcesRequested += HandleXpSourcesRequested;
        Window.PawnInfoRequested += HandlePawnInfoRequested;
        // The service can change through claims made here or through a purchase in another window;
        // both reach the view this way.
        _battlePassService.Changed += Render;
    }

    /// <summary>Opens at the first claimable level, or else at the player's level.</summary>
    protected override void OnOpening(EmptyWindowArgs? args)
    {
        // Drawn first, so that the scroll below works on the current levels.
        Render();
        Window.ScrollToLevel(_battlePassService.GetFirstClaimableLevel());
    }

    protected override void OnClosed(WindowCloseReason reason)
    {
        // Only Back returns to the main menu; after any other reason nothing is opened from here.
        // The shell rather than the window owns the task, since the window has just closed.
        if (reason == WindowCloseReason.Back) ReturnToMainMenuAsync().Forget(_menuShell);
    }

    protected override void OnDisposed() => _battlePassService.Changed -= Render;

    private void Render() => Window.Render(_battlePassService, _rewardVisualService);

    private async Task ReturnToMainMenuAsync()
    {
        // Puts the opening off to the next update, after this close callback has returned. If the
        // window is destroyed in the meantime, the token cancels the wait and the menu is not
        // opened.
        await Frames.NextUpdate(Window.DestroyToken);
        await _menuShell.OpenAsync(MainMenuId, EmptyWindowArgs.Instance);
    }

    private void TrackClick(string element) => _analyticsService.TrackClick(Window.Id, element);

    private void HandleRewardClaimRequested(int level, BattlePassTrack track)
    {
        TrackClick("claim_reward");
        ShowRewards(_battlePassService.Claim(level, track), "claim_reward_success");
    }

    private void HandleClaimAllRequested()
    {
        TrackClick("claim_all");
        ShowRewards(_battlePassService.ClaimAll(), "claim_all_success");
    }

    private void ShowRewards(IReadOnlyList<Reward> rewards, string successElement)
    {
        // An empty result means that nothing was claimed: the click stays tracked, but there is no
        // success entry and no summary.
        if (rewards.Count == 0) return;
        TrackClick(successElement);
        _menuShell.OpenAsync<RewardSummaryView>(new RewardSummaryWindowArgs(rewards)).Forget(Window);
    }

    /// <summary>Opens the offer of both tracks if the player has neither, else that of the missing one.</summary>
    private void HandleTrackPurchaseRequested(BattlePassTrack track)
    {
        TrackClick("purchase_track");
        // The long offer comes up whichever track was clicked. With one track owned, a click on
        // the other opens its short offer, and a click on an unlocked one is only tracked.
        if (_battlePassService is { IsPlusPurchased: false, IsElitePurchased: false }) _menuShell.OpenAsync<BattlePassLongOfferView>().Forget(Window);
        else if (!_battlePassService.IsTrackUnlocked(track))
            _menuShell.OpenAsync<BattlePassShortOfferView>(new BattlePassShortOfferWindowArgs(track)).Forget(Window);
    }

    private void HandleXpSourcesRequested()
    {
        TrackClick("open_xp_sources");
        _menuShell.OpenAsync<BattlePassXpSourceView>().Forget(Window);
    }

    private void HandlePawnInfoRequested(string weaponId)
    {
        // A blank id is dropped before tracking, so the analytics count only clicks that lead to a
        // weapon.
        if (string.IsNullOrWhiteSpace(weaponId)) return;
        TrackClick("open_weapon_info");
        _menuShell.OpenAsync<WeaponInfoView>(new WeaponInfoWindowArgs(weaponId, 1, false), openSource: WindowOpenSource.UserAction).Forget(Window);
    }
}
