using System.Numerics;
using Tindervale.Client.Presentation.Backpack.Fighters;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Backpack.Items;

/// <summary>
/// One weapon in the backpack, or the copy that hangs on the pointer. It shows the art of the weapon's tier, plays its
/// animations and follows its state in combat.
/// </summary>
public sealed partial class BackpackItemView : Component
{
    private const string DefaultName = "BackpackItemView";
    private const string WeaponVisualRootName = "WeaponVisualRoot";
    private const float SmallestScale = 0.01f;
    private const float SmallestMove = 0.00001f;
    private const int CurrentMaxMergeLevel = 4;

    private readonly List<SpriteRenderer?> _weaponVisualRenderers = [];
    private readonly List<SortingGroup> _weaponVisualSortingGroups = [];

    private Transform _weaponVisualRoot = null!;
    private SceneObject? _weaponVisualInstance;
    private Template? _currentWeaponVisualPrefab;
    private WeaponView? _weaponView;
    private WeaponLevelVisualSet? _levelVisualSet;
    private Transform? _fireOriginTransform;
    private float _weaponVisualScale = 1f;

    /// <summary>The tier that is shown; 0 for none.</summary>
    private int _currentVisualLevel;

    private string _normalSortingLayerName = SortingPlace.DefaultLayer;
    private int _normalSortingOrder;
    private string _abilitySkillSortingLayerName = SortingPlace.DefaultLayer;
    private int _abilitySkillSortingOrder;
    private int _shapeSortingOrderOffset;

    public void Initialize(Transform parent)
    {
        Transform.SetParent(parent);
        Object.Name = DefaultName;
        _weaponVisualRoot = new SceneObject(WeaponVisualRootName, Transform).Transform;
    }

    public void BindRuntimeId(string? runtimeId)
    {
        RuntimeId = runtimeId ?? "";
        Object.Name = RuntimeId.Length == 0 ? DefaultName : $"{DefaultName}_{RuntimeId}";
    }

    public void BindItemData(string weaponId, int weaponLevel) => (WeaponId, WeaponLevel) = (weaponId, weaponLevel);

    /// <summary>Brings the weapon's art in line with the look. Art that fits already stays as it is.</summary>
    public void SetVisual(in BackpackItemLook look)
    {
        _shapeSortingOrderOffset = CountCellsInFront(look.CellPositions, look.CellSize, look.VisualPosition);
        _weaponFlashColor = look.Config?.FlashColor ?? Color.White;
        _weaponHitFlashIntensity = Numbers.Clamp01(look.Config?.HitFlashIntensity ?? DefaultHitFlashIntensity);
        _weaponBurstCooldownHitFlashIntensity =
            Numbers.Clamp01(look.Config?.BurstCooldownHitFlashIntensity ?? DefaultBurstCooldownHitFlashIntensity);
        _normalSortingLayerName = look.SortingLayerName;
        _normalSortingOrder = look.SortingOrder;
        _abilitySkillSortingLayerName =
            string.IsNullOrWhiteSpace(look.AbilitySortingLayerName) ? look.SortingLayerName : look.AbilitySortingLayerName;
        _abilitySkillSortingOrder = look.AbilitySortingOrder;

        RebuildVisual(look.Config?.BackpackVisualPrefab, look.Level, look.VisualPosition);
        foreach (var group in _weaponVisualSortingGroups)
            (group.LayerName, group.Order) = (_normalSortingLayerName, _normalSortingOrder - _shapeSortingOrderOffset);
        _isAbilityPresentationShown = null;
        SetVisualAlpha(look.Alpha);
        WeaponLevel = look.Level;
        _hasLastAimNormalizedAngle = false;
        ResetFlash();
    }

    public void SetWeaponVisualScale(float scale)
    {
        _weaponVisualScale = MathF.Max(scale, SmallestScale);
        _weaponVisualRoot.LocalScale = new Vector2(_weaponVisualScale);
    }

    public void SetWorldPosition(Vector3 worldPosition) => Transform.Position = worldPosition;

    public void SetMergeHighlightState(bool isActive) => _weaponView?.SetMergeHighlightState(isActive);

    /// <summary>Takes the weapon off its cloth, so that the cells below it are seen.</summary>
    public void LiftOffCloth()
    {
        foreach (var cloth in _weaponVisualRenderers)
        {
            if (cloth.IsAlive()) cloth.Enabled = false;
        }

        _weaponView?.SetLifted(true);
    }

    public Vector3 GetWorldCenter() => Transform.Position;

    public Vector3 GetProjectileSpawnWorldPosition() => (_fireOriginTransform ?? Transform).Position;

    /// <summary>Gets where a charge counter is attached, falling back to the view itself. Always returns true.</summary>
    public bool TryGetChargeCounterAnchor(out Transform anchor)
    {
        if (_weaponView?.ChargeCounterAnchor is { } own) anchor = own;
        else if (TryGetTomahawkMasteryChargeCounterAnchor(out var found)) anchor = found;
        else anchor = Transform;
        return true;
    }

    public bool TryGetMergeImpactVisualTargetWorldPosition(out Vector3 worldPosition)
    {
        worldPosition = Vector3.Zero;
        return _weaponView?.TryGetDefaultMergeLevelVisualWorldPosition(out worldPosition) ?? false;
    }

    /// <summary>Plays the removal effect, if any. The caller destroys the view after the returned delay.</summary>
    public bool TryPlaySpawnOffVisual(out float removalDelay)
    {
        removalDelay = 0f;
        return _weaponView?.TryPlaySpawnOffVisual(out removalDelay) ?? false;
    }

    protected override void OnDisable()
    {
        KillHitFlash();
        ResetFlash();
    }

    protected override void OnDestroy() => EndIcemanSnowBurst();

    /// <summary>
    /// How many cells the weapon rises above its drawing's origin where nothing of it lies directly below: there it must not
    /// cover whoever stands in front.
    /// </summary>
    private static int CountCellsInFront(IReadOnlyList<Vector3> cells, float cellSize, Vector3 origin)
    {
        if (cellSize <= 0.0001f) return 0;
        var originHalves = HalvesOf(origin);
        var highest = 0f;
        for (var i = 0; i < cells.Count; i++)
        {
            var halves = HalvesOf(cells[i]);
            if (halves.X == originHalves.X || halves.Y <= originHalves.Y || Covers((halves.X, halves.Y - 2))) continue;
            highest = MathF.Max(highest, (cells[i].Y - origin.Y) / cellSize);
        }

        return (int)MathF.Ceiling(highest);

        // Middles of cells lie on halves, since the item stands in the middle of its shape.
        (int X, int Y) HalvesOf(Vector3 place) =>
            (Numbers.RoundToInt(place.X / cellSize * 2f), Numbers.RoundToInt(place.Y / cellSize * 2f));

        bool Covers((int X, int Y) wanted)
        {
            for (var i = 0; i < cells.Count; i++)
            {
                if (HalvesOf(cells[i]) == wanted) return true;
            }

            return false;
        }
    }

    private void RebuildVisual(Template? prefab, int level, Vector3 localPosition)
    {
        if (!prefab.IsAlive())
        {
            ClearVisual();
            return;
        }

        level = Math.Clamp(level, 1, CurrentMaxMergeLevel);
        if (prefab == _currentWeaponVisualPrefab && level == _currentVisualLevel && _weaponVisualInstance.IsAlive()
            && Vector3.Distance(_weaponVisualRoot.LocalPosition, localPosition) <= SmallestMove) return;
        ClearVisual();
        _weaponVisualRoot.LocalPosition = localPosition;
        _weaponVisualRoot.LocalScale = new Vector2(_weaponVisualScale);
        var instance = _weaponVisualInstance = Templates.Create(prefab, _weaponVisualRoot);
        _currentWeaponVisualPrefab = prefab;
        _currentVisualLevel = level;

        _levelVisualSet = instance.Find<WeaponLevelVisualSet>();
        _levelVisualSet?.ShowLevel(level);
        CacheFlashRenderers();
        _weaponView = instance.Find<WeaponView>(inactive: true);
        CacheMasteryVisuals(instance);
        SetMergeHighlightState(false);
        _weaponView?.SetMaxMergeLevelVisualState(level == CurrentMaxMergeLevel);
        CacheAnimator(instance);
        CacheSortingGroups(instance);
        SyncStunAnimation(wasStunned: false);
        ResetFlash();
        ApplyMasteryVisuals();
    }

    private void CacheFlashRenderers()
    {
        _weaponVisualRenderers.Clear();
        _hasLoggedMissingAngleAnimator = _hasLoggedMissingAngleParameter = false;
        if (_levelVisualSet is { } levels) _weaponVisualRenderers.Add(levels.GetLevelRenderer(_currentVisualLevel));
        else Log.Warning(Describe(MissingFlashRenderersText), this);
    }

    private void CacheSortingGroups(SceneObject instance)
    {
        if (_weaponView is { } view) _weaponVisualSortingGroups.AddRange(view.SortingGroup);
        else instance.FindAll(_weaponVisualSortingGroups, inactive: true);
        if (_levelVisualSet?.SortingGroup is { } own) _weaponVisualSortingGroups.Add(own);
    }

    private void SetVisualAlpha(float alpha)
    {
        _weaponView?.SetAlpha(alpha);
        if (_weaponView is not null) return;
        foreach (var renderer in _weaponVisualRenderers)
        {
            if (renderer.IsAlive()) renderer.Color = renderer.Color.WithAlpha(Numbers.Clamp01(alpha));
        }
    }

    private void ClearVisual()
    {
        StopMergeSpawnReset();
        KillHitFlash();
        ResetFlash();
        _weaponVisualRenderers.Clear();
        _weaponVisualSortingGroups.Clear();
        ForgetAnimator();
        EndIcemanSnowBurst();
        ForgetMasteryVisuals();
        _fireOriginTransform = null;
        _weaponView = null;
        _levelVisualSet = null;
        _currentWeaponVisualPrefab = null;
        _currentVisualLevel = 0;
        Lifetime.Destroy(_weaponVisualInstance);
        _weaponVisualInstance = null;
    }
}
