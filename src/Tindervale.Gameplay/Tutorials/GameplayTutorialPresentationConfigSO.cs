/*
 * Holds the localization key, group and screen offset for two battle lesson texts, one about
 * merging and one about location dependence. Both start as empty presentations; SetDefaults writes
 * the built-in keys into them, and the read-only properties hand the same objects to readers.
 */
using System.Numerics;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Localization;

namespace Tindervale.Gameplay.Tutorials;

/// <summary>What the lessons of the battle say.</summary>
public sealed class GameplayTutorialPresentationConfigSO : DataAsset
{
    public GameplayTutorialTextPresentation mergeTier2 = new();
    public GameplayTutorialTextPresentation locationDependence = new();

    public GameplayTutorialTextPresentation MergeTier2 => mergeTier2;

    public GameplayTutorialTextPresentation LocationDependence => locationDependence;

    /// <summary>
    /// Fills the existing objects instead of replacing them, so a reader that already holds one
    /// sees the new values. Whatever key, group or offset they held before is overwritten.
    /// </summary>
    public void SetDefaults()
    {
        mergeTier2.Set("GAMPLAYTUTOR_MERGE_2_DESCRIPTION", LocalizationKeys.MetaTutorial.GroupKey, Vector2.Zero);
        locationDependence.Set("GAMPLAYTUTOR_LOCATION_DEPENDENCE_DESCRIPTION", LocalizationKeys.MetaTutorial.GroupKey, Vector2.Zero);
    }
}

/// <summary>A text of the battle's lessons, and where it stands.</summary>
public sealed class GameplayTutorialTextPresentation
{
    public string localizationKey = "";
    public string localizationGroup = "";
    public Vector2 textOffsetFromScreenCenter;

    public string LocalizationKey => localizationKey;

    public string LocalizationGroup => localizationGroup;

    public Vector2 TextOffsetFromScreenCenter => textOffsetFromScreenCenter;

    public void Set(string key, string group, Vector2 offset) =>
        (localizationKey, localizationGroup, textOffsetFromScreenCenter) = (key, group, offset);
}
