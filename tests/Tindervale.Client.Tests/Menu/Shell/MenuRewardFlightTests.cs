using Tindervale.Client.UI.RewardFlights;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Platform;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Shell;

public sealed class MenuRewardFlightTests : IDisposable
{
    private readonly MenuStage _stage = new((state, player) => player.Wallet.AddCurrency("soft", 10));

    public void Dispose() => _stage.Dispose();

    private RectTransform Source => _stage.Game.Find<Camp>()!.TryGetRewardFlightSource(out var source) ? source : null!;

    private int Cards => _stage.Game.Resolve<PlayerMetaSaveData>().Collections.GetWeaponCardCount("Iceman");

    [Fact]
    public void Rewards_are_granted_at_once_and_counted_as_they_land()
    {
        Reward[] rewards =
        [
            new(RewardKind.Currency, "soft", 50), new(RewardKind.Currency, "soft", 30), new(RewardKind.WeaponCard, "Iceman", 2),
            new(RewardKind.WeaponXp, "Iceman", 7), new(RewardKind.Currency, "dungeon_red", 1),
        ];
        var keys = _stage.Wallet.GetCurrency("dungeon_red");
        var flights = _stage.Shell.PlayRewardFlightsAsync(rewards, Source, RewardSource.Event);
        Assert.False(_stage.IsFooterUsable);
        _stage.Game.Step(2);
        Assert.Equal((90, 2, keys + 1), (_stage.Wallet.GetCurrency("soft"), Cards, _stage.Wallet.GetCurrency("dungeon_red")));
        Assert.Equal("10", _stage.Counter("soft"));
        _stage.Game.RunUntil(() => _stage.DeltaTexts.Any(), 5);
        _stage.Game.RunUntil(() => _stage.DeltaTexts.Count() == 2, 1);
        Assert.Equal(["+2", "+80"], _stage.DeltaTexts.Order());
        Assert.NotEqual("90", _stage.Counter("soft"));
        _stage.Game.Await(flights);
        Assert.Equal((90, 2, "90", true), (_stage.Wallet.GetCurrency("soft"), Cards, _stage.Counter("soft"), _stage.IsFooterUsable));
    }

    /// <summary>However a flight ends, the player has everything once.</summary>
    [Theory]
    [InlineData("cancelled")]
    [InlineData("left")]
    [InlineData("paused")]
    [InlineData("without a source")]
    public void No_reward_is_lost(string end)
    {
        using var cancellation = new CancellationTokenSource();
        Reward[] rewards = [new(RewardKind.Currency, "soft", 50), new(RewardKind.WeaponCard, "Iceman", 2)];
        var player = _stage.Game.Resolve<PlayerMetaSaveData>();
        var flights = _stage.Shell.PlayRewardFlightsAsync(rewards, end == "without a source" ? null : Source, RewardSource.Event, cancellation.Token);
        _stage.Game.Step(end == "without a source" ? 1 : 100);
        if (end == "cancelled") cancellation.Cancel();
        if (end == "left") _stage.Game.Await(Scenes.UnloadAsync("Menu")!);
        if (end == "paused") _stage.Game.Sleep(10);
        else _stage.Game.Step(2);
        Assert.Equal((60, 2), (player.Wallet.GetCurrency("soft"), player.Collections.GetWeaponCardCount("Iceman")));
        _stage.Game.Await(flights);
        Assert.Equal((60, 2), (player.Wallet.GetCurrency("soft"), player.Collections.GetWeaponCardCount("Iceman")));
    }

    [Fact]
    public void Rewards_that_the_player_has_are_only_shown()
    {
        var flights = _stage.Shell.PlayRewardFlightVisualsAsync([new Reward(RewardKind.Currency, "soft", 50)], Source);
        _stage.Game.RunUntil(() => _stage.DeltaTexts.Any(), 5);
        _stage.Game.Await(flights);
        Assert.Equal((10, "10"), (_stage.Wallet.GetCurrency("soft"), _stage.Counter("soft")));
    }

    [Fact]
    public void The_footer_waits_for_the_last_of_several_flights()
    {
        Reward[] rewards = [new(RewardKind.Currency, "soft", 50)];
        var first = _stage.Shell.PlayRewardFlightsAsync(rewards, Source, RewardSource.Event);
        _stage.Game.Step(60);
        var second = _stage.Shell.PlayRewardFlightsAsync(rewards, Source, RewardSource.Event);
        _stage.Game.Await(first);
        Assert.False(_stage.IsFooterUsable);
        _stage.Game.Await(second);
        Assert.Equal((110, true), (_stage.Wallet.GetCurrency("soft"), _stage.IsFooterUsable));
    }

    [Fact]
    public void Rewards_that_land_quickly_add_up()
    {
        _ = _stage.Shell.PlayRewardFlightsAsync([new Reward(RewardKind.Currency, "soft", 50)], Source, RewardSource.Event);
        _stage.Game.Step(20);
        _ = _stage.Shell.PlayRewardFlightsAsync([new Reward(RewardKind.Currency, "soft", 30)], Source, RewardSource.Event);
        _stage.Game.RunUntil(() => _stage.DeltaTexts.Any(), 5);
        _stage.Game.Step(40);
        Assert.Equal(["+80"], _stage.DeltaTexts);
    }

    /// <summary>A tab does not say by itself what has come.</summary>
    [Fact]
    public void Each_kind_of_reward_has_a_number_of_its_own_over_a_tab()
    {
        Reward[] rewards = [new(RewardKind.Currency, "training_ticket", 3), new(RewardKind.Currency, "talent_token", 2)];
        _ = _stage.Shell.PlayRewardFlightsAsync(rewards, Source, RewardSource.Event);
        _stage.Game.RunUntil(() => _stage.DeltaTexts.Any(), 5);
        _stage.Game.Step(40);
        var numbers = OnScreen.All<RewardDeltaTextView>();
        Assert.Equal(
            ["+2 icons/currency-talent_token", "+3 icons/currency-training_ticket"],
            numbers.Select(static number => string.Join(' ', [number.valueText.Text, .. OnScreen.Drawings(number.Object)])).Order());
        Assert.InRange(MathF.Abs(numbers[0].Transform.LocalPosition.Y - numbers[1].Transform.LocalPosition.Y), 90f, 110f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_popup_can_be_left_while_rewards_fly(bool byKey)
    {
        var popup = _stage.Open<Quests>();
        var flights = _stage.Shell.PlayRewardFlightsAsync([new Reward(RewardKind.Currency, "soft", 50)], Source, RewardSource.Event);
        _stage.Game.Step(30);
        if (byKey) _stage.Game.Key(Key.Escape);
        else _stage.ClickBeside();
        _stage.Game.Step(20);
        Assert.Equal((true, false), (popup.IsCompleted, flights.IsCompleted));
        _stage.Game.Await(flights);
        Assert.Equal("60", _stage.Counter("soft"));
    }

    [Fact]
    public void A_window_may_wait_for_the_rewards_of_a_battle()
    {
        _stage.Game.Resolve<PendingMenuRewardFlightService>().SetPendingRewards([new Reward(RewardKind.Currency, "soft", 50)]);
        var opening = _stage.Shell.OpenAfterPendingMenuRewardFlightsAsync<Quests>(_stage.Game.Find<Camp>(), blockerDimmerAlpha: 0.5f);
        _stage.Game.Step(60);
        var shade = _stage.Shell.dimmerController!;
        Assert.Equal((0.5f, false), (shade.canvasGroup!.Alpha, _stage.IsFooterUsable));
        _stage.ClickBeside();
        var window = _stage.Game.Await(opening);
        Assert.Equal((60, false, WindowState.Opened), (_stage.Wallet.GetCurrency("soft"), window.IsCompleted, _stage.Game.Find<Quests>()!.State));
        _stage.Game.Await(_stage.Shell.CloseTopPopupAsync());
        _stage.Game.Step(60);
        Assert.Equal((false, true), (shade.root!.ActiveSelf, _stage.IsFooterUsable));
    }
}
