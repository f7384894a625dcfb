/*
 * Tests the popup of the mine, from its button in the camp to the three ways to a load: waiting,
 * an ad and energy. The tests move the last claim back in time through the service's debug
 * methods, because the load grows with the minutes since then. Expected amounts come from a
 * snapshot taken before anything is claimed, and are compared with the wallet afterwards.
 */
using Tindervale.Client.Menu.AutoGrind;
using Tindervale.Client.Menu.Camp;
using Tindervale.Client.Menu.Energy;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.AutoGrind;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Menu.AutoGrind;

public sealed class AutoGrindPopupTests : IDisposable
{
    /// <summary>
    /// Level index 8 is far enough for the mine to be open; a test below goes back to 3 to close
    /// it. The ticks mark an automatic offer as just shown, so that none opens over the mine.
    /// </summary>
    private readonly MenuStage _menu = new(
        static (state, _) =>
        {
            state.CurrentLevelIndex = 8;
            state.Offers.LastAutoPopupUtcTicks = Clock.UtcNow.Ticks;
        },
        hasRealWindows: true);

    private AutoGrindService Mine => _menu.Game.Resolve<AutoGrindService>();

    public void Dispose() => _menu.Dispose();

    [Fact]
    public void The_mine_lies_beside_the_camp()
    {
        _menu.Game.Find<AutoGrindButtonUi>()!.Button.Press();
        _menu.Game.RunUntil(() => _menu.Game.Find<AutoGrindPopupView>() is not null, 1);
    }

    [Fact]
    public void A_load_is_claimed_once_and_shown()
    {
        Mine.DebugSetLastClaimMinutesAgo(90);
        // Read before the claim, since claiming starts a new load and the snapshot would no longer
        // tell what was paid.
        var soft = Mine.GetSnapshot().Rewards[0].Amount;
        Open(null);
        var claim = _menu.Game.Find<Button>("ClaimButton")!;
        // Two presses before the next step must pay a single load and leave the button disabled.
        claim.Press();
        claim.Press();
        _menu.Game.RunUntil(() => _menu.Game.Find<RewardSummaryView>() is not null, 1);
        Assert.Equal(soft, _menu.Wallet.GetCurrency("soft"));
        Assert.False(claim.Interactable);
    }

    [Fact]
    public void An_ad_that_was_watched_pays_whatever_else_is_claimed()
    {
        Mine.DebugSetLastClaimMinutesAgo(90);
        Open(AutoGrindPopupArgs.Mining);
        var mine = Mine.GetSnapshot();
        // Looked up before the tab is changed, while its own tab is still the one shown.
        var claim = _menu.Game.Find<Button>("ClaimButton")!;
        _menu.Game.Find<Button>("InstantTabButton")!.Press();
        Action<bool>? end = null;
        // Keeps the callback of the ad instead of answering it, so the ad is still running when
        // the other load is claimed. Only the later call with true ends it as watched, and both
        // loads must then be in the wallet.
        _menu.Game.Publisher.Play = closed => end = closed;
        _menu.Game.Find<Button>("AdsButton")!.Press();
        claim.Raise();
        end!(true);
        Assert.Equal(mine.Rewards[0].Amount + mine.InstantRewards[0].Amount, _menu.Wallet.GetCurrency("soft"));
    }

    /// <summary>An ad can be had, but it would bring nothing.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void No_ad_is_offered_when_the_mine_is_closed_or_the_day_holds_no_more_loads(bool isClosed)
    {
        // Both causes leave the button in its place but disabled, so the test asks for
        // Interactable and not for a missing button.
        if (isClosed) _menu.Game.Resolve<ProjectSaveState>().CurrentLevelIndex = 3;
        else Mine.DebugSpendAllAdsClaims();
        _menu.Game.Await(_menu.Shell.OpenAsync<AutoGrindPopupView>(AutoGrindPopupArgs.Instant));
        Assert.False(_menu.Game.Find<Button>("AdsButton")!.Interactable);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(90)]
    [InlineData(240)]
    public void The_tabs_stay_under_the_pointer(int minutes)
    {
        // The cases are an empty, a partly filled and a full mine, whose contents differ. A tab
        // that moved with them would slip from under a second click.
        Mine.DebugSetLastClaimMinutesAgo(minutes);
        _menu.Game.Resolve<ProjectSaveState>().AutoGrind.SetFinalTimerBonus("squad_token_frost", 1, "", 0);
        Open(AutoGrindPopupArgs.Mining);
        var tab = _menu.Game.Find<Button>("InstantTabButton")!;
        var place = tab.Transform.Position;
        tab.Press();
        _menu.Game.Step(2);
        Assert.Equal(place, tab.Transform.Position);
    }

    [Fact]
    public void Short_energy_leads_to_more_of_it()
    {
        // Four energy do not pay for a load. The button must then open the refill, and the claim
        // must not count as used.
        _menu.Wallet.SetCurrency("energy", 4);
        Open(AutoGrindPopupArgs.Instant);
        _menu.Game.Click("EnergyButton");
        _menu.Game.RunUntil(() => _menu.Game.Find<EnergyRefillView>() is not null, 1);
        Assert.Equal(0, Mine.GetSnapshot().EnergyClaimsUsed);
    }

    [Fact]
    public void The_bonus_of_a_whole_load_is_a_range_until_it_is_rolled()
    {
        Mine.DebugSetLastClaimMinutesAgo(240);
        _menu.Game.Resolve<ProjectSaveState>().AutoGrind.SetFinalTimerBonus("squad_token_frost", 1, "", 0);
        Open(null);
        var amounts = new List<RewardItemView>();
        // The bonus stands behind the fixed rewards, so the last item found is the one with the
        // range.
        _menu.Game.Find<AutoGrindPopupView>()!.Object.FindAll(amounts);
        Assert.Equal("0-2", amounts[^1]._amountText.Text);
        Assert.Equal("The cart is full!", _menu.Game.Text("AutoGrindDescriptionText"));
    }

    /// <summary>
    /// Null args open the popup without naming a tab; the claim button can be found then too.
    /// </summary>
    private void Open(IWindowArgs? args)
    {
        _menu.Game.Await(_menu.Shell.OpenAsync<AutoGrindPopupView>(args));
        _menu.Game.Step(2);
    }
}
