/*
 * Takes pictures of the camp in six chapters and two languages and checks the drawings and texts
 * on them. The state is prepared before the menu starts, then energy is spent so that the counters
 * have something to show.
 */
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Camp;

/// <summary>The camp to look at, in all chapters and both languages. Whatever it logs fails the tests.</summary>
public sealed class MainMenuPictures
{
    [Theory]
    [InlineData(6, "meadow", ELanguage.English)]
    [InlineData(14, "forest", ELanguage.Russian)]
    [InlineData(30, "winter", ELanguage.English)]
    [InlineData(45, "beach", ELanguage.Russian)]
    [InlineData(65, "swamp", ELanguage.English)]
    [InlineData(85, "city", ELanguage.Russian)]
    public void Camps_look_like_home(int levelIndex, string theme, ELanguage language)
    {
        using var stage = new MenuStage(
            (state, player) =>
            {
                // Set during the preparation, so the camp is built in this language from the
                // start.
                GameLocalization.SetLanguage(language);
                state.CurrentLevelIndex = levelIndex;
                // Wave rewards are kept by level number, one above the index: index 6 belongs to
                // level 7.
                state.SetWaveRewardState(levelIndex + 1, 3, WaveRewardProgressState.Open);
                player.Wallet.AddCurrency("soft", 1250);
                player.Wallet.AddCurrency("hard", 85);
                player.Wallet.AddCurrency("ads_ticket", 3);
            },
            hasRealWindows: true);
        // The quests keep their own count of spent energy, and these 15 do not touch the wallet.
        // Only the 5 spent on the next line turn 25/25 into 20/25.
        stage.Game.Resolve<DailyQuestProgressService>().RegisterSpentEnergy(stage.Game.Resolve<DailyQuestDatabaseSO>(), 15);
        stage.Game.Resolve<WalletDomainService>().TrySpendCurrency("energy", 5, "test");
        stage.Game.Step(30);
        stage.Game.SavePng($"camp-{levelIndex}-{language}.png");

        OnScreen.AssertDrawings($"themes/{theme}/chapter", $"themes/{theme}/menu", "menu/tent", "menu/campfire");
        Assert.Contains(OnScreen.Drawings(), path => path.StartsWith("fighters/"));
        // The level is shown counted from one, with its word in the chosen language.
        OnScreen.AssertTexts($"{(language == ELanguage.English ? "Level" : "Уровень")} {levelIndex + 1}", "20/25", "1250", "85");
    }
}
