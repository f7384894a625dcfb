using Tindervale.Client.Core;
using Tindervale.Client.Presentation.ShopStrip;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Visuals;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Presentation.Backpack.Fighters;

/// <summary>
/// The templates of all drawn fighters: "fighters/TheBoy" stands in the backpack, "shop/TheBoy" on a canvas.
/// </summary>
public static class FighterTemplates
{
    private const string ArtFolder = "art/fighters";
    private const string FirstTier = "-1.svg";

    /// <summary>Added to a sprite's path, swaps the War Banner's green shirt for the red one of his mastery.</summary>
    private const string InRed = "!body+red-body";

    /// <summary>
    /// Lets content name the templates. The catalog is asked when a fighter is built, since content is read after this; a
    /// fighter without an entry there moves like any other.
    /// </summary>
    public static void Register(Func<WeaponVisualCatalog?> catalog)
    {
        foreach (var file in Resources.List(ArtFolder, "*" + FirstTier))
        {
            var weaponId = Path.GetFileName(file)[..^FirstTier.Length];
            Templates.Register(new Template<WeaponView>(
                $"fighters/{weaponId}", () => new FighterBuilder(weaponId, FindLook(weaponId)).Build()));
            Templates.Register(new Template<WeaponLevelImageSet>($"shop/{weaponId}", () => BuildForCanvas(weaponId)));
        }

        WeaponVisualConfig? FindLook(string weaponId) => catalog()?.TryGetByWeaponId(weaponId, out var look) == true ? look : null;
    }

    private static SceneObject BuildForCanvas(string weaponId)
    {
        var root = Element(weaponId).Fill();
        var images = new Image[4];
        for (var tier = 1; tier <= images.Length; tier++)
        {
            var drawing = SpriteStore.Find(FighterPictures.PictureOf($"fighters/{weaponId}-{tier}"));
            root.Holds(Element($"Level{tier}").Fill().Off().With(
                out images[tier - 1], i => (i.Sprite, i.PreserveAspect, i.RaycastTarget) = (drawing, true, false)));
        }

        if (weaponId == GameConstants.WeaponIds.DamageFlag)
        {
            root.With<ShopItemVisualTierView>(v => (v.tierIconImage, v.otherTiers) =
                (images[0], [.. images[1..].Select(static image => (image, SpriteStore.Find(image.Sprite!.Path + InRed)))]));
        }

        return root.With<WeaponLevelImageSet>(s =>
            (s.level1, s.level2, s.level3, s.level4) = (images[0], images[1], images[2], images[3])).Object;
    }
}
