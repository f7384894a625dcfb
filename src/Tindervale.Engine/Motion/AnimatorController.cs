namespace Tindervale.Engine.Motion;

/// <summary>
/// States and transitions, built in the template beside the objects that its clips move. Each animator needs one
/// of its own.
/// </summary>
public sealed class AnimatorController
{
    private readonly List<AnimatorLayer> _layers = [];

    /// <summary>For tracks that follow a parameter.</summary>
    public AnimatorValues Values { get; } = new();

    public IReadOnlyList<AnimatorLayer> Layers => _layers;

    internal List<AnimatorLayer> LayerList => _layers;

    internal bool IsTaken { get; set; }

    public AnimatorController Bool(string name, bool value = false) => Add(name, ParameterKind.Bool, value ? 1f : 0f);

    public AnimatorController Trigger(string name) => Add(name, ParameterKind.Trigger, 0f);

    public AnimatorController Float(string name, float value = 0f) => Add(name, ParameterKind.Float, value);

    public AnimatorController Int(string name, int value = 0) => Add(name, ParameterKind.Int, value);

    /// <summary>Layers run side by side; where two move the same thing, the later one wins.</summary>
    public AnimatorController Layer(string name, Action<AnimatorLayer> build)
    {
        var layer = new AnimatorLayer(name);
        build(layer);
        if (layer.States.Count == 0) throw new ArgumentException($"Layer '{name}' has no state.", nameof(build));
        _layers.Add(layer);
        return this;
    }

    private AnimatorController Add(string name, ParameterKind kind, float value)
    {
        Values.Add(name, kind, value);
        return this;
    }
}

/// <summary>One state of a layer.</summary>
public sealed class AnimatorState
{
    private readonly int _fullId;

    internal AnimatorState(string layer, string name, Clip clip)
    {
        Name = name;
        Clip = clip;
        Id = AnimatorIds.Of(name);
        _fullId = AnimatorIds.Of($"{layer}.{name}");
    }

    public string Name { get; }

    public int Id { get; }

    public Clip Clip { get; }

    /// <summary>Whether the id is that of the state's name, alone or as "Layer.State".</summary>
    public bool Is(int id) => id == Id || id == _fullId;

    public bool Is(string name) => Is(AnimatorIds.Of(name));
}

/// <summary>
/// A layer's states and transitions; it starts in the first state. Transitions from any state are tried first, then those of the
/// current one, each in the order of adding.
/// </summary>
public sealed class AnimatorLayer
{
    private readonly List<AnimatorState> _states = [];
    private readonly List<Way> _ways = [];
    private readonly List<Way> _waysOfAny = [];

    // Of the state under way; the time is a double because a looping clip may run for hours.
    private AnimatorState _state = null!;
    private double _time;
    private bool _isAtStart = true;

    // Entered from outside, so that its start has not been seen yet.
    private bool _isNew = true;

    // The state that still fades out.
    private AnimatorState? _left;
    private float _leftTime;
    private float _fadeSeconds;
    private float _fadeTime;

    private AnimatorState? _shown;
    private bool _isEntered = true;

    internal AnimatorLayer(string name) => Name = name;

    public string Name { get; }

    public IReadOnlyList<AnimatorState> States => _states;

    internal AnimatorState Current => _left ?? _state;

    internal AnimatorState? Next => _left is null ? null : _state;

    internal float NormalizedTime => _left is null ? Share(_state, _time) : _leftTime;

    /// <summary>Whether the pose changes over time by itself.</summary>
    internal bool IsMoving { get; private set; } = true;

    public AnimatorLayer State(string name, Clip? clip = null)
    {
        if (Find(AnimatorIds.Of(name)) is not null) throw new ArgumentException($"Layer '{Name}' has a state '{name}' already.", nameof(name));
        _states.Add(new AnimatorState(Name, name, clip ?? new Clip(0f)));
        _state = _states[0];
        return this;
    }

    /// <summary>Adds a transition. The new values fade in from the current ones over <paramref name="blend"/> seconds.</summary>
    public AnimatorLayer Go(string from, string to, Func<AnimatorValues, bool> condition, float blend = 0f)
    {
        _ways.Add(new Way(Require(from), Require(to), condition, blend));
        return this;
    }

    /// <summary>Adds a transition from every state; from the target state itself only a trigger takes it.</summary>
    public AnimatorLayer GoAny(string to, Func<AnimatorValues, bool> condition, float blend = 0f)
    {
        _waysOfAny.Add(new Way(null, Require(to), condition, blend));
        return this;
    }

    /// <summary>Adds a transition that is taken when the clip ends.</summary>
    public AnimatorLayer GoWhenDone(string from, string to, float blend = 0f) => Go(from, to, static p => p.IsDone, blend);

    internal AnimatorState? Find(int id)
    {
        foreach (var state in _states)
        {
            if (state.Is(id)) return state;
        }

        return null;
    }

    /// <summary>Enters a state whose start the next step shows.</summary>
    internal void Begin(AnimatorState state)
    {
        Enter(state, 0f);
        _isNew = true;
    }

    internal void Reset() => Begin(_states[0]);

    /// <summary>Moves the time and adds the events passed, in their order.</summary>
    internal void Advance(float seconds, List<Action> passed)
    {
        if (_isNew) seconds = 0f;
        _isNew = false;
        var from = _time;
        _time += seconds;
        if (_left is not null)
        {
            _fadeTime += seconds;
            if (_fadeTime >= _fadeSeconds) _left = null;
        }

        CollectEvents(from, _isAtStart, passed);
        _isAtStart = false;
    }

    /// <summary>Takes at most one transition; returns whether it did.</summary>
    internal bool TryLeave(AnimatorValues values)
    {
        values.IsDone = Share(_state, _time) >= 1f;
        foreach (var way in _waysOfAny)
        {
            if (TryTake(way, values)) return true;
        }

        foreach (var way in _ways)
        {
            if (way.From == _state && TryTake(way, values)) return true;
        }

        return false;
    }

    /// <summary>Before the pose: what only the old state moved goes back to its first value.</summary>
    internal void PrepareChange()
    {
        if (!_isEntered) return;
        _isEntered = false;
        if (_left is not null)
        {
            foreach (var track in _state.Clip.Tracks) track.Find();
        }

        if (_shown is { } shown && shown != _state)
        {
            foreach (var track in shown.Clip.Tracks) track.Restore();
        }

        _shown = _state;
    }

    internal void ApplyPose()
    {
        var clip = _state.Clip;
        var share = clip.Seconds <= 0f ? 1f
            : clip.IsLooping ? (float)(_time / clip.Seconds % 1.0)
            : (float)Math.Min(_time / clip.Seconds, 1.0);
        var weight = _left is null ? 1f : _fadeTime / _fadeSeconds;
        foreach (var track in clip.Tracks) track.Apply(share, weight);
        IsMoving = clip.IsLooping || share < 1f || _left is not null;
    }

    internal void KeepFirstValues()
    {
        foreach (var state in _states)
        {
            foreach (var track in state.Clip.Tracks) track.Keep();
        }
    }

    internal void RestoreFirstValues()
    {
        foreach (var state in _states)
        {
            foreach (var track in state.Clip.Tracks) track.Restore();
        }
    }

    private static float Share(AnimatorState state, double time) =>
        state.Clip.Seconds <= 0f ? 1f : (float)(time / state.Clip.Seconds);

    private bool TryTake(Way way, AnimatorValues values)
    {
        if (!values.Test(way.Condition, out var hasTrigger)) return false;
        if (way.From is null && way.To == _state && !hasTrigger) return false;
        values.TakeTriggers();
        Enter(way.To, way.Blend);
        return true;
    }

    private void Enter(AnimatorState state, float blend)
    {
        if (blend > 0f)
        {
            _leftTime = Share(_state, _time);
            _left = _state;
            _fadeSeconds = blend;
            _fadeTime = 0f;
        }
        else _left = null;

        _state = state;
        _time = 0;
        _isAtStart = true;
        _isEntered = true;
        IsMoving = true;
    }

    private void CollectEvents(double from, bool withStart, List<Action> passed)
    {
        var clip = _state.Clip;
        if (clip.Events.Count == 0) return;
        var firstPass = clip.IsLooping ? (long)(from / clip.Seconds) : 0;
        var lastPass = clip.IsLooping ? (long)(_time / clip.Seconds) : 0;
        for (var pass = firstPass; pass <= lastPass; pass++)
        {
            for (var i = 0; i < clip.Events.Count; i++)
            {
                var at = pass * (double)clip.Seconds + clip.Events[i].Seconds;
                if ((at > from || (withStart && at == 0)) && at <= _time) passed.Add(clip.Events[i].Raise);
            }
        }
    }

    private AnimatorState Require(string name) =>
        Find(AnimatorIds.Of(name)) ?? throw new ArgumentException($"Layer '{Name}' has no state '{name}'.");

    private sealed record Way(AnimatorState? From, AnimatorState To, Func<AnimatorValues, bool> Condition, float Blend);
}
