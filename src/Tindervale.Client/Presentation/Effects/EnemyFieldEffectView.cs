using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.Core.Pooling;
using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Effects;

/// <summary>Shows a weapon's area effect on the enemy field, or one road cell of it.</summary>
public sealed class EnemyFieldEffectView : SceneComponentBase, IPooledView
{
    private const float SmallestScale = 0.01f;

    /// <summary>Marks the view's centre; if null, the view's own position counts.</summary>
    public Transform? centerTransform;

    private Animator? _animator;
    private ShotgunTrapAbilityVisualSet? _shotgunTrapAbilityVisualSet;

    /// <summary>The animator bool set last, to be cleared when the view is released.</summary>
    private string? _activeAbilityBoolName;

    public Vector3 WorldCenterPosition => (centerTransform.IsAlive() ? centerTransform : Transform).Position;

    public void Initialize(Transform? parent)
    {
        Transform.SetParent(parent);
        Transform.ResetLocal();
        _animator = Object.Get<Animator>() ?? Object.Find<Animator>(inactive: true);
        _shotgunTrapAbilityVisualSet = Object.Get<ShotgunTrapAbilityVisualSet>();
    }

    public void SetWorldPosition(Vector3 worldPosition) => Transform.Position = worldPosition;

    public void SetScaleMultiplier(float scaleMultiplier) =>
        Transform.LocalScale = new Vector2(MathF.Max(scaleMultiplier, SmallestScale));

    /// <summary>Sets the animator's flag for the time of an ability, if the animator knows it.</summary>
    public void SetAbilityDurationBool(string? boolName, bool isActive)
    {
        if (!_animator.IsAlive() || string.IsNullOrWhiteSpace(boolName) || !_animator.HasParameter(boolName, ParameterKind.Bool)) return;
        _activeAbilityBoolName = boolName;
        _animator.SetBool(boolName, isActive);
    }

    public void ClearAbilityDurationBool()
    {
        if (_animator.IsAlive() && _activeAbilityBoolName is { } name) _animator.SetBool(name, false);
        _activeAbilityBoolName = null;
    }

    public void SetShotgunTrapAbilityActive(bool isActive) => _shotgunTrapAbilityVisualSet?.SetTrapIdleActive(isActive);

    public void PlayShotgunTrapInstaKill() => _shotgunTrapAbilityVisualSet?.PlayInstaKill();

    public void PlayShotgunTrapBossDamage() => _shotgunTrapAbilityVisualSet?.PlayBossDamage();

    // The pool itself puts the animator back to its start.
    public void OnTakenFromPool() => ResetPooledState();

    public void OnReturnedToPool() => ResetPooledState();

    protected override void OnDisable() => ClearAbilityDurationBool();

    private void ResetPooledState()
    {
        ClearAbilityDurationBool();
        Transform.ResetLocal();
        if (!_animator.IsAlive() || !_animator.IsActiveAndEnabled) return;
        _animator.ResetPose();
        _animator.Evaluate();
    }
}
