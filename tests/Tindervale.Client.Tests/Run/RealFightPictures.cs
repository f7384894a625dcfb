using Tindervale.Client.Bootstrap;
using Tindervale.Client.Tests.Balance;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Activities;
using Tindervale.Gameplay.Enemies;
using Xunit;

namespace Tindervale.Client.Tests.Run;

/// <summary>
/// Whole runs, played by the pointer with what the levels before have paid. The pictures of their last preparation and their
/// last boss lie beside the tests. They take a while, so they run only when asked for: <c>-explicit on</c>.
/// </summary>
public sealed class RealFightPictures
{
    /// <summary>The shop's luck loses a run now and then.</summary>
    private const int MostTries = 4;

    [Theory(Explicit = true)]
    [InlineData(2, null)]
    [InlineData(12, null)]
    [InlineData(27, null)]
    [InlineData(45, null)]
    [InlineData(16, "hell")]
    [InlineData(16, "sewage")]
    public void The_last_boss_stands_clear_and_shows_its_health(int level, string? dungeon)
    {
        for (var seed = 1; !TryPlay(level, dungeon, seed); seed++) Assert.True(seed < MostTries, "No run reached its last boss.");
    }

    private static bool TryPlay(int level, string? dungeon, int seed)
    {
        using var player = Enter(level, dungeon, seed);
        var (buyer, run, name) = (new SimpleBuyer(player), player.Battle.RunState, $"fight-{dungeon ?? $"level-{level:00}"}");
        if (!buyer.PlayUntil(() => player.Battle.State == BattleState.Prep && run.CurrentWave == run.MaxWave)) return false;
        player.Game.Step(150);
        buyer.Prepare();
        player.Game.SavePng($"{name}-prep.png");
        buyer.Start();

        if (!buyer.PlayUntil(() => Boss() is not null)) return false;
        var boss = Boss()!;
        foreach (var (moment, health) in new[] { ("boss-comes", 0.9f), ("boss", 0.6f), ("boss-late", 0.3f) })
        {
            if (!buyer.PlayUntil(() => boss.PathDistance > 1.4f && boss.CurrentHp < boss.MaxHp * health || boss.CurrentHp <= 0)) return false;
            if (boss.CurrentHp <= 0) break;
            player.Game.SavePng($"{name}-{moment}.png");
            //CHECK
        }

        return true;

        EnemyRuntime? Boss() => run.AliveEnemies.Find(enemy => enemy.IsBoss);
    }

    private static Player Enter(int level, string? dungeon, int seed)
    {
        var player = Player.AtLevel(level);
        player.WaitForScene(MenuScene.Name);
        var income = new Income(player);
        income.EarnBefore(level);
        income.Spend();
        EngineRandom.Seed(seed);
        player.Game.Step(seed);
        if (dungeon is not null) player.Game.Resolve<DungeonRunSessionService>().QueueLaunch(dungeon, 4);
        player.EnterBattle();
        return player;
    }
}
