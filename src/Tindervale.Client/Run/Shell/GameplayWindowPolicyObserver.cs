/*
 * Ties the policies of modal windows to the time they are open. An opened event acquires a lease
 * from the bridge, and the closed event of the same ScreenInstance disposes it.
 */
using Tindervale.Client.UI.Windows;

namespace Tindervale.Client.Run.Shell;

/// <summary>Holds a lease on each open modal window's policy until that window closes.</summary>
public sealed class GameplayWindowPolicyObserver : IDisposable
{
    private readonly ScreenService _screenService;
    private readonly GameplayWindowPolicyBridge _policyBridge;
    private readonly Dictionary<ScreenInstance, IDisposable> _policyLeases = [];

    public GameplayWindowPolicyObserver(ScreenService screenService, GameplayWindowPolicyBridge policyBridge)
    {
        ArgumentNullException.ThrowIfNull(screenService);
        ArgumentNullException.ThrowIfNull(policyBridge);
        _screenService = screenService;
        _policyBridge = policyBridge;
        _screenService.WindowOpened += HandleWindowOpened;
        _screenService.WindowClosed += HandleWindowClosed;
    }

    /// <summary>
    /// Handlers are attached to the bridge itself, so they also hear of leases that others acquire
    /// there.
    /// </summary>
    public event Action PolicyChanged
    {
        add => _policyBridge.PolicyChanged += value;
        remove => _policyBridge.PolicyChanged -= value;
    }

    /// <summary>Lifts all blocks and pauses. Windows that stay open no longer affect the run.</summary>
    public void ClearPolicies()
    {
        // The leases are dropped without being disposed, since the bridge ends them all itself. A
        // window that closes later finds no entry here and releases nothing.
        _policyLeases.Clear();
        _policyBridge.Clear();
    }

    public void Dispose()
    {
        _screenService.WindowOpened -= HandleWindowOpened;
        _screenService.WindowClosed -= HandleWindowClosed;
        ClearPolicies();
    }

    private void HandleWindowOpened(object? sender, WindowStateChangedEventArgs e)
    {
        // A repeated event for the same instance must not acquire again: the dictionary holds one
        // lease per instance, and a second could not be released on close.
        if (e.Instance.Window is IGameplayModalWindow modal && !_policyLeases.ContainsKey(e.Instance))
            _policyLeases.Add(e.Instance, _policyBridge.Acquire(modal.ModalType, modal.Policy));
    }

    private void HandleWindowClosed(object? sender, WindowStateChangedEventArgs e)
    {
        if (_policyLeases.Remove(e.Instance, out var lease)) lease.Dispose();
    }
}
