namespace Tindervale.Client.Debugging.Menu;

/// <summary>What the drawn menu asks its service to do.</summary>
/// <param name="WidgetClicked">The widget was clicked.</param>
/// <param name="TabSelected">The tab of that index was chosen.</param>
/// <param name="HideUntilGesture">The menu shall go until it is called by the hidden gesture.</param>
/// <param name="SectionExpandedChanged">A section, named by its key, was opened or closed.</param>
public sealed record DebugMenuCallbacks(
    Action WidgetClicked, Action<int> TabSelected, Action HideUntilGesture, Action<string, bool> SectionExpandedChanged);
