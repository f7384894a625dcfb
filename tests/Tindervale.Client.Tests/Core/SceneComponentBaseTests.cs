/*
 * Covers the checks that SceneComponentBase offers to scene parts, and when they run. Two small
 * components serve as subjects: Banner only declares fields, which the base class inspects by
 * itself, while Probe calls the checks directly. Much depends on whether the object is already in
 * a scene, so the tests add it to Scenes.Boot at a chosen moment.
 */
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Xunit;

namespace Tindervale.Client.Tests.Core;

public sealed class SceneComponentBaseTests
{
    private readonly SceneObject _object = new("WaveInfo");

    [Fact]
    public void A_missing_reference_is_named_when_the_object_wakes_up()
    {
        var errors = new List<string>();
        // The event is static, so the handler is removed in the finally block even if an assert
        // fails.
        Log.ErrorWritten += Keep;
        try
        {
            _object.Add<Banner>();
            // Adding the component reports nothing yet. The check waits until the object enters a
            // scene.
            Assert.Empty(errors);
            Scenes.Boot.Add(_object);
        }
        finally
        {
            Log.ErrorWritten -= Keep;
        }

        // Both fields of Banner are null, yet only one error is expected: the field declared
        // nullable may stay empty.
        Assert.Equal("Banner on 'WaveInfo': required field '_target' is not assigned.", Assert.Single(errors));

        void Keep(LogEntry entry) => errors.Add(entry.Exception!.Message);
    }

    [Fact]
    public void References_into_a_scene_may_be_empty_in_a_template()
    {
        var probe = _object.Add<Probe>();
        // Outside a scene the null is accepted. The same call throws once the object has been
        // added.
        probe.RequireInScene(null);
        Scenes.Boot.Add(_object);
        var target = new SceneObject("Target");
        probe.RequireInScene(target);
        Assert.Throws<UnassignedFieldException>(() => probe.RequireInScene(null));
        RuntimeObjectDestroyer.Destroy(target);
        // Destroying twice must do no harm. A destroyed object then counts as unassigned, although
        // the reference itself is not null.
        RuntimeObjectDestroyer.Destroy(target);
        Assert.Throws<UnassignedFieldException>(() => probe.RequireInScene(target));
    }

    [Fact]
    public void Each_check_says_what_is_wrong()
    {
        var probe = _object.Add<Probe>();
        Assert.Equal(
            [
                "Probe on 'WaveInfo': required value 'x' is null.",
                "Probe on 'WaveInfo': required string 'x' is null or empty.",
                "Probe on 'WaveInfo': required string 'x' is null or whitespace.",
                "Probe on 'WaveInfo': required collection 'x' is null. (Parameter 'x')",
                "Probe on 'WaveInfo': required collection 'x' is empty.",
                "Probe on 'WaveInfo': no road.",
            ],
            probe.FailAll());
    }

    [Fact]
    public void A_part_that_begins_hidden_switches_itself_off()
    {
        _object.Add<DisableOnRealise>();
        Scenes.Boot.Add(_object);
        Assert.False(_object.ActiveSelf);
    }

    private sealed class Banner : SceneComponentBase
    {
        internal readonly SceneObject? _mayBeMissing = null;
        internal SceneObject _target = null!;
    }

    private sealed class Probe : SceneComponentBase
    {
        public void RequireInScene(EngineObject? value) => RequireAssigned(value, "_flightTarget", sceneOnly: true);

        public IEnumerable<string> FailAll()
        {
            // Blanks are not empty, so this check has to pass. Were it to throw, the exception
            // would leave the iterator and fail the test before any message is compared.
            RequireNotNullOrEmpty("   ", "x");
            yield return MessageOf(() => RequireNotNull(null, "x"));
            yield return MessageOf(() => RequireNotNullOrEmpty("", "x"));
            yield return MessageOf(() => RequireNotNullOrWhiteSpace("   ", "x"));
            // The ending with the parameter name in the expected text is what .NET adds to the
            // message of an ArgumentException.
            yield return MessageOf(() => RequireNotEmpty<int>(null, "x"));
            yield return MessageOf(() => RequireNotEmpty<int>([], "x"));
            yield return MessageOf(() => Require(false, "no road."));
        }

        /// <summary>
        /// Record.Exception gives null when nothing is thrown, so a check that wrongly passes fails
        /// the test here.
        /// </summary>
        private static string MessageOf(Action check) => Record.Exception(check)!.Message;
    }
}
