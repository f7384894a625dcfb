/*
 * Turns weapon bonus facts into calls on a display callback, with one handler type per fact type.
 * CombatFactHandlerRegistry finds handlers by that type and calls Handle, which passes the
 * weapon's id and the fact's values to the delegate given at construction. Three abstract bases
 * cover percentages, whole amounts and switches, and most subclasses only bind a fact type to one
 * of them. The Mr Blizzard field handler uses none of the bases, because it has to remember the
 * last bonus of each weapon.
 */
using Tindervale.Engine.Core;

namespace Tindervale.Client.Presentation.Facts;

/// <summary>Passes a bonus on to the label that shows it.</summary>
public abstract class PercentBonusFactHandler<T> : ICombatFactHandler<T> where T : struct, IPercentBonusFact
{
    /// <summary>
    /// Takes the weapon's id, the previous percentage, the current one and whether this is the
    /// initial state. Both percentages are floats, so swapping them would still compile.
    /// </summary>
    private readonly Action<string, float, float, bool> _showBonusChange;

    protected PercentBonusFactHandler(Action<string, float, float, bool> showBonusChange)
    {
        // Fails at construction rather than at the first fact, where CombatFactHandlerRegistry
        // would catch the exception and only report it.
        ArgumentNullException.ThrowIfNull(showBonusChange);
        _showBonusChange = showBonusChange;
    }

    /// <summary>
    /// Virtual so that a subclass can drop a fact by not calling the base, as the mine wallet
    /// handler does.
    /// </summary>
    public virtual void Handle(T fact, CombatPresentationContext context) =>
        _showBonusChange(fact.Weapon.Id, fact.PreviousPercent, fact.CurrentPercent, fact.IsInitialState);
}

/// <summary>
/// The whole-number counterpart of PercentBonusFactHandler. Handle is not virtual here, so each
/// fact reaches the callback, the initial one included.
/// </summary>
public abstract class AmountBonusFactHandler<T> : ICombatFactHandler<T> where T : struct, IAmountBonusFact
{
    private readonly Action<string, int, int, bool> _showBonusChange;

    protected AmountBonusFactHandler(Action<string, int, int, bool> showBonusChange)
    {
        ArgumentNullException.ThrowIfNull(showBonusChange);
        _showBonusChange = showBonusChange;
    }

    public void Handle(T fact, CombatPresentationContext context) =>
        _showBonusChange(fact.Weapon.Id, fact.PreviousValue, fact.CurrentValue, fact.IsInitialState);
}

/// <summary>
/// For bonuses that are either on or off: the callback gets the new state, but neither a previous
/// value nor an initial-state flag.
/// </summary>
public abstract class SwitchBonusFactHandler<T> : ICombatFactHandler<T> where T : struct, ISwitchBonusFact
{
    private readonly Action<string, bool> _showBonusChange;

    protected SwitchBonusFactHandler(Action<string, bool> showBonusChange)
    {
        ArgumentNullException.ThrowIfNull(showBonusChange);
        _showBonusChange = showBonusChange;
    }

    public void Handle(T fact, CombatPresentationContext context) => _showBonusChange(fact.Weapon.Id, fact.IsActive);
}

public sealed class UniqueWeaponDamageBonusFactHandler(Action<string, float, float, bool> showBonusChange)
    : PercentBonusFactHandler<UniqueWeaponDamageBonusChangedFact>(showBonusChange);

public sealed class WeaponCountDamageBonusFactHandler(Action<string, float, float, bool> showBonusChange)
    : PercentBonusFactHandler<WeaponCountDamageBonusChangedFact>(showBonusChange);

public sealed class AndroidCritDamageBonusFactHandler(Action<string, float, float, bool> showBonusChange)
    : PercentBonusFactHandler<AndroidCritDamageBonusChangedFact>(showBonusChange);

public sealed class DamageFlagAuraCritDamageBonusFactHandler(Action<string, float, float, bool> showBonusChange)
    : PercentBonusFactHandler<DamageFlagAuraCritDamageBonusChangedFact>(showBonusChange);

public sealed class SpeedFlagAuraAttackSpeedBonusFactHandler(Action<string, float, float, bool> showBonusChange)
    : PercentBonusFactHandler<SpeedFlagAuraAttackSpeedBonusChangedFact>(showBonusChange);

public sealed class MarineAdjacentAttackSpeedBonusFactHandler(Action<string, float, float, bool> showBonusChange)
    : PercentBonusFactHandler<MarineAdjacentAttackSpeedBonusChangedFact>(showBonusChange);

public sealed class SniperAdjacentAttackSpeedBonusFactHandler(Action<string, float, float, bool> showBonusChange)
    : PercentBonusFactHandler<SniperAdjacentAttackSpeedBonusChangedFact>(showBonusChange);

/// <summary>Shows changes of the wallet bonus, but not its initial value: the wallet has not changed then.</summary>
public sealed class MineWalletThresholdCritChanceBonusFactHandler(Action<string, float, float, bool> showBonusChange)
    : PercentBonusFactHandler<MineWalletThresholdCritChanceBonusChangedFact>(showBonusChange)
{
    public override void Handle(MineWalletThresholdCritChanceBonusChangedFact fact, CombatPresentationContext context)
    {
        if (!fact.IsInitialState) base.Handle(fact, context);
    }
}

public sealed class DamageFlagAuraDamageBonusFactHandler(Action<string, int, int, bool> showBonusChange)
    : AmountBonusFactHandler<DamageFlagAuraDamageBonusChangedFact>(showBonusChange);

public sealed class MineAdjacentIncomeBonusFactHandler(Action<string, int, int, bool> showBonusChange)
    : AmountBonusFactHandler<MineAdjacentIncomeBonusChangedFact>(showBonusChange);

public sealed class AdjacentPoisonOnHitBonusFactHandler(Action<string, bool> showBonusChange)
    : SwitchBonusFactHandler<AdjacentPoisonOnHitBonusChangedFact>(showBonusChange);

public sealed class AdjacentCorrosionOnHitBonusFactHandler(Action<string, bool> showBonusChange)
    : SwitchBonusFactHandler<AdjacentCorrosionOnHitBonusChangedFact>(showBonusChange);

/// <summary>Shows only the part of a field's damage bonus that has changed, since the bonus is recomputed often.</summary>
public sealed class MrBlizzardFieldDamageBonusFactHandler : ICombatFactHandler<MrBlizzardFieldDamageBonusFact>
{
    private readonly Action<string, float, float> _showBonus;
    /// <summary>
    /// Entries are never removed, so a weapon's id is compared with its last fact for as long as
    /// this handler lives.
    /// </summary>
    private readonly Dictionary<string, FieldDamageBonusSnapshot> _lastBonusByWeaponRuntimeId = new(StringComparer.Ordinal);

    public MrBlizzardFieldDamageBonusFactHandler(Action<string, float, float> showBonus)
    {
        ArgumentNullException.ThrowIfNull(showBonus);
        _showBonus = showBonus;
    }

    public void Handle(MrBlizzardFieldDamageBonusFact fact, CombatPresentationContext context)
    {
        // For a new weapon, last is all zeros, so isKnown is checked first: a first fact of 0 and
        // 0 still counts as new and is shown.
        var isKnown = _lastBonusByWeaponRuntimeId.TryGetValue(fact.Weapon.Id, out var last);
        var hasNewGeometry = !isKnown || !Numbers.Approximately(last.GeometryPercent, fact.GeometryPercent);
        var hasNewFaction = !isKnown || !Numbers.Approximately(last.AdjacentFactionPercent, fact.AdjacentFactionPercent);
        // Stored even if nothing is shown, so each fact is compared with the one just before it.
        _lastBonusByWeaponRuntimeId[fact.Weapon.Id] = new FieldDamageBonusSnapshot(fact.GeometryPercent, fact.AdjacentFactionPercent);
        // A part that has not changed is passed as 0. A first fact of 10 and 5 calls with 10 and
        // 5, a following 10 and 8 calls with 0 and 8, and a repeat of that makes no call.
        if (hasNewGeometry || hasNewFaction)
            _showBonus(fact.Weapon.Id, hasNewGeometry ? fact.GeometryPercent : 0f, hasNewFaction ? fact.AdjacentFactionPercent : 0f);
    }

    private readonly record struct FieldDamageBonusSnapshot(float GeometryPercent, float AdjacentFactionPercent);
}
