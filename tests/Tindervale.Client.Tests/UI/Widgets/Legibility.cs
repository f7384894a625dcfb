/*
 * Searches a tree of objects for wrapped labels whose text is not readable in full and describes
 * each fault in a line of text. FaultsIn lays each text out again at the width of its label and
 * compares the size needed with the room there is, then has HoldsItsTexts check the parent. The
 * lines are produced lazily, so nothing is measured until the caller goes through them.
 */
using System.Numerics;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Tests.UI.Widgets;

/// <summary>Finds wrapped texts that a player could not read whole.</summary>
internal static class Legibility
{
    private const float SmallestLetters = 32f;
    private const float Tolerance = 1f;

    /// <summary>One line for each shown text that is unfilled, shrunk too far, larger than its room, or crowds its neighbours out.</summary>
    public static IEnumerable<string> FaultsIn(SceneObject root)
    {
        List<TextLabel> labels = [];
        root.FindAll(labels);
        foreach (var label in labels.Where(label => label is { Wrap: true, Text.Length: > 0 }))
        {
            var area = (RectTransform)label.Transform;
            // A label that sizes itself is measured at 32, the smallest size allowed: if the text
            // does not fit even then, it would have to shrink further.
            var format = new TextFormat { Size = label.AutoSize ? SmallestLetters : label.FontSize, WrapWidth = area.Size.X };
            var needed = TextStore.Layout(label.Text, format).Size;
            // An opening "{[" left in the text means that a placeholder was not replaced.
            if (label.Text.Contains("{[", StringComparison.Ordinal)) yield return $"unfilled: {label.Text}";
            // With the tolerance of 1, a text that needs 41 still passes in a label 40 high.
            if (needed.X > area.Size.X + Tolerance || needed.Y > area.Size.Y + Tolerance) yield return $"needs {needed} of {area.Size}: {label.Text}";
            if (area.Parent is RectTransform parent && !HoldsItsTexts(parent)) yield return $"overfills {parent.Name}: {label.Text}";
        }
    }

    /// <summary>
    /// Looks at all labels below the holder, so one text that sticks out is reported for each
    /// wrapped label directly in that holder.
    /// </summary>
    private static bool HoldsItsTexts(RectTransform holder)
    {
        List<TextLabel> labels = [];
        holder.Object.FindAll(labels);
        var (bottom, top) = HeightsOf(holder);
        return labels.Select(label => HeightsOf((RectTransform)label.Transform)).All(text => text.Bottom > bottom - Tolerance && text.Top < top + Tolerance);
    }

    /// <summary>
    /// The lower and upper edges go through the area's matrix, which makes heights of different
    /// elements comparable.
    /// </summary>
    private static (float Bottom, float Top) HeightsOf(RectTransform area) =>
        (Vector2.Transform(new Vector2(0f, area.Rect.Y), area.Matrix).Y, Vector2.Transform(new Vector2(0f, area.Rect.MaxY), area.Matrix).Y);
}
