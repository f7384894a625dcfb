/*
 * Checks which track GameMusicPlayer asks for as bosses come and go, as music is switched on and
 * off, and as the run ends. A real battle is ticked frame by frame until enemies are alive, and
 * TestAudio keeps each request as text in Told, which the tests compare in order. When the player
 * is created matters: before the battle it starts with the game track, with a boss alive it starts
 * with the boss track.
 */
using Tindervale.Gameplay.Run;
using Tindervale.Gameplay.Services.Audio;
using Tindervale.Gameplay.Tests.Battle;
using Tindervale.Gameplay.Tests.Services.Audio;
using Xunit;

namespace Tindervale.Gameplay.Tests.Run;

public sealed class GameMusicPlayerTests
{
    private readonly TestAudio _audio = new();
    /// <summary>
    /// The one row brings two bosses, so a test can tell the first death from the last.
    /// </summary>
    private readonly TestBattle _battle = new([TestBattle.Row(1, 1, "boss", count: 2, periodicity: 0.1f)]);

    [Fact]
    public void Bosses_have_their_track_until_the_last_is_gone()
    {
        using var music = Create();
        _battle.StartBattle();
        while (_battle.Run.AliveEnemies.Count < 2) _battle.Controller.Tick(TestBattle.Frame);
        // Two bosses are alive but the boss track was asked for once, so the second arrival
        // changes nothing.
        Assert.Equal(["Game_Music again 0.5", "Boss_Music 1.5"], _audio.Told);
        _battle.Controller.ApplyRawDamage(_battle.Enemy, int.MaxValue);
        Assert.Equal(2, _audio.Told.Count);
        // A boss that reaches the base counts as gone just like a killed one, and only with this
        // last one does the game track return.
        _battle.Controller.SendEnemyToBase(_battle.Enemy);
        Assert.Equal("Game_Music 0.5", _audio.Told[2]);
    }

    [Fact]
    public void A_run_that_begins_before_a_boss_begins_with_its_track()
    {
        _battle.StartBattle();
        while (_battle.Run.AliveEnemies.Count == 0) _battle.Controller.Tick(TestBattle.Frame);
        using var music = Create();
        Assert.Equal(["Boss_Music 1.5"], _audio.Told);
    }

    [Fact]
    public void Music_switched_on_later_starts_with_what_fits_then()
    {
        _audio.MusicEnabled = false;
        using var music = Create();
        _battle.StartBattle();
        while (_battle.Run.AliveEnemies.Count == 0) _battle.Controller.Tick(TestBattle.Frame);
        _audio.Told.Clear();
        _audio.MusicEnabled = true;
        _audio.MusicEnabled = false;
        _audio.MusicEnabled = true;
        // Switching on twice gives a single start, and it is the boss track because a boss
        // appeared while music was off.
        Assert.Equal(["Boss_Music again 1.5"], _audio.Told);
    }

    [Fact]
    public void The_end_of_a_run_takes_only_its_own_track_along()
    {
        var music = Create();
        music.Dispose();
        // A second Dispose must do nothing, hence the single stop below.
        music.Dispose();
        Assert.Equal(["Game_Music again 0.5", "stop 0.5"], _audio.Told);

        music = Create();
        // Another track has taken over, so Dispose must leave it playing. The battle started
        // afterwards must not be answered either.
        _audio.PlayMusic(ESound.Menu_Music, true, 0.5f);
        _audio.Told.Clear();
        music.Dispose();
        _battle.StartBattle();
        Assert.Empty(_audio.Told);
    }

    /// <summary>Otherwise the track would resume in the menu, as soon as the player wants music again.</summary>
    [Fact]
    public void A_track_that_music_was_switched_off_in_ends_with_the_run()
    {
        var music = Create();
        _audio.MusicEnabled = false;
        _battle.StartBattle();
        while (_battle.Run.AliveEnemies.Count == 0) _battle.Controller.Tick(TestBattle.Frame);
        music.Dispose();
        Assert.Equal(ESound.None, _audio.CurrentMusic);
    }

    private GameMusicPlayer Create() => new(_audio, _battle.Controller, ESound.Game_Music, ESound.Boss_Music);
}
