/*
 * Gives a tutorial service of its own a made-up catalogue and runs it on the presentation of the
 * real menu. The constructor takes that presentation away from the game's own service, and Offer
 * binds it to the new one. The tests then start lessons and check the choice by priority and
 * launch, the order of steps, what counts as completed, and what happens when a finger has no
 * anchor.
 */
using Tindervale.Client.Core;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.Menu.Shell.Startup;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Client.Tutorials.Menu;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Engine.Hosting;
using Tindervale.Gameplay.Meta.UserMeta;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Tutorials;
using Xunit;

namespace Tindervale.Client.Tests.Tutorials.Menu;

/// <summary>Tutorials made up for the test, in the real menu.</summary>
public sealed class MetaTutorialServiceTests : IDisposable
{
    private readonly Player _player = Player.AtLevel(2);

    /// <summary>
    /// Stays null until a test calls Offer, and Dispose allows for that.
    /// </summary>
    private MetaTutorialService? _tutorials;

    public MetaTutorialServiceTests()
    {
        _player.WaitForScene(SceneNames.Menu);
        // Two services bound to the same root would both show their lessons there.
        Game.Resolve<MetaTutorialService>().BindPresentation(null);
    }

    private HeadlessHost Game => _player.Game;

    public void Dispose()
    {
        _tutorials?.Dispose();
        _player.Dispose();
    }

    /// <summary>
    /// After a clean install "urgent" wins: its 5 beats the 2 of "lasting", it stands before
    /// "as_urgent", and "on_request" does not start by itself despite its 9. On a launch of the
    /// same version "lasting" is left, as it alone persists. After an upgrade none starts and the
    /// id is empty.
    /// </summary>
    [Theory]
    [InlineData(AppLaunchInstallKind.CleanInstall, "urgent")]
    [InlineData(AppLaunchInstallKind.SameVersion, "lasting")]
    [InlineData(AppLaunchInstallKind.VersionUpgrade, "")]
    public void The_first_of_the_most_urgent_starts_that_the_launch_has_left(AppLaunchInstallKind launch, string expected)
    {
        var tutorials = Offer(
            launch,
            new() { tutorialId = "lasting", priority = 2, persistAcrossSameVersionLaunches = true, steps = [Told("a")] },
            new() { tutorialId = "urgent", priority = 5, steps = [Told("a")] },
            new() { tutorialId = "as_urgent", priority = 5, steps = [Told("a")] },
            new() { tutorialId = "on_request", priority = 9, autoStart = false, steps = [Told("a")] });
        Game.Await(tutorials.TryStartFirstAvailableAsync());
        Assert.Equal(expected, tutorials.CurrentTutorialId);
    }

    [Fact]
    public void Steps_without_an_id_are_passed_over_and_only_the_whole_counts_as_done()
    {
        // An empty id and one made of blanks both count as missing, so of the five steps "a" and
        // "b" remain.
        var tutorials = Offer(
            AppLaunchInstallKind.CleanInstall,
            new MetaTutorialDefinition { tutorialId = "tour", steps = [Told(""), Told("a"), Told(" "), Told("b"), Told("")] });
        Game.Await(tutorials.TryStartTutorialAsync("tour"));
        Game.RunUntil(() => tutorials.CurrentStepId == "b", 2);
        // Stopping at the last step does not complete the tour, so the next start begins at "a"
        // again.
        tutorials.StopActiveTutorial();
        Game.Await(tutorials.TryStartTutorialAsync("tour"));
        Assert.Equal("a", tutorials.CurrentStepId);
        Game.RunUntil(() => !tutorials.IsActive, 4);
        Assert.False(tutorials.CanStartTutorial("tour"));
        // A jump to a step is allowed even when the tutorial has been completed and can no longer
        // be started.
        Assert.True(Game.Await(tutorials.TryJumpToStepAsync("tour", "b")));
    }

    [Fact]
    public void A_finger_without_a_place_stops_its_tutorial()
    {
        var step = Told("a");
        // The finger is switched on without an anchor id, so there is nothing it could point at.
        step.decor.showFinger = true;
        var tutorials = Offer(AppLaunchInstallKind.CleanInstall, new MetaTutorialDefinition { tutorialId = "tour", steps = [step] });
        Game.Expect("missing decor anchor id. tutorialId=tour, stepId=a, decor=finger.");
        Game.Expect("stopped tutorial with error. tutorialId=tour, stepId=a, reason=failed to resolve required anchors.");
        Assert.False(Game.Await(tutorials.TryStartTutorialAsync("tour")));
        // A lesson stopped by an error must not count as completed.
        Assert.False(tutorials.IsTutorialCompleted("tour"));
    }

    /// <summary>
    /// Such a step goes on by itself, so the tests have only to let time pass and need no presses.
    /// </summary>
    private static MetaTutorialStepData Told(string id) => new() { stepId = id, completionMode = MetaTutorialStepCompletionMode.AutoAdvance };

    private MetaTutorialService Offer(AppLaunchInstallKind launch, params MetaTutorialDefinition[] definitions)
    {
        var userMeta = Game.Resolve<UserMetaService>();
        // The kind of launch is set before the service is made, so the service finds it from the
        // start.
        userMeta.Data.lastLaunchInstallKind = launch;
        // Save, meta data and anchors are those of the running game, while the lifecycle events
        // are new, so what the menu raises on its own does not reach this service.
        _tutorials = new MetaTutorialService(
            Game.Resolve<ProjectSaveState>(), Game.Resolve<SaveService>(), userMeta, TutorialAnchorRegistry.Shared, new MenuLifecycleEvents(),
            Game.Resolve<MetaTutorialGameStateSetupService>(), new MetaTutorialCatalogSO { tutorials = [.. definitions] });
        _tutorials.BindPresentation(Game.Resolve<MenuShell>().metaTutorialPresentationRoot);
        return _tutorials;
    }
}
