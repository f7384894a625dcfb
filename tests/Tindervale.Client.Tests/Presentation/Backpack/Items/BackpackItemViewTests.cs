/*
 * Drives single item views through a stage and reads back what the player would see: the aim
 * angle, the stun layer's animator state, sorting, shader values and child parts. A test places a
 * weapon and renders it, changes its runtime, hands that to SyncWeaponRuntime or calls a play
 * method directly, and then looks. Time passes only as the host steps, so effects that need frames
 * are checked after a set number of them. Look and animator are looked up again at each check,
 * because a render may swap the art beneath the same view.
 */
using System.Numerics;
using Tindervale.Client.Presentation.Backpack.Items;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core.Weapons;
using Xunit;

namespace Tindervale.Client.Tests.Presentation.Backpack.Items;

public sealed class BackpackItemViewTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each test case, so every theory row gets a fresh stage and
    /// no aim or animation carries over.
    /// </summary>
    private readonly BackpackStage _stage = new();

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// Angles are in turns: 0 points down, 0.25 left, 0.5 up, 0.75 right. The row (0.05, 3) would
    /// be about 0.5027 by plain geometry, yet 0.5 is expected, since close to the vertical the aim
    /// does not follow the target exactly.
    /// </summary>
    [Theory]
    [InlineData(0f, -3f, 0f)]
    [InlineData(-3f, 0f, 0.25f)]
    [InlineData(0f, 3f, 0.5f)]
    [InlineData(0.05f, 3f, 0.5f)]
    [InlineData(3f, 0f, 0.75f)]
    public void The_aim_counts_clockwise_from_below(float x, float y, float expected)
    {
        var view = Place("Marine", 1);
        Assert.True(view.TrySetAimAngle(view.GetProjectileSpawnWorldPosition() + new Vector3(x, y, 0f)));
        Assert.Equal(expected, AngleOf(view), 0.0001f);
        // A target 0.005 units from the muzzle gives no usable direction: the call returns false
        // and the last angle stays.
        Assert.False(view.TrySetAimAngle(view.GetProjectileSpawnWorldPosition() + new Vector3(0.005f, 0f, 0f)));
        Assert.Equal(expected, AngleOf(view), 0.0001f);
    }

    /// <summary>
    /// In a narrow band around 0.5 the aim stops at the edge of the side it came from: asked for
    /// 0.51, it ends at 0.48 when coming from 0.3 and at 0.52 from 0.7. From exactly 0.5 it stays
    /// there. 0.55 lies outside the band and is taken as asked, even across the vertical.
    /// </summary>
    [Theory]
    [InlineData(0.3f, 0.51f, 0.48f)]
    [InlineData(0.7f, 0.51f, 0.52f)]
    [InlineData(0.5f, 0.51f, 0.5f)]
    [InlineData(0.3f, 0.55f, 0.55f)]
    public void Near_the_vertical_the_aim_keeps_its_side(float before, float asked, float expected)
    {
        var view = Place("Marine", 1);
        Aim(before);
        Aim(asked);
        Assert.Equal(expected, AngleOf(view), 0.0001f);

        void Aim(float angle)
        {
            // Turns an angle back into a direction by the same convention: 0.25 gives (-1, 0),
            // which is left. Five units of length keep the target well clear of the distance that
            // is refused.
            var (sin, cos) = MathF.SinCos(angle * MathF.Tau);
            view.TrySetAimAngle(view.GetProjectileSpawnWorldPosition() + new Vector3(-sin, -cos, 0f) * 5f);
        }
    }

    [Fact]
    public void A_stunned_fighter_sleeps_until_combat_wakes_it()
    {
        var view = Place("Marine", 1);
        var runtime = _stage.RuntimeOf(view.RuntimeId);
        // Lets the animator settle, so that the empty state seen next is its resting state and not
        // a passing one.
        Sync(20);
        Assert.Equal("Tower_EmptyState", StunState());
        runtime.IsStunned = true;
        Sync(2);
        Assert.Equal("Tower_BarelSpawn", StunState());
        // The spawn state has to run out by itself; nothing but time leads from it to the idle
        // state.
        Sync(30);
        Assert.Equal("Tower_BarelIdle", StunState());
        runtime.IsStunned = false;
        Sync(2);
        Assert.Equal("Tower_EmptyState", StunState());

        // A boss' hit shows at once, and the end of a battle ends it.
        view.PlayStunActivatedReaction();
        // No frame is stepped between these calls and the checks, so both must switch the state
        // themselves and not wait for a sync.
        Assert.Equal("Tower_BarelSpawn", StunState());
        view.ForceClearStunPresentation();
        Assert.Equal("Tower_EmptyState", StunState());

        string StunState() => AnimatorOf(view).CurrentState(AnimatorOf(view).LayerIndex("BarelState"))!.Name;

        void Sync(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                // Syncs before each step, so the view is told of the stun anew every frame and
                // must not restart its animation for that.
                view.SyncWeaponRuntime(runtime);
                _stage.Host.Step();
            }
        }
    }

    [Fact]
    public void A_merged_fighter_grows_and_a_dropped_one_is_squashed()
    {
        var view = Place("TheBoy", 2);
        view.PlayPlacementSpawnAnimation(isMergeSpawn: true);
        _stage.Host.Step(12);
        // Started again 12 frames into the first run: one frame later the look must be small
        // again, not carry on from where it was.
        view.PlayPlacementSpawnAnimation(isMergeSpawn: true);
        _stage.Host.Step();
        Assert.True(LookOf(view).LocalScale is { X: < 0.7f, Y: < 0.7f });
        // Gives the growing time to end, so that the squash measured below (wider than 1.1, lower
        // than 0.9) comes from the drop alone.
        _stage.Host.Step(30);
        view.PlayPlacementSpawnAnimation(isMergeSpawn: false);
        _stage.Host.Step();
        Assert.True(LookOf(view).LocalScale is { X: > 1.1f, Y: < 0.9f });
    }

    [Fact]
    public void An_ability_lifts_the_fighter_above_all_others()
    {
        var view = Place("Marine", 4);
        var runtime = _stage.RuntimeOf(view.RuntimeId);
        runtime.ActiveAbility.Kind = WeaponActiveAbilityKind.Custom;
        runtime.ActiveAbility.State.IsActive = true;
        view.SyncWeaponRuntime(runtime);
        // While the ability runs, the fighter is sorted on the drag layer and its animator ignores
        // the time scale.
        Assert.Equal((SortingPlace.DragLayer, true), State());

        // Drawn anew in the middle of it, it comes back in the next frame.
        _stage.Render();
        view.SyncWeaponRuntime(runtime);
        Assert.Equal((SortingPlace.DragLayer, true), State());
        runtime.ActiveAbility.State.IsActive = false;
        // Two sources can hold the lift, the runtime's ability and this flag. The ability is over
        // here, so the sync must not put the fighter down while the flag stands; clearing the flag
        // then does so without another sync.
        view.SetExternalAbilityPresentationState(true);
        view.SyncWeaponRuntime(runtime);
        Assert.Equal((SortingPlace.DragLayer, true), State());
        view.SetExternalAbilityPresentationState(false);
        Assert.Equal((SortingPlace.TowerLayer, false), State());

        (string Layer, bool IsUnscaled) State() => (LookOf(view).Object.Get<SortingGroup>()!.LayerName, AnimatorOf(view).Unscaled);
    }

    [Fact]
    public void A_burst_weapon_fills_with_light_while_it_reloads()
    {
        var view = Place("Marine", 1);
        var runtime = _stage.RuntimeOf(view.RuntimeId);
        (runtime.AttackPatternType, runtime.IsInBurstCooldown) = (WeaponAttackPatternType.Burst, true);
        (runtime.BurstCooldownRemaining, runtime.BurstCooldownDuration) = (3f, 4f);
        view.SyncWeaponRuntime(runtime);
        // With 3 of 4 seconds left, 1 - 3/4 = 0.25 of the reload is done, and both fill and light
        // show that share. Outside the reload the fill is 1 and the light 0.
        Assert.Equal((0.25f, 0.25f), Light());
        runtime.IsInBurstCooldown = false;
        view.SyncWeaponRuntime(runtime);
        Assert.Equal((1f, 0f), Light());

        // The second shot falls into the fading light of the first and must start again at 0.8,
        // neither adding to the rest nor being ignored.
        for (var shot = 0; shot < 2; shot++)
        {
            view.PlayFireFlash(0.1f);
            Assert.Equal((1f, 0.8f), Light());
            _stage.Host.Step(4);
            Assert.InRange(Light().Flash, 0.2f, 0.7f);
        }

        _stage.Host.Step(8);
        Assert.Equal((1f, 0f), Light());

        (float Fill, float Flash) Light()
        {
            // The values are read from the renderer's own property block, since they are set per
            // sprite and not on a shared material.
            var block = new PropertyBlock();
            LookOf(view).Object.Get<SpriteRenderer>()!.GetProperties(block);
            return (block.GetFloat(Material.Id("_FlashFill")), block.GetFloat(Material.Id("_HitFlash")));
        }
    }

    [Theory]
    [InlineData("Electrician", 2, "eyes-glow")]
    [InlineData("Electrician", 4, "eyes-glow")]
    [InlineData("TheBoy", 3, "green-stone")]
    [InlineData("Iceman", 4, "snow")]
    [InlineData("Mine", 1, "shine")]
    [InlineData("Lumberjack", 2, "eyes-glow")]
    [InlineData("SpeedFlag", 3, "lightning")]
    [InlineData("DamageFlag", 4, "shine")]
    [InlineData("Engineer", 1, "aura")]
    public void Mastery_shows_at_every_tier_and_outlasts_a_new_look(string weaponId, int tier, string part)
    {
        var view = Place(weaponId, tier);
        var runtime = _stage.RuntimeOf(view.RuntimeId);
        view.SyncWeaponRuntime(runtime);
        Assert.False(IsShown());
        runtime.MetaLevel = 5;
        // All bonuses are set at once, so that one body serves every row. The test therefore does
        // not tell which bonus lights which part.
        runtime.MasteryBonuses.stunOnHitChance = 0.1f;
        runtime.MasteryBonuses.poisonChargesOnHit = 1;
        runtime.MasteryBonuses.targetSlowDamageBonusEnabled = true;
        runtime.MasteryBonuses.cashierWalletThresholdAdjacentCritChanceActive = true;
        runtime.MasteryBonuses.multiShotProjectileCountOverride = 2;
        runtime.MasteryBonuses.adjacentElectrifiedOnHitActive = true;
        runtime.MasteryBonuses.singleTargetBannerMultiplierActive = true;
        view.SyncWeaponRuntime(runtime);
        Assert.True(IsShown());
        // 5 - tier never equals the tier (1 becomes 4, 2 becomes 3), so the next render has to
        // show other art, on which the part must be lit again without a new sync.
        _stage.Items.SetVisualLevelOverride(view.RuntimeId, 5 - tier);
        _stage.Render();
        Assert.True(IsShown());
        // Without a runtime there is no mastery to show, so null must switch the part off.
        view.SyncWeaponRuntime(null);
        Assert.False(IsShown());

        bool IsShown() => LookOf(view).Object.Descendant(part)!.ActiveInHierarchy;
    }

    [Fact]
    public void Snow_bursts_last_from_the_latest_one_on_also_while_the_game_is_paused()
    {
        var view = Place("Iceman", 1);
        Assert.False(Place("TheBoy", 1, 3).TryPlayIcemanMasterySnowBurst());
        Engine.Core.Time.Scale = 0f;
        Assert.True(view.TryPlayIcemanMasterySnowBurst());
        _stage.Host.Step(60);
        // The second burst starts 60 frames after the first. The next check comes 140 frames after
        // the first but 80 after the second, the last one 100 after the second: the snow is still
        // there, then gone, so its end counts from the second. The steps pass with a time scale of
        // 0, which must not hold it up.
        view.TryPlayIcemanMasterySnowBurst();
        _stage.Host.Step(80);
        Assert.True(Snow().ActiveSelf);
        _stage.Host.Step(20);
        Assert.False(Snow().ActiveSelf);

        SceneObject Snow() => LookOf(view).Object.Descendant("snow")!;
    }

    [Fact]
    public void The_same_look_is_built_once_whatever_tier_is_asked_for()
    {
        var view = Place("TheBoy", 7);
        var look = LookOf(view);
        // Tier 7 is shown with the art of tier 4. The view must compare the tier it shows and not
        // the one asked for, or it would build the same look again at each render.
        Assert.Equal("fighters/TheBoy-4", look.Name);
        _stage.Render();
        Assert.Same(look, LookOf(view));
    }

    private static Animator AnimatorOf(BackpackItemView view) => view.Object.Find<Animator>()!;

    /// <summary>The art of the tier that is shown.</summary>
    private static Transform LookOf(BackpackItemView view) => AnimatorOf(view).Transform;

    private static float AngleOf(BackpackItemView view) => AnimatorOf(view).Controller!.Values.Float("Angle");

    private BackpackItemView Place(string weaponId, int tier, int x = 1)
    {
        var id = _stage.Place(weaponId, tier, x, 1);
        // Views are made from the placements at a render, so there is none to return before it.
        _stage.Render();
        return _stage.ViewOf(id);
    }
}
