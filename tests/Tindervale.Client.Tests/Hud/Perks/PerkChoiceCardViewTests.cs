/*
 * Binds a single perk card to sample data and checks its stars, pictures, text and click for a
 * general perk, a known weapon and an unknown one.
 */
using Tindervale.Client.Hud.Perks;
using Tindervale.Client.Tests.UI.Widgets;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Progression.Perks;
using Xunit;

namespace Tindervale.Client.Tests.Hud.Perks;

public sealed class PerkChoiceCardViewTests : IDisposable
{
    private readonly InterfaceStage _stage = new();

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// Rarity ignores case and surrounding spaces, so " EPIC " gives 3 stars, while the unknown
    /// "odd" gives 0. An empty weapon id shows the picture of the perk itself; an unknown weapon
    /// leaves the picture empty instead of failing.
    /// </summary>
    [Theory]
    [InlineData("", " EPIC ", 3, "icons/perk-GrantGoldOnce", null)]
    [InlineData("Iceman", "rare", 2, "fighters/Iceman-1", "icons/type-Frost")]
    [InlineData("Nobody", "odd", 0, null, null)]
    public void A_card_shows_whom_it_helps_and_how_rare_it_is(string weaponId, string rarityId, int stars, string? picture, string? damageType)
    {
        var card = _stage.Show(PerkChoiceCardView.Template);
        var chosen = "";
        card.Bind(new PerkChoiceEntryData
        {
            entryId = "card", weaponId = weaponId, rarityId = rarityId, perkKind = "GrantGoldOnce", iconId = "GrantGoldOnce",
            description = "PERK_GRANT_GOLD_ONCE", incrementValue = 40f,
        }, id => chosen = id);
        _stage.Host.Step(20);

        Assert.Equal(stars, Enumerable.Range(1, 3).Count(i => _stage.Host.Find<Image>($"RarityStar{i}Image") is not null));
        Assert.Equal(picture, SpriteOf(weaponId.Length > 0 ? "WeaponIconImage" : "PerkIconImage"));
        Assert.Equal(damageType, SpriteOf("DamageTypeIcon"));
        // The description is a key for a text, and the 40 in it comes from incrementValue.
        Assert.Equal("Get 40 coins now. They were under a pillow.", _stage.Host.Text("IncrementText"));
        _stage.Host.Click("Button");
        Assert.Equal("card", chosen);
    }

    /// <summary>
    /// Null covers three cases alike: the image isn't found, it is disabled, or it has no sprite.
    /// </summary>
    private string? SpriteOf(string name) => _stage.Host.Find<Image>(name) is { Enabled: true } image ? image.Sprite?.Path : null;
}
