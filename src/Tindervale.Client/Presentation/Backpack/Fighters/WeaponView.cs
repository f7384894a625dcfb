using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Backpack.Fighters;

/// <summary>
/// A weapon as it stands in the backpack. It has two looks, one below the highest tier and one at it; whoever shows the
/// weapon chooses the look and asks here for the parts of the one that is shown.
/// </summary>
public sealed class WeaponView : SceneComponentBase
{
    public const string FirePointName = "Projectail_FrontSpawnPoint";
    public const string MergeHighlightName = "MergeHighlight";

    public Transform? firePoint;

    /// <summary>Where a mastery's charge counter is attached.</summary>
    public Transform? chargeCounterAnchor;

    public WeaponAnimationEventRelay? defaultMergeLevelAnimationEventRelay;
    public WeaponAnimationEventRelay? maxMergeLevelAnimationEventRelay;

    /// <summary>The fallback animator for looks that have none of their own.</summary>
    public Animator animator = null!;

    public SortingGroup[] sortingGroup = [];

    /// <summary>What fades with the weapon.</summary>
    public List<SpriteRenderer> spriteRenderers = [];

    public SceneObject? maxMergeLevelVisualRoot;
    public SceneObject? defaultMergeLevelVisualRoot;
    public SceneObject? skillVisualRoot;
    public SceneObject? mergeHighlightVisualRoot;

    // The merge highlight has two forms: one behind the cloth, and one for a weapon that was taken off it.
    public SceneObject? clothHighlight;
    public SceneObject? liftedHighlight;

    public SceneObject? defaultMasteryElectricianEyesVisual;
    public SceneObject? defaultMasteryElectricianGunLightVisual;
    public SceneObject? maxMergeLevelMasteryElectricianEyesVisual;
    public SceneObject? maxMergeLevelMasteryElectricianGunLightVisual;
    public SceneObject? defaultMasteryIcemanSnowVisual;
    public SceneObject? maxMergeLevelMasteryIcemanSnowVisual;
    public ParticleEffect? spawnOffVisual;

    /// <summary>Seconds that a removed weapon stays for its last effect.</summary>
    public float spawnOffVisualBeforeRemovalDelay;

    private readonly List<SortingGroup> _foundGroups = [];
    private readonly List<SpriteRenderer> _foundRenderers = [];

    public Transform? FirePoint => firePoint;

    public Transform? ChargeCounterAnchor => chargeCounterAnchor;

    public Animator Animator => animator;

    public SortingGroup[] SortingGroup => sortingGroup;

    public IReadOnlyList<SpriteRenderer> SpriteRenderers => spriteRenderers;

    /// <summary>The first object of that name, depth first from the root itself on.</summary>
    public static Transform? FindChildRecursive(Transform? root, string? childName)
    {
        if (root is null || string.IsNullOrEmpty(childName)) return null;
        return root.Name == childName ? root : root.Object.Descendant(childName)?.Transform;
    }

    /// <summary>Hides the weapon and plays its removal effect. Returns false if it has none.</summary>
    public bool TryPlaySpawnOffVisual(out float removalDelay)
    {
        removalDelay = 0f;
        if (!spawnOffVisual.IsAlive()) return false;
        maxMergeLevelVisualRoot?.SetActive(false);
        defaultMergeLevelVisualRoot?.SetActive(false);
        spawnOffVisual.Stop(clear: true);
        spawnOffVisual.Play();
        removalDelay = spawnOffVisualBeforeRemovalDelay;
        return true;
    }

    public void SetAlpha(float alpha)
    {
        alpha = Numbers.Clamp01(alpha);
        foreach (var renderer in spriteRenderers)
        {
            if (renderer.IsAlive()) renderer.Color = renderer.Color.WithAlpha(alpha);
        }
    }

    public void SetMaxMergeLevelVisualState(bool isMaxMergeLevel)
    {
        maxMergeLevelVisualRoot?.SetActive(isMaxMergeLevel);
        defaultMergeLevelVisualRoot?.SetActive(!isMaxMergeLevel);
    }

    public void SetSkillVisualState(bool isSkillActive) => skillVisualRoot?.SetActive(isSkillActive);

    public void SetLifted(bool isLifted)
    {
        clothHighlight?.SetActive(!isLifted);
        liftedHighlight?.SetActive(isLifted);
    }

    public void SetMergeHighlightState(bool isActive) => mergeHighlightVisualRoot?.SetActive(isActive);

    public SceneObject? GetMasteryElectricianEyesVisual(bool isMaxMergeLevel) =>
        isMaxMergeLevel ? maxMergeLevelMasteryElectricianEyesVisual : defaultMasteryElectricianEyesVisual;

    public SceneObject? GetMasteryElectricianGunLightVisual(bool isMaxMergeLevel) =>
        isMaxMergeLevel ? maxMergeLevelMasteryElectricianGunLightVisual : defaultMasteryElectricianGunLightVisual;

    public SceneObject? GetMasteryIcemanSnowVisual(bool isMaxMergeLevel) =>
        isMaxMergeLevel ? maxMergeLevelMasteryIcemanSnowVisual : defaultMasteryIcemanSnowVisual;

    public SceneObject? GetActiveVisualRoot()
    {
        if (maxMergeLevelVisualRoot is { ActiveSelf: true }) return maxMergeLevelVisualRoot;
        return defaultMergeLevelVisualRoot is { ActiveSelf: true } ? defaultMergeLevelVisualRoot : null;
    }

    public Animator? GetActiveAnimator() => GetActiveVisualRoot()?.Find<Animator>() ?? animator;

    public Transform? GetActiveFirePoint() => FindChildRecursive(GetActiveVisualRoot()?.Transform, FirePointName) ?? firePoint;

    public WeaponAnimationEventRelay? GetActiveAnimationEventRelay()
    {
        if (maxMergeLevelVisualRoot is { ActiveSelf: true })
        {
            return maxMergeLevelAnimationEventRelay
                ?? maxMergeLevelVisualRoot.Find<WeaponAnimationEventRelay>(inactive: true)
                ?? defaultMergeLevelAnimationEventRelay;
        }

        return defaultMergeLevelAnimationEventRelay ?? defaultMergeLevelVisualRoot?.Find<WeaponAnimationEventRelay>(inactive: true);
    }

    /// <summary>Moves the look that is shown to another place in the drawing order.</summary>
    public void SetActiveVisualSorting(string sortingLayerName, int sortingOrder)
    {
        if (GetActiveVisualRoot() is not { } root) return;
        _foundGroups.Clear();
        root.FindAll(_foundGroups, inactive: true);
        foreach (var group in _foundGroups) (group.LayerName, group.Order) = (sortingLayerName, sortingOrder);
        _foundRenderers.Clear();
        root.FindAll(_foundRenderers, inactive: true);
        foreach (var renderer in _foundRenderers) renderer.LayerName = sortingLayerName;
    }

    public bool TryGetDefaultMergeLevelVisualWorldPosition(out Vector3 worldPosition)
    {
        worldPosition = defaultMergeLevelVisualRoot?.Transform.Position ?? Vector3.Zero;
        return defaultMergeLevelVisualRoot is not null;
    }

    protected override void OnWake()
    {
        base.OnWake();
        if (spawnOffVisual.IsAlive()) spawnOffVisual.Stop(clear: true);
    }
}
