/*
 * Sets up a headless host, a loaded game and the services around timed currency grants, so that
 * components can be tested as they run in a scene. The constructor wires the services by hand and
 * puts them into a container; Add then injects them into a component and steps the host once. All
 * services share the save data of Game and one notifier, so a change made by a component shows in
 * Wallet. Dispose must run after each test to end the host and the container.
 */
using Autofac;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Meta.TimedGrants;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Tests.Save;

namespace Tindervale.Gameplay.Tests.Meta.TimedGrants;

/// <summary>A running game with the services that time drives, but without energy.</summary>
public sealed class TestMeta : IDisposable
{
    private readonly ILifetimeScope _scope;

    public TestMeta()
    {
        Host = new HeadlessHost(new EmptyGame());
        Game = GameStart.Loaded();
        var notifier = new MetaStateChangeNotifier();
        DateTime = new DateTimeService(Game.Project, () => { });
        Wallet = new WalletDomainService(Game.Player.Wallet, notifier);
        Rewards = new RewardService(Game.Player, Wallet, notifier);
        Grants = new TimedCurrencyGrantService(Game.Project, DateTime, Rewards, Wallet, notifier, Game.Saves);
        Grants.Initialize();
        // The player holds 25 energy at this point, and spending it lets Energy begin at 0. It
        // comes after Initialize, so the grants have already been set up when the balance falls.
        Wallet.TrySpendCurrency(GameConstants.CurrencyIds.Energy, 25, "test");

        var services = new ContainerBuilder();
        // The array is typed as object, so AsSelf is what registers each service under its real
        // class. A component can ask for these five classes, but not for an interface of theirs.
        foreach (var service in (object[])[DateTime, Wallet, Rewards, Grants, Game.Saves]) services.RegisterInstance(service).AsSelf();
        _scope = services.Build();
    }

    public HeadlessHost Host { get; }

    public GameStart Game { get; }

    public DateTimeService DateTime { get; }

    public WalletDomainService Wallet { get; }

    public RewardService Rewards { get; }

    public TimedCurrencyGrantService Grants { get; }

    public int Energy => Wallet.GetCurrency(GameConstants.CurrencyIds.Energy);

    /// <summary>Puts a component into the scene and lets it start.</summary>
    public T Add<T>(Action<T>? configure = null) where T : Component, new()
    {
        var item = new SceneObject(typeof(T).Name);
        var component = item.Add(configure);
        _scope.InjectTree(item);
        Scenes.Boot.Add(item);
        Host.Step();
        return component;
    }

    public void Dispose()
    {
        // The host goes first, as its scene objects may still use services from the container.
        Host.Dispose();
        _scope.Dispose();
    }
}
