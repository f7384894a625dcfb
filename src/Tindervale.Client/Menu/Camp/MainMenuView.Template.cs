/*
 * Builds the camp's element tree in code and stores the parts that the view needs later in its
 * private fields. Build creates the root with the view, the offer controller and the presenter
 * binding on it, loads the chapter art, and then adds the children, whose builders write into the
 * view through out arguments. Title, PlayButton and Ways each build one section of the layout. The
 * behaviour of the finished parts is wired up later, in OnStart.
 */
using Tindervale.Client.Menu.Activities;
using Tindervale.Client.Menu.AutoGrind;
using Tindervale.Client.Menu.Offers;
using Tindervale.Client.Menu.Quests;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.LevelEffects;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Offers;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.Camp;

public sealed partial class MainMenuView
{
    /// <summary>
    /// The tree is built by the lambda, so each new camp window gets its own elements and its own
    /// view.
    /// </summary>
    public static readonly Template<MainMenuView> Template = new("MainMenuView", () => Build().Object);

    /// <summary>
    /// Shared by the play button and the claim-all button, which also have the same position.
    /// Claim-all starts switched off, and the wave rewards bar holds both, so the two can take
    /// turns in one place. Change size and position for both together.
    /// </summary>
    private const float PlayWidth = 880f;
    private const float PlayHeight = 280f;

    private static RectTransform Build()
    {
        // The view has to come out of this line first, because everything below writes into its
        // fields.
        var window = Element("MainMenu").Fill().With(out MainMenuView view).With<MainMenuOfferController>().With<MainMenuPresenterBinding>();
        view._chapterPrefabs = [.. ChapterPictures.CreateTemplates()];
        // Backgrounds are read by chapter index, so the order of ThemeIds decides which chapter
        // gets which one. An entry may be null, which TryRenderBackground checks for.
        view._backgroundSprites = [.. ChapterPictures.ThemeIds.Select(id => SpriteStore.Find($"themes/{id}/menu"))];
        // The order of these arguments matters beyond the layout. C# evaluates them from left to
        // right, and the play and claim-all buttons are stored in fields of _waveRewardsBar, so
        // the bar must be built before them or the assignment fails on null.
        window.Holds(
            Element("Background").Fill().With(out view._backgroundImage),
            Element("Chapter").At(Alignment.Center, 0f, 0f, -8f, 204f).As(out view._chapterPrefabParent),
            Title(view),
            Ways(Alignment.UpperLeft,
                CampButton.Build("icons/quests", out view._dailyQuestButton),
                CampButton.Build("icons/pass", out view._battlePassButton),
                UniqueOfferButton.Build(FiatOfferIds.STARTER_BUNDLE, out var bundle),
                UniqueOfferButton.Build(FiatOfferIds.TALENT_PROGRESSION, out var talents)),
            Ways(Alignment.UpperRight,
                UniqueOfferButton.Build(FiatOfferIds.UNIQUE_OFFER, out var unique),
                CampButton.Build("icons/mine", out view._autoGrindButton).With<OpenPopupButton>(open =>
                    (open.button, open.popupId) = (view._autoGrindButton.Button, AutoGrindPopupArgs.WindowId)),
                CampButton.Build("icons/dungeons", out view._dungeonButton).With<DungeonKeyMarkerToggle>(marker =>
                    marker.targetObject = view._dungeonButton.GreenMarker)),
            WaveRewardsBar.Build(out view._waveRewardsBar).At(Alignment.Top, 1100f, 280f, 0f, -1826f),
            PlayButton(view).Gives(out view._waveRewardsBar._playButton),
            ButtonWith("good", Icon("icons/gift", 150f), Text("Common/CLAIM_ALL", Letters.Title)).At(Alignment.Top, PlayWidth, PlayHeight, 0f, -2132f)
                .Gives(out view._waveRewardsBar._claimRewardButton).Off(),
            DailyQuestBar.Build(out view._dailyQuestBar).At(Alignment.Top, 1180f, 220f, 0f, -2430f));
        // OnStart subscribes to the buttons in this list. An offer button that is built above but
        // left out here would be visible and do nothing when tapped.
        view._offerButtons = [bundle, talents, unique];
        return window;
    }

    /// <summary>
    /// RenderTexts fills the placeholders: "0" in the level text, and "0" and "1" in the wave text.
    /// </summary>
    private static RectTransform Title(MainMenuView view) =>
        Element("Level").At(Alignment.Top, 1200f, 280f, 0f, -228f).Holds(
            Element("Ribbon").At(Alignment.Top, 760f, 190f).On("ui/ribbon").Holds(
                Text("Common/LEVEL_0", Letters.Title).Fill(new Padding(110f, 54f, 110f, 18f)).Gives(out view._chapterText)),
            Row(
                Text("Common/WAVE_0_1", Letters.Heading).Colored(Palette.Gold).Gives(out view._waveText),
                BanLevelEffectsUi.Build(out view._banLevelEffectsUi, 76f).Grows(0f)).Along(Edge.Bottom, 90f).Spaced(20f));

    /// <summary>
    /// The energy label is created without a text key, because RenderRequiredEnergy writes a plain
    /// number into it.
    /// </summary>
    private static RectTransform PlayButton(MainMenuView view) =>
        MainButton(
            Column(
                Text("Common/PLAY", 128f),
                Row(Icon("icons/currency-energy", 84f), Text(size: 68f).Gives(out view._requireEnergyText)).Spaced(6f)).Spaced(-14f))
        .At(Alignment.Top, PlayWidth, PlayHeight, 0f, -2132f).Breathes().Gives(out view._playButton);

    /// <summary>Buttons below each other at the side of the screen. Those that are hidden leave no gap.</summary>
    private static RectTransform Ways(Alignment side, params ReadOnlySpan<RectTransform> buttons) =>
        Column(buttons).Aligned(Alignment.Top).Spaced(0f).At(side, 276f, 1000f, 0f, -448f);
}
