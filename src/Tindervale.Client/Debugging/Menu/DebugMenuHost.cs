/*
 * Connects the developer menu to the running game. Initialize receives the services and builds the
 * UI blocker; until then OnUpdate does nothing. After that each update ticks the service, looks
 * for the gesture or a drag, and ends in Synchronize, which carries the service's state over to
 * the drawing, the game's pointer input and the blocker. Two states matter throughout: IsEnabled
 * means that the menu is drawn at all, IsVisible that its panel covers the screen.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Input;
using Tindervale.Gameplay.Debugging;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Debugging.Menu;

/// <summary>
/// Keeps the developer menu running across all scenes: watches for the hidden gesture, lets the widget be dragged, and keeps
/// the pointer from the game wherever panel or widget lie over it.
/// </summary>
public sealed class DebugMenuHost : Component
{
    // Above every window, below nothing but the developer GUI itself.
    private const int BlockerOrder = 32766;
    /// <summary>
    /// In units of the developer GUI. A pointer that strays no further than this from where it was
    /// pressed does not move the widget.
    /// </summary>
    private const float LongestClickMove = 3f;

    private readonly DebugSecretGesture _gesture = new();

    private DebugMenuService _debugMenuService = null!;
    private DebugMenuState _debugMenuState = null!;
    private DebugPointerInputBlocker _debugPointerInputBlocker = null!;
    private SceneObject _uiInputBlockerObject = null!;
    private RectTransform _blockedArea = null!;
    private bool _isInitialized;
    private bool _isDrawn;
    private bool _isDraggingWidget;
    /// <summary>
    /// From the widget's corner to the pointer at the press, so that the widget does not jump to
    /// the pointer when the drag starts.
    /// </summary>
    private Vector2 _dragOffset;
    private Vector2 _dragStart;

    public static Template<DebugMenuHost> Template { get; } =
        new(nameof(DebugMenuHost), static () => Element(nameof(DebugMenuHost)).With<DebugMenuHost>().Object);

    public void Initialize(
        DebugMenuService debugMenuService, DebugLogSettingsService debugLogSettingsService, DebugMenuState debugMenuState,
        DebugPointerInputBlocker debugPointerInputBlocker)
    {
        // A second call is ignored, even with other services.
        if (_isInitialized) return;
        ArgumentNullException.ThrowIfNull(debugMenuService);
        ArgumentNullException.ThrowIfNull(debugLogSettingsService);
        ArgumentNullException.ThrowIfNull(debugMenuState);
        ArgumentNullException.ThrowIfNull(debugPointerInputBlocker);
        _debugMenuService = debugMenuService;
        _debugMenuState = debugMenuState;
        _debugPointerInputBlocker = debugPointerInputBlocker;
        _uiInputBlockerObject = CreateUiInputBlocker();
        debugLogSettingsService.Initialize();
        debugMenuService.Initialize();
        // Set only once everything above has succeeded, so OnUpdate stays idle if a step throws.
        _isInitialized = true;
        Synchronize();
    }

    protected override void OnUpdate()
    {
        if (!_isInitialized) return;
        _debugMenuService.Tick();
        // The gesture is ticked only while the menu is off. Synchronize comes last so that a
        // change made in this update shows at once.
        if (!_debugMenuService.IsEnabled && _gesture.Tick()) _debugMenuService.EnableAndShow();
        if (!_debugMenuService.IsVisible) DragWidget();
        Synchronize();
    }

    /// <summary>
    /// DeveloperGui.Draw is static and would otherwise keep calling into the service after the host
    /// is gone. Without a prior Initialize nothing is subscribed, and SetDrawn returns before it
    /// touches the null service.
    /// </summary>
    protected override void OnDestroy() => SetDrawn(false);

    /// <summary>The pointer in the units and from the corner of the developer GUI.</summary>
    private static Vector2 PointerInGui() => new(
        Math.Clamp(Pointer.Position.X * DeveloperGui.Width / Screen.Width, 0f, DeveloperGui.Width),
        Math.Clamp((Screen.Height - Pointer.Position.Y) * DeveloperGui.Height / Screen.Height, 0f, DeveloperGui.Height));

    private SceneObject CreateUiInputBlocker()
    {
        // Invisible, but still an image for the raycaster to hit. The canvas starts switched off;
        // Synchronize turns it on and sizes this area.
        _blockedArea = Element("Blocker").Fill().With<Image>(static image => image.Color = Color.Clear);
        var blocker = Element("DebugMenuUiInputBlocker").Off()
            .With<Canvas>(static canvas => canvas.Order = BlockerOrder)
            .With<CanvasRaycaster>()
            .Holds(_blockedArea);
        blocker.SetParent(Transform);
        return blocker.Object;
    }

    private void DragWidget()
    {
        if (Pointer.Down) BeginDrag(PointerInGui());
        if (!Pointer.Held) _isDraggingWidget = false;
        if (!_isDraggingWidget) return;

        var pointer = PointerInGui();
        // Pressed at (100, 50) with the widget's corner at (90, 40), the offset is (10, 10). At
        // (102, 50) the distance is 2 and nothing moves; at (104, 50) it is 4 and the corner goes
        // to (94, 40). The flag then stays set, even after release, until the next press.
        if (Vector2.Distance(pointer, _dragStart) > LongestClickMove) _debugMenuState.IsWidgetMoved = true;
        if (_debugMenuState.IsWidgetMoved)
            _debugMenuState.WidgetRect = new Rect(pointer - _dragOffset, _debugMenuState.WidgetRect.Size);
    }

    private void BeginDrag(Vector2 pointer)
    {
        _debugMenuState.IsWidgetMoved = false;
        _isDraggingWidget = _debugMenuService.IsEnabled && _debugMenuState.WidgetRect.Contains(pointer);
        _dragStart = pointer;
        _dragOffset = pointer - _debugMenuState.WidgetRect.Min;
    }

    private void Synchronize()
    {
        SetDrawn(_debugMenuService.IsEnabled);
        // Only the open panel blocks the game's pointer input as a whole; for the widget alone,
        // the blocker over its area has to do.
        _debugPointerInputBlocker.IsBlocked = _debugMenuService.IsVisible;
        _uiInputBlockerObject.SetActive(_debugMenuService.IsEnabled);
        if (!_debugMenuService.IsEnabled) return;

        // The widget too: it starts out over a button of the camp, which a click would press as well.
        var area = _debugMenuService.IsVisible ? new Rect(0f, 0f, DeveloperGui.Width, DeveloperGui.Height) : _debugMenuState.WidgetRect;
        // The GUI counts Y down from the top, anchors count up from the bottom, so top and bottom
        // swap. In a GUI 1000 high, an area from 100 to 200 gets anchors from 0.8 to 0.9.
        _blockedArea.AnchorMin = new Vector2(area.Min.X / DeveloperGui.Width, 1f - area.Max.Y / DeveloperGui.Height);
        _blockedArea.AnchorMax = new Vector2(area.Max.X / DeveloperGui.Width, 1f - area.Min.Y / DeveloperGui.Height);
    }

    // The developer GUI costs something as long as anyone listens, so players never have a listener.
    private void SetDrawn(bool isDrawn)
    {
        // Synchronize calls this every update; without the check, each call would subscribe Render
        // once more and the menu would be drawn several times per frame.
        if (isDrawn == _isDrawn) return;
        _isDrawn = isDrawn;
        if (isDrawn) DeveloperGui.Draw += _debugMenuService.Render;
        else DeveloperGui.Draw -= _debugMenuService.Render;
    }
}
