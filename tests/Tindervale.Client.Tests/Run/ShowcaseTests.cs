/*
 * Checks that taking pictures of the game leaves the course of a battle untouched. Play runs a
 * fresh headless game for fifteen seconds and lets Note write down the battle after each one; the
 * test compares the text of a run without pictures to that of a run with them.
 */
using System.Globalization;
using System.Text;
using Tindervale.Client.Bootstrap;
using Tindervale.Client.Run;
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Xunit;

namespace Tindervale.Client.Tests.Run;

public sealed class ShowcaseTests
{
    /// <summary>The same clock, seed and frames end in the same battle, whether anybody looks or not.</summary>
    [Fact]
    public void Whoever_watches_a_battle_does_not_change_it()
    {
        var unseen = Play(isSeen: false);
        Assert.Equal(unseen, Play(isSeen: true));
    }

    private static string Play(bool isSeen)
    {
        using var game = new HeadlessHost(new TindervaleGame());
        var state = new StringBuilder();
        for (var second = 0; second < 15; second++)
        {
            game.Step(60);
            // Pictures are taken at seconds 0, 3, 6, 9 and 12, each over the last, as only the act
            // of drawing matters.
            if (isSeen && second % 3 == 0) game.SavePng("showcase.png");
            // Seconds spent in other scenes leave no line, so a later start of the battle would
            // also show as a difference.
            if (Scenes.Active.Name == GameplayScene.Name) Note(game.Resolve<GameplayRuntimeController>(), state);
        }

        return state.ToString();
    }

    private static void Note(GameplayRuntimeController run, StringBuilder state)
    {
        var battle = run.Controller!;
        // The clock is noted too, so a drift in time is caught even while the health values still
        // agree.
        state.Append(CultureInfo.InvariantCulture, $"{battle.State} {battle.RunState.CurrentWave} {battle.RunState.BaseHp} {Time.Now}\n");
        foreach (var enemy in battle.RunState.AliveEnemies)
            state.Append(CultureInfo.InvariantCulture, $"{enemy.RuntimeId} {enemy.CurrentHp} {enemy.PathDistance} {enemy.SlowCharges}\n");
        foreach (var weapon in run.WeaponRuntimeService!.Runtimes)
            state.Append(CultureInfo.InvariantCulture, $"{weapon.RuntimeId} {weapon.TimeUntilNextAttack} {weapon.ActiveAbility.State.CooldownRemaining}\n");
    }
}
