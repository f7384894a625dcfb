using Tindervale.Client.Presentation.Backpack.Dragging;
using Tindervale.Client.Run;
using Tindervale.Client.Run.Loop;
using Tindervale.Engine.Core;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Bootstrap;

/// <summary>Starts the first run of the gameplay scene and ticks it every frame.</summary>
public sealed class GameplayEntryPoint(
    BackpackShopDragController backpackShopDragController, GameplayRuntimeController runtimeController, GameplayLoopController loopController,
    GameplayLoopSettings loopSettings, RewardRuntimeValidationService rewardRuntimeValidationService) : IStartEntry, ITickEntry, IDisposable
{
    private bool _isDisposed;

    public void Start()
    {
        Machine.Device.KeepAwake = true;
        rewardRuntimeValidationService.ValidateAtStartup();
        if (loopSettings.autoStartOnSceneLoad) loopController.InitializeLoop();
    }

    public void Tick()
    {
        if (_isDisposed) return;

        // In this order a weapon dropped this frame already fights, and the loop sees the outcome.
        backpackShopDragController.Tick();
        runtimeController.Tick(runtimeController.ResolveRuntimeTickDeltaTime(Time.Delta));
        loopController.Tick();
    }

    public void Dispose()
    {
        if (_isDisposed) return;
        _isDisposed = true;
        loopController.Dispose();
        runtimeController.Dispose();
    }
}
