using Newtonsoft.Json.Linq;
using Tindervale.Content.Files;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Collection;

namespace Tindervale.Content.Rules;

/// <summary>
/// What each level of a fighter's card improves: about 8 % a level. Damage, critical hits and speed take turns; banners
/// and the piggy bank, which have none of these, improve what they are there for.
/// </summary>
internal sealed class WeaponCardLevels : IContentRule
{
    private const string Stats = "stats.";
    private const string Aura = Stats + "supportEffectValue";
    private const string WorldEffect = "spawnedWorldEffectStats.";

    public string File => "weapons";

    public IReadOnlyList<string> Apply(JObject content)
    {
        var changed = new List<string>();
        foreach (var definition in content["weapons"]!.Select(weapon => (JObject)weapon["definition"]!))
        {
            var weapon = ContentJson.Parse<WeaponDefinitionData>(definition.ToString(), File);
            var levels = new JArray(Enumerable.Range(1, WeaponCardUpgradeCostConfigSO.DefaultMaxWeaponLevel)
                .Select(level => new WeaponLevelData { level = level, modifiers = [.. Improve(weapon, level)] })
                .Where(level => level.modifiers.Length > 0)
                .Select(level => Tokens.Of(level)));
            if (!JToken.DeepEquals(definition["levels"] ?? new JArray(), levels)) changed.Add(weapon.weaponId);
            definition["levels"] = levels.Count > 0 ? levels : null;
            if (levels.Count == 0) definition.Remove("levels");
        }

        return changed;
    }

    private static IEnumerable<WeaponProgressionModifierData> Improve(WeaponDefinitionData weapon, int level)
    {
        var first = weapon.tiers[0];
        if (first.stats.battlePhaseCoinReward > 0) return [Multiply("activeAbility.cooldown", "0.98")];

        // Auras count and show in whole points or percent, so every level adds at least one.
        if (weapon.supportEffectType == WeaponSupportEffectType.DamageAura) return [Multiply(Aura, "1.03"), Add(Aura, "1")];
        if (weapon.supportEffectType == WeaponSupportEffectType.AttackSpeedAura) return [Add(Aura, "0.01")];

        // A fighter that attacks only through summons has no damage of its own to raise.
        if (first.stats.attackInterval <= 0f) return [];
        return (level % 5) switch
        {
            2 => [Add((first.stats.damage > 0 ? Stats : WorldEffect) + "critChance", "0.02")],

            // A burst weapon spends most of its time reloading.
            4 when weapon.attackPatternType == WeaponAttackPatternType.Burst => [Multiply("burstCooldownDuration", "0.95")],
            4 => [Multiply(Stats + "attackInterval", "0.96")],
            0 => [.. Damage(weapon).Select(path => Multiply(path, "1.15")), .. FieldDamage(first).Select(path => Add(path, "1"))],
            _ => Damage(weapon).Select(path => Multiply(path, "1.1")),
        };
    }

    private static IEnumerable<string> Damage(WeaponDefinitionData weapon)
    {
        var first = weapon.tiers[0];
        if (first.stats.damage > 0) yield return Stats + "damage";
        foreach (var path in FieldDamage(first)) yield return path;
        if (first.spawnedWorldEffectStats.damage > 0) yield return WorldEffect + "damage";
        if (weapon.activeAbility is not { } ability) yield break;
        if (ability.flatDamage > 0) yield return "activeAbility.flatDamage";
        if (ability.spawnedWorldEffectStats.damage > 0) yield return "activeAbility." + WorldEffect + "damage";
    }

    private static IEnumerable<string> FieldDamage(WeaponTierData tier) =>
        tier.fieldEffectStats.damage > 0 ? ["fieldEffectStats.damage"] : [];

    private static WeaponProgressionModifierData Multiply(string path, string value) =>
        new() { path = path, operation = WeaponProgressionOperation.Multiply, value = value };

    private static WeaponProgressionModifierData Add(string path, string value) =>
        new() { path = path, operation = WeaponProgressionOperation.Add, value = value };
}
