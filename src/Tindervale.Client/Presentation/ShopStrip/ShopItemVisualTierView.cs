using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Visuals;

namespace Tindervale.Client.Presentation.ShopStrip;

/// <summary>The picture on a shop card that changes with the highest tier and with mastery.</summary>
public sealed class ShopItemVisualTierView : SceneComponentBase
{
    public Image tierIconImage = null!;

    /// <summary>Further tiers that have an image of their own, each with the sprite that it shows once mastered.</summary>
    public (Image Image, Sprite? Mastered)[] otherTiers = [];

    private Vector2 _defaultTierIconLocalScale;

    public void SetTierIcon(WeaponVisualConfig? visualConfig, bool isMaxTier, bool isMasteryActive)
    {
        RequireAssigned(visualConfig, nameof(visualConfig));
        var (sprite, scale) = (isMaxTier ? visualConfig!.GameplayLegendaryIconSprite : visualConfig!.GameplayCommonIconSprite, 1f);
        if (isMasteryActive && visualConfig.MasteryShopIconSprite is { } mastered)
            (sprite, scale) = (mastered, visualConfig.MasteryShopIconScale);
        tierIconImage.Sprite = sprite;
        tierIconImage.Enabled = sprite is not null;
        tierIconImage.Transform.LocalScale = _defaultTierIconLocalScale * scale;
        if (!isMasteryActive) return;
        foreach (var (image, masteredSprite) in otherTiers) image.Sprite = masteredSprite;
    }

    protected override void OnWake()
    {
        base.OnWake();
        _defaultTierIconLocalScale = tierIconImage.Transform.LocalScale;
    }
}
