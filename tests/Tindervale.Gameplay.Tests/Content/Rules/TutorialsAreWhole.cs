using Tindervale.Engine.Services;
using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Tutorials;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>Each step of a tutorial has a name, points at controls that the menu names, and says something that is written.</summary>
internal sealed class TutorialsAreWhole : ContentRule
{
    /// <summary>The names that the menu's templates give to controls, mostly by <c>Anchored</c>. The list is kept by hand.</summary>
    private static readonly string[] s_anchors =
    [
        "tab_mainmenu", "tab_collection", "tab_shop", "tab_talent", "pawn_card_anchor", "weapon_upgrade_button", "weapon_card_panel",
        "talent_first_free", "shop_training_ticket_item",
    ];

    public override IEnumerable<ContentFault> FindFaults(GameContent content)
    {
        foreach (var text in (GameplayTutorialTextPresentation[])
            [content.GameplayTutorialPresentationConfig.MergeTier2, content.GameplayTutorialPresentationConfig.LocationDependence])
        {
            if (!IsWritten(text.LocalizationKey, text.LocalizationGroup)) yield return new ContentFault("tutorials, battle", $"no text '{text.LocalizationKey}'");
        }

        var ids = new HashSet<string>(StringComparer.Ordinal);
        foreach (var tutorial in content.MetaTutorialCatalog.Tutorials!)
        {
            var place = $"tutorials, {tutorial!.TutorialId}";
            if (!ids.Add(tutorial.TutorialId)) yield return new ContentFault(place, "comes twice");
            if (tutorial.FirstCompletableIndex < 0) yield return new ContentFault(place, "has no step");
            foreach (var step in tutorial.Steps!)
            {
                foreach (var fault in FindFaults(step!)) yield return new ContentFault($"{place}, {step!.StepId}", fault);
            }
        }
    }

    private static IEnumerable<string> FindFaults(MetaTutorialStepData step)
    {
        if (!MetaTutorialDefinition.IsCompletable(step)) yield return "has no id";
        var decor = step.Decor;
        var anchors = step.Holes.Select(static hole => hole!.AnchorId).ToList();
        if (decor.ShowFinger && !decor.FingerOffsetFromScreenCenter) anchors.Add(decor.FingerAnchorId);
        if (decor.ShowArrow && !decor.ArrowOffsetFromScreenCenter) anchors.Add(decor.ArrowAnchorId);
        if (decor.ShowTextBubble && !decor.TextOffsetFromScreenCenter) anchors.Add(decor.TextAnchorId);
        foreach (var anchor in anchors.Except(s_anchors, StringComparer.OrdinalIgnoreCase))
            yield return $"no control is called '{anchor}', or the list in {nameof(TutorialsAreWhole)} lacks it";
        if (decor.ShowTextBubble && !IsWritten(decor.TextLocalizationKey, decor.TextLocalizationGroup)) yield return $"no text '{decor.TextLocalizationKey}'";
    }

    private static bool IsWritten(string key, string group) => TermTable.Terms.Contains(GameLocalization.GetTermWithGroup(key, group));
}
