using System.Diagnostics.CodeAnalysis;
using Autofac;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;

namespace Tindervale.Engine.Objects;

/// <summary>A piece of behaviour on a <see cref="SceneObject"/>. The loop calls only the hooks that a class overrides.</summary>
public abstract class Component : EngineObject
{
    private static readonly CancellationToken s_cancelled = new(canceled: true);

    private enum Phase : byte
    {
        /// <summary>Its object was never active.</summary>
        Asleep,

        /// <summary>Woken, but others of the same tree may still have to wake before it may be enabled.</summary>
        Woken,
        Ready,

        /// <summary>Its wake-up threw; no hook is called again.</summary>
        Failed,
    }

    private readonly Hooks _hooks;

    private Phase _phase;
    private bool _isInjected;
    private bool _isEnabled = true;
    private bool _isLive;
    private bool _isStartQueued;
    private bool _isStarted;
    private bool _isEnded;
    private CancellationTokenSource? _destroySource;
    private CancellationTokenSource? _activeSource;

    protected Component() => _hooks = HookTable.Of(GetType());

    /// <summary>The object's name: a component has none of its own.</summary>
    [AllowNull]
    public sealed override string Name
    {
        get => Object?.Name ?? "";
        set => Object.Name = value ?? "";
    }

    public SceneObject Object { get; private set; } = null!;

    public Transform Transform => Object.Transform;

    public bool Enabled
    {
        get => _isEnabled;
        set
        {
            if (_isEnabled == value) return;
            _isEnabled = value;
            Refresh();
        }
    }

    public bool IsActiveAndEnabled => _isEnabled && _phase != Phase.Failed && !IsDestroyed && Object.ActiveInHierarchy;

    /// <summary>Cancelled when the component is destroyed.</summary>
    public CancellationToken DestroyToken => IsDestroyed ? s_cancelled : (_destroySource ??= new CancellationTokenSource()).Token;

    /// <summary>
    /// Cancelled when the component stops being active and enabled; a new one begins when it is again. Already cancelled
    /// for a component that is switched off, so that nothing started with it outlives its first step.
    /// </summary>
    public CancellationToken ActiveToken => IsActiveAndEnabled ? (_activeSource ??= new CancellationTokenSource()).Token : s_cancelled;

    /// <summary>Called once, when the object is active for the first time. All of a tree wake before any of it is enabled.</summary>
    protected virtual void OnWake()
    {
    }

    protected virtual void OnEnable()
    {
    }

    /// <summary>Called once, before the first update.</summary>
    protected virtual void OnStart()
    {
    }

    protected virtual void OnUpdate()
    {
    }

    protected virtual void OnLateUpdate()
    {
    }

    protected virtual void OnDisable()
    {
    }

    /// <summary>Called once, if the component ever woke; its whole tree still counts as alive.</summary>
    protected virtual void OnDestroy()
    {
    }

    /// <summary>Called when the game goes to the background or comes back, possibly twice with the same value.</summary>
    protected virtual void OnPause(bool isPaused)
    {
    }

    /// <summary>Called when the window loses or gains the focus, possibly twice with the same value.</summary>
    protected virtual void OnFocus(bool hasFocus)
    {
    }

    internal bool IsLive => _isLive;

    internal bool HasWoken => _phase is Phase.Woken or Phase.Ready;

    internal bool HasEnded => _isEnded;

    internal void Attach(SceneObject owner) => Object = owner;

    /// <summary>Returns true on the first call only: a component is injected once.</summary>
    internal bool TakeInjection()
    {
        if (_isInjected) return false;
        return _isInjected = true;
    }

    /// <summary>Fills the component from the scope; one that cannot be filled never wakes.</summary>
    internal void InjectFrom(ILifetimeScope scope)
    {
        try
        {
            scope.Inject(this);
        }
        catch (Exception e)
        {
            _phase = Phase.Failed;
            Log.Exception(e, this);
        }
    }

    internal void Wake()
    {
        if (_phase != Phase.Asleep || IsDestroyed || !Object.ActiveInHierarchy) return;
        if (!_isInjected && Object.Scene?.Container is { } scope) InjectFrom(scope);
        if (_phase == Phase.Failed) return;
        _phase = Phase.Woken;
        ComponentLoop.Enter(this, _hooks);
        try
        {
            OnWake();
        }
        catch (Exception e)
        {
            _phase = Phase.Failed;
            Log.Exception(e, this);
        }
    }

    /// <summary>Ends the wake-up of the component's tree: from here on it follows its switches.</summary>
    internal void Settle()
    {
        if (_phase == Phase.Woken) _phase = Phase.Ready;
        Refresh();
    }

    /// <summary>Brings the component in line with its own switch and its object's state.</summary>
    internal void Refresh()
    {
        var shouldLive = _phase == Phase.Ready && !_isEnded && IsActiveAndEnabled;
        if (shouldLive != _isLive)
        {
            _isLive = shouldLive;
            if (shouldLive) QueueStart();
            Call(shouldLive ? Hooks.Enable : Hooks.Disable);
        }

        if (!IsActiveAndEnabled) Cancel(ref _activeSource);
    }

    internal void StartOnce()
    {
        _isStartQueued = false;
        if (!_isLive || _isStarted) return;
        _isStarted = true;
        Call(Hooks.Start);
    }

    internal void UpdateIfLive(Hooks hook)
    {
        if (_isLive && _isStarted) Call(hook);
    }

    /// <summary>Runs <see cref="OnDestroy"/>; returns false if the component had nothing to end.</summary>
    internal bool End()
    {
        if (_isEnded || !HasWoken) return false;
        _isEnded = true;
        Refresh();
        Call(Hooks.Destroy);
        return true;
    }

    /// <summary>Cancels what was started for the component and takes it off the lists.</summary>
    internal void LetGo()
    {
        ComponentLoop.Leave(this, _hooks);
        Cancel(ref _activeSource);
        Cancel(ref _destroySource);
    }

    internal void Call(Hooks hook, bool value = false)
    {
        try
        {
            switch (hook)
            {
                case Hooks.Update: OnUpdate(); break;
                case Hooks.LateUpdate: OnLateUpdate(); break;
                case Hooks.Start: OnStart(); break;
                case Hooks.Enable: OnEnable(); break;
                case Hooks.Disable: OnDisable(); break;
                case Hooks.Destroy: OnDestroy(); break;
                case Hooks.Pause: OnPause(value); break;
                case Hooks.Focus: OnFocus(value); break;
            }
        }
        catch (Exception e)
        {
            Log.Exception(e, this);
        }
    }

    private void QueueStart()
    {
        if (_isStarted || _isStartQueued) return;
        if ((_hooks & (Hooks.Start | Hooks.Update | Hooks.LateUpdate)) == 0) return;
        _isStartQueued = true;
        ComponentLoop.QueueStart(this);
    }

    private void Cancel(ref CancellationTokenSource? source)
    {
        if (source is not { } cancelled) return;
        source = null;
        try
        {
            cancelled.Cancel();
        }
        catch (Exception e)
        {
            Log.Exception(e, this);
        }
    }
}
