using Tindervale.Engine.Services;
using Tindervale.Gameplay.AutoGrind;
using Tindervale.Gameplay.Localization;
using Tindervale.Gameplay.MetaShop;
using Tindervale.Gameplay.Offers;
using Tindervale.Gameplay.Offers.Features;
using Tindervale.Gameplay.Player;
using Tindervale.Gameplay.Quests;
using Tindervale.Gameplay.Rewards;
using Tindervale.Gameplay.RunProgress;
using Tindervale.Gameplay.Saves;
using Tindervale.Gameplay.TimedGrants;

namespace Tindervale.Client.Bootstrap;

/// <summary>
/// Loads the player's save and brings up what depends on it. The scenes rely on the load having no real wait in it: they
/// begin with what was saved.
/// </summary>
public sealed class ProjectSaveEntryPoint(
    SaveService saveService,
    ProjectSaveState projectSaveState,
    RewardService rewardService,
    PendingMenuRewardFlightService pendingMenuRewardFlightService,
    QuestController questController,
    MetaShopService metaShopService,
    OfferController offerController,
    FiatOfferFeature fiatOfferFeature,
    TalentProgressionOfferService talentProgressionOfferService,
    TimedCurrencyGrantService timedCurrencyGrantService,
    AutoGrindService autoGrindService) : IAsyncStartEntry
{
    public async Task StartAsync(CancellationToken cancellation)
    {
        await saveService.InitializeAsync(cancellation);
        questController.Initialize();
        pendingMenuRewardFlightService.GrantUnpaid(rewardService);
        RefundRunThatNeverBegan();
        metaShopService.ProcessAppEntry();
        offerController.Initialize();
        fiatOfferFeature.Initialize(offerController);
        talentProgressionOfferService.Initialize(offerController);

        // Not awaited: the rest must start also on a disk that cannot be written.
        saveService.RequestForceSave();
        timedCurrencyGrantService.Initialize();
        autoGrindService.Initialize();
        GameLocalization.Initialize();
    }

    private void RefundRunThatNeverBegan()
    {
        if (projectSaveState.PendingEntryPrice is { Amount: > 0 } price && !FileStore.Exists(RunProgressSaveService.FileName))
            rewardService.Apply([price], RewardSource.Event);
        projectSaveState.PendingEntryPrice = null;
    }
}
