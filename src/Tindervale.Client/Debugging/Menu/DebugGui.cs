using System.Numerics;
using ImGuiNET;
using Tindervale.Engine.Drawing;

namespace Tindervale.Client.Debugging.Menu;

/// <summary>Pieces from which elements of the developer menu draw themselves. Call <c>ImGui.SameLine()</c> between two of one line.</summary>
public static class DebugGui
{
    /// <summary>What an element of a section may take of the width.</summary>
    public const float ContentWidth = 312f;

    /// <summary>True when it was clicked. A width of 0 fits the text.</summary>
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

    /// <summary>Text that breaks into lines at the given width; what follows on the same line starts behind that width.</summary>
    public static void Label(string text, float width = ContentWidth)
    {
        var start = ImGui.GetCursorPos();
        ImGui.PushTextWrapPos(start.X + width);
        ImGui.AlignTextToFramePadding();
        ImGui.TextUnformatted(text);
        ImGui.PopTextWrapPos();
        var height = ImGui.GetItemRectSize().Y;
        ImGui.SetCursorPos(start);
        ImGui.Dummy(new Vector2(width, height));
    }

    public static Vector4 ToGui(Color color) => new(color.R, color.G, color.B, color.A);
}
