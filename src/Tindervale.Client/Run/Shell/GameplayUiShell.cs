/*
 * Builds the frame for the windows over a run and keeps the shared dimmer in step with the top
 * modal popup. Window events and dimmer clicks arrive through the overrides. RefreshDimmer then
 * decides, from TopPopup and the local dimmers inside that window, whether the shared dimmer rests
 * or stands below the popup. InitializeRuntime needs the scene's scope to build the window
 * runtime.
 */
using Autofac;
using Tindervale.Client.Hud;
using Tindervale.Client.Tutorials.Battle;
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Run.Shell;

/// <summary>The frame of the windows over a run. The views of the battle stand on the same object.</summary>
public sealed class GameplayUiShell : WindowShell
{
    public static readonly Template<GameplayUiShell> Template =
        new("GameplayUiShell", () => Build(ScreenRegistry.LoadGameplay()).Object);

    public static RectTransform Build(ScreenRegistry registry) =>
        Element("GameplayUiShell").Fill().WithHud().WithTutorials().Holds(Layers(out var roots)).With<GameplayUiShell>(shell =>
        {
            (shell.screenRegistry, shell.layerRoots) = (registry, roots);
            Dimmer(out shell.dimmerController).PutBelow(roots.popupRoot);
        });

    /// <summary>
    /// Looked up at first use and then kept. A null result is not kept, so the lookup repeats until
    /// the view is there.
    /// </summary>
    public GameplayLoopHudView? HudView => field ??= Object.Get<GameplayLoopHudView>();

    public GameplayTutorialHudView? TutorialView => field ??= Object.Get<GameplayTutorialHudView>();

    /// <summary>Builds the window runtime from the scene's scope; later calls do nothing.</summary>
    public void InitializeRuntime(ILifetimeScope resolver)
    {
        ArgumentNullException.ThrowIfNull(resolver);
        // The dimmer is put to rest only when this call built the runtime, so a repeated call does
        // not disturb one in use.
        if (TryBuildRuntime(resolver)) RestDimmer();
    }

    protected override void HandleWindowOpened(object? sender, WindowStateChangedEventArgs e)
    {
        foreach (var dimmer in LocalDimmersOf(e.Instance))
        {
            if (dimmer.use == LocalDimmerUse.Replaced) dimmer.HideLocalLayer();
        }

        RefreshDimmerNowAndAtEndOfFrame();
        base.HandleWindowOpened(sender, e);
    }

    protected override void HandleWindowClosed(object? sender, WindowStateChangedEventArgs e)
    {
        RefreshDimmerNowAndAtEndOfFrame();
        base.HandleWindowClosed(sender, e);
    }

    protected override void HandleDimmerClicked()
    {
        if (TopPopup is not { IsActiveModal: true } popup) return;
        // The popup's own dimmers get the click first, and the first to handle it ends the search.
        // Only an unhandled click can close the popup, and only if its config allows that.
        foreach (var dimmer in LocalDimmersOf(popup))
        {
            if (dimmer.TryInvokeLegacyClick()) return;
        }

        if (popup.Config.DimmerClickClose) CloseTopPopupByPlayer();
    }

    private static List<WindowLocalDimmer> LocalDimmersOf(ScreenInstance instance)
    {
        // Inactive objects are searched too, so a hidden local dimmer is still found. An instance
        // without a window object gives an empty list.
        var dimmers = new List<WindowLocalDimmer>();
        instance.WindowObject?.FindAll(dimmers, inactive: true);
        return dimmers;
    }

    private void RefreshDimmer()
    {
        var popup = TopPopup is { IsActiveModal: true } modal ? modal : null;
        var own = popup is null ? [] : LocalDimmersOf(popup);
        // A dimmer marked Alone keeps the shared one at rest. Otherwise the flag passed on is true
        // if a click would have an effect in HandleDimmerClicked: closing the popup or reaching a
        // legacy handler.
        if (popup is null || own.Exists(dimmer => dimmer.use == LocalDimmerUse.Alone)) RestDimmer();
        else ShowDimmerBelow(popup, popup.Config.DimmerClickClose || own.Exists(dimmer => dimmer.HasLegacyClick));
    }

    private void RefreshDimmerNowAndAtEndOfFrame()
    {
        RefreshDimmer();
        RefreshDimmerAtEndOfFrameAsync().Forget(this);
    }

    /// <summary>Refreshes the dimmer again at the end of the frame, when the window has its final state and place.</summary>
    private async Task RefreshDimmerAtEndOfFrameAsync()
    {
        // The wait is tied to DestroyToken, and a true result skips the refresh, so a destroyed
        // shell is left alone.
        if (!await Frames.EndOfFrame(DestroyToken).Quietly()) RefreshDimmer();
    }
}
