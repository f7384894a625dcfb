/*
 * Starts the whole game headless from a fixed save and brings it to the gameplay scene with no run
 * going. The constructor changes the settings as the scene loads, takes the runtime and board
 * controllers from the game and packs the backpack. Tests then act with Buy and Fight or step the
 * game themselves. Disposing the stage takes the game down with it.
 */
using System.Numerics;
using Tindervale.Client.Bootstrap;
using Tindervale.Client.Core;
using Tindervale.Client.Hud;
using Tindervale.Client.Presentation.Backpack.Dragging;
using Tindervale.Client.Run;
using Tindervale.Client.Run.Shell;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Core;
using Xunit;

namespace Tindervale.Client.Tests.Run;

/// <summary>The real game in its gameplay scene, with a run that only the test packs and starts.</summary>
internal sealed class RunStage : IDisposable
{
    public RunStage(params ReadOnlySpan<(string WeaponId, int Tier, int X, int Y)> weapons) : this(static _ => { }, weapons)
    {
    }

    public RunStage(Action<GameplayRuntimeSettings> configure, params ReadOnlySpan<(string WeaponId, int Tier, int X, int Y)> weapons)
    {
        // The index counts from 0, so 4 means level 5.
        Game = new HeadlessHost(new TindervaleGame(), ("save.json", """{ "Progress": { "CurrentLevelIndex": 4 } }"""));
        // Attached before the scene is loaded, since the settings have to change before a run
        // could start by itself. The caller's configure comes after the delays are set to 0, so it
        // can choose others.
        Scenes.SceneLoaded += scene =>
        {
            var bootstrap = scene.Find<GameplayBootstrap>()!;
            bootstrap.loopSettings.autoStartOnSceneLoad = false;
            var settings = bootstrap.runtimeSettings;
            (settings.prepareWaveDelay, settings.prepareBossDelay, settings.waveStartAttackDelay) = (0f, 0f, 0f);
            configure(settings);
        };
        Game.RunUntil(static () => Scenes.Active.Name == SceneNames.Gameplay, 2);
        Host = Game.Resolve<GameplayRuntimeController>();
        Board = Game.Resolve<BackpackShopDragController>();
        Host.InitializeRuntime();
        Pack(weapons);
    }

    public HeadlessHost Game { get; }

    public GameplayRuntimeController Host { get; }

    public BackpackShopDragController Board { get; }

    public GameplayLoopHudView Hud => Game.Resolve<GameplayUiShell>().HudView!;

    public BattleController Battle => Host.Controller!;

    public IReadOnlyList<WeaponRuntime> Weapons => Host.WeaponRuntimeService!.Runtimes;

    public WeaponRuntime Weapon(string weaponId) => Weapons.First(weapon => weapon.WeaponId == weaponId);

    /// <summary>The weapons get ids such as "TheBoy-0-0", by kind and cell.</summary>
    public void Pack(params ReadOnlySpan<(string WeaponId, int Tier, int X, int Y)> weapons)
    {
        // Without a weapon database nothing is packed. Otherwise a new backpack replaces the old
        // one, and a weapon that does not fit fails the test.
        if (Host.WeaponDatabase is not { } database) return;
        var backpack = new BackpackService(Host.Settings.backpackSize);
        foreach (var (weaponId, tier, x, y) in weapons)
        {
            var item = database.FindWeaponDefinition(weaponId)!.CreateBackpackItem(tier, $"{weaponId}-{x}-{y}");
            Assert.True(backpack.TryPlace(item, new GridCoord(x, y), out _));
        }

        Board.Initialize(backpack, null);
    }

    /// <summary>Drags an offer to a cell.</summary>
    public void Buy(int index, int x, int y)
    {
        Game.Step(30);
        var card = Hud.ShopView.TryGetItemView(index)!.visualRoot!;
        // Cells are one unit wide, so the half leads to the middle: cell (2, 1) is aimed at 2.5
        // and 1.5 from the origin.
        var cell = Board.BackpackGridView.OriginWorldPosition + new Vector3(x + 0.5f, y + 0.5f, 0f);
        Game.Drag(Seen(new Vector3(card.ToWorld(card.Rect.Center), 0f)), Seen(cell), 0.3);

        // The var pattern matches whatever comes; it only names the result so that its depth can
        // be dropped.
        Vector2 Seen(Vector3 place) => Host.WorldCamera!.ToScreen(place) is var seen ? new Vector2(seen.X, seen.Y) : default;
    }

    /// <summary>Starts the wave and waits for the first enemy.</summary>
    public void Fight()
    {
        Host.StartBattle();
        Game.RunUntil(() => Battle.RunState.AliveEnemies.Count > 0, 5);
    }

    public void Dispose() => Game.Dispose();
}
