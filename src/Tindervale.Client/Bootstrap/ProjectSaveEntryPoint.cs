using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.AutoGrind;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Features;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Meta.TimedGrants;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;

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
    BattlePassService battlePassService,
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
        battlePassService.Initialize();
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
