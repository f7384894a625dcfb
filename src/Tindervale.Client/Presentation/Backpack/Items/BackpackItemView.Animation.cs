using System.Numerics;
using Tindervale.Client.Presentation.Backpack.Fighters;
using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Backpack.Items;

// The animator of the weapon's art. What an animator lacks is left out, apart from the essentials, which are reported.
public sealed partial class BackpackItemView
{
    private const string DefaultAbilityTriggerName = "Skill";
    private const float TurnDegrees = 360f;

    // Straight up, the band around it in which the weapon keeps its side, and how far from the axis still counts as above.
    private const float AimFlipThreshold = 0.5f;
    private const float AimFlipDeadZoneHalfWidth = 0.02f;
    private const float AimVerticalAxisDeadZoneWorldX = 0.08f;
    private const float SmallestAimDistanceSquared = 0.0001f;

    // Real seconds: the longest that an ability waits for its animation, and for one that cannot be played.
    private const float AbilityAnimationLimit = 2f;
    private const float MissingAnimationLimit = 0.1f;

    private static readonly int s_shootTrigger = Animator.Id("Attack");
    private static readonly int s_spawnTrigger = Animator.Id("Spawn");
    private static readonly int s_angleParameter = Animator.Id("Angle");
    private static readonly int s_mergeSpawnBool = Animator.Id("MergeSpawn");

    /// <summary>Seconds after which a merged weapon counts as an ordinary one again.</summary>
    public float mergeSpawnBoolResetDelay = 0.3f;

    private Animator? _weaponAnimator;
    private bool _isAnimatorUnscaledByDefault;
    private WeaponAnimationEventRelay? _animationEventRelay;
    private Tween? _abilityEnd;
    private Tween? _mergeSpawnReset;
    private string? _activeAbilityDurationBoolName;
    private string? _externalAbilityDurationBoolName;
    private float _lastAimNormalizedAngle;
    private bool _hasLastAimNormalizedAngle;
    private Transform? _body;
    private bool _hasLoggedMissingAngleAnimator;
    private bool _hasLoggedMissingAngleParameter;

    /// <summary>Raised when the shot animation reaches the frame in which the projectile leaves.</summary>
    public event Action<BackpackItemView>? OnShootAnimationEvent;

    /// <summary>Raised when the ability animation reaches its release frame, with the cast's token.</summary>
    public event Action<BackpackItemView, long>? OnAbilityReleaseAnimationEvent;

    public event Action<BackpackItemView, long>? OnAbilityFinishAnimationEvent;

    /// <summary>
    /// Raised some time after each ability starts, even if its animation is missing or broken. No release or finish event follows
    /// it.
    /// </summary>
    public event Action<BackpackItemView, long>? OnAbilityAnimationEnded;

    public bool TryPlayShootAnimation()
    {
        if (!CanAnimate(
            "Animator is missing. Cannot play shoot animation.",
            "WeaponAnimationEventRelay is missing. Cannot receive shoot animation event.")) return false;
        Fire(s_shootTrigger);
        return true;
    }

    public bool TryPlayAbilityAnimation(string? triggerName)
    {
        var hasAnimation = TryStartAbilityAnimation(string.IsNullOrWhiteSpace(triggerName) ? DefaultAbilityTriggerName : triggerName);
        _abilityEnd?.Kill();
        _abilityEnd = new Sequence().Wait(hasAnimation ? AbilityAnimationLimit : MissingAnimationLimit)
            .Call(() => OnAbilityAnimationEnded?.Invoke(this, _activeAbilityCastToken)).Unscaled().Target(this).Link(Object);
        return hasAnimation;
    }

    /// <summary>The weapon drops into the backpack, or grows out of two.</summary>
    public void PlayPlacementSpawnAnimation(bool isMergeSpawn)
    {
        if (!_weaponAnimator.IsAlive()) ReportError("Animator is missing. Cannot play placement spawn animation.");
        else if (!_weaponAnimator.HasParameter(s_spawnTrigger, ParameterKind.Trigger))
            ReportError("Animator does not contain required trigger 'Spawn'.");
        else if (isMergeSpawn && !_weaponAnimator.HasParameter(s_mergeSpawnBool, ParameterKind.Bool))
            ReportError("Animator does not contain required bool parameter 'MergeSpawn'.");
        else
        {
            StopMergeSpawnReset();
            _weaponAnimator.SetBool(s_mergeSpawnBool, isMergeSpawn);
            Fire(s_spawnTrigger);
            if (isMergeSpawn)
                _mergeSpawnReset = new Sequence().Wait(mergeSpawnBoolResetDelay).Call(StopMergeSpawnReset).Target(this).Link(Object);
        }
    }

    /// <summary>Holds a flag of the animator for the ability of another weapon.</summary>
    public void SetExternalAbilityDurationBool(string? boolName, bool isActive)
    {
        if (!_weaponAnimator.IsAlive()) return;
        if (_externalAbilityDurationBoolName != boolName) SetAnimatorBool(_externalAbilityDurationBoolName, false);
        _externalAbilityDurationBoolName = boolName;
        SetAnimatorBool(boolName, isActive);
    }

    /// <summary>
    /// Turns the weapon towards a place in the world. The animator is given the share of a full turn, clockwise from straight
    /// down: 0.25 is left, 0.5 up.
    /// </summary>
    public bool TrySetAimAngle(Vector3 targetWorldPosition)
    {
        if (!_weaponAnimator.IsAlive())
        {
            ReportOnce(ref _hasLoggedMissingAngleAnimator, "Animator is missing. Cannot update Angle parameter.");
            return false;
        }

        if (!_weaponAnimator.HasParameter(s_angleParameter, ParameterKind.Float))
        {
            ReportOnce(ref _hasLoggedMissingAngleParameter, "Animator does not contain required float parameter 'Angle'.");
            return false;
        }

        var way = targetWorldPosition - GetProjectileSpawnWorldPosition();
        if (MathF.Abs(way.X) <= AimVerticalAxisDeadZoneWorldX && way.Y > 0f) way.X = 0f;
        if (way.X * way.X + way.Y * way.Y <= SmallestAimDistanceSquared) return false;
        var degrees = float.RadiansToDegrees(MathF.Atan2(-way.X, -way.Y));
        if (degrees < 0f) degrees += TurnDegrees;
        _lastAimNormalizedAngle = KeepSide(Numbers.Clamp01(degrees / TurnDegrees), targetWorldPosition.X);
        _hasLastAimNormalizedAngle = true;
        _weaponAnimator.SetFloat(s_angleParameter, _lastAimNormalizedAngle);
        return true;
    }

    private bool TryStartAbilityAnimation(string triggerName)
    {
        if (!CanAnimate(
            "Animator is missing. Cannot play ability animation.",
            "WeaponAnimationEventRelay is missing. Cannot receive ability animation events.")) return false;
        if (_weaponAnimator!.HasParameter(triggerName, ParameterKind.Trigger))
        {
            Fire(Animator.Id(triggerName));
            return true;
        }

        ReportError($"Animator does not contain required ability trigger '{triggerName}'.");
        return false;
    }

    private void CacheAnimator(SceneObject instance)
    {
        _weaponAnimator = _weaponView is { } view ? view.GetActiveAnimator() : instance.Find<Animator>(inactive: true);
        _animationEventRelay = _weaponAnimator?.Object.Get<WeaponAnimationEventRelay>()
            ?? (_weaponView is not null
                ? _weaponView.GetActiveAnimationEventRelay()
                : instance.Find<WeaponAnimationEventRelay>(inactive: true));
        _fireOriginTransform = _weaponView is not null
            ? _weaponView.GetActiveFirePoint()
            : WeaponView.FindChildRecursive(instance.Transform, WeaponView.FirePointName);
        _body = _weaponAnimator?.Object.Child("body")?.Transform;
        _isAnimatorUnscaledByDefault = _weaponAnimator?.Unscaled ?? false;
        if (_animationEventRelay is not { } relay) return;
        relay.OnShootEvent += HandleShootEvent;
        relay.OnAbilityReleaseEvent += HandleAbilityReleaseEvent;
        relay.OnAbilityFinishEvent += HandleAbilityFinishEvent;
    }

    private void ForgetAnimator()
    {
        if (_animationEventRelay is { } relay)
        {
            relay.OnShootEvent -= HandleShootEvent;
            relay.OnAbilityReleaseEvent -= HandleAbilityReleaseEvent;
            relay.OnAbilityFinishEvent -= HandleAbilityFinishEvent;
        }

        _animationEventRelay = null;
        _weaponAnimator = null;
        _body = null;
    }

    /// <summary>
    /// Near the vertical the weapon keeps the side it is on. Turning round takes the muzzle to the fighter's other side, so he
    /// also waits until the target has passed his middle: else he would turn back at once, and flutter.
    /// </summary>
    private float KeepSide(float angle, float targetX)
    {
        if (!_hasLastAimNormalizedAngle) return angle;
        var side = MathF.Sign(_lastAimNormalizedAngle - AimFlipThreshold);
        var isTurning = side * (angle - AimFlipThreshold) < 0f;
        var hasPassed = side * ((_body ?? Transform).Position.X - targetX) > AimVerticalAxisDeadZoneWorldX;
        return MathF.Abs(angle - AimFlipThreshold) > AimFlipDeadZoneHalfWidth && (!isTurning || hasPassed)
            ? angle
            : AimFlipThreshold + AimFlipDeadZoneHalfWidth * side;
    }

    /// <summary>Holds a flag of the animator as long as the ability lasts.</summary>
    private void HoldAbilityDurationBool(string? boolName, bool isActive)
    {
        if (_activeAbilityDurationBoolName != boolName) SetAnimatorBool(_activeAbilityDurationBoolName, false);
        _activeAbilityDurationBoolName = boolName;
        SetAnimatorBool(boolName, isActive);
    }

    private void SetAnimatorBool(string? name, bool value)
    {
        if (!string.IsNullOrWhiteSpace(name)) _weaponAnimator?.SetBool(name, value);
    }

    private void Fire(int trigger) => _weaponAnimator!.SetTrigger(trigger);

    private void StopMergeSpawnReset()
    {
        if (_mergeSpawnReset is null) return;
        _mergeSpawnReset.Kill();
        _mergeSpawnReset = null;
        _weaponAnimator?.SetBool(s_mergeSpawnBool, false);
    }

    private void HandleShootEvent() => OnShootAnimationEvent?.Invoke(this);

    private void HandleAbilityReleaseEvent() => OnAbilityReleaseAnimationEvent?.Invoke(this, _activeAbilityCastToken);

    private void HandleAbilityFinishEvent() => OnAbilityFinishAnimationEvent?.Invoke(this, _activeAbilityCastToken);

    private bool CanAnimate(string missingAnimatorText, string missingRelayText)
    {
        if (!_weaponAnimator.IsAlive()) ReportError(missingAnimatorText);
        else if (!_animationEventRelay.IsAlive()) ReportError(missingRelayText);
        else return true;
        return false;
    }

    private void ReportOnce(ref bool wasReported, string text)
    {
        if (!wasReported) ReportError(text);
        wasReported = true;
    }

    private void ReportError(string text) => Log.Error(Describe(text), this);

    private string Describe(string text) =>
        $"BackpackItemView on '{Object.Name}' for RuntimeId={(RuntimeId.Length == 0 ? "<no-runtime-id>" : RuntimeId)}: {text}";
}
