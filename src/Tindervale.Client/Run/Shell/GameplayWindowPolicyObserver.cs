using Tindervale.Client.Windows;

namespace Tindervale.Client.Run.Shell;

/// <summary>Lets the windows that open over a run do to it what they ask for, as long as they are open.</summary>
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

    public event Action PolicyChanged
    {
        add => _policyBridge.PolicyChanged += value;
        remove => _policyBridge.PolicyChanged -= value;
    }

    /// <summary>Sets the run free. Windows that stay open have no say in it any more.</summary>
    public void ClearPolicies()
    {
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
        if (e.Instance.Window is IGameplayModalWindow modal && !_policyLeases.ContainsKey(e.Instance))
            _policyLeases.Add(e.Instance, _policyBridge.Acquire(modal.ModalType, modal.Policy));
    }

    private void HandleWindowClosed(object? sender, WindowStateChangedEventArgs e)
    {
        if (_policyLeases.Remove(e.Instance, out var lease)) lease.Dispose();
    }
}
