using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Analytics;
using Tindervale.Gameplay.Services.Publisher;

namespace Tindervale.Gameplay.Run.Ads;

/// <summary>
/// Offers to repair the base for an ad when it has lost more than half of its hit points: once for each level number, for
/// good.
/// </summary>
public sealed class RunBaseHpRewardedRestoreController
{
    private const string Place = RewardedAdPlacements.RvBaseHpRestore;
    private const float RestoreOfferMaxHpRatio = 0.5f;

    private readonly IRunHost _runtimeController;
    private readonly ProjectSaveState _projectSaveState;
    private readonly RewardedAdsService _rewardedAdsService;
    private readonly AnalyticsService _analyticsService;
    private readonly SaveService _saveService;
    private readonly Func<int> _getCurrentLevelNumber;

    // The offer is reported once for each time that the base falls below half.
    private bool _hasTrackedOfferForCurrentEligibility;

    public RunBaseHpRewardedRestoreController(
        IRunHost runtimeController, ProjectSaveState projectSaveState, RewardedAdsService rewardedAdsService,
        AnalyticsService analyticsService, SaveService saveService, Func<int> getCurrentLevelNumber)
    {
        ArgumentNullException.ThrowIfNull(runtimeController);
        ArgumentNullException.ThrowIfNull(projectSaveState);
        ArgumentNullException.ThrowIfNull(rewardedAdsService);
        ArgumentNullException.ThrowIfNull(analyticsService);
        ArgumentNullException.ThrowIfNull(saveService);
        ArgumentNullException.ThrowIfNull(getCurrentLevelNumber);
        _runtimeController = runtimeController;
        _projectSaveState = projectSaveState;
        _rewardedAdsService = rewardedAdsService;
        _analyticsService = analyticsService;
        _saveService = saveService;
        _getCurrentLevelNumber = getCurrentLevelNumber;
    }

    /// <summary>Raised after the base was repaired and a save was requested.</summary>
    public event Action? RestoreApplied;

    private int LevelNumber => Math.Max(1, _getCurrentLevelNumber());

    public bool ShouldShowOffer()
    {
        if (IsEligible(LevelNumber)) return true;
        _hasTrackedOfferForCurrentEligibility = false;
        return false;
    }

    public bool IsRewardedAvailable() => ShouldShowOffer() && _rewardedAdsService.IsRewardedPlacementAvailable(Place);

    /// <summary>Reports the offer's impression once, unless the player holds a ticket and so needs no ad.</summary>
    public void TrackOfferShownIfNeeded()
    {
        if (!ShouldShowOffer() || _rewardedAdsService.HasAdSkipTicket || _hasTrackedOfferForCurrentEligibility) return;
        _analyticsService.TrackRewardedOffer(Place);
        _hasTrackedOfferForCurrentEligibility = true;
    }

    public void RequestRestore()
    {
        if (!ShouldShowOffer())
        {
            Log.Warning($"{nameof(RunBaseHpRewardedRestoreController)} rejected restore request because it is not eligible.");
            return;
        }

        var levelNumber = LevelNumber;
        _rewardedAdsService.ShowRewarded(Place, isRewarded =>
        {
            if (isRewarded) TryApplyRewardedRestore(levelNumber);
        });
    }

    /// <summary>Applies the restore, for buttons that have shown the ad themselves.</summary>
    public void HandleRewardedSuccess() => TryApplyRewardedRestore(LevelNumber);

    /// <summary>Lets the offer's impression be reported again. Called at the start and at the end of a run.</summary>
    public void ResetOfferTracking() => _hasTrackedOfferForCurrentEligibility = false;

    private bool IsEligible(int levelNumber)
    {
        if (_runtimeController.Controller is not { } battle) return false;
        if (levelNumber < OstrelKit.gameConfig.rv_base_hp_restore_unlock_level) return false;
        if (_projectSaveState.IsBaseHpRestoreRewardedUsedForLevel(levelNumber)) return false;
        return battle.StartingBaseHp > 0f && battle.RunState.BaseHp > 0f
            && battle.RunState.BaseHp / battle.StartingBaseHp < RestoreOfferMaxHpRatio;
    }

    private void TryApplyRewardedRestore(int levelNumber)
    {
        // An ad takes time: the base may have fallen or recovered meanwhile.
        if (!IsEligible(levelNumber) || _runtimeController.Controller is not { } battle) return;
        if (!battle.HealBase(battle.StartingBaseHp - battle.RunState.BaseHp)) return;
        _projectSaveState.SetBaseHpRestoreRewardedUsedForLevel(levelNumber, used: true);
        _saveService.RequestForceSave();
        _hasTrackedOfferForCurrentEligibility = false;
        RestoreApplied?.Invoke();
    }
}
