/*
 * Builds the menu's frame in code: the layers for windows, the background, header and footer, and
 * the overlays for shade, section slide, reward flights, tutorial and input blocking. Build puts
 * the MenuShell component on the root first, then calls one helper for each part. A helper creates
 * its elements, fills the fields of its controller and hands the controller back through an out
 * parameter, which Build stores in the shell. The order of the PutBelow calls decides what covers
 * what. Several parts are found again by element name or id, so renaming one affects the code that
 * looks it up.
 */
using Tindervale.Client.Core;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.Shell;

public sealed partial class MenuShell
{
    public static readonly Template<MenuShell> Template = new("MenuShell", () => Build(ScreenRegistry.LoadMenu()).Object);

    private static readonly Color s_pageEdge = Color.FromHex("#2A1A3A");

    // Above all windows, wherever those ask to be drawn.
    private const int BlockerOrder = 1000;
    /// <summary>
    /// Less than BlockerOrder, so the input blocker, when on, also covers the tutorial.
    /// </summary>
    private const int TutorialOrder = 900;

    /// <summary>Builds the menu's frame around the given windows.</summary>
    public static RectTransform Build(ScreenRegistry registry)
    {
        // The shell has to exist before the parts, since their controllers are written straight
        // into its fields.
        var frame = Element("MenuShell").Fill().Holds(Layers(out var roots)).With(out MenuShell shell);
        (shell.screenRegistry, shell.layerRoots) = (registry, roots);
        roots.backgroundRoot!.Holds(Background(out shell.backgroundController));
        roots.headerRoot!.Holds(Header(out shell.headerController));
        // The tabs use SectionMargin.Bottom as their height too, so changing it resizes the strip
        // and its tabs together.
        roots.footerRoot!.Along(Edge.Bottom, SectionMargin.Bottom).Holds(Footer(out shell.footerController));

        // From below: the section, the slide, footer and header, the shade, popups.
        roots.headerRoot!.PutBelow(roots.popupRoot);
        // Must follow the header's move. Both go below the popup root, and the later one ends up
        // nearer to it: the shade lies over the header and under the popups. The other way round,
        // the header would stay bright by default.
        Dimmer(out shell.dimmerController).PutBelow(roots.popupRoot);
        // Lies under the footer, so the picture of a sliding section never covers the tabs.
        Slide(out shell.sectionTransitionController).PutBelow(roots.footerRoot);
        shell.positiveRewardDeltaPrefab = RewardDeltaTextView.GainTemplate;
        shell.negativeRewardDeltaPrefab = RewardDeltaTextView.LossTemplate;
        return frame.Holds(
            Flights(out shell.rewardFlightPlayer),
            TutorialTemplates.Presentation(out shell.metaTutorialPresentationRoot)
                .With<Canvas>(canvas => (canvas.OverrideSorting, canvas.Order) = (true, TutorialOrder)),
            Blocker(out shell.inputBlockerController))
            .With<MetaRouter>(router =>
            {
                (router.menuShell, router.screenRegistry) = (shell, registry);
                // Read from the shell, so the router can be set up only after the footer has been
                // built.
                router.footerController = shell.footerController;
            });
    }

    /// <summary>The settings button in its header corner, also for a section that brings its own header.</summary>
    public static RectTransform SettingsButton() => SmallRoundButton("icons/settings").At(Alignment.UpperRight, 128f, 138f, -32f, -24f);

    private static RectTransform Background(out BackgroundController background) =>
        Element("Background").Fill().On("themes/meadow/menu").With(out background, control =>
        {
            (control.root, control.skinTarget) = (control.Object, control.Object.Get<Image>());
            // The first entry has the picture that the element starts with, so choosing camp at
            // the start changes nothing to see.
            control.skins =
            [
                new BackgroundSkinBinding("camp", SpriteStore.Find("themes/meadow/menu")),
                new BackgroundSkinBinding("squad", SpriteStore.Find("menu/back-squad")),
                new BackgroundSkinBinding("shop", SpriteStore.Find("menu/back-shop")),
                new BackgroundSkinBinding("talents", SpriteStore.Find("menu/back-talents")),
                new BackgroundSkinBinding("pass", SpriteStore.Find("menu/back-pass")),
            ];
        });

    private static RectTransform Header(out HeaderController header)
    {
        // Collects a binding for each counter while the row is built and goes to the controller at
        // the end. All counters are created here; the header policy's VisibleCurrencyIds says
        // which are wanted for the open windows.
        var counters = new List<CurrencyViewBinding>();
        // The 188 on the right keep the counters clear of the settings button, which takes 32 +
        // 128 = 160 there and so leaves a gap of 28.
        var pills = Row().Along(Edge.Top, 172f).Padded(new Padding(56f, 0f, 188f, 0f)).Spaced(40f).Aligned(Alignment.Left);
        pills.Holds(Energy().Gives(out SceneObject energy));
        // Energy is shown by an EnergyTopBar instead of a HeaderCurrencyItemView, so its binding
        // has no view and carries the scene object.
        counters.Add(new CurrencyViewBinding(GameConstants.CurrencyIds.Energy, null, energy));
        Count(GameConstants.CurrencyIds.Soft, 312f, least: 270f);
        Count(GameConstants.CurrencyIds.Hard, 240f);
        Count(GameConstants.CurrencyIds.AdSkipTicket, 204f);
        Count(GameConstants.CurrencyIds.TalentToken, 200f);
        foreach (var token in HeaderController.SquadTokenCurrencyIds) MakeRoomForDigits(Count(token, 240f));
        // The back button begins 190 below the top, 18 under the row of counters, which is 172
        // high.
        return Element("Header").Fill().Holds(
            pills,
            SettingsButton().With<OpenPopupButton>(open => open.popupId = "Settings").Gives(out SceneObject settingsButton),
            Text(size: Letters.Title).Along(Edge.Top, 130f, 190f, 180f).Gives(out LocalizedText title),
            SmallRoundButton("icons/arrow-left").At(Alignment.UpperLeft, 128f, 138f, 32f, -190f)
                .With<CloseWindowButton>(close => close.closeReason = WindowCloseReason.Back).Gives(out SceneObject backButton))
            .With(out header, control =>
            {
                (control.root, control.titleText) = (control.Object, title);
                (control.backButton, control.settingsButton) = (backButton, settingsButton);
                control.energyBar = energy;
                control.currencyViews = counters;
            });

        // Adds a pill to the row and its view to the list, so that neither is forgotten. It
        // returns the view because the squad tokens are laid out anew afterwards.
        HeaderCurrencyItemView Count(string currency, float width, float least = 160f)
        {
            pills.Holds(CurrencyPill(currency, width, least).Gives(out HeaderCurrencyItemView view));
            counters.Add(new CurrencyViewBinding(currency, view));
            return view;
        }
    }

    /// <summary>Five counters share the row where tokens are shown, so their pictures give way.</summary>
    private static void MakeRoomForDigits(HeaderCurrencyItemView counter)
    {
        ((RectTransform)counter.Object.Child("Icon")!.Transform).At(Alignment.Left, 84f, 84f, -26f);
        ((RectTransform)counter.amountText!.Transform).Fill(new Padding(56f, 0f, 14f, 0f));
    }

    /// <summary>
    /// The remaining time hangs outside the pill: placed at -64 and 50 high, it ends 14 below the
    /// pill's lower edge.
    /// </summary>
    private static RectTransform Energy()
    {
        var energy = Pill("icons/currency-energy").Sized(312f, 92f).With(out EnergyTopBar view);
        return energy.Gives(out view._countText).Holds(
            Text(size: Letters.Small).At(Alignment.Bottom, 200f, 50f, 20f, -64f).Gives(out view._timeText));
    }

    private static RectTransform SmallRoundButton(string icon) => RoundButton(icon).Sized(128f, 138f);

    private static RectTransform Footer(out FooterController footer)
    {
        // Filled by the Tab calls as a side effect, so the bindings stand in the same order as the
        // tabs in the row.
        var tabs = new List<FooterTabBinding>();
        return Element("Footer").Fill().On("ui/footer").Holds(
            Row(
                Tab("MainMenu", "menu/tab-camp", "Common/CAMP"),
                Tab(FooterController.CollectionTabId, "menu/tab-squad", "Common/SQUAD"),
                Tab(FooterController.ShopTabId, "menu/tab-shop", "Common/SHOP"),
                Tab(FooterController.TalentTabId, "menu/tab-talents", "Common/TALENTS")).Fill().Spaced(0f))
            .With(out footer, control => (control.root, control.tabs) = (control.Object, tabs))
            .With<FooterTabSelectedSoundPlayer>()
            .With<MetaShopFreeClaimFooterMarker>()
            .With<TalentAvailableFooterMarker>();

        RectTransform Tab(string id, string icon, string term)
        {
            // Created first, so that the out arguments below can write the parts of the tab
            // directly into its fields.
            var tab = new FooterTabBinding { id = id };
            // The fields are set after this, which works because the list refers to the same
            // object; if FooterTabBinding became a struct, the list would keep an unfinished copy.
            tabs.Add(tab);
            var usual = TabLook(icon, 144f, 148f, term, 46f, "UpgradeMarker_UnActive").Gives(out tab.inactiveIcon);
            // Starts switched off and reaches 8 past the tab on both sides and 46 below it, so the
            // chosen tab overlaps its neighbours.
            var selected = Element("Selected").Fill(new Padding(-8f, 0f, -8f, -46f)).On("ui/footer-active").Off().Holds(
                TabLook(icon, 196f, 204f, term, 54f, "UpgradeMarker_Active"));
            // The id gives both names: MainMenu becomes the element MainMenuTab and the anchor
            // tab_mainmenu, in lower case whatever the device's language. The clear image gives
            // the button an area to press without drawing anything.
            var element = Element(id + "Tab").Tall(SectionMargin.Bottom).Anchored("tab_" + id.ToLowerInvariant()).With<Image>(image => image.Color = Color.Clear)
                .With(out tab.button).With<ButtonMotion>(motion => motion.button = tab.button)
                .Holds(
                    usual, selected,
                    Icon("icons/lock").At(Alignment.Bottom, 112f, 112f, 0f, 88f).Gives(out tab.lockedState).Off(),
                    Element("Arrivals").At(Alignment.Bottom, 0f, 0f, 0f, 170f).Holds(Sparks()).Gives(out tab._claimeCurrencyVfx))
                .Toggles(selected, usual).Gives(out ModeGameObjectToggle looks);
            tab.activeState = looks;
            // The note is a child of the lock, so the two appear and vanish together. Its number
            // is the constant that ComposeShellState compares with before it locks this tab, so
            // text and rule cannot drift apart.
            if (id == FooterController.TalentTabId) ((RectTransform)tab.lockedState.Transform).Holds(OpeningNote(TalentUnlockCompletedLevelCount));
            Rise(selected);
            return element;
        }
    }

    /// <summary>Stands above a tab's lock and names the level that opens it.</summary>
    private static RectTransform OpeningNote(int levelToWin) =>
        Element("Opens").At(Alignment.Top, 336f, 64f, 0f, 70f).On("ui/pill").PassesClicks().Holds(
            Text("Common/COMPLETE_LEVEL0").WithNumber(levelToWin).Fill(new Padding(22f, 0f)));

    /// <summary>
    /// Here height is the middle of the icon above the tab's lower edge. For 144 and 148 the icon
    /// starts at 148 - 72 = 76 and ends at 220, and the marker sits at its upper right, 72 to the
    /// side and 162.4 up.
    /// </summary>
    private static RectTransform TabLook(string icon, float size, float height, string term, float letters, string marker) =>
        Element("Look").Fill().Holds(
            Icon(icon).At(Alignment.Bottom, size, size, 0f, height - 0.5f * size),
            Text(term, letters).Along(Edge.Bottom, 64f, 16f, 16f),
            Element(marker).At(Alignment.Bottom, 80f, 80f, 0.5f * size, height + 0.1f * size).Off().Holds(Marker().Fill()));

    /// <summary>Lets a tab come up from the leather when it is chosen.</summary>
    private static void Rise(RectTransform tab)
    {
        // Takes 0.2 seconds: the tab moves up by 46 while its icon grows from 0.75 to 1.12 at 60
        // percent, then settles at 1. The icon is found by its name, so the look has to be in
        // place before this is called.
        var rise = new Clip(0.2f).Shift(tab, 0f, new Curve(Ease.OutCubic, (0f, -46f), (1f, 0f)))
            .Scale(tab.Object.Descendant("Icon")!.Transform, new Curve((0f, 0.75f), (0.6f, 1.12f), (1f, 1f)));
        // The toggle switches this object on when its tab is chosen; TriggerWhenEnabled then sets
        // Chosen and the movement plays. The trigger's name must be the same here and in the
        // controller.
        tab.With(out Animator animator, motion =>
        {
            // Still is an empty state to rest in until the trigger comes. Rise can be entered from
            // any state, so a tab chosen again starts its movement over.
            motion.Controller = new AnimatorController().Trigger("Chosen").Layer("Base", layer => layer
                .State("Still", new Clip(0f)).State("Rise", rise).GoAny("Rise", parameters => parameters.Trigger("Chosen")));
            // Runs on real time, so the tab still rises when the game's time is slowed or stopped.
            motion.Unscaled = true;
        }).With<TriggerWhenEnabled>(trigger => (trigger.animator, trigger.trigger) = (animator, "Chosen"));
    }

    private static RectTransform Flights(out UiRewardFlightPlayer player)
    {
        // Held in a local because the player gets its own element as the root for the flights.
        var flights = Element("RewardFlights").Fill();
        return flights.With(out player, p => p.flightRoot = flights);
    }

    /// <summary>
    /// SkipArea is the last child, so it lies over the snapshot and the edges. It is clear and only
    /// there to receive input, which its canvas group controls.
    /// </summary>
    private static RectTransform Slide(out SectionTransitionController slide) =>
        Element("SectionSlide").Fill().Holds(
            Element("Snapshot").Fill().With(out TextureImage snapshot),
            Element("PageEdges").Fill().As(out var edges).Holds(
                Element("Left").Along(Edge.Left, 14f, -14f).With<Image>(image => image.Color = s_pageEdge),
                Element("Right").Along(Edge.Right, 14f, -14f).With<Image>(image => image.Color = s_pageEdge)),
            Element("SkipArea").Fill().With<Image>(image => image.Color = Color.Clear).With(out CanvasGroup blocker))
        .With(out slide, control =>
        {
            (control.snapshotImage, control.incomingSectionRoot) = (snapshot, edges);
            control.blockerCanvasGroup = blocker;
        });

    /// <summary>
    /// The controller sits on the outer element, which stays on, while its root is the inner Area,
    /// which starts off. Switching the area therefore never switches off the controller itself.
    /// </summary>
    private static RectTransform Blocker(out WindowInputBlockerController control) =>
        Element("InputBlocker").Fill().Holds(
            Element("Area").Fill().As(out var area).With(out CanvasGroup group).With(out Image image, i => i.Color = Color.Clear)
                .With<Canvas>(canvas => (canvas.OverrideSorting, canvas.Order) = (true, BlockerOrder)).Off())
        .With(out control, blocker => (blocker.root, blocker.canvasGroup, blocker.raycastImage) = (area.Object, group, image));
}
