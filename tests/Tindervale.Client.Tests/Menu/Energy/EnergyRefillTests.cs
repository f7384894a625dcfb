using Tindervale.Client.Menu.Energy;
using Tindervale.Client.Menu.NotEnough;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Client.Tests.Services.Audio;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Services.Audio;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Energy;

public sealed class EnergyRefillTests : IDisposable
{
    private readonly MenuStage _menu = new(
        static (state, _) =>
        {
            state.CurrentLevelIndex = 8;
            state.Offers.LastAutoPopupUtcTicks = Clock.UtcNow.Ticks;
        },
        hasRealWindows: true);

    public EnergyRefillTests()
    {
        _menu.Wallet.SetCurrency("energy", 0);
        _menu.Wallet.SetCurrency("hard", 50);
    }

    public void Dispose() => _menu.Dispose();

    [Fact]
    public void Currency_buys_one_refill_even_if_the_button_is_pressed_as_the_window_closes()
    {
        var window = Open();
        var buy = window.PriceButton.Button!;
        buy.Press();
        buy.Press();
        _menu.Game.Step(20);
        Assert.Equal((15, 30), (_menu.Wallet.GetCurrency("energy"), _menu.Wallet.GetCurrency("hard")));
        Assert.Equal(WindowState.Closed, window.State);
    }

    [Fact]
    public void Who_cannot_pay_is_told_what_is_missing()
    {
        _menu.Wallet.SetCurrency("hard", 19);
        Open().PriceButton.Button!.Press();
        _menu.Game.RunUntil(() => _menu.Game.Find<NotEnoughView>() is not null, 1);
        Assert.Equal((0, 19), (_menu.Wallet.GetCurrency("energy"), _menu.Wallet.GetCurrency("hard")));
    }

    [Theory]
    [InlineData(20, ESound.UX_BuyBtn)]
    [InlineData(19, ESound.UX_DisabledBtn)]
    public void Only_a_price_that_can_be_paid_jingles(int gems, ESound expected)
    {
        _menu.Wallet.SetCurrency("hard", gems);
        var button = Open().PriceButton;
        var recorder = new SoundRecorder();
        _menu.Game.Click(button.Object.Name);
        Assert.Equal(expected, Assert.Single(recorder.Started, start => start.Sound is ESound.UX_BuyBtn or ESound.UX_DisabledBtn).Sound);
    }

    [Theory]
    [InlineData(true, 5)]
    [InlineData(false, 0)]
    public void An_ad_pays_even_if_the_window_has_closed_by_then(bool isWatched, int expected)
    {
        Action<bool>? end = null;
        _menu.Game.Publisher.Play = closed => end = closed;
        var window = Open();
        _menu.Game.Click("AdsButton");
        window.Close();
        _menu.Game.Step(20);
        end!(isWatched);
        Assert.Equal(expected, _menu.Wallet.GetCurrency("energy"));
    }

    [Fact]
    public void Who_takes_the_pack_from_here_is_done()
    {
        var window = Open();
        _menu.Game.Find<Button>("FullEnergyPackBanner")!.Press();
        var offers = _menu.Game.Resolve<OfferController>();
        _menu.Game.RunUntil(() => offers.Hot.Count == 1 && !_menu.Shell.ScreenService!.IsBusy, 2);
        Assert.True(offers.TakeOffer(offers.Hot[0].InstanceId, "full_energy_pack"));
        _menu.Game.RunUntil(() => window.State == WindowState.Closed, 2);
    }

    private EnergyRefillView Open()
    {
        _menu.Open<EnergyRefillView>();
        _menu.Game.Step(2);
        return _menu.Game.Find<EnergyRefillView>()!;
    }
}
