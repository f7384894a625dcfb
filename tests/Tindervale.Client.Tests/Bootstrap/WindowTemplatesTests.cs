/*
 * Holds the window templates against the screen configurations and the term table, then opens some
 * of the windows for real. The first two tests work on registered templates and loaded
 * configurations and open no window. The last one uses the shared InterfaceStage, which is created
 * for the test and disposed after it.
 */
using Tindervale.Client.Bootstrap;
using Tindervale.Client.Hud.Results;
using Tindervale.Client.Tests.UI.Widgets;
using Tindervale.Client.UI.ResumePrompt;
using Tindervale.Client.UI.Settings;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Rewards;
using Xunit;

namespace Tindervale.Client.Tests.Bootstrap;

public sealed class WindowTemplatesTests : IDisposable
{
    private readonly InterfaceStage _stage = new();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void All_configurations_find_their_templates_and_all_templates_their_texts()
    {
        WindowTemplates.Register();
        var used = ScreenRegistry.LoadMenu().Windows.Concat(ScreenRegistry.LoadGameplay().Windows).Select(config => config!.Prefab).ToHashSet();
        // Filtering the full list by use must leave it whole, so a template that no menu or
        // gameplay configuration refers to fails here.
        Assert.Equal(WindowTemplates.All, WindowTemplates.All.Where(used.Contains));
        foreach (var template in WindowTemplates.All)
        {
            var texts = new List<LocalizedText>();
            // Texts on switched-off objects are searched too, since they may be shown later. A
            // text with an empty term is passed over by the check below.
            template.PrototypeObject.FindAll(texts, inactive: true);
            Assert.DoesNotContain(texts, text => text.Term.Length > 0 && !TermTable.Contains(text.Term));
        }
    }

    /// <summary>The backpack asks for the pointer itself, and would be packed through a window that does not say so.</summary>
    [Fact]
    public void Windows_over_a_run_keep_the_player_from_the_backpack()
    {
        WindowTemplates.Register();
        // The type is read from the template, so no window has to be opened. The configuration's
        // id is the failure message and tells which window lacks the interface.
        Assert.All(
            ScreenRegistry.LoadGameplay().Windows,
            static config => Assert.True(config!.Prefab!.ViewType.IsAssignableTo(typeof(IGameplayModalWindow)), config.Id));
    }

    /// <summary>Saves pictures for a person to review.</summary>
    [Theory]
    [InlineData("English")]
    [InlineData("Russian")]
    public void Windows_open_in_both_languages(string language)
    {
        // The language is set before the windows are built, so their texts are looked up in it.
        TermTable.Language = language;
        var rewards = new[] { "soft", "hard", "talent_token" }.Select(id => new Reward(RewardKind.Currency, id, 15)).ToArray();
        Picture("settings", _stage.Open(SettingsView.Template));
        Picture("victory", _stage.Open(ResultScreenView.Template, new ResultWindowArgs(true, false, 10, 10, rewards, false)));
        Picture("defeat", _stage.Open(ResultScreenView.Template, new ResultWindowArgs(false, true, 7, 10, rewards, true)));
        Picture("run-progress", _stage.Open(RunProgressPromptView.Template, new RunProgressPopupArgs(7, 4, 10)));
        Assert.DoesNotContain(_stage.Host.Log, line => line.Level >= LogLevel.Warning);

        // Saves the frame under a name such as victory-Russian.png, then destroys the window so
        // that it does not appear in the next picture.
        void Picture(string name, BaseWindow window)
        {
            _stage.Host.SavePng($"{name}-{language}.png");
            Lifetime.Destroy(window.Object);
        }
    }
}
