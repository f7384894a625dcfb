using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Tindervale.Engine.Drawing;

namespace Tindervale.Engine.UI;

/// <summary>Shows a text. It may run out of its rectangle; by default the pointer does not hit it.</summary>
public sealed class TextLabel : Graphic, ISized
{
    // Letters shrink at most to this share of the largest size before they run out of their rectangle.
    private const float SmallestShare = 0.3f;

    private TextBlock? _block;
    private Vector2 _blockArea;
    private Color _blockColor;
    private float _preferredWidth = -1f;

    public TextLabel() => RaycastTarget = false;

    [AllowNull]
    public string Text { get; set => Change(ref field, value ?? ""); } = "";

    public float FontSize { get; set => Change(ref field, value); } = 40f;

    /// <summary>The largest size that <see cref="AutoSize"/> chooses; <see cref="FontSize"/> if that is larger.</summary>
    public float MaxFontSize { get; set => Change(ref field, value); }

    /// <summary>Chooses the size in which the text fits into the rectangle.</summary>
    public bool AutoSize { get; set => Change(ref field, value); }

    /// <summary>Breaks lines at the rectangle's width.</summary>
    public bool Wrap { get; set => Change(ref field, value); }

    public Alignment Alignment { get; set => Change(ref field, value); }

    public Color OutlineColor { get; set => Change(ref field, value); } = new TextFormat().OutlineColor;

    /// <summary>The width of the rim as a share of the letters' size.</summary>
    public float OutlineWidth { get; set => Change(ref field, value); }

    /// <summary>The width of the text on one line, in its full size.</summary>
    public float PreferredWidth
    {
        get
        {
            if (_preferredWidth < 0f) _preferredWidth = TextStore.WidthOf(Text, Format(FullSize));
            return _preferredWidth;
        }
    }

    /// <summary>The height of the text in the present width.</summary>
    public float PreferredHeight =>
        TextStore.Layout(Text, Format(FullSize) with { WrapWidth = Wrap ? Area.Size.X : 0f }).Size.Y;

    /// <summary>The size of the text as it is drawn, after <see cref="AutoSize"/> and wrapping.</summary>
    public Vector2 ShownSize => Block().Size;

    private float FullSize => AutoSize ? MathF.Max(FontSize, MaxFontSize) : FontSize;

    public float PreferredSize(Axis axis) => axis == Axis.Horizontal ? PreferredWidth : PreferredHeight;

    /// <summary>Lays the text out now, so that sizes that follow from it are final.</summary>
    public void RebuildNow()
    {
        Layout.RebuildNow(Area);
        _ = Block();
    }

    public override void Draw(Painter painter)
    {
        if (Text.Length == 0) return;
        var block = Block();
        var area = Area.Rect;
        var room = area.Size - block.Size;
        var corner = new Vector2(
            area.X + room.X * Alignment.Share(Axis.Horizontal),
            area.MaxY - room.Y * Alignment.Share(Axis.Vertical));
        painter.Draw(block, corner, Transform.Matrix, Color.White.WithAlpha(Color.A));
    }

    private TextBlock Block()
    {
        var area = Area.Size;
        if (_block is not null && (_blockArea == area || !(Wrap || AutoSize)) && _blockColor == Color.WithAlpha(1f)) return _block;
        _blockArea = area;
        _blockColor = Color.WithAlpha(1f);
        var size = AutoSize
            ? TextStore.FittingSize(Text, Format(FullSize), area, FullSize * SmallestShare, FullSize, Wrap)
            : FontSize;
        return _block = TextStore.Layout(Text, Format(size) with { WrapWidth = Wrap ? area.X : 0f });
    }

    private TextFormat Format(float size) => new()
    {
        Size = size,
        Alignment = Alignment.Share(Axis.Horizontal) switch
        {
            0f => TextAlignment.Left,
            1f => TextAlignment.Right,
            _ => TextAlignment.Center,
        },
        Color = Color.WithAlpha(1f),
        OutlineColor = OutlineColor,
        OutlineWidth = OutlineWidth,
    };

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        _block = null;
        _preferredWidth = -1f;
        Layout.MarkDirty(Transform);
    }
}
