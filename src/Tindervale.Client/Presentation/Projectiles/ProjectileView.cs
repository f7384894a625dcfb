using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.Core.Pooling;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Combat.Projectiles;

namespace Tindervale.Client.Presentation.Projectiles;

/// <summary>The path on which a projectile is drawn. For the rules every projectile flies straight.</summary>
public enum ProjectileVisualTrajectoryMode
{
    Straight = 0,

    /// <summary>Thrown high, towards the upper edge of the picture.</summary>
    Arc = 1,

    /// <summary>Swings out to one side.</summary>
    SineLateralArc = 2,
}

/// <summary>Shows one projectile. Its drawing points up.</summary>
public sealed class ProjectileView : SceneComponentBase, IPooledView
{
    private const float SmallestSquaredLength = 0.0001f;
    private const float ShortestFlight = 0.01f;
    private const float DrawnAngle = 90f;

    /// <summary>The root of the drawing, which may be offset ahead of the view or beside it.</summary>
    public Transform visualRoot = null!;

    internal ProjectileVisualTrajectoryMode _trajectoryMode;

    // Height of a throw: for each unit of its way, at least and at most.
    private readonly float _arcHeightMultiplier = 0.2f;
    private readonly float _minArcHeight = 0.8f;
    private readonly float _maxArcHeight = 0.8f;

    // Size at both ends of a throw and at its top.
    private readonly float _arcMinScale = 1f;
    private readonly float _arcMaxScale = 1.15f;

    // How far the projectile swings out.
    private readonly float _sineMinLateralOffset = 0.15f;
    private readonly float _sineMaxLateralOffset = 0.4f;

    private ProjectileRuntime? _runtime;
    private SpriteRenderer? _renderer;
    private Sprite? _initialSprite;
    private Vector3 _initialPosition;
    private float _initialRotation;
    private Vector2 _initialScale = Vector2.One;
    private float _descentStartWorldY;
    private bool _hasDescentStart;
    private float _sineLateralOffset;
    private Vector3 _previousVisualWorldPosition;
    private bool _hasPreviousVisualWorldPosition;

    // PERF: read from the projectile on demand, to avoid a string for each shot.
    public string RuntimeId => _runtime?.RuntimeId ?? "";

    public void Initialize(ProjectileRuntime? runtime)
    {
        ResetFlight();
        _runtime = runtime;
        var side = EngineRandom.Value < 0.5f ? -1f : 1f;
        _sineLateralOffset = side * EngineRandom.Range(_sineMinLateralOffset, MathF.Max(_sineMinLateralOffset, _sineMaxLateralOffset));
        if (runtime is null) return;
        _previousVisualWorldPosition = runtime.Position;
        UpdateFromRuntime(runtime);
    }

    public void UpdateFromRuntime(ProjectileRuntime runtime)
    {
        Transform.Position = runtime.Position;
        var progress = Numbers.Clamp01(runtime.ElapsedTime / MathF.Max(runtime.ExpectedFlightDuration, ShortestFlight));
        switch (_trajectoryMode)
        {
            case ProjectileVisualTrajectoryMode.Arc:
                FlyArc(runtime, progress);
                break;
            case ProjectileVisualTrajectoryMode.SineLateralArc:
                FlyAside(runtime, progress);
                break;
            default:
                TurnTowards(runtime.Direction, runtime);
                break;
        }
    }

    /// <summary>Replaces the sprite until the view returns to the pool.</summary>
    public void SetProjectileSpriteOverride(Sprite? sprite)
    {
        if (_renderer.IsAlive() && sprite.IsAlive()) _renderer.Sprite = sprite;
    }

    public void OnTakenFromPool() => ResetPooledState();

    public void OnReturnedToPool() => ResetPooledState();

    protected override void OnWake()
    {
        base.OnWake();
        _renderer = visualRoot.Object.Find<SpriteRenderer>(inactive: true);
        _initialSprite = _renderer?.Sprite;
        (_initialPosition, _initialRotation, _initialScale) = (visualRoot.LocalPosition, visualRoot.LocalRotation, visualRoot.LocalScale);
    }

    protected override void ValidateDependencies()
    {
        if (_trajectoryMode == ProjectileVisualTrajectoryMode.SineLateralArc)
        {
            Require(_sineMinLateralOffset >= 0f, "_sineMinLateralOffset must be >= 0.");
            Require(_sineMaxLateralOffset >= _sineMinLateralOffset, "_sineMaxLateralOffset must be >= _sineMinLateralOffset.");
        }

        if (_trajectoryMode != ProjectileVisualTrajectoryMode.Arc) return;
        Require(_arcHeightMultiplier >= 0f, "_arcHeightMultiplier must be >= 0.");
        Require(_minArcHeight >= 0f, "_minArcHeight must be >= 0.");
        Require(_maxArcHeight >= _minArcHeight, "_maxArcHeight must be >= _minArcHeight.");
        Require(_arcMinScale > 0f, "_arcMinScale must be > 0.");
        Require(_arcMaxScale >= _arcMinScale, "_arcMaxScale must be >= _arcMinScale.");
    }

    /// <summary>Rises and falls; on its way down it never sinks below a smooth glide to its target's height.</summary>
    private void FlyArc(ProjectileRuntime runtime, float progress)
    {
        var rise = 4f * progress * (1f - progress);
        var height = runtime.Position.Y
            + rise * Math.Clamp(runtime.InitialTargetDistance * _arcHeightMultiplier, _minArcHeight, _maxArcHeight);
        if (progress > 0.5f)
        {
            if (!_hasDescentStart) _descentStartWorldY = _hasPreviousVisualWorldPosition ? _previousVisualWorldPosition.Y : height;
            _hasDescentStart = true;
            var glide = Ease(Numbers.Clamp01((progress - 0.5f) * 2f));
            height = MathF.Max(height, Numbers.Lerp(_descentStartWorldY, runtime.TargetPosition.Y, glide));
        }

        TurnTowards(runtime.Direction, runtime);
        Show(runtime.Position with { Y = height }, Numbers.Lerp(_arcMinScale, _arcMaxScale, rise));

        static float Ease(float t) => t * t * (3f - 2f * t);
    }

    private void FlyAside(ProjectileRuntime runtime, float progress)
    {
        var direction = runtime.Direction.LengthSquared() <= SmallestSquaredLength ? Vector3.UnitY : runtime.Direction;
        var aside = MathF.Sin(progress * MathF.PI) * _sineLateralOffset;
        var place = runtime.Position + new Vector3(-direction.Y, direction.X, 0f) * aside;
        var way = place - _previousVisualWorldPosition;
        TurnTowards(_hasPreviousVisualWorldPosition && way.LengthSquared() > SmallestSquaredLength ? way : direction, runtime);
        Show(place, 1f);
    }

    /// <summary>Turns the view. Whatever is drawn away from its middle must be placed after that, or it swings round with it.</summary>
    private void TurnTowards(Vector3 facing, ProjectileRuntime runtime)
    {
        if (facing.LengthSquared() <= SmallestSquaredLength) facing = runtime.Direction;
        if (facing.LengthSquared() <= SmallestSquaredLength) facing = Vector3.UnitY;
        Transform.Rotation = float.RadiansToDegrees(MathF.Atan2(facing.Y, facing.X)) - DrawnAngle;
    }

    private void Show(Vector3 place, float scale)
    {
        visualRoot.Position = place;
        visualRoot.LocalScale = _initialScale * scale;
        _previousVisualWorldPosition = place;
        _hasPreviousVisualWorldPosition = true;
    }

    private void ResetFlight()
    {
        _runtime = null;
        _hasDescentStart = _hasPreviousVisualWorldPosition = false;
        visualRoot.LocalPosition = _initialPosition;
        visualRoot.LocalRotation = _initialRotation;
        visualRoot.LocalScale = _initialScale;
    }

    private void ResetPooledState()
    {
        ResetFlight();
        Transform.ResetLocal();
        if (_renderer.IsAlive()) _renderer.Sprite = _initialSprite;
    }
}
