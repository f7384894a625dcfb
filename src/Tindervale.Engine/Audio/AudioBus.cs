using Tindervale.Engine.Core;

namespace Tindervale.Engine.Audio;

/// <summary>A group of sources with a common volume. All others lead into "Master".</summary>
public sealed class AudioBus : EngineObject
{
    private const float Silence = -80f;
    private const string VolumeSuffix = "Volume";

    private static readonly AudioBus[] s_all = [new("Master"), new("Sfx"), new("Music"), new("Ux")];

    private float _gain = 1f;

    private AudioBus(string name) => Name = name;

    public static AudioBus Master => s_all[0];

    /// <summary>The factor on a source's volume, including the master's.</summary>
    internal float Gain => this == Master ? _gain : _gain * Master._gain;

    public static AudioBus? Find(string name)
    {
        foreach (var bus in s_all)
        {
            if (bus.Name == name) return bus;
        }

        return null;
    }

    /// <summary>Sets "MasterVolume", "SfxVolume" and so on in decibels; -80 is silence. Returns false for an unknown name.</summary>
    public static bool SetVolume(string parameter, float decibels)
    {
        if (!parameter.EndsWith(VolumeSuffix, StringComparison.Ordinal) || Find(parameter[..^VolumeSuffix.Length]) is not { } bus) return false;
        bus._gain = decibels <= Silence ? 0f : MathF.Pow(10f, decibels / 20f);
        return true;
    }

    internal static void Reset()
    {
        foreach (var bus in s_all) bus._gain = 1f;
    }
}
