using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Client.Presentation.Backpack.Items;

// What the weapon does in battle: a mirror of its state, flashes, and how it stands out during its ability.
public sealed partial class BackpackItemView
{
    private const float DefaultHitFlashIntensity = 0.8f;
    private const float DefaultBurstCooldownHitFlashIntensity = 0.25f;
    private const float ShortestFlash = 0.01f;
    private const string MissingFlashRenderersText =
        "Cannot play fire flash because selected weapon level has no valid SpriteRenderers.";

    private static readonly int s_hitFlashPropertyId = Material.Id("_HitFlash");
    private static readonly int s_flashColorPropertyId = Material.Id("_FlashColor");
    private static readonly int s_flashFillPropertyId = Material.Id("_FlashFill");

    /// <summary>Default values to mirror when the view has no runtime.</summary>
    private static readonly WeaponRuntime s_noRuntime = new();

    private readonly PropertyBlock _materialPropertyBlock = new();

    private Color _weaponFlashColor = Color.White;
    private float _weaponHitFlashIntensity = DefaultHitFlashIntensity;
    private float _weaponBurstCooldownHitFlashIntensity = DefaultBurstCooldownHitFlashIntensity;
    private float _currentFlashFill = 1f;
    private float _currentHitFlash;
    private bool _wasBurstCoolingDown;

    // PERF: weapons flash many times a second, nearly always alike, so that the same tween serves again.
    private Tween? _hitFlashTween;
    private (float Peak, float Seconds) _hitFlashCourse;

    private long _activeAbilityCastToken;
    private bool _isRuntimeAbilityPresentationActive;
    private bool _isExternalAbilityPresentationActive;

    // PERF: every frame asks for it, and sorting goes through all parts. Null until the art was sorted.
    private bool? _isAbilityPresentationShown;

    public string RuntimeId { get; set; } = "";
    public string WeaponId { get; set; } = "";
    public int WeaponLevel { get; set; }
    public WeaponFireState FireState { get; set; }
    public WeaponTargetingPolicyType TargetingPolicyType { get; set; }
    public WeaponAttackPatternType AttackPatternType { get; set; }
    public WeaponImpactShapeType ImpactShapeType { get; set; }
    public WeaponAppliedEffectType AppliedEffectType { get; set; }
    public WeaponSupportEffectType SupportEffectType { get; set; }
    public int Damage { get; set; }
    public float BaseAttackInterval { get; set; }
    public float AttackInterval { get; set; }
    public float FinalAttackInterval { get; set; }
    public float CritChance { get; set; }
    public float CritDamagePercent { get; set; }
    public float AoeRadius { get; set; }
    public int AoeDamage { get; set; }
    public int ChainTargetCount { get; set; }
    public int EffectCharges { get; set; }
    public int CritBonusEffectCharges { get; set; }
    public float SupportEffectValue { get; set; }
    public int AuraBonusDamage { get; set; }
    public float AuraBonusAttackSpeedPercent { get; set; }
    public bool IsReadyToAttack { get; set; }
    public float TimeUntilNextAttack { get; set; }
    public int BurstShotCount { get; set; }
    public int ShotsPerBurst { get; set; }
    public bool IsInBurstCooldown { get; set; }
    public float BurstCooldownRemaining { get; set; }
    public float BurstCooldownDuration { get; set; }
    public bool IsTemporaryBattleWeapon { get; set; }
    public bool IsStunned { get; set; }

    /// <summary>Mirrors the weapon's combat state; called every frame of a run. Null resets the view to rest.</summary>
    public void SyncWeaponRuntime(WeaponRuntime? runtime)
    {
        var wasStunned = IsStunned;
        if (runtime is not null) (WeaponId, WeaponLevel) = (runtime.WeaponId, runtime.Tier);
        Mirror(runtime ?? s_noRuntime);

        var ability = runtime is { HasActiveAbility: true } ? runtime.ActiveAbility : null;
        _activeAbilityCastToken = ability?.State.CastToken ?? 0;
        SyncMasteryVisuals(runtime);
        SyncStunAnimation(wasStunned);
        HoldAbilityDurationBool(
            ability?.AnimationHooks?.durationBoolName,
            ability is { AnimationHooks.holdDurationBoolWhileActive: true, State.IsActive: true });
        if (runtime is not null) SetAbilityPresentationState(ability is { State: { IsCasting: true } or { IsActive: true } });
        ShowBurstCooldown();
    }

    public void PlayFireFlash(float duration)
    {
        SetFlashFill(1f);
        if (!_weaponVisualRenderers.Exists(static renderer => renderer.IsAlive()))
        {
            Log.Warning(Describe(MissingFlashRenderersText), this);
            return;
        }

        KillHitFlash();
        SetHitFlash(_weaponHitFlashIntensity);
        var seconds = MathF.Max(duration, ShortestFlash);
        if (_hitFlashTween is not null && _hitFlashCourse == (_weaponHitFlashIntensity, seconds))
        {
            _hitFlashTween.Restart();
            return;
        }

        _hitFlashCourse = (_weaponHitFlashIntensity, seconds);
        _hitFlashTween = Tween.Value(_weaponHitFlashIntensity, 0f, seconds, SetHitFlash).Ease(Ease.Linear).Target(this).Link(Object);
    }

    /// <summary>Switches the ability look on or off until the next <see cref="SyncWeaponRuntime"/>.</summary>
    public void SetAbilityPresentationState(bool isActive)
    {
        _isRuntimeAbilityPresentationActive = isActive;
        ResolveAbilityPresentation();
    }

    /// <summary>Switches the ability look for a weapon that joins another's ability. Syncs do not reset it.</summary>
    public void SetExternalAbilityPresentationState(bool isActive)
    {
        _isExternalAbilityPresentationActive = isActive;
        ResolveAbilityPresentation();
    }

    private void Mirror(WeaponRuntime runtime)
    {
        FireState = runtime.FireState;
        TargetingPolicyType = runtime.TargetingPolicyType;
        AttackPatternType = runtime.AttackPatternType;
        ImpactShapeType = runtime.ImpactShapeType;
        AppliedEffectType = runtime.AppliedEffectType;
        SupportEffectType = runtime.SupportEffectType;
        Damage = runtime.EffectiveStats.damage;
        BaseAttackInterval = runtime.BaseStats.attackInterval;
        AttackInterval = runtime.EffectiveStats.attackInterval;
        FinalAttackInterval = runtime.CurrentAttackInterval;
        CritChance = runtime.EffectiveStats.critChance;
        CritDamagePercent = runtime.EffectiveStats.critDamagePercent;
        AoeRadius = runtime.EffectiveStats.aoeRadius;
        AoeDamage = runtime.EffectiveStats.aoeDamage;
        ChainTargetCount = runtime.EffectiveStats.chainTargetCount;
        EffectCharges = runtime.EffectiveStats.effectCharges;
        CritBonusEffectCharges = runtime.EffectiveStats.critBonusEffectCharges;
        SupportEffectValue = runtime.BaseStats.supportEffectValue;
        AuraBonusDamage = runtime.AuraBonuses.bonusDamage;
        AuraBonusAttackSpeedPercent = runtime.AuraBonuses.bonusAttackSpeedPercent;
        IsReadyToAttack = runtime.IsReadyToAttack;
        TimeUntilNextAttack = runtime.TimeUntilNextAttack;
        BurstShotCount = runtime.BurstShotCount;
        ShotsPerBurst = runtime.ShotsPerBurst;
        IsInBurstCooldown = runtime.IsInBurstCooldown;
        BurstCooldownRemaining = runtime.BurstCooldownRemaining;
        BurstCooldownDuration = runtime.BurstCooldownDuration;
        IsTemporaryBattleWeapon = runtime.IsTemporaryBattleWeapon;
        IsStunned = runtime.IsStunned;
    }

    private void ResolveAbilityPresentation()
    {
        var isActive = _isRuntimeAbilityPresentationActive || _isExternalAbilityPresentationActive;

        // The slow motion of an ability must not slow down whoever uses it.
        if (_weaponAnimator.IsAlive()) _weaponAnimator.Unscaled = isActive || _isAnimatorUnscaledByDefault;
        if (_weaponView is null || _isAbilityPresentationShown == isActive) return;
        _isAbilityPresentationShown = isActive;
        var (layer, order) = isActive
            ? (_abilitySkillSortingLayerName, _abilitySkillSortingOrder)
            : (_normalSortingLayerName, _normalSortingOrder);
        _weaponView.SetActiveVisualSorting(layer, order - _shapeSortingOrderOffset);
        _weaponView.SetSkillVisualState(isActive);
    }

    /// <summary>While a burst weapon reloads, a faint light rises in it.</summary>
    private void ShowBurstCooldown()
    {
        if (!IsTemporaryBattleWeapon && AttackPatternType == WeaponAttackPatternType.Burst
            && IsInBurstCooldown && BurstCooldownDuration > 0f)
        {
            SetFlashFill(1f - Numbers.Clamp01(BurstCooldownRemaining / BurstCooldownDuration));
            SetHitFlash(_weaponBurstCooldownHitFlashIntensity);
            _wasBurstCoolingDown = true;
            return;
        }

        SetFlashFill(1f);
        if (!_wasBurstCoolingDown) return;
        KillHitFlash();
        SetHitFlash(0f);
        _wasBurstCoolingDown = false;
    }

    private void ResetFlash()
    {
        _wasBurstCoolingDown = false;
        SetFlashFill(1f);
        SetHitFlash(0f);
    }

    private void SetFlashFill(float fill)
    {
        fill = Numbers.Clamp01(fill);
        if (fill == _currentFlashFill) return;
        _currentFlashFill = fill;
        ApplyFlash();
    }

    private void SetHitFlash(float hitFlash)
    {
        hitFlash = Numbers.Clamp01(hitFlash);
        if (hitFlash == _currentHitFlash) return;
        _currentHitFlash = hitFlash;
        ApplyFlash();
    }

    private void ApplyFlash()
    {
        foreach (var renderer in _weaponVisualRenderers)
        {
            if (!renderer.IsAlive()) continue;
            renderer.GetProperties(_materialPropertyBlock);
            _materialPropertyBlock.SetColor(s_flashColorPropertyId, _weaponFlashColor);
            _materialPropertyBlock.SetFloat(s_flashFillPropertyId, _currentFlashFill);
            _materialPropertyBlock.SetFloat(s_hitFlashPropertyId, _currentHitFlash);
            renderer.SetProperties(_materialPropertyBlock);
        }
    }

    private void KillHitFlash() => _hitFlashTween?.Kill();
}
