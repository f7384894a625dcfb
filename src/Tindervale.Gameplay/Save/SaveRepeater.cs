using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Save;

/// <summary>Repeats a save that the disk has refused until it succeeds, also while the game rests in the background.</summary>
internal sealed class SaveRepeater
{
    private const double SecondsBetweenTries = 3;
    private const double SecondsOfPatience = 30;

    private Action? _save;
    private bool _hasWarned;
    private double _start;
    private double _nextTry;

    /// <summary>Raised once if the save still fails after half a minute.</summary>
    public event Action? PatienceLost;

    public void Start(Action save)
    {
        if (_save is not null) return;
        (_save, _hasWarned, _start, _nextTry) = (save, false, Time.Real, Time.Real + SecondsBetweenTries);
        EngineLoop.FrameFinished += Tick;
        EngineLoop.Resting += Tick;
    }

    public void Stop()
    {
        _save = null;
        EngineLoop.FrameFinished -= Tick;
        EngineLoop.Resting -= Tick;
    }

    private void Tick()
    {
        if (Time.Real < _nextTry) return;
        _nextTry = Time.Real + SecondsBetweenTries;
        _save?.Invoke();
        if (_save is null || _hasWarned || Time.Real - _start < SecondsOfPatience) return;
        _hasWarned = true;
        PatienceLost?.Invoke();
    }
}
