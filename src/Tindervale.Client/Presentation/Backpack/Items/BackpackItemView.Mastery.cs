using System.Diagnostics.CodeAnalysis;
using Tindervale.Client.Presentation.Backpack.Fighters;
using Tindervale.Client.Presentation.Backpack.Mastery;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Combat;

namespace Tindervale.Client.Presentation.Backpack.Items;

// Glowing eyes, snow, wind: what shows that a weapon is mastered. The wanted look outlasts the art that shows it.
public sealed partial class BackpackItemView
{
    public const string MasteryPoisonVisualName = "VFX_GreenStone";
    public const string MasteryMineShineVisualName = "VFX_Mine_shine";

    private const float IcemanSnowBurstDuration = 1.5f;

    private readonly List<SpeedFlagMasteryVisualSet> _masterySpeedFlagVisualSets = [];
    private readonly List<DamageFlagMasteryVisualSet> _masteryDamageFlagVisualSets = [];
    private readonly List<EngineerMasteryAuraVisual> _masteryEngineerAuraVisuals = [];
    private readonly List<AndroidMasteryVisualSet> _masteryAndroidVisualSets = [];
    private readonly List<TomahawkMasteryVisualSet> _masteryTomahawkVisualSets = [];
    private readonly List<LumberjackMasteryVisualSet> _masteryLumberjackVisualSets = [];

    private SceneObject? _masteryPoisonVisual;
    private SceneObject? _masteryElectricianEyesVisual;
    private SceneObject? _masteryElectricianGunLightVisual;
    private SceneObject? _masteryIcemanSnowVisual;
    private SceneObject? _masteryMineShineVisual;

    private WeaponMasteryLook _masteryLook;
    private bool _isMasteryIcemanSnowBurstActive;
    private Tween? _masteryIcemanSnowBurstTween;

    /// <summary>Sets the red mastery look directly, for the dragged copy, which has no runtime to sync with.</summary>
    public void SetDamageFlagMasteryRedVisualState(bool isActive) =>
        SetMasteryLook(_masteryLook with { HasDamageFlagShine = false, IsDamageFlagRed = isActive });

    /// <summary>Lets it snow for a moment; false if the weapon has no snow.</summary>
    public bool TryPlayIcemanMasterySnowBurst()
    {
        if (_masteryIcemanSnowVisual is not { } snow) return false;
        _isMasteryIcemanSnowBurstActive = true;
        ApplyMasteryVisuals();
        var effects = new List<ParticleEffect>();
        snow.FindAll(effects, inactive: true);
        foreach (var effect in effects)
        {
            effect.Stop(clear: true);
            effect.Play();
        }

        _masteryIcemanSnowBurstTween?.Kill();
        _masteryIcemanSnowBurstTween = new Sequence().Wait(IcemanSnowBurstDuration).Call(EndIcemanSnowBurst).Unscaled().Target(this);
        return true;
    }

    public bool TryPlayAndroidMasteryXpVfx()
    {
        foreach (var set in _masteryAndroidVisualSets) set.PlayBlueXp();
        return _masteryAndroidVisualSets.Count > 0;
    }

    public bool TrySetTomahawkMasteryWind(bool isActive)
    {
        if (_masteryTomahawkVisualSets.Count == 0) return false;
        SetMasteryLook(_masteryLook with { HasTomahawkWind = isActive });
        return true;
    }

    public bool TryGetTomahawkMasteryChargeCounterAnchor([NotNullWhen(true)] out Transform? anchor)
    {
        anchor = _masteryTomahawkVisualSets.Count > 0 ? _masteryTomahawkVisualSets[0].ChargeCounterAnchor : null;
        return anchor is not null;
    }

    private void SyncMasteryVisuals(WeaponRuntime? runtime)
    {
        if (runtime is null) EndIcemanSnowBurst();
        SetMasteryLook(runtime is null ? default : WeaponMasteryLook.Of(runtime) with { HasTomahawkWind = _masteryLook.HasTomahawkWind });
    }

    private void SetMasteryLook(in WeaponMasteryLook look)
    {
        if (look == _masteryLook) return;
        _masteryLook = look;
        ApplyMasteryVisuals();
    }

    private void ApplyMasteryVisuals()
    {
        var look = _masteryLook;
        _masteryPoisonVisual?.SetActive(look.IsPoisonous);
        _masteryElectricianEyesVisual?.SetActive(look.HasElectricianEyes);
        _masteryElectricianGunLightVisual?.SetActive(look.HasElectricianGunLight);
        _masteryIcemanSnowVisual?.SetActive(look.HasIcemanSnow || _isMasteryIcemanSnowBurstActive);
        _masteryMineShineVisual?.SetActive(look.HasMineShine);
        foreach (var set in _masteryLumberjackVisualSets) set.SetEyesActive(look.HasLumberjackEyes);
        foreach (var set in _masterySpeedFlagVisualSets) set.SetStates(look.HasSpeedFlagLightning, look.HasSpeedFlagShine);
        foreach (var set in _masteryDamageFlagVisualSets) set.SetStates(look.HasDamageFlagShine, look.IsDamageFlagRed);
        foreach (var aura in _masteryEngineerAuraVisuals) aura.SetActive(look.HasEngineerAura);
        foreach (var set in _masteryTomahawkVisualSets) set.SetWindActive(look.HasTomahawkWind);
    }

    private void EndIcemanSnowBurst()
    {
        _masteryIcemanSnowBurstTween?.Kill();
        _masteryIcemanSnowBurstTween = null;
        if (!_isMasteryIcemanSnowBurstActive) return;
        _isMasteryIcemanSnowBurstActive = false;
        ApplyMasteryVisuals();
    }

    private void CacheMasteryVisuals(SceneObject instance)
    {
        var isMaxLevel = _currentVisualLevel == CurrentMaxMergeLevel;
        _masteryPoisonVisual = WeaponView.FindChildRecursive(instance.Transform, MasteryPoisonVisualName)?.Object;
        _masteryElectricianEyesVisual = _weaponView?.GetMasteryElectricianEyesVisual(isMaxLevel);
        _masteryElectricianGunLightVisual = _weaponView?.GetMasteryElectricianGunLightVisual(isMaxLevel);
        _masteryIcemanSnowVisual = _weaponView?.GetMasteryIcemanSnowVisual(isMaxLevel);
        _masteryMineShineVisual = WeaponView.FindChildRecursive(instance.Transform, MasteryMineShineVisualName)?.Object;
        instance.FindAll(_masteryLumberjackVisualSets, inactive: true);
        instance.FindAll(_masterySpeedFlagVisualSets, inactive: true);
        instance.FindAll(_masteryDamageFlagVisualSets, inactive: true);
        instance.FindAll(_masteryEngineerAuraVisuals, inactive: true);
        instance.FindAll(_masteryAndroidVisualSets, inactive: true);
        instance.FindAll(_masteryTomahawkVisualSets, inactive: true);
    }

    private void ForgetMasteryVisuals()
    {
        _masteryPoisonVisual = null;
        _masteryElectricianEyesVisual = null;
        _masteryElectricianGunLightVisual = null;
        _masteryIcemanSnowVisual = null;
        _masteryMineShineVisual = null;
        _masteryLumberjackVisualSets.Clear();
        _masterySpeedFlagVisualSets.Clear();
        _masteryDamageFlagVisualSets.Clear();
        _masteryEngineerAuraVisuals.Clear();
        _masteryAndroidVisualSets.Clear();
        _masteryTomahawkVisualSets.Clear();
    }
}
