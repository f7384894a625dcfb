/*
 * Plays long stretches of the real game and measures the sound that comes out, to guard the
 * balance between effects and music. A Player walks through menus or a battle, while a
 * SoundRecorder set up beforehand notes each clip that starts and, where asked, mixes effects and
 * music into two tracks. Measure turns those tracks into a peak, a share of rounded samples and a
 * distance in decibels. A recorder has to exist before the sounds it should note.
 */
using Tindervale.Client.Core;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.Tests.Balance;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Engine.Audio;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Services.Audio;
using Xunit;

namespace Tindervale.Client.Tests.Services.Audio;

/// <summary>What a player hears, with the catalogue and the clips that ship.</summary>
public sealed class WholeGameSoundTests(ITestOutputHelper output)
{
    private const int LateLevel = 45;

    [Fact]
    public void The_last_wave_of_a_late_level_neither_clips_nor_drowns_the_music()
    {
        using var player = Player.AtLevel(LateLevel);
        player.WaitForScene(SceneNames.Menu);
        var income = new Income(player);

        // Strong enough to reach the last wave whatever the shop deals.
        income.EarnBefore(2 * LateLevel);
        income.Spend();
        // The recorder needs this variable before there is a battle. While it is null nothing is
        // mixed; once it is set, the condition sees the new value.
        BattleController? battle = null;
        var recorder = new SoundRecorder
        {
            MixesWhile = () => battle is { State: BattleState.Battle, RunState: var run } && run.CurrentWave == run.MaxWave,
        };
        player.EnterBattle();
        battle = player.Battle;

        new SimpleBuyer(player).Play();

        // Only the last wave is mixed, so an empty track means that the buyer did not get there.
        Assert.NotEmpty(recorder.Music);
        var (peak, rounded, effectsOverMusic) = Measure(recorder);
        // The peak is judged after the clipper: at least 0.3, so that the battle is not too quiet,
        // and short of full scale.
        Assert.InRange(SoftClipper.Apply(peak), 0.3f, 0.99f);

        // The clipper is for rare peaks; if it works all the time, the battle sounds distorted.
        Assert.InRange(rounded, 0, 0.001);
        Assert.InRange(effectsOverMusic, -9, 3);

        var hits = recorder.Started.FindAll(start => start.Sound is >= ESound.Battle_HitEnemy and <= ESound.Battle_HitEnemy5);
        // Battle_HitEnemy and its five numbered variants make six, and all of them must have been
        // heard.
        Assert.Equal(6, hits.DistinctBy(hit => hit.Sound).Count());
        // No two hits may start at the same moment, as they would add up to one loud bang.
        Assert.Equal(hits.Count, hits.DistinctBy(hit => hit.Seconds).Count());

        // What comes often stays in the background, and a boss is no mere click.
        var yawns = recorder.Started.FindAll(start => start.IsMixed && $"{start.Sound}".Contains("Roar", StringComparison.Ordinal));
        output.WriteLine($"{yawns.Count / recorder.Seconds * 60:F0} yawns a minute");
        // Seconds counts only mixed time, so only roars from that time are counted: 5 in 30
        // seconds would be 10 a minute.
        Assert.InRange(yawns.Count / recorder.Seconds * 60, 5, 20);
        Assert.InRange(yawns.Max(yawn => yawn.Decibels), -40, hits.Max(hit => hit.Decibels) + 0.5);
        // Three decibels are about double the power.
        Assert.True(LoudnessOf(ESound.Battle_BossSpawn) > LoudnessOf(ESound.UX_CommonBtn) + 3);

        double LoudnessOf(ESound sound) => recorder.Started.Find(start => start.Sound == sound).Decibels;
    }

    [Fact]
    public void A_walk_through_the_camp_does_not_drown_its_music()
    {
        using var player = Player.AtLevel(LateLevel);
        player.WaitForScene(SceneNames.Menu);
        player.RefuseOffers();
        var recorder = new SoundRecorder { MixesWhile = static () => true };
        // The menu track may have begun before the recorder was there; the restart gives it a
        // fresh start without a fade.
        player.Game.Resolve<IAudioService>().PlayMusic(ESound.Menu_Music, restart: true, fadeDuration: 0f);

        foreach (var tab in (string[])["Squad", "Shop", "Talents", "Camp", "Squad", "Shop", "Talents", "Camp"])
        {
            player.Click(tab);
            // Each tab gets 120 frames, so that its sounds can play out against the music before
            // the next click.
            player.Game.Step(120);
        }

        Assert.InRange(Measure(recorder).EffectsOverMusic, -20, -6);
    }

    [Fact]
    public void Music_that_is_switched_on_in_the_camp_is_heard_at_once()
    {
        using var player = Player.AtLevel(LateLevel);
        // Switched off before the menu loads, so that its track is first asked for while music is
        // off.
        player.Game.Resolve<IAudioService>().MusicEnabled = false;
        player.WaitForScene(SceneNames.Menu);
        player.RefuseOffers();
        var recorder = new SoundRecorder();
        player.Click(player.Game.Resolve<MenuShell>().headerController!.settingsButton!.Transform);
        player.Game.Step(60);
        // Opening the settings must not start the track, or the check after the click would prove
        // nothing.
        Assert.DoesNotContain(recorder.Started, start => start.Sound == ESound.Menu_Music);

        player.Game.Click("MusicButton");
        Assert.Contains(recorder.Started, start => start.Sound == ESound.Menu_Music);
    }

    [Fact]
    public void A_disabled_button_knocks_instead_of_clicking()
    {
        using var player = Player.Untaught();
        player.WaitForScene(SceneNames.Gameplay);
        var recorder = new SoundRecorder();

        // The music was playing before, and goes on in the recorder.
        player.Game.Step();
        Assert.Equal(ESound.Game_Music, Assert.Single(recorder.Started).Sound);
        // Emptied so that the single sound found at the end can only come from the click.
        recorder.Started.Clear();

        // The backpack is still empty.
        player.Click("START");

        Assert.Equal(ESound.UX_DisabledBtn, Assert.Single(recorder.Started).Sound);
    }

    private (float Peak, double Rounded, double EffectsOverMusic) Measure(SoundRecorder recorder)
    {
        // The two tracks grow together, so the samples pair up. They are added before the absolute
        // value is taken, because it is their sum that reaches the clipper.
        var sum = recorder.Music.Zip(recorder.Effects, (music, effects) => MathF.Abs(music + effects)).ToList();
        // A difference of decibels is a ratio: effects at half the amplitude of the music give
        // about -6.
        var effectsOverMusic = Decibels(recorder.Effects) - Decibels(recorder.Music);
        var rounded = sum.Count(sample => sample > SoftClipper.Knee) / (double)sum.Count;
        output.WriteLine($"Peak {sum.Max():F2}, {rounded:P3} rounded off, effects {effectsOverMusic:F1} dB above the music");
        return (sum.Max(), rounded, effectsOverMusic);
    }

    /// <summary>
    /// Averages the squares, which is the power, hence the factor 10. An empty list makes Average
    /// throw, so something must have been mixed first.
    /// </summary>
    private static double Decibels(List<float> samples) => 10 * Math.Log10(samples.Average(sample => sample * sample));
}
