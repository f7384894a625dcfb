/*
 * Checks how rewards are matched with prefabs, short prefabs and sprites, first on a small
 * hand-made catalog and then in the whole game. The catalog tests share one RewardVisualService,
 * whose entries hold duplicates, missing prefabs and ids that differ only in case, so that each
 * lookup rule has an entry to decide it. The last test boots the game without a screen and goes
 * through its real container, from the looks of a weapon to a shop claim and a counted kill.
 */
using Tindervale.Client.Bootstrap;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Rewards;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Meta.Rewards;
using Xunit;

namespace Tindervale.Client.Tests.UI.Rewards;

public sealed class RewardVisualServiceTests
{
    /// <summary>
    /// The two templates differ in name, and that name is how the tests tell which entry was
    /// picked.
    /// </summary>
    private static readonly Template s_item = new Template<SceneObject>("item", () => new SceneObject());
    private static readonly Template s_fighter = new Template<SceneObject>("fighter", () => new SceneObject());

    /// <summary>
    /// The first two entries share an id but for its case, and "Squad_Token.Any" has to give
    /// "item", the prefab of the first. The Sniper card has an entry without a prefab and takes
    /// "fighter" from the unlock entry, while Iceman has no card entry at all and gets null in
    /// spite of his unlock entry.
    /// </summary>
    private readonly RewardVisualService _visuals = new(new RewardCatalogRegistrySO
    {
        rewardVisualCatalog = new RewardVisualCatalogSO
        {
            entries =
            [
                Entry(RewardKind.Currency, "squad_token_physical", s_item), Entry(RewardKind.Currency, "SQUAD_token_physical", s_fighter),
                Entry(RewardKind.WeaponCard, "Sniper", null), Entry(RewardKind.WeaponUnlock, "Sniper", s_fighter),
                Entry(RewardKind.WeaponUnlock, "Iceman", s_fighter), Entry(RewardKind.Currency, "hard", null),
            ],
            shortEntries = [Entry(RewardKind.WeaponCard, "Sniper", null), Entry(RewardKind.WeaponUnlock, "Sniper", s_item)],
            spriteEntries =
            [
                new()
                {
                    kind = RewardKind.WeaponCard, id = "Sniper",
                    spriteData = new SpriteResizerData { sprite = SpriteStore.Find("ui/toggle-on"), scale = 2f },
                },
            ],
        },
    });

    [Theory]
    [InlineData(RewardKind.Currency, "Squad_Token.Any", "item")]
    [InlineData(RewardKind.WeaponCard, "sniper", "fighter")]
    [InlineData(RewardKind.WeaponCard, "Iceman", null)]
    [InlineData(RewardKind.Currency, "hard", null)]
    public void Rewards_have_the_look_of_their_entry(RewardKind kind, string id, string? expected) =>
        Assert.Equal(expected, _visuals.GetPrefabOrNull(new Reward(kind, id, 1))?.Name);

    [Fact]
    public void Small_items_and_icons_have_entries_of_their_own()
    {
        var card = new Reward(RewardKind.WeaponCard, "Sniper", 1);
        // The short list does not borrow from the unlock entry as the full list does: the Sniper
        // card stays without a short prefab although the unlock has one.
        Assert.False(_visuals.TryGetShortPrefab(card, out _));
        Assert.True(_visuals.TryGetShortPrefab(RewardKind.WeaponUnlock, "Sniper", null, out _));

        Assert.True(_visuals.TryGetSpriteData(card, out var icon));
        // The entry gives only a sprite and a scale, so the ration of 200 / 108, about 1.85, has
        // to be worked out from there.
        Assert.Equal((200f / 108f, 2f), (icon.ration, icon.scale));
        // Callers get data of their own: after this change to 9 the next lookup must still answer
        // 2.
        icon.scale = 9f;
        Assert.Equal(2f, _visuals.GetSpriteDataOrNull(card)!.scale);
        Assert.Null(new RewardVisualService(null).GetSpriteOrNull(card));
    }

    [Fact]
    public void The_game_shows_sells_and_counts()
    {
        using var game = new HeadlessHost(new TindervaleGame());
        // The services are asked for only once the gameplay scene is active, which may take up to
        // 10 seconds of game time.
        game.RunUntil(() => Scenes.Active.Name == SceneNames.Gameplay, seconds: 10);

        var visuals = game.Resolve<IRewardVisuals>();
        foreach (var kind in new[] { RewardKind.WeaponCard, RewardKind.WeaponUnlock })
        {
            Assert.True(visuals.TryGetPrefab(new Reward(kind, "Marine", 1), out var look));
            var item = Templates.Create(look, null);
            Assert.Equal(kind == RewardKind.WeaponCard ? "cards/Marine" : "fighters/Marine-1#!mat!tier", item.Child("Icon")!.Get<Image>()!.Sprite!.Path);

            // There is only one fighter, but any number of his cards.
            Assert.Equal(kind == RewardKind.WeaponCard, item.Get<RewardItemView>() is not null);
        }

        Assert.True(game.Resolve<RewardFlightVisualCatalogSO>().TryGetVisual("soft", 3, out var flight));
        Assert.IsType<RectTransform>(Templates.Create(flight.Prefab, null).Transform);
        Assert.True(game.Resolve<MetaShopService>().TryClaimFree("soft_gift").Succeeded);

        // The total is noted before the kill, so the check rests on the increase of 1 and not on
        // what the save starts with.
        var kills = game.Resolve<CollectionsDomainService>().GetWeaponState("Marine")!.TotalXp;
        game.Resolve<IWeaponKillListener>().HandleEnemyKilledByWeapon(new WeaponRuntime { WeaponId = "Marine" }, null!);
        Assert.Equal(kills + 1, game.Resolve<CollectionsDomainService>().GetWeaponState("Marine")!.TotalXp);
        // Nothing is asserted on this call; the test fails here if the validation throws.
        game.Resolve<RewardRuntimeValidationService>().ValidateAtStartup();
    }

    /// <summary>
    /// A null prefab makes an entry that exists but has no look, which is a different case from
    /// having no entry.
    /// </summary>
    private static RewardVisualCatalogEntryData Entry(RewardKind kind, string id, Template? prefab) =>
        new() { kind = kind, id = id, prefab = prefab };
}
