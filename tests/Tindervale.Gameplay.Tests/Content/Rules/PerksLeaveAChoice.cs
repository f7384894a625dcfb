using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>
/// A choice can show any two perks side by side. Two that do the same for the same fighter must differ in stars, or one card would
/// plainly be the worse.
/// </summary>
internal sealed class PerksLeaveAChoice : ContentRule
{
    public override IEnumerable<ContentFault> FindFaults(GameContent content) =>
        from perks in content.PerkDatabase.Database.perks.GroupBy(perk => perk.perkKind)
        from perk in perks
        from other in perks.TakeWhile(other => other != perk)
        where perk.category != PerkCategory.Weapon || perk.allowedWeaponIds.Intersect(other.allowedWeaponIds).Any()
        from rarity in Enum.GetValues<PerkRarity>()
        where perk.increments.GetIncrement(rarity) > 0f && other.increments.GetIncrement(rarity) > 0f
        select new ContentFault($"perks, {perk.perkTypeId}, {rarity}", $"does the same as '{other.perkTypeId}' with as many stars");
}
