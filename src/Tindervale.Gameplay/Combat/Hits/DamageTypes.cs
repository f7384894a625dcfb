/*
 * Holds the labels that say how damage came about, with one method that tests them and one that
 * builds them. IsDirectHit compares a whole label, while OfProjectile maps a base label and a
 * projectile's source to a fixed longer one.
 */
using Tindervale.Gameplay.Combat.Projectiles;

namespace Tindervale.Gameplay.Combat.Hits;

/// <summary>How a hit came about, as rules, logs and damage numbers read it.</summary>
public static class DamageTypes
{
    /// <summary>
    /// Must stay const, because OfProjectile uses it as a switch pattern. A bounced hit becomes
    /// "Hit|Bounce", which no longer equals this value and so fails IsDirectHit.
    /// </summary>
    public const string Hit = "Hit";
    public const string Aoe = "AoE";
    public const string AoePrimary = "AoE|Primary";
    public const string Chain = "Chain";
    public const string PoisonTick = "PoisonTick";
    public const string Execute = "Execute";
    public const string PerkExplosion = "PerkExplosion";
    /// <summary>
    /// The text starts with AoE although the name does not, whereas PerkExplosion has no such part;
    /// go by the value when matching text.
    /// </summary>
    public const string PerkSplash = "AoE|Perk";
    public const string MasteryCriticalArea = "MasteryCriticalArea";
    public const string MasteryFieldKillExplosion = "MasteryFieldKillExplosion";
    public const string MasteryMineExpireGrenade = "MasteryMineExpireGrenade";
    public const string MasteryMineExpireGrenadeArea = "AoE|MasteryMineExpireGrenade";
    public const string FieldEffect = "AoE|FieldEffect";
    public const string WorldEffect = "AoE|WorldEffect";
    public const string Ability = "Ability";
    /// <summary>
    /// OfProjectile has cases for Hit, Aoe and AoePrimary; another base such as this comes back
    /// unchanged, whatever the source.
    /// </summary>
    public const string AbilityExecute = "Ability|Execute";
    public const string AbilityBlast = "AoE|Ability";

    /// <summary>A weapon's own shot striking what it was aimed at; no splash, bounce or chain.</summary>
    public static bool IsDirectHit(string? damageType) => string.IsNullOrWhiteSpace(damageType) || damageType == Hit;

    // PERF: constant strings, because every landing projectile needs one.
    internal static string OfProjectile(string baseType, ProjectileDamageSourceKind source) => (baseType, source) switch
    {
        (Hit, ProjectileDamageSourceKind.ExtraProjectile) => "Hit|ExtraProjectile",
        (Hit, ProjectileDamageSourceKind.Bounce) => "Hit|Bounce",
        (Hit, ProjectileDamageSourceKind.Continuation) => "Hit|Continuation",
        (Aoe, ProjectileDamageSourceKind.ExtraProjectile) => "AoE|ExtraProjectile",
        (Aoe, ProjectileDamageSourceKind.Bounce) => "AoE|Bounce",
        (Aoe, ProjectileDamageSourceKind.Continuation) => "AoE|Continuation",
        (AoePrimary, ProjectileDamageSourceKind.ExtraProjectile) => "AoE|Primary|ExtraProjectile",
        (AoePrimary, ProjectileDamageSourceKind.Bounce) => "AoE|Primary|Bounce",
        (AoePrimary, ProjectileDamageSourceKind.Continuation) => "AoE|Primary|Continuation",
        _ => baseType,
    };
}
