using Tindervale.Engine.Core;

namespace Tindervale.Engine.Motion;

/// <summary>
/// A change over time. It starts by itself in the next tween phase, shows its first value there and then follows the
/// clock. Made by the calls in this class or as a <see cref="Sequence"/>; set up by <see cref="TweenSettings"/>.
/// </summary>
public abstract partial class Tween
{
    private Sequence? _owner;
    private bool _isActive = true;
    private bool _isListed;
    private bool _hasBegun;
    private bool _isNew = true;

    // Lets a callback's caller detect that the tween was restarted meanwhile.
    private int _run;

    private float _wait;
    private float _time;
    private int _cycle;

    private protected Tween() => Enlist();

    /// <summary>True while playing or waiting for the delay. Inside a sequence: whether the sequence is active.</summary>
    public bool IsActive => _owner?.IsActive ?? _isActive;

    /// <summary>Like <see cref="IsActive"/>, but inside a sequence true only during the tween's own turn.</summary>
    public bool IsPlaying => _owner is null ? _isActive : _owner.IsPlaying && _isActive && _hasBegun;

    internal float DelaySeconds { get; set; }

    internal int Cycles { get; set; } = 1;

    internal bool IsBackAndForth { get; set; }

    internal bool IsUnscaled { get; set; }

    internal EngineObject? LinkedTo { get; set; }

    internal object? Aim { get; set; }

    internal Action? Started { get; set; }

    internal Action? Completed { get; set; }

    internal Action? Ended { get; set; }

    /// <summary>Delay and all repetitions.</summary>
    internal float Length => Cycles < 0 ? float.PositiveInfinity : DelaySeconds + Cycles * CycleLength;

    private protected abstract float CycleLength { get; }

    /// <summary>Stops the tween without completing it; only <c>OnEnd</c> is called. Does nothing to a part of a sequence.</summary>
    public void Kill()
    {
        if (_owner is null && _isActive) Abandon();
    }

    /// <summary>Jumps to the end and runs all callbacks on the way. An endless tween ends with its current repetition.</summary>
    public void Complete()
    {
        if (_owner is null) Advance(float.PositiveInfinity, toEnd: true);
    }

    /// <summary>Plays the tween again from the start, finished or not, beginning at the target's current values.</summary>
    public void Restart()
    {
        if (_owner is not null) throw new InvalidOperationException("A part of a sequence starts with the sequence.");
        Rewind(isAfresh: true);
        _isNew = true;
        Enlist();
    }

    /// <summary>Puts the tween into a sequence, which moves it from then on.</summary>
    internal void JoinTo(Sequence owner)
    {
        if (_owner is not null) throw new InvalidOperationException("The tween is part of a sequence already.");
        if (!_isActive) throw new InvalidOperationException("The tween is over and cannot join a sequence.");
        if (Cycles < 0) throw new InvalidOperationException("An endless tween cannot be part of a sequence.");
        _owner = owner;
        Rewind(isAfresh: true);
    }

    internal void Advance(float seconds, bool toEnd = false)
    {
        if (!_isActive) return;
        var run = _run;
        if (!_hasBegun)
        {
            if (_wait > seconds)
            {
                _wait -= seconds;
                return;
            }

            seconds -= _wait;
            _hasBegun = true;
            Begin();
            Invoke(Started);
        }

        while (_isActive && _run == run)
        {
            var left = CycleLength - _time;
            if (seconds < left)
            {
                _time += seconds;
                Show();
                return;
            }

            seconds -= left;
            _time = CycleLength;
            Show();
            if (!_isActive || _run != run) return;
            _cycle++;
            if (_cycle == Cycles || (toEnd && Cycles < 0))
            {
                _isActive = false;
                Invoke(Completed);
                Invoke(Ended);
                return;
            }

            _time = 0f;
            Repeat(IsOnWayBack);

            // An endless tween of no length would loop for ever.
            if (CycleLength <= 0f) return;
        }
    }

    /// <summary>Shows the state at a time since the tween's turn began, without callbacks.</summary>
    internal void ShowAt(float time)
    {
        time = Math.Clamp(time - DelaySeconds, 0f, Cycles * CycleLength);
        var cycle = CycleLength > 0f ? Math.Min((int)(time / CycleLength), Cycles - 1) : Cycles - 1;
        time -= cycle * CycleLength;
        Render(IsBackAndForth && cycle % 2 == 1 ? CycleLength - time : time);
    }

    /// <summary>Back to the start; <paramref name="isAfresh"/> also forgets the values it started from.</summary>
    internal virtual void Rewind(bool isAfresh)
    {
        _run++;
        _isActive = true;
        _hasBegun = false;
        _wait = DelaySeconds;
        _time = 0f;
        _cycle = 0;
    }

    /// <summary>Ends the tween without completion.</summary>
    internal void Abandon()
    {
        _isActive = false;
        AbandonParts();
        Invoke(Ended);
    }

    internal bool IsUnderWay => _isActive && _hasBegun;

    /// <summary>Advances by one frame; returns false once the frame loop can drop the tween.</summary>
    internal bool Step()
    {
        if (_owner is null && _isActive)
        {
            if (LinkedTo is { IsDestroyed: true }) Abandon();
            else Advance(_isNew ? 0f : IsUnscaled ? Time.UnscaledDelta : Time.Delta);
            _isNew = false;
        }

        return _isListed = _owner is null && _isActive;
    }

    internal void SetDelay(float seconds) => DelaySeconds = _wait = MathF.Max(seconds, 0f);

    /// <summary>Called when the tween's turn begins, but not for repetitions.</summary>
    private protected virtual void Begin()
    {
    }

    /// <summary>Called when another repetition begins.</summary>
    private protected virtual void Repeat(bool isOnWayBack)
    {
    }

    /// <summary>Moves forward to a time of the repetition under way.</summary>
    private protected virtual void Play(float time) => Render(time);

    /// <summary>Shows the state at a time of a repetition, without callbacks.</summary>
    private protected abstract void Render(float time);

    private protected virtual void AbandonParts()
    {
    }

    private protected void Invoke(Action? action)
    {
        if (action is null) return;
        try
        {
            action();
        }
        catch (Exception e)
        {
            Log.Exception(e, LinkedTo ?? Aim);
        }
    }

    private bool IsOnWayBack => IsBackAndForth && _cycle % 2 == 1;

    private void Show()
    {
        if (IsOnWayBack) Render(CycleLength - _time);
        else Play(_time);
    }

    private void Enlist()
    {
        if (_isListed) return;
        _isListed = true;
        Tweens.Add(this);
    }
}
