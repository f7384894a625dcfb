/*
 * Projects world points through the main camera into GUI units and draws them on ImGui's
 * background list, behind its windows; without a main camera nothing is drawn.
 */
using System.Numerics;
using ImGuiNET;
using Tindervale.Client.Debugging.Menu;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Hosting;

namespace Tindervale.Client.Debugging.SceneViews;

/// <summary>Lines over the picture, given in the world. Only for handlers of <see cref="DeveloperGui.Draw"/>.</summary>
internal static class Gizmos
{
    public static void Line(Vector3 from, Vector3 to, Color color)
    {
        if (Camera.Main is not { } camera) return;
        ImGui.GetBackgroundDrawList().AddLine(ToGui(camera, from), ToGui(camera, to), ToGui(color));
    }

    public static void Sphere(Vector3 center, float radius, Color color)
    {
        if (Camera.Main is not { } camera) return;
        var middle = ToGui(camera, center);
        // The radius is measured on screen, from the projected centre to a point one radius above
        // it, so it follows the camera's scale.
        var edge = ToGui(camera, center + new Vector3(0f, radius, 0f));
        ImGui.GetBackgroundDrawList().AddCircle(middle, Vector2.Distance(middle, edge), ToGui(color));
    }

    private static uint ToGui(Color color) => ImGui.ColorConvertFloat4ToU32(DebugGui.ToGui(color));

    private static Vector2 ToGui(Camera camera, Vector3 world)
    {
        var screen = camera.ToScreen(world);
        // The picture counts Y upwards and the GUI downwards: at a screen height of 1000 and a GUI
        // height of 500, Y = 900 becomes 50.
        return new Vector2(screen.X * DeveloperGui.Width / Screen.Width, (Screen.Height - screen.Y) * DeveloperGui.Height / Screen.Height);
    }
}
