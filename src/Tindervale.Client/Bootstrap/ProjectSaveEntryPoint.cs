using Tindervale.Engine.Services;
using Tindervale.Gameplay.Localization;
using Tindervale.Gameplay.MetaShop;
using Tindervale.Gameplay.Offers;
using Tindervale.Gameplay.Offers.Features;
using Tindervale.Gameplay.Saves;

namespace Tindervale.Client.Bootstrap;

/// <summary>
/// Loads the player's save and brings up what depends on it. The scenes rely on the load having no real wait in it: they
/// begin with what was saved.
/// </summary>
public sealed class ProjectSaveEntryPoint(
    SaveService saveService,
    MetaShopService metaShopService,
    OfferController offerController,
    FiatOfferFeature fiatOfferFeature,
    TalentProgressionOfferService talentProgressionOfferService) : IAsyncStartEntry
{
    public async Task StartAsync(CancellationToken cancellation)
    {
        await saveService.InitializeAsync(cancellation);
        metaShopService.ProcessAppEntry();
        offerController.Initialize();
        fiatOfferFeature.Initialize(offerController);
        talentProgressionOfferService.Initialize(offerController);
        await saveService.ForceSaveAsync(cancellation);
        GameLocalization.Initialize();
    }
}
