using Tindervale.Content.Files;
using Tindervale.Gameplay.Meta.Collection;

namespace Tindervale.Content.Rules;

/// <summary>
/// What a fighter's card asks for its next level. The first four levels cost soft currency only: the lesson about tokens comes
/// with the fourth. From the tenth on, every fifth one takes cards of the fighter instead of tokens.
/// </summary>
internal static class CardCosts
{
    /// <summary>For each five levels.</summary>
    private static readonly int[] s_squadTokens = [1, 1, 3, 4, 5];

    public static IContentRule Rule { get; } = new RuledList(
        "card-costs", "entries", ["currentLevel"], () => Enumerable.Range(0, WeaponCardUpgradeCostConfigSO.DefaultMaxWeaponLevel).Select(Build));

    private static object Build(int level)
    {
        var takesCards = level > 4 && level % 5 == 4;
        return WeaponCardUpgradeCostEntry.Create(
            level, requiredKills: 10 + 10 * level + level * level / 5, softCost: 40 + 30 * level + 6 * level * level,
            squadTokenCost: takesCards || level <= 3 ? 0 : s_squadTokens[level / 5], weaponCardCost: takesCards ? (level + 1) / 10 : 0);
    }
}
