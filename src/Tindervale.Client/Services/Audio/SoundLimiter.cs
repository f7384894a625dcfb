using Tindervale.Engine.Core;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Services.Audio;

/// <summary>Keeps a crowded battle from becoming noise: how often and how many times at once a sound may be heard.</summary>
internal sealed class SoundLimiter(SoundsConfig soundsConfig, AudioSourcePool audioSourcePool)
{
    private readonly Dictionary<ESound, double> _lastPlayedAt = [];

    /// <summary>Makes room for a sound, if it may be heard at all. Variants share the limits of what was asked for.</summary>
    public bool TryPrepareSlot(SoundItemConfig item, ESound commonSound)
    {
        var limitation = soundsConfig.GetSoundLimitation(commonSound);
        if (limitation is { delayBetweenSameSounds: > 0f } && _lastPlayedAt.TryGetValue(commonSound, out var lastPlayedAt)
            && Time.Real - lastPlayedAt < limitation.delayBetweenSameSounds) return false;
        if (item.soundGroup is ESoundGroup.Music or ESoundGroup.MusicMenu or ESoundGroup.MusicGame or ESoundGroup.MusicBoss) return true;

        var group = soundsConfig.GetSoundGroup(item.soundGroup);
        var policy = group?.limitPolicy ?? SoundLimitPolicy.DropNew;
        if (limitation is { limit: >= 0 } && audioSourcePool.CountSound(commonSound) >= limitation.limit
            && !TryMakeRoom(policy, item.soundGroup, commonSound)) return false;

        // Counted only now: the first rule may have made the room that the second one asks for.
        if (group is { maxActiveSfx: >= 0 } && audioSourcePool.CountGroup(item.soundGroup) >= group.maxActiveSfx
            && !TryMakeRoom(policy, item.soundGroup, commonSound)) return false;
        _lastPlayedAt[commonSound] = Time.Real;
        return true;
    }

    private bool TryMakeRoom(SoundLimitPolicy policy, ESoundGroup group, ESound commonSound) => policy switch
    {
        SoundLimitPolicy.StealOldest => audioSourcePool.TryStealOldest(group),
        SoundLimitPolicy.StealSameSoundOldest => audioSourcePool.TryStealOldest(group, commonSound),
        SoundLimitPolicy.AllowOverflow => true,
        _ => false,
    };
}
