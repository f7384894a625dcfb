/*
 * Takes pictures of the battle pass and its popups in two languages, and checks along the way what
 * is drawn. One stage lives through the whole test, so the order matters: XP and a claim come
 * first, then the offer for both tracks, the purchase of one, the offer for the other, and the
 * sources of XP.
 */
using Tindervale.Client.Menu.BattlePass;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Client.UI.Windows;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Menu.BattlePass;

/// <summary>The pass and its offers to look at: the pictures lie beside the tests. Whatever the game logs fails them.</summary>
public sealed class BattlePassPictures
{
    [Theory]
    [InlineData(ELanguage.English)]
    [InlineData(ELanguage.Russian)]
    public void The_pass_goes_from_level_to_level(ELanguage language)
    {
        using var stage = new MenuStage(static (state, _) => state.CurrentLevelIndex = 12, hasRealWindows: true);
        GameLocalization.SetLanguage(language);
        var pass = stage.Game.Resolve<BattlePassService>();
        // This much XP fills six levels and leaves 90 of the 475 for the next. The one claimed
        // reward accounts for the one check mark.
        pass.AddXp(1940);
        pass.Claim(1, BattlePassTrack.Free);
        stage.Open<BattlePassView>();
        Picture("pass", 90);
        OnScreen.AssertTexts("90/475");
        Assert.Equal((6, 1), (OnScreen.Count("ui/pass-level-on"), OnScreen.Count("icons/check")));
        // Counted while both paid tracks are locked. Buying one of them must take away exactly
        // half of the locks.
        var locks = OnScreen.Count("icons/lock");
        Popup<BattlePassLongOfferView>("pass-both");
        pass.SetTrackPurchased(BattlePassTrack.Plus);
        // Taken early enough to catch the opening locks, which are gone a little later.
        Picture("pass-opening", 40);
        OnScreen.AssertDrawings("icons/unlock");
        Assert.Equal(locks / 2, OnScreen.Count("icons/lock"));
        Popup<BattlePassShortOfferView>("pass-other", new BattlePassShortOfferWindowArgs(BattlePassTrack.Elite));
        stage.Game.Resolve<ProjectSaveState>().CurrentLevelIndex = 5;
        Popup<BattlePassXpSourceView>("pass-xp");

        void Popup<TWindow>(string name, IWindowArgs? args = null) where TWindow : BaseWindow
        {
            stage.Game.Await(stage.Shell.OpenAsync<TWindow>(args));
            Picture(name, 60);
            // Looks the window up again after the picture, so an offer that closed by itself fails
            // here.
            Assert.NotEmpty(OnScreen.Texts(stage.Game.Find<TWindow>()!.Object));
            stage.Game.Await(stage.Shell.CloseTopPopupAsync());
        }

        void Picture(string name, int frames)
        {
            stage.Game.Step(frames);
            stage.Game.SavePng($"{name}-{language}.png");
        }
    }
}
