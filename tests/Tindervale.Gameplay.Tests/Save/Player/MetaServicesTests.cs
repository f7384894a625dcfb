/*
 * Checks the services that change the player's wallet, prices and weapon collection, and the
 * notifier through which they announce it. Services write to the save data and tell
 * MetaStateChangeNotifier, which publishes a MetaStateChangeSet at once or, inside a batch, when
 * the outermost batch ends. The constructor subscribes before any test acts, so _changes holds
 * each published set in order. Many assertions therefore count the sets, to prove that calls
 * without effect stay silent.
 */
using R3;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Gameplay.Tests.Save.Player;

public sealed class MetaServicesTests : IDisposable
{
    private readonly LogRecorder _log = new();
    private readonly MetaStateChangeNotifier _notifier = new();
    private readonly List<MetaStateChangeSet> _changes = [];
    private readonly PlayerMetaSaveData _player = new();

    public MetaServicesTests() => _notifier.Changed.Subscribe(_changes.Add);

    public void Dispose()
    {
        _notifier.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void A_batch_is_announced_once_at_its_outermost_end()
    {
        _notifier.BeginBatch();
        _notifier.BeginBatch();
        // The repeated "soft" is merged and the empty id dropped, which leaves soft and hard in
        // the order of their first notice.
        foreach (var id in new[] { "soft", "soft", "hard", "" }) _notifier.NotifyWalletChanged(id);
        _notifier.NotifyCollectionsChanged("TheBoy");
        _notifier.EndBatch();
        // The inner end closes only one of two levels, so nothing may be published yet.
        Assert.Empty(_changes);
        _notifier.EndBatch();

        var change = Assert.Single(_changes);
        Assert.Equal(["soft", "hard"], change.CurrencyIds);
        Assert.True(change is { WalletChanged: true, CollectionsChanged: true, PriceSettingsChanged: false });
        // Weapon ids are compared without regard to case, currency ids with it.
        Assert.True(change.HasChangedWeapon("theboy"));
        Assert.False(change.HasWalletCurrency("SOFT"));

        // An empty batch publishes nothing, and an end without a beginning is logged instead of
        // thrown.
        _notifier.BeginBatch();
        _notifier.EndBatch();
        _notifier.EndBatch();
        Assert.Single(_changes);
        Assert.Equal(["MetaStateChangeNotifier.EndBatch called without matching BeginBatch."], _log.Texts);
    }

    [Fact]
    public void A_subscriber_may_change_the_state_again()
    {
        using var subscription = _notifier.Changed.Subscribe(change =>
        {
            // The condition ends the recursion: the second set has no wallet change, so the
            // handler does not notify again. Both sets must arrive separately and in order.
            if (change.WalletChanged) _notifier.NotifyPriceSettingsChanged();
        });
        _notifier.NotifyWalletChanged("soft");

        Assert.Equal([(true, false), (false, true)], _changes.Select(change => (change.WalletChanged, change.PriceSettingsChanged)));
    }

    [Fact]
    public void Money_is_announced_and_reported_when_it_moves()
    {
        var reports = new List<(string, long, long, string?, bool)>();
        var wallet = new WalletDomainService(_player.Wallet, _notifier, (id, amount, before, place, isIncome) =>
        {
            reports.Add((id, amount, before, place, isIncome));
            // A failing report must not undo or interrupt the payment. It is only logged, and the
            // wallet goes on to return true and announce the change.
            throw new InvalidOperationException("offline");
        });

        wallet.AddCurrency("soft", 0, "shop");
        wallet.AddCurrency("soft", 50, "shop");
        Assert.False(wallet.TrySpendCurrency("soft", 60, "talent"));
        Assert.True(wallet.TrySpendCurrency("soft", 50, "talent"));

        // The third value is the balance before the move, so the spending shows 50 and not 0.
        // Adding 0 and the refused 60 leave neither a report nor a change.
        Assert.Equal([("soft", 50, 0, "shop", true), ("soft", 50, 50, "talent", false)], reports);
        Assert.Equal(2, _changes.Count);
        Assert.Equal(0, wallet.GetCurrency("soft"));
        Assert.Equal("Currency transaction analytics failed: offline", _log.Texts.First());
    }

    [Fact]
    public void Only_prices_outside_of_battles_can_be_free()
    {
        var isFree = true;
        var resolver = new MetaPriceResolver(() => isFree);
        var cost = new Reward(RewardKind.Currency, "soft", 120);

        Assert.Equal(0, Assert.Single(resolver.ResolveCosts([cost], EconomyPriceScope.NonBattle)).Amount);
        // The cost still says 120, so resolving returns a new reward and leaves the given one
        // alone. In-app purchases keep their price while the free switch is on, and a negative
        // amount becomes 0.
        Assert.Equal((120, 120, 0), (cost.Amount, resolver.ResolveAmount(120, EconomyPriceScope.Iap), resolver.ResolveAmount(-5, EconomyPriceScope.Battle)));
        // The resolver asks the callback at each call, so the switch takes effect without a new
        // resolver.
        isFree = false;
        Assert.Equal(120, resolver.ResolveAmount(120, EconomyPriceScope.NonBattle));
    }

    [Fact]
    public void Free_prices_need_the_developer_ui()
    {
        using var folder = new SaveFolder();
        var settings = new NonBattlePriceDebugSettings(_notifier, () => true);
        // The setting is already off, so this announces nothing and only the next line counts as a
        // change.
        settings.FreeNonBattlePrices = false;
        settings.FreeNonBattlePrices = true;

        Assert.True(Assert.Single(_changes).PriceSettingsChanged);
        // After the reset a new instance still finds the setting on, so it was stored. With the
        // second callback answering false the same stored value reads as off.
        Preferences.Reset();
        Assert.True(new NonBattlePriceDebugSettings(null, () => true).FreeNonBattlePrices);
        Assert.False(new NonBattlePriceDebugSettings(null, () => false).FreeNonBattlePrices);
    }

    [Fact]
    public void Changes_of_the_collection_are_announced_when_they_are_real()
    {
        var project = new ProjectSaveState();
        var service = new CollectionsDomainService(_player.Collections, _notifier, project);

        // Experience creates a record for the weapon but does not unlock it, and a locked weapon
        // cannot buy a mastery.
        service.AddWeaponXp("Sniper", 5);
        Assert.False(service.IsWeaponUnlocked("Sniper"));
        Assert.False(service.TryPurchaseWeaponMastery("Sniper", "a"));
        service.UnlockWeapon("sniper");
        service.UnlockWeapon("sniper");
        Assert.True(service.TryPurchaseWeaponMastery("Sniper", " a "));
        Assert.True(service.IsWeaponMasteryPurchased("Sniper", "a "));
        Assert.True(service.TrySetWeaponLevel("Sniper", -2));
        // This lowers the current experience from 5 to 2, while the total keeps the 5 once earned.
        Assert.True(service.TrySetWeaponXp("Sniper", 2));
        service.AddWeaponCards("Sniper", 3);
        Assert.False(service.TrySpendWeaponCards("Sniper", 4));
        Assert.True(service.TrySpendWeaponCards("Sniper", 3));
        service.AddWeaponCards(" ", 3);

        Assert.Equal((2, 5, 0), (service.GetWeaponState("Sniper")!.Xp, service.GetWeaponState("Sniper")!.TotalXp, service.GetWeaponCardCount("Sniper")));
        // Unlocking also registers the weapon for the shop, once, and in the spelling of the
        // unlock call.
        Assert.Equal(["sniper"], project.NewWeaponShopWeaponIds);
        // The six are the added experience, the first unlock, the mastery, the set experience, and
        // the cards added and spent. Setting the level to -2 returns true but announces nothing.
        Assert.Equal(6, _changes.Count);
        Assert.True(service.RemoveWeaponState("SNIPER"));
        Assert.Empty(_player.Collections.Weapons);
    }
}
