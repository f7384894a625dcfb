/*
 * Recomputes the aura bonuses of a whole list of weapons in one call to RebuildAuraBonuses. It
 * first clears the old bonuses and maps occupied cells to weapons, then lets support weapons serve
 * their neighbours, then applies active global abilities, and last derives the effective attack
 * interval. Each pass needs the one before it to be complete for the whole list, so they cannot be
 * merged into one loop. The cell map and the set of served ids are reused between calls, which
 * means one resolver must not run two rebuilds at once.
 */
using System.Globalization;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat;

/// <summary>
/// Works out from scratch what support weapons give: to the attackers next to them, and to all of them while a flag's or a
/// gold mine's ability is active.
/// </summary>
public sealed class BackpackAuraResolver
{
    private const int ShownIdLetters = 4;
    private const float SmallestDivisor = 0.0001f;

    private static readonly GridCoord[] s_sides = [new(0, 1), new(0, -1), new(-1, 0), new(1, 0)];

    /// <summary>
    /// Valid only for the list of the latest rebuild. Should two weapons claim the same cell, the
    /// later one in the list holds it.
    /// </summary>
    private readonly Dictionary<GridCoord, WeaponRuntime> _weaponByOccupiedCell = [];
    private readonly HashSet<string> _touchedTargetIds = new(StringComparer.Ordinal);

    /// <summary>The offsets to the cells that share an edge, in the order in which rules look at them.</summary>
    public static ReadOnlySpan<GridCoord> Sides => s_sides;

    public void RebuildAuraBonuses(IReadOnlyList<WeaponRuntime>? runtimes)
    {
        if (runtimes is null) return;
        _weaponByOccupiedCell.Clear();
        for (var i = 0; i < runtimes.Count; i++)
        {
            var runtime = runtimes[i];
            // Clearing first is what keeps bonuses from piling up over repeated rebuilds. Weapons
            // that are not placed are cleared too, but take no part in the neighbour search.
            runtime.AuraBonuses.Clear();
            runtime.EffectiveStats = runtime.BaseStats;
            if (!IsPlaced(runtime)) continue;
            var cells = runtime.Placement!.item.shape.occupiedCells;
            for (var cell = 0; cell < cells.Count; cell++)
                _weaponByOccupiedCell[runtime.Placement.origin + cells[cell]] = runtime;
        }

        for (var i = 0; i < runtimes.Count; i++)
        {
            if (IsAuraSource(runtimes[i])) ApplyToNeighbours(runtimes[i]);
        }

        for (var i = 0; i < runtimes.Count; i++)
        {
            // This pass does not replace the one before: a flag that also passes IsAuraSource is
            // applied to its neighbours in both.
            if (IsGlobalAbilityAuraSource(runtimes[i])) ApplyToAll(runtimes[i], runtimes);
        }

        for (var i = 0; i < runtimes.Count; i++) BuildEffectiveStats(runtimes[i]);
    }

    /// <summary>
    /// False when the placement, item or shape is missing or the shape has no cells. Code that uses
    /// Placement with "!" relies on this check having passed.
    /// </summary>
    public static bool IsPlaced(WeaponRuntime runtime) => runtime.Placement?.item?.shape is { HasCells: true };

    /// <summary>A support weapon that helps its neighbours right now.</summary>
    public static bool IsAuraSource(WeaponRuntime runtime) =>
        !runtime.IsStunned && !runtime.CanAttack && runtime.SupportEffectType != WeaponSupportEffectType.None
        && runtime.BaseStats.supportEffectValue > 0f && IsPlaced(runtime);

    /// <summary>
    /// Unlike IsAuraSource, this asks neither for a place on the board nor that the weapon cannot
    /// attack. The gold mine also needs a positive supportEffectValue, although its bonus comes
    /// from the stored currency.
    /// </summary>
    private static bool IsGlobalAbilityAuraSource(WeaponRuntime runtime) =>
        !runtime.IsStunned && runtime.SupportEffectType != WeaponSupportEffectType.None
        && runtime.BaseStats.supportEffectValue > 0f && runtime.ActiveAbility.State.IsActive
        && runtime.ActiveAbility.Kind switch
        {
            WeaponActiveAbilityKind.SpeedFlagGlobalAttackSpeedAura =>
                runtime.SupportEffectType == WeaponSupportEffectType.AttackSpeedAura,
            WeaponActiveAbilityKind.DamageFlagGlobalDamageAura =>
                runtime.SupportEffectType == WeaponSupportEffectType.DamageAura,
            WeaponActiveAbilityKind.MineGoldDamageAura => runtime.TemporaryMineGlobalDamageBonus > 0,
            _ => false,
        };

    /// <summary>A neighbour that touches along several cells is served once.</summary>
    private void ApplyToNeighbours(WeaponRuntime source)
    {
        _touchedTargetIds.Clear();
        var cells = source.Placement!.item.shape.occupiedCells;
        for (var i = 0; i < cells.Count; i++)
        {
            foreach (var side in Sides)
            {
                // The source has to be ruled out because its own cells border each other. The id
                // is added last, so that only a target that passed the other tests is marked as
                // served. Targets without a runtime id get nothing here.
                if (_weaponByOccupiedCell.TryGetValue(source.Placement.origin + cells[i] + side, out var target)
                    && target != source && target.CanReceiveAuras && !string.IsNullOrEmpty(target.RuntimeId)
                    && _touchedTargetIds.Add(target.RuntimeId)) ApplyAura(source, target);
            }
        }
    }

    private static void ApplyToAll(WeaponRuntime source, IReadOnlyList<WeaponRuntime> runtimes)
    {
        for (var i = 0; i < runtimes.Count; i++)
        {
            // No position or id is checked, so weapons far from the source, and the source itself
            // if it can receive auras, are served.
            if (!runtimes[i].CanReceiveAuras) continue;
            if (source.ActiveAbility.Kind == WeaponActiveAbilityKind.MineGoldDamageAura)
            {
                runtimes[i].AuraBonuses.bonusDamage = Numbers.AddSaturated(
                    runtimes[i].AuraBonuses.bonusDamage, source.TemporaryMineGlobalDamageBonus);
            }
            else ApplyAura(source, runtimes[i]);
        }
    }

    /// <summary>Gives the target an aura of the source's kind.</summary>
    internal static void AddAura(WeaponRuntime source, WeaponRuntime target, float value, string? sourceDebugInfo)
    {
        if (source.SupportEffectType == WeaponSupportEffectType.DamageAura)
        {
            // Rounded to whole damage and never below 0: 2.6 gives 3 and -1 gives 0. Flags are
            // booked through methods of their own, apart from other sources of the same kind.
            var damage = Math.Max(0, Numbers.RoundToInt(value));
            if (IsWeapon(source, GameConstants.WeaponIds.DamageFlag)) target.AuraBonuses.AddDamageFlagBonusDamage(damage);
            else target.AuraBonuses.bonusDamage += damage;
        }
        else if (source.SupportEffectType == WeaponSupportEffectType.AttackSpeedAura)
        {
            if (IsWeapon(source, GameConstants.WeaponIds.SpeedFlag))
                target.AuraBonuses.AddSpeedFlagAttackSpeedPercent(value, sourceDebugInfo);
            else target.AuraBonuses.AddAttackSpeedPercent(value, sourceDebugInfo);
        }
    }

    /// <summary>
    /// The source text is built on first use and then kept on the weapon, so later rebuilds need
    /// not create the string again.
    /// </summary>
    private static void ApplyAura(WeaponRuntime source, WeaponRuntime target) => AddAura(
        source, target, source.BaseStats.supportEffectValue, source.AuraSourceDebugInfo ??= BuildSourceDebugInfo(source));

    private static void BuildEffectiveStats(WeaponRuntime runtime)
    {
        // Speed divides the interval instead of being subtracted, so it can never reach 0: a bonus
        // of 0.25 turns 1 second into 1 / 1.25 = 0.8. Bonus damage is not worked in here and stays
        // in AuraBonuses.
        var divisor = 1f + runtime.AuraBonuses.bonusAttackSpeedPercent;
        if (runtime.AuraBonuses.bonusAttackSpeedPercent > 0f && runtime.BaseStats.attackInterval > 0f && divisor > SmallestDivisor)
            runtime.EffectiveStats.attackInterval = runtime.BaseStats.attackInterval / divisor;
    }

    private static bool IsWeapon(WeaponRuntime runtime, string weaponId) =>
        string.Equals(runtime.WeaponId, weaponId, StringComparison.OrdinalIgnoreCase);

    /// <summary>Names an aura's source, such as "Aura:SpeedFlag-2(W_3_1)", with the end of the runtime id.</summary>
    private static string BuildSourceDebugInfo(WeaponRuntime source)
    {
        var weaponId = string.IsNullOrWhiteSpace(source.WeaponId) ? "UnknownSource" : source.WeaponId;
        var text = string.Create(CultureInfo.InvariantCulture, $"Aura:{weaponId}-{source.Tier}");
        // The lower bound of 0 lets ids shorter than four letters appear whole; "ab" gives
        // "(Wab)".
        return string.IsNullOrWhiteSpace(source.RuntimeId)
            ? text
            : $"{text}(W{source.RuntimeId[Math.Max(0, source.RuntimeId.Length - ShownIdLetters)..]})";
    }
}
