using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Progression.Mastery;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>Every mastery row does something in battle, and every weapon of the collection has four.</summary>
internal sealed class MasteryWorks : ContentRule
{
    private const int RowsPerWeapon = 4;

    public override IEnumerable<ContentFault> FindFaults(GameContent content)
    {
        content.WeaponDatabase.TryGetDatabase(out var weapons, out _);
        foreach (var issue in WeaponMasteryDatabaseValidator.Validate(content.WeaponMasteryDatabase, weapons).Issues)
            yield return new ContentFault("mastery", issue.ToString());
        foreach (var weapon in weapons.weapons.Where(weapon => !weapon.hideInCollection))
        {
            var count = content.WeaponMasteryDatabase.GetEffectsForWeapon(weapon.weaponId).Count;
            if (count != RowsPerWeapon) yield return new ContentFault("mastery, " + weapon.weaponId, $"has {count} rows");
            foreach (var row in content.WeaponMasteryDatabase.GetEffectsForWeapon(weapon.weaponId))
            {
                if (row is { effectType: WeaponMasteryEffectType.AllStatsBonus, damagePercent: > 0f } && weapon.tiers[0].stats.damage == 0)
                    yield return new ContentFault($"mastery, {weapon.weaponId} {row.effectId}", "raises damage that the weapon does not deal itself");
            }
        }
    }
}
