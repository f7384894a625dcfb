/*
 * Keeps an area for each eligible weapon on the board and answers which enemies stand in it.
 * RebuildFromWeapons has to run first, as it sets the field size and fills the list that the other
 * methods walk; it finds existing areas again by their weapon's runtime id.
 * RefreshActiveAbilityModifiers then adjusts those areas in place between rebuilds. The ticking
 * half of the class strikes through the crit resolver, status applier and optional handlers held
 * here, while the queries only read the areas' cells and bonuses.
 */
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat.Hits;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat.Effects;

/// <summary>
/// The field areas of the weapons on the board: each strikes all enemies in its cells, again and again. They also help
/// other rules, which ask where an enemy stands.
/// </summary>
public sealed partial class EnemyFieldEffectService
{
    /// <summary>
    /// A timer this close to zero counts as due, so that float rounding does not push a strike into
    /// the next frame.
    /// </summary>
    private const float ReadyTimeEpsilon = 0.0001f;
    private const int StormAreaScale = 2;

    /// <summary>
    /// Depends on the ids alone, not on the order of the weapon list, so ties between areas are
    /// settled the same way however that list is sorted.
    /// </summary>
    private static readonly Comparison<EnemyFieldEffectRuntime> s_bySourceWeapon =
        (a, b) => string.CompareOrdinal(a.SourceWeaponRuntimeId, b.SourceWeaponRuntimeId);

    private readonly EnemyFieldEffectShapeResolver _shapeResolver = new();
    private readonly CombatSubTickScheduler? _subTickScheduler;
    private readonly WeaponCriticalResolver _criticalResolver;
    private readonly EnemyOnHitEffectApplier _onHitEffectApplier;
    private readonly List<EnemyFieldEffectRuntime> _runtimes = [];
    private readonly EnemyListPool _enemyLists = new();

    private GridSize _fieldSize;
    /// <summary>
    /// Set by Tick and read by ApplyTick, because the stored tick actions take no arguments and may
    /// run only when the scheduler is flushed.
    /// </summary>
    private BattleController? _tickedBattle;
    private Action<EnemyRuntime, int, bool>? _enemyDamagedHandler;
    private Action<EnemyRuntime>? _enemyElectrifiedHandler;
    private Action<DamageTooltipRequest>? _damageTooltipHandler;
    /// <summary>
    /// Called after a strike that dealt damage; its result is not used.
    /// </summary>
    private Func<EnemyFieldEffectRuntime, EnemyRuntime, bool>? _masteryFieldDamageHandler;
    private Func<EnemyFieldEffectRuntime, EnemyRuntime, BattleController?, bool>? _masteryFieldKillHandler;

    /// <summary>
    /// Without a scheduler, strikes happen inside Tick itself, area by area, instead of in order of
    /// their moments.
    /// </summary>
    public EnemyFieldEffectService(
        CombatRandomService randomService, CombatSubTickScheduler? subTickScheduler, EnemyEffectBlockRules effectBlockRules)
    {
        _subTickScheduler = subTickScheduler;
        _criticalResolver = new WeaponCriticalResolver(randomService);
        _onHitEffectApplier = new EnemyOnHitEffectApplier(new EnemyEffectResolver(subTickScheduler, effectBlockRules));
    }

    public event Action<EnemyRuntime, int>? OnEnemyDamaged;

    /// <summary>The field areas, in the order of their weapons' runtime ids.</summary>
    public IReadOnlyList<EnemyFieldEffectRuntime> Runtimes => _runtimes;

    /// <summary>
    /// Replaces all three handlers together, so passing null for one unbinds it.
    /// </summary>
    public void BindPresentationCallbacks(
        Action<EnemyRuntime, int, bool>? enemyDamaged, Action<EnemyRuntime>? enemyElectrified,
        Action<DamageTooltipRequest>? damageTooltip)
    {
        _enemyDamagedHandler = enemyDamaged;
        _enemyElectrifiedHandler = enemyElectrified;
        _damageTooltipHandler = damageTooltip;
    }

    public void BindPositionBasedCritChanceResolver(Func<EnemyRuntime?, float>? resolver) =>
        _criticalResolver.BindAdditionalCritChanceResolver(resolver);

    public void BindMasteryFieldDamageHandler(Func<EnemyFieldEffectRuntime, EnemyRuntime, bool>? handler) =>
        _masteryFieldDamageHandler = handler;

    public void BindMasteryFieldKillHandler(Func<EnemyFieldEffectRuntime, EnemyRuntime, BattleController?, bool>? handler) =>
        _masteryFieldKillHandler = handler;

    /// <summary>
    /// Rebuilds the areas from the board. An area whose weapon is still there keeps its timer; a new one waits a full interval.
    /// </summary>
    public void RebuildFromWeapons(IReadOnlyList<WeaponRuntime>? weapons, GridSize fieldSize)
    {
        // The copy must be taken before the list is cleared, or no area could be found again and
        // each would lose its timer.
        var previous = _runtimes.ToArray();
        _runtimes.Clear();
        _fieldSize = fieldSize;
        for (var i = 0; i < weapons?.Count; i++)
        {
            var weapon = weapons[i];
            // A weapon without a field effect still gets an area if mastery gives it a critical
            // area. A stunned weapon gets none, so its old area is dropped, and the rebuild that
            // brings it back starts with a full interval.
            if (string.IsNullOrEmpty(weapon.RuntimeId) || weapon.Placement is null || weapon.IsStunned
                || (weapon.EnemyFieldEffectType == EnemyFieldEffectType.None
                    && !(weapon.MasteryBonuses.criticalAreaCritChancePercent > 0f))) continue;
            _runtimes.Add(CreateOrReuseRuntime(weapon, previous));
        }

        _runtimes.Sort(s_bySourceWeapon);
    }

    /// <summary>Updates each area's size and damage for abilities that have begun or ended.</summary>
    public void RefreshActiveAbilityModifiers(IReadOnlyList<WeaponRuntime>? weapons)
    {
        foreach (var runtime in _runtimes)
        {
            for (var i = 0; i < weapons?.Count; i++)
            {
                if (!string.Equals(weapons[i].RuntimeId, runtime.SourceWeaponRuntimeId, StringComparison.Ordinal)) continue;
                var scale = runtime.AreaScaleMultiplier;
                ApplyAbilityModifiers(runtime, weapons[i]);
                // Finding the cells again is needed only when the scale changes, such as from 1 to
                // 2 when a storm begins; weapon moves are taken in by RebuildFromWeapons.
                if (runtime.AreaScaleMultiplier != scale) RebuildCells(runtime, weapons[i]);
                break;
            }
        }
    }

    public void HandleEnemyDied(EnemyRuntime? enemy, BattleController? battleController)
    {
        if (_masteryFieldKillHandler is null || enemy is null) return;
        for (var i = 0; i < _runtimes.Count; i++)
        {
            // An enemy that died where areas overlap triggers the handler once for each of them.
            if (_runtimes[i].Covers(enemy)) _masteryFieldKillHandler(_runtimes[i], enemy, battleController);
        }
    }

    /// <summary>Returns the highest crit chance bonus among the areas that cover the enemy.</summary>
    public float ResolveAdditionalCritChanceAgainstEnemy(EnemyRuntime? enemy)
    {
        var chance = 0f;
        if (enemy is not { IsAlive: true }) return chance;
        foreach (var runtime in _runtimes)
        {
            // Bonuses do not add up: areas with 0.1 and 0.25 give 0.25. The cells are searched
            // only if the bonus would raise the result.
            if (runtime.BonusCritChanceAgainstEnemiesInActiveCells > chance && runtime.Covers(enemy))
                chance = runtime.BonusCritChanceAgainstEnemiesInActiveCells;
        }

        return chance;
    }

    /// <summary>An enemy that is hit directly in a poisoned field is poisoned by the field too.</summary>
    public bool TryApplyMasteryFieldDamageStatusOnHit(EnemyRuntime? enemy, string? damageTypeOverride)
    {
        if (enemy is not { IsAlive: true } || !DamageTypes.IsDirectHit(damageTypeOverride)) return false;
        EnemyFieldEffectRuntime? strongest = null;
        foreach (var runtime in _runtimes)
        {
            // Only the strongest area applies its charges, so 2 and 3 give 3, not 5. The strict
            // comparison lets the first in id order win a tie and rules out areas with 0 charges.
            if (runtime.MasteryFieldDamagePoisonChargesOnHit > (strongest?.MasteryFieldDamagePoisonChargesOnHit ?? 0)
                && runtime.Covers(enemy)) strongest = runtime;
        }

        return strongest is not null && _onHitEffectApplier.Apply(
            enemy, WeaponAppliedEffectType.Poison, strongest.MasteryFieldDamagePoisonChargesOnHit,
            strongest.SourceWeaponRuntimeId, strongest.WeaponId);
    }

    /// <summary>
    /// Works out every value afresh from the weapon instead of changing the old one, so repeated
    /// calls do not pile up and an ended ability leaves nothing behind.
    /// </summary>
    private static void ApplyAbilityModifiers(EnemyFieldEffectRuntime runtime, WeaponRuntime weapon)
    {
        var ability = weapon.ActiveAbility;
        var isStorm = ability is { Kind: WeaponActiveAbilityKind.MrBlizzardStormOverload, State.IsActive: true };
        runtime.AreaScaleMultiplier = isStorm ? StormAreaScale : 1;
        runtime.DamageMultiplier = 1f + MathF.Max(0f, weapon.MasteryBonuses.fieldDamagePercent);
        // The storm multiplies the mastery bonus: a field bonus of 0.5 and a storm of 2 give 1.5 *
        // 2 = 3. A storm value below 1 counts as 1.
        if (isStorm) runtime.DamageMultiplier *= MathF.Max(1f, ability.DamageMultiplier);
        runtime.IsAbilityEnhanced = isStorm;
        runtime.IsShamanFieldPoisonTrapActive =
            ability is { Kind: WeaponActiveAbilityKind.ShamanFieldPoisonTrap, State.IsActive: true };
        runtime.IsShotgunTrapAbilityCasting =
            ability is { Kind: WeaponActiveAbilityKind.ShotgunTrapExecution, State.IsCasting: true };
    }

    /// <summary>
    /// A reused area keeps its timer, ids and tick actions; the rest is overwritten from the
    /// weapon. Actions already queued point to the same object, so they see the new numbers when
    /// they run.
    /// </summary>
    private EnemyFieldEffectRuntime CreateOrReuseRuntime(WeaponRuntime weapon, EnemyFieldEffectRuntime[] previous)
    {
        var runtime = Array.Find(previous, other => other.SourceWeaponRuntimeId == weapon.RuntimeId);
        if (runtime is null)
        {
            var created = runtime = new EnemyFieldEffectRuntime
            {
                RuntimeId = weapon.RuntimeId + "_FieldEffect",
                SourceWeaponRuntimeId = weapon.RuntimeId,
                TimeUntilNextTick = MathF.Max(0f, weapon.EnemyFieldEffectStats.attackInterval),
            };
            created.ApplyFirstTick = () => ApplyTick(created, appliesStatus: true);
            created.ApplyFurtherTick = () => ApplyTick(created, appliesStatus: false);
        }

        runtime.WeaponId = weapon.WeaponId;
        runtime.Tier = weapon.Tier;

        // A critical area of mastery alone lies under the weapon, and deals no damage by itself.
        var hasOwnEffect = weapon.EnemyFieldEffectType != EnemyFieldEffectType.None;
        runtime.EffectType = hasOwnEffect ? weapon.EnemyFieldEffectType : EnemyFieldEffectType.AreaDamage;
        runtime.ShapeType = hasOwnEffect ? weapon.EnemyFieldEffectShapeType : EnemyFieldEffectShapeType.MatchWeaponShape;
        runtime.AppliedEffectType = weapon.EnemyFieldEffectAppliedEffectType;
        runtime.Stats = weapon.EnemyFieldEffectStats;
        runtime.TalentDamageDebugInfo = weapon.TalentDamageDebugInfo;
        // The higher of the weapon's own bonus and the mastery bonus counts, not their sum: 0.1
        // and 0.15 give 0.15.
        runtime.BonusCritChanceAgainstEnemiesInActiveCells = MathF.Max(
            MathF.Max(0f, weapon.EffectiveStats.bonusCritChanceAgainstEnemiesInOwnFieldEffectCells),
            weapon.MasteryBonuses.criticalAreaCritChancePercent);
        runtime.MasteryFieldDamagePoisonChargesOnHit = Math.Max(0, weapon.MasteryBonuses.fieldDamagePoisonChargesOnHit);
        // The placement cannot be null here, as RebuildFromWeapons skips weapons without one.
        runtime.Placement.Origin = weapon.Placement!.origin;
        runtime.Placement.ShapeCells = weapon.Placement.item?.shape?.occupiedCells ?? [];
        // Must come before RebuildCells, which reads the area scale set here.
        ApplyAbilityModifiers(runtime, weapon);
        RebuildCells(runtime, weapon);
        return runtime;
    }

    /// <summary>
    /// Passes the area's own list to be refilled. An area left without cells covers no enemy, and
    /// CanTick keeps it from ticking.
    /// </summary>
    private void RebuildCells(EnemyFieldEffectRuntime runtime, WeaponRuntime weapon) => _shapeResolver.RebuildOccupiedCells(
        runtime.ShapeType, weapon.Placement, _fieldSize, runtime.OccupiedFieldCells, runtime.AreaScaleMultiplier);
}
