/*
 * Joins the combat services to one BattleController, with one random service and one sub-tick
 * scheduler shared among them. The constructor creates the services, connects their events in Wire
 * and then loads the board; StartWave has to run before Step, which fights only while the battle
 * state is Battle. Within a step, weapons raise events that Fire, FireExtra, Bounce and Continue
 * turn into projectiles, and finished projectiles come back through Land as damage or world
 * effects. Actions queued on the scheduler take effect when Fight flushes it.
 */
using System.Numerics;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Abilities;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Combat.Firing;
using Tindervale.Gameplay.Combat.Projectiles;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Core.Units;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Tests.Combat;

/// <summary>
/// A battle without views: it answers combat's questions about places and makes projectiles, as the battle field would.
/// Enemies stand where the road has them, the backpack lies ten cells below. The combat benchmark uses it too.
/// </summary>
public sealed class CombatStage
{
    /// <summary>
    /// A power of two, so sums of frames are exact in binary: 16 frames are 0.25 s and 32 are 0.5
    /// s, without rounding drift in the tests' timings.
    /// </summary>
    public const float Frame = 1f / 64f;

    /// <summary>
    /// Held in a field so that Fight hands over the same delegate every frame instead of allocating
    /// a new one.
    /// </summary>
    private readonly EnemyWorldPositionResolver _getEnemyPosition;
    private readonly ProjectileTargetPositionResolver _getTargetPosition;

    public CombatStage(
        IReadOnlyList<WeaponDefinitionData> weapons, IEnumerable<BackpackPlacementData> board, IEnumerable<WaveRowConfigData?> rows,
        IReadOnlyList<UnitTypeConfigData> units, int seed = 1, BattleDebugSettings? debugSettings = null,
        EnemyEffectBlockRules blockRules = default)
    {
        var state = new ProjectSaveState();
        var road = CreateRoad();
        // With both preparation delays at zero, StartWave needs to tick through no waiting time
        // before the fight.
        Battle = new BattleController(
            rows, units, road, new TimeManager(state, new DateTimeService(state, () => { })), debugSettings, null,
            startingBaseHp: 100f, prepareWaveDelay: 0f, prepareBossDelay: 0f);
        Random = new CombatRandomService(seed);
        Roster = new WeaponRuntimeService(weapons, null);
        Abilities = new WeaponAbilityRuntimeService(0.5f, Random);
        AbilityEffects = new WeaponActiveAbilityEffectService(Random, blockRules);
        Combat = new WeaponCombatService(Battle.EnemyQueryService, debugSettings, Random, Scheduler, blockRules);
        Fields = new EnemyFieldEffectService(Random, Scheduler, blockRules);
        WorldEffects = new SpawnedWorldEffectService(Random, Scheduler, blockRules);
        Projectiles = new ProjectileService(Scheduler);
        _getEnemyPosition = GetPosition;
        // An id without a living enemy gives false. The position is set first because the && may
        // skip GetPosition, and an out value has to be assigned on every path.
        _getTargetPosition = (string id, out Vector3 position) =>
        {
            position = default;
            return WeaponCombatService.TryGetAliveTarget(Battle, id, out var enemy) && GetPosition(enemy, out position);
        };
        // Needs all the services above, since it subscribes to them and binds them to one another.
        Wire();
        // Creates the weapon runtimes from the board; the fields and abilities below are built
        // from Roster.Runtimes, so this has to come before them.
        Roster.RebuildFromBackpackState(new BackpackStateData { placements = [.. board] });
        Fields.RebuildFromWeapons(Roster.Runtimes, road.size);
        Abilities.RebuildFromWeaponRuntimes(Roster.Runtimes);
        Roster.ResetWeaponCooldowns();
    }

    public BattleController Battle { get; }

    public CombatRandomService Random { get; }

    public CombatSubTickScheduler Scheduler { get; } = new();

    public WeaponRuntimeService Roster { get; }

    public WeaponAbilityRuntimeService Abilities { get; }

    public WeaponActiveAbilityEffectService AbilityEffects { get; }

    public WeaponCombatService Combat { get; }

    public EnemyFieldEffectService Fields { get; }

    public SpawnedWorldEffectService WorldEffects { get; }

    public ProjectileService Projectiles { get; }

    /// <summary>
    /// Read at the moment of each spawn, so a change affects later projectiles and not those
    /// already in flight.
    /// </summary>
    public float ProjectileSpeed { get; set; } = 20f;

    /// <summary>
    /// The battle's own list: AddEnemy and the tests put enemies straight into it or clear it, past
    /// the wave's spawning.
    /// </summary>
    public List<EnemyRuntime> Enemies => Battle.RunState.AliveEnemies;

    /// <summary>A wave under way with enemies of 1000 HP that stand in a row, the first one nearest the base.</summary>
    public static CombatStage WithStandingEnemies(
        IReadOnlyList<WeaponDefinitionData> weapons, int enemyCount, IEnumerable<BackpackPlacementData> board,
        BattleDebugSettings? debugSettings = null, EnemyEffectBlockRules blockRules = default)
    {
        // The row is there to give the battle a wave to run. Its one mob has a first exit delay of
        // 1e9 seconds, so it stays out of play and the tests meet just the enemies added below.
        var stage = new CombatStage(
            weapons, board,
            [new WaveRowConfigData { CycleCount = 1, UnitID_01 = "mob", Count_01 = 1, HP_01 = 1, waveReward = 1, firstExitDelay = 1e9f }],
            [new UnitTypeConfigData { unitId = "mob" }], debugSettings: debugSettings, blockRules: blockRules);
        stage.StartWave();
        // Path distances run 5, 4, 3 and so on, which puts the enemies at x = 5.5, 4.5, 3.5. They
        // join after StartWave, so its ticks do not touch them.
        for (var i = 0; i < enemyCount; i++) stage.AddEnemy($"enemy_{i}", 5f - i);
        return stage;
    }

    /// <summary>
    /// Adds an enemy that neither moves nor blocks damage, as speed and armor are 0. It stands in
    /// the middle of a cell of the road's row: distance 5 gives (5.5, 1.5), which is cell (5, 1).
    /// </summary>
    public EnemyRuntime AddEnemy(string id, float pathDistance, bool isBoss = false, int maxHp = 1000)
    {
        var enemy = new EnemyRuntime(id, 1, 1, "row", "mob", isBoss, maxHp, armor: 0f, speed: 0f)
        {
            PathDistance = pathDistance,
            PathPosition = new Vector2(pathDistance + 0.5f, 1.5f),
        };
        Enemies.Add(enemy);
        return enemy;
    }

    /// <summary>
    /// The path has 11 cells, x from -1 to 9 in row 1, so it begins and ends one cell outside the
    /// grid, whose columns are 0 to 8.
    /// </summary>
    public static LevelPathConfigData CreateRoad() => new()
    {
        size = new GridSize(9, 3),
        path = [.. Enumerable.Range(-1, 11).Select(x => new GridCoord(x, 1))],
    };

    public bool GetPosition(EnemyRuntime enemy, out Vector3 position)
    {
        position = new Vector3(enemy.PathPosition, 0f);
        return true;
    }

    public bool GetPathPosition(float normalizedPath, out Vector3 position)
    {
        Battle.TryGetPathPositionAtNormalizedPath(normalizedPath, out var point);
        position = new Vector3(point, 0f);
        return true;
    }

    /// <summary>Begins the wave; the weapons are as new.</summary>
    public void StartWave()
    {
        // Only the battle is ticked while it prepares, so no weapon or ability time passes. The
        // rows must contain a wave that can start, or the loop below does not end.
        Battle.StartBattle();
        while (Battle.State != BattleState.Battle) Battle.Tick(Frame);
        Roster.ResetWeaponCooldowns();
        Abilities.ResetForBattleStart(Roster.Runtimes);
        // A tick of zero seconds updates the roster after the resets without using up any
        // cooldown.
        Roster.Tick(0f);
    }

    /// <summary>One frame, in the order in which the game runs it.</summary>
    public void Step(float deltaTime = Frame)
    {
        // The derived combat state is worked out again only when TickStuns reports a change.
        if (Roster.TickStuns(deltaTime)) Roster.RefreshDerivedCombatState();
        Abilities.Tick(deltaTime, Roster.Runtimes);
        AbilityEffects.Tick(deltaTime);
        Battle.Tick(deltaTime);
        // The state is read after Battle.Tick because that tick may change it. Outside a fight the
        // queued actions are dropped, so none of them carries over into the next wave.
        if (Battle.State == BattleState.Battle) Fight(deltaTime);
        else Scheduler.Clear();
    }

    /// <summary>
    /// Public so that a test can run the fighting alone, without the stun, ability and battle ticks
    /// that Step does first.
    /// </summary>
    public void Fight(float deltaTime)
    {
        Roster.TickMasteryTimedEffects(deltaTime);
        Roster.Tick(deltaTime);
        // Shots whose delay has run out leave before abilities are cast and ready weapons attack.
        Combat.ResolveScheduledShots(Battle, Roster);
        Abilities.TryAutoCastNext(Battle, Roster);
        Combat.ResolveReadyWeapons(Battle, Roster);
        // The second call lets shots queued just above without a delay leave in this same frame;
        // without it they would wait for the next one.
        Combat.ResolveScheduledShots(Battle, Roster);
        // Comes after firing, so projectiles spawned in this frame already move in it.
        Projectiles.Tick(deltaTime, _getTargetPosition);
        Combat.TickStatusEffects(Battle, deltaTime);
        // Has to precede the field tick, so that an ability activated earlier in this frame
        // already widens or strengthens its field.
        Fields.RefreshActiveAbilityModifiers(Roster.Runtimes);
        Fields.Tick(Battle, deltaTime);
        WorldEffects.Tick(Battle, deltaTime, _getEnemyPosition);
        // Runs once all services have queued their actions, so these are applied by their moment
        // within the frame and not by the order of the calls above.
        Scheduler.Flush();
        // Follows the flush because enemies may die in it; asked earlier, the wave would be judged
        // on enemies who are about to fall.
        Battle.TryCompleteActiveWaveIfReady();
    }

    /// <summary>
    /// The middle of the weapon's origin cell, moved down by ten: origin (1, 0) gives (1.5, -9.5).
    /// The weapon must have a placement.
    /// </summary>
    private static Vector3 GetMuzzle(WeaponRuntime weapon) =>
        new(weapon.Placement!.origin.x + 0.5f, weapon.Placement.origin.y - 9.5f, 0f);

    private void Wire()
    {
        Combat.BindEnemyWorldPositionResolver(_getEnemyPosition);
        Combat.BindPathWorldPositionResolver(GetPathPosition);
        // The same resolver is bound to Combat, Fields and WorldEffects, so a field's extra crit
        // chance counts for hits from any of the three.
        Combat.BindPositionBasedCritChanceResolver(Fields.ResolveAdditionalCritChanceAgainstEnemy);
        Combat.BindMasteryFieldDamageStatusApplier(Fields.TryApplyMasteryFieldDamageStatusOnHit);
        Combat.BindWeaponTargetDistanceResolver((WeaponRuntime weapon, EnemyRuntime enemy, out float distance) =>
        {
            distance = Vector3.Distance(GetMuzzle(weapon), new Vector3(enemy.PathPosition, 0f));
            return true;
        });
        Fields.BindPositionBasedCritChanceResolver(Fields.ResolveAdditionalCritChanceAgainstEnemy);
        WorldEffects.BindPositionBasedCritChanceResolver(Fields.ResolveAdditionalCritChanceAgainstEnemy);
        // Deaths reach the fields through the battle, whatever caused them, which is how a field
        // learns of a kill inside it.
        Battle.OnEnemyDied += enemy => Fields.HandleEnemyDied(enemy, Battle);

        Combat.OnWeaponFired += Fire;
        Combat.OnSpawnedWorldEffectRequested += (weapon, position) => WorldEffects.Spawn(weapon, position);
        Combat.OnDelayedProjectileProcTriggered += FireExtra;
        Combat.OnProjectileBounceProcTriggered += Bounce;
        Combat.OnProjectileContinuationProcTriggered += Continue;
        // Contact hits get both ends of the movement, so they can cover the stretch between them
        // and a fast projectile need not stop on an enemy to hit it.
        Projectiles.OnProjectileMoved += (projectile, from, to) =>
            Combat.ApplyProjectileContactHits(Battle, Roster, projectile, from, to, _getEnemyPosition);
        Projectiles.OnProjectileFinished += Land;

        Abilities.OnAbilityCastStarted += (weapon, token) => AbilityEffects.CaptureCastTargets(weapon, token, Battle);
        Abilities.OnAbilityActivated += Activate;
        Abilities.OnAbilityActiveEnded += (weapon, token) => AbilityEffects.HandleAbilityActiveEnded(weapon, token, Roster);
        // The barrage's end is noticed by the effect service and passed back to the abilities,
        // with the token that tells which cast is over.
        AbilityEffects.OnFirefighterWaveBarrageFinished += (weapon, token) =>
            Abilities.HandleAbilityFinishEvent(weapon.RuntimeId, token, Roster);
    }

    private void Fire(WeaponRuntime weapon, EnemyRuntime? target)
    {
        // Combat deals instant hits itself, so a projectile here would strike a second time.
        if (weapon.HitDeliveryType == WeaponHitDeliveryType.InstantHit) return;
        if (weapon.AttackPatternType == WeaponAttackPatternType.VerticalWave) SpawnWave(weapon, weapon.PendingShotBaseDamage);
        else
        {
            // Damage and crit were settled before the event and wait in the weapon's pending
            // fields; they are copied now, since the next shot will use the same fields.
            Spawn(
                weapon, GetMuzzle(weapon), target, weapon.PendingTargetWorldPosition, ProjectileDamageSourceKind.Normal,
                weapon.PendingShotBaseDamage, weapon.PendingShotDamage, weapon.PendingShotIsCritical);
        }
    }

    /// <summary>
    /// Damage and crit come from the request here, while Spawn still takes bounces, continuations
    /// and carryover from the weapon's pending fields.
    /// </summary>
    private void FireExtra(WeaponDelayedProjectileRequest request) => Spawn(
        request.SourceWeapon, GetMuzzle(request.SourceWeapon), request.TargetEnemy, request.TargetWorldPosition,
        ProjectileDamageSourceKind.ExtraProjectile, request.BaseDamage, request.Damage, request.IsCritical);

    private void Bounce(WeaponProjectileBounceRequest request)
    {
        var source = request.SourceProjectile;
        var bounce = Projectiles.SpawnProjectile(
            source.SourceWeaponRuntimeId, source.WeaponId, source.Position, request.TargetEnemy.RuntimeId, null,
            ProjectileDamageSourceKind.Bounce, source.BaseDamage, request.Damage, request.IsCritical, false, false, false,
            new Vector3(request.TargetEnemy.PathPosition, 0f), ProjectileSpeed, 8f, 100f,
            remainingPerkBounceCount: source.RemainingPerkBounceCount, isPerkBounceProjectile: true);
        // Hands on the enemies already struck, so that the chain of bounces remembers them; the
        // remaining bounces were passed on above.
        bounce.CopyPerkBounceHitEnemyRuntimeIdsFrom(source);
    }

    private void Continue(WeaponProjectileContinuationRequest request)
    {
        // The next projectile has no target enemy: it flies from the point of impact to the
        // requested position, and the enemy just hit is passed along by id.
        var source = request.SourceProjectile;
        var next = Projectiles.SpawnProjectile(
            source.SourceWeaponRuntimeId, source.WeaponId, source.Position, null, request.ImpactTargetEnemy.RuntimeId,
            ProjectileDamageSourceKind.Continuation, source.BaseDamage, request.Damage, request.IsCritical, false, false, true,
            request.ContinuationTargetPosition, ProjectileSpeed, 8f, 100f,
            remainingDirectionalContinuationCount: source.RemainingDirectionalContinuationCount,
            directionalContinuationChanceRemainder: source.DirectionalContinuationChanceRemainder,
            usesContactDamage: source.UsesContactDamage);
        next.CopyContactHitEnemyRuntimeIdsFrom(source);
    }

    /// <summary>
    /// Without a target the shot flies to the given position, otherwise to where the target stands
    /// now. The carryover seconds become its first stretch of simulated time, so a shot that was
    /// due within a frame does not lose the rest of it.
    /// </summary>
    private ProjectileRuntime Spawn(
        WeaponRuntime weapon, Vector3 start, EnemyRuntime? target, Vector3 targetPosition, ProjectileDamageSourceKind kind,
        int baseDamage, int damage, bool isCritical) => Projectiles.SpawnProjectile(
        weapon.RuntimeId, weapon.WeaponId, start, target?.RuntimeId, null, kind, baseDamage, damage, isCritical, false,
        weapon.PendingShotUsesAbilityInstantKill, weapon.ImpactShapeType == WeaponImpactShapeType.Aoe || target is null,
        target is null ? targetPosition : new Vector3(target.PathPosition, 0f), ProjectileSpeed, 8f, 100f,
        remainingPerkBounceCount: weapon.PendingProjectileBounceCount,
        remainingDirectionalContinuationCount: weapon.PendingDirectionalContinuationCount,
        directionalContinuationChanceRemainder: weapon.PendingDirectionalContinuationChanceRemainder,
        usesContactDamage: weapon.PendingProjectileUsesContactDamage,
        initialSimulationDeltaSeconds: weapon.PendingShotCarryoverSeconds);

    /// <summary>
    /// The wave deals its damage by contact on the way, so its impact damage is 0 and the base
    /// damage is what counts. It climbs 15 units, from y = -9.5 to 5.5 for a weapon at height 0,
    /// which takes it across the whole road.
    /// </summary>
    private bool SpawnWave(WeaponRuntime weapon, int baseDamage)
    {
        var start = GetMuzzle(weapon);
        var wave = Projectiles.SpawnProjectile(
            weapon.RuntimeId, weapon.WeaponId, start, null, null, ProjectileDamageSourceKind.Normal, baseDamage, 0, false, false,
            false, true, start + new Vector3(0f, 15f, 0f), ProjectileSpeed, 8f, 100f, usesContactDamage: true, contactDamageRadius: 1f);
        wave.UsesVerticalLineContactDamage = true;
        return true;
    }

    private void Land(ProjectileRuntime projectile)
    {
        // Projectiles that end in any other way do nothing.
        if (projectile.FinishReason != ProjectileFinishReason.Impact) return;
        // Of the other payloads, only those the effect service has registered leave an area. The
        // id is consumed before the weapon is looked up, so it is used up even if the weapon has
        // left the roster.
        if (projectile.PayloadType is ProjectilePayloadType.Damage or ProjectilePayloadType.AbilityDamage)
            Combat.ApplyProjectileImpact(Battle, Roster, projectile, _getEnemyPosition);
        else if (AbilityEffects.ConsumeAbilitySpawnedWorldEffectProjectile(projectile.RuntimeId)
            && Roster.TryGetRuntime(projectile.SourceWeaponRuntimeId, out var weapon))
        {
            var isMutant = WeaponActiveAbilityEffectService.IsMutantAcidMassBarrageAbility(weapon);
            // A mutant barrage leaves its earlier areas in place and applies the weapon's own
            // effect; any other ability replaces its earlier area and applies no effect.
            WorldEffects.SpawnAbilityAreaDamageEffect(
                weapon, projectile.Position, weapon.ActiveAbility.SpawnedWorldEffectStats,
                isMutant ? weapon.SpawnedWorldEffectAppliedEffectType : WeaponAppliedEffectType.None, replacesEarlier: !isMutant);
        }
    }

    private void Activate(WeaponRuntime weapon, long token)
    {
        // The effect service decides what an ability does and calls back for whatever it wants
        // launched: ability damage at an enemy, a vertical wave, or a payload thrown at an enemy
        // or a place.
        AbilityEffects.HandleAbilityActivated(
            weapon, token, Battle,
            (source, enemy, damage, charges, useSkillVisuals, seconds) => Throw(
                source, enemy.RuntimeId, new Vector3(enemy.PathPosition, 0f), ProjectilePayloadType.AbilityDamage, damage, charges,
                seconds) is not null,
            source => SpawnWave(source, Combat.ResolveBaseShotDamage(source)),
            (source, enemy, payload, _, _) => Throw(source, enemy.RuntimeId, new Vector3(enemy.PathPosition, 0f), payload),
            (source, position, payload, _) => Throw(source, null, position, payload),
            GetPathPosition, Roster, Fields);
        // An activation can change the values weapons fight with, so they are derived again before
        // the next shots.
        Roster.RefreshDerivedCombatState();
    }

    /// <summary>
    /// Launches an ability projectile from the muzzle and returns its id, by which Land later
    /// recognises it. A null target means that it just flies to the position.
    /// </summary>
    private string? Throw(
        WeaponRuntime weapon, string? targetId, Vector3 position, ProjectilePayloadType payload, int damage = 0, int charges = -1,
        float seconds = -1f) => Projectiles.SpawnProjectile(
        weapon.RuntimeId, weapon.WeaponId, GetMuzzle(weapon), targetId, null, ProjectileDamageSourceKind.Normal, damage, damage,
        false, false, false, true, position, ProjectileSpeed, 8f, 100f, payload, charges, true,
        initialSimulationDeltaSeconds: seconds).RuntimeId;
}
