/*
 * Puts one weapon sprite into an Image, chosen from common, legendary and mastery art. OnWake
 * records the scale the icon was laid out with, and SetTierIcon multiplies that record. OnWake
 * therefore has to run first, as the stored scale is zero until then.
 */
using System.Numerics;
using Tindervale.Client.Common;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Visuals;

namespace Tindervale.Client.Shop;

/// <summary>The one picture of a weapon in the strip that has none for each tier.</summary>
public sealed class ShopItemVisualTierView : SceneComponentBase
{
    public Image? tierIconImage;

    private Vector2 _defaultTierIconLocalScale;

    public void SetTierIcon(WeaponVisualConfig? visualConfig, bool isMaxTier, bool isMasteryActive)
    {
        RequireAssigned(visualConfig, nameof(visualConfig));
        var (sprite, scale) = (isMaxTier ? visualConfig!.GameplayLegendaryIconSprite : visualConfig!.GameplayCommonIconSprite, 1f);
        // Mastery art wins over either tier sprite, but only if the config has one; otherwise the
        // tier sprite stays at scale 1.
        if (isMasteryActive && visualConfig.MasteryShopIconSprite is { } mastered)
            (sprite, scale) = (mastered, visualConfig.MasteryShopIconScale);
        tierIconImage!.Sprite = sprite;
        tierIconImage.Enabled = sprite is not null;
        // Starts from the stored scale, not the current one, so repeated calls do not multiply up.
        tierIconImage.Transform.LocalScale = _defaultTierIconLocalScale * scale;
    }

    protected override void OnWake()
    {
        base.OnWake();
        _defaultTierIconLocalScale = tierIconImage!.Transform.LocalScale;
    }

    protected override void ValidateDependencies() => RequireAssigned(tierIconImage, nameof(tierIconImage));
}
