/*
 * Connects each card bonus to its event through one tracker. On each publish the trackers read the
 * bonuses from the weapons in the roster, and their callbacks raise the events for what has
 * changed. The mastery and aura bonuses must therefore be worked out, and the roster be complete,
 * before PublishBonusChanges runs. ForgetPublishedBonuses clears only those trackers that are set
 * to forget with the board; the others go on comparing with their old values.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Progression.Mastery;

namespace Tindervale.Gameplay.Combat;

// What the weapons' cards on the board show of their bonuses. The events come in this order, inside the refresh.
public sealed partial class WeaponRuntimeService
{
    /// <summary>
    /// The order of this array is the order of the events: one tracker goes through all weapons
    /// before the next begins.
    /// </summary>
    private readonly IWeaponBonusTracker[] _bonusTrackers;

    /// <summary>
    /// Raised for one weapon id only. A first value of 0 is remembered in silence, so a later 15
    /// arrives as 0 to 15 with IsInitialState false; a first value of 15 arrives with it true.
    /// </summary>
    public event Action<WeaponRuntime, UniqueWeaponDamageBonusChange>? OnUniqueWeaponDamageBonusChanged;
    /// <summary>
    /// Its tracker keeps its values through a rebuild without a board, as do those for the Android,
    /// Marine and Sniper events.
    /// </summary>
    public event Action<WeaponRuntime, WeaponCountDamageBonusChange>? OnWeaponCountDamageBonusChanged;
    public event Action<WeaponRuntime, AndroidCritDamageBonusChange>? OnAndroidCritDamageBonusChanged;
    public event Action<WeaponRuntime, DamageFlagAuraCritDamageBonusChange>? OnDamageFlagAuraCritDamageBonusChanged;
    public event Action<WeaponRuntime, SpeedFlagAuraAttackSpeedBonusChange>? OnSpeedFlagAuraAttackSpeedBonusChanged;
    public event Action<WeaponRuntime, DamageFlagAuraDamageBonusChange>? OnDamageFlagAuraDamageBonusChanged;
    /// <summary>
    /// IsInitialState is never true here, because first values are not told. A first value of 0
    /// must be remembered for that reason: otherwise the step from 0 to 10 would itself count as a
    /// first value and be swallowed.
    /// </summary>
    public event Action<WeaponRuntime, MineWalletThresholdCritChanceBonusChange>? OnMineWalletThresholdCritChanceBonusChanged;
    /// <summary>
    /// The amount is not read from the weapon but worked out on each pass from the run context and
    /// the whole roster, so a change to a neighbour can raise it.
    /// </summary>
    public event Action<WeaponRuntime, MineAdjacentIncomeBonusChange>? OnMineAdjacentIncomeBonusChanged;
    /// <summary>
    /// Two percents are watched as a pair and only the new pair is sent. A move from 10 and 5 to 0
    /// and 5 is told; a fall to 0 and 0 is not, though it is remembered.
    /// </summary>
    public event Action<WeaponRuntime, MrBlizzardFieldDamageBonusChange>? OnMrBlizzardFieldDamageBonusChanged;
    public event Action<WeaponRuntime, MarineAdjacentAttackSpeedBonusChange>? OnMarineAdjacentAttackSpeedBonusChanged;
    public event Action<WeaponRuntime, SniperAdjacentAttackSpeedBonusChange>? OnSniperAdjacentAttackSpeedBonusChanged;
    /// <summary>
    /// A first value of false raises nothing; after a true, the change back to false is told.
    /// </summary>
    public event Action<WeaponRuntime, AdjacentPoisonOnHitBonusChange>? OnAdjacentPoisonOnHitBonusChanged;
    public event Action<WeaponRuntime, AdjacentCorrosionOnHitBonusChange>? OnAdjacentCorrosionOnHitBonusChanged;

    /// <summary>
    /// The callbacks read the event fields when they run, so handlers added after the trackers were
    /// made are still reached.
    /// </summary>
    private IWeaponBonusTracker[] CreateBonusTrackers() =>
    [
        WeaponBonusTracker.Percent(
            weapon => weapon.MasteryBonuses.uniqueWeaponDamagePercent,
            (weapon, from, to, isFirst) => OnUniqueWeaponDamageBonusChanged?.Invoke(weapon, new(from, to, isFirst)),
            GameConstants.WeaponIds.TheBoy, remembersOffAtFirst: true, forgetsWithBoard: true),
        WeaponBonusTracker.Percent(
            weapon => weapon.MasteryBonuses.weaponCountDamageBonusPercent,
            (weapon, from, to, isFirst) => OnWeaponCountDamageBonusChanged?.Invoke(weapon, new(from, to, isFirst))),
        WeaponBonusTracker.Percent(
            weapon => weapon.MasteryBonuses.critDamagePercent,
            (weapon, from, to, isFirst) => OnAndroidCritDamageBonusChanged?.Invoke(weapon, new(from, to, isFirst)),
            GameConstants.WeaponIds.Android, remembersOffAtFirst: true),
        WeaponBonusTracker.Percent(
            weapon => weapon.MasteryBonuses.damageFlagAuraCritDamagePercent,
            (weapon, from, to, isFirst) => OnDamageFlagAuraCritDamageBonusChanged?.Invoke(weapon, new(from, to, isFirst)),
            forgetsWithBoard: true),
        WeaponBonusTracker.Percent(
            weapon => weapon.AuraBonuses.speedFlagBonusAttackSpeedPercent,
            (weapon, from, to, isFirst) => OnSpeedFlagAuraAttackSpeedBonusChanged?.Invoke(weapon, new(from, to, isFirst)),
            forgetsWithBoard: true),
        WeaponBonusTracker.Amount(
            weapon => weapon.AuraBonuses.damageFlagBonusDamage,
            (weapon, from, to, isFirst) => OnDamageFlagAuraDamageBonusChanged?.Invoke(weapon, new(from, to, isFirst))),
        WeaponBonusTracker.Percent(
            weapon => weapon.MasteryBonuses.cashierWalletThresholdAdjacentCritChancePercent,
            (weapon, from, to, isFirst) => OnMineWalletThresholdCritChanceBonusChanged?.Invoke(weapon, new(from, to, isFirst)),
            remembersOffAtFirst: true, tellsFirst: false, forgetsWithBoard: true),
        WeaponBonusTracker.Amount(
            weapon => WeaponMasteryEconomyRewards.ResolveAdjacentIncomeBonusForMine(WeaponMasteryRunContext, weapon, _runtimes),
            (weapon, from, to, isFirst) => OnMineAdjacentIncomeBonusChanged?.Invoke(weapon, new(from, to, isFirst)),
            GameConstants.WeaponIds.Mine, remembersOffAtFirst: true),
        new WeaponBonusTracker<MrBlizzardFieldDamageBonusChange>(
            weapon => new(weapon.MasteryBonuses.fieldGeometryDamagePercent, weapon.MasteryBonuses.adjacentFactionFieldDamagePercent),
            (weapon, _, to, _) => OnMrBlizzardFieldDamageBonusChanged?.Invoke(weapon, to),
            (a, b) => Numbers.Approximately(a.GeometryPercent, b.GeometryPercent)
                && Numbers.Approximately(a.AdjacentFactionPercent, b.AdjacentFactionPercent),
            bonus => bonus.GeometryPercent > 0f || bonus.AdjacentFactionPercent > 0f)
        {
            WeaponId = GameConstants.WeaponIds.MrBlizzard,
            RemembersOffAtFirst = true,
            TellsOff = false,
            ForgetsWithBoard = true,
        },
        WeaponBonusTracker.Percent(
            weapon => weapon.MasteryBonuses.marineAdjacentWhileFiringAttackSpeedPercent,
            (weapon, from, to, isFirst) => OnMarineAdjacentAttackSpeedBonusChanged?.Invoke(weapon, new(from, to, isFirst))),
        WeaponBonusTracker.Percent(
            weapon => weapon.MasteryBonuses.adjacentFactionAttackSpeedPercent,
            (weapon, from, to, isFirst) => OnSniperAdjacentAttackSpeedBonusChanged?.Invoke(weapon, new(from, to, isFirst)),
            GameConstants.WeaponIds.Sniper),
        WeaponBonusTracker.Switch(
            weapon => weapon.MasteryBonuses.HasAdjacentPoisonOnHit,
            (weapon, _, isActive, _) => OnAdjacentPoisonOnHitBonusChanged?.Invoke(weapon, new(isActive))),
        WeaponBonusTracker.Switch(
            weapon => weapon.MasteryBonuses.HasAdjacentCorrosionOnHit,
            (weapon, _, isActive, _) => OnAdjacentCorrosionOnHitBonusChanged?.Invoke(weapon, new(isActive))),
    ];

    private void PublishBonusChanges()
    {
        foreach (var tracker in _bonusTrackers) tracker.Publish(_runtimes);
    }

    /// <summary>
    /// After this, a weapon whose bonus is still on is told again as a first value by the trackers
    /// that forgot, unless they keep first values to themselves.
    /// </summary>
    private void ForgetPublishedBonuses()
    {
        foreach (var tracker in _bonusTrackers)
        {
            if (tracker.ForgetsWithBoard) tracker.Forget();
        }
    }
}
