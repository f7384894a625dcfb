using Tindervale.Engine.Audio;
using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Services.Audio;

// What the sound catalogue holds. The fields are those of the content file.

/// <summary>What happens to a new sound when a voice limit is reached.</summary>
public enum SoundLimitPolicy : byte
{
    DropNew = 0,
    StealOldest = 1,
    StealSameSoundOldest = 2,
    AllowOverflow = 3,
}

/// <summary>Where a sound or a group goes, and how loud.</summary>
public sealed class SoundData
{
    public float volume = 1f;
    public AudioBus? mixerGroup;
}

public sealed class SoundItemConfig
{
    public ESound soundId;
    public ESoundGroup soundGroup;
    public AudioClip? audioClip;
    public float volume = 1f;

    /// <summary>Seconds from the request to the sound.</summary>
    public float delay;

    /// <summary>Two ends, in any order, between which the pitch is drawn.</summary>
    public float[] pitchRange = [1f, 1f];

    public SoundData soundData = new();

    public bool HasClip => audioClip.IsAlive();

    public float GetPitch()
    {
        var (from, to) = (MathF.Min(pitchRange[0], pitchRange[1]), MathF.Max(pitchRange[0], pitchRange[1]));
        return Numbers.Approximately(from, to) ? from : EngineRandom.Range(from, to);
    }
}

/// <summary>A kind of sound, and how many of it may be heard at once.</summary>
public sealed class SoundGroup
{
    public ESoundGroup soundGroupId;

    /// <summary>Voices made at the start.</summary>
    public int prewarmCount = 3;

    /// <summary>The most sounds of the group that play at once; negative for no limit.</summary>
    public int maxActiveSfx = 3;

    public SoundLimitPolicy limitPolicy;
    public SoundData soundData = new();
}

/// <summary>A limit for one sound alone.</summary>
public sealed class SoundLimitation
{
    public ESound soundId;

    /// <summary>Seconds in which the sound is not heard again; 0 for none.</summary>
    public float delayBetweenSameSounds;

    /// <summary>How many copies of the sound may be heard at once; negative for no limit.</summary>
    public int limit = 1;
}

/// <summary>A sound that rotates through its variants.</summary>
public sealed class VariantSoundItem
{
    public ESound soundId;
    public List<ESound> items = [];

    private readonly List<ESound> _resolvedItems = [];

    [NonSerialized]
    private int _nextIndex;

    /// <summary>Restarts the rotation, over the variants that exist.</summary>
    public void Rebuild(IReadOnlyDictionary<ESound, SoundItemConfig> sounds)
    {
        _nextIndex = 0;
        _resolvedItems.Clear();
        foreach (var item in items)
        {
            if (sounds.ContainsKey(item)) _resolvedItems.Add(item);
        }
    }

    /// <summary>Returns the next variant, or <see cref="ESound.None"/> if there are none.</summary>
    public ESound ResolveNext()
    {
        if (_resolvedItems.Count == 0) return ESound.None;
        if (_nextIndex >= _resolvedItems.Count) _nextIndex = 0;
        return _resolvedItems[_nextIndex++];
    }
}
