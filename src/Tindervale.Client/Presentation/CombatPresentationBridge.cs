using Tindervale.Client.Core.Pooling;
using Tindervale.Client.Presentation.Backpack.Dragging;
using Tindervale.Client.Presentation.Backpack.Items;
using Tindervale.Client.Presentation.Enemies;
using Tindervale.Client.Presentation.Projectiles;
using Tindervale.Client.Presentation.Tooltips;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Firing;
using Tindervale.Gameplay.Combat.Projectiles;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Presentation;

/// <summary>
/// Stands between combat and the views of the battle field. It resolves world positions for combat and spawns every
/// projectile, because only the views know where a muzzle is; it also passes immediate feedback to the views. One bridge serves
/// all runs of its scene.
/// </summary>
public sealed partial class CombatPresentationBridge
{
    private const float SmallestRange = 0.01f;

    private readonly BackpackShopDragController _backpackShopDragController;
    private readonly GameplayPresentationSettings _presentationSettings;
    private readonly EnemyFieldPresenter _enemyFieldPresenter;
    private readonly ProjectilePresenter _projectilePresenter;
    private readonly IAudioService _audioService;
    private readonly DamageTooltipPresenter? _damageTooltipPresenter;
    private readonly AttributeChangePresenter? _attributeChangePresenter;
    private readonly MasteryCounterPresenter? _masteryCounterPresenter;
    private readonly float _weaponFlashDuration;
    private readonly float _projectileLifetime;
    private readonly float _projectileMaxDistance;

    // PERF: a cached delegate, passed to combat for every projectile that moves.
    private readonly EnemyWorldPositionResolver _enemyCombatPositionResolver;

    private BattleController? _battleController;
    private WeaponRuntimeService? _weaponRuntimeService;
    private WeaponCombatService? _weaponCombatService;
    private ProjectileService? _projectileService;

    public CombatPresentationBridge(
        BackpackShopDragController backpackShopDragController, GameplayPresentationSettings presentationSettings,
        EnemyFieldPresenter enemyFieldPresenter, ProjectilePresenter projectilePresenter, GameplayVisualPool visualPool,
        IAudioService audioService, float weaponFlashDuration, float projectileLifetime, float projectileMaxDistance)
    {
        ArgumentNullException.ThrowIfNull(backpackShopDragController);
        ArgumentNullException.ThrowIfNull(presentationSettings);
        ArgumentNullException.ThrowIfNull(enemyFieldPresenter);
        ArgumentNullException.ThrowIfNull(projectilePresenter);
        ArgumentNullException.ThrowIfNull(visualPool);
        ArgumentNullException.ThrowIfNull(audioService);
        _backpackShopDragController = backpackShopDragController;
        _presentationSettings = presentationSettings;
        _enemyFieldPresenter = enemyFieldPresenter;
        _projectilePresenter = projectilePresenter;
        _audioService = audioService;
        _weaponFlashDuration = MathF.Max(weaponFlashDuration, 0f);
        _projectileLifetime = MathF.Max(projectileLifetime, SmallestRange);
        _projectileMaxDistance = MathF.Max(projectileMaxDistance, SmallestRange);

        _enemyCombatPositionResolver = TryGetEnemyCombatWorldPosition;

        // Damage numbers are optional: a scene may lack their root or their templates.
        if (presentationSettings.roots?.damageTooltipsRoot is not { } root || !root.IsAlive()) return;
        if (presentationSettings.damageTooltips is { } tooltips && tooltips.tooltipPrefab.IsAlive())
        {
            _damageTooltipPresenter = new DamageTooltipPresenter(
                tooltips, root, presentationSettings.roots.criticalDamageTooltipsRoot, visualPool)
            {
                KeptClear = _enemyFieldPresenter.KeptClear,
            };
        }

        if (presentationSettings.attributeChanges is { } changes && changes.prefab.IsAlive())
            _attributeChangePresenter = new AttributeChangePresenter(changes, root, visualPool);
        if (presentationSettings.masteryCounters is { } counters && counters.prefab.IsAlive())
            _masteryCounterPresenter = new MasteryCounterPresenter(counters, root, visualPool);
    }

    private BackpackPlacedItemsPresenter PlacedItems => _backpackShopDragController.PlacedItemsPresenter;

    public void BindCombatServices(
        BattleController? battleController, WeaponRuntimeService? weaponRuntimeService, WeaponCombatService? weaponCombatService,
        ProjectileService? projectileService)
    {
        _battleController = battleController;
        _weaponRuntimeService = weaponRuntimeService;
        _weaponCombatService = weaponCombatService;
        _projectileService = projectileService;
    }

    /// <summary>Takes all numbers and labels off the field; the next run starts without them.</summary>
    public void UnbindCombatServices()
    {
        _damageTooltipPresenter?.Clear();
        _masteryCounterPresenter?.Clear();
        _attributeChangePresenter?.Clear();
        BindCombatServices(null, null, null, null);
        ResetWeaponCountDamageBonusBatch();
    }

    /// <summary>Advances labels and counters; call it every frame, after the facts have been dispatched.</summary>
    public void Tick()
    {
        FlushWeaponCountDamageBonusBatch();
        _attributeChangePresenter?.Tick(Time.Delta);
        _masteryCounterPresenter?.Tick();
    }
}
