using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Presentation.Field;

internal static class BackpackHpBarTemplate
{
    private const float Width = 430f;
    private const float Inset = 8f;

    /// <summary>Scales the bar, which is built in screen units like all of the interface, into the world.</summary>
    private const float ScreenUnit = 1f / 192f;

    public static Template<BackpackHpBar> Bar { get; } = new("field/base-hp-bar", Build);

    public static void Fill(BackpackHpBarPresentationSettings settings)
    {
        settings.prefab = Bar;

        // From the last cell of the field down to the rim of the backpack, behind which the bar waits.
        settings.worldOffset = new Vector3(0f, -1.25f, 0f);
        settings.hiddenWorldOffset = new Vector3(0f, -0.45f, 0f);
        settings.hpBarColors = new Dictionary<float, Color>
        {
            [0f] = Palette.Bad,
            [0.3f] = Palette.Warning,
            [0.6f] = Palette.Good,
        };
    }

    private static SceneObject Build()
    {
        var bar = Element("BaseHp").At(Alignment.Center, Width, 60f).With(out BackpackHpBar view).Holds(
            Element("Look").Fill().As(out var look).On("ui/bar").Holds(
                Element("Fill").At(Alignment.Left, Width - 2f * Inset, 44f, Inset).On("ui/bar-fill-white").Gives(out Image fill)
                    .With<ImageProgressBar>(out var progress, p => p._fullSize = Width - 2f * Inset),
                Element("Change").At(Alignment.Left, Width - 2f * Inset, 40f, Inset).Gives(out RectTransform change).With<Image>(i => i.Color = Color.White),
                Text(size: Letters.Label).Fill().Gives(out TextLabel value),
                // Clear of the fill, whose last bit matters most.
                Icon("icons/heart", 116f).At(Alignment.Left, 116f, 116f, -98f, 4f)),
            HealButton().At(Alignment.Left, 250f, 130f, -360f).Gives(out view._leftAdsButton).Off(),
            HealButton().At(Alignment.Right, 250f, 130f, 300f).Gives(out view._rightAdsButton).Off());
        bar.LocalScale = new Vector2(ScreenUnit);
        (view._lastHpText, view._imageProgressBar, view._fillImage, view._hpDeltaRect, view._root) = (value, progress, fill, change, look);

        // On a world canvas the edges of sliced sprites would otherwise be measured in world units.
        var images = new List<Image>();
        bar.Object.FindAll(images, inactive: true);
        foreach (var image in images) image.PixelsPerUnitMultiplier = 1f / Sprite.UnitsPerLength;
        return bar.Object;
    }

    private static RectTransform HealButton() =>
        AdButton().Holds(Icon("effects/heal").At(Alignment.UpperRight, 110f, 110f, 40f, 44f).Loose());
}
