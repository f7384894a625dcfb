/*
 * Builds an EnemyRuntime from defaults, so that a test names just the values it depends on;
 * expected log texts rely on the default runtimeId "enemy_1".
 */
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Core.Units;

namespace Tindervale.Gameplay.Tests.Battle.Enemies;

public static class TestEnemies
{
    public static EnemyRuntime Create(
        string runtimeId = "enemy_1", int maxHp = 100, float speed = 1f, float armor = 0f, bool isBoss = false,
        string unitId = "mob", EnemyPassiveConfigData? passives = null, BossAbilityDefinitionData? ability = null) =>
        new(runtimeId, 1, 1, "row", unitId, isBoss, maxHp, armor, speed, passives, ability);
}
