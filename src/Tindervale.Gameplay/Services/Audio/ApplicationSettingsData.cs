using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Services.Audio;

/// <summary>The player's two switches for sound. They belong to this computer, not to the save.</summary>
public sealed class ApplicationSettingsData
{
    private const string SfxEnabledKey = "Audio.SfxEnabled";
    private const string MusicEnabledKey = "Audio.MusicEnabled";

    public bool SfxEnabled { get => Read(SfxEnabledKey); set => Write(SfxEnabledKey, value); }

    public bool MusicEnabled { get => Read(MusicEnabledKey); set => Write(MusicEnabledKey, value); }

    private static bool Read(string key) => Preferences.GetInt(key, 1) != 0;

    private static void Write(string key, bool value)
    {
        Preferences.SetInt(key, value ? 1 : 0);
        Preferences.Save();
    }
}
