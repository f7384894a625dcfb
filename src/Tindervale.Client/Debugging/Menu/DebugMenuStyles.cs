/*
 * Holds the menu's colours and font sizes and puts its look onto ImGui's style stacks. Push and
 * Pop must be called in pairs around the drawing, as DebugMenuRenderer does. UseFont works apart
 * from them: it scales the text of the current window only, so it needs a begun window and lasts
 * until it is called again.
 */
using System.Numerics;
using ImGuiNET;
using Tindervale.Engine.Drawing;

namespace Tindervale.Client.Debugging.Menu;

/// <summary>Sizes and colours of the developer menu. What <see cref="Push"/> sets holds until <see cref="Pop"/>.</summary>
public sealed class DebugMenuStyles
{
    public const float HeaderFontSize = 13f;
    public const float SmallFontSize = 11f;
    public const float WidgetVersionFontSize = 9f;
    public const float WidgetFpsFontSize = 10f;

    /// <summary>
    /// The size that counts as scale 1, so HeaderFontSize gives 13 / 14, about 0.93.
    /// </summary>
    private const float UsualFontSize = 14f;

    public static Color SelectedTab { get; } = new(0.15f, 0.55f, 0.95f);

    public static Color HideButton { get; } = new(0.85f, 0.2f, 0.2f);

    public static Color Widget { get; } = new(0.05f, 0.04f, 0.08f);

    public static Color WidgetVersion { get; } = new(1f, 0.19f, 0.18f);

    public static Color Shade { get; } = new(0f, 0f, 0f, 0.45f);

    public void Push()
    {
        ImGui.PushStyleVar(ImGuiStyleVar.WindowPadding, new Vector2(12f, 10f));
        ImGui.PushStyleVar(ImGuiStyleVar.WindowBorderSize, 0f);
        ImGui.PushStyleVar(ImGuiStyleVar.FrameRounding, 4f);
        ImGui.PushStyleVar(ImGuiStyleVar.FramePadding, new Vector2(6f, 4f));
        ImGui.PushStyleVar(ImGuiStyleVar.ItemSpacing, new Vector2(DebugGui.Spacing));
        ImGui.PushStyleVar(ImGuiStyleVar.ScrollbarSize, 12f);
        ImGui.PushStyleColor(ImGuiCol.WindowBg, new Vector4(0.09f, 0.08f, 0.13f, 0.97f));
        ImGui.PushStyleColor(ImGuiCol.Button, new Vector4(0.27f, 0.26f, 0.36f, 1f));
        ImGui.PushStyleColor(ImGuiCol.ButtonHovered, new Vector4(0.35f, 0.34f, 0.46f, 1f));
        ImGui.PushStyleColor(ImGuiCol.ButtonActive, new Vector4(0.2f, 0.19f, 0.28f, 1f));
    }

    public void Pop()
    {
        // The counts must equal the pushes above, four colours and six variables; a mismatch would
        // leak styles into other windows or pop theirs.
        ImGui.PopStyleColor(4);
        ImGui.PopStyleVar(6);
    }

    /// <summary>Sets the size of the texts that follow in this window; without a size, the usual one.</summary>
    public static void UseFont(float size = UsualFontSize) => ImGui.SetWindowFontScale(size / UsualFontSize);
}
