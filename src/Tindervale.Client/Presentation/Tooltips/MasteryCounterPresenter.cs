/*
 * Keeps one pooled counter for each weapon instance and makes it follow that weapon's anchor.
 * SetAttachedValue creates, updates or removes a counter; SyncAttachedAnchors looks the anchors up
 * again after a move, and Tick copies their positions in between. The counters live under a common
 * root rather than under the weapons, so their positions have to be copied. A counter whose anchor
 * is gone is only hidden and keeps its entry until its charges run out or Clear is called.
 */
using Tindervale.Client.Core.Pooling;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Tooltips;

/// <summary>Keeps a small counter over each weapon that has collected charges, wherever the weapon goes.</summary>
public sealed class MasteryCounterPresenter
{
    private readonly MasteryCounterPresentationSettings _settings;
    private readonly Transform _root;
    private readonly GameplayVisualPool _visualPool;
    /// <summary>
    /// The key is the runtime id of the weapon instance, not the id of its kind, so two equal
    /// weapons have a counter each. Case matters.
    /// </summary>
    private readonly Dictionary<string, CounterViewState> _viewsByWeaponId = new(StringComparer.Ordinal);

    public MasteryCounterPresenter(MasteryCounterPresentationSettings settings, Transform root, GameplayVisualPool visualPool)
    {
        ArgumentNullException.ThrowIfNull(settings);
        ArgumentNullException.ThrowIfNull(root);
        ArgumentNullException.ThrowIfNull(visualPool);
        if (!settings.prefab.IsAlive()) throw new InvalidOperationException("MasteryCounterPresenter requires prefab.");
        _settings = settings;
        _root = root;
        _visualPool = visualPool;
    }

    /// <summary>Shows a weapon's charges at its anchor; without charges or an anchor the counter is removed.</summary>
    public void SetAttachedValue(string? weaponRuntimeId, int value, Transform? parent, string? weaponId, bool isAtMaximum)
    {
        if (string.IsNullOrEmpty(weaponRuntimeId)) return;
        _viewsByWeaponId.TryGetValue(weaponRuntimeId, out var counter);
        // Zero, a negative value and a dead anchor all mean removal; if there was no counter,
        // nothing happens.
        if (value < 1 || !parent.IsAlive())
        {
            if (counter is null) return;
            _viewsByWeaponId.Remove(weaponRuntimeId);
            Release(counter);
            return;
        }

        // A view destroyed from outside is replaced under the same key. The prefab is chosen only
        // here, while the colour is looked up at every update.
        if (counter is null || !counter.View.IsAlive())
        {
            counter = new CounterViewState(_visualPool.Get<ChargeCounterView>(_settings.GetPrefab(weaponId), _root));
            _viewsByWeaponId[weaponRuntimeId] = counter;
        }

        counter.Anchor = parent;
        BringToFront(counter.View);
        counter.View.Show(value, _settings.GetColor(weaponId), parent.Position, isAtMaximum);
    }

    /// <summary>Resolves the anchors again after weapons were moved. Counters without one are hidden.</summary>
    public void SyncAttachedAnchors(Func<string, Transform?> resolveAnchor)
    {
        ArgumentNullException.ThrowIfNull(resolveAnchor);
        foreach (var (weaponRuntimeId, counter) in _viewsByWeaponId)
        {
            // Changes the entry's object and not the dictionary, which is why it is allowed during
            // the enumeration.
            counter.Anchor = resolveAnchor(weaponRuntimeId);
            if (!counter.View.IsAlive()) continue;
            if (!counter.Anchor.IsAlive())
            {
                // The entry stays, so a later call that finds an anchor can show the counter again
                // with its old value.
                counter.View.Object.SetActive(false);
                continue;
            }

            BringToFront(counter.View);
            counter.View.Transform.Position = counter.Anchor.Position;
        }
    }

    public void PlayBounce(string? weaponRuntimeId)
    {
        if (weaponRuntimeId is not null && _viewsByWeaponId.TryGetValue(weaponRuntimeId, out var counter) && counter.View.IsAlive())
            counter.View.PlayBounce();
    }

    /// <summary>
    /// Follows the anchors and hides counters that have lost theirs, but does not show a hidden one
    /// again: that takes SetAttachedValue or SyncAttachedAnchors.
    /// </summary>
    public void Tick()
    {
        foreach (var (_, counter) in _viewsByWeaponId)
        {
            if (!counter.View.IsAlive()) continue;
            if (counter.Anchor.IsAlive()) counter.View.Transform.Position = counter.Anchor.Position;
            else counter.View.Object.SetActive(false);
        }
    }

    public void Clear()
    {
        foreach (var (_, counter) in _viewsByWeaponId) Release(counter);
        _viewsByWeaponId.Clear();
    }

    /// <summary>
    /// Activates the view as well as raising it, which is what brings back a counter hidden
    /// earlier.
    /// </summary>
    private void BringToFront(ChargeCounterView view)
    {
        view.Object.SetActive(true);
        view.Transform.SetParent(_root);
        view.Transform.SetLast();
    }

    private void Release(CounterViewState counter)
    {
        if (counter.View.IsAlive()) _visualPool.Release(counter.View.Object);
    }

    /// <summary>
    /// Pairs a view, fixed for the life of the entry, with the anchor it follows at the moment.
    /// </summary>
    private sealed class CounterViewState(ChargeCounterView view)
    {
        public ChargeCounterView View { get; } = view;

        public Transform? Anchor { get; set; }
    }
}
