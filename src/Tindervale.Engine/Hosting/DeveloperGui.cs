using System.Numerics;
using ImGuiNET;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Drawing.Surfaces;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;

namespace Tindervale.Engine.Hosting;

/// <summary>
/// Developer windows above the picture. Handlers of <see cref="Draw"/> describe them anew in every frame with ImGui, in a
/// space of <see cref="Width"/> by <see cref="Height"/> whose origin is the upper left corner. Without a handler nothing of
/// ImGui is even loaded, so subscribe only while there is something to show.
/// </summary>
public static class DeveloperGui
{
    public const float Width = 400f;
    public const float Height = 800f;

    private static readonly List<Action> s_handlers = [];

    private static GuiRenderer? s_renderer;
    private static bool s_hasPicture;

    /// <summary>Raised once a frame, after the game's own picture: what a handler changes shows in the next one.</summary>
    public static event Action Draw
    {
        add => s_handlers.Add(value);
        remove => s_handlers.Remove(value);
    }

    /// <summary>Whether a text field has the focus: the host then lets the system compose text.</summary>
    public static bool WantsText { get; private set; }

    internal static void Run()
    {
        s_hasPicture = false;
        WantsText = false;
        if (s_handlers.Count == 0) return;
        s_renderer ??= new GuiRenderer(File.ReadAllBytes(Path.Combine(Resources.Folder, "fonts/Inter-Medium.ttf")));
        var io = ImGui.GetIO();
        io.DisplaySize = new Vector2(Width, Height);
        io.DeltaTime = Math.Max(Time.UnscaledDelta, 0.001f);
        foreach (var input in InputFeed.Events) Feed(io, input);

        ImGui.NewFrame();
        for (var i = 0; i < s_handlers.Count; i++)
        {
            try
            {
                s_handlers[i]();
            }
            catch (Exception e)
            {
                Log.Exception(e, s_handlers[i].Target);
            }
        }

        ImGui.Render();
        WantsText = io.WantTextInput;
        s_hasPicture = true;
    }

    internal static void Paint(DrawTarget target)
    {
        if (!s_hasPicture) return;
        target.Surface.Draw(target.Area, static (canvas, size) =>
        {
            canvas.Scale(size.Width / Width, size.Height / Height);
            s_renderer!.Draw(canvas, ImGui.GetDrawData());
        });
    }

    internal static void Reset()
    {
        s_handlers.Clear();
        s_hasPicture = false;
        WantsText = false;
    }

    private static void Feed(ImGuiIOPtr io, in InputEvent input)
    {
        switch (input.Kind)
        {
            case InputKind.PointerMove:
                MovePointer(io, input.Position);
                break;
            case InputKind.PointerDown:
                MovePointer(io, input.Position);
                io.AddMouseButtonEvent(0, true);
                break;
            case InputKind.PointerUp or InputKind.PointerCancel:
                io.AddMouseButtonEvent(0, false);
                break;
            case InputKind.Wheel:
                io.AddMouseWheelEvent(input.Position.X, input.Position.Y);
                break;
            case InputKind.KeyDown or InputKind.KeyUp:
                io.AddKeyEvent(ToGui(input.Key), input.Kind == InputKind.KeyDown);
                break;
            case InputKind.Text:
                io.AddInputCharactersUTF8(input.Text ?? "");
                break;
        }
    }

    private static void MovePointer(ImGuiIOPtr io, Vector2 place) =>
        io.AddMousePosEvent(place.X * Width / Screen.Width, (Screen.Height - place.Y) * Height / Screen.Height);

    private static ImGuiKey ToGui(Key key) => key switch
    {
        Key.Escape => ImGuiKey.Escape,
        Key.Enter => ImGuiKey.Enter,
        Key.Tab => ImGuiKey.Tab,
        Key.Backspace => ImGuiKey.Backspace,
        Key.Delete => ImGuiKey.Delete,
        Key.Insert => ImGuiKey.Insert,
        Key.Left => ImGuiKey.LeftArrow,
        Key.Right => ImGuiKey.RightArrow,
        Key.Up => ImGuiKey.UpArrow,
        Key.Down => ImGuiKey.DownArrow,
        Key.Home => ImGuiKey.Home,
        Key.End => ImGuiKey.End,
        Key.PageUp => ImGuiKey.PageUp,
        Key.PageDown => ImGuiKey.PageDown,
        Key.Space => ImGuiKey.Space,
        Key.Control => ImGuiKey.ImGuiMod_Ctrl,
        Key.Shift => ImGuiKey.ImGuiMod_Shift,
        Key.Alt => ImGuiKey.ImGuiMod_Alt,
        >= Key.A and <= Key.Z => Enum.Parse<ImGuiKey>(key.ToString()),
        _ => ImGuiKey.None,
    };
}
