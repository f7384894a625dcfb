using Tindervale.Client.Debugging.Menu;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Input;
using Tindervale.Gameplay.Debugging;

namespace Tindervale.Client.Debugging;

/// <summary>Sets the log to its level and starts the developer menu with the game.</summary>
public sealed class DebugBootstrapEntryPoint(
    DebugMenuHost debugMenuHost, DebugMenuService debugMenuService, DebugLogSettingsService debugLogSettingsService,
    DebugMenuState debugMenuState, DebugPointerInputBlocker debugPointerInputBlocker) : IStartEntry
{
    public void Start() =>
        debugMenuHost.Initialize(debugMenuService, debugLogSettingsService, debugMenuState, debugPointerInputBlocker);
}
