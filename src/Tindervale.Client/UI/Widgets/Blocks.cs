using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.UI.Widgets;

/// <summary>
/// What all windows are made of. A template nests these as the window nests its parts, and hands what the view works with
/// to the view's fields:
/// <code>
/// Popup("Rename", out RenameView view).Holds(
///     Panel(
///         Ribbon("Common/RENAME"),
///         CloseButton().Gives(out view._closeButton),
///         PaperText("Common/RENAME_HINT"),
///         Row(
///             OtherButton("Common/NO").Gives(out view._noButton),
///             MainButton("Common/YES").Gives(out view._yesButton))))
/// </code>
/// Each block knows its size; rows, columns and panels place what they hold, so that positions are rarely needed.
/// </summary>
public static partial class Blocks
{
    /// <summary>The usual distance between two pieces.</summary>
    public const float Gap = 24f;

    /// <summary>The root of a window that comes and goes over others.</summary>
    public static RectTransform Popup<TView>(string name, out TView view) where TView : BaseWindow, new() =>
        Element(name).Fill().As(out var root).With(out view).With(out CanvasGroup group).With<TweenWindowAnimationAdapter>(motion =>
        {
            motion.canvasGroup = group;
            motion.animatedRoot = root;
            motion.openDurationSeconds = 0.22f;
        });

    /// <summary>Lays the children out one below the other.</summary>
    public static RectTransform Column(params ReadOnlySpan<RectTransform> children) => Group<VerticalGroup>("Column", children);

    /// <summary>Lays the children out side by side. Buttons and other flexible children share the width.</summary>
    public static RectTransform Row(params ReadOnlySpan<RectTransform> children) => Group<HorizontalGroup>("Row", children);

    private static RectTransform Group<TGroup>(string name, ReadOnlySpan<RectTransform> children) where TGroup : LayoutGroup, new() =>
        Element(name).Grows().With<TGroup>(group =>
        {
            group.Control = Axes.Both;
            group.Alignment = Alignment.Center;
            group.Spacing = Gap;
        }).Holds(children);

    extension(RectTransform element)
    {
        /// <summary>
        /// Hands out a component of the block, its outermost one of that type. Given to a field of the view, the object is
        /// called like the field: <c>view._closeButton</c> makes it "CloseButton", and tests find it by that.
        /// </summary>
        public RectTransform Gives<T>([NotNull] out T? component, [CallerArgumentExpression(nameof(component))] string field = "")
            where T : class
        {
            var found = typeof(T) == typeof(SceneObject) ? element.Object : (object?)element.Object.Find<T>(inactive: true);
            component = found as T ?? throw new ComponentNotFoundException($"'{element.Name}' holds no {typeof(T).Name}.");
            if (!field.Contains('.')) return element;
            var name = field[(field.LastIndexOf('.') + 1)..].TrimStart('_');
            ((found as Component)?.Object ?? element.Object).Name = char.ToUpperInvariant(name[0]) + name[1..];
            return element;
        }

        public RectTransform Sized(float width, float height)
        {
            element.SetSize(Axis.Horizontal, width);
            element.SetSize(Axis.Vertical, height);
            return element.Hinted(hints =>
            {
                hints.MinWidth = hints.PreferredWidth = width;
                hints.MinHeight = hints.PreferredHeight = height;
                hints.FlexibleWidth = hints.FlexibleHeight = -1f;
            });
        }

        /// <summary>Gives the element a fixed height and all the available width.</summary>
        public RectTransform Tall(float height)
        {
            element.SetSize(Axis.Vertical, height);
            return element.Hinted(hints =>
            {
                hints.MinHeight = hints.PreferredHeight = height;
                hints.FlexibleWidth = 1f;
            });
        }

        public RectTransform Wide(float width)
        {
            element.SetSize(Axis.Horizontal, width);
            return element.Hinted(hints =>
            {
                hints.MinWidth = hints.PreferredWidth = width;
                hints.FlexibleWidth = -1f;
            });
        }

        /// <summary>Takes a share of the width that is left over.</summary>
        public RectTransform Grows(float share = 1f) => element.Hinted(hints => hints.FlexibleWidth = share);

        /// <summary>Takes the element out of its row's or column's layout, so that it can be placed freely, as on a corner.</summary>
        public RectTransform Loose() => element.Hinted(hints => hints.Ignore = true);

        public RectTransform Spaced(float gap) => element.Grouped(group => group.Spacing = gap);

        public RectTransform Padded(Padding padding) => element.Grouped(group => group.Padding = padding);

        public RectTransform Aligned(Alignment alignment) => element.Grouped(group => group.Alignment = alignment);

        private RectTransform Grouped(Action<LayoutGroup> set)
        {
            set(element.Object.Get<LayoutGroup>() ?? throw new ComponentNotFoundException($"'{element.Name}' is no row or column."));
            return element;
        }

        private RectTransform Hinted(Action<LayoutHints> set)
        {
            set(element.Object.GetOrAdd<LayoutHints>());
            return element;
        }
    }
}
