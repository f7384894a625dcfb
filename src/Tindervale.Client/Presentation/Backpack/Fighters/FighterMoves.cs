/*
 * Turns the time of each clip into poses for a FighterRig and into events for the relay. The
 * constructor shapes the curves of a shot from the fire delay; Build then makes a new controller
 * for each rig it is given, with the same curves. The layers Shot, Body and BarelState leave their
 * state in the rig, and Life comes last and calls Apply, which puts it on the drawing, so a shot
 * and a jump can overlap. Curves are keyed by the share of a clip from 0 to 1, events by seconds.
 */
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;

namespace Tindervale.Client.Presentation.Backpack.Fighters;

/// <summary>
/// The animations of one kind of fighter. Shots, the whole body and the stun run in layers of their own; the last layer
/// breathes and shows what the others have set.
/// </summary>
internal sealed class FighterMoves
{
    private const float BreathSeconds = 1.6f;
    /// <summary>
    /// A quarter turn clockwise from straight down, which the rig reads as level and not turned
    /// round: its aim is (0.25 - 0.25) × 360 = 0.
    /// </summary>
    private const float LeftAngle = 0.25f;

    private const float ShotRecoverySeconds = 0.24f;
    private const float AbilitySeconds = 0.85f;
    /// <summary>
    /// 0.34 / 0.85 = 0.4 of the clip, the moment at which s_abilityRaise has the arm highest, at 60
    /// degrees. If either changes, the other has to follow to stay in step.
    /// </summary>
    private const float AbilityReleaseSeconds = 0.34f;
    private const float AbilityFinishSeconds = 0.7f;
    private const float DropSeconds = 0.25f;
    private const float MergeSeconds = 0.32f;
    private const float FallAsleepSeconds = 0.35f;

    /// <summary>
    /// Runs together with the hop: down to 0.12 before the fighter leaves the ground at 0.24,
    /// stretched in the air by negative values, and down again at 0.68, just after the landing at
    /// 0.64.
    /// </summary>
    private static readonly Curve s_abilityCrouch =
        new((0f, 0f), (0.2f, 0.12f), (0.36f, -0.1f), (0.58f, -0.04f), (0.68f, 0.1f), (0.85f, -0.02f), (1f, 0f));

    private static readonly Curve s_abilityHop = new((0.24f, 0f), (0.45f, 0.2f), (0.64f, 0f));
    private static readonly Curve s_abilityRaise = new((0f, 0f), (0.2f, -25f), (0.4f, 60f), (0.62f, 45f), (0.85f, 0f));
    private static readonly Curve s_dropSquash = new((0f, 0.12f), (0.4f, -0.05f), (0.75f, 0.02f), (1f, 0f));
    private static readonly Curve s_mergeGrowth = new((0f, -0.4f), (0.55f, 0.15f), (1f, 0f));
    private static readonly Curve s_mergeFlash = new(Ease.Linear, (0f, 1f), (0.25f, 1f), (0.8f, 0f));

    private readonly float _fireSeconds;
    private readonly float _shotSeconds;
    private readonly bool _isAbilityEndedByEffect;
    private readonly Curve _recoil;
    private readonly Curve _lean;
    private readonly Curve _swing;
    private readonly Curve _flash;

    /// <param name="fireSeconds">From the start of a shot to the moment at which the projectile leaves.</param>
    /// <param name="isThrower">Whether the fighter swings an arm instead of firing a gun.</param>
    /// <param name="isAbilityEndedByEffect">The ability goes on after the animation and ends by itself.</param>
    public FighterMoves(float fireSeconds, bool isThrower, bool isAbilityEndedByEffect)
    {
        _fireSeconds = fireSeconds;
        _isAbilityEndedByEffect = isAbilityEndedByEffect;
        // Set before the curves, since At divides by it. With a fire delay of 0.16 the clip lasts
        // 0.4 seconds and At(0.04) is 0.2 / 0.4 = 0.5; moments before the start of the clip are
        // held at 0.
        _shotSeconds = fireSeconds + ShotRecoverySeconds;
        _recoil = isThrower ? 0f : new Curve((At(0f), 0f), (At(0.04f), 0.06f), (At(0.18f), 0f));
        _lean = isThrower
            ? new Curve((0f, 0f), (At(-0.06f), 5f), (At(0.05f), -4f), (At(0.22f), 0f))
            : new Curve((0f, 0f), (At(-0.02f), -1f), (At(0.04f), 3f), (At(0.2f), 0f));
        // A thrower's arm goes up by 50 degrees, is on its way down at the release and follows
        // through to -25. The plain 0 becomes a curve that stays at 0, so Build can read all
        // curves alike.
        _swing = isThrower ? new Curve((0f, 0f), (At(-0.06f), 50f), (At(0f), 10f), (At(0.06f), -25f), (At(0.24f), 0f)) : 0f;
        // Jumps to 0.7 within the last millisecond before the shot. Build uses it as the size of
        // the flash and shows the flash only above 0, so a thrower has none.
        _flash = isThrower ? 0f : new Curve(Ease.Linear, (At(-0.001f), 0f), (At(0f), 0.7f), (At(0.03f), 1.1f), (At(0.09f), 0f));

        // Turns seconds since the shot into a share of the clip.
        float At(float seconds) => MathF.Max(_fireSeconds + seconds, 0f) / _shotSeconds;
    }

    /// <param name="merged">What else happens when two fighters have become this one.</param>
    /// <param name="abilityReleased">What else happens when the ability acts.</param>
    public AnimatorController Build(
        FighterRig rig, FighterSleep sleep, WeaponAnimationEventRelay relay, SpriteRenderer muzzleFlash, SpriteRenderer whiteFlash,
        Action merged, Action? abilityReleased)
    {
        var controller = new AnimatorController()
            .Float("Angle", LeftAngle).Trigger("Attack").Trigger("Skill").Trigger("Spawn").Bool("MergeSpawn")
            .Bool("Barel").Trigger("FreezeActivate").Trigger("FreezeReset");
        var values = controller.Values;
        var ability = new Clip(AbilitySeconds)
            .Track(t => rig.Body = new BodyPose { Crouch = s_abilityCrouch.At(t), Hop = s_abilityHop.At(t), Raise = s_abilityRaise.At(t) })
            .Event(AbilityReleaseSeconds, relay.SetReadyReleaseAbility);
        if (abilityReleased is not null) ability.Event(AbilityReleaseSeconds, abilityReleased);
        // Without this event nothing in the clip ends the ability; the body still goes back to
        // Idle when the clip is done.
        if (!_isAbilityEndedByEffect) ability.Event(AbilityFinishSeconds, relay.SetReadyFinishAbility);
        // Ready and Idle write a rest pose, so nothing of the last clip stays behind. Merge and
        // Drop both wait for Spawn: MergeSpawn tells them apart, and its rule stands before the
        // one that asks for Spawn alone.
        return controller
            .Layer("Shot", l => l
                .State("Ready", new Clip(0f).Track(_ => rig.Shot = default))
                .State("Attack", new Clip(_shotSeconds)
                    .Track(t => rig.Shot = new ShotPose(_recoil.At(t), _lean.At(t), _swing.At(t)))
                    .Show(muzzleFlash.Object, t => _flash.At(t) > 0f).Scale(muzzleFlash.Transform, _flash)
                    .Event(_fireSeconds, relay.SetReadyCreateProjectile))
                .GoAny("Attack", static p => p.Trigger("Attack"))
                .GoWhenDone("Attack", "Ready"))
            .Layer("Body", l => l
                .State("Idle", new Clip(0f).Track(_ => rig.Body = default))
                .State("Skill", ability)
                .State("Drop", new Clip(DropSeconds).Track(t => rig.Body = new BodyPose { Squash = s_dropSquash.At(t) }))
                .State("Merge", new Clip(MergeSeconds)
                    .Track(t => rig.Body = new BodyPose { Growth = s_mergeGrowth.At(t) })
                    .Show(whiteFlash.Object, static t => t < 1f).Tint(whiteFlash, static t => Color.White.WithAlpha(s_mergeFlash.At(t)))
                    .Event(0f, merged))
                .GoAny("Merge", static p => p.Bool("MergeSpawn") && p.Trigger("Spawn"))
                .GoAny("Drop", static p => p.Trigger("Spawn"))
                .GoAny("Skill", static p => p.Trigger("Skill"))
                .GoWhenDone("Merge", "Idle").GoWhenDone("Drop", "Idle").GoWhenDone("Skill", "Idle"))
            .Layer("BarelState", l => l
                .State("Tower_EmptyState", new Clip(0f).Track(_ => rig.IsAsleep = false))
                .State("Tower_BarelSpawn", new Clip(FallAsleepSeconds).Track(_ => rig.IsAsleep = true))
                .State("Tower_BarelIdle", new Clip(0f).Track(_ => rig.IsAsleep = true))
                .Go("Tower_EmptyState", "Tower_BarelSpawn", static p => p.Trigger("FreezeActivate"))
                .Go("Tower_BarelSpawn", "Tower_EmptyState", static p => p.Trigger("FreezeReset"))
                .Go("Tower_BarelIdle", "Tower_EmptyState", static p => p.Trigger("FreezeReset"))
                .GoWhenDone("Tower_BarelSpawn", "Tower_BarelIdle"))
            .Layer("Life", l => l.State("Breath", new Clip(BreathSeconds, loop: true).Track(t =>
            {
                // Apply comes first because it eases rig.Sleep towards IsAsleep; the other way
                // round, the signs of sleep would lag one step behind.
                rig.Apply(values.Float("Angle"), t);
                sleep.Show(rig.Sleep);
            })));
    }
}
