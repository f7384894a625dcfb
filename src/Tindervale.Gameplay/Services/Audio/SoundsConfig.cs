using Tindervale.Engine.Audio;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Services.Audio;

/// <summary>The sound catalogue: which clip each sound is, how loud, in which group, and what limits there are.</summary>
public sealed class SoundsConfig : DataAsset
{
    private const float SilenceDecibels = -80f;
    private const float SmallestAudible = 0.0001f;

    // The names by which the mixer knows its volumes.
    public string masterVolumeParam = "MasterVolume";
    public string sfxVolumeParam = "SfxVolume";
    public string musicVolumeParam = "MusicVolume";
    public string uxVolumeParam = "UxVolume";

    // They count twice, in each sound's volume and in the mixer; content leaves them at 1.
    public float masterVolume = 1f;
    public float globalSfxVolume = 1f;
    public float globalMusicVolume = 1f;
    public float globalUxVolume = 1f;

    /// <summary>Whether to log at start-up what is wrong with the catalogue.</summary>
    public bool enableDebugLogs;

    public List<SoundItemConfig?> sounds = [];
    public List<SoundGroup> soundGroups = [];
    public List<SoundLimitation> soundLimitations = [];
    public List<VariantSoundItem> variantSoundItems = [];

    private readonly Dictionary<ESound, SoundItemConfig> _soundMap = [];
    private readonly Dictionary<ESoundGroup, SoundGroup> _groupMap = [];
    private readonly Dictionary<ESound, SoundLimitation> _limitationMap = [];
    private readonly Dictionary<ESound, VariantSoundItem> _variantMap = [];

    [NonSerialized]
    private bool _isBuilt;

    /// <summary>What all voices are made from.</summary>
    public Template<AudioSource>? BaseAudioSource { get; set; } = new("AudioSource", () =>
    {
        var source = new SceneObject("AudioSource");
        source.Add<AudioSource>();
        return source;
    });

    /// <summary>A volume from 0 to 1 as the mixer takes it.</summary>
    public static float LinearToDb(float value) =>
        value <= SmallestAudible ? SilenceDecibels : 20f * MathF.Log10(MathF.Min(value, 1f));

    public override void OnLoaded() => Rebuild();

    public void EnsureBuilt()
    {
        if (!_isBuilt) Rebuild();
    }

    /// <summary>Rebuilds the lookups. Of two entries with the same id, the later one wins.</summary>
    public void Rebuild()
    {
        _isBuilt = true;
        _soundMap.Clear();
        _groupMap.Clear();
        _limitationMap.Clear();
        _variantMap.Clear();
        foreach (var sound in sounds)
        {
            if (sound is not null) _soundMap[sound.soundId] = sound;
        }

        foreach (var group in soundGroups) _groupMap[group.soundGroupId] = group;
        foreach (var limitation in soundLimitations) _limitationMap[limitation.soundId] = limitation;
        foreach (var variants in variantSoundItems)
        {
            variants.Rebuild(_soundMap);
            _variantMap[variants.soundId] = variants;
        }
    }

    /// <summary>The sound, or with variants the one whose turn it is; asking moves the turn on.</summary>
    public SoundItemConfig? GetSoundItem(ESound sound, bool canUseVariant)
    {
        EnsureBuilt();
        return _soundMap.GetValueOrDefault(ResolveVariant(sound, canUseVariant));
    }

    public ESound ResolveVariant(ESound sound, bool canUseVariant)
    {
        EnsureBuilt();
        if (!canUseVariant || !_variantMap.TryGetValue(sound, out var variants)) return sound;
        return variants.ResolveNext() is var next and not ESound.None ? next : sound;
    }

    public SoundGroup? GetSoundGroup(ESoundGroup group)
    {
        EnsureBuilt();
        return _groupMap.GetValueOrDefault(group);
    }

    public SoundLimitation? GetSoundLimitation(ESound sound)
    {
        EnsureBuilt();
        return _limitationMap.GetValueOrDefault(sound);
    }

    public float GetSfxVolume(SoundItemConfig? item) =>
        item is null ? 0f : item.volume * item.soundData.volume * globalSfxVolume * GetGroupVolume(item.soundGroup);

    public float GetGroupVolume(ESoundGroup group) => group == ESoundGroup.Ui ? globalUxVolume : 1f;

    public float GetMusicVolume(SoundItemConfig? item) =>
        item is null ? 0f : item.volume * item.soundData.volume * globalMusicVolume;

    /// <summary>The sound's own bus, or that of its group.</summary>
    public AudioBus? GetAudioMixerGroup(SoundItemConfig item) =>
        item.soundData.mixerGroup ?? GetSoundGroup(item.soundGroup)?.soundData.mixerGroup;

    /// <summary>Sets the mixer's volumes. Interface sounds follow the effects switch.</summary>
    public void ApplyMixerVolumes(bool sfxEnabled, bool musicEnabled)
    {
        AudioBus.SetVolume(masterVolumeParam, LinearToDb(masterVolume));
        AudioBus.SetVolume(sfxVolumeParam, sfxEnabled ? LinearToDb(globalSfxVolume) : SilenceDecibels);
        AudioBus.SetVolume(musicVolumeParam, musicEnabled ? LinearToDb(globalMusicVolume) : SilenceDecibels);
        AudioBus.SetVolume(uxVolumeParam, sfxEnabled ? LinearToDb(globalUxVolume) : SilenceDecibels);
    }

    /// <summary>Returns a message for each fault of the catalogue. Such sounds stay silent; nothing else suffers.</summary>
    public List<string> ValidateConfig()
    {
        EnsureBuilt();
        var faults = new List<string>();
        if (BaseAudioSource is null) faults.Add("There is no template for voices.");
        foreach (var sound in _soundMap.Values)
        {
            if (!sound.HasClip) faults.Add($"{sound.soundId} has no clip.");
            if (sound.pitchRange is not [> 0f, > 0f]) faults.Add($"{sound.soundId} has a pitch that is not above 0.");
            if (GetAudioMixerGroup(sound) is null) faults.Add($"{sound.soundId} leads to no bus.");
        }

        foreach (var variants in _variantMap.Values)
        {
            foreach (var item in variants.items)
            {
                if (!_soundMap.ContainsKey(item)) faults.Add($"{variants.soundId} has the unknown variant {item}.");
            }
        }

        return faults;
    }
}
