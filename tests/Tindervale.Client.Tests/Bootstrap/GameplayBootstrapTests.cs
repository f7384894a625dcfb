/*
 * Checks which fault a waking GameplayBootstrap reports when several settings are wrong at once.
 * The test spoils the stage's settings step by step and repairs none of them. Each call to Wake
 * hands the same settings to a new bootstrap, so the newest fault must be found ahead of the older
 * ones still present.
 */
using Tindervale.Client.Bootstrap;
using Tindervale.Client.Tests.Run;
using Tindervale.Engine.Objects;
using Xunit;

namespace Tindervale.Client.Tests.Bootstrap;

public sealed class GameplayBootstrapTests
{
    [Fact]
    public void The_first_thing_that_is_missing_is_named()
    {
        using var stage = new RunStage();
        var settings = Scenes.Active.Find<GameplayBootstrap>()!;
        Wake(null);
        settings.loopSettings.shopOfferCount = 0;
        Wake("loopSettings.shopOfferCount must be greater than zero.");
        settings.runtimeSettings.slowDecayIntervalSeconds = -1f;
        Wake("runtimeSettings.slowDecayIntervalSeconds must be non-negative.");
        settings.presentationSettings.roots.projectilesRoot = null;
        Wake("required field 'presentationSettings.roots.projectilesRoot' is not assigned.");
        settings.presentationSettings.cameras = null!;
        Wake("presentationSettings.cameras must be assigned.");
        // All four faults are still in place here, so the silence comes from the switch alone.
        settings.checkRefs = false;
        Wake(null);

        void Wake(string? fault)
        {
            if (fault is not null) stage.Game.Expect(fault);
            // The log keeps the entries of earlier calls, so only those after this count are
            // judged.
            var known = stage.Game.Log.Count;
            var bootstrap = new SceneObject("Other");
            bootstrap.Add<GameplayBootstrap>(other =>
            {
                other.checkRefs = settings.checkRefs;
                other.presentationSettings = settings.presentationSettings;
                other.runtimeSettings = settings.runtimeSettings;
                other.loopSettings = settings.loopSettings;
                other.perkDatabase = settings.perkDatabase;
            });
            // The settings must be copied before this line, because joining the scene is what
            // wakes the component.
            Scenes.Active.Add(bootstrap);
            if (fault is null) Assert.Equal(known, stage.Game.Log.Count);
            else Assert.Contains("GameplayBootstrap on 'Other': " + fault, Assert.Single(stage.Game.Log.Skip(known)).Text);
        }
    }
}
