using Tindervale.Gameplay.Content;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>The game's own checks find nothing.</summary>
internal sealed class DatabasesAreValid : ContentRule
{
    public override IEnumerable<ContentFault> FindFaults(GameContent content)
    {
        var weaponIds = content.WeaponDatabase.Weapons.Select(weapon => weapon.WeaponId).ToList();
        (string File, string? Error)[] results =
        [
            ("weapons", content.WeaponDatabase.ValidateDatabase(out var weapons) ? null : weapons),
            ("units", content.UnitDatabase.ValidateDatabase(out var units) ? null : units),
            ("perks", content.PerkDatabase.ValidateDatabase(out var perks) ? null : perks),
            ("weapon-visuals", content.WeaponVisualCatalog.ValidateCatalog(out var looks) ? null : looks),
            ("weapon-visuals", content.WeaponVisualCatalog.ValidateKnownWeaponIds(weaponIds, out var missing) ? null : missing),
            ("unit-visuals", content.EnemyVisualCatalog.ValidateCatalog(out var enemies) ? null : enemies),
            .. content.UnitDatabase.Units.Where(unit => !content.EnemyVisualCatalog.TryGetByUnitId(unit.UnitId, out _))
                .Select(unit => ("unit-visuals", (string?)$"no look for '{unit.UnitId}'")),
        ];
        return results.Where(result => result.Error is not null).Select(result => new ContentFault(result.File, result.Error!));
    }
}
