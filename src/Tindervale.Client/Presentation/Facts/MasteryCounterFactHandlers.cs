/*
 * Passes changes of mastery counters on to the views through callbacks given at construction.
 * Handlers here take the same type of fact, WeaponCounterChangedFact, so each compares the fact's
 * CounterId with its own ids and ignores the rest. Those ids are hashes of effect keys, made by
 * the same FromKey that the publisher applies to the effect's id. Simple counters share the
 * abstract base class, while the android, marine, Molotov and tomahawk have handlers of their own
 * because they need the maximum or a second id. Only the Molotov's handler remembers anything from
 * one fact to the next.
 */
namespace Tindervale.Client.Presentation.Facts;

// A weapon's mastery counters are identified by the id of their effect; each kind of weapon shows one of them. An id that ends in
// ":timer" belongs to the time that the effect still runs, in milliseconds.

/// <summary>Shows one counter of one kind of weapon.</summary>
public abstract class MasteryCounterFactHandler : ICombatFactHandler<WeaponCounterChangedFact>
{
    private readonly PresentationSemanticId _counterId;
    private readonly Action<string, int> _showCounter;

    /// <summary>
    /// A null callback fails here, at construction, and not later in the middle of a dispatch.
    /// </summary>
    protected MasteryCounterFactHandler(PresentationSemanticId counterId, Action<string, int> showCounter)
    {
        ArgumentNullException.ThrowIfNull(showCounter);
        _counterId = counterId;
        _showCounter = showCounter;
    }

    public void Handle(WeaponCounterChangedFact fact, CombatPresentationContext context)
    {
        // Zero passes, so a counter that falls from 4 to 0 is shown as 0; a negative value leaves
        // the last number standing.
        if (fact.CounterId == _counterId && fact.CurrentValue >= 0) _showCounter(fact.Weapon.Id, fact.CurrentValue);
    }
}

/// <summary>
/// The id can be handed to the base constructor because it is static: it is set before it is first
/// read, whereas an instance field could not be used there.
/// </summary>
public sealed class IcemanMasteryCounterFactHandler(Action<string, int> showCounter)
    : MasteryCounterFactHandler(IcemanHitCounterId, showCounter)
{
    public static readonly PresentationSemanticId IcemanHitCounterId = PresentationSemanticId.FromKey("snowman-05");
}

public sealed class MutantMasteryPuddleCounterFactHandler(Action<string, int> showCounter)
    : MasteryCounterFactHandler(PuddleCounterId, showCounter)
{
    public static readonly PresentationSemanticId PuddleCounterId = PresentationSemanticId.FromKey("mutant-05");
}

public sealed class ShotgunMasteryCounterFactHandler(Action<string, int> showCounter)
    : MasteryCounterFactHandler(TrapKillCounterId, showCounter)
{
    /// <summary>
    /// The key must match the effect's id to the letter, since FromKey hashes it as written:
    /// "Shotgun-15" would give another number, and the counter would not be shown.
    /// </summary>
    public static readonly PresentationSemanticId TrapKillCounterId = PresentationSemanticId.FromKey("shotgun-15");
}

public sealed class MrBlizzardMasteryCounterFactHandler(Action<string, int> showCounter)
    : MasteryCounterFactHandler(MrBlizzardKillCounterId, showCounter)
{
    public static readonly PresentationSemanticId MrBlizzardKillCounterId = PresentationSemanticId.FromKey("mr-blizzard-15");
}

public sealed class SpeedFlagMasteryCounterFactHandler(Action<string, int> showCounter)
    : MasteryCounterFactHandler(SpeedFlagKillCounterId, showCounter)
{
    public static readonly PresentationSemanticId SpeedFlagKillCounterId = PresentationSemanticId.FromKey("speedflag-05");
}

public sealed class DamageFlagMasteryCounterFactHandler(Action<string, int> showCounter)
    : MasteryCounterFactHandler(DamageFlagKillCounterId, showCounter)
{
    public static readonly PresentationSemanticId DamageFlagKillCounterId = PresentationSemanticId.FromKey("damageflag-10");
}

/// <summary>Shows the android's counter with its maximum, so that a full one can look full.</summary>
public sealed class AndroidMasteryCounterFactHandler : ICombatFactHandler<WeaponCounterChangedFact>
{
    public static readonly PresentationSemanticId AndroidShotCounterId = PresentationSemanticId.FromKey("android-05");

    private readonly Action<string, int, int> _showCounter;

    public AndroidMasteryCounterFactHandler(Action<string, int, int> showCounter)
    {
        ArgumentNullException.ThrowIfNull(showCounter);
        _showCounter = showCounter;
    }

    public void Handle(WeaponCounterChangedFact fact, CombatPresentationContext context)
    {
        // The maximum comes from the fact, not from a constant here, so a changed cap reaches the
        // view with the next change of the counter.
        if (fact.CounterId == AndroidShotCounterId && fact.CurrentValue >= 0)
            _showCounter(fact.Weapon.Id, fact.CurrentValue, fact.MaximumValue);
    }
}

public sealed class MarineMasteryCounterFactHandler : ICombatFactHandler<WeaponCounterChangedFact>
{
    public static readonly PresentationSemanticId ChargeCounterId = PresentationSemanticId.FromKey("marine-05");

    private readonly Action<string, int, int> _showCounter;

    public MarineMasteryCounterFactHandler(Action<string, int, int> showCounter)
    {
        ArgumentNullException.ThrowIfNull(showCounter);
        _showCounter = showCounter;
    }

    public void Handle(WeaponCounterChangedFact fact, CombatPresentationContext context)
    {
        // Both numbers are needed to tell 3 of 5 from 5 of 5.
        if (fact.CounterId == ChargeCounterId) _showCounter(fact.Weapon.Id, fact.CurrentValue, fact.MaximumValue);
    }
}

/// <summary>Shows the Molotov's counter, and bounces it when the gain came from its timer, whose fact arrives first.</summary>
public sealed class MolotovMasteryCounterFactHandler : ICombatFactHandler<WeaponCounterChangedFact>
{
    public static readonly PresentationSemanticId MineExpiryChargeCounterId = PresentationSemanticId.FromKey("molotov-05");
    public static readonly PresentationSemanticId TimedChargeCounterId = PresentationSemanticId.FromKey("molotov-10:timer");

    private readonly Action<string, int> _showCounter;
    private readonly Action<string> _playCounterBounce;
    /// <summary>
    /// Holds the weapons whose timer has restarted but whose counter fact has not come yet. An
    /// entry outlives the flush and stays until that weapon's next counter fact with a value of 0
    /// or more. As this is a set, two restarts before that fact still give one bounce.
    /// </summary>
    private readonly HashSet<string> _pendingBounceWeaponRuntimeIds = new(StringComparer.Ordinal);

    public MolotovMasteryCounterFactHandler(Action<string, int> showCounter, Action<string> playCounterBounce)
    {
        ArgumentNullException.ThrowIfNull(showCounter);
        ArgumentNullException.ThrowIfNull(playCounterBounce);
        _showCounter = showCounter;
        _playCounterBounce = playCounterBounce;
    }

    /// <summary>
    /// Relies on the timer's fact being published before the counter's; facts of one type are
    /// dispatched in the order of publishing. Example: the timer goes from 200 to 5000, which marks
    /// the weapon, then the counter goes from 2 to 3, which shows 3 and bounces it. A timer that
    /// starts from 0, or runs down from 5000 to 4800, marks nothing.
    /// </summary>
    public void Handle(WeaponCounterChangedFact fact, CombatPresentationContext context)
    {
        var weaponId = fact.Weapon.Id;
        if (fact.CounterId == TimedChargeCounterId)
        {
            // A timer that rises while it runs has started anew.
            if (fact.PreviousValue > 0 && fact.PreviousValue < fact.CurrentValue) _pendingBounceWeaponRuntimeIds.Add(weaponId);
        }
        else if (fact.CounterId == MineExpiryChargeCounterId && fact.CurrentValue >= 0)
        {
            _showCounter(weaponId, fact.CurrentValue);
            // Remove both tests and clears the mark, so a later gain from another cause changes
            // the number without a bounce. The new number is shown first, so the bounce plays on
            // it.
            if (_pendingBounceWeaponRuntimeIds.Remove(weaponId)) _playCounterBounce(weaponId);
        }
    }
}

/// <summary>Shows the tomahawk's counter, and wind while the attack speed from a full counter lasts.</summary>
public sealed class TomahawkMasteryCounterFactHandler : ICombatFactHandler<WeaponCounterChangedFact>
{
    public static readonly PresentationSemanticId KillCounterId = PresentationSemanticId.FromKey("tomahawk-05");
    public static readonly PresentationSemanticId AttackSpeedTimerId = PresentationSemanticId.FromKey("tomahawk-10:timer");

    private readonly Action<string, int> _showCounter;
    private readonly Action<string, bool> _setWindActive;

    public TomahawkMasteryCounterFactHandler(Action<string, int> showCounter, Action<string, bool> setWindActive)
    {
        ArgumentNullException.ThrowIfNull(showCounter);
        ArgumentNullException.ThrowIfNull(setWindActive);
        _showCounter = showCounter;
        _setWindActive = setWindActive;
    }

    public void Handle(WeaponCounterChangedFact fact, CombatPresentationContext context)
    {
        // The timer reports each change while it runs, so the wind callback gets true again and
        // again, for example at 1200 and at 1184, and must bear repetition. It gets false only
        // with a fact whose value is 0 or less; no clock here ends the wind.
        if (fact.CounterId == KillCounterId) _showCounter(fact.Weapon.Id, fact.CurrentValue);
        else if (fact.CounterId == AttackSpeedTimerId) _setWindActive(fact.Weapon.Id, fact.CurrentValue > 0);
    }
}
