using System.Numerics;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.UI.Widgets;

/// <summary>Places the children that are switched on in rows, from the upper left, and is as high as they need.</summary>
public sealed class CardGrid : Component
{
    public Vector2 cardSize;
    public float spacing = Blocks.Gap;
    public int columns = 3;

    private RectTransform Area => (RectTransform)Transform;

    /// <summary>Lays the children out. Call after adding, removing, showing or hiding any.</summary>
    public void Arrange()
    {
        var count = 0;
        var left = -0.5f * (columns * (cardSize.X + spacing) - spacing);
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.ChildAt(i) is not RectTransform { Object.ActiveSelf: true } card) continue;
            var corner = new Vector2(left + count % columns * (cardSize.X + spacing), -(count / columns) * (cardSize.Y + spacing));
            card.AnchorMin = card.AnchorMax = new Vector2(0.5f, 1f);
            card.ExtraSize = cardSize;
            card.AnchoredPosition = corner + new Vector2(card.Pivot.X, card.Pivot.Y - 1f) * cardSize;
            count++;
        }

        var rows = (count + columns - 1) / columns;
        Area.Tall(MathF.Max(0f, rows * (cardSize.Y + spacing) - spacing));
        Object.SetActive(count > 0);
    }
}
