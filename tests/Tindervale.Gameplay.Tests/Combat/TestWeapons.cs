/*
 * Builds the weapon definitions, board placements and rosters that combat tests start from. Define
 * and Place fill in plain defaults, so a test names only what matters to it; CreateRoster joins
 * both into running weapons, and Get fetches one of them by its instance id.
 */
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Tests.Combat;

/// <summary>Weapons of one cell with four equal tiers, and boards that hold them.</summary>
public static class TestWeapons
{
    /// <summary>
    /// Each tier gets its own stats object, so a change to one does not reach the others.
    /// </summary>
    public static WeaponDefinitionData Define(
        string weaponId, int damage = 10, float attackInterval = 1f, Action<WeaponDefinitionData>? change = null,
        Action<WeaponTierData>? changeTiers = null)
    {
        var definition = new WeaponDefinitionData
        {
            weaponId = weaponId,
            shape = new ShapeLayoutData { occupiedCells = [new GridCoord(0, 0)] },
            tiers = [.. Enumerable.Range(1, 4).Select(tier => new WeaponTierData
            {
                tier = tier,
                stats = new WeaponStatsData { damage = damage, attackInterval = attackInterval },
            })],
        };
        // Tiers are changed first, so the change to the whole definition sees them finished and
        // has the last word.
        foreach (var tier in definition.tiers) changeTiers?.Invoke(tier);
        change?.Invoke(definition);
        return definition;
    }

    /// <summary>A weapon that does nothing but strengthen its neighbours.</summary>
    public static WeaponDefinitionData DefineSupport(string weaponId, WeaponSupportEffectType type, float value) => Define(
        weaponId, 0, 0f, weapon => (weapon.supportEffectType, weapon.category) = (type, WeaponCategory.Buff),
        tier => tier.stats.supportEffectValue = value);

    /// <summary>
    /// Without an id the weapon id in lower case is used, so "TheBoy" is found as "theboy". Two
    /// copies of one weapon on a board need ids of their own to be told apart. If no cells are
    /// given, the item covers the single cell at its origin.
    /// </summary>
    public static BackpackPlacementData Place(
        string weaponId, int x = 0, int y = 0, int tier = 1, string? id = null, params GridCoord[] cells) => new()
    {
        origin = new GridCoord(x, y),
        item = new BackpackItemData
        {
            itemId = weaponId,
            instanceId = id ?? weaponId.ToLowerInvariant(),
            tier = tier,
            shape = new ShapeLayoutData { occupiedCells = cells.Length > 0 ? [.. cells] : [new GridCoord(0, 0)] },
        },
    };

    public static BackpackStateData Board(params BackpackPlacementData[] placements) => new() { placements = [.. placements] };

    public static WeaponRuntimeService CreateRoster(WeaponDefinitionData[] weapons, params BackpackPlacementData[] placements)
    {
        var roster = new WeaponRuntimeService(weapons, null);
        // The runtimes come from the board, so it has to be read in before their cooldowns are
        // reset.
        roster.RebuildFromBackpackState(Board(placements));
        roster.ResetWeaponCooldowns();
        return roster;
    }

    /// <summary>
    /// Throws with the missing id instead of returning null, so a misspelt id fails right where it
    /// is used.
    /// </summary>
    public static WeaponRuntime Get(this WeaponRuntimeService roster, string runtimeId) =>
        roster.TryGetRuntime(runtimeId, out var runtime) ? runtime : throw new KeyNotFoundException(runtimeId);
}
