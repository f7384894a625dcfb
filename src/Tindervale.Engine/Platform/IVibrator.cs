namespace Tindervale.Engine.Platform;

/// <summary>Something that shakes in the player's hand. Strengths run from 1 to 255, -1 is the device's own.</summary>
public interface IVibrator
{
    /// <summary>Whether the machine has anything that could shake.</summary>
    bool IsThere { get; }

    /// <summary>False if there is nothing that could shake.</summary>
    bool Play(int milliseconds, int strength);

    /// <summary>Plays a pattern of times that are off and on in turn, each with its strength.</summary>
    bool Play(ReadOnlySpan<long> milliseconds, ReadOnlySpan<int> strengths);
}
