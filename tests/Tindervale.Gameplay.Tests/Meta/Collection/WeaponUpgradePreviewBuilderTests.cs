/*
 * Checks the upgrade previews and the two level providers against prices worked out by hand. The
 * tests share one weapon definition with two tiers and five levels, in which a price is the tier's
 * base plus one for each level reached. One test feeds the builder a saved collection for the card
 * state, two ask it for level and tier previews, and the last reads levels through the provider
 * interface without the builder.
 */
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.Collection;

public sealed class WeaponUpgradePreviewBuilderTests
{
    /// <summary>
    /// A single builder serves each call in a test, since what it needs comes in as arguments.
    /// </summary>
    private readonly WeaponUpgradePreviewBuilder _previews = new();

    // Each level adds 1 to the price, and each tier costs ten times the one before.
    private readonly WeaponDefinitionData _weapon = new()
    {
        weaponId = "Sniper",
        tiers = [new WeaponTierData { tier = 1, price = 10 }, new WeaponTierData { tier = 2, price = 100 }],
        levels = [.. Enumerable.Range(1, 5).Select(level => new WeaponLevelData
        {
            level = level,
            modifiers = [new WeaponProgressionModifierData { path = "price", operation = WeaponProgressionOperation.Add, value = "1" }],
        })],
    };

    /// <summary>
    /// At level 4 the tenth card makes the upgrade possible and nine are too few. At level 5, the
    /// last one defined, the same ten cards no longer help.
    /// </summary>
    [Theory]
    [InlineData(4, 10, true)]
    [InlineData(4, 9, false)]
    [InlineData(5, 10, false)]
    public void A_card_shows_the_players_state(int level, int cards, bool canUpgrade)
    {
        var collections = new CollectionsStateData();
        collections.UnlockWeapon("Sniper");
        collections.TrySetWeaponLevel("Sniper", level);
        collections.AddWeaponCards("Sniper", cards);
        var card = _previews.BuildCardState(_weapon, collections);
        Assert.Equal((true, level, 5, cards, canUpgrade), (card.unlocked, card.weaponLevel, card.maxWeaponLevel, card.cardCount, card.canUpgrade));
        Assert.False(_previews.BuildCardState(_weapon, null).unlocked);
    }

    /// <summary>
    /// Level -2 is treated as level 0, so the price is 10 and the next one 11. At level 5 there is
    /// nothing further, so both sides show 15.
    /// </summary>
    [Theory]
    [InlineData(-2, 10, 11, true)]
    [InlineData(4, 14, 15, true)]
    [InlineData(5, 15, 15, false)]
    public void The_next_level_is_shown_beside_this_one(int level, int price, int nextPrice, bool canUpgrade)
    {
        var preview = _previews.BuildLevelPreview(_weapon, 1, level);
        Assert.Equal((price, nextPrice, canUpgrade), (preview.currentStats!.price, preview.nextStats!.price, preview.canUpgrade));
    }

    /// <summary>
    /// The level stays at 2 on both sides: 10 + 2 = 12 beside 100 + 2 = 102. After the last tier
    /// nextStats still exists, with price 0, and only the flag tells that there is no next tier.
    /// </summary>
    [Theory]
    [InlineData(1, 12, 102, true)]
    [InlineData(2, 102, 0, false)]
    public void The_next_tier_is_shown_beside_this_one(int tier, int price, int nextPrice, bool hasNext)
    {
        var preview = _previews.BuildTierPreview(_weapon, tier, 2);
        Assert.Equal((price, nextPrice, hasNext), (preview.currentStats!.price, preview.nextStats!.price, preview.canPreviewNextTier));
    }

    [Fact]
    public void Levels_come_from_the_save_or_from_a_list()
    {
        var collections = new CollectionsStateData();
        collections.UnlockWeapon("Sniper");
        collections.TrySetWeaponLevel("Sniper", 7);
        // The saved level 7 comes back as it is, because this provider gets no weapon definition
        // that could limit it to five. A weapon without saved progress reads as 0.
        Assert.Equal((7, 0), Levels(new SavedWeaponUpgradeLevelProvider(collections)));

        var levels = new Dictionary<string, int> { ["Sniper"] = 3, ["Iceman"] = -1, [" "] = 2 };
        var preset = new PresetWeaponUpgradeLevelProvider(levels);
        // The preset must have taken its own copy: this later change to 9 is not seen, and the
        // answer stays 3. A negative level and a blank id both read as 0.
        levels["Sniper"] = 9;
        Assert.Equal((3, 0), Levels(preset));
        Assert.Equal(0, preset.GetWeaponLevel(" "));

        static (int, int) Levels(IWeaponUpgradeLevelProvider provider) => (provider.GetWeaponLevel("Sniper"), provider.GetWeaponLevel("Iceman"));
    }
}
