/*
 * Shows collected log entries in a window that covers the screen, with buttons to close and clear
 * it. Show subscribes to the log once and to drawing whenever the window is hidden; Hide ends only
 * the drawing, so entries keep arriving while the window is closed. Dispose ends both. Both log
 * handlers feed one queue, which Draw reads from oldest to newest.
 */
using System.Numerics;
using ImGuiNET;
using Tindervale.Client.Debugging.Menu;
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;

namespace Tindervale.Client.Debugging.Tabs;

/// <summary>
/// The log on the screen, over the whole developer menu. It collects from the moment it is first shown, and errors also
/// while the log is switched off.
/// </summary>
public sealed class DebugLogConsole : IDisposable
{
    private const int MostEntries = 500;

    private readonly Queue<LogEntry> _entries = new();

    private bool _isListening;
    private bool _isShown;

    public void Show()
    {
        if (!_isListening)
        {
            _isListening = true;
            Log.Written += AddMessage;
            Log.ErrorWritten += Add;
        }

        if (_isShown) return;
        _isShown = true;
        DeveloperGui.Draw += Draw;
    }

    /// <summary>
    /// Works without a prior Show too, because removing a handler that was never added does
    /// nothing.
    /// </summary>
    public void Dispose()
    {
        Hide();
        Log.Written -= AddMessage;
        Log.ErrorWritten -= Add;
    }

    private static Vector4 ColorOf(LogLevel level) => level switch
    {
        LogLevel.Info => new Vector4(0.85f, 0.85f, 0.9f, 1f),
        LogLevel.Warning => new Vector4(1f, 0.8f, 0.3f, 1f),
        _ => new Vector4(1f, 0.45f, 0.4f, 1f),
    };

    private void Hide()
    {
        if (!_isShown) return;
        _isShown = false;
        DeveloperGui.Draw -= Draw;
    }

    private void AddMessage(LogEntry entry)
    {
        // Errors arrive through ErrorWritten, which is raised even while logging is off.
        if (entry.Level < LogLevel.Error) Add(entry);
    }

    private void Add(LogEntry entry)
    {
        // Drops the oldest entry before adding one, so the queue never holds more than 500.
        if (_entries.Count == MostEntries) _entries.Dequeue();
        _entries.Enqueue(entry);
    }

    private void Draw()
    {
        ImGui.SetNextWindowPos(Vector2.Zero);
        ImGui.SetNextWindowSize(new Vector2(DeveloperGui.Width, DeveloperGui.Height));
        ImGui.SetNextWindowBgAlpha(1f);
        ImGui.Begin("DebugLogConsole", ImGuiWindowFlags.NoDecoration | ImGuiWindowFlags.NoMove | ImGuiWindowFlags.NoSavedSettings);
        var isClosed = DebugGui.Button("Close", 90f, 28f);
        ImGui.SameLine();
        if (DebugGui.Button("Clear", 90f, 28f)) _entries.Clear();

        ImGui.BeginChild("Entries");
        DebugMenuStyles.UseFont(DebugMenuStyles.SmallFontSize);
        ImGui.PushTextWrapPos();
        // Must be measured before the entries are drawn: the view follows new lines only if it
        // stood at the end, and a reader who has scrolled up stays in place.
        var isAtEnd = ImGui.GetScrollY() >= ImGui.GetScrollMaxY();
        foreach (var entry in _entries)
        {
            ImGui.PushStyleColor(ImGuiCol.Text, ColorOf(entry.Level));
            ImGui.TextUnformatted(entry.Text);
            ImGui.PopStyleColor();
        }

        if (isAtEnd) ImGui.SetScrollHereY(1f);
        ImGui.PopTextWrapPos();
        ImGui.EndChild();
        ImGui.End();
        // Waits until End has closed the window, so the frame is complete before drawing is
        // unsubscribed.
        if (isClosed) Hide();
    }
}
