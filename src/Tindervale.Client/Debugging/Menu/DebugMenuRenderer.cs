/*
 * Draws the developer menu afresh on each call, from the tab models and the shared state it is
 * given. Render picks the panel or the widget by the state's visibility, while RenderEmbedded puts
 * the same header, tabs and body into a window the caller has already begun. Both set the styles
 * first and take them back in a finally block. Clicks leave through the callbacks, but the scroll
 * position, the closing of the panel and a section's fold are written straight to the state or
 * model here.
 */
using System.Numerics;
using ImGuiNET;
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;

namespace Tindervale.Client.Debugging.Menu;

/// <summary>Draws the developer menu: a small widget, or the panel with its tabs.</summary>
public sealed class DebugMenuRenderer(DebugMenuState state, DebugMenuStyles styles)
{
    private const float PanelWidth = 360f;
    private const float PanelHeight = 760f;
    /// <summary>
    /// The panel's width less the horizontal window padding that DebugMenuStyles.Push sets on both
    /// sides: 360 - 2 * 12 = 336. Change the three together.
    /// </summary>
    private const float PanelContentWidth = 336f;
    private const int MaxTabsPerRow = 5;
    private const float HeaderHeight = 28f;
    private const float SectionHeight = 26f;

    private const ImGuiWindowFlags FixedWindow =
        ImGuiWindowFlags.NoDecoration | ImGuiWindowFlags.NoMove | ImGuiWindowFlags.NoSavedSettings | ImGuiWindowFlags.NoScrollWithMouse;

    private readonly DebugElementRenderer _elements = new();

    public void Render(IReadOnlyList<DebugTabModel> tabs, int fps, string version, DebugMenuCallbacks callbacks)
    {
        // The styles lie on ImGui's global stacks, so they must come off even when drawing throws.
        styles.Push();
        try
        {
            if (state.IsVisible) DrawPanel(tabs, fps, version, callbacks);
            else DrawWidget(fps, version, callbacks.WidgetClicked);
        }
        finally
        {
            styles.Pop();
        }
    }

    /// <summary>Draws the panel's content into the caller's own window.</summary>
    public void RenderEmbedded(IReadOnlyList<DebugTabModel> tabs, int fps, string version, Action onClose, DebugMenuCallbacks callbacks)
    {
        styles.Push();
        try
        {
            DrawContent(tabs, fps, version, onClose, callbacks);
        }
        finally
        {
            styles.Pop();
        }
    }

    private void DrawWidget(int fps, string version, Action onClick)
    {
        var area = state.WidgetRect;
        ImGui.SetNextWindowPos(area.Min);
        ImGui.SetNextWindowSize(area.Size);
        // Begin reads both values, so they are pushed before it and popped right after. Without
        // the small minimum size ImGui would enlarge a widget that is lower than its default
        // minimum.
        ImGui.PushStyleVar(ImGuiStyleVar.WindowPadding, Vector2.Zero);
        ImGui.PushStyleVar(ImGuiStyleVar.WindowMinSize, Vector2.One);
        ImGui.Begin("DebugMenuWidget", FixedWindow | ImGuiWindowFlags.NoBackground);
        ImGui.PopStyleVar(2);
        // The label shows nothing and only gives the button its id; the two texts are drawn over
        // it afterwards.
        var isClicked = DebugGui.Button("##open", DebugMenuStyles.Widget, area.Width, area.Height);
        ImGui.PushStyleColor(ImGuiCol.Text, DebugGui.ToGui(DebugMenuStyles.WidgetVersion));
        DrawWidgetText(version, DebugMenuStyles.WidgetVersionFontSize, 2f);
        ImGui.PopStyleColor();
        DrawWidgetText(fps.ToString(), DebugMenuStyles.WidgetFpsFontSize, area.Height * 0.48f);
        ImGui.End();
        // The state's flag keeps the release at the end of a drag from opening the panel.
        if (isClicked && !state.IsWidgetMoved) onClick();
    }

    private void DrawWidgetText(string text, float fontSize, float top)
    {
        // The font scale belongs to the current window and affects CalcTextSize, so it is set
        // before the text is measured for centring.
        DebugMenuStyles.UseFont(fontSize);
        ImGui.SetCursorPos(new Vector2((state.WidgetRect.Width - ImGui.CalcTextSize(text).X) * 0.5f, top));
        ImGui.TextUnformatted(text);
        DebugMenuStyles.UseFont();
    }

    private void DrawPanel(IReadOnlyList<DebugTabModel> tabs, int fps, string version, DebugMenuCallbacks callbacks)
    {
        // The background list lies behind all ImGui windows, so the shade dims the picture but not
        // the panel.
        ImGui.GetBackgroundDrawList().AddRectFilled(
            Vector2.Zero, new Vector2(DeveloperGui.Width, DeveloperGui.Height), ImGui.GetColorU32(DebugGui.ToGui(DebugMenuStyles.Shade)));
        ImGui.SetNextWindowPos(Vector2.Zero);
        ImGui.SetNextWindowSize(new Vector2(PanelWidth, PanelHeight));
        ImGui.Begin("DebugMenuPanel", FixedWindow | ImGuiWindowFlags.NoBringToFrontOnFocus);
        try
        {
            // Closing only changes the flag; the rest of the panel is still drawn in this frame.
            DrawContent(tabs, fps, version, () => state.IsVisible = false, callbacks);
        }
        finally
        {
            ImGui.End();
        }
    }

    private void DrawContent(IReadOnlyList<DebugTabModel> tabs, int fps, string version, Action onClose, DebugMenuCallbacks callbacks)
    {
        DrawHeader(fps, version, onClose, callbacks.HideUntilGesture);
        DrawTabs(tabs, callbacks.TabSelected);
        DrawBody(tabs, callbacks.SectionExpandedChanged);
    }

    private static void DrawHeader(int fps, string version, Action onClose, Action onHide)
    {
        const float hideSize = 24f;
        // The right edge is taken before anything is drawn, since the cursor moves along the row.
        // The version label then gets whatever width is left between the FPS label and the hide
        // button.
        var right = ImGui.GetCursorPosX() + PanelContentWidth;
        var isClosed = DebugGui.Button("Close", 90f, HeaderHeight);
        ImGui.SameLine();
        DebugGui.Label($"FPS: {fps}", 70f, HeaderHeight);
        ImGui.SameLine();
        DebugGui.Label(version, right - hideSize - DebugGui.Spacing - ImGui.GetCursorPosX(), HeaderHeight);
        ImGui.SameLine(right - hideSize);
        var isHidden = DebugGui.Button("X", DebugMenuStyles.HideButton, hideSize, hideSize);
        // Acted on only after the whole row is drawn.
        if (isClosed) onClose();
        if (isHidden) onHide();
    }

    private void DrawTabs(IReadOnlyList<DebugTabModel> tabs, Action<int> onSelected)
    {
        var selected = state.SelectedTabIndex;
        var clicked = -1;
        DebugMenuStyles.UseFont(DebugMenuStyles.HeaderFontSize);
        for (var i = 0; i < tabs.Count; i++)
        {
            if (i % MaxTabsPerRow != 0) ImGui.SameLine();
            // A row shares the width among its own tabs. With 7 tabs, i = 5 gives a row start of 5
            // / 5 * 5 = 5, so min(5, 7 - 5) = 2 tabs share the second row, while the first has 5.
            var width = DebugGui.ShareOf(Math.Min(MaxTabsPerRow, tabs.Count - i / MaxTabsPerRow * MaxTabsPerRow), PanelContentWidth);
            var isClicked = i == selected
                ? DebugGui.Button(tabs[i].Name, DebugMenuStyles.SelectedTab, width, HeaderHeight)
                : DebugGui.Button(tabs[i].Name, width, HeaderHeight);
            if (isClicked) clicked = i;
        }

        DebugMenuStyles.UseFont();
        // Reported after the loop, so a handler that changes the selection or the tabs does not
        // disturb the row being drawn.
        if (clicked >= 0) onSelected(clicked);
    }

    private void DrawBody(IReadOnlyList<DebugTabModel> tabs, Action<string, bool> onExpandedChanged)
    {
        // The child's id is made outside of the tab's PushID, so all tabs share one scroll
        // position.
        ImGui.BeginChild("Body", new Vector2(PanelContentWidth, 0f), false, ImGuiWindowFlags.AlwaysVerticalScrollbar);
        // The stored offset is requested only when the child appears; otherwise the state just
        // follows ImGui's scrolling.
        if (ImGui.IsWindowAppearing()) ImGui.SetScrollY(state.ScrollPosition.Y);
        state.ScrollPosition = new Vector2(ImGui.GetScrollX(), ImGui.GetScrollY());
        try
        {
            // Returning here still passes through EndChild, which ImGui requires for every
            // BeginChild.
            if (tabs.Count == 0) return;
            // A selected index beyond the last tab shows the last one: 6 with 3 tabs gives 2.
            var tab = tabs[Math.Clamp(state.SelectedTabIndex, 0, tabs.Count - 1)];
            ImGui.PushID(tab.Name);
            for (var i = 0; i < tab.Sections.Count; i++) DrawSection(tab.Sections[i], onExpandedChanged);
            ImGui.PopID();
        }
        finally
        {
            ImGui.EndChild();
        }
    }

    private void DrawSection(DebugSectionModel section, Action<string, bool> onExpandedChanged)
    {
        ImGui.PushID(section.PersistenceKey);
        // A header is as high as its font plus the padding above and below, so a font of 14 gets
        // (26 - 14) / 2 = 6 to reach 26.
        ImGui.PushStyleVar(ImGuiStyleVar.FramePadding, new Vector2(6f, (SectionHeight - ImGui.GetFontSize()) * 0.5f));
        // The model decides the fold in every frame, overriding what ImGui remembers; the header's
        // return value differs from it only when the user has just clicked.
        ImGui.SetNextItemOpen(section.IsExpanded);
        var isExpanded = ImGui.CollapsingHeader(section.Name);
        ImGui.PopStyleVar();
        if (section.IsExpanded)
        {
            for (var i = 0; i < section.Elements.Count; i++)
            {
                // The index keeps elements with equal labels apart in ImGui's ids.
                ImGui.PushID(i);
                _elements.Draw(section.Elements[i]);
                ImGui.PopID();
            }
        }

        ImGui.PopID();
        if (isExpanded == section.IsExpanded) return;
        // Set before the callback, so the fold changes on screen even if saving it fails.
        section.IsExpanded = isExpanded;
        try
        {
            onExpandedChanged(section.PersistenceKey, isExpanded);
        }
        catch (Exception e)
        {
            // Caught here so that a failed save neither stops the sections that follow nor skips
            // the tab's PopID.
            Log.Exception(e, this);
        }
    }
}
