namespace Tindervale.Engine.Audio;

/// <summary>The volume, pause state and device that all audio sources share.</summary>
public static class MasterOutput
{
    private static readonly List<AudioSource> s_playing = [];

    private static IAudioOutput s_output = new SilentOutput();
    private static float s_volume = 1f;

    /// <summary>The overall volume, 0 to 1.</summary>
    public static float Volume
    {
        get => s_volume;
        set => s_volume = Math.Clamp(value, 0f, 1f);
    }

    /// <summary>Pauses all sources.</summary>
    public static bool Paused
    {
        get => s_output.Paused;
        set => s_output.Paused = value;
    }

    /// <summary>Where sounds go from now on. Loops that are playing begin anew there, other sounds end.</summary>
    public static IAudioOutput Device
    {
        get => s_output;
        set
        {
            foreach (var source in s_playing.ToArray()) source.LeaveOutput();
            value.Paused = s_output.Paused;
            s_output = value;
        }
    }

    internal static void Add(AudioSource source) => s_playing.Add(source);

    internal static void Remove(AudioSource source) => s_playing.Remove(source);

    internal static void Update()
    {
        for (var i = s_playing.Count - 1; i >= 0; i--) s_playing[i].UpdateVoice();
    }

    internal static void Reset()
    {
        foreach (var source in s_playing.ToArray()) source.Stop();
        s_output = new SilentOutput();
        s_volume = 1f;
        AudioBus.Reset();
    }
}
