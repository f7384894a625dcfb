using Tindervale.Client.Backpack.Dragging;
using Tindervale.Client.Run;
using Tindervale.Client.Run.Loop;
using Tindervale.Engine.Core;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Configs;
using Tindervale.Gameplay.Rewards;

namespace Tindervale.Client.Bootstrap;

/// <summary>Begins the first run of the gameplay scene, and moves all of it frame by frame.</summary>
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

        // What falls from the player's hand in a frame fights in it; the loop sees what came of it.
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
