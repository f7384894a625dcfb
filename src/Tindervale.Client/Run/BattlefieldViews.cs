/*
 * Builds the presenters that draw the battle field and wires them to one shared visual pool. The
 * constructor checks its scene references and creates the parts in order of dependency: the pool
 * first, the combat bridge last. Tick then runs once a frame and advances the bridge, the
 * projectiles, the reward flights and the pool. Clear empties the views between runs without
 * replacing them, so the same instances are filled again by the next run.
 */
using System.Numerics;
using Autofac;
using Tindervale.Client.Core.Pooling;
using Tindervale.Client.Presentation;
using Tindervale.Client.Presentation.Backpack.Dragging;
using Tindervale.Client.Presentation.Effects;
using Tindervale.Client.Presentation.Enemies;
using Tindervale.Client.Presentation.Field;
using Tindervale.Client.Presentation.Projectiles;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Run;

/// <summary>The presenters of the battle field. They live as long as the scene and show one run after another.</summary>
public sealed class BattlefieldViews
{
    /// <summary>The middle of the enemy field, in cells.</summary>
    public static readonly Vector2 FieldCenter = new(3.5f, 2.5f);

    private const string PoolName = "Gameplay Visual Pool";
    private const float ProjectileLifetime = 8f;
    private const float ProjectileMaxDistance = 100f;

    /// <summary>
    /// Kept for Clear, which reads the pool setting at the moment of clearing and not at
    /// construction.
    /// </summary>
    private readonly GameplayPresentationSettings _settings;

    public BattlefieldViews(
        BackpackShopDragController board, GameplayPresentationSettings settings, BattleDebugSettings? debugSettings, IAudioService audioService,
        float weaponFlashDuration, ILifetimeScope objectResolver)
    {
        // Catches a missing backpack section as well as a missing placedItems reference, before
        // anything has been created.
        if (settings.backpack?.placedItems is null)
            throw new InvalidOperationException("GameplayRuntimeController requires backpack scene references to be assigned.");
        _settings = settings;
        // Must exist before the enemy field, the projectiles, the world effects and the bridge,
        // which all receive this same pool.
        Pool = new GameplayVisualPool(PoolName);
        EnemyField = new EnemyFieldPresenter(settings.enemyField, settings.roots, settings.visuals, Pool, debugSettings);
        BaseHpBar = new BackpackHpBarPresenter(settings.backpackHpBar, settings.roots, settings.enemyField, objectResolver);
        Theme = new ThemeSceneVisualsPresenter(settings.roots);
        Projectiles = new ProjectilePresenter(settings.projectiles, settings.roots, settings.visuals, Pool, audioService);
        WorldEffects = new SpawnedWorldEffectPresenter(settings.roots, settings.visuals, Pool);
        // A reference that is set but no longer alive is refused like a missing one.
        if (settings.roots.projectilesRoot is not { } projectilesRoot || !projectilesRoot.IsAlive())
            throw new InvalidOperationException("GameplayRuntimeController requires roots.projectilesRoot for reward flights.");
        RewardFlights = new RewardFlightOrchestrator(projectilesRoot);
        // Comes last because it is given the finished EnemyField and Projectiles; moved further
        // up, it would receive null for them.
        Bridge = new CombatPresentationBridge(
            board, settings, EnemyField, Projectiles, Pool, audioService, weaponFlashDuration, ProjectileLifetime, ProjectileMaxDistance);
    }

    public GameplayVisualPool Pool { get; }

    public EnemyFieldPresenter EnemyField { get; }

    public BackpackHpBarPresenter BaseHpBar { get; }

    public ThemeSceneVisualsPresenter Theme { get; }

    public ProjectilePresenter Projectiles { get; }

    public SpawnedWorldEffectPresenter WorldEffects { get; }

    public RewardFlightOrchestrator RewardFlights { get; }

    public CombatPresentationBridge Bridge { get; }

    /// <summary>Advances the views; call it after the frame's facts have been dispatched.</summary>
    public void Tick(float deltaTime)
    {
        // The bridge holds the projectile presenter and goes first, so whatever it changes there
        // is seen by Projectiles.Tick in the same frame.
        Bridge.Tick();
        Projectiles.Tick();
        RewardFlights.Tick(deltaTime);
        Pool.Tick(deltaTime);
    }

    /// <summary>Empties the field; the next run fills it again.</summary>
    public void Clear()
    {
        // Dispose ends a run here, not the object's life: the properties keep their instances, and
        // the next run uses them again. A presenter added to this class has to bear that too.
        RewardFlights.Dispose();
        BaseHpBar.Dispose();
        EnemyField.Dispose();
        Theme.Clear();
        Projectiles.Dispose();
        WorldEffects.Clear();
        // The pool goes last, after the presenters that share it have let go of the run. It stays
        // filled for the next run only if the pool settings exist and clearOnGameplayDispose is
        // false; without settings it is emptied.
        if (_settings.visualPool is null or { clearOnGameplayDispose: true }) Pool.Clear();
    }
}
