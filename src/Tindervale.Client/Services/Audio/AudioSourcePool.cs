using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Services.Audio;

/// <summary>The voices of all effects. There are as many as were ever needed at once, and they are used again.</summary>
internal sealed class AudioSourcePool(SoundsConfig soundsConfig, Transform parent)
{
    private readonly Queue<AudioSourceData> _available = new();

    // In the order in which they began.
    private readonly List<AudioSourceData> _active = [];

    public void Prewarm()
    {
        foreach (var group in (ReadOnlySpan<ESoundGroup>)
            [ESoundGroup.None, ESoundGroup.Ui, ESoundGroup.BattleHit, ESoundGroup.BattlePlayer, ESoundGroup.BattleZombies])
        {
            for (var i = soundsConfig.GetSoundGroup(group)?.prewarmCount ?? 0; i > 0; i--) _available.Enqueue(Create());
        }
    }

    public AudioSourceData Acquire()
    {
        var voice = _available.TryDequeue(out var free) ? free : Create();
        _active.Add(voice);
        return voice;
    }

    public int CountGroup(ESoundGroup group)
    {
        var count = 0;
        for (var i = 0; i < _active.Count; i++)
        {
            if (_active[i].SoundGroup == group) count++;
        }

        return count;
    }

    public int CountSound(ESound commonSound)
    {
        var count = 0;
        for (var i = 0; i < _active.Count; i++)
        {
            if (_active[i].CommonSound == commonSound) count++;
        }

        return count;
    }

    /// <summary>Ends the effect of the group, or that one sound of it, that began first.</summary>
    public bool TryStealOldest(ESoundGroup group, ESound? commonSound = null)
    {
        for (var i = 0; i < _active.Count; i++)
        {
            if (_active[i].SoundGroup != group || (commonSound is not null && _active[i].CommonSound != commonSound)) continue;
            Release(i);
            return true;
        }

        return false;
    }

    public void StopSfx(ESound commonSound)
    {
        for (var i = _active.Count - 1; i >= 0; i--)
        {
            if (_active[i].CommonSound == commonSound) Release(i);
        }
    }

    public void StopGroup(ESoundGroup group)
    {
        for (var i = _active.Count - 1; i >= 0; i--)
        {
            if (_active[i].SoundGroup == group) Release(i);
        }
    }

    public void StopAllSfx()
    {
        for (var i = _active.Count - 1; i >= 0; i--) Release(i);
    }

    /// <summary>Frees the voices whose effect has ended, and calls their completion callbacks.</summary>
    public void ReleaseFinished()
    {
        for (var i = _active.Count - 1; i >= 0; i--)
        {
            // A callback may stop other sounds.
            if (i < _active.Count && !_active[i].AudioSource.IsPlaying) Release(i)?.Invoke();
        }
    }

    private AudioSourceData Create() => new(Templates.Create(soundsConfig.BaseAudioSource!, parent));

    /// <summary>Frees a voice and returns its completion callback, which only an effect that played to its end calls.</summary>
    private Action? Release(int index)
    {
        var voice = _active[index];
        _active.RemoveAt(index);
        var callback = voice.Callback;
        voice.Callback = null;
        voice.AudioSource.Stop();
        voice.AudioSource.Clip = null;
        _available.Enqueue(voice);
        return callback;
    }
}
