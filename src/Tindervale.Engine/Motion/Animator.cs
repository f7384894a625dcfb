using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.Motion;

/// <summary>
/// Plays the clips of a controller. Events are raised only during the animator phase, never from a method call; state and
/// parameters survive being disabled.
/// </summary>
public sealed class Animator : Component
{
    private static readonly List<Animator?> s_live = [];

    private readonly List<Action> _passed = [];

    private AnimatorController? _controller;
    private bool _hasFirstValues;

    /// <summary>The controller to play; set it when the animator is added.</summary>
    public AnimatorController? Controller
    {
        get => _controller;
        set
        {
            if (_controller == value) return;
            if (value is { IsTaken: true }) throw new ArgumentException("Each animator needs a controller of its own.", nameof(value));
            if (_controller is not null) _controller.IsTaken = false;
            if (value is not null) value.IsTaken = true;
            _controller = value;
            _hasFirstValues = false;
        }
    }

    public float Speed { get; set; } = 1f;

    /// <summary>Follows the real time instead of the game's.</summary>
    public bool Unscaled { get; set; }

    /// <summary>Returns the id of a parameter or state name: the same in every run, never 0.</summary>
    public static int Id(string name) => AnimatorIds.Of(name);

    public bool HasParameter(int id, ParameterKind kind) => _controller?.Values.Has(id, kind) ?? false;

    public bool HasParameter(string name, ParameterKind kind) => HasParameter(Id(name), kind);

    // A parameter that the controller lacks is ignored: visuals may leave out what they do not show.
    public void SetBool(int id, bool value) => Set(id, ParameterKind.Bool, value ? 1f : 0f);

    public void SetBool(string name, bool value) => SetBool(Id(name), value);

    public void SetInt(int id, int value) => Set(id, ParameterKind.Int, value);

    public void SetInt(string name, int value) => SetInt(Id(name), value);

    public void SetFloat(int id, float value) => Set(id, ParameterKind.Float, value);

    /// <summary>Sets a trigger, which stays set until a transition consumes it or it is reset.</summary>
    public void SetTrigger(int id) => Set(id, ParameterKind.Trigger, 1f);

    public void SetTrigger(string name) => SetTrigger(Id(name));

    public void ResetTrigger(int id) => Set(id, ParameterKind.Trigger, 0f);

    public void ResetTrigger(string name) => ResetTrigger(Id(name));

    /// <summary>Returns the layer's index, or -1 if there is no such layer.</summary>
    public int LayerIndex(string name)
    {
        for (var i = 0; i < LayerCount; i++)
        {
            if (_controller!.Layers[i].Name == name) return i;
        }

        return -1;
    }

    public bool HasState(int state, int layer = 0) => Layer(layer)?.Find(state) is not null;

    public bool HasState(string state, int layer = 0) => HasState(Id(state), layer);

    /// <summary>Enters a state at its start, also if it is in it already.</summary>
    public void Play(int state, int layer = 0)
    {
        if (Layer(layer)?.Find(state) is { } found) _controller!.Layers[layer].Begin(found);
        else Log.Warning($"The animator has no state {state} in layer {layer}.", this);
    }

    public void Play(string state, int layer = 0)
    {
        if (HasState(state, layer)) Play(Id(state), layer);
        else Log.Warning($"The animator has no state '{state}' in layer {layer}.", this);
    }

    public AnimatorState? CurrentState(int layer = 0) => Layer(layer)?.Current;

    /// <summary>The state that is fading in; null while no transition is blending.</summary>
    public AnimatorState? NextState(int layer = 0) => Layer(layer)?.Next;

    public bool InTransition(int layer = 0) => Layer(layer)?.Next is not null;

    /// <summary>How often the current state's clip has played, with the share of the pass under way.</summary>
    public float NormalizedTime(int layer = 0) => Layer(layer)?.NormalizedTime ?? 0f;

    /// <summary>Seconds of the current state's clip.</summary>
    public float StateLength(int layer = 0) => Layer(layer)?.Current.Clip.Seconds ?? 0f;

    /// <summary>Puts everything back as the template made it: first states, first values, no triggers.</summary>
    public void ResetPose()
    {
        if (_controller is null) return;
        KeepFirstValues();
        _controller.Values.Reset();
        foreach (var layer in _controller.LayerList)
        {
            layer.RestoreFirstValues();
            layer.Reset();
        }

        ApplyPose();
    }

    /// <summary>Takes the transitions that are due and shows the pose, without moving the time.</summary>
    public void Evaluate()
    {
        if (_controller is null) return;
        KeepFirstValues();
        TakeTransitions(_controller);
        ApplyPose();
    }

    protected override void OnWake() => KeepFirstValues();

    protected override void OnEnable() => s_live.Add(this);

    // The gap is closed after the step under way, so that no animator is skipped.
    protected override void OnDisable() => s_live[s_live.IndexOf(this)] = null;

    internal static void StepAll()
    {
        // Includes animators that an event has just enabled: they need their first pose for this picture.
        for (var i = 0; i < s_live.Count; i++)
        {
            if (s_live[i] is not { } animator) continue;
            try
            {
                animator.Step();
            }
            catch (Exception e)
            {
                Log.Exception(e, animator);
            }
        }

        s_live.RemoveAll(static a => a is null);
    }

    internal static void Reset() => s_live.Clear();

    private int LayerCount => _controller?.Layers.Count ?? 0;

    private AnimatorLayer? Layer(int index) => index >= 0 && index < LayerCount ? _controller!.Layers[index] : null;

    private void Step()
    {
        if (_controller is not { } controller) return;
        KeepFirstValues();
        var delta = (Unscaled ? Time.UnscaledDelta : Time.Delta) * MathF.Max(Speed, 0f);
        var mayChange = controller.Values.HasChanged;
        foreach (var layer in controller.LayerList)
        {
            mayChange |= layer.IsMoving;
            layer.Advance(delta, _passed);
        }

        // PERF: most animators of a full screen stand still in a pose that is over.
        if (mayChange | TakeTransitions(controller)) ApplyPose();
        if (_passed.Count > 0) RaiseEvents();
    }

    private static bool TakeTransitions(AnimatorController controller)
    {
        var hasChanged = false;
        foreach (var layer in controller.LayerList) hasChanged |= layer.TryLeave(controller.Values);
        return hasChanged;
    }

    private void ApplyPose()
    {
        _controller!.Values.HasChanged = false;
        foreach (var layer in _controller.LayerList) layer.PrepareChange();
        foreach (var layer in _controller.LayerList) layer.ApplyPose();
    }

    /// <summary>Events may do anything, even destroy the animator; those left over then are dropped.</summary>
    private void RaiseEvents()
    {
        for (var i = 0; i < _passed.Count && IsActiveAndEnabled; i++)
        {
            try
            {
                _passed[i]();
            }
            catch (Exception e)
            {
                Log.Exception(e, this);
            }
        }

        _passed.Clear();
    }

    private void KeepFirstValues()
    {
        if (_hasFirstValues || _controller is null) return;
        _hasFirstValues = true;
        foreach (var layer in _controller.LayerList) layer.KeepFirstValues();
    }

    private void Set(int id, ParameterKind kind, float value) => _controller?.Values.Set(id, kind, value);
}
