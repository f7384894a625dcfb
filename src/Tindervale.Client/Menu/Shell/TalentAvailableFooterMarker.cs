/*
 * Decides whether the talents' tab is marked by asking the purchase service if anything in the
 * default talent database can be bought. While the marker is enabled, a purchase, a wallet change
 * or a change of price settings marks that answer stale; other changes of the meta state are
 * ignored.
 */
using R3;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Progression.Talents;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Menu.Shell;

/// <summary>Marks the talents' tab while the player can buy one.</summary>
public sealed class TalentAvailableFooterMarker : FooterMarker
{
    [Inject]
    private readonly TalentPurchaseService _talentPurchaseService = null!;

    [Inject]
    private readonly MetaStateChangeNotifier _metaStateChangeNotifier = null!;

    private TalentDatabaseData? _database;
    private IDisposable? _metaStateChangedSubscription;

    protected override string DefaultTabId => FooterController.TalentTabId;

    /// <summary>
    /// The database is loaded at the first question and kept in the field for later ones.
    /// </summary>
    protected override bool HasSomethingWaiting() =>
        _talentPurchaseService.CanPurchaseAny(_database ??= TalentDatabaseData.LoadDefault());

    protected override void OnEnable()
    {
        base.OnEnable();
        _talentPurchaseService.Purchased += MarkStale;
        _metaStateChangedSubscription = _metaStateChangeNotifier.Changed.Subscribe(changes =>
        {
            if (changes.WalletChanged || changes.PriceSettingsChanged) MarkStale();
        });
    }

    protected override void OnDisable()
    {
        _talentPurchaseService.Purchased -= MarkStale;
        _metaStateChangedSubscription?.Dispose();
    }
}
