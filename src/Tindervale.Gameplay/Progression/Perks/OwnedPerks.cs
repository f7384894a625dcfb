using System.Globalization;
using System.Text;
using Tindervale.Gameplay.Battle;

namespace Tindervale.Gameplay.Progression.Perks;

/// <summary>What all sums of owned perks have in common.</summary>
internal static class OwnedPerks
{
    /// <summary>The kind of an owned perk; its type's id when the table no longer knows it, which then feeds nothing.</summary>
    public static string ResolveEffectId(PersistentPerkRuntimeEntry entry, PerkDatabaseData perkDatabase) =>
        perkDatabase.FindDefinition(entry.perkTypeId)?.perkKind is { } kind && !string.IsNullOrWhiteSpace(kind) ? kind : entry.perkTypeId;

    public static bool IsActiveFor(PersistentPerkRuntimeEntry entry, string weaponId) =>
        entry.IsWeaponPerk && entry.currentValue > 0f && string.Equals(entry.weaponId, weaponId, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Lists the owned perks of a kind, such as "GlobalAttackIntervalPercentReduction=0.05"; null when no perk of the kind is owned.
    /// </summary>
    /// <param name="weaponId">Null for the perks that belong to no weapon.</param>
    public static string? DescribeSources(RunState? runState, PerkDatabaseData? perkDatabase, string? weaponId, string perkKind)
    {
        if (runState is null || perkDatabase is null) return null;
        var text = new StringBuilder();
        foreach (var entry in runState.Perks.PersistentEntries)
        {
            var isMeant = weaponId is null ? !entry.IsWeaponPerk && entry.currentValue > 0f : IsActiveFor(entry, weaponId);
            if (!isMeant || ResolveEffectId(entry, perkDatabase) != perkKind) continue;
            if (text.Length > 0) text.Append('|');
            text.Append(perkKind).Append('=').Append(entry.currentValue.ToString("0.###", CultureInfo.InvariantCulture));
        }

        return text.Length > 0 ? text.ToString() : null;
    }
}
