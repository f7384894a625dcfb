/*
 * Drives boss abilities frame by frame. Tick copies the living enemies and advances each boss
 * through cooldown and cast, with the progress kept in that boss's own runtime object, while
 * passive cycles are handed to BossPassiveCycle. Summons are spread over the cast, a cleanse lands
 * at its end, and a speed boost takes effect at once. A throw at a weapon needs two steps: the
 * cast picks the target, and the animation callback must arrive during that cast to launch the
 * projectile. Results leave through events, battle controller spawns and calls on the enemy.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Units;

namespace Tindervale.Gameplay.Battle.Enemies;

/// <summary>
/// Runs the abilities of all bosses on the road: cooldown, cast, effect, cooldown again. What runs over in a frame is
/// carried into the next step. A stunned boss stands still in all of this, but a cleansing one frees itself.
/// </summary>
public sealed class BossAbilityService
{
    private const string DisableTargetReason = "boss_disable_weapon_target";
    private const int LaunchCallbackIndex = 1;
    private const float ShortestProjectileWay = 0.01f;

    private readonly CombatRandomService _randomService;
    /// <summary>
    /// This list and the next are buffers refilled on use, so an event handler must not call Tick
    /// again while one is running.
    /// </summary>
    private readonly List<EnemyRuntime> _enemySnapshot = [];
    private readonly List<string> _candidateWeaponIds = [];

    public BossAbilityService(CombatRandomService randomService)
    {
        ArgumentNullException.ThrowIfNull(randomService);
        _randomService = randomService;
    }

    /// <summary>Raised when a cast begins, with the name of its animation trigger.</summary>
    public event Action<EnemyRuntime, string>? OnBossAbilityTriggered;

    /// <summary>Raised when a boss throws at a weapon: boss, weapon runtime id, stun seconds, projectile lifetime and range.</summary>
    public event Action<EnemyRuntime, string, float, float, float>? OnBossDisableWeaponProjectileLaunched;

    public event Action<EnemyRuntime>? OnBossCleanseApplied;

    /// <summary>Advances all abilities by one frame; called before the battle's own tick.</summary>
    public void Tick(BattleController? battleController, IReadOnlyList<IBossDisableTarget>? weapons, float deltaTime)
    {
        // Written as a negated comparison so that a NaN delta is turned away along with zero and
        // negative ones.
        if (battleController is not { State: BattleState.Battle } || weapons is null || !(deltaTime > 0f)) return;

        // Enemies that a boss brings now wait for the next frame.
        _enemySnapshot.Clear();
        _enemySnapshot.AddRange(battleController.RunState.AliveEnemies);
        foreach (var enemy in _enemySnapshot)
        {
            if (!enemy.IsAlive || enemy.BossAbilityRuntime is not { } runtime) continue;
            if (enemy.IsStunned && enemy.BossAbilityConfig.abilityType != BossAbilityType.CleanseNegativeEffects) continue;
            Advance(battleController, weapons, enemy, runtime, deltaTime);
        }
    }

    /// <summary>A boss's animation reached a marked moment: the first is the throw at a weapon.</summary>
    public void HandleAnimationCallback(EnemyRuntime? enemy, int callbackIndex)
    {
        if (callbackIndex != LaunchCallbackIndex || enemy?.BossAbilityRuntime is not { IsCasting: true } runtime
            || enemy.BossAbilityConfig.abilityType != BossAbilityType.DisableWeapon) return;
        var targetRuntimeId = runtime.PendingDisableWeaponTargetRuntimeId;
        // Cleared before the event goes out, so a second callback in the same cast launches
        // nothing.
        runtime.PendingDisableWeaponTargetRuntimeId = null;
        if (string.IsNullOrWhiteSpace(targetRuntimeId)) return;
        var config = enemy.BossAbilityConfig.disableWeapon;
        OnBossDisableWeaponProjectileLaunched?.Invoke(
            enemy, targetRuntimeId, MathF.Max(0f, config?.stunDuration ?? 0f),
            MathF.Max(ShortestProjectileWay, config?.projectileLifetime ?? 0f),
            MathF.Max(ShortestProjectileWay, config?.projectileMaxDistance ?? 0f));
    }

    /// <summary>
    /// A cast lasts at least as long as its summons need. The first comes at once, so n summons
    /// have n - 1 gaps: 4 summons at 0.5 s stretch a 1 s cast to 1.5 s.
    /// </summary>
    private static float GetCastDuration(BossAbilityDefinitionData config)
    {
        var duration = MathF.Max(0f, config.castDuration);
        return config is { abilityType: BossAbilityType.Summoner, summoner: { summonCount: >= 2 } summoner }
            ? MathF.Max(duration, MathF.Max(0f, summoner.summonPeriodicity) * (summoner.summonCount - 1))
            : duration;
    }

    /// <summary>
    /// Resets only what belongs to a cast; the cooldown and the cast count stay as they are. A
    /// target still pending here is dropped without a throw.
    /// </summary>
    private static void ClearCast(BossAbilityRuntime runtime)
    {
        runtime.PendingDisableWeaponTargetRuntimeId = null;
        runtime.IsCasting = false;
        runtime.CastRemaining = 0f;
        runtime.RemainingSummons = 0;
        runtime.TimeUntilNextSummon = 0f;
    }

    /// <param name="overshoot">How long ago within the frame the cast ended.</param>
    private static void FinishCast(EnemyRuntime enemy, BossAbilityRuntime runtime, float overshoot)
    {
        ClearCast(runtime);
        runtime.CompletedCastCount++;
        // Time past the end of the cast already counts as cooldown: a cooldown of 5 with an
        // overshoot of 0.02 starts at 4.98.
        runtime.CooldownRemaining = MathF.Max(0f, enemy.BossAbilityConfig.cooldown - overshoot);
    }

    /// <summary>
    /// Expects CastRemaining to be already lowered for this step, since that decides whether the
    /// summons still owed are due now.
    /// </summary>
    private static void Summon(BattleController battleController, EnemyRuntime enemy, BossAbilityRuntime runtime, float seconds)
    {
        if (runtime.RemainingSummons < 1 || enemy.BossAbilityConfig.summoner is not { } config) return;
        runtime.TimeUntilNextSummon -= seconds;

        // The last summon falls due exactly when the cast ends; rounding errors of a long cast must not lose it.
        var isCastOver = runtime.CastRemaining <= 0f;
        // Several summons can fall due in one long frame. The falling count ends the loop even
        // with a periodicity of 0, where they come together.
        while (runtime.RemainingSummons > 0 && (isCastOver || runtime.TimeUntilNextSummon <= 0f))
        {
            var maxHp = Numbers.RoundToInt(MathF.Max(0f, config.summonedHpFromBossMaxHpMultiplier) * enemy.MaxHp);
            // Tells the spawn how long ago it was due. With 0.1 s to wait and a step of 0.25 s,
            // the timer stands at -0.15, so the overshoot is 0.15; a periodicity of 0.5 then
            // leaves 0.35 s to the next.
            var overshoot = MathF.Min(seconds, MathF.Max(0f, -runtime.TimeUntilNextSummon));
            if (!battleController.TrySpawnSummonedEnemy(
                    enemy, config.summonUnitId, Math.Max(1, maxHp), out _, overshoot))
            {
                // One failed spawn gives up the rest of this cast's summons, but the cast itself
                // runs on to its end.
                runtime.RemainingSummons = 0;
                return;
            }

            runtime.RemainingSummons--;
            runtime.TimeUntilNextSummon += MathF.Max(0f, config.summonPeriodicity);
        }
    }

    private void Advance(
        BattleController battleController, IReadOnlyList<IBossDisableTarget> weapons, EnemyRuntime enemy,
        BossAbilityRuntime runtime, float seconds)
    {
        var config = enemy.BossAbilityConfig;
        // Runs before the ability, so a boost that starts in this step loses no time until the
        // next one.
        enemy.TickBossSpeedBoost(seconds);
        if (config.abilityType == BossAbilityType.PassiveCycle)
        {
            BossPassiveCycle.Advance(enemy, runtime, seconds);
            return;
        }

        if (!runtime.IsCasting)
        {
            // A maxCastCount of 0 or less sets no limit.
            if (config.maxCastCount > 0 && runtime.CompletedCastCount >= config.maxCastCount) return;
            var cooldown = runtime.CooldownRemaining;
            runtime.CooldownRemaining = MathF.Max(0f, cooldown - seconds);
            if (runtime.CooldownRemaining > 0f) return;
            StartCast(weapons, enemy, runtime);
            // The cast gets only what the cooldown left of the frame: 0.1 s of cooldown in a 0.25
            // s frame leaves 0.15 s. It stops here if no time is left, or if StartCast ended at
            // once or found no target.
            seconds -= MathF.Max(0f, cooldown);
            if (seconds <= 0f || !runtime.IsCasting) return;
        }

        var remaining = runtime.CastRemaining;
        runtime.CastRemaining = MathF.Max(0f, remaining - seconds);
        // The step is capped at what was left of the cast, so no summon is reported as older than
        // the cast allows. A cast of zero length gets the whole step.
        if (config.abilityType == BossAbilityType.Summoner)
            Summon(battleController, enemy, runtime, remaining > 0f ? MathF.Min(seconds, remaining) : seconds);
        if (runtime.CastRemaining > 0f) return;
        if (config.abilityType == BossAbilityType.CleanseNegativeEffects) Cleanse(enemy);
        FinishCast(enemy, runtime, remaining > 0f ? MathF.Max(0f, seconds - remaining) : 0f);
    }

    private void StartCast(IReadOnlyList<IBossDisableTarget> weapons, EnemyRuntime enemy, BossAbilityRuntime runtime)
    {
        var config = enemy.BossAbilityConfig;
        ClearCast(runtime);
        if (config.abilityType == BossAbilityType.SpeedBoost)
        {
            RaiseTrigger(enemy);
            enemy.ApplyBossSpeedBoost(config.speedBoost?.speedBonusNormalized ?? 0f, config.speedBoost?.duration ?? 0f);
            // A boost has no cast phase, yet it counts towards maxCastCount, and its cooldown
            // starts at full length.
            FinishCast(enemy, runtime, 0f);
            return;
        }

        if (config.abilityType == BossAbilityType.DisableWeapon)
        {
            runtime.PendingDisableWeaponTargetRuntimeId = ResolveDisableWeaponTarget(weapons, enemy);
            if (runtime.PendingDisableWeaponTargetRuntimeId is null)
            {
                // Nothing to throw at: it tries again after a whole cooldown, and this does not count as a cast.
                runtime.CooldownRemaining = MathF.Max(0f, config.cooldown);
                return;
            }
        }

        runtime.IsCasting = true;
        runtime.CastRemaining = GetCastDuration(config);
        if (config.abilityType == BossAbilityType.Summoner)
            runtime.RemainingSummons = Math.Max(0, config.summoner?.summonCount ?? 0);
        // Raised last, so a handler that reports the animation callback straight away already
        // finds the cast running and its target set.
        RaiseTrigger(enemy);
    }

    /// <summary>
    /// A blank trigger name raises no event, but the cast goes on.
    /// </summary>
    private void RaiseTrigger(EnemyRuntime enemy)
    {
        if (enemy.BossAbilityConfig.animationTrigger is { } trigger && !string.IsNullOrWhiteSpace(trigger))
            OnBossAbilityTriggered?.Invoke(enemy, trigger);
    }

    private void Cleanse(EnemyRuntime enemy)
    {
        var immunity = enemy.BossAbilityConfig.cleanseNegativeEffects?.immunityDuration ?? 0f;
        enemy.ClearNegativeEffects();
        enemy.ClearStun();
        enemy.SetNegativeEffectImmunity(immunity);
        enemy.SetStunImmunity(immunity);
        // Raised after the effects are cleared and the immunities set, so listeners see the boss
        // in its new state.
        OnBossCleanseApplied?.Invoke(enemy);
    }

    /// <summary>Picks a placed weapon at random, preferring those that are not stunned.</summary>
    private string? ResolveDisableWeaponTarget(IReadOnlyList<IBossDisableTarget> weapons, EnemyRuntime enemy)
    {
        // Stunned weapons are considered only when no other placed weapon is found; null means
        // there is no candidate at all.
        CollectCandidates(weapons, withStunned: false);
        if (_candidateWeaponIds.Count == 0) CollectCandidates(weapons, withStunned: true);
        if (_candidateWeaponIds.Count == 0) return null;
        var reason = string.IsNullOrEmpty(enemy.RuntimeId) ? DisableTargetReason : DisableTargetReason + "|" + enemy.RuntimeId;
        return _candidateWeaponIds[_randomService.RangeInt(0, _candidateWeaponIds.Count, reason)];
    }

    /// <summary>
    /// Replaces the previous candidates. A weapon needs a runtime id, a placement and a source item
    /// to count.
    /// </summary>
    private void CollectCandidates(IReadOnlyList<IBossDisableTarget> weapons, bool withStunned)
    {
        _candidateWeaponIds.Clear();
        for (var i = 0; i < weapons.Count; i++)
        {
            var weapon = weapons[i];
            if (!string.IsNullOrEmpty(weapon?.RuntimeId) && weapon.Placement is not null && weapon.SourceItem is not null
                && (withStunned || !weapon.IsStunned)) _candidateWeaponIds.Add(weapon.RuntimeId);
        }
    }
}
