/*
 * Checks how EnemyQueryService filters, orders and picks enemies as targets. The helpers At and
 * Dead place enemies at a chosen distance along the path, and Ids reduces a result to ids so that
 * its order can be compared.
 */
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Core.Weapons;
using Xunit;

namespace Tindervale.Gameplay.Tests.Battle.Enemies;

public sealed class EnemyQueryServiceTests
{
    private readonly EnemyQueryService _queries = new(5);

    [Fact]
    public void The_enemy_nearest_the_base_comes_first_and_ids_sort_as_text()
    {
        List<EnemyRuntime?> enemies = [At("enemy_9", 3f), At("enemy_2", 1f), null, At("enemy_10", 3f), Dead("enemy_1")];

        // Both enemies at distance 3 are told apart by id, and as text enemy_10 comes before
        // enemy_9. The missing and the dead enemy are left out.
        Assert.Equal(["enemy_10", "enemy_9", "enemy_2"], Ids(_queries.GetValidEnemiesSortedByPathProgress(enemies)));
        // All three were created with the same health, so their order in the list remains.
        Assert.Equal(["enemy_9", "enemy_2", "enemy_10"], Ids(_queries.GetEnemiesOrderedForTargeting(enemies, TargetingMode.Strongest)));
        Assert.Equal(["enemy_10", "enemy_9"], Ids(_queries.GetTopEnemiesByPathProgress(enemies, 2)));
        // Four are asked for and three are there, so the last one fills the fourth place.
        Assert.Equal(
            ["enemy_10", "enemy_9", "enemy_2", "enemy_2"], Ids(_queries.GetFirstOnPathEnemiesWithLastRepeat(enemies, 4)));
        // The random order is not fixed, so the ids are sorted and only their presence is checked.
        Assert.Equal(
            ["enemy_10", "enemy_2", "enemy_9"],
            Ids(_queries.GetEnemiesOrderedForTargeting(enemies, TargetingMode.Random)).Order(StringComparer.Ordinal));
    }

    [Theory]
    [InlineData(0, "enemy_10")]
    [InlineData(1, "enemy_10")]
    [InlineData(2, "enemy_9")]
    [InlineData(5, "enemy_2")]
    public void The_place_on_the_road_counts_from_one(int index, string expected)
    {
        // Places 0 and 1 both mean the first enemy, and a place past the end, 5 of 3, gives the
        // last.
        Assert.True(_queries.TryGetFirstOnPathEnemy(
            [At("enemy_9", 3f), At("enemy_2", 1f), At("enemy_10", 3f)], out var enemy, index));
        Assert.Equal(expected, enemy.RuntimeId);
    }

    [Fact]
    public void An_empty_road_has_no_target()
    {
        Assert.False(_queries.TryGetFirstOnPathEnemy([Dead("enemy_1")], out _));
        Assert.False(_queries.TryGetRandomEnemy(null, out _));
        Assert.False(_queries.TryGetFirstAliveEnemy([], out _));
        Assert.Empty(_queries.GetFirstOnPathEnemiesWithLastRepeat([], 3));
    }

    private static EnemyRuntime At(string id, float distance)
    {
        var enemy = TestEnemies.Create(id);
        enemy.PathDistance = distance;
        return enemy;
    }

    private static EnemyRuntime Dead(string id)
    {
        // Farther than the living enemies in these tests, so it would come first if the dead were
        // not left out.
        var enemy = At(id, 9f);
        enemy.ApplyDamage(1000);
        return enemy;
    }

    private static IEnumerable<string> Ids(List<EnemyRuntime> enemies) => enemies.Select(enemy => enemy.RuntimeId);
}
