using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core.Visuals;

namespace Tindervale.Client.Presentation;

/// <summary>
/// How the battle field looks: one record of the gameplay scene, whose groups go to the presenters that draw that part of
/// the field. Nothing writes it while the scene lives. Times are seconds, lengths units of the world.
/// </summary>
public sealed class GameplayPresentationSettings
{
    public GameplayCameraSettings cameras = new();
    public GameplaySceneRootsSettings roots = new();
    public GameplayVisualCatalogSettings visuals = new();
    public BackpackPresentationSettings backpack = new();
    public EnemyFieldPresentationSettings enemyField = new();
    public ProjectilePresentationSettings projectiles = new();
    public DamageTooltipPresentationSettings damageTooltips = new();
    public MasteryCounterPresentationSettings masteryCounters = new();
    public AttributeChangePresentationSettings attributeChanges = new();
    public GameplayVisualPoolSettings visualPool = new();
    public BossIntroPresentationSettings bossIntro = new();
    public BackpackHpBarPresentationSettings backpackHpBar = new();
}

public sealed class GameplayCameraSettings
{
    public Camera? worldCamera;
    public Camera? uiCamera;
}

/// <summary>The objects of the scene below which presenters place theirs.</summary>
public sealed class GameplaySceneRootsSettings
{
    /// <summary>The lower left corner of the backpack's grid.</summary>
    public Transform? backpackGridRoot;

    public Transform? backpackGridCellsRoot;
    public Transform? backpackThemeGridCellsRoot;
    public Transform? backpackThemeWallRoot;
    public Transform? backpackBlockedLabelsRoot;
    public Transform? backpackPreviewHighlightsRoot;
    public Transform? backpackPlacedItemsRoot;
    public Transform? backpackDragItemRoot;

    /// <summary>The lower left corner of the enemy field.</summary>
    public Transform? enemyFieldRoot;

    public Transform? enemyRoadRoot;
    public Transform? enemyFieldEffectsRoot;
    public Transform? enemyFieldEffectPreviewRoot;
    public Transform? spawnedEnemiesRoot;
    public Transform? projectilesRoot;
    public Transform? healthBarCanvasRoot;
    public Transform? damageTooltipsRoot;
    public Transform? criticalDamageTooltipsRoot;
    public Transform? locationVisualRoot;

    /// <summary>Where the firefighter's wave leaves the backpack and becomes wide.</summary>
    public Transform? fireFighterProjectilePoint;
}

public sealed class GameplayVisualCatalogSettings
{
    public WeaponVisualCatalog? weaponVisualCatalog;
    public WeaponStatPresentationConfig? weaponStatPresentationConfig;
    public EnemyVisualCatalog? enemyVisualCatalog;
    public VisualThemeCatalog? visualThemeCatalog;
}

public sealed class GameplayVisualPoolSettings
{
    /// <summary>Destroys the pooled views when the gameplay scene ends.</summary>
    public bool clearOnGameplayDispose = true;
}

/// <summary>The slow motion in which a boss enters. Delay and duration are real seconds.</summary>
public sealed class BossIntroPresentationSettings
{
    public float showDelay = 0.35f;
    public float duration = 1.5f;
    public float timeScale = 0.5f;
}
