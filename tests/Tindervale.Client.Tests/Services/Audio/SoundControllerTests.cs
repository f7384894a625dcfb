/*
 * Checks how the sound controller starts, limits, fades and silences effects and music in a
 * headless host. The constructor fills a configuration with seven sounds; tests may add limits or
 * variants to it, and then call Init before they expect to hear anything. Heard turns the sources
 * playing in the boot scene into sorted text, which most tests compare after stepping the host. A
 * step is a sixtieth of a second, so 15 steps are a quarter of a second.
 */
using Tindervale.Client.Services.Audio;
using Tindervale.Engine.Audio;
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Services.Audio;
using Xunit;

namespace Tindervale.Client.Tests.Services.Audio;

public sealed class SoundControllerTests : IDisposable
{
    private const ESound Hit = ESound.Battle_HitEnemy;
    private const ESound Merge = ESound.Battle_MergePawn;
    private const ESound Sell = ESound.Battle_SuccessSellWeapon;

    private readonly HeadlessHost _host = new(new EmptyGame());
    private readonly SoundsConfig _config = new();
    private readonly SoundController _sound;
    private readonly List<string> _ended = [];

    public SoundControllerTests()
    {
        AddSound(Hit, ESoundGroup.BattleHit);
        AddSound(ESound.Battle_HitEnemy1, ESoundGroup.BattleHit);
        AddSound(Merge, ESoundGroup.BattlePlayer);
        AddSound(Sell, ESoundGroup.BattlePlayer);
        AddSound(ESound.Game_Music, ESoundGroup.MusicGame);
        AddSound(ESound.Boss_Music, ESoundGroup.MusicBoss);
        AddSound(ESound.Menu_Music, ESoundGroup.MusicMenu);
        _sound = new SoundController(_config, new ApplicationSettingsData());
    }

    /// <summary>What is heard, with its volume in hundredths.</summary>
    private string Heard
    {
        get
        {
            var sources = new List<AudioSource>();
            for (var i = 0; i < Scenes.Boot.RootCount; i++) Scenes.Boot.RootAt(i).FindAll(sources);
            // The sort makes the text independent of the order of sources in the scene, and a
            // sound playing twice is listed twice.
            return string.Join(", ", sources.Where(source => source.IsPlaying)
                .Select(source => $"{source.Clip!.Name} {Numbers.RoundToInt(source.Volume * 100f)}").Order(StringComparer.Ordinal));
        }
    }

    public void Dispose()
    {
        // The controller is closed while the host and its scene still exist.
        _sound.Dispose();
        _host.Dispose();
    }

    [Fact]
    public void Nothing_is_heard_before_the_start_and_after_the_end()
    {
        // Requests made before Init are dropped rather than kept, so nothing sounds once it has
        // run. The second Init must change nothing.
        _sound.PlaySfx(Hit);
        _sound.PlayMusic(ESound.Game_Music, false, 0f);
        _sound.Init();
        _sound.Init();
        Assert.Equal("", Heard);
        _sound.PlaySfx(Hit);
        Assert.Equal("Battle_HitEnemy 100", Heard);
        _sound.Shutdown();
        _sound.PlaySfx(Hit);
        Assert.Equal("", Heard);
        // The base source is looked for on each start, so taking it away after the shutdown makes
        // the next Init throw.
        _config.BaseAudioSource = null;
        Assert.Equal("SoundsConfig.BaseAudioSource is not assigned.", Assert.Throws<InvalidOperationException>(_sound.Init).Message);
    }

    [Fact]
    public void An_effect_tells_its_end_unless_it_was_cut_off()
    {
        _sound.Init();
        Play(Hit);
        Play(Merge);
        // A sound that is stopped does not call OnComplete. After 200 steps both clips would be
        // over, yet only the one left alone has reported.
        _sound.StopSfx(Merge);
        _host.Step(200);
        Assert.Equal(["Battle_HitEnemy"], _ended);
        Assert.Equal("", Heard);
    }

    [Fact]
    public void Stopping_a_sound_stops_all_its_variants()
    {
        // The None entry is passed over: three plays give Battle_HitEnemy twice and
        // Battle_HitEnemy1 once. The fourth play refuses variants and gets the sound itself at
        // half volume.
        _config.variantSoundItems = [new VariantSoundItem { soundId = Hit, items = [Hit, ESound.None, ESound.Battle_HitEnemy1] }];
        _sound.Init();
        for (var i = 0; i < 3; i++) _sound.PlaySfx(Hit);
        _sound.PlaySfx(Hit, new SoundPlayOptions { CanUseVariant = false, Volume = 0.5f });
        Assert.Equal("Battle_HitEnemy 100, Battle_HitEnemy 100, Battle_HitEnemy 50, Battle_HitEnemy1 100", Heard);
        // Stopping the base sound reaches the variants as well as the play that had refused them.
        _sound.StopSfx(Hit);
        Assert.Equal("", Heard);
    }

    [Theory]
    [InlineData(SoundLimitPolicy.DropNew, "Battle_MergePawn, Battle_SuccessSellWeapon")]
    [InlineData(SoundLimitPolicy.StealOldest, "Battle_MergePawn, Battle_SuccessSellWeapon")]
    [InlineData(SoundLimitPolicy.StealSameSoundOldest, "Battle_MergePawn, Battle_SuccessSellWeapon")]
    [InlineData(SoundLimitPolicy.AllowOverflow, "Battle_MergePawn, Battle_SuccessSellWeapon, Battle_SuccessSellWeapon")]
    public void A_full_group_decides_by_its_policy(SoundLimitPolicy policy, string heard)
    {
        // The last Sell meets two limits at once: the group already has its two voices, and Sell
        // its one.
        _config.soundGroups = [new SoundGroup { soundGroupId = ESoundGroup.BattlePlayer, maxActiveSfx = 2, limitPolicy = policy }];
        _config.soundLimitations = [new SoundLimitation { soundId = Sell, limit = 1 }];
        _sound.Init();
        _sound.PlaySfx(Sell);
        // The step between makes Sell the older voice, so both stealing policies must pick it.
        _host.Step();
        _sound.PlaySfx(Merge);
        var before = FindVoice(Sell);
        _sound.PlaySfx(Sell);
        Assert.Equal(heard, Heard.Replace(" 100", ""));
        // Dropping the new sound and stealing the old one give the same text, so only a change of
        // source tells them apart.
        Assert.Equal(policy is SoundLimitPolicy.StealOldest or SoundLimitPolicy.StealSameSoundOldest, FindVoice(Sell) != before);
    }

    [Fact]
    public void The_same_sound_pauses_in_real_time()
    {
        // A limit of -1 does not hold back the second voice, which leaves the pause of 0.1 seconds
        // as the only hurdle. It is not over after 4 steps (0.067 s) but is after 7 (0.117 s),
        // even though the game's time stands still.
        _config.soundLimitations = [new SoundLimitation { soundId = Hit, delayBetweenSameSounds = 0.1f, limit = -1 }];
        _sound.Init();
        Time.Scale = 0f;
        _sound.PlaySfx(Hit);
        _host.Step(4);
        _sound.PlaySfx(Hit);
        Assert.Equal("Battle_HitEnemy 100", Heard);
        _host.Step(3);
        _sound.PlaySfx(Hit);
        Assert.Equal("Battle_HitEnemy 100, Battle_HitEnemy 100", Heard);
    }

    [Fact]
    public void A_delayed_effect_waits_in_the_games_time_and_respects_the_switch()
    {
        _sound.Init();
        // At double speed a delay of 0.5 seconds passes in 0.25 real ones, or 15 steps: silence
        // after 14, sound after 16.
        Time.Scale = 2f;
        _sound.PlaySfx(Hit, new SoundPlayOptions { Delay = 0.5f });
        _host.Step(14);
        Assert.Equal("", Heard);
        _host.Step(2);
        Assert.Equal("Battle_HitEnemy 100", Heard);

        _sound.PlaySfx(Merge, new SoundPlayOptions { Delay = 0.5f });
        // Switching effects off ends the playing one and also forgets the waiting one, which does
        // not come back when they are switched on again.
        _sound.SfxEnabled = false;
        Assert.Equal("", Heard);
        _sound.SfxEnabled = true;
        _host.Step(60);
        Assert.Equal("", Heard);
    }

    [Fact]
    public void Tracks_fade_into_each_other_in_real_time()
    {
        _sound.Init();
        Time.Scale = 0f;
        // A fade of zero brings the track to full volume at once, without a step.
        _sound.PlayMusic(ESound.Game_Music, true, 0f);
        Assert.Equal("Game_Music 100", Heard);
        _sound.PlayMusic(ESound.Boss_Music, false, 1f);
        // A quarter of the fade of one second has passed, although the game's time is stopped.
        _host.Step(15);
        Assert.Equal("Boss_Music 25, Game_Music 75", Heard);
        _host.Step(50);
        Assert.Equal("Boss_Music 100", Heard);
        // Asking for the current track without a restart changes nothing. With a restart, below, a
        // second copy fades in over the first.
        _sound.PlayMusic(ESound.Boss_Music, false, 1f);
        _host.Step(15);
        Assert.Equal("Boss_Music 100", Heard);
        _sound.PlayMusic(ESound.Boss_Music, true, 1f);
        _host.Step(15);
        Assert.Equal("Boss_Music 25, Boss_Music 75", Heard);
    }

    [Fact]
    public void A_track_called_back_during_its_fade_returns()
    {
        _sound.Init();
        _sound.PlayMusic(ESound.Game_Music, true, 0f);
        _sound.PlayMusic(ESound.Boss_Music, false, 1f);
        _host.Step(15);
        // The fade turns round from the volumes it had reached, so there is no jump to 0 or 100.
        // The 40 steps then outlast the new fade of 30.
        _sound.PlayMusic(ESound.Game_Music, false, 0.5f);
        Assert.Equal("Boss_Music 25, Game_Music 75", Heard);
        _host.Step(40);
        Assert.Equal("Game_Music 100", Heard);

        _sound.StopMusic(1f);
        _host.Step(30);
        // The current track counts as None as soon as the stop begins, while it is still heard at
        // half volume. It can be called back even then.
        Assert.Equal((ESound.None, "Game_Music 50"), (_sound.CurrentMusic, Heard));
        _sound.PlayMusic(ESound.Game_Music, false, 0.5f);
        _host.Step(40);
        Assert.Equal("Game_Music 100", Heard);
    }

    [Fact]
    public void Stopping_ends_both_tracks_of_a_fade()
    {
        _sound.Init();
        _sound.PlayMusic(ESound.Game_Music, true, 0f);
        _sound.PlayMusic(ESound.Boss_Music, false, 1f);
        _host.Step(15);
        // The stop takes 12 steps, and both the incoming and the outgoing track must be gone
        // within the 15.
        _sound.StopMusic(0.2f);
        _host.Step(15);
        Assert.Equal("", Heard);
    }

    [Fact]
    public void Switched_off_music_goes_on_where_it_was_but_new_wishes_are_forgotten()
    {
        _sound.Init();
        var told = new List<bool>();
        _sound.MusicEnabledChanged += told.Add;
        _sound.PlayMusic(ESound.Game_Music, true, 0f);
        _sound.MusicEnabled = false;
        // Setting the same value again raises no event, hence just one false in the list.
        _sound.MusicEnabled = false;
        // A track asked for while music is off is not remembered; switching on resumes the one
        // from before.
        _sound.PlayMusic(ESound.Boss_Music, false, 0f);
        Assert.Equal("", Heard);
        // A new settings object also says off, so the switch is kept outside the instance the
        // controller holds.
        Assert.False(new ApplicationSettingsData().MusicEnabled);
        _sound.MusicEnabled = true;
        Assert.Equal("Game_Music 100", Heard);
        Assert.Equal([false, true], told);
    }

    [Fact]
    public void The_background_is_silent_and_only_music_comes_back()
    {
        _sound.Init();
        _sound.PlayMusic(ESound.Game_Music, true, 0f);
        _sound.PlaySfx(Hit);
        _host.Background(true);
        Assert.True(_sound.IsApplicationPaused && MasterOutput.Paused);
        Assert.Equal("", Heard);
        // The music resumes on return, while the effect that was cut off is lost.
        _host.Background(false);
        Assert.Equal("Game_Music 100", Heard);
        _sound.SetExternalMute(true);
        Assert.Equal("", Heard);
    }

    private static AudioSource FindVoice(ESound sound)
    {
        var sources = new List<AudioSource>();
        for (var i = 0; i < Scenes.Boot.RootCount; i++) Scenes.Boot.RootAt(i).FindAll(sources);
        // Takes the first playing source with that clip and throws if there is none, so a caller
        // must be sure the sound is on.
        return sources.First(source => source.IsPlaying && source.Clip!.Name == sound.ToString());
    }

    /// <summary>
    /// Clips are found by the name of the enum value, and Heard and FindVoice rely on the two being
    /// equal.
    /// </summary>
    private void AddSound(ESound sound, ESoundGroup group) => _config.sounds.Add(new SoundItemConfig
    {
        soundId = sound,
        soundGroup = group,
        audioClip = AudioClip.Find(sound.ToString()),
    });

    private void Play(ESound sound) => _sound.PlaySfx(sound, new SoundPlayOptions { OnComplete = () => _ended.Add(sound.ToString()) });
}
