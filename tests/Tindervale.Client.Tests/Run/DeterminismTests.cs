/*
 * Plays one battle twice, once without pictures and once with them, and compares the two text
 * logs. Play drives a RunStage for 900 frames and has Note append the state after every 60. Equal
 * strings mean that drawing fed nothing back into the rules.
 */
using System.Globalization;
using System.Text;
using Tindervale.Engine.Core;
using Xunit;

namespace Tindervale.Client.Tests.Run;

public sealed class DeterminismTests
{
    /// <summary>The same clock, seed, frames and actions end in the same battle, whether anybody looks or not.</summary>
    [Fact]
    public void Whoever_watches_a_battle_does_not_change_it()
    {
        var unseen = Play(isSeen: false);
        Assert.Equal(unseen, Play(isSeen: true));
    }

    private static string Play(bool isSeen)
    {
        using var stage = new RunStage(
            ("TheBoy", 2, 0, 0), ("Iceman", 4, 1, 0), ("Electrician", 2, 2, 0), ("GreenSnake", 1, 0, 3), ("Marine", 1, 4, 2));
        stage.Fight();
        var state = new StringBuilder();
        for (var second = 0; second < 15; second++)
        {
            stage.Game.Step(60);
            // The cast at a fixed point, after 120 frames, puts the same player's action into both
            // runs.
            if (second == 1) Assert.True(stage.Host.TryManualCastWeaponAbility("Iceman"));
            // Pictures are taken in rounds 0, 3, 6, 9 and 12, each before the note that would show
            // their effect.
            if (isSeen && second % 3 == 0) stage.Game.SavePng("determinism.png");
            Note(stage, state);
        }

        return state.ToString();
    }

    private static void Note(RunStage stage, StringBuilder state)
    {
        var run = stage.Battle.RunState;
        state.Append(CultureInfo.InvariantCulture, $"{stage.Battle.State} {run.CurrentWave} {run.BaseHp} {Time.Now}\n");
        foreach (var enemy in run.AliveEnemies)
            state.Append(CultureInfo.InvariantCulture, $"{enemy.RuntimeId} {enemy.CurrentHp} {enemy.PathDistance} {enemy.SlowCharges}\n");
        foreach (var weapon in stage.Weapons)
            state.Append(CultureInfo.InvariantCulture, $"{weapon.RuntimeId} {weapon.TimeUntilNextAttack} {weapon.ActiveAbility.State.CooldownRemaining}\n");
    }
}
