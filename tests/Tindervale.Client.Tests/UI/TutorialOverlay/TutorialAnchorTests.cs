/*
 * Checks how tutorial anchors are found by name in the shared TutorialAnchorRegistry. Add puts an
 * anchor on a control, and Find asks the registry for a point of the anchor called "PLAY", giving
 * null if there is none. The tests switch controls on and off, rename anchors and destroy a point
 * in between, and look at how the answer changes. The registry is static, so Dispose clears it for
 * the next test.
 */
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Tutorials;
using Xunit;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Tests.UI.TutorialOverlay;

public sealed class TutorialAnchorTests : IDisposable
{
    private readonly HeadlessHost _host = new(new EmptyGame());
    private readonly RectTransform _screen = Element("Screen");

    public TutorialAnchorTests() => Scenes.Active.Add(_screen.Object);

    public void Dispose()
    {
        TutorialAnchorRegistry.ResetStaticState();
        _host.Dispose();
    }

    [Fact]
    public void The_first_anchor_of_a_name_that_is_switched_on_decides()
    {
        _screen.Holds(Element("first").As(out var first), Element("second").As(out var second), Element("finger").As(out var finger).Off());
        var anchor = Add(first, "Play");
        // The names "Play" and "play " both have to answer to "PLAY": case and outer blanks do not
        // matter.
        Add(second, "play ");
        Assert.Same(first, Find(TutorialAnchorRolePoint.FingerPoint));

        // A point that cannot be seen is none, whoever else has the name.
        anchor.fingerPoint = finger;
        Assert.Null(Find(TutorialAnchorRolePoint.FingerPoint));
        finger.Object.SetActive(true);
        Assert.Same(finger, Find(TutorialAnchorRolePoint.FingerPoint));
        // A destroyed point counts as not set, so the anchor's own control answers again, whereas
        // a point that is merely switched off gives null.
        Lifetime.Destroy(finger.Object);
        Assert.Same(first, Find(TutorialAnchorRolePoint.FingerPoint));
        // Switching the first control off takes its anchor out of the running, and only then does
        // the second one get its turn.
        first.Object.SetActive(false);
        Assert.Same(second, Find(TutorialAnchorRolePoint.Root));
    }

    [Fact]
    public void An_anchor_is_found_by_its_present_name_only()
    {
        _screen.Holds(Element("button").As(out var button));
        var anchor = Add(button, "");
        // An anchor with an empty name is not listed.
        Assert.Empty(TutorialAnchorRegistry.Shared.GetRegisteredAnchorIds());
        anchor.Configure(null, "play", clearRolePoints: true);
        // The new name replaces the old one, so "play" must not linger beside "shop".
        anchor.Configure(null, "shop", clearRolePoints: true);
        Assert.Equal(["shop"], TutorialAnchorRegistry.Shared.GetRegisteredAnchorIds());
        button.Object.SetActive(false);
        // Renaming an anchor that is switched off must not list it. The name is kept, though, and
        // counts as soon as the control is switched on again.
        anchor.Configure(null, "play", clearRolePoints: true);
        Assert.Empty(TutorialAnchorRegistry.Shared.GetRegisteredAnchorIds());
        button.Object.SetActive(true);
        Assert.Same(button, Find(TutorialAnchorRolePoint.Root));
    }

    private static TutorialAnchor Add(RectTransform control, string id) => control.Object.Add<TutorialAnchor>(anchor => anchor.anchorId = id);

    private static RectTransform? Find(TutorialAnchorRolePoint point) =>
        TutorialAnchorRegistry.Shared.TryResolve("PLAY", point, out var target) ? target : null;
}
