/*
 * Builds a player in memory with real services and records what they announce. Wallet, Collections
 * and Rewards work on the same Save and Project and share one notifier, so what Rewards grants can
 * be read through the others. Changes collects each announced change set and Transactions each
 * wallet movement. Dispose ends the notifier.
 */
using R3;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Tests.Meta.Rewards;

/// <summary>A new player with the services through which he gains and pays.</summary>
public sealed class TestPlayer : IDisposable
{
    private readonly MetaStateChangeNotifier _notifier = new();

    public TestPlayer(params WeaponDefinitionData[] weapons)
    {
        // The subscription comes first so that no change made through the services is missed. The
        // property initializers have run by now, so the list exists.
        _notifier.Changed.Subscribe(Changes.Add);
        Database = new WeaponDatabaseSO { weapons = [.. weapons.Select(weapon => new WeaponConfigSO { definition = weapon })] };
        // Only the id, amount and place of a movement are kept; the tests need no more.
        Wallet = new WalletDomainService(Save.Wallet, _notifier, (id, amount, _, place, _) => Transactions.Add((id, amount, place)));
        Collections = new CollectionsDomainService(Save.Collections, _notifier, Project);
        // The resolver gets a function and not the value, so a test can set IsFree after the
        // services are built.
        Prices = new MetaPriceResolver(() => IsFree);
        Rewards = new RewardService(Save, Wallet, _notifier, Database, Prices, Project);
    }

    public PlayerMetaSaveData Save { get; } = new();

    public ProjectSaveState Project { get; } = new();

    public WeaponDatabaseSO Database { get; }

    public WalletDomainService Wallet { get; }

    public CollectionsDomainService Collections { get; }

    public MetaPriceResolver Prices { get; }

    public RewardService Rewards { get; }

    /// <summary>Makes all prices outside of battles 0.</summary>
    public bool IsFree { get; set; }

    public List<MetaStateChangeSet> Changes { get; } = [];

    public List<(string Id, long Amount, string? Place)> Transactions { get; } = [];

    public static Reward Coins(string id, int amount) => new(RewardKind.Currency, id, amount);

    public static WeaponDefinitionData Weapon(string id, WeaponDamageType type = WeaponDamageType.Physical, bool isHidden = false) =>
        new() { weaponId = id, damageType = type, hideInCollection = isHidden, tiers = [new WeaponTierData { tier = 1 }] };

    /// <summary>
    /// This also leaves a transaction with the place "test", so a test that gives first should look
    /// at the last entry.
    /// </summary>
    public void Give(string currencyId, int amount) => Wallet.AddCurrency(currencyId, amount, "test");

    public int Has(string currencyId) => Wallet.GetCurrency(currencyId);

    public void Dispose() => _notifier.Dispose();
}
