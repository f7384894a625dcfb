using R3;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.AutoGrind;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Menu.Camp;

/// <summary>Leads to the mine, and shows when its cart is full.</summary>
public sealed class AutoGrindButtonUi : CampButton
{
    private const double ShortestWaitSeconds = 1;

    /// <summary>Keeps the mine closed whatever the player has reached.</summary>
    private readonly bool _forceDisable = false;

    [Inject] private readonly AutoGrindService _autoGrindService = null!;
    [Inject] private readonly MetaStateChangeNotifier _metaStateChangeNotifier = null!;

    private IDisposable? _metaStateChangedSubscription;

    protected override string Caption => IsOpen || _forceDisable
        ? GameLocalization.GetText(LocalizationKeys.Weapons.MINE)
        : GameLocalization.WithParameters(GameLocalization.GetText(LocalizationKeys.Common.COMPLETE_LEVEL0), AutoGrindService.UnlockCompletedLevelCount);

    /// <summary>Shows whether the mine is open and full. Returns the seconds until the next refresh is due.</summary>
    public double RefreshAvailability()
    {
        var isOpen = _autoGrindService.IsFeatureUnlocked && !_forceDisable;
        var mine = isOpen ? _autoGrindService.GetSnapshot() : null;
        var isFull = mine is { CanClaimAccumulated: true, MillisecondsUntilFull: < 1 };
        Show(isOpen, isFull);
        return mine is null || isFull ? ShortestWaitSeconds : Math.Max(ShortestWaitSeconds, mine.MillisecondsUntilNextRewardUpdate / 1000.0);
    }

    protected override void OnEnable()
    {
        _metaStateChangedSubscription = _metaStateChangeNotifier.Changed.Subscribe(_ => RefreshAvailability());
        KeepFreshAsync(ActiveToken).Forget(this);
    }

    protected override void OnDisable() => _metaStateChangedSubscription?.Dispose();

    private async Task KeepFreshAsync(CancellationToken token)
    {
        while (!await Frames.DelayReal(RefreshAvailability(), token).Quietly())
        {
        }
    }
}
