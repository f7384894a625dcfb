using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;

namespace Tindervale.Gameplay.Combat.Hits;

// Hits that leap on along the road.
public sealed partial class WeaponHitResolver
{
    /// <summary>The share of the weapon's damage by place in the chain; the last one holds for all that follow.</summary>
    private static readonly float[] s_chainDamageFalloff = [1f, 0.7f, 0.5f, 0.3f];

    /// <summary>Hits the enemies behind the first target, which may be dead by now.</summary>
    public bool ApplyChainFollowUp(
        BattleController? battleController, WeaponRuntime? sourceWeapon, EnemyRuntime? firstTarget,
        IReadOnlyList<EnemyRuntime>? aliveEnemies, in WeaponHitCallbacks callbacks, int forcedChainTargetCount)
    {
        if (battleController is null || sourceWeapon is null || firstTarget is null) return false;
        var targets = _enemyLists.Copy(
            _chainResolver.ResolveChainTargets(sourceWeapon, firstTarget, aliveEnemies, forcedChainTargetCount));
        if (targets.Count > 0) callbacks.OnChainFlightResolved?.Invoke(sourceWeapon, firstTarget, targets);
        var hasHit = false;
        for (var i = 0; i < targets.Count; i++)
        {
            if (!targets[i].IsAlive) continue;
            var damage = ResolveChainDamage(sourceWeapon, targets[i], i + 1, out var isCritical);
            hasHit |= ApplyHit(
                battleController, sourceWeapon, targets[i], damage, isCritical, callbacks, out _,
                damageTypeOverride: DamageTypes.Chain);
        }

        _enemyLists.Return(targets);
        return hasHit;
    }

    /// <param name="chainIndex">0 is the enemy that was struck first.</param>
    public int ResolveChainDamage(WeaponRuntime? weapon, EnemyRuntime? target, int chainIndex, out bool isCritical)
    {
        isCritical = false;
        if (weapon is null || target is null) return 0;
        var share = s_chainDamageFalloff[Math.Clamp(chainIndex, 0, s_chainDamageFalloff.Length - 1)];
        return ResolveCustomHitDamage(
            weapon, target, Numbers.RoundToInt(share * Math.Max(0, weapon.EffectiveStats.damage)), out isCritical);
    }
}
