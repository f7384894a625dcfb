/*
 * Builds the battle HUD as a tree of elements and, while building, stores the parts in the fields
 * of the views that drive them. WithHud is the entry point: it puts a GameplayLoopHudView on the
 * frame, and the private helpers each return one branch, filling that view or a smaller one
 * through out arguments. Because of this, building order matters, since some branches read fields
 * that earlier ones have written. Motion comes from small animator controllers made here, and Hops
 * supplies the jump that several counters and buttons share.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.Hud.GameSpeed;
using Tindervale.Client.Presentation.ShopStrip;
using Tindervale.Client.Services.Audio;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.LevelEffects;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Services.Audio;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Hud;

/// <summary>
/// Lays out what stands over the battle: counters along the upper edge, the shop's pocket with start and rerolls along the
/// lower one. While a wave runs the cards sink into the pocket, and the abilities take their place.
/// </summary>
public static class HudTemplates
{
    /// <summary>
    /// Sorting order handed to the reward flights' player together with its root.
    /// </summary>
    private const int FlightsOrder = 1000;

    /// <summary>What does not fit into the upper row hangs on the fence: a second row would cover the monsters on the top road.</summary>
    private const float FenceHeight = 1636f;

    private static readonly Color s_gold = Color.FromHex("#FFD66B");

    /// <summary>
    /// The factories are static lambdas, so the templates capture no HUD and a button gets its data
    /// only from the panel that uses the template.
    /// </summary>
    private static readonly Template<WeaponAbilityButtonView> s_abilityButton = new("hud/ability", static () => AbilityButton().Object);
    /// <summary>
    /// The width of 250 is repeated as _buttonWidth in Abilities; change both together, or the
    /// panel will reckon with a width that the button does not have.
    /// </summary>
    private static readonly Template<AdsButton> s_abilityAdButton = new("hud/ability-ad", static () => AdButton().Sized(250f, 150f).Object);

    /// <summary>Puts the HUD on an element that covers the screen.</summary>
    public static RectTransform WithHud(this RectTransform frame)
    {
        // The view has to exist before the children, because the helpers below write straight into
        // its fields.
        frame.With(out GameplayLoopHudView view);
        // Arguments are evaluated from left to right, and WaveInfo reads view.waveNumberText,
        // which Place assigns. Moving WaveInfo ahead of Place would hand it a label that is not
        // there yet.
        return frame.Holds(Element("BattleUi").Fill().With(out view.ostrelGamesBattleUiCanvasGroup).Holds(
            Element("BaseDamage").Fill().On("ui/vignette").Colored(Palette.Bad).With(out view.baseDamageFlash),
            ShopTemplates.Strip(out view.shopView, out view.shopAnimator),
            PrepButtons(view),
            Abilities(view),
            Progress(view),
            Place(view),
            Corners(view),
            BanLevelEffectsUi.Build(out view._banLevelEffectsUi, bubbleToTheLeft: true)
                .At(Alignment.LowerRight, 420f, 88f, -270f, FenceHeight).Aligned(Alignment.Right),
            DeckPower(out view.deckPowerPanelView),
            Hint(view),
            BossIntro(out view.bossIntroRoot),
            WaveInfo(out view.waveInfoPopupView, (RectTransform)view.waveNumberText.Transform),
            Element("RewardFlights").Fill().As(out var flights).With(out view.rewardFlights, player =>
            {
                (player.flightRoot, player.flightRootSortingOrder, player.unscaled) = (flights, FlightsOrder, true);
                // With both delays at zero, a reward starts to fly as soon as it is spawned
                // instead of pausing before it appears and again before it moves.
                player.appearDelay = player.beforeMoveDelay = 0f;
            })));
    }

    /// <summary>
    /// Builds the lower row used between waves. The paid and the ad reroll occupy the same
    /// rectangle, so code that shows one has to hide the other; the ad one starts switched off.
    /// </summary>
    private static RectTransform PrepButtons(GameplayLoopHudView view)
    {
        // Four complete looks lie on top of each other inside one button, for normal or boss
        // waves, each available or not. Only the plain available look starts on, and the view has
        // to keep one on at a time. Clicks, motion and sound belong to the parent, so they work
        // the same under whichever look is shown.
        var start = Element("StartBattleButton").At(Alignment.LowerRight, 964f, 166f, -46f).With(out view.startBattleButton)
            .CatchesPointer().With<ButtonMotion>(motion => motion.button = view.startBattleButton).With<ButtonSound>()
            .Holds(
                StartLook("primary").Gives(out view.startBattleAvailableState),
                StartLook("disabled").Gives(out view.startBattleUnavailableState).Off(),
                StartLook("boss", "icons/boss").Gives(out view.startBattleBossAvailableState).Off(),
                StartLook("disabled", "icons/boss").Gives(out view.startBattleBossUnavailableState).Off());
        // Price and the word for free share one slot. The free text starts off, and
        // displayCostToggle swaps the two, so neither should be switched by hand.
        var reroll = ButtonWith("secondary",
                Icon("icons/reroll", 92f),
                Row(Icon("icons/currency-soft", 80f), Text(size: 64f).Gives(out view.rerollCostText)).Spaced(6f).As(out var cost),
                Text("Common/FREE", Letters.Counter).As(out var free).Off())
            .At(Alignment.LowerLeft, 360f, 166f, 46f).Gives(out view.rerollShopButton).Toggles(cost, free).Gives(out view.displayCostToggle);
        // Film and ticket icons fill the same square, with the ticket off at first. Both go to the
        // ticket view, which needs the pair to show how the reroll is paid for.
        var adsReroll = ButtonWith("ad",
                Icon("icons/reroll", 92f),
                Element("Payment").Sized(100f, 100f).Holds(
                    Icon("icons/film").Fill().Gives(out Image film), Icon("icons/currency-ads_ticket").Fill().Gives(out Image ticket).Off()))
            .At(Alignment.LowerLeft, 360f, 166f, 46f).Gives(out view.adsRerollShopButton).Off()
            .With(out view.adsRerollTicketButtonView, t => (t.adImage, t.ticketImage) = (film, ticket));
        return Element("PrepButtons").Along(Edge.Bottom, 170f, 28f).Holds(reroll, adsReroll, start);
    }

    /// <summary>
    /// Builds one look of the start button. Without an icon it holds only the word;
    /// StartLook("boss", "icons/boss") takes the background ui/button-boss and puts the icon before
    /// the word.
    /// </summary>
    private static RectTransform StartLook(string face, string? icon = null)
    {
        var look = Row().Fill().Padded(new Padding(44f, 34f, 44f, 14f)).On($"ui/button-{face}");
        // The look covers the whole button, so its image must let the pointer through to the
        // parent, which is the one that catches it. The image exists because On has just set a
        // background.
        look.Object.Get<Image>()!.RaycastTarget = false;
        return icon is null ? look.Holds(Text("Common/START", 84f)) : look.Holds(Icon(icon, 120f), Text("Common/START", 84f));
    }

    /// <summary>
    /// Prepares two empty containers and gives each panel its root and its button template; the
    /// buttons themselves are made later from those templates.
    /// </summary>
    private static RectTransform Abilities(GameplayLoopHudView view)
    {
        // Wider than the screen, so that any number of buttons stands in the middle.
        var row = Row().At(Alignment.Bottom, 5000f, 200f, 0f, 284f).Spaced(32f);
        // Unlike the row above, this is a plain element without spacing, so the panel gets width,
        // scale and offset to place its offers. A button 250 wide at scale 0.64 takes up 160
        // units.
        var offers = Element("AbilityOffers").Fill();
        return Element("Abilities").Fill().Holds(row, offers)
            .With(out view.weaponAbilityButtonsPanel, panel => (panel.root, panel.buttonTemplate) = (row, s_abilityButton))
            .With(out view._adsAbilityButtonsPanel, panel =>
            {
                (panel._root, panel._buttonTemplate) = (offers, s_abilityAdButton);
                (panel._buttonWidth, panel._buttonScale, panel._buttonPositionOffset) = (250f, 0.64f, new Vector2(0f, -86f));
            });
    }

    /// <summary>
    /// Builds one ability button. The inner face carries the background, icon and charges badge,
    /// while the root carries the click, sound and animator.
    /// </summary>
    private static RectTransform AbilityButton()
    {
        // The bounce scales the face and not the root, so the root keeps its 200 by 200 size in
        // the row and the neighbours stay where they are.
        var button = Element("Ability").Sized(200f, 200f).With(out WeaponAbilityButtonView view).Holds(
            Element("Face").Fill().As(out var face).On("ui/button-ability-None").Gives(out view.buttonBackgroundImage).Holds(
                Icon(null).At(Alignment.Center, 100f, 100f, 0f, 12f).Scaled(1.3f).Gives(out view.abilityIconImage),
                Badge("ui/badge-good").Gives(out view.chargesContainer).Gives(out view.chargesText)));
        // Background and icon share one material, so a cooldown value set on it shows on both. It
        // is created anew for each button; one shared between buttons would make them cool down
        // together.
        view.buttonBackgroundImage.Material = view.abilityIconImage.Material = new Material(MaterialKind.Cooldown);
        // The trigger name is what code must set to make the button jump. In a hop of 0.4 seconds
        // the peak of 1.25 comes at 0.3 of the clip, that is after 0.12 seconds.
        return button.With(out view.button).With<ButtonMotion>(motion => motion.button = view.button)
            .With<ButtonSound>().Sounds(ESound.UX_UseSkillBtn)
            .With<Animator>(animator => animator.Controller = Hops("Bounce", face, 1.25f));
    }

    /// <summary>
    /// Builds the XP bar and the button for owned perks, which also serves as the target for
    /// arriving rewards.
    /// </summary>
    private static RectTransform Progress(GameplayLoopHudView view)
    {
        // Both hang on the rim of the backpack: higher up they would lie over its lowest row.
        var bar = Element("Xp").At(Alignment.Bottom, 1276f, 56f, 0f, 560f).With(out XpProgressView xp).Gives(out xp.root).Holds(
            Bar("blue", out xp.progressFill).Fill(),
            Text(size: Letters.Small).Fill(new Padding(0f, 4f)).Gives(out xp.progressText));
        // Centred 662 left of the middle, the button reaches from -712 to -612. The bar, 1276
        // wide, begins at -638, so the star covers its first 26 units.
        var owned = Element("OwnedPerksButton").At(Alignment.Bottom, 100f, 100f, -662f, 514f).CatchesPointer()
            .With(out view.ownedPerksButton).With<ButtonMotion>(motion => motion.button = view.ownedPerksButton).With<ButtonSound>()
            .Holds(Icon("icons/star").Fill().As(out xp.rewardTargetAnchor).Holds(
                Text(size: Letters.Counter).Fill(new Padding(16f, 14f, 16f, 18f)).Gives(out view.ownedPerksSummaryText)));
        // This has to follow the perks button, since rewardTargetAnchor is assigned there. The
        // trigger's name is read from the view, so that the controller listens for the very name
        // the view will set.
        bar.With(out xp.arrivalFeedbackAnimator, a => a.Controller = Hops(xp.arrivalFeedbackTriggerName, xp.rewardTargetAnchor, 1.3f));
        view.xpProgressView = xp;
        return Element("Progress").Fill().Holds(bar, owned);
    }

    /// <summary>
    /// Builds the plate with level and wave number at the top of the screen.
    /// </summary>
    private static RectTransform Place(GameplayLoopHudView view)
    {
        // Kept in a local because the animator below needs the label both as its owner and as the
        // thing to scale.
        var wave = Text(size: 56f).Along(Edge.Bottom, 80f, 4f, 20f).Gives(out view.waveNumberText);
        // The two lines overlap on purpose of the numbers: the upper one covers 6 to 62 from the
        // top, the lower one 44 to 124 of the 128 units. Changing one height shifts how close the
        // texts stand.
        return Element("Place").At(Alignment.Top, 500f, 128f, 0f, -20f).On("ui/panel-dark").Holds(
            Row(
                    Text("Common/LEVEL", 38f).Colored(s_gold).Gives(out view.levelWordText),
                    Text(size: 38f).Colored(s_gold).Gives(out view.levelNumberText))
                .Spaced(10f).Along(Edge.Top, 56f, 6f, 20f),
            wave.With(out view._waveNumberAnimator, a => a.Controller = Hops("Bounce", wave, 1.4f)));
    }

    /// <summary>
    /// Places menu, speed and currencies. Settings ends at 32 + 120 = 152 and speed begins at 170,
    /// which leaves a gap of 18. The ticket counter hangs at fence height and starts switched off.
    /// </summary>
    private static RectTransform Corners(GameplayLoopHudView view) =>
        Element("Corners").Fill().Holds(
            RoundButton("icons/settings").At(Alignment.UpperLeft, 120f, 129f, 32f, -20f).Gives(out view.returnToMenuButton),
            Speed(out view.gameSpeedView).At(Alignment.UpperLeft, 120f, 129f, 170f, -20f),
            CurrencyPill("soft", 300f).At(Alignment.UpperRight, 300f, 92f, -34f, -36f).Gives(out view.currencyText).Gives(out view.gameSoftCurrencyVfx),
            CurrencyPill("ads_ticket", 210f).At(Alignment.LowerRight, 210f, 92f, -34f, FenceHeight).Scaled(0.8f).Gives(out view.adsTicketsHeaderCurrencyItem).Off());

    /// <summary>
    /// Builds the speed button with its overlays: arrows, lock and unlock bubble start off, the
    /// glare starts on. The toggle pairs the arrows with null, so its other mode shows nothing.
    /// Parts are first caught in locals and then copied into the view in one place, together with
    /// the two faces it swaps between.
    /// </summary>
    private static RectTransform Speed(out GameSpeedView view) =>
        RoundButton(Text(size: Letters.Counter).Sized(100f, 90f).Gives(out TextLabel text)).Gives(out Button button).Gives(out Image face).Holds(
            Icon("effects/sparkle", 64f).At(Alignment.UpperRight, 64f, 64f, 12f, 12f).As(out var glare),
            Icon("icons/speed-2", 56f).At(Alignment.LowerRight, 56f, 56f, 8f, -6f).As(out var arrows).Off(),
            Icon("icons/lock", 60f).At(Alignment.LowerRight, 60f, 60f, 12f, -6f).As(out var locked).Off(),
            Bubble("Common/UNLOCKS_AT_LEVEL_0").WithNumber(GameSpeedView.UnlockLevelNumber)
                .At(Alignment.Top, 440f, 214f, 0f, -170f).As(out var description).Off())
        .Toggles(arrows, null).Gives(out ModeGameObjectToggle looks)
        .With(out view, v =>
        {
            (v._button, v._text, v._buttonImage, v._arrowModeContainer) = (button, text, face, looks);
            (v._lockImageGo, v._glareGo, v._lockDescriprion) = (locked.Object, glare.Object, description.Object);
            (v._blueSprite, v._greenSprite) = (SpriteStore.Find("ui/button-round"), SpriteStore.Find("ui/button-round-good"));
        });

    /// <summary>
    /// Shows the deck's power with an arrow up and an arrow down. Each arrow has its own canvas
    /// group, as has the panel, so they can be faded separately. The view is added first because
    /// the later calls write into its fields.
    /// </summary>
    private static RectTransform DeckPower(out DeckPowerPanelView view) =>
        Element("DeckPower").At(Alignment.Bottom, 240f, 112f, 0f, 1700f).On("ui/panel-dark")
            .With(out view).With(out view.panelCanvasGroup).As(out view._panelRectTransform).Holds(
                Icon("icons/power").Gives(out view.powerIcon),
                Text(size: 60f).Gives(out view.powerText),
                Icon("icons/up").With(out view.positiveArrowCanvasGroup),
                Icon("icons/down").With(out view.negativeArrowCanvasGroup));

    /// <summary>
    /// The bubble lies over the middle of the screen, so its canvas group lets touches through to
    /// whatever is beneath. The tail stays off until a hint about selling needs it.
    /// </summary>
    private static RectTransform Hint(GameplayLoopHudView view) =>
        Element("Hint").At(Alignment.Center, 1160f, 140f, 0f, 110f).On("ui/bubble").Colored(Palette.Sky)
            .With<CanvasGroup>(group => group.BlocksRaycasts = false)
            .Gives(out view.insufficientCurrencyHintObject).Holds(
                Text(size: Letters.Button).Fill(30f).Gives(out view.gameplayHintText),
                Tail(Alignment.Bottom, 472f).Colored(Palette.Sky).Gives(out view.sellHintTail).Off());

    /// <summary>
    /// Returns the boss announcement switched off and hands out its root. Switching the root on is
    /// all a caller does: the enabled band then sets the trigger that starts the clip.
    /// </summary>
    private static RectTransform BossIntro(out SceneObject root)
    {
        var band = Element("Band").Along(Edge.Top, 300f, 900f).On("ui/band-boss").Holds(
            Row(Icon("icons/boss", 190f), Text("Common/BOSS_COMES", Letters.Title)).Fill(80f).Spaced(40f).As(out var words));
        var intro = Element("BossIntro").Fill().Holds(band).Off();
        band.With<CanvasGroup>(out var group).With(out Animator animator, a =>
        {
            // Unscaled time keeps the announcement at its own pace when the game is sped up or
            // stopped.
            a.Unscaled = true;
            // Curve keys are fractions of the clip: of 0.45 seconds, the fade takes 0.4, that is
            // 0.18 seconds, while the words slide in from 900 units over the full length.
            a.Controller = new AnimatorController().Trigger("Show").Layer("Base", layer => layer
                .State("Show", new Clip(0.45f)
                    .Fade(group, new Curve((0f, 0f), (0.4f, 1f)))
                    .Scale(band, new Curve((0f, 1.25f), (0.6f, 0.97f), (1f, 1f)))
                    .Shift(words, new Curve(Ease.OutCubic, (0f, 900f), (1f, 0f)), 0f))
                .GoAny("Show", p => p.Trigger("Show")));
        }).With<TriggerWhenEnabled>(t => (t.animator, t.trigger) = (animator, "Show"));
        root = intro.Object;
        return intro;
    }

    /// <summary>
    /// Builds the wave banner and tells its view where to fly: the target is the wave number on the
    /// top plate.
    /// </summary>
    private static RectTransform WaveInfo(out WaveInfoPopupView view, RectTransform target)
    {
        var popup = Element("WaveInfo").Fill().With(out view);
        var banner = Column(
                Banner(color: "gold").Gives(out view._levelText),
                Text(size: Letters.Title).Gives(out view._waveText))
            .Fill().Spaced(-10f);
        // The clip scales the banner, whereas the view receives the outer container for moving, so
        // scaling and flight work on different transforms.
        banner.With(out view._textCanvasGroup).With(out Animator _, a =>
        {
            a.Unscaled = true;
            // The layer has a single state and no trigger, so it plays as soon as the animator
            // starts. The peak of 1.08 comes at 0.6 of 0.35 seconds, which is 0.21.
            a.Controller = new AnimatorController().Layer("Base", layer => layer
                .State("Show", new Clip(0.35f).Scale(banner, new Curve((0f, 0.5f), (0.6f, 1.08f), (1f, 1f)))));
        });
        (view._container, view._flightTarget) = (banner, target);
        return popup.Holds(Element("Moving").At(Alignment.Center, 1080f, 320f, 0f, 520f).As(out view._movingContainer).Holds(banner));
    }

    /// <summary>Something that jumps when the trigger is set.</summary>
    private static AnimatorController Hops(string trigger, Transform what, float height) =>
        new AnimatorController().Trigger(trigger).Layer("Base", layer => layer
            .State("Rest")
            .State("Hop", new Clip(0.4f).Scale(what, new Curve((0f, 1f), (0.3f, height), (0.65f, 0.95f), (1f, 1f))))
            .GoAny("Hop", p => p.Trigger(trigger)).GoWhenDone("Hop", "Rest"));
}
