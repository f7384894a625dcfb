/*
 * Checks the sound catalogue and the arithmetic on it: choice of variants, volumes, decibels and
 * pitch. The first test loads the game's real data, for which it starts a HeadlessHost; the others
 * build small configurations in memory.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Services.Audio;
using Xunit;

namespace Tindervale.Gameplay.Tests.Services.Audio;

public sealed class SoundsConfigTests
{
    [Fact]
    public void The_games_own_catalogue_has_every_sound_and_no_fault()
    {
        using var host = new HeadlessHost(new EmptyGame());
        var config = ContentJson.Load<SoundsConfig>("data/sounds.json");
        Assert.Empty(config.ValidateConfig());
        // None is the one value that must have no playable item. The pattern is also false for
        // null, so a missing item counts as having no clip.
        foreach (var sound in Enum.GetValues<ESound>())
            Assert.Equal(sound != ESound.None, config.GetSoundItem(sound, canUseVariant: false) is { HasClip: true });
        // The count is fixed, so adding or removing an entry in the data means changing it here as
        // well.
        Assert.Equal(107, config.sounds.Count);
    }

    [Fact]
    public void Variants_take_turns_and_unknown_ones_are_left_out()
    {
        var config = new SoundsConfig
        {
            sounds =
            [
                new SoundItemConfig { soundId = ESound.UX_QuestBtn, volume = 0.1f }, null,
                new SoundItemConfig { soundId = ESound.UX_QuestBtn }, new SoundItemConfig { soundId = ESound.UX_QuestBtn2 },
            ],
            variantSoundItems =
            [
                new VariantSoundItem { soundId = ESound.UX_QuestBtn, items = [ESound.UX_QuestBtn, ESound.UX_QuestBtn1, ESound.UX_QuestBtn2] },
                new VariantSoundItem { soundId = ESound.UX_QuestBtn2, items = [ESound.UX_QuestBtn3] },
            ],
        };
        // Of two entries with the same id the later one wins, which gives 1 and not 0.1, and the
        // null between them is skipped.
        Assert.Equal(1f, config.GetSoundItem(ESound.UX_QuestBtn, false)!.volume);
        // UX_QuestBtn1 is listed as a variant but has no item, so the turn goes from the first to
        // the third and back.
        Assert.Equal(
            [ESound.UX_QuestBtn, ESound.UX_QuestBtn2, ESound.UX_QuestBtn],
            Enumerable.Range(0, 3).Select(_ => config.GetSoundItem(ESound.UX_QuestBtn, true)!.soundId));
        // The only variant of this sound has no item, so the sound itself is used.
        Assert.Equal(ESound.UX_QuestBtn2, config.ResolveVariant(ESound.UX_QuestBtn2, true));
        Assert.Null(config.GetSoundItem(ESound.Menu_Music, true));
    }

    [Fact]
    public void Sounds_of_the_interface_have_a_volume_of_their_own()
    {
        var config = new SoundsConfig { globalSfxVolume = 0.5f, globalUxVolume = 0.5f, globalMusicVolume = 0.2f };
        var item = new SoundItemConfig { soundGroup = ESoundGroup.Ui, soundData = { volume = 0.8f } };
        // Interface sounds are scaled by both volumes, 0.5 * 0.5 * 0.8 = 0.2, while the battle
        // sound below skips the interface one: 0.5 * 0.8 = 0.4.
        Assert.Equal(0.2f, config.GetSfxVolume(item));
        Assert.Equal(0.16f, config.GetMusicVolume(item), 0.00001f);
        item.soundGroup = ESoundGroup.BattleHit;
        Assert.Equal(0.4f, config.GetSfxVolume(item));
    }

    /// <summary>
    /// The formula is 20 * log10(volume), so one half gives -6.0206. Results are held between -80
    /// and 0, and a negative volume, which has no logarithm, gets the floor.
    /// </summary>
    [Theory]
    [InlineData(1f, 0f)]
    [InlineData(3f, 0f)]
    [InlineData(0.5f, -6.0206f)]
    [InlineData(0.0001f, -80f)]
    [InlineData(-1f, -80f)]
    public void Volumes_become_decibels(float volume, float decibels) =>
        Assert.Equal(decibels, SoundsConfig.LinearToDb(volume), 0.001f);

    [Fact]
    public void The_pitch_lies_between_its_ends_in_any_order()
    {
        // With the random value fixed at 0.25 the pitch is 0.8 + 0.25 * 0.4 = 0.9, whereas ends
        // taken unsorted would give 1.1. EngineRandom is static, so it is seeded again at the end.
        EngineRandom.Replace(() => 0.25);
        Assert.Equal(0.9f, new SoundItemConfig { pitchRange = [1.2f, 0.8f] }.GetPitch(), 0.0001f);
        Assert.Equal(1f, new SoundItemConfig().GetPitch());
        EngineRandom.Seed(1);
    }
}
