using R3;
using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Save.Player;

/// <summary>
/// The one stream on which changes of the player's meta state are published. Between <see cref="BeginBatch"/> and the
/// matching <see cref="EndBatch"/> they are gathered, so that a list of rewards refreshes every screen once.
/// </summary>
public sealed class MetaStateChangeNotifier : IDisposable
{
    private readonly Subject<MetaStateChangeSet> _changed = new();
    private readonly HashSet<string> _currencyIds = new(StringComparer.Ordinal);
    private readonly HashSet<string> _weaponIds = new(StringComparer.Ordinal);
    private bool _priceSettingsChanged;
    private int _batchDepth;

    public Observable<MetaStateChangeSet> Changed => _changed;

    public void BeginBatch() => _batchDepth++;

    public void EndBatch()
    {
        if (_batchDepth < 1)
        {
            Log.Warning("MetaStateChangeNotifier.EndBatch called without matching BeginBatch.");
            return;
        }

        _batchDepth--;
        PublishUnlessInBatch();
    }

    public void NotifyWalletChanged(string? currencyId)
    {
        if (string.IsNullOrWhiteSpace(currencyId)) return;
        _currencyIds.Add(currencyId);
        PublishUnlessInBatch();
    }

    public void NotifyCollectionsChanged(string? weaponId)
    {
        if (string.IsNullOrWhiteSpace(weaponId)) return;
        _weaponIds.Add(weaponId);
        PublishUnlessInBatch();
    }

    public void NotifyPriceSettingsChanged()
    {
        _priceSettingsChanged = true;
        PublishUnlessInBatch();
    }

    public void Dispose()
    {
        _currencyIds.Clear();
        _weaponIds.Clear();
        _changed.Dispose();
    }

    private void PublishUnlessInBatch()
    {
        if (_batchDepth > 0 || (_currencyIds.Count == 0 && _weaponIds.Count == 0 && !_priceSettingsChanged)) return;
        var changes = new MetaStateChangeSet(
            _currencyIds.Count > 0, _currencyIds, _weaponIds.Count > 0, _weaponIds, _priceSettingsChanged);

        // Cleared first: a subscriber may change the state again and so publish the next set from within.
        _currencyIds.Clear();
        _weaponIds.Clear();
        _priceSettingsChanged = false;
        _changed.OnNext(changes);
    }
}
