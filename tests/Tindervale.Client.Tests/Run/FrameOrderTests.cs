/*
 * Pins down the order of work inside one frame, first for the whole game and then for a
 * BattlefieldViews ticked by hand. Each test makes several things fall due within one long frame
 * and lets their callbacks write names into _order, which is compared with the expected list.
 * Labels write nothing there themselves, so CountLabels looks for them in the scene.
 */
using System.Numerics;
using Autofac;
using Tindervale.Client.Bootstrap;
using Tindervale.Client.Presentation;
using Tindervale.Client.Presentation.Tooltips;
using Tindervale.Client.Run;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Projectiles;
using Tindervale.Gameplay.Services.Audio;
using Xunit;

namespace Tindervale.Client.Tests.Run;

/// <summary>What happens in a frame happens in one order, upon which rules and views rely.</summary>
public sealed class FrameOrderTests
{
    private const float LongFrame = 0.1f;

    private readonly List<string> _order = [];

    /// <summary>
    /// Looked up in the active scene on each use, so a RunStage must exist before this is read or
    /// changed.
    /// </summary>
    private static GameplayPresentationSettings Settings => Scenes.Active.Find<GameplayBootstrap>()!.presentationSettings;

    [Fact]
    public void Stuns_end_before_the_battle_moves_and_combat_follows()
    {
        using var stage = new RunStage(("TheBoy", 1, 1, 0), ("DamageFlag", 1, 0, 0), ("SpeedFlag", 1, 2, 0), ("Molotov", 1, 5, 3));
        var weapons = stage.Host.WeaponRuntimeService!;
        HurryLabels();
        stage.Game.Step(60);
        // Half a long frame makes both stuns run out inside the one step below. The listeners are
        // added only afterwards, so the loss of the bonus is not noted, just its return.
        weapons.ApplyStun(stage.Weapon("DamageFlag"), LongFrame / 2f);
        weapons.ApplyStun(stage.Weapon("SpeedFlag"), LongFrame / 2f);
        Assert.Equal(0, CountLabels());
        weapons.OnDamageFlagAuraDamageBonusChanged += (_, _) => _order.Add("stuns");
        stage.Battle.OnBattleStateChanged += state => _order.Add(state.ToString());
        stage.Host.SpawnedWorldEffectService!.OnEffectExpiredByLifetime += _ => _order.Add("combat");

        stage.Host.StartBattle();
        stage.Host.SpawnedWorldEffectService.Spawn(stage.Weapon("Molotov"), Vector3.Zero);
        // With 0.05 left, the effect expires in the same step that ends the stuns.
        stage.Host.SpawnedWorldEffectService.Runtimes[0].RemainingLifetime = LongFrame / 2f;
        stage.Game.Step(1, LongFrame);
        Assert.Equal([nameof(BattleState.PrepareWave), "stuns", nameof(BattleState.Battle), "combat"], _order);

        // The facts of the frame brought the first label; the views' own step, which comes after them, the second.
        Assert.Equal(2, CountLabels());
    }

    [Fact]
    public void Labels_come_before_projectiles_rewards_and_the_pool()
    {
        using var stage = new RunStage(("TheBoy", 1, 0, 0));
        HurryLabels();
        var views = new BattlefieldViews(
            stage.Board, Settings, null, stage.Game.Resolve<IAudioService>(), 0.1f, stage.Game.Resolve<ILifetimeScope>());
        views.Projectiles.Initialize(new ProjectileService(new CombatSubTickScheduler()));
        stage.Game.Step(60);
        stage.Game.Step(1, LongFrame);
        var labels = 0;
        SceneObject? old = null;
        // The returned object tells which part is at work: old comes back when its delayed release
        // falls due, and anything else is taken for the finished chain flight. If there are more
        // labels by then than before the tick, the labels went first.
        views.Pool.Returned += instance =>
        {
            if (instance != old) _order.Add(CountLabels() > labels ? "labels, projectiles" : "projectiles");
            else _order.Add("pool");
        };
        views.RewardFlights.StartBatch(new RewardFlightBatchRequest
        {
            ProjectilePrefab = stage.Host.Settings.storedItemSellCoinProjectilePrefab, DelayMin = 0f, DelayMax = 0f, HomingDuration = 100f,
            TargetWorldPointProvider = () =>
            {
                _order.Add("rewards");
                return Vector3.Zero;
            },
        });
        // These ticks get the coin under way, and its homing time of 100 keeps it asking for a
        // target in the measured frame.
        for (var i = 0; i < 5; i++) views.RewardFlights.Tick(LongFrame);

        views.Projectiles.SpawnChainFlightVfx("Electrician", [Vector3.Zero, Vector3.Zero]);
        // The flight may end in any of up to 20 rounds. Each round clears _order and sets up
        // labels and old anew, so the last one holds a single complete frame.
        for (var i = 0; i < 20 && !_order.Exists(static step => step.Contains("projectiles")); i++)
        {
            _order.Clear();
            views.Bridge.HandleUniqueWeaponDamageBonusChanged(stage.Weapons[0].RuntimeId, 0f, 0.1f, true);
            views.Bridge.HandleUniqueWeaponDamageBonusChanged(stage.Weapons[0].RuntimeId, 0f, 0.1f, true);
            labels = CountLabels();
            old = views.Pool.Get(Settings.attributeChanges.prefab, null);
            views.Pool.ReleaseAfter(old, LongFrame / 2f);
            views.Tick(LongFrame);
        }

        Assert.Equal(["labels, projectiles", "rewards", "pool"], _order);
        views.Clear();
        views.Pool.Dispose();
    }

    /// <summary>So that a fighter's next label is due within one long frame.</summary>
    private static void HurryLabels() => (Settings.attributeChanges.riseDuration, Settings.attributeChanges.delayBetweenViewStarts) = (0.45f, 0.1f);

    private static int CountLabels()
    {
        var labels = new List<AttributeChangeView>();
        // Only active labels count, so one that is switched off no longer adds to the number.
        Settings.roots.damageTooltipsRoot!.Object.FindAll(labels, inactive: false);
        return labels.Count;
    }
}
