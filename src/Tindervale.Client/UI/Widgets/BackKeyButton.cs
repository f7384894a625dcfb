using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.UI;

namespace Tindervale.Client.UI.Widgets;

/// <summary>Lets the key that leads back press the button on the same object, as long as a click would reach it.</summary>
public sealed class BackKeyButton : SceneComponentBase
{
    private Button _button = null!;

    protected override void OnWake()
    {
        _button = Object.Get<Button>()!;
        base.OnWake();
    }

    protected override void OnEnable() => Input.Back += HandleBack;

    protected override void OnDisable() => Input.Back -= HandleBack;

    private void HandleBack()
    {
        var place = Camera.Main!.ToScreen(((RectTransform)Transform).WorldCenter);
        if (Hits.At(new Vector2(place.X, place.Y), out _)?.Object.FindUp<Button>() == _button) _button.Press();
    }
}
