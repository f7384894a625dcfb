using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat.Firing;

/// <summary>
/// Picks the enemies of weapons that strike several at once. The returned list is reused: copy it before hitting.
/// </summary>
public sealed class WeaponMultiTargetResolver
{
    private const int AttemptsPerEnemy = 3;

    private readonly EnemyQueryService _enemyQueryService;
    private readonly List<EnemyRuntime> _multiTargetBuffer = [];

    public WeaponMultiTargetResolver(EnemyQueryService enemyQueryService)
    {
        ArgumentNullException.ThrowIfNull(enemyQueryService);
        _enemyQueryService = enemyQueryService;
    }

    public static bool IsMultiShotWeapon(WeaponRuntime? weapon) =>
        weapon is { HitDeliveryType: WeaponHitDeliveryType.Projectile, EffectiveStats.multiShotProjectileCount: > 1 };

    public static int ResolveTemporaryTargetCountOverride(WeaponRuntime? weapon) =>
        Math.Max(0, weapon?.TemporaryTargetCountOverride ?? 0);

    /// <summary>One enemy for each projectile, from the front; the last of them takes the remaining projectiles.</summary>
    public List<EnemyRuntime> ResolveMultiShotTargets(BattleController? battleController, WeaponRuntime? weapon)
    {
        _multiTargetBuffer.Clear();
        return battleController is null || weapon is null
            ? _multiTargetBuffer
            : _enemyQueryService.GetFirstOnPathEnemiesWithLastRepeat(
                battleController.RunState.AliveEnemies, Math.Max(1, weapon.EffectiveStats.multiShotProjectileCount),
                _multiTargetBuffer);
    }

    /// <summary>The chosen enemy and others by chance; with too few of them the last one is struck again.</summary>
    public List<EnemyRuntime> ResolveRandomInstantHitTargets(
        BattleController? battleController, EnemyRuntime? primaryTarget, int targetCount)
    {
        _multiTargetBuffer.Clear();
        if (battleController is null || targetCount < 1) return _multiTargetBuffer;
        if (primaryTarget is { IsAlive: true }) _multiTargetBuffer.Add(primaryTarget);
        var enemies = battleController.RunState.AliveEnemies;
        var attempts = Math.Max(1, AttemptsPerEnemy * enemies.Count);
        for (; attempts > 0 && _multiTargetBuffer.Count < targetCount; attempts--)
        {
            if (!_enemyQueryService.TryGetRandomEnemy(enemies, out var enemy)) break;
            if (!HasEnemy(enemy)) _multiTargetBuffer.Add(enemy);
        }

        while (_multiTargetBuffer.Count > 0 && _multiTargetBuffer.Count < targetCount) _multiTargetBuffer.Add(_multiTargetBuffer[^1]);
        return _multiTargetBuffer;
    }

    private bool HasEnemy(EnemyRuntime enemy)
    {
        foreach (var other in _multiTargetBuffer)
        {
            if (string.Equals(other.RuntimeId, enemy.RuntimeId, StringComparison.Ordinal)) return true;
        }

        return false;
    }
}
