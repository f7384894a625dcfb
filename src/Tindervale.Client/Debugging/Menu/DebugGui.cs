using System.Numerics;
using ImGuiNET;
using Tindervale.Engine.Drawing;

namespace Tindervale.Client.Debugging.Menu;

/// <summary>Pieces from which elements of the developer menu draw themselves. Call <c>ImGui.SameLine()</c> between two of one line.</summary>
public static class DebugGui
{
    /// <summary>What an element of a section may take of the width.</summary>
    public const float ContentWidth = 312f;

    /// <summary>The gap between two elements.</summary>
    public const float Spacing = 4f;

    private const uint LongestInput = 256;

    /// <summary>The width of each of several buttons that fill a line.</summary>
    public static float ShareOf(int count, float width = ContentWidth) => (width + Spacing) / count - Spacing;

    /// <summary>Draws a button and returns true when it is clicked. A width of 0 fits the text.</summary>
    public static bool Button(string text, float width = 0f, float height = 0f) => ImGui.Button(text, new Vector2(width, height));

    /// <summary>A button in a colour of its own, a little lighter under the pointer.</summary>
    public static bool Button(string text, Color color, float width = 0f, float height = 0f)
    {
        ImGui.PushStyleColor(ImGuiCol.Button, ToGui(color));
        ImGui.PushStyleColor(ImGuiCol.ButtonHovered, ToGui(Color.Lerp(color, Color.White, 0.15f)));
        ImGui.PushStyleColor(ImGuiCol.ButtonActive, ToGui(Color.Lerp(color, Color.Black, 0.2f)));
        var isClicked = ImGui.Button(text, new Vector2(width, height));
        ImGui.PopStyleColor(3);
        return isClicked;
    }

    /// <summary>Draws wrapped text that takes its full width, so that what follows on the line forms a column.</summary>
    /// <param name="text">What it says.</param>
    /// <param name="width">The room it takes.</param>
    /// <param name="height">The least room it takes; the text stands in its middle. 0 is that of a button.</param>
    public static void Label(string text, float width = ContentWidth, float height = 0f)
    {
        var textHeight = ImGui.CalcTextSize(text, hideTextAfterDoubleHash: false, width).Y;
        height = Math.Max(textHeight, height > 0f ? height : ImGui.GetFrameHeight());
        ImGui.BeginGroup();
        var start = ImGui.GetCursorPos();

        // A dummy item keeps the text from aligning to the baseline of the button before it.
        ImGui.Dummy(new Vector2(width, height));
        ImGui.SetCursorPos(start with { Y = start.Y + (height - textHeight) * 0.5f });
        ImGui.PushTextWrapPos(start.X + width);
        ImGui.TextUnformatted(text);
        ImGui.PopTextWrapPos();
        ImGui.EndGroup();
    }

    /// <summary>
    /// Buttons that fill a line. Returns the clicked one's action, to be run once drawing has finished.
    /// </summary>
    public static Action? Buttons(float width, params ReadOnlySpan<(string Text, Action Action)> buttons)
    {
        Action? clicked = null;
        for (var i = 0; i < buttons.Length; i++)
        {
            if (i > 0) ImGui.SameLine();
            if (Button(buttons[i].Text, ShareOf(buttons.Length, width))) clicked = buttons[i].Action;
        }

        return clicked;
    }

    /// <summary>A text to edit, behind its name. True when it was changed.</summary>
    public static bool TextField(string label, float labelWidth, ref string text, float width)
    {
        Label(label, labelWidth);
        ImGui.SameLine();
        ImGui.SetNextItemWidth(width);
        return ImGui.InputText("##" + label, ref text, LongestInput);
    }

    /// <summary>A frame around what <paramref name="draw"/> draws. Its buttons are apart from those of other boxes.</summary>
    public static Action? Box(string id, Func<Action?> draw)
    {
        ImGui.PushID(id);
        ImGui.Indent(Spacing);
        ImGui.BeginGroup();
        Action? clicked;
        try
        {
            clicked = draw();
        }
        finally
        {
            ImGui.EndGroup();
            ImGui.Unindent(Spacing);
            ImGui.PopID();
        }

        var margin = new Vector2(Spacing * 0.5f);
        ImGui.GetWindowDrawList().AddRect(ImGui.GetItemRectMin() - margin, ImGui.GetItemRectMax() + margin, ImGui.GetColorU32(ImGuiCol.Border));
        return clicked;
    }

    public static Vector4 ToGui(Color color) => new(color.R, color.G, color.B, color.A);
}
