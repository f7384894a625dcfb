using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Progression.Mastery;

namespace Tindervale.Gameplay.Debugging.Scenarios;

/// <summary>A board, and often a test wave, that shows what one mastery does.</summary>
/// <param name="Label">The weapon, the mastery's level and a short title.</param>
/// <param name="Name">What the log calls the setup.</param>
/// <param name="Watch">What the developer should see. Names in braces stand for the mastery's numbers: see <see cref="Describe"/>.</param>
public sealed record MasteryScenario(string Label, string Name, string Watch)
{
    /// <summary>Card levels to set, with the masteries that they unlock. At level 0 a weapon is only unlocked.</summary>
    public required (string WeaponId, int Level)[] Levels { get; init; }

    public required ScenarioWeapon[] Weapons { get; init; }

    /// <summary>What the log promises after the setup.</summary>
    public string Expected { get => field ?? "Expected: " + Watch; init; }

    /// <summary>Makes the counter to prime out of the mastery's numbers.</summary>
    public Func<WeaponMasteryEffectRow, ScenarioCounter>? Counter { get; init; }

    /// <summary>The test wave; null for scenarios that need no battle.</summary>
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

    /// <summary>The mastery that the scenario shows; all zeros if the content has none at that level.</summary>
    public WeaponMasteryEffectRow FindMastery(WeaponMasteryDatabaseSO? database) =>
        database?.GetEffectsForWeapon(WeaponId).FirstOrDefault(row => row.unlockLevel == Levels[0].Level) ?? default;

    /// <summary>Writes a mastery's numbers into a hint, so that hints follow the content.</summary>
    public static string Describe(string hint, in WeaponMasteryEffectRow mastery) => hint
        .Replace("{threshold}", DebugText.Number(mastery.threshold))
        .Replace("{cap}", DebugText.Number(mastery.chargeCap))
        .Replace("{charges}", DebugText.Number(mastery.chargeAmount))
        .Replace("{count}", DebugText.Number(mastery.requiredCount))
        .Replace("{xp}", DebugText.Number(mastery.xpAmount))
        .Replace("{radius}", DebugText.Number(mastery.radius))
        .Replace("{seconds}", DebugText.Number(mastery.durationSeconds))
        .Replace("{cooldown}", DebugText.Number(mastery.cooldownDeltaSeconds))
        .Replace("{damage}", DebugText.Percent(mastery.damagePercent))
        .Replace("{speed}", DebugText.Percent(mastery.attackSpeedPercent))
        .Replace("{crit}", DebugText.Percent(mastery.critChancePercent))
        .Replace("{critDamage}", DebugText.Percent(mastery.critDamagePercent))
        .Replace("{chance}", DebugText.Percent(mastery.chancePercent));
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
/// <param name="SetFailure">The failure text for setting the value, if it differs from <paramref name="Failure"/>.</param>
public sealed record ScenarioCounter(
    string EffectId, int Value, int Added, int Cap, int Threshold, MasteryCounterPersistence Persistence, string Done, string Failure,
    string? SetFailure = null);

/// <summary>An enemy that stands still on the road, at a fraction of its length.</summary>
/// <param name="MaxHp">0 for the debug default, which is practically unkillable.</param>
public readonly record struct ScenarioMob(float Position, int MaxHp = 0)
{
    public static implicit operator ScenarioMob(float position) => new(position);
}

/// <summary>The test wave of a scenario.</summary>
public sealed record ScenarioBattle(string TraceName, params ScenarioMob[] Mobs)
{
    /// <summary>Whether log lines use the scenario's name rather than weapon and level.</summary>
    public bool IsNamedByScenario { get; init; }

    /// <summary>Whether enemy positions are logged. With more than two enemies, the menu's spawn position is also restored.</summary>
    public bool TellsPositions { get; init; }

    /// <summary>What the log calls a single enemy.</summary>
    public string MobName { get; init; } = "debug mob";

    /// <summary>The enemies stand on the field of the first weapon. The board moves until that field lies partly on the road.</summary>
    public bool IsInField { get; init; }

    /// <summary>The enemies stand on the road's last cell, the only one that all layouts share.</summary>
    public bool IsBeforeGate { get; init; }

    /// <summary>If set, the first enemy comes as often as the mastery's threshold says, and so many times more.</summary>
    public int? MobsBeyondThreshold { get; init; }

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

    /// <summary>Whether the ability's cooldown is logged after the first death.</summary>
    public bool LogsCooldownAfterDeath { get; init; }

    /// <summary>The enemies to spawn for a mastery with these numbers.</summary>
    public ScenarioMob[] ResolveMobs(in WeaponMasteryEffectRow mastery) =>
        MobsBeyondThreshold is { } more ? [.. Enumerable.Repeat(Mobs[0], mastery.threshold + more), .. Mobs[1..]] : Mobs;
}
