using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Meta.Rewards;

/// <summary>Weapons whose cards a token or a shop offer may turn out to be.</summary>
internal static class WeaponTokenCandidates
{
    /// <summary>Whether the token stands for a random weapon: for any, or for one of a damage type.</summary>
    public static bool IsRandom(string? tokenId, out WeaponDamageType? damageType)
    {
        damageType = null;
        var selector = tokenId?.Trim();
        if (string.Equals(selector, GameConstants.WeaponTokenIds.Any, StringComparison.OrdinalIgnoreCase)) return true;
        if (!Enum.TryParse<WeaponDamageType>(selector, ignoreCase: true, out var type) || !Enum.IsDefined(type)) return false;
        if (type is WeaponDamageType.Unknown or WeaponDamageType.None) return false;
        damageType = type;
        return true;
    }

    /// <summary>
    /// The unlocked weapons among those shown in the collection. If none is unlocked, all shown ones, so that a new player does
    /// not go away empty-handed.
    /// </summary>
    public static IReadOnlyList<string> Collect(
        WeaponDatabaseSO? weaponDatabase, Func<string, bool> isUnlocked, WeaponDamageType? damageType = null)
    {
        if (weaponDatabase is null || !weaponDatabase.TryGetDatabase(out var database, out _)) return [];
        List<string> shown =
        [
            .. database.weapons
                .Where(weapon => !weapon.hideInCollection && (damageType is null || weapon.GetResolvedDamageType() == damageType))
                .Select(weapon => weapon.weaponId),
        ];
        var unlocked = shown.FindAll(weaponId => isUnlocked(weaponId));
        return unlocked.Count > 0 ? unlocked : shown;
    }
}
