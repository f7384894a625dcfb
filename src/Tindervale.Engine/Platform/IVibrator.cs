namespace Tindervale.Engine.Platform;

/// <summary>A vibration motor. Strengths run from 1 to 255; -1 is the device's default.</summary>
public interface IVibrator
{
    /// <summary>Whether the machine can vibrate.</summary>
    bool IsThere { get; }

    /// <summary>Vibrates once; returns false if the machine cannot.</summary>
    bool Play(int milliseconds, int strength);

    /// <summary>Plays a pattern of times that are off and on in turn, each with its strength.</summary>
    bool Play(ReadOnlySpan<long> milliseconds, ReadOnlySpan<int> strengths);
}
