/*
 * Gives the menu camera to the section transitions, opens the main menu, and awaits it before the
 * start-up flow runs on the same shell.
 */
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.Menu.Shell.Startup;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;

namespace Tindervale.Client.Bootstrap;

/// <summary>Opens the main menu, then runs the start-up flow that waits for it.</summary>
public sealed class MenuBootstrap : Component
{
    private const string MainMenuId = "MainMenu";

    /// <summary>
    /// Set by MenuScene when it adds the component.
    /// </summary>
    internal Camera? _menuCamera;

    [Inject]
    private readonly MenuShell _menuShell = null!;

    [Inject]
    private readonly MenuStartupFlowService _menuStartupFlowService = null!;

    protected override void OnStart() => StartAsync().Forget(this);

    private async Task StartAsync()
    {
        // Done before the menu opens; a shell without a transition controller skips it.
        _menuShell.SectionTransitionController?.Initialize(_menuCamera);
        await _menuShell.OpenAsync(MainMenuId, EmptyWindowArgs.Instance);
        await _menuStartupFlowService.RunAsync(_menuShell, DestroyToken);
    }
}
