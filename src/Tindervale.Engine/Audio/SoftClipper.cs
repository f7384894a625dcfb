namespace Tindervale.Engine.Audio;

/// <summary>Rounds off the peaks of a mix, which would crackle if the sound device cut them at full scale.</summary>
public static class SoftClipper
{
    /// <summary>Samples up to this size pass unchanged.</summary>
    public const float Knee = 0.7f;

    /// <summary>No sample comes out larger. The rest is room for the system's resampling.</summary>
    public const float Ceiling = 0.95f;

    public static float Apply(float sample)
    {
        const float room = Ceiling - Knee;
        var size = MathF.Abs(sample);
        return size <= Knee ? sample : MathF.CopySign(Knee + room * MathF.Tanh((size - Knee) / room), sample);
    }
}
