using Tindervale.Engine.Audio;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Services.Audio;

/// <summary>A voice that plays one effect after the other.</summary>
internal sealed class AudioSourceData(AudioSource audioSource)
{
    public AudioSource AudioSource { get; } = audioSource;

    /// <summary>What was asked for; the clip may be a variant of it.</summary>
    public ESound CommonSound { get; set; }

    public ESoundGroup SoundGroup { get; set; }

    /// <summary>Called when the effect ends by itself.</summary>
    public Action? Callback { get; set; }
}
