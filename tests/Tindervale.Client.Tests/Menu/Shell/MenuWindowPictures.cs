/*
 * Opens the menu's small windows one after another on a single stage with real windows, once per
 * language, and saves a picture of each. The local Picture function opens a window, lets it
 * settle, saves it and closes it again. The steps share the stage's wallet, level index and mining
 * timer, so a value changed for one picture holds for the following ones and the order of the
 * lines matters.
 */
using Tindervale.Client.Menu.Activities;
using Tindervale.Client.Menu.AutoGrind;
using Tindervale.Client.Menu.Energy;
using Tindervale.Client.Menu.NotEnough;
using Tindervale.Client.Menu.Rating;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.Settings;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.AutoGrind;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Shell;

/// <summary>The small windows of the menu to look at: the pictures lie beside the tests. Whatever fails in a window fails them.</summary>
public sealed class MenuWindowPictures
{
    [Theory]
    [InlineData(ELanguage.English)]
    [InlineData(ELanguage.Russian)]
    public void Windows_open_in_both_languages(ELanguage language)
    {
        using var stage = new MenuStage(static (state, player) =>
        {
            state.Offers.LastAutoPopupUtcTicks = Clock.UtcNow.Ticks;
            state.CurrentLevelIndex = 14;
            player.Wallet.AddCurrency("energy", 3);
            player.Wallet.AddCurrency("soft", 1250);
            player.Wallet.AddCurrency("hard", 85);
            player.Wallet.AddCurrency("dungeon_red", 1);
            player.DungeonProgress.SetRedMaxPassedLevelIndex(3);
            player.DungeonProgress.SetGreenMaxPassedLevelIndex(5);
        }, hasRealWindows: true);
        GameLocalization.SetLanguage(language);
        Picture<LanguageView>("language");
        Picture<ActivitiesWindow>("activities");
        Picture<PreDungeonView>("dungeon-hell", new PreDungeonWindowArgs("hell"));
        Picture<PreDungeonView>("dungeon-sewage", new PreDungeonWindowArgs("sewage"));
        // The setup gave one dungeon_red. SetCurrency spends the whole balance before it adds the
        // amount, so the same dungeon is now pictured with none.
        stage.Wallet.SetCurrency("dungeon_red", 0);
        Picture<PreDungeonView>("dungeon-ads", new PreDungeonWindowArgs("hell"));
        Picture<EnergyRefillView>("energy");
        Picture<NotEnoughView>("not-enough-soft", new NotEnoughWindowArgs("soft"));
        Picture<NotEnoughView>("not-enough-token", new NotEnoughWindowArgs("squad_token_frost"));
        Picture<NotEnoughView>("not-enough-card", new NotEnoughWindowArgs("weapon_card", RewardKind.WeaponCard, "Sniper"));
        // The lower index serves this one picture. It goes back to 14 right after, because the
        // mining windows that follow read the same state.
        stage.Game.Resolve<ProjectSaveState>().CurrentLevelIndex = 2;
        Picture<NotEnoughView>("not-enough-closed", new NotEnoughWindowArgs("squad_token_physical"));
        stage.Game.Resolve<ProjectSaveState>().CurrentLevelIndex = 14;
        Picture<AutoGrindPopupView>("mine-empty", AutoGrindPopupArgs.Mining);
        // Comes after "mine-empty", which needs the timer as the stage left it.
        stage.Game.Resolve<AutoGrindService>().DebugSetLastClaimMinutesAgo(100);
        Picture<AutoGrindPopupView>("mine", AutoGrindPopupArgs.Mining);
        Picture<AutoGrindPopupView>("mine-instant", AutoGrindPopupArgs.Instant);
        stage.Game.Resolve<AutoGrindService>().DebugSetLastClaimMinutesAgo(240);
        stage.Game.Resolve<ProjectSaveState>().AutoGrind.SetFinalTimerBonus("squad_token_frost", 1, "", 0);
        Picture<AutoGrindPopupView>("mine-full", AutoGrindPopupArgs.Mining);
        Picture<RateUsWindow>("rate");

        // The language is part of the file name ("energy-Russian.png"), so the second run does not
        // overwrite the pictures of the first.
        void Picture<T>(string name, IWindowArgs? args = null) where T : BaseWindow
        {
            stage.Game.Await(stage.Shell.OpenAsync<T>(args));
            stage.Game.Step(30);
            stage.Game.SavePng($"{name}-{language}.png");
            // A popup that stayed open would lie under the next picture, so closing has to report
            // success.
            Assert.True(stage.Game.Await(stage.Shell.CloseTopPopupAsync()));
            stage.Game.Step(5);
        }
    }
}
