/*
 * Keeps a battle going without a player. Register gives the scope its own progress, board and HUD,
 * and Start begins a run if the settings ask for it. Tick advances the board and the runtime, then
 * looks at the battle's state: preparation leads to a fight after one pause, and a win or loss
 * leads to BeginRun after a longer one. BeginRun packs the backpack afresh and returns to
 * preparation, which closes the circle.
 */
using Autofac;
using Tindervale.Client.Backpack.Dragging;
using Tindervale.Client.Run;
using Tindervale.Client.Run.Shell;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Backpack;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Configs;
using Tindervale.Gameplay.Input;
using Tindervale.Gameplay.Player;
using Tindervale.Gameplay.Timing;

namespace Tindervale.Client.Showcase;

/// <summary>
/// A battle that plays by itself and begins anew when it is over. The game shows it until its own screens lead to the battles.
/// </summary>
public sealed class ShowcaseBattle(
    BackpackShopDragController board, ShowcaseHud hud, GameplayUiShell shell, GameplayRuntimeController runtimeController, GameplayLoopSettings loopSettings, TimeManager timeManager)
    : IStartEntry, ITickEntry, IDisposable
{
    private const int LevelIndex = 4;

    /// <summary>The packed backpack is far stronger than one that a player has by then.</summary>
    private const float EnemyHpMultiplier = 16f;

    private const float PauseBetweenWaves = 1.5f;
    private const float PauseAtTheEnd = 3f;

    /// <summary>
    /// Seconds waited so far, shared by both pauses. HasWaited clears it when a pause ends, so the
    /// next one starts from zero.
    /// </summary>
    private float _pause;

    public static void Register(ScopeBuilder builder)
    {
        // A level of its own, whatever the player has reached.
        var progress = new ProjectSaveState { CurrentLevelIndex = LevelIndex };
        progress.SetAdaptiveDifficultyState(EnemyHpMultiplier, 0, 0, 0);
        builder.Services.RegisterInstance(progress);
        builder.Services.RegisterType<DebugPointerInputBlocker>().SingleInstance();
        builder.Services.Register(static c => c.Resolve<GameplayUiShell>().HudView!.ShopView).ExternallyOwned();
        builder.Services.RegisterType<BackpackShopDragController>().SingleInstance();
        // The scene is searched when the HUD is first resolved, so a ShowcaseHud must exist by
        // then. Both service types give the same object, and the container does not dispose it.
        builder.Services.Register(static _ => Scenes.FindFirst<ShowcaseHud>()!).AsSelf().As<IBattleHud>().SingleInstance().ExternallyOwned();
        builder.EntryPoint<ShowcaseBattle>();
    }

    public void Start()
    {
        shell.HudView!.SetOstrelGamesBattleUiVisible(false);
        if (loopSettings.autoStartOnSceneLoad) BeginRun();
    }

    public void Tick()
    {
        board.Tick();
        runtimeController.Tick(runtimeController.ResolveRuntimeTickDeltaTime(Time.Delta));
        // The board and the runtime have already ticked at this point; without automatic start or
        // a controller only the showcase's own steps are skipped.
        if (!loopSettings.autoStartOnSceneLoad || runtimeController.Controller is not { } battle) return;
        hud.ShowWave(LevelIndex + 1, battle.RunState.CurrentWave, battle.RunState.MaxWave);
        switch (battle.State)
        {
            // The state is matched before HasWaited is called, so time adds up only while the
            // battle is in that state.
            case BattleState.Prep when HasWaited(PauseBetweenWaves):
                runtimeController.SetPrepPhase(false);
                timeManager.ApplyBattleTimeScale();
                runtimeController.StartBattle();
                break;
            case BattleState.Win or BattleState.Lose when HasWaited(PauseAtTheEnd):
                BeginRun();
                break;
        }
    }

    public void Dispose() => runtimeController.Dispose();

    private void BeginRun()
    {
        timeManager.Initialize();
        runtimeController.InitializeRuntime();
        // Without a controller or weapon database there is nothing to pack or prepare, so the
        // board is left as it was.
        if (runtimeController is not { Controller: not null, WeaponDatabase: { } weapons }) return;
        board.Initialize(ShowcasePacking.Pack(runtimeController.Settings.backpackSize, weapons), null);
        board.SetInteractionEnabled(false);
        runtimeController.SetPrepPhase(true);
        runtimeController.SetBackpackHpBarVisible(true);
    }

    /// <summary>
    /// Adds this frame's time and answers true once when the sum reaches the limit. With frames of
    /// 0.5 seconds, a pause of 1.5 ends on the third call. It must be called at most once a frame,
    /// or the pause runs short.
    /// </summary>
    private bool HasWaited(float seconds)
    {
        _pause += Time.Delta;
        if (_pause < seconds) return false;
        _pause = 0f;
        return true;
    }
}
