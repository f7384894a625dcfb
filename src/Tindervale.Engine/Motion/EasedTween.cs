/*
 * Turns the clock that Tween keeps into visible changes. Tween calls Begin once the delay is over
 * and then Render with a time within the repetition; EasedTween makes an eased share of it, which
 * Apply turns into a value. The property and punch tweens read their start value in Begin, so it
 * must run before Apply.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Engine.Motion;

/// <summary>A tween that shows one value, which follows an ease.</summary>
internal abstract class EasedTween(float seconds) : Tween
{
    private readonly float _seconds = MathF.Max(seconds, 0f);

    public Ease EaseKind { get; set; }

    private protected sealed override float CycleLength => _seconds;

    private protected abstract void Apply(float share);

    private protected sealed override void Render(float time)
    {
        try
        {
            // The comparison also covers a length of zero, which would otherwise divide 0 by 0.
            // Half a second of two gives 0.25 before easing.
            Apply(EaseKind.At(time >= _seconds ? 1f : time / _seconds));
        }
        catch (Exception e)
        {
            Log.Exception(e, LinkedTo ?? Aim);
        }
    }
}

/// <summary>Hands a number to a callback.</summary>
internal sealed class ValueTween(float from, float to, float seconds, Action<float> step) : EasedTween(seconds)
{
    private protected override void Apply(float share) => step(from * (1f - share) + to * share);
}

/// <summary>Moves a property from what it is when the tween begins. A destroyed owner is left alone.</summary>
internal sealed class PropertyTween<TOwner, TValue>(
    TOwner owner, TValue to, float seconds, Func<TOwner, TValue> get, Action<TOwner, TValue> set, Func<TValue, TValue, float, TValue> mix)
    : EasedTween(seconds) where TOwner : EngineObject
{
    private TValue _from = default!;
    private bool _hasFrom;

    internal override void Rewind(bool isAfresh)
    {
        base.Rewind(isAfresh);
        // A sequence that repeats rewinds its parts with false, so the start value stays; read
        // again, it would be the end value and nothing would move.
        if (isAfresh) _hasFrom = false;
    }

    private protected override void Begin()
    {
        if (!_hasFrom) _from = get(owner);
        _hasFrom = true;
    }

    private protected override void Apply(float share)
    {
        if (owner.IsAlive()) set(owner, mix(_from, to, share));
    }
}

/// <summary>Swings a scale about its value, weaker and weaker.</summary>
internal sealed class PunchTween(Transform owner, float strength, float seconds, float vibrato, float elasticity) : EasedTween(seconds)
{
    private Vector2 _from;
    private bool _hasFrom;

    internal override void Rewind(bool isAfresh)
    {
        base.Rewind(isAfresh);
        if (isAfresh) _hasFrom = false;
    }

    private protected override void Begin()
    {
        if (!_hasFrom) _from = owner.LocalScale;
        _hasFrom = true;
    }

    private protected override void Apply(float share)
    {
        if (!owner.IsAlive()) return;
        // With strength 0.2 and vibrato 2, a share of 0.125 gives 0.2 * 0.875 * 1 = 0.175.
        var swing = share >= 1f ? 0f : strength * (1f - share) * MathF.Sin(MathF.Tau * vibrato * share);
        owner.LocalScale = _from + new Vector2(swing < 0f ? swing * elasticity : swing);
    }
}

/// <summary>A callback within a sequence.</summary>
internal sealed class CallTween(Action action) : Tween
{
    private protected override float CycleLength => 0f;

    private protected override void Play(float time) => Invoke(action);

    /// <summary>
    /// Stays empty so that ShowAt and backward passes, which render instead of playing, do not run
    /// the action.
    /// </summary>
    private protected override void Render(float time)
    {
    }
}
