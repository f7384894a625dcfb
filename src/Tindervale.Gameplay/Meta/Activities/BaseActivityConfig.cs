using Tindervale.Engine.Drawing;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Meta.Activities;

/// <summary>What is authored about one side mode; its class also names the controller that runs it.</summary>
public abstract class BaseActivityConfig : DataAsset
{
    /// <summary>A mode that is switched off does not exist for the game.</summary>
    public bool Enable = true;

    public string? Id;

    /// <summary>Localization term of the shown name.</summary>
    [TextKey("")] public new string? Name;

    public string? Description;

    // Pictures of the tile.
    public Sprite? ActiveBanner;
    public Sprite? UnactiveBanner;

    public string ActivityId => Id ?? "";

    public string ActivityName => Name ?? "";

    public string ActivityDescription => Description ?? "";

    public Sprite? ActiveBannerSprite => ActiveBanner;

    public Sprite? UnactiveBannerSprite => UnactiveBanner;

    public bool IsEnabled => Enable;

    public virtual Type? ControllerType => null;
}
