using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Meta.Collection;

/// <summary>A new weapon's saved state, and the weapons every player owns from the start.</summary>
public static class WeaponMetaSaveDefaults
{
    public const int DefaultLevel = 0;
    public const int DefaultXp = 0;

    public static IReadOnlyList<string> StarterUnlockedWeaponIds { get; } =
    [
        GameConstants.WeaponIds.TheBoy,
        GameConstants.WeaponIds.Iceman,
        GameConstants.WeaponIds.Marine,
        GameConstants.WeaponIds.GreenSnake,
    ];
}
