using Tindervale.Client.UI.Windows;
using Tindervale.Gameplay.Core.Timing;

namespace Tindervale.Client.Run.Shell;

/// <summary>
/// Blocks the backpack and stops the game for open windows. Each holds a lease; of several windows of one kind the last to
/// close ends it.
/// </summary>
public sealed class GameplayWindowPolicyBridge : IDisposable
{
    private readonly GameplayModalBlocker _modalBlocker;
    private readonly TimeManager _timeManager;
    private readonly List<PolicyLease> _leases = [];

    // The owner tokens under which the time scale overrides were pushed.
    private readonly Dictionary<GameplayModalType, object> _timeScaleOwners = [];
    private bool _isDisposed;

    public GameplayWindowPolicyBridge(GameplayModalBlocker modalBlocker, TimeManager timeManager)
    {
        ArgumentNullException.ThrowIfNull(modalBlocker);
        ArgumentNullException.ThrowIfNull(timeManager);
        _modalBlocker = modalBlocker;
        _timeManager = timeManager;
    }

    /// <summary>Raised after a lease was acquired or released and its effects were applied.</summary>
    public event Action? PolicyChanged;

    /// <summary>Puts a policy into force until the lease is disposed.</summary>
    public IDisposable Acquire(GameplayModalType modalType, GameplayWindowPolicy policy)
    {
        ObjectDisposedException.ThrowIf(_isDisposed, this);
        var lease = new PolicyLease(this, modalType, policy);
        _leases.Add(lease);
        if (policy.BlocksBackpackInput) _modalBlocker.SetVisible(modalType, true);
        if (policy.PausesGameplay && !_timeScaleOwners.ContainsKey(modalType))
        {
            var owner = _timeScaleOwners[modalType] = new object();
            _timeManager.PushTimeScale(owner, policy.TimeScale);
        }

        PolicyChanged?.Invoke();
        return lease;
    }

    /// <summary>Ends all leases at once.</summary>
    public void Clear()
    {
        var hadLeases = _leases.Count > 0;
        _leases.Clear();
        foreach (var owner in _timeScaleOwners.Values) _timeManager.PopTimeScale(owner);
        _timeScaleOwners.Clear();
        _modalBlocker.Clear();
        if (hadLeases) PolicyChanged?.Invoke();
    }

    public void Dispose()
    {
        if (_isDisposed) return;
        Clear();
        _isDisposed = true;
    }

    private void Release(PolicyLease lease)
    {
        if (!_leases.Remove(lease)) return;
        var type = lease.ModalType;
        if (!_leases.Exists(other => other.ModalType == type && other.Policy.PausesGameplay) && _timeScaleOwners.Remove(type, out var owner))
            _timeManager.PopTimeScale(owner);
        if (!_leases.Exists(other => other.ModalType == type && other.Policy.BlocksBackpackInput)) _modalBlocker.SetVisible(type, false);
        PolicyChanged?.Invoke();
    }

    private sealed class PolicyLease(GameplayWindowPolicyBridge owner, GameplayModalType modalType, GameplayWindowPolicy policy) : IDisposable
    {
        public GameplayModalType ModalType { get; } = modalType;

        public GameplayWindowPolicy Policy { get; } = policy;

        public void Dispose() => owner.Release(this);
    }
}
