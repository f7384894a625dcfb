/*
 * Reads the exported weapon table after rewriting older member names as text-level JSON. TryParse
 * hands Normalize to TableJson, which runs it inside its own try block, so a failure there becomes
 * an error text too.
 */
using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Content.TableImport;

/// <summary>Reads the exported weapon table, older forms included.</summary>
public static class WeaponDatabaseJsonParser
{
    /// <summary>
    /// One of these members in an entry of "levels" marks the array as merge tiers.
    /// </summary>
    private static readonly string[] s_tierMembers = ["stats", "fieldEffectStats", "spawnedWorldEffectStats", "price"];

    public static bool TryParse(
        string? rawJson, [NotNullWhen(true)] out WeaponDatabaseData? database, [NotNullWhen(false)] out string? error)
    {
        if (!TableJson.TryRead(rawJson, "Weapon database", Normalize, out database, out error)) return false;
        database.weapons ??= [];
        return true;
    }

    private static string Normalize(string rawJson)
    {
        // Text without a weapons array goes on unchanged, and the typed read decides about it.
        if (SaveJson.ReadToken(rawJson) is not JObject root || root["weapons"] is not JArray weapons) return rawJson;
        foreach (var weapon in weapons.OfType<JObject>())
        {
            // Must come first: it may create the "tiers" array that the next step renumbers.
            NormalizeProgression(weapon);
            if (weapon["tiers"] is JArray tiers) NormalizeTierNumbers(tiers);
        }

        return root.ToString(Formatting.None);
    }

    // Merge tiers were once called levels, and the levels of today the upgrade progression.
    private static void NormalizeProgression(JObject weapon)
    {
        // Moving tiers out frees the name "levels" for the progression below. A weapon with levels
        // [{"level":1,"stats":{}}] and an upgradeProgression ends with that array as tiers and the
        // progression as levels.
        if (!weapon.ContainsKey("tiers") && weapon["levels"] is JArray levels && IsTierArray(levels))
        {
            weapon["tiers"] = levels;
            weapon.Remove("levels");
        }

        if (weapon["upgradeProgression"] is JArray progression && !weapon.ContainsKey("levels")) weapon["levels"] = progression;
        weapon.Remove("upgradeProgression");
    }

    private static bool IsTierArray(JArray levels) =>
        levels.OfType<JObject>().Any(level => s_tierMembers.Any(level.ContainsKey));

    private static void NormalizeTierNumbers(JArray tiers)
    {
        foreach (var tier in tiers.OfType<JObject>())
        {
            // An existing "tier" wins over "level": {"level":2} becomes {"tier":2}, while
            // {"tier":3,"level":2} keeps 3.
            if (!tier.ContainsKey("tier") && tier.TryGetValue("level", out var number)) tier["tier"] = number;
            tier.Remove("level");
        }
    }
}
