/*
 * Turns element models into ImGui calls, once per element and frame. The public Draw gives an
 * element the full content width; the private one checks its conditions, picks the drawing method
 * by type and contains its errors. Rows come back into the private Draw for each child, so a child
 * has the same protection as an element standing alone. Clicks are only collected while drawing
 * and run afterwards.
 */
using System.Numerics;
using ImGuiNET;
using Tindervale.Engine.Core;

namespace Tindervale.Client.Debugging.Menu;

/// <summary>Draws the elements of a section. An error in one of them is logged and costs only that element.</summary>
internal sealed class DebugElementRenderer
{
    public void Draw(DebugElementModel element) => Draw(element, DebugGui.ContentWidth);

    private void Draw(DebugElementModel element, float width)
    {
        // Hidden elements leave before BeginDisabled, because every BeginDisabled needs its
        // EndDisabled. The finally block below keeps the pair whole even when drawing throws.
        if (!element.IsVisible()) return;
        ImGui.BeginDisabled(!element.IsEnabled());
        Action? clicked = null;
        try
        {
            switch (element)
            {
                case DebugButtonElement button:
                    if (DrawButton(button, width)) clicked = button.Action;
                    break;
                case DebugToggleElement toggle:
                    clicked = DrawToggle(toggle);
                    break;
                case DebugRowElement row:
                    DrawRow(row);
                    break;
                case DebugLabelElement label:
                    DrawLabel(label);
                    break;
                case DebugCustomElement custom:
                    DrawCustom(custom);
                    break;
            }
        }
        catch (Exception e)
        {
            Log.Exception(e, element);
        }
        finally
        {
            ImGui.EndDisabled();
        }

        // Runs after EndDisabled, so the action does not execute inside this element's own ImGui
        // state.
        if (clicked is not null) Log.Guard(clicked, element);
    }

    private static bool DrawButton(DebugButtonElement button, float width) => button.HasBackgroundColor
        ? DebugGui.Button(button.Text, button.BackgroundColor, width)
        : DebugGui.Button(button.Text, width);

    /// <summary>Draws a toggle. Returns the action to run if it was switched, otherwise null.</summary>
    private static Action? DrawToggle(DebugToggleElement toggle)
    {
        // A getter that throws leaves the box unticked but still drawn; ticking it then passes
        // true to the setter.
        var isOn = false;
        try
        {
            isOn = toggle.Getter();
        }
        catch (Exception e)
        {
            Log.Exception(e, toggle);
        }

        if (!ImGui.Checkbox(toggle.Text, ref isOn)) return null;
        // Checkbox has already flipped the local copy, so this is the new value. The model itself
        // changes only when the returned action runs.
        var wanted = isOn;
        return () => toggle.Setter(wanted);
    }

    private static void DrawLabel(DebugLabelElement label)
    {
        var text = label.GetText();
        // Text and colour are both fetched before the style is pushed, so a failing colour getter
        // leaves nothing on ImGui's stack.
        var color = label.TextColorGetter?.Invoke();
        if (color is { } given) ImGui.PushStyleColor(ImGuiCol.Text, DebugGui.ToGui(given));
        if (label.FixedHeight > 0f)
        {
            ImGui.BeginChild("Text", new Vector2(DebugGui.ContentWidth, label.FixedHeight), false, ImGuiWindowFlags.NoScrollbar);
            DrawText(text);
            ImGui.EndChild();
        }
        else
        {
            DrawText(text);
        }

        if (color is not null) ImGui.PopStyleColor();
    }

    private static void DrawText(string text)
    {
        DebugMenuStyles.UseFont(DebugMenuStyles.SmallFontSize);
        // The font's height is passed because a height of 0 would make the line as tall as a
        // button.
        DebugGui.Label(text, height: ImGui.GetFontSize());
        DebugMenuStyles.UseFont();
    }

    private static void DrawCustom(DebugCustomElement custom)
    {
        // The group makes everything drawn count as one item, so a following SameLine continues
        // beside the whole. It is closed even when the delegate throws; the error then goes on to
        // Draw, which logs it.
        ImGui.BeginGroup();
        try
        {
            custom.Draw?.Invoke();
        }
        finally
        {
            ImGui.EndGroup();
        }
    }

    private void DrawRow(DebugRowElement row)
    {
        var isFirst = true;
        for (var i = 0; i < row.Elements.Count; i++)
        {
            // Checked here as well as in Draw, so that a hidden child uses up neither SameLine nor
            // the first place.
            if (!row.Elements[i].IsVisible()) continue;
            if (!isFirst) ImGui.SameLine();
            isFirst = false;
            // The index keeps two buttons with the same text apart, which ImGui would otherwise
            // take for one.
            ImGui.PushID(i);
            // Hidden children count towards the width too: with four children each gets (312 + 4)
            // / 4 - 4 = 75, whether or not all are shown.
            Draw(row.Elements[i], DebugGui.ShareOf(row.Elements.Count));
            ImGui.PopID();
        }
    }
}
