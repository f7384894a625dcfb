using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Core;

/// <summary>Darkens the picture while a scene is loaded: that halts the game for a moment, and so nobody sees it.</summary>
public sealed class SceneCurtain : Component
{
    private const float CloseSeconds = 0.12f;
    private const float OpenSeconds = 0.25f;

    /// <summary>The first pictures of a scene halt the game too.</summary>
    private const float OpenDelay = 0.1f;

    // Above every window.
    private const int Order = 900;

    private static readonly Template<SceneCurtain> s_template = new(nameof(SceneCurtain), static () =>
        Element(nameof(SceneCurtain)).With<Canvas>(static canvas => canvas.Order = Order).With(out SceneCurtain curtain)
            .Holds(Element("Cloth").Fill().With(out curtain._cloth, static image => image.Color = Color.FromHex("#2A1A3A00"))).Object);

    private Image _cloth = null!;

    /// <summary>Darkens the picture and keeps presses from what lies below.</summary>
    public static async Task<SceneCurtain> CloseAsync()
    {
        var curtain = Templates.Create(s_template, null);
        Lifetime.KeepAcrossScenes(curtain.Object);
        Tween.Alpha(curtain._cloth, 1f, CloseSeconds).Unscaled().Link(curtain.Object);
        await Frames.Until(() => curtain._cloth.Color.A >= 1f);
        return curtain;
    }

    public void Open()
    {
        _cloth.RaycastTarget = false;
        Tween.Alpha(_cloth, 0f, OpenSeconds).Delay(OpenDelay).Unscaled().Link(Object).OnComplete(() => Lifetime.Destroy(Object));
    }
}
