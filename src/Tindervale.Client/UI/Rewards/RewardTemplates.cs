/*
 * Registers, for the SVG drawings it finds, the templates that build reward items on demand.
 * Register goes through icons, fighters and cards in turn: Find turns file paths into names, and
 * AddUsual and AddItem register a builder under a look and that name. A drawing's file name thus
 * decides what the catalog can call it.
 */
using Tindervale.Client.Core;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;

namespace Tindervale.Client.UI.Rewards;

/// <summary>
/// The items that show rewards, under the names that reward-catalogs.json gives them: first the look, then the drawing, as
/// in "reward/icons/currency-soft".
/// </summary>
public static class RewardTemplates
{
    // Long and tall ones need the room.
    private const float FighterMargin = 14f;
    private const float CardMargin = 22f;

    /// <summary>Registers the reward templates. Call before content is read.</summary>
    public static void Register()
    {
        foreach (var icon in Find("art/icons", "currency-*", "reward-*", "type-*", "offer-*"))
        {
            // The lambda runs later, when the item is built; foreach gives each turn its own
            // variable, so it still sees the right icon.
            AddItem("reward/" + icon, () => Blocks.RewardItem(icon: icon));
            AddUsual(icon, icon);
        }

        foreach (var fighter in Find("art/fighters", "*-1"))
        {
            // The templates are named after the file, with its "-1", but show the picture that
            // FighterPictures gives for it.
            var picture = FighterPictures.PictureOf(fighter);
            Templates.Register(new Template<RectTransform>(
                "reward-unlock/" + fighter, () => Blocks.SingleRewardItem("ui/slot-gold", picture, FighterMargin).Object));
            AddUsual(fighter, picture);
        }

        foreach (var card in Find("art/cards", "*"))
        {
            AddItem("reward/" + card, () => Blocks.RewardItem(icon: card, margin: CardMargin));
            AddUsual(card, card);
        }
    }

    /// <summary>
    /// Cuts four characters from each end: "art/icons/currency-soft.svg" becomes
    /// "icons/currency-soft". Results of several patterns are not made distinct, so patterns that
    /// overlap would register a name twice.
    /// </summary>
    private static IEnumerable<string> Find(string folder, params IEnumerable<string> patterns) =>
        patterns.SelectMany(pattern => Resources.List(folder, pattern + ".svg")).Select(file => file["art/".Length..^".svg".Length]);

    private static void AddUsual(string name, string picture)
    {
        AddItem("reward-small/" + name, () => Blocks.SmallRewardItem(picture));
        Templates.Register(new Template<RectTransform>("reward-flight/" + name, () => Blocks.Icon(picture, 110f).Object));
    }

    private static void AddItem(string name, Func<RectTransform> build) =>
        Templates.Register(new Template<RewardItemView>(name, () => build().Object));
}
