using Tindervale.Client.Core;
using Tindervale.Client.Presentation.Enemies;
using Tindervale.Client.Run.Shell;
using Tindervale.Client.Tests.Balance;
using Tindervale.Client.Tests.Presentation.Enemies;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Meta.Activities;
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

    private const float OutOfTheDoor = 1.4f;

    /// <summary>A boss that was pictured with this share of its health may fall before the next picture.</summary>
    private const float SeenWell = 0.6f;

    private const int DungeonStageIndex = 4;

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
        var (boss, sight) = (Boss()!, new Sight(player.Game.Resolve<GameplayUiShell>().HudView!));
        foreach (var (moment, health) in new[] { ("boss-comes", 0.9f), ("boss", SeenWell), ("boss-late", 0.3f) })
        {
            buyer.PlayUntil(() => boss.PathDistance > OutOfTheDoor && boss.CurrentHp < boss.MaxHp * health);
            if (!run.AliveEnemies.Contains(boss)) return health < SeenWell;
            player.Game.SavePng($"{name}-{moment}.png");
            Assert.Empty(sight.FindHidden());
            Assert.Equal(boss.CurrentHp / (float)boss.MaxHp, BarOf(boss, player).hpFillTransform!.LocalScale.X, 0.001f);
        }

        return true;

        EnemyRuntime? Boss() => run.AliveEnemies.Find(enemy => enemy.IsBoss);
    }

    private static EnemyHpBar BarOf(EnemyRuntime enemy, Player player)
    {
        player.Host.TryGetEnemyWorldPosition(enemy, out var place);
        var bar = Sight.Monsters().Single(view => view.Transform.Position == place && Sight.IsBoss(view)).hpBar!;
        Assert.True(bar.hpBarRoot!.ActiveInHierarchy);
        return bar;
    }

    private static Player Enter(int level, string? dungeon, int seed)
    {
        var player = Player.AtLevel(level);
        player.WaitForScene(SceneNames.Menu);
        var income = new Income(player);
        income.EarnBefore(level);
        income.Spend();
        EngineRandom.Seed(seed);
        player.Game.Step(seed);
        if (dungeon is not null) player.Game.Resolve<DungeonRunSessionService>().QueueLaunch(dungeon, DungeonStageIndex);
        player.EnterBattle();
        return player;
    }
}
