/*
 * Wires an OfferController by hand from its services, without a menu or a container, and exposes
 * the parts that tests change or inspect. The order in the constructor counts: saves are
 * initialised and the config filled before the controller is built, and popup handlers are
 * registered before it is initialised. Whoever creates this object also disposes Controller.
 */
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Meta.UserMeta;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Tests.Menu.Offers;

/// <summary>Running offers for a new player, each with one product of its own name. To be made within a host.</summary>
internal sealed class OfferServices
{
    /// <summary>
    /// Without a handler no popup is registered, which suits a test whose subject registers or
    /// opens its own.
    /// </summary>
    public OfferServices(string[] offerIds, IOfferPopupHandler? popup = null)
    {
        var time = new DateTimeService(Project, () => { });
        var notifier = new MetaStateChangeNotifier();
        var saves = new SaveService(
            new SaveRepository(Player, Project), new FileSaveStorage(), new JsonSaveSerializer(), new SaveMigrationService(new WeaponDatabaseSO()),
            new LegacyPreferenceSaveMigration(), new SaveValidator(), new DefaultSaveFactory(), new UserMetaService(time, "1.0"));
        saves.InitializeAsync().GetAwaiter().GetResult();
        // Each id gets a single product of the same id and runs for one hour once hot.
        Config.offers = [.. offerIds.Select(id => new OfferConfigData
        {
            id = id, hotDurationHours = 1f, products = [new OfferProductData { productId = id }],
        })];
        Controller = new OfferController(
            Config, Project, time, new ProjectSaveOfferPlayerLevelProvider(Project), Registrations,
            new RewardService(Player, new WalletDomainService(Player.Wallet, notifier), notifier), saves);
        foreach (var id in offerIds)
        {
            if (popup is not null) Registrations.Popups.Register(id, popup);
        }

        Controller.Initialize();
    }

    /// <summary>
    /// The initialisers of these properties run before the constructor body, which is why it can
    /// already pass them to the services.
    /// </summary>
    public PlayerMetaSaveData Player { get; } = new();

    public ProjectSaveState Project { get; } = new();

    public OffersConfigSO Config { get; } = new();

    public OfferRegistrationContext Registrations { get; } = new();

    public OfferController Controller { get; }
}
