using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;

namespace Tindervale.Client.Debugging.Menu;

/// <summary>The state of the developer menu that its service, host and renderer share. Lengths are in units of <see cref="DeveloperGui"/>.</summary>
public sealed class DebugMenuState
{
    private const float WidgetTopOffsetPercent = 0.1625f;
    private const float WidgetWidthPercent = 0.125f;
    private const float WidgetHeightPercent = 0.0375f;

    /// <summary>The menu is switched on: its widget or its panel is there.</summary>
    public bool IsEnabled { get; set; }

    /// <summary>The panel is open; this counts only while the menu is switched on.</summary>
    public bool IsVisible { get; set; }

    public int SelectedTabIndex { get; set; }

    /// <summary>Where the widget lies, measured from the upper left corner.</summary>
    public Rect WidgetRect { get; set; } = new(
        0f, DeveloperGui.Height * WidgetTopOffsetPercent, DeveloperGui.Width * WidgetWidthPercent, DeveloperGui.Height * WidgetHeightPercent);

    /// <summary>The pointer moved the widget since it was pressed, so letting go is no click.</summary>
    public bool IsWidgetMoved { get; set; }

    public Vector2 ScrollPosition { get; set; }
}
