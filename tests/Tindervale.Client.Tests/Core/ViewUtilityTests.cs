/*
 * Tries three small view helpers on objects built in the test: a toggle that picks one of several
 * looks, an adapter that fits a sprite into its image, and a converter that turns scale into size.
 * No scene or host is needed, as each helper is called directly and its effect read from the
 * objects.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Visuals;
using Xunit;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Tests.Core;

public sealed class ViewUtilityTests
{
    [Theory]
    [InlineData(false, "+ - +")]
    [InlineData(true, "+ - -")]
    public void One_of_several_looks_is_chosen(bool onlyThatOne, string expected)
    {
        var objects = new SceneObject[] { new("a"), new("b"), new("c") };
        objects[2].SetActive(!onlyThatOne);
        // Each toggle switches its object off when activated, so the chosen index shows as a
        // minus. The null entry must be skipped.
        var toggles = objects.Select(o => new SceneObject().Add<ModeGameObjectToggle>(t => (t._enables, t._disables) = ([null], [o]))).ToArray();
        var all = new SceneObject().Add<CompositeModeGameObjectToggle>(
            t => (t._toggleOnlyByIndex, t._modeGameObjectToggles) = (onlyThatOne, toggles));
        // With onlyThatOne set, the other toggles are left alone: c was switched off before and
        // stays off. Otherwise they are set to the opposite, which switches a and c on.
        all.SetActive(true, 1);
        Assert.Equal(expected, string.Join(' ', objects.Select(o => o.ActiveSelf ? '+' : '-')));
    }

    [Theory]
    [InlineData(0f, 1f, 100f, 50f)]
    [InlineData(0.5f, 1f, 50f, 100f)]
    [InlineData(0f, 0.5f, 50f, 25f)]
    public void A_picture_fits_into_the_first_box_of_its_image(float ratio, float scale, float width, float height)
    {
        var element = Element("Icon").With(out Image image).With(out SizeImageAdapter adapter, a => a._image = image);
        var ribbon = SpriteStore.Find("ui/toggle-on")!;
        adapter.SetSprite(new SpriteResizerData { sprite = ribbon, scale = 3f });
        // The fit starts from the original 100 by 100 box, not from the size that the first sprite
        // left. A ratio of 2 gives 100 by 50, and a scale of 0.5 halves that to 50 by 25.
        adapter.SetSprite(new SpriteResizerData { sprite = ribbon, ration = ratio == 0f ? 2f : ratio, scale = scale });
        Assert.Equal(new Vector2(width, height), element.Size);
        Assert.Equal(200f / 108f, adapter.GetSpriteRatio(ribbon));
        // Without a sprite the first size returns and the image is disabled.
        adapter.SetSprite((SpriteResizerData?)null);
        Assert.Equal((new Vector2(100f), false), (element.Size, image.Enabled));
    }

    [Fact]
    public void Scale_becomes_size()
    {
        var element = Element("Card").At(Alignment.Center, 100f, 40f).With(out RectTransformScaleToDelta converter);
        // The sign is dropped: 100 times -2 gives a width of 200, and 40 times 0.5 a height of 20.
        element.LocalScale = new Vector2(-2f, 0.5f);
        converter.RecalculateAndRemove();
        Assert.Equal((new Vector2(200f, 20f), Vector2.One), (element.Size, element.LocalScale));
        Assert.Null(element.Object.Get<RectTransformScaleToDelta>());
    }
}
