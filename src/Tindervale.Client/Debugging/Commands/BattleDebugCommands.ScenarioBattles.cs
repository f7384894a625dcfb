/*
 * Starts a battle for a mastery scenario, fills it with debug mobs and logs what to look for.
 * StartMasteryScenarioBattle drives the sequence: settings, battle start, damage trace, event
 * handlers, mobs, log, and last the extra casts or mines. It expects the board to be set up
 * already, because mob health and positions are derived from the scenario's first weapon. The
 * handlers for wave XP, last death and cooldown are attached to the battle's events and are
 * detached through AtWaveEnd if the wave ends before they have done their work. The debug settings
 * changed for the wave stay as they are afterwards, apart from the spawn position in some cases.
 */
using System.Globalization;
using Tindervale.Client.Run;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Debugging.Scenarios;
using Tindervale.Gameplay.Progression.Mastery;

namespace Tindervale.Client.Debugging.Commands;

// The test waves of the scenarios: enemies that stand still, with the damage trace running.
public sealed partial class BattleDebugCommands
{
    private const float MineLifetime = 10f;
    private const float MineRadius = 0.5f;

    private void StartMasteryScenarioBattle(GameplayRuntimeController runtime, MasteryScenario scenario, ScenarioBattle wave)
    {
        var subject = wave.IsNamedByScenario ? $"mastery scenario '{scenario.Name}'" : $"{scenario.StartName} mastery scenario";
        if (Battle is not { } battle)
        {
            Log.Error($"BattleDebugCommands could not resolve current BattleController for {subject}.");
            return;
        }

        // The settings are written before StartBattle so that the battle already starts under
        // them. Shooting and damage are switched back on because an earlier debug session may have
        // left them off.
        _battleDebugSettings.CustomWaveEnabled = true;
        _battleDebugSettings.SkipShoots = false;
        _battleDebugSettings.IgnoreDamage = false;
        // This handler is attached before the battle starts. AtWaveEnd ignores the change into
        // Battle, so starting the battle does not detach it again.
        if (wave.LogsCooldownAfterDeath) LogCooldownAfterFirstDeath(battle, runtime, scenario.WeaponId);
        runtime.StartBattle();
        // StartBattle gives no result here, so the state tells whether it worked. On failure
        // neither the trace nor the mobs are started.
        if (battle.State != BattleState.Battle)
        {
            Log.Error($"BattleDebugCommands could not start battle for {subject}. currentState={battle.State}.");
            return;
        }

        _damageTraceRecorder.Start("mastery:" + wave.TraceName, clearExisting: true);
        if (wave.LogsWaveXp) LogWaveXpOnce(battle, runtime, scenario.StartName);
        if (wave.FinishesAfterLastMob) FinishWaveAfterLastMob(battle, scenario.StartName);
        var instanceId = scenario.Weapons[0].InstanceId;
        // Health is given in hits of the first weapon. With MobHpInHits 3 and an effective damage
        // of 12 the mobs get 36. A missing runtime or a damage of 0 counts as 1 per hit, and
        // MobHpInHits 0 gives 0, which leaves the choice to the mob's own MaxHp.
        var mobHp = wave.MobHpInHits * Math.Max(1, FindRuntime(WeaponRuntimes?.Runtimes, instanceId)?.EffectiveStats.damage ?? 0);
        // A value here overrides the position of each mob of the wave, and null lets the mobs keep
        // their own. The field is tested first, so it wins if a wave is marked both ways.
        float? place = wave.IsInField ? FindFieldPosition(runtime, instanceId)
            : wave.IsBeforeGate ? MasteryScenarios.ResolveGatePosition(runtime.CurrentLayout?.path)
            : null;
        var positions = SpawnScenarioMobs(battle, wave, wave.ResolveMobs(scenario.FindMastery(_weaponMasteryDatabase)), place, mobHp);
        // DescribeStart runs while this message is built, after the mobs exist, and it may request
        // an ability cast. The message must therefore still be built even if its text is no longer
        // wanted. The {hp} mark is filled in here because the health is known only now.
        Log.Info(
            $"BattleDebugCommands started {subject}. {DescribeStart(runtime, wave, positions)} "
            + DescribeMastery(scenario, scenario.Watch).Replace("{hp}", mobHp.ToString(CultureInfo.InvariantCulture)));
        ActAfterStart(battle, runtime, scenario, wave);
    }

    private static string DescribeStart(GameplayRuntimeController runtime, ScenarioBattle wave, List<float> positions)
    {
        // This branch acts as well as describes: it requests the cast and puts the answer into the
        // text.
        if (wave.CastWeaponId is { } caster) return $"{caster} ability cast requested={runtime.TryManualCastWeaponAbility(caster)}.";
        if (!wave.TellsPositions) return $"Spawned {positions.Count} debug mob(s).";
        var places = string.Join(", ", positions.Select(static position => position.ToString("F2", CultureInfo.InvariantCulture)));
        var text = positions.Count == 1
            ? $"one immobile {wave.MobName} was spawned at path position {places}."
            : $"{positions.Count} immobile debug mobs were spawned at path positions {places}.";
        // A text that stands alone gets a capital first letter, so "one immobile" becomes "One
        // immobile". After "Custom wave is enabled, " it stays as it is.
        return wave.IsNamedByScenario ? "Custom wave is enabled, " + text : char.ToUpperInvariant(text[0]) + text[1..];
    }

    /// <summary>
    /// The weapon is looked up by its instance id at the place it really has in the backpack, which
    /// can differ from the scenario's origin after a shift or a fallback placement. Without a match
    /// the resolver is given null.
    /// </summary>
    private float FindFieldPosition(GameplayRuntimeController runtime, string instanceId) => MasteryScenarios.ResolveFieldPosition(
        runtime.CurrentLayout?.path, Backpack?.Placements.FirstOrDefault(placed => placed.item.instanceId == instanceId));

    private List<float> SpawnScenarioMobs(BattleController battle, ScenarioBattle wave, ScenarioMob[] mobs, float? place, int mobHp)
    {
        var positions = new List<float>(mobs.Length);
        var positionBefore = _battleDebugSettings.DebugSpawnPosition;
        foreach (var mob in mobs)
        {
            var position = place ?? mob.Position;
            // DebugSpawnMob takes no position, so the place is handed over through the shared
            // settings and must be written before each spawn.
            _battleDebugSettings.DebugSpawnPosition = position;
            positions.Add(position);
            // The larger of the two health values wins, so 36 from hits and a MaxHp of 50 give 50.
            // If neither is above 0, the mob is spawned without a health value.
            if (Math.Max(mobHp, mob.MaxHp) is > 0 and var hp) battle.DebugSpawnMob(hp);
            else battle.DebugSpawnMob();
        }

        // The earlier position comes back only when the wave tells its positions and lists more
        // than two mobs. Otherwise the setting keeps the position of the last mob spawned here.
        if (wave is { TellsPositions: true, Mobs.Length: > 2 }) _battleDebugSettings.DebugSpawnPosition = positionBefore;
        return positions;
    }

    private static void ActAfterStart(
        BattleController battle, GameplayRuntimeController runtime, MasteryScenario scenario, ScenarioBattle wave)
    {
        if (wave.QueuedCastWeaponId is { } caster)
        {
            var isQueued = runtime.QueueManualCastWeaponAbility(caster);
            Log.Info($"BattleDebugCommands queued {caster} ability cast for {scenario.StartName} scenario={isQueued}.");
        }

        // Mines are laid only for a positive damage, and only after the mobs have been spawned,
        // since each mine goes under a living enemy.
        if (wave.MineDamage <= 0) return;
        var mines = SpawnDebugMines(battle, runtime, scenario.Weapons[0].InstanceId, wave.MineDamage);
        Log.Info($"BattleDebugCommands spawned {mines} debug mines for {scenario.StartName}.");
    }

    /// <summary>Spawns a mine under every enemy, temporarily replacing the source weapon's world effect.</summary>
    private static int SpawnDebugMines(BattleController battle, GameplayRuntimeController runtime, string runtimeId, int mineDamage)
    {
        if (runtime.SpawnedWorldEffectService is not { } effects
            || FindRuntime(runtime.WeaponRuntimeService?.Runtimes, runtimeId) is not { } source) return 0;
        // All three values are saved before the first one changes, and the finally block puts them
        // back even if a spawn throws. Otherwise the weapon would go on with debug mines as its
        // world effect.
        var (type, applied, stats) = (source.SpawnedWorldEffectType, source.SpawnedWorldEffectAppliedEffectType, source.SpawnedWorldEffectStats);
        try
        {
            source.SpawnedWorldEffectType = SpawnedWorldEffectType.Mine;
            source.SpawnedWorldEffectAppliedEffectType = WeaponAppliedEffectType.None;
            source.SpawnedWorldEffectStats = new SpawnedWorldEffectStats
            {
                damage = mineDamage,
                lifetime = MineLifetime,
                detonationTriggerRadius = MineRadius,
                explosionRadius = MineRadius,
            };
            // The list is copied first, so spawning cannot disturb the enumeration. The count
            // covers only living enemies with a known world position for which Spawn reported
            // success.
            return battle.RunState.AliveEnemies.ToList().Count(enemy =>
                enemy.IsAlive && runtime.TryGetEnemyWorldPosition(enemy, out var position) && effects.Spawn(source, position));
        }
        finally
        {
            (source.SpawnedWorldEffectType, source.SpawnedWorldEffectAppliedEffectType, source.SpawnedWorldEffectStats) = (type, applied, stats);
        }
    }

    /// <summary>Runs an action once when the wave ends, so that a test wave's handlers do not outlive it.</summary>
    private static void AtWaveEnd(BattleController battle, Action act)
    {
        battle.OnBattleStateChanged += Handle;

        void Handle(BattleState state)
        {
            // A change to Battle is ignored, so this can be registered before or after the battle
            // starts. The first change to another state detaches the handler and then runs the
            // action.
            if (state == BattleState.Battle) return;
            battle.OnBattleStateChanged -= Handle;
            act();
        }
    }

    private static void LogWaveXpOnce(BattleController battle, GameplayRuntimeController runtime, string startName)
    {
        battle.OnWaveCompleted += Handle;
        // If the wave completes first, the handler has already detached itself, and this second
        // removal does nothing.
        AtWaveEnd(battle, () => battle.OnWaveCompleted -= Handle);

        void Handle(int roundId, int waveId, int reward, int xpReward)
        {
            battle.OnWaveCompleted -= Handle;
            var weapons = runtime.WeaponRuntimeService;
            var masteryXp = WeaponMasteryEconomyRewards.ResolveWaveEndXpBonus(weapons?.WeaponMasteryRunContext, weapons?.Runtimes);
            // A negative reward counts as 0, so -5 with a mastery bonus of 3 is logged as a total
            // of 3.
            var baseXp = Math.Max(0, xpReward);
            Log.Info(
                $"BattleDebugCommands wave XP result for {startName}: baseWaveXp={baseXp}, masteryWaveXp={masteryXp}, "
                + $"totalWaveXp={baseXp + masteryXp}, roundId={roundId}, waveId={waveId}.");
        }
    }

    private static void FinishWaveAfterLastMob(BattleController battle, string startName)
    {
        battle.OnEnemyDied += Handle;
        AtWaveEnd(battle, () => battle.OnEnemyDied -= Handle);

        void Handle(EnemyRuntime enemy)
        {
            // A death that caused the last ones is raised after them, when the wave is already over.
            if (battle.State != BattleState.Battle || battle.RunState.AliveEnemies.Count > 0) return;
            // The handler is detached before the wave is finished, so a death raised during
            // DebugFinishWave cannot enter it again.
            battle.OnEnemyDied -= Handle;
            Log.Info($"BattleDebugCommands force-finished wave after the last debug mob died for {startName} mastery scenario.");
            battle.DebugFinishWave();
        }
    }

    private static void LogCooldownAfterFirstDeath(BattleController battle, GameplayRuntimeController runtime, string weaponId)
    {
        const string reason = "after corroded enemy death";
        battle.OnEnemyDied += Handle;
        AtWaveEnd(battle, () => battle.OnEnemyDied -= Handle);

        void Handle(EnemyRuntime enemy)
        {
            // Whichever enemy dies first triggers the log, and detaching at once keeps later
            // deaths silent, even when no matching ability is found.
            battle.OnEnemyDied -= Handle;
            foreach (var ability in runtime.GetWeaponAbilityButtonUiStates())
            {
                if (!string.Equals(ability.WeaponId, weaponId, StringComparison.OrdinalIgnoreCase)) continue;
                // Invariant formatting keeps the decimal point the same on each system, whatever
                // culture the player's machine uses.
                Log.Info(FormattableString.Invariant(
                    $"BattleDebugCommands {weaponId} ability cooldown {reason}: remaining={ability.NextReadyCooldownRemaining}, fill={ability.CooldownFillNormalized}, readyCharges={ability.ReadyCharges}."));
                return;
            }

            Log.Warning($"BattleDebugCommands could not find {weaponId} ability UI state {reason}.");
        }
    }
}
