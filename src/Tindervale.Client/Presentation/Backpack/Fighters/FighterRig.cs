using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Backpack.Fighters;

/// <summary>What a shot does to a fighter.</summary>
/// <param name="Recoil">Units of the world that the weapon goes back.</param>
/// <param name="Lean">Degrees that the body leans away from the target.</param>
/// <param name="Swing">Degrees that the arm is raised besides.</param>
internal readonly record struct ShotPose(float Recoil, float Lean, float Swing);

/// <summary>What abilities and arrivals do to a fighter. Everything at 0 is rest.</summary>
/// <param name="Squash">The share by which it is wider and lower, its cloth included.</param>
/// <param name="Growth">The share by which it is larger, its cloth included.</param>
/// <param name="Crouch">The share by which the fighter alone is wider and lower.</param>
/// <param name="Hop">Units of the world above the ground.</param>
/// <param name="Raise">Degrees that the arm is raised besides.</param>
internal readonly record struct BodyPose(float Squash, float Growth, float Crouch, float Hop, float Raise);

/// <summary>
/// Moves the parts of a fighter's drawing. Clips say what happens to it; the rig adds breath and aim and puts all of it
/// together, so that a fighter can shoot while it jumps.
/// </summary>
internal sealed class FighterRig : Component
{
    private const float BreathDepth = 0.02f;
    private const float HeadSway = 2f;
    private const float TailSway = 5f;

    /// <summary>How far behind the breath whatever hangs on the body moves.</summary>
    private const float SwayDelay = 0.15f;

    // Towards a target above, the arm also moves outwards, so that the weapon stays beside the face.
    private const float ArmShift = 0.22f;
    private const float HeadShare = 0.15f;
    private const float LowestAim = -50f;
    private const float HighestAim = 80f;

    /// <summary>An arm that is not drawn pointing ahead carries something and hardly follows the aim.</summary>
    private const float CarryingArmShare = 0.2f;

    /// <summary>How far beyond straight up a target must be before the fighter turns round, as a share of a full turn.</summary>
    private const float TurnMargin = 0.05f;

    // Asleep: the head sinks, the arm hangs, the body settles.
    private const float SleepingHead = 14f;
    private const float SleepingArm = -40f;
    private const float SleepingLean = 5f;
    private const float SleepingCrouch = 0.05f;

    // Rates of exponential easing, per second: the higher, the sooner the goal is reached.
    private const float AimSpeed = 22f;
    private const float TurnSpeed = 26f;

    /// <summary>Turning round, a head gets no thinner than this, or the fighter would seem to lose it.</summary>
    private const float NarrowestTurn = 0.7f;

    private const float SleepSpeed = 10f;

    private readonly List<Limb> _limbs = [];

    private Rect _cells;
    private Vector2 _ground;
    private Transform _muzzle = null!;
    private Transform? _weapon;
    private Vector3 _weaponPosition;
    private Vector2 _weaponBack;

    private float _phase;
    private float _aim;
    private float _side = 1f;
    private bool _isTurned;

    private enum LimbKind
    {
        Body,

        /// <summary>A body that hangs on a pole or a line.</summary>
        Banner,
        Tail,

        // What turns round with the fighter.
        Head,
        Arm,

        /// <summary>Capes and scarves.</summary>
        Cloth,
    }

    public ShotPose Shot { get; set; }

    public BodyPose Body { get; set; }

    public bool IsAsleep { get; set; }

    /// <summary>How deeply the fighter sleeps: 0 is awake, 1 asleep.</summary>
    public float Sleep { get; private set; }

    /// <summary>A transform kept at the muzzle, shared by all tiers of one look.</summary>
    public Transform? FirePoint { get; set; }

    /// <summary>Takes over a drawing whose parts stand below this object.</summary>
    /// <param name="cells">What the fighter covers of the backpack.</param>
    public void Bind(Figure figure, Rect cells, Transform muzzle)
    {
        (_cells, _muzzle) = (cells, muzzle);
        _ground = figure.Find("body")?.Pivot ?? cells.Center;
        foreach (var part in figure.Parts)
        {
            if (part.Parent is not null || part.IsHidden || KindOf(part.Name, figure) is not { } kind) continue;
            var aimShare = part.Aim is null or 180f ? 1f : CarryingArmShare;
            _limbs.Add(new Limb(Object.Child(part.Name)!.Transform, kind, part.Pivot - _ground, aimShare));
        }

        if (Object.Descendant("weapon") is not { } weapon || figure.Find("arm") is not { } arm) return;
        _weapon = weapon.Transform;
        _weaponPosition = _weapon.LocalPosition;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(arm.Aim ?? 180f));
        _weaponBack = new Vector2(-cos, -sin);
    }

    /// <summary>Shows what the clips have set.</summary>
    /// <param name="angle">The share of a full turn, clockwise from straight down, at which the target lies.</param>
    /// <param name="breath">The share of a breath.</param>
    public void Apply(float angle, float breath)
    {
        Follow(angle);
        MoveAll();
        MoveLimbs(MathF.Sin((breath + _phase) * MathF.Tau), MathF.Sin((breath + _phase - SwayDelay) * MathF.Tau));
        if (_weapon is not null) _weapon.LocalPosition = _weaponPosition + new Vector3(_weaponBack * Shot.Recoil, 0f);
        if (FirePoint is not null) FirePoint.Position = _muzzle.Position;
    }

    protected override void OnEnable()
    {
        // Neighbours breathe out of step, and each keeps its own time when its art is made anew.
        var place = Transform.Position;
        _phase = Numbers.Repeat(place.X * 0.37f + place.Y * 0.61f, 1f);
    }

    private static LimbKind? KindOf(string part, Figure figure) => part switch
    {
        "body" => figure.Find("head") is null ? LimbKind.Banner : LimbKind.Body,
        "tail" => LimbKind.Tail,
        "head" => LimbKind.Head,
        "arm" => LimbKind.Arm,
        "cape" or "scarf" => LimbKind.Cloth,
        _ => null,
    };

    private void Follow(float angle)
    {
        if (MathF.Abs(angle - 0.5f) > TurnMargin) _isTurned = angle > 0.5f;
        var ahead = _isTurned ? 1f - angle : angle;
        _aim = Approach(_aim, Math.Clamp((ahead - 0.25f) * 360f, LowestAim, HighestAim), AimSpeed);
        _side = Approach(_side, _isTurned ? -1f : 1f, TurnSpeed);
        Sleep = Approach(Sleep, IsAsleep ? 1f : 0f, SleepSpeed);

        static float Approach(float value, float goal, float speed) =>
            MathF.Abs(goal - value) < 0.001f ? goal : goal + (value - goal) * MathF.Exp(-speed * Time.Delta);
    }

    /// <summary>Squashed, the fighter stays on its ground; it grows about its middle.</summary>
    private void MoveAll()
    {
        var scale = new Vector2(1f + Body.Growth + Body.Squash, 1f + Body.Growth - Body.Squash);
        Transform.LocalScale = scale;
        Transform.LocalPosition = new Vector3(
            _cells.Center.X * (1f - scale.X), _cells.Y * Body.Squash - _cells.Center.Y * Body.Growth, 0f);
    }

    private void MoveLimbs(float breath, float sway)
    {
        var depth = BreathDepth * (1f + Sleep);
        var crouch = Body.Crouch + SleepingCrouch * Sleep;
        var size = new Vector2(1f - depth * 0.5f * breath + crouch, 1f + depth * breath - crouch);
        var facing = _side < 0f ? -1f : 1f;
        var lean = (SleepingLean * Sleep - Shot.Lean) * facing;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(lean));
        foreach (var limb in _limbs)
        {
            var offset = limb.Offset;
            var turn = limb.Kind switch
            {
                LimbKind.Head => SleepingHead * Sleep + HeadSway * sway - _aim * HeadShare * (1f - Sleep),
                LimbKind.Cloth or LimbKind.Banner => HeadSway * sway,
                LimbKind.Tail => TailSway * sway,
                _ => 0f,
            };
            if (limb.Kind == LimbKind.Arm)
            {
                var raise = Numbers.LerpUnclamped(_aim, SleepingArm, Sleep) * limb.AimShare + Shot.Swing + Body.Raise;
                offset.X -= ArmShift * MathF.Sin(float.DegreesToRadians(Math.Clamp(raise, 0f, 90f)));
                turn = -raise;
            }

            var scale = size;
            if (limb.Kind >= LimbKind.Head)
            {
                offset.X *= _side;
                scale.X *= facing * MathF.Max(MathF.Abs(_side), NarrowestTurn);
                turn *= facing;
            }

            offset *= size;
            limb.Transform.LocalPosition = new Vector3(
                _ground.X + offset.X * cos - offset.Y * sin, _ground.Y + offset.X * sin + offset.Y * cos + Body.Hop, 0f);
            limb.Transform.LocalRotation = lean + turn;
            limb.Transform.LocalScale = scale;
        }
    }

    /// <param name="Offset">From the fighter's ground to the part's pivot, as drawn.</param>
    /// <param name="AimShare">How much of the aim an arm follows.</param>
    private readonly record struct Limb(Transform Transform, LimbKind Kind, Vector2 Offset, float AimShare);
}
