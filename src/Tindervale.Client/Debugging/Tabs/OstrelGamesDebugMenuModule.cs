/*
 * Adds a tab with toggles for the battle UI and the two chromakey colours, and sliders for the
 * size of enemies and weapons. It keeps no state of its own: the delegates read the settings anew
 * and write changes back through the setters.
 */
using System.Globalization;
using ImGuiNET;
using Tindervale.Client.Debugging.Menu;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.VideoCapture;

namespace Tindervale.Client.Debugging.Tabs;

/// <summary>The publisher's tab, with switches for filming battles.</summary>
public sealed class OstrelGamesDebugMenuModule(OstrelGamesChromakeySettings settings) : IDebugMenuModule
{
    public void Build(DebugMenuBuilder builder)
    {
        var section = builder.Tab("OstrelGames", 4).Section("UI", true);
        section.Toggle("Battle UI", () => settings.IsBattleUiVisible, settings.SetBattleUiVisible);
        section.Toggle("Green Chromakey", () => settings.IsGreenChromakeyVisible, settings.SetGreenChromakeyVisible);
        section.Toggle("Blue Chromakey", () => settings.IsBlueChromakeyVisible, settings.SetBlueChromakeyVisible);
        section.Custom(() => DrawScale("Enemy Size", settings.EnemyScale, settings.SetEnemyScale));
        section.Custom(() => DrawScale("Weapon Size", settings.WeaponScale, settings.SetWeaponScale));
    }

    private static void DrawScale(string name, float current, Action<float> set)
    {
        const float nameWidth = 100f;
        const float valueWidth = 40f;
        DebugGui.Label(name, nameWidth);
        ImGui.SameLine();
        // The slider gets what the two labels and the two gaps leave: with a content width of 400
        // and a spacing of 8 that is 400 - 100 - 40 - 16 = 244.
        ImGui.SetNextItemWidth(DebugGui.ContentWidth - nameWidth - valueWidth - 2f * DebugGui.Spacing);
        var scale = current;
        // The empty format hides the slider's own number, which the label to the right shows
        // instead. NoInput rules out typing a value, so changes come from dragging between the two
        // limits.
        ImGui.SliderFloat(
            "##scale", ref scale, OstrelGamesChromakeySettings.MinScale, OstrelGamesChromakeySettings.MaxScale, "", ImGuiSliderFlags.NoInput);
        ImGui.SameLine();
        DebugGui.Label(current.ToString("0.00", CultureInfo.InvariantCulture), valueWidth);
        // The slider changed only the local copy; the setter is called when that differs
        // noticeably from the value drawn, not on each draw.
        if (!Numbers.Approximately(scale, current)) set(scale);
    }
}
