using Tindervale.Engine.Objects;

namespace Tindervale.Engine.UI;

/// <summary>Overrides the size that an element's text or picture asks for in a group. Negative values are ignored.</summary>
public sealed class LayoutHints : Component
{
    /// <summary>Excludes the element from the group's layout; its own anchors place it.</summary>
    public bool Ignore { get; set => Change(ref field, value); }

    public float MinWidth { get; set => Change(ref field, value); } = -1f;

    public float MinHeight { get; set => Change(ref field, value); } = -1f;

    public float PreferredWidth { get; set => Change(ref field, value); } = -1f;

    public float PreferredHeight { get; set => Change(ref field, value); } = -1f;

    /// <summary>The element's weight when spare width is shared out.</summary>
    public float FlexibleWidth { get; set => Change(ref field, value); } = -1f;

    public float FlexibleHeight { get; set => Change(ref field, value); } = -1f;

    protected override void OnEnable() => Layout.MarkDirty(Transform);

    protected override void OnDisable() => Layout.MarkDirty(Transform);

    /// <summary>Overrides the element's own sizes with the hints that are set.</summary>
    internal void Apply(Axis axis, ref Wish wish)
    {
        var (min, preferred, flexible) = axis == Axis.Horizontal
            ? (MinWidth, PreferredWidth, FlexibleWidth)
            : (MinHeight, PreferredHeight, FlexibleHeight);
        if (min >= 0f) wish.Min = min;
        if (preferred >= 0f) wish.Preferred = preferred;
        if (flexible >= 0f) wish.Flexible = flexible;
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (IsActiveAndEnabled) Layout.MarkDirty(Transform);
    }
}
