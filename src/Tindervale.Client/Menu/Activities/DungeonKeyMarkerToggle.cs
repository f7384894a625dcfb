/*
 * Switches another object on or off, depending on the save being loaded, the wallet holding a
 * dungeon key and an activity being available. Refresh works out all three anew each time; it runs
 * on enabling, once a pending load is done, and after wallet changes that may concern keys.
 */
using R3;
using Tindervale.Client.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Menu.Activities;

/// <summary>Lights a marker while the player holds a key that opens a dungeon.</summary>
public sealed class DungeonKeyMarkerToggle : SceneComponentBase
{
    /// <summary>The marker to show. Must not be the component's own object, which could not reactivate itself.</summary>
    public SceneObject targetObject = null!;

    [Inject] private readonly SaveService _saveService = null!;
    [Inject] private readonly PlayerMetaSaveData _playerMetaSaveData = null!;
    [Inject] private readonly MetaStateChangeNotifier _metaStateChangeNotifier = null!;
    [Inject] private readonly MetaGameActivityManager _activityManager = null!;

    private IDisposable? _metaStateChangedSubscription;

    /// <summary>
    /// The order matters: until the save is loaded, the wallet is not read and the marker stays
    /// off.
    /// </summary>
    private bool CanUseKey => _saveService.IsLoaded
        && GameConstants.CurrencyIds.DungeonKeys.Any(key => _playerMetaSaveData.Wallet.GetCurrency(key) > 0)
        && _activityManager.ActivityControllers.Any(activity => activity.IsAvailable());

    protected override void ValidateDependencies() => Require(targetObject != Object, "targetObject must be another object.");

    protected override void OnEnable()
    {
        _metaStateChangedSubscription = _metaStateChangeNotifier.Changed.Subscribe(HandleMetaStateChanged);
        // Makes up for changes missed while disabled, and hides the marker if the save is still
        // loading.
        Refresh();
        if (!_saveService.IsLoaded) RefreshWhenSaveIsLoadedAsync().Forget(this);
    }

    protected override void OnDisable() => _metaStateChangedSubscription?.Dispose();

    private void Refresh() => targetObject.SetActive(CanUseKey);

    private async Task RefreshWhenSaveIsLoadedAsync()
    {
        // The wait runs under ActiveToken, and Refresh follows only if it comes back false.
        if (!await Frames.Until(() => _saveService.IsLoaded, ActiveToken).Quietly()) Refresh();
    }

    private void HandleMetaStateChanged(MetaStateChangeSet changes)
    {
        if (!changes.WalletChanged) return;
        // A wallet change that names no currency could concern any of them, so it counts as a
        // change of keys.
        if (changes.CurrencyIds.Count == 0 || GameConstants.CurrencyIds.DungeonKeys.Any(changes.HasWalletCurrency)) Refresh();
    }
}
