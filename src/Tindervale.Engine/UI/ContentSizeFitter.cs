using Tindervale.Engine.Objects;

namespace Tindervale.Engine.UI;

/// <summary>Gives its rectangle the size that its text, picture or group asks for. A group around it that sets sizes goes first.</summary>
public sealed class ContentSizeFitter : Component
{
    public Axes Fit
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (IsActiveAndEnabled) Layout.MarkDirty(Area);
        }
    }

    private RectTransform Area => (RectTransform)Transform;

    /// <summary>Sets the width now, if the fitter controls it.</summary>
    public void FitHorizontal() => Apply(Axis.Horizontal);

    /// <summary>Sets the height now, if the fitter controls it.</summary>
    public void FitVertical() => Apply(Axis.Vertical);

    protected override void OnEnable()
    {
        Area.Fitter = this;
        Layout.MarkDirty(Area);
    }

    protected override void OnDisable()
    {
        if (Area.Fitter == this) Area.Fitter = null;
        Layout.MarkDirty(Area);
    }

    internal bool Fits(Axis axis) => (Fit & axis.Flag) != 0;

    internal void Apply(Axis axis)
    {
        if (!Fits(axis)) return;

        // A group sets the sizes of its children, but not of those that it ignores.
        if (Area.Parent is RectTransform { Group: { } group } && group.Controls(axis) && !LayoutGroup.IsPassedOver(Area)) return;
        Area.SetSize(axis, Layout.WishOf(Area, axis).Preferred);
    }
}
