using Tindervale.Engine.Drawing;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Meta.Activities;

/// <summary>The side modes of the meta game, in the order in which they are shown.</summary>
public sealed class ActivitiesConfig : DataAsset
{
    public List<BaseActivityConfig> activities = [];

    /// <summary>Modes that are announced but cannot be entered.</summary>
    public List<LockedActivityPreviewConfig> lockedPreviews = [];

    public IReadOnlyList<BaseActivityConfig> Activities => activities ?? [];

    public IReadOnlyList<LockedActivityPreviewConfig> LockedPreviews => lockedPreviews ?? [];
}

/// <summary>The tile of a mode that is still to come.</summary>
public sealed class LockedActivityPreviewConfig
{
    [TextKey("")] public string? nameTerm;
    [TextKey("")] public string? levelText;
    public Sprite? bannerSprite;

    /// <summary>A localization term when it holds a "/", otherwise shown as it stands.</summary>
    public string NameTerm => nameTerm ?? "";

    /// <summary>Says why the tile is locked: a localization term, or a text that is shown as it stands.</summary>
    public string LevelText => levelText ?? "";

    /// <summary>The tile's picture. A preview without one is not shown.</summary>
    public Sprite? BannerSprite => bannerSprite;
}
