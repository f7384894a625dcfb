/*
 * Builds the popup's element tree in code and fills the view's fields on the way. Both templates
 * go through Build, which puts a ribbon, a close button and the results of Art, Sheets, Progress
 * and Actions into one panel; they differ in the outer element and in how the panel is placed. The
 * helpers take the view and write its private fields through out arguments, so the tree and the
 * fields are made together. What depends on a weapon, such as texts, sprites, stat rows and
 * mastery items, is set later by Render and the methods it calls.
 */
using Tindervale.Client.Core;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Services.Audio;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Hud.WeaponInfo;

public sealed partial class WeaponInfoPopupView
{
    /// <summary>
    /// C# evaluates arguments from left to right, so the view that the first argument hands out is
    /// already set when it is passed as the third.
    /// </summary>
    public static readonly Template<WeaponInfoPopupView> Template = new("WeaponInfoPopupView", () => Build(
        Popup("WeaponInfo", out WeaponInfoPopupView view), Panel(), view).Object);

    /// <summary>
    /// The contents alone, for another window to embed and animate. There the panel grows upwards when an upgrade lacks kills, so
    /// that quick presses on the upgrade's button, the last one, do not meet those that spend tickets.
    /// </summary>
    public static readonly Template<WeaponInfoPopupView> ContentsTemplate = new("WeaponInfoContents", () => Build(
        Element("Contents").Fill().With(out WeaponInfoPopupView view), Panel().At(Alignment.Bottom, PanelWidth, 0f, 0f, 330f), view).Object);

    /// <summary>The height of every tab's sheet, so that the window keeps its size.</summary>
    private const float SheetHeight = 728f;

    /// <summary>
    /// Root, not the window's outer element, is what the view shows and hides. It also carries the
    /// canvas group that the mastery animation switches off, so the close buttons, tabs and upgrade
    /// buttons inside it are blocked together.
    /// </summary>
    private static RectTransform Build(RectTransform window, RectTransform panel, WeaponInfoPopupView view) =>
        window.Holds(
            Element("Root").Fill().Gives(out view.rootObject).With(out view.interactionCanvasGroup).Holds(
                Element("Overlay").Fill().CatchesPointer().With(out view.overlayCloseButton),
                panel.Holds(
                    Ribbon().Gives(out view.weaponNameText).Holds(Icon(null).At(Alignment.Left, 110f, 110f, -24f, 16f).Gives(out view.damageTypeIconImage)),
                    CloseButton().Gives(out view.screenCloseButton),
                    Art(view),
                    Sheets(view),
                    Progress(view),
                    Actions(view))));

    /// <summary>The fighter on its stage, with its tier, its level and the cells that it takes.</summary>
    private static RectTransform Art(WeaponInfoPopupView view)
    {
        var stars = Row().At(Alignment.UpperLeft, 300f, 72f, 24f, -24f).Spaced(0f).Aligned(Alignment.Left);
        view.starImages = new Image[MaxMergeLevel];
        // The picture is a starting one: RenderPictures gives the stars the sprite of the weapon's
        // tier and hides those above it.
        for (var i = 0; i < MaxMergeLevel; i++) stars.Holds(Icon("icons/star-tier-1", 72f).Gives(out view.starImages[i]));
        var ribbons = Element("Tier").At(Alignment.LowerLeft, 110f, 110f, 24f, 24f);
        view.tierRibbons = new SceneObject[MaxMergeLevel];
        // The ribbons lie on top of each other and start switched off. RenderPictures turns on the
        // one whose index plus one equals the tier.
        for (var i = 0; i < MaxMergeLevel; i++) ribbons.Holds(Icon($"icons/tier-{i + 1}").Fill().Gives(out view.tierRibbons[i]).Off());

        var level = Text(size: Letters.Heading).At(Alignment.LowerRight, 260f, 80f, -24f, 24f).Gives(out view.levelText);
        // The relay is fetched before the animator because the clip's event needs it. The event
        // falls inside the clip and has to reach HandleLevelTextCallback as
        // ApplyLevelTextCallbackId; without it the old level would stay and the upgrade button
        // would remain locked. The text shrinks to 0.7, grows to 1.5 and settles at its normal
        // size.
        level.With(out view.levelTextAnimationEventRelay).With(out view.levelTextAnimator, animator => animator.Controller =
            new AnimatorController().Trigger(LevelUpTrigger).Layer("Base", layer => layer
                .State("Rest")
                .State("LevelUp", new Clip(0.7f)
                    .Scale(level, new Curve((0f, 1f), (0.2f, 0.7f), (0.45f, 1.5f), (1f, 1f)))
                    .Event(0.14f, view.levelTextAnimationEventRelay.Callback1))
                .GoAny("LevelUp", p => p.Trigger(LevelUpTrigger)).GoWhenDone("LevelUp", "Rest")));
        // The place given to the Cards element is what OnWake records as the panel's resting
        // position, so a change here also moves the end of its slide.
        return Element("Art").Tall(470f).On("ui/fighter-back-None").Gives(out view.backImage).Holds(
            Icon(null).Fill(new Padding(250f, 14f, 250f, 14f)).Gives(out view.iconImage),
            Icon(null).At(Alignment.UpperRight, 150f, 150f, -28f, -28f).Gives(out view.shapeImage),
            stars, ribbons, level,
            Element("Cards").At(Alignment.Right, 190f, 110f, -24f, -30f).As(out view._weaponCardPanelAnimationRoot).With(out view._weaponCardPanelCanvasGroup)
                .Anchored("weapon_card_panel").On("ui/panel-dark").Holds(
                    Icon(null).At(Alignment.Left, 90f, 90f, 10f).Gives(out view._weaponCardPreviewImage),
                    Text().Fill(new Padding(96f, 0f, 16f, 0f)).Gives(out view._weaponCardPreviewCountText)));
    }

    private static RectTransform Sheets(WeaponInfoPopupView view)
    {
        var tiers = Row().Spaced(16f);
        view._mergeLevels = new Switch[MaxMergeLevel];
        for (var i = 0; i < MaxMergeLevel; i++)
        {
            tiers.Holds(SlotButton(UsualSlot, $"icons/tier-{i + 1}").Gives(out Button button).Gives(out Image face));
            button.Object.Name = $"Tier{i + 1}";
            // Index i stands for tier i + 1, here as in OnWake and SelectMergeLevel: the button at
            // index 0 is named Tier1 and selects tier 1.
            view._mergeLevels[i] = new Switch(button, face);
        }

        // The last column starts empty; ShowStats creates the stat rows in it.
        var info = Column(PaperText().Wrapped().Gives(out view.descriptionText), tiers, Column().Spaced(0f).As(out view.parameterRowsRoot));
        // The flexible Room element takes up the spare height, which pushes the note about the top
        // tier to the bottom of the sheet.
        var ability = Column(
            Icon(null, 260f).Gives(out view.abilityIconImage),
            PaperText(size: Letters.Counter).Wrapped().Gives(out view.abilityDescriptionText),
            Element("Room").With<LayoutHints>(hints => hints.FlexibleHeight = 1f),
            Row(Icon("icons/tier-4", 84f), PaperText("Common/ABILITY_NEEDS_TOP_TIER")));
        // This column is both the sheet and the parent of the mastery items, which
        // RebuildMasteryItems creates.
        var masteries = view.masteryItemsRoot = Column().Spaced(16f);
        // Sheets and tabs are paired by index and follow PopupTab, so a new tab needs an entry in
        // both arrays and in the enum, at the same position.
        RectTransform[] sheets = [info, ability, masteries];
        RectTransform[] tabs = [Tab("Common/INFO"), Tab("Common/ABILITY"), Tab("Common/MASTERY")];
        view._tabs = new Sheet[tabs.Length];
        for (var i = 0; i < tabs.Length; i++)
        {
            sheets[i].Tall(SheetHeight).Aligned(Alignment.Top);
            // The enum's names end up in the objects' names: InfoTab, AbilityTab and MasteryTab.
            tabs[i].Object.Name = $"{(PopupTab)i}Tab";
            tabs[i].Gives(out Button button).Gives(out ModeGameObjectToggle look);
            view._tabs[i] = new Sheet(button, look, sheets[i].Object);
        }

        return Tabbed(Row(tabs).Spaced(12f), sheets);
    }

    private static RectTransform Progress(WeaponInfoPopupView view)
    {
        (view.killsProgressNormalFillSprite, view.killsProgressCompletedFillSprite) =
            (SpriteStore.Find("ui/bar-fill-gold"), SpriteStore.Find("ui/bar-fill-green"));
        // The progress row has a root of its own, apart from the one in Actions, so it can stay
        // visible when the buttons are hidden.
        return Row(
                Icon("icons/reward-WeaponXp", 84f),
                Bar("gold", out view.killsProgressFillImage).Grows().Holds(Text().Fill().Gives(out view.killsProgressValueText)),
                PaperText(size: Letters.Small).Gives(out view.totalKillsText))
            .Gives(out view.upgradeControlsRootObject);
    }

    private static RectTransform Actions(WeaponInfoPopupView view)
    {
        var tickets = Trade("secondary", Text("Common/TRAIN", 48f), Price("icons/currency-training_ticket", out var ticketCost), out var boughtKills);
        // This button has a price label, which SyncUpgradeControls fills through SetPrice.
        view.leftAction = new KillsButton(tickets.Object.Get<Button>()!, boughtKills.Text, ticketCost.Text);
        var ad = Trade("ad",
            Text("Common/TRAIN_FOR_AD", 48f).Gives(out TextLabel adWords),
            Element("Payment").Sized(76f, 76f).Holds(
                Icon("icons/film").Fill().Gives(out Image film), Icon("icons/currency-ads_ticket").Fill().Gives(out Image ticket).Off()),
            out var earnedKills);
        // The film picture shows first and the ticket starts switched off; SyncUpgradeControls
        // passes the current mode to this view on each refresh with buttons.
        ad.With(out view.rewardedAdTicketView, t =>
        {
            (t.adImage, t.ticketImage, t.labelText) = (film, ticket, adWords);
            (t.replaceLocalizationKey, t.ticketLocalizationKey) = (true, "Common/TRAIN_FOR_AD_TICKET");
        });
        // There is no price label here, so SetPrice must not be called on this button.
        view.rewardedAdKills = new KillsButton(ad.Object.Get<Button>()!, earnedKills.Text, null);
        var raise = ButtonWith("good",
            Text("Common/UPGRADE", Letters.Button).Gives(out LocalizedText title),
            Row(Price("icons/currency-soft", out var soft), Price("icons/reward-WeaponCard", out var secondary, 112f))
                .Spaced(24f).Grows(0f).Gives(out SceneObject prices))
            .Sounds(ESound.None); // The view picks the sound, by whether the upgrade can be paid.
        // Both prices sit under one object, so one switch hides them at the maximum level. The
        // card picture on the second is a default that SyncUpgradeButton can replace.
        view.upgrade = new UpgradeButton(raise.Object.Get<Button>()!, raise.Object.Get<Image>()!, title, prices, soft, secondary);
        raise.Anchored("weapon_upgrade_button");
        (tickets.Name, ad.Name, raise.Name) = ("TicketsButton", "AdButton", "UpgradeButton");
        return Column(
                PaperText(size: Letters.Counter).Colored(Palette.BadPrint).Gives(out view.missingKillsText),
                Row(tickets, ad),
                raise)
            .Gives(out view.actionsRootObject);
    }

    /// <summary>A button that says what it does, and below that what it takes and how many kills it gives.</summary>
    private static RectTransform Trade(string look, RectTransform words, RectTransform payment, out Cost kills) =>
        ButtonWith(look, Column(words, Row(payment, Icon("icons/arrow-right", 50f), Price("icons/reward-WeaponXp", out kills)).Spaced(16f)).Spaced(2f))
            .Tall(212f);

    /// <summary>
    /// Returns the row for the layout and hands out a Cost for later updates. The Cost's root is
    /// the whole row, so hiding it takes away picture and number together.
    /// </summary>
    private static RectTransform Price(string icon, out Cost cost, float iconSize = 76f)
    {
        var price = Row(Icon(icon, iconSize).Gives(out Image image), Text(size: Letters.Counter).Gives(out TextLabel text)).Spaced(6f).Grows(0f);
        cost = new Cost(price.Object, image, text);
        return price;
    }
}
