namespace Tindervale.Engine.Motion;

public enum ParameterKind
{
    Bool,
    Trigger,
    Float,
    Int,
}

public readonly record struct AnimatorParameter(string Name, int Id, ParameterKind Kind);

/// <summary>The parameters of an animator, as its transitions and tracks read them. A misspelt name is an error.</summary>
public sealed class AnimatorValues
{
    private readonly List<AnimatorParameter> _parameters = [];
    private readonly List<float> _firstValues = [];
    private readonly List<float> _values = [];

    // Triggers that the condition under test found set.
    private readonly List<int> _readTriggers = [];

    /// <summary>Whether the clip under way has come to its end. Means something only in the condition of a transition.</summary>
    public bool IsDone { get; internal set; }

    /// <summary>Whether any value changed since this was last set to false.</summary>
    internal bool HasChanged { get; set; }

    public bool Bool(string name) => _values[Require(name, ParameterKind.Bool)] != 0f;

    public float Float(string name) => _values[Require(name, ParameterKind.Float)];

    public int Int(string name) => (int)_values[Require(name, ParameterKind.Int)];

    /// <summary>Whether the trigger is set. A transition that reads it consumes it when taken.</summary>
    public bool Trigger(string name)
    {
        var index = Require(name, ParameterKind.Trigger);
        if (_values[index] == 0f) return false;
        _readTriggers.Add(index);
        return true;
    }

    internal void Add(string name, ParameterKind kind, float value)
    {
        var id = AnimatorIds.Of(name);
        if (Find(id) >= 0) throw new ArgumentException($"There is a parameter '{name}' already.", nameof(name));
        _parameters.Add(new AnimatorParameter(name, id, kind));
        _firstValues.Add(value);
        _values.Add(value);
    }

    internal bool Has(int id, ParameterKind kind) => Find(id) is >= 0 and var index && _parameters[index].Kind == kind;

    internal void Set(int id, ParameterKind kind, float value)
    {
        var index = Find(id);
        if (index < 0 || _parameters[index].Kind != kind || _values[index] == value) return;
        _values[index] = value;
        HasChanged = true;
    }

    internal void Reset()
    {
        for (var i = 0; i < _values.Count; i++) _values[i] = _firstValues[i];
        HasChanged = true;
    }

    /// <summary>Tests a condition; if it holds, the triggers it read are consumed, and the out value says whether there were any.</summary>
    internal bool Test(Func<AnimatorValues, bool> condition, out bool hasTakenTrigger)
    {
        _readTriggers.Clear();
        hasTakenTrigger = false;
        if (!condition(this)) return false;
        hasTakenTrigger = _readTriggers.Count > 0;
        return true;
    }

    internal void TakeTriggers()
    {
        foreach (var index in _readTriggers) _values[index] = 0f;
        _readTriggers.Clear();
    }

    private int Find(int id)
    {
        for (var i = 0; i < _parameters.Count; i++)
        {
            if (_parameters[i].Id == id) return i;
        }

        return -1;
    }

    private int Require(string name, ParameterKind kind)
    {
        for (var i = 0; i < _parameters.Count; i++)
        {
            if (_parameters[i].Kind == kind && _parameters[i].Name == name) return i;
        }

        throw new InvalidOperationException($"The animator has no {kind} '{name}'.");
    }
}

internal static class AnimatorIds
{
    /// <summary>Returns the id of a name: the same in every run, never 0.</summary>
    public static int Of(string name)
    {
        var hash = 2166136261u;
        foreach (var letter in name) hash = (hash ^ letter) * 16777619u;
        return hash == 0 ? 1 : (int)hash;
    }
}
