using Tindervale.Client.Hud;
using Tindervale.Client.Run.Checkpoint;
using Tindervale.Client.Run.Ending;
using Tindervale.Client.Run.Hud;
using Tindervale.Client.Run.Perks;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Run.Ads;
using Tindervale.Gameplay.Run.Analytics;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.Run.Loop;

/// <summary>What the buttons of the HUD and its windows do. Clicks are reported to analytics before they take effect.</summary>
internal sealed class GameplayHudButtons(
    Func<GameplayRun?> getRun, AnalyticsService analytics, RunAnalyticsResolver analyticsResolver, RewardedAdsService rewardedAds,
    GameplaySettingsWindowController settings, RunPerkResolutionController perks, RunProgressFlowController progress,
    RunReviveFlowController revive, RunResultFlowController result, RunInterstitialFlowController interstitials, Action returnToMenu)
{
    /// <summary>The screen by which clicks in the battle are reported.</summary>
    public const string GameplayScreen = "Gameplay";

    private const string ResultScreen = "Result";
    private const string ReviveScreen = "Revive";
    private const string ChoosePerksScreen = "ChoosePerks";

    public GameplayHudCallbacks CreateCallbacks() => new()
    {
        OnStartBattleClicked = () => getRun()?.HandleStartBattleClicked(),
        OnReturnToMenuClicked = Tracked(GameplayScreen, "open_settings", settings.Open),
        OnRerollClicked = () => getRun()?.HandleRerollShopClicked(),
        OnAdsRerollClicked = () => getRun()?.HandleAdsRerollShopClicked(),
        OnReviveAgreeClicked = Tracked(ReviveScreen, "revive_rewarded", revive.HandleReviveAgreeClicked),
        OnReviveCancelClicked = Tracked(ReviveScreen, "decline_revive", revive.HandleReviveCancelClicked),
        OnPerkChoiceSelected = HandlePerkChoiceSelected,
        OnPerkChoiceRerollRequested = Tracked(ChoosePerksScreen, "reroll", perks.HandleChoiceRerolled),
        OnPerkChoiceClaimAllRequested = Tracked(ChoosePerksScreen, "claim_all_rewarded", perks.HandleChoiceClaimAllRequested),
        OnOwnedPerksClicked = Tracked(GameplayScreen, "open_owned_perks", perks.HandleOwnedPerksClicked),
        OnOwnedPerksCloseRequested = perks.HandleOwnedPerksCloseRequested,
        OnOwnedPerksUpgradeRequested = Tracked("OwnedPerks", "upgrade_rewarded", HandleOwnedPerksUpgradeRequested),
        OnResultRewardClaimClicked = HandleResultRewardClaimClicked,
        OnResultRewardClaimX2Clicked = HandleResultRewardClaimX2Clicked,
        OnResultHomeClicked = HandleResultHomeClicked,
        OnResultAdsClaimClicked = HandleResultAdsClaimClicked,
        HasFreePerkChoiceReroll = perks.HasFreePerkChoiceReroll,
    };

    private Action Tracked(string screen, string element, Action act) => () =>
    {
        analytics.TrackClick(screen, element);
        act();
    };

    private void HandlePerkChoiceSelected(string entryId)
    {
        analytics.TrackClick(ChoosePerksScreen, "select_perk");
        perks.HandleChoiceSelected(entryId);
    }

    private void HandleOwnedPerksUpgradeRequested()
    {
        perks.HandleOwnedPerksUpgradeRequested();
        progress.SavePendingOwnedPerksUpgrades();
    }

    private void HandleResultRewardClaimClicked()
    {
        analytics.TrackClick(ResultScreen, "claim_reward");
        Log.Info("[TVL_INTERSTITIAL] Result reward claim clicked. Routing through level finish interstitial flow.");
        interstitials.HandleResultScreenClosed(() => ClaimResultRewardsAndReturnToMenu(1));
    }

    private void HandleResultRewardClaimX2Clicked()
    {
        if (result.HasPendingResultRewards) ClaimForAd("claim_reward_x2_rewarded", 2);
        else HandleResultRewardClaimClicked();
    }

    private void HandleResultAdsClaimClicked()
    {
        if (result.HasPendingResultRewards) ClaimForAd("claim_reward_rewarded", 1);
        else HandleResultHomeClicked();
    }

    private void HandleResultHomeClicked()
    {
        analytics.TrackClick(ResultScreen, "return_to_menu");
        interstitials.HandleResultScreenClosed(returnToMenu);
    }

    /// <summary>Shows an ad and claims the result if it is rewarded; otherwise the window stays open.</summary>
    private void ClaimForAd(string element, int multiplier)
    {
        analytics.TrackClick(ResultScreen, element);
        rewardedAds.ShowRewarded(analyticsResolver.ResolveResultRewardX2Placement(), isRewarded =>
        {
            if (isRewarded) ClaimResultRewardsAndReturnToMenu(multiplier);
        });
    }

    private void ClaimResultRewardsAndReturnToMenu(int multiplier)
    {
        result.TryClaimPendingRewards(multiplier);
        returnToMenu();
    }
}
