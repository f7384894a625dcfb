using Tindervale.Gameplay.Backpack;
using Tindervale.Gameplay.Mastery;

namespace Tindervale.Gameplay.Debugging.Scenarios;

/// <summary>A board, and often a test wave, that shows what one mastery does.</summary>
/// <param name="Label">The weapon, the mastery's level and a short title.</param>
/// <param name="Name">What the log calls the setup.</param>
/// <param name="Watch">What the developer should see.</param>
public sealed record MasteryScenario(string Label, string Name, string Watch)
{
    /// <summary>Card levels to set, with the masteries that they unlock. At level 0 a weapon is only unlocked.</summary>
    public required (string WeaponId, int Level)[] Levels { get; init; }

    public required ScenarioWeapon[] Weapons { get; init; }

    /// <summary>What the log promises after the setup.</summary>
    public string Expected { get => field ?? "Expected: " + Watch; init; }

    public ScenarioCounter? Counter { get; init; }

    /// <summary>Above 0, the share of the base's HP from the setup on.</summary>
    public float BaseHpPercent { get; init; }

    /// <summary>Null for scenarios that show themselves before any battle.</summary>
    public ScenarioBattle? Battle { get; init; }

    /// <summary>What the shop offers in place of a battle.</summary>
    public string[]? ShopWeaponIds { get; init; }

    /// <summary>A perk that is looked for among the choices in place of a battle.</summary>
    public string? PerkKind { get; init; }

    /// <summary>The setup alone leads to a perk choice.</summary>
    public bool OpensPerkChoice { get; init; }

    /// <summary>The weapon that has the mastery.</summary>
    public string WeaponId => Levels[0].WeaponId;

    /// <summary>Weapon and level, such as "Marine 05".</summary>
    public string StartName => Label[..Label.IndexOf(" - ", StringComparison.Ordinal)];
}

/// <summary>A weapon of the board. Its id is also that of its runtime.</summary>
public readonly record struct ScenarioWeapon(string WeaponId, int Tier, int X, int Y, string InstanceId)
{
    public GridCoord Origin => new(X, Y);
}

/// <summary>Brings a mastery's counter close to its effect.</summary>
/// <param name="Value">What the counter is set to; a part of it can be <paramref name="Added"/> as charges are in battle.</param>
/// <param name="Done">What is logged then.</param>
/// <param name="Failure">What could not be done, if it fails.</param>
/// <param name="SetFailure">The same for setting the value, where that has words of its own.</param>
public sealed record ScenarioCounter(
    string EffectId, int Value, int Added, int Cap, int Threshold, MasteryCounterPersistence Persistence, string Done, string Failure,
    string? SetFailure = null);

/// <summary>An enemy that stands still on the road, at a fraction of its length.</summary>
/// <param name="MaxHp">0 for one that hardly dies.</param>
public readonly record struct ScenarioMob(float Position, int MaxHp = 0)
{
    public static implicit operator ScenarioMob(float position) => new(position);
}

/// <summary>The test wave of a scenario.</summary>
public sealed record ScenarioBattle(string TraceName, params ScenarioMob[] Mobs)
{
    /// <summary>The log calls it by the scenario's name, not by weapon and level.</summary>
    public bool IsNamedByScenario { get; init; }

    /// <summary>The log tells where the enemies stand. Several of them leave the spawn position of the menu as it was.</summary>
    public bool TellsPositions { get; init; }

    /// <summary>What the log calls a single enemy.</summary>
    public string MobName { get; init; } = "debug mob";

    /// <summary>The enemies stand on the field of the first weapon.</summary>
    public bool IsInField { get; init; }

    /// <summary>Above 0, how many hits of the weapon an enemy takes.</summary>
    public int MobHpInHits { get; init; }

    public bool FinishesAfterLastMob { get; init; }

    public bool LogsWaveXp { get; init; }

    /// <summary>The weapon whose ability is cast as soon as possible.</summary>
    public string? QueuedCastWeaponId { get; init; }

    /// <summary>The weapon whose ability is cast in the first moment.</summary>
    public string? CastWeaponId { get; init; }

    /// <summary>Above 0, the damage of mines that lie under all enemies.</summary>
    public int MineDamage { get; init; }

    /// <summary>The log tells of the ability's cooldown after the first death.</summary>
    public bool LogsCooldownAfterDeath { get; init; }
}
