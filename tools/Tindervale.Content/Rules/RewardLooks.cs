using Tindervale.Content.Files;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Content.Rules;

/// <summary>
/// How everything looks that the player can get: as an item, as a small one, as an icon and in flight. Fighters show
/// themselves, on a golden ground when they are new and on a violet one with a card when they are cards.
/// </summary>
internal static class RewardLooks
{
    private const string File = "reward-catalogs";

    private static readonly string[] s_tokenTypes = ["Physical", "Electric", "Frost", "Poison"];

    public static IContentRule[] Rules { get; } =
    [
        new RuledList(File, "rewardVisualCatalog.entries", ["kind", "id"],
            () => All().Select(look => new Item { kind = look.Kind, id = look.Id, prefab = $"{look.Frame}/{look.Drawing}" })),
        new RuledList(File, "rewardVisualCatalog.shortEntries", ["kind", "id"],
            () => All().Select(look => new Item { kind = look.Kind, id = look.Id, prefab = "reward-small/" + look.Drawing })),
        new RuledList(File, "rewardVisualCatalog.spriteEntries", ["kind", "id"],
            () => All().Select(look => new Icon { kind = look.Kind, id = look.Id, spriteData = new Picture { sprite = look.Icon } })),
        new RuledList(File, "rewardFlightVisualCatalog.entries", ["rewardId"],
            () => All().Where(look => look.Kind is RewardKind.Currency or RewardKind.WeaponCard)
                .Select(look => new Flight { rewardId = look.Id, prefab = "reward-flight/" + look.Drawing })),
    ];

    private static IEnumerable<Look> All()
    {
        foreach (var id in GameConstants.CurrencyIds.AllIds) yield return new Look(RewardKind.Currency, id, "reward", "icons/currency-" + id);
        yield return new Look(RewardKind.Currency, RewardNamespaceIdParser.AnySquadTokenId, "reward", "icons/currency-squad_token_physical");
        yield return new Look(RewardKind.Premium, "premium", "reward", "icons/reward-Premium");
        yield return new Look(RewardKind.WeaponToken, GameConstants.WeaponTokenIds.Any, "reward", "icons/reward-WeaponToken");
        foreach (var type in s_tokenTypes) yield return new Look(RewardKind.WeaponToken, type, "reward", "icons/type-" + type);
        foreach (var weapon in ContentJson.Load<WeaponDatabaseSO>("data/weapons.json").Weapons.Where(weapon => !weapon.Definition.hideInCollection))
        {
            yield return new Look(RewardKind.WeaponUnlock, weapon.WeaponId, "reward-unlock", $"fighters/{weapon.WeaponId}-1");
            yield return new Look(RewardKind.WeaponCard, weapon.WeaponId, "reward", $"cards/{weapon.WeaponId}");
        }
    }

    private sealed record Look(RewardKind Kind, string Id, string Frame, string Drawing)
    {
        /// <summary>A whole fighter cannot be made out at an icon's size, so its card stands for it.</summary>
        public string Icon => Kind == RewardKind.WeaponUnlock ? "cards/" + Id : Drawing;
    }

    // The game's own records hold the drawings and templates themselves; files hold their names.
    private sealed class Item
    {
        public RewardKind kind;
        public string? id;
        public string? prefab;
    }

    private sealed class Icon
    {
        public RewardKind kind;
        public string? id;
        public Picture? spriteData;
    }

    private sealed class Picture
    {
        public string? sprite;
    }

    private sealed class Flight
    {
        public string? rewardId;
        public string? prefab;
    }
}
