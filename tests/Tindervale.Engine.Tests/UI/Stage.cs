/*
 * Builds a headless host, then puts a camera and a root canvas into the active scene. Tests hang
 * elements on Canvas and drive input and frames through Host; Dispose ends the host.
 */
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Engine.Tests.UI;

/// <summary>A host whose picture is one canvas over the whole screen.</summary>
public sealed class Stage : IDisposable
{
    public Stage()
    {
        Host = new HeadlessHost(new EmptyGame());
        var eye = new SceneObject("Camera");
        Camera = eye.Add<Camera>();
        Scenes.Active.Add(eye);
        Canvas = Element("Canvas").With<Canvas>();
        Scenes.Active.Add(Canvas.Object);
    }

    public HeadlessHost Host { get; }

    public Camera Camera { get; }

    public RectTransform Canvas { get; }

    public void Dispose() => Host.Dispose();
}
