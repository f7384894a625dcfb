using Tindervale.Engine.Objects;

namespace Tindervale.Engine.UI;

/// <summary>
/// Says how large an element wants to be in a group, over what its text or picture would ask for. Values below 0 say
/// nothing.
/// </summary>
public sealed class LayoutHints : Component
{
    /// <summary>The group passes the element over; it stands where its own anchors put it.</summary>
    public bool Ignore { get; set => Change(ref field, value); }

    public float MinWidth { get; set => Change(ref field, value); } = -1f;

    public float MinHeight { get; set => Change(ref field, value); } = -1f;

    public float PreferredWidth { get; set => Change(ref field, value); } = -1f;

    public float PreferredHeight { get; set => Change(ref field, value); } = -1f;

    /// <summary>Its part of the room that is left over, beside those of the others.</summary>
    public float FlexibleWidth { get; set => Change(ref field, value); } = -1f;

    public float FlexibleHeight { get; set => Change(ref field, value); } = -1f;

    protected override void OnEnable() => Layout.MarkDirty(Transform);

    protected override void OnDisable() => Layout.MarkDirty(Transform);

    /// <summary>Puts what is said here over what the element asks for by itself.</summary>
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
