using Tindervale.Client.Menu;
using Tindervale.Client.NotEnough;
using Tindervale.Client.Tests.Menu;
using Xunit;

namespace Tindervale.Client.Tests.NotEnough;

public sealed class NotEnoughTests : IShopRedirect, IDisposable
{
    private readonly List<string> _redirects = [];
    private readonly MenuStage _menu;
    private TaskCompletionSource _way = new();

    public NotEnoughTests() => _menu = new MenuStage(services: services => services.Offer<IShopRedirect>(this), hasRealWindows: true);

    public void Dispose() => _menu.Dispose();

    [Fact]
    public void Each_opening_lists_its_own_sources()
    {
        Open(new NotEnoughWindowArgs("squad_token_frost"));
        Assert.Equal("Dungeon Mine", Sources());
        Assert.NotNull(_menu.Game.Find<Engine.UI.Button>("GotItButton"));
        _menu.Game.Click("GotItButton");
        _menu.Game.Step(20);
        Open(new NotEnoughWindowArgs("weapon_card", Gameplay.Rewards.RewardKind.WeaponCard, "Iceman"));
        Assert.Equal("Shop Battle", Sources());
        Assert.Null(_menu.Game.Find<Engine.UI.Button>("GotItButton"));
    }

    [Fact]
    public void What_has_no_sources_leaves_the_list_empty()
    {
        Engine.Core.Log.Enabled = true;
        Open(new NotEnoughWindowArgs("sleep"));
        Assert.Equal("", Sources());
        Assert.Contains(_menu.Game.Log, line => line.Text.Contains("no source templates for 'sleep'"));
    }

    [Fact]
    public void The_way_to_the_shop_is_taken_once_at_a_time_and_again_after_a_fall()
    {
        Open(new NotEnoughWindowArgs("soft"));
        _menu.Game.Click("YesButton");
        _menu.Game.Click("YesButton");
        Assert.Equal(["soft"], _redirects);
        _menu.Game.Expect("The shop is closed.");
        _way.SetException(new InvalidOperationException("The shop is closed."));
        _way = new TaskCompletionSource();
        _menu.Game.Step(2);
        _menu.Game.Click("YesButton");
        Assert.Equal(2, _redirects.Count);
    }

    Task IShopRedirect.GoToShopCurrencyAsync(string currencyId, CancellationToken cancellationToken)
    {
        _redirects.Add(currencyId);
        return _way.Task;
    }

    private void Open(NotEnoughWindowArgs args)
    {
        _menu.Game.Await(_menu.Shell.OpenAsync<NotEnoughView>(args));
        _menu.Game.Step(2);
    }

    private string Sources()
    {
        var sources = new List<CurrencySourceItem>();
        _menu.Shell.Object.FindAll(sources);
        return string.Join(' ', sources.Select(source => source.SourceType));
    }
}
