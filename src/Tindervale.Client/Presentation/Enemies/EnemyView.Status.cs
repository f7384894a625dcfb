using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;

namespace Tindervale.Client.Presentation.Enemies;

// The animator's parameters.
public sealed partial class EnemyView
{
    // Optional parameters, besides the four required statuses.
    internal const string IceParameter = "IIce";
    internal const string ChargedParameter = "ICharged";
    internal const string HealedParameter = "IHealed";
    internal const string EntranceParameter = "Entrance";
    internal const string RacingParameter = "IRacing";
    internal const string PassiveParameter = "Passive";

    private const string ElectrifiedTrigger = "IElectrified";

    /// <summary>Cells from the road's first point, which lies outside the field, to the door and out of it.</summary>
    private const float DoorDistance = 0.72f;
    private const float EntranceLength = 0.26f;

    private static readonly int s_frozen = Animator.Id("IFrozen");
    private static readonly int s_stun = Animator.Id("IStun");
    private static readonly int s_poisoned = Animator.Id("IPoisoned");
    private static readonly int s_brokenShield = Animator.Id("IBrokenShield");
    private static readonly int s_electrified = Animator.Id(ElectrifiedTrigger);

    private static readonly int s_ice = Animator.Id(IceParameter);
    private static readonly int s_charged = Animator.Id(ChargedParameter);
    private static readonly int s_healed = Animator.Id(HealedParameter);
    private static readonly int s_entrance = Animator.Id(EntranceParameter);
    private static readonly int s_racing = Animator.Id(RacingParameter);
    private static readonly int s_passive = Animator.Id(PassiveParameter);

    private readonly HashSet<string> _loggedMissingOptionalTriggers = new(StringComparer.Ordinal);

    private float _normalAnimatorSpeed = 1f;

    public void PlayElectrifiedTrigger() => PlayTrigger(statusAnimator, ElectrifiedTrigger);

    /// <summary>Plays a trigger that not every template has, as for the ability of a boss.</summary>
    public void PlayOptionalTrigger(string? triggerName)
    {
        if (!string.IsNullOrWhiteSpace(triggerName)) PlayTrigger(statusAnimator, triggerName);
    }

    /// <summary>Removes the corrosion visuals at once.</summary>
    public void ForceClearCorrosionVisuals()
    {
        hpBar.SetCorrosion(false);
        statusAnimator.SetBool(s_brokenShield, false);
        if (statusAnimator.IsActiveAndEnabled) statusAnimator.Evaluate();
    }

    private void FindAnimatorParameters()
    {
        RequireBool(statusAnimator, "IFrozen");
        RequireBool(statusAnimator, "IStun");
        RequireBool(statusAnimator, "IPoisoned");
        RequireBool(statusAnimator, "IBrokenShield");
        _normalAnimatorSpeed = statusAnimator.Speed;
    }

    private void RequireBool(Animator animator, string parameter)
    {
        if (!animator.HasParameter(parameter, ParameterKind.Bool))
            Log.Error(InContext($"Animator does not contain required bool parameter '{parameter}'."), this);
    }

    private void SyncEffectVisuals()
    {
        if (_enemyRuntime is not { } enemy)
        {
            statusAnimator.Speed = _normalAnimatorSpeed;
            return;
        }

        statusAnimator.SetBool(s_frozen, enemy.SlowPercent > 0f || enemy.HasAbilityFreezeVisual);
        statusAnimator.SetBool(s_stun, enemy.HasAbilityStop || enemy.IsStunned);
        statusAnimator.SetBool(s_poisoned, enemy.PoisonCharges > 0);
        statusAnimator.SetBool(s_brokenShield, enemy.CorrosionCharges > 0);
        statusAnimator.SetBool(s_ice, enemy.HasAbilityFreezeVisual);
        statusAnimator.SetBool(s_charged, enemy.ElectrifiedCharges > 0);
        statusAnimator.SetBool(s_healed, enemy is { PoisonCharges: > 0, IsPoisonHealPassiveActive: true });
        statusAnimator.SetFloat(s_entrance, Numbers.Clamp01((enemy.PathDistance - DoorDistance) / EntranceLength));
        if (enemy.BossAbilityRuntime is { } ability)
        {
            statusAnimator.SetBool(s_racing, enemy.HasBossSpeedBoost);
            statusAnimator.SetInt(s_passive, (int)ability.CurrentPassive);
        }

        statusAnimator.Speed = enemy.IsStunned ? 0f : _normalAnimatorSpeed;
    }

    private void ResetAnimator()
    {
        var isOn = statusAnimator.IsActiveAndEnabled;
        if (isOn) statusAnimator.ResetPose();
        statusAnimator.SetBool(s_frozen, false);
        statusAnimator.SetBool(s_stun, false);
        statusAnimator.SetBool(s_poisoned, false);
        statusAnimator.SetBool(s_brokenShield, false);
        statusAnimator.ResetTrigger(s_electrified);
        statusAnimator.Speed = _normalAnimatorSpeed;
        if (isOn) statusAnimator.Evaluate();
    }

    private void PlayTrigger(Animator animator, string name)
    {
        var id = Animator.Id(name);
        if (animator.HasParameter(id, ParameterKind.Trigger)) animator.SetTrigger(id);
        else if (_loggedMissingOptionalTriggers.Add(name))
            Log.Warning(InContext($"Animator does not contain optional trigger parameter '{name}'."), this);
    }

    private string InContext(string message) =>
        $"EnemyView on '{Name}' for RuntimeId={_enemyRuntime?.RuntimeId ?? "<missing-runtime>"}, "
        + $"UnitId={_enemyRuntime?.UnitId ?? "<missing-unit>"}: {message}";
}
