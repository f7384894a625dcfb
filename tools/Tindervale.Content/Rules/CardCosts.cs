using Tindervale.Content.Files;
using Tindervale.Gameplay.Meta.Collection;

namespace Tindervale.Content.Rules;

/// <summary>
/// What a fighter's card asks for its next level. The first three levels cost soft currency only, so that the menu's first
/// lesson can always be followed; every fifth one takes cards of the fighter instead of tokens.
/// </summary>
internal static class CardCosts
{
    public static IContentRule Rule { get; } = new RuledList(
        "card-costs", "entries", ["currentLevel"], () => Enumerable.Range(0, WeaponCardUpgradeCostConfigSO.DefaultMaxWeaponLevel).Select(Build));

    private static object Build(int level)
    {
        var takesCards = level % 5 == 4;
        return WeaponCardUpgradeCostEntry.Create(
            level, requiredKills: 10 + 10 * level, softCost: 40 + 30 * level + 4 * level * level,
            squadTokenCost: takesCards || level <= 2 ? 0 : 1 + level / 5, weaponCardCost: takesCards ? level / 5 + 1 : 0);
    }
}
