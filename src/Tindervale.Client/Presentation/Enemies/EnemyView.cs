using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.Core.Pooling;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Battle.Enemies;

namespace Tindervale.Client.Presentation.Enemies;

/// <summary>
/// Shows one enemy on the road. It only reads the enemy; its presenter places it and hands it over to the pool.
/// </summary>
public sealed partial class EnemyView : SceneComponentBase, IPooledView
{
    private const float SmallestViewScale = 0.01f;
    private const float SmallestFacingScale = 1e-4f;
    private const float ShortestRemoval = 0.01f;
    private const float ScaleAtRemoval = 0.35f;

    private static readonly Vector3 s_removalOffset = new(0f, 0.2f, 0f);

    public EnemyHpBar hpBar = null!;
    public Animator statusAnimator = null!;

    /// <summary>How long a fallen enemy takes to vanish.</summary>
    public float deathEffectDuration = 0.2f;

    /// <summary>Mirrored when the enemy looks to the left.</summary>
    public Transform facingRoot = null!;

    /// <summary>The root of the sprites that flash on a hit.</summary>
    public Transform bodyRoot = null!;

    public float hitFlashFadeDuration = 0.2f;
    public float hitFlashStarValue = 0.8f;

    /// <summary>Seconds for which ordinary hits cannot replace the flash of a critical hit.</summary>
    public float criticalHitFlashBlockDuration = 0.08f;

    /// <summary>Where shots aim.</summary>
    public Transform? shootPointTransform;

    /// <summary>The areas that damage numbers should leave free, relative to the view's position.</summary>
    public Rect[] keptClear = [];

    private EnemyRuntime? _enemyRuntime;
    private Action<EnemyView>? _releaseAction;
    private SortingGroup _sortingGroup = null!;
    private Vector2 _baseLocalScale = Vector2.One;
    private bool _hasBaseLocalScale;
    private SceneObject? _cleanseImmunityVfxInstance;

    // The removal animation; its duration is 0 while it is not playing.
    private float _removalDuration;
    private float _removalTime;
    private Vector3 _removalPosition;
    private Vector2 _removalScale;

    /// <summary>Raised with the callback's index when the enemy's animation reaches an event.</summary>
    public event Action<EnemyRuntime, int>? OnAnimationCallbackEvent;

    public Transform? ShootPointTransform => shootPointTransform;

    public void Initialize(EnemyRuntime? enemy)
    {
        _enemyRuntime = enemy;
        if (enemy is null) Log.Error($"EnemyView on '{Name}' is missing EnemyRuntime.", this);
        else hpBar.Initialize(enemy.CurrentHp, enemy.MaxHp, enemy.CorrosionCharges > 0);
        SyncEffectVisuals();
        SyncImmunity();
    }

    /// <summary>Updates the view from the enemy's state; called every frame.</summary>
    public void SyncRuntimeState(EnemyRuntime? enemy)
    {
        _enemyRuntime = enemy;
        SyncHpBar(false);
        SyncEffectVisuals();
        SyncImmunity();
    }

    public void HandleDamagedWithHpBarDamageFeedback(int damageAmount, bool isCritical, bool playHpBarDamageFeedback)
    {
        if (_enemyRuntime is null)
        {
            Log.Error($"EnemyView on '{Name}' cannot update HP bar because EnemyRuntime is missing.", this);
            return;
        }

        if (damageAmount > 0) PlayHitFlash(isCritical);
        SyncHpBar(playHpBarDamageFeedback);
    }

    /// <summary>Plays the death animation, in which the enemy rises and shrinks, then releases the view.</summary>
    public void PlayDeathAndDestroy()
    {
        PlayHitFlash(false);
        _removalDuration = MathF.Max(deathEffectDuration, ShortestRemoval);
        _removalTime = 0f;
        _removalPosition = Transform.Position;
        _removalScale = Transform.LocalScale;
        MoveOut();
    }

    /// <summary>Sets the effect shown while the enemy is immune. Each spawn gets its own instance.</summary>
    public void SetCleanseImmunityVfxPrefab(Template? prefab)
    {
        DestroyImmunityVfx();
        if (!prefab.IsAlive()) return;
        _cleanseImmunityVfxInstance = Templates.Create(prefab, bodyRoot);
        _cleanseImmunityVfxInstance.SetActive(false);
    }

    /// <summary>Sets the callback that releases the view after its death animation.</summary>
    public void BindPoolRelease(Action<EnemyView>? releaseAction) => _releaseAction = releaseAction;

    public void SetViewScale(float scale)
    {
        if (!_hasBaseLocalScale) _baseLocalScale = Transform.LocalScale;
        _hasBaseLocalScale = true;
        Transform.LocalScale = _baseLocalScale * MathF.Max(scale, SmallestViewScale);
    }

    public void SetWorldPosition(Vector3 position) => Transform.Position = position;

    /// <param name="sign">Negative looks to the left.</param>
    public void SetFacingX(int sign)
    {
        var size = MathF.Abs(facingRoot.LocalScale.X);
        if (size <= SmallestFacingScale) size = 1f;
        facingRoot.LocalScale = facingRoot.LocalScale with { X = sign < 0 ? -size : size };
    }

    /// <summary>Of two views the one with the higher order is drawn in front.</summary>
    public void SetSortingOrder(int order) => _sortingGroup.Order = order;

    public void OnTakenFromPool()
    {
        Object.SetActive(true);
        Transform.LocalScale = _baseLocalScale;
        ResetPresentation();
    }

    public void OnReturnedToPool()
    {
        StopRemoval();
        OnAnimationCallbackEvent = null;
        _enemyRuntime = null;
        _releaseAction = null;
        Transform.LocalScale = _baseLocalScale;
        ResetPresentation();
    }

    protected override void OnWake()
    {
        _sortingGroup = Object.Get<SortingGroup>()!;
        base.OnWake();
        FindBodyRenderers();
        FindAnimatorParameters();
        if (Object.Find<AnimationEventRelay>(inactive: true) is { } relay) relay.OnCallbackInvoked += HandleAnimationCallback;
    }

    protected override void OnUpdate()
    {
        if (_removalDuration > 0f) MoveOut();
    }

    protected override void OnDisable()
    {
        StopRemoval();
        StopHitFlash();
        HideImmunityVfx();
    }

    protected override void OnDestroy()
    {
        StopHitFlash();
        DestroyImmunityVfx();
    }

    private void HandleAnimationCallback(int callbackIndex)
    {
        if (_enemyRuntime is { } enemy) OnAnimationCallbackEvent?.Invoke(enemy, callbackIndex);
    }

    private void SyncHpBar(bool playDamageFeedback)
    {
        if (_enemyRuntime is { } enemy)
            hpBar.SyncWithDamageFeedback(enemy.CurrentHp, enemy.MaxHp, enemy.CorrosionCharges > 0, playDamageFeedback);
    }

    private void SyncImmunity()
    {
        if (_cleanseImmunityVfxInstance.IsAlive())
            _cleanseImmunityVfxInstance.SetActive(_enemyRuntime is { HasNegativeEffectImmunity: true } or { HasStunImmunity: true });
    }

    private void HideImmunityVfx()
    {
        if (_cleanseImmunityVfxInstance.IsAlive()) _cleanseImmunityVfxInstance.SetActive(false);
    }

    private void DestroyImmunityVfx()
    {
        RuntimeObjectDestroyer.Destroy(_cleanseImmunityVfxInstance);
        _cleanseImmunityVfxInstance = null;
    }

    private void MoveOut()
    {
        if (_removalTime >= _removalDuration)
        {
            StopRemoval();
            if (_releaseAction is { } release) release(this);
            else Lifetime.Destroy(Object);
            return;
        }

        _removalTime += Time.Delta;
        var progress = Numbers.Clamp01(_removalTime / _removalDuration);
        Transform.Position = _removalPosition + s_removalOffset * progress;
        Transform.LocalScale = _removalScale * Numbers.Lerp(1f, ScaleAtRemoval, progress);
    }

    private void StopRemoval() => _removalDuration = 0f;

    private void ResetPresentation()
    {
        StopHitFlash();
        hpBar.ResetPresentation();
        ResetAnimator();
        _criticalHitFlashBlockUntilTime = 0f;
        HideImmunityVfx();
    }
}
