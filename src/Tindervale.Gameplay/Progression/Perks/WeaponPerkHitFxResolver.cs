using Tindervale.Gameplay.Battle;

namespace Tindervale.Gameplay.Progression.Perks;

/// <summary>Decides whether the hits of a weapon show that a perk has improved it.</summary>
public static class WeaponPerkHitFxResolver
{
    public static bool Resolve(RunState? runState, PerkDatabaseData? perkDatabase, string? weaponId)
    {
        if (runState is null || perkDatabase is null || string.IsNullOrWhiteSpace(weaponId)) return false;
        foreach (var entry in runState.Perks.PersistentEntries)
        {
            if (OwnedPerks.IsActiveFor(entry, weaponId) && perkDatabase.FindDefinition(entry.perkTypeId) is { usePerkHitFx: true }) return true;
        }

        return false;
    }
}
