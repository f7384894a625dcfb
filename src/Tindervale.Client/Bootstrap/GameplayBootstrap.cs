/*
 * Carries the authored settings of the gameplay scene and checks them in ValidateDependencies. The
 * checks go from the outside in: first that the sections exist, then what the backpack, the field
 * and the runtime need from them. All of them end in Require or RequireAssigned of the base class,
 * mostly through the small helpers at the end, which take the name of a setting from the call
 * itself. A new setting needs its check after that of the section it belongs to.
 */
using System.Runtime.CompilerServices;
using Tindervale.Client.Core;
using Tindervale.Client.Presentation;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Client.Bootstrap;

/// <summary>
/// Holds what is authored for the gameplay scene. On wake-up it reports the first missing or invalid setting; the scene
/// keeps running regardless.
/// </summary>
public sealed class GameplayBootstrap : SceneComponentBase
{
    /// <summary>
    /// Off, it skips every check below, and missing settings show only where they are used.
    /// </summary>
    public bool checkRefs = true;
    public GameplayPresentationSettings presentationSettings = new();
    public GameplayRuntimeSettings runtimeSettings = new();
    public GameplayLoopSettings loopSettings = new();
    /// <summary>
    /// Has no default, unlike the settings above, so it has to be assigned from outside.
    /// </summary>
    public PerkDatabaseSO? perkDatabase;

    public GameplayPresentationSettings PresentationSettings => presentationSettings;

    public GameplayRuntimeSettings RuntimeSettings => runtimeSettings;

    public GameplayLoopSettings LoopSettings => loopSettings;

    public PerkDatabaseSO? PerkDatabase => perkDatabase;

    /// <summary>
    /// The order decides which problem is reported first, and it keeps later checks from reading
    /// through a section that is null.
    /// </summary>
    protected override void ValidateDependencies()
    {
        if (!checkRefs) return;
        CheckSections();
        CheckBackpack();
        CheckField();
        CheckRuntimeSettings();
        // While the preview is off, its section and its arrow may be missing.
        if (runtimeSettings.enablePathPreviewAtLevelStart) CheckPathPreview();
        // Zero is refused here, whereas the duration below may be 0.
        Require(loopSettings.shopOfferCount > 0, "loopSettings.shopOfferCount must be greater than zero.");
        RequireNotNegative(loopSettings.perksPlaceholderDuration);
        RequireAssigned(perkDatabase, nameof(perkDatabase));
    }

    /// <summary>
    /// Parents come before children: enemyField is checked before enemyField.road is read. Sections
    /// not listed here, such as blockedCells or preview, are checked right before their members.
    /// </summary>
    private void CheckSections()
    {
        RequirePresent(presentationSettings);
        RequirePresent(presentationSettings.cameras);
        RequirePresent(presentationSettings.roots);
        RequirePresent(presentationSettings.visuals);
        RequirePresent(presentationSettings.backpack);
        RequirePresent(presentationSettings.enemyField);
        RequirePresent(presentationSettings.enemyField.road);
        RequirePresent(presentationSettings.projectiles);
        RequirePresent(presentationSettings.backpackHpBar);
        RequirePresent(presentationSettings.backpack.grid);
    }

    /// <summary>
    /// Runs through the grid, the blocked cells, the preview, the placed items and the dragged
    /// item, each with its section and its root in the scene.
    /// </summary>
    private void CheckBackpack()
    {
        RequireInScene(presentationSettings.roots.backpackGridRoot);
        RequireInScene(presentationSettings.roots.backpackGridCellsRoot);
        RequireInScene(presentationSettings.roots.backpackThemeGridCellsRoot);
        RequireInScene(presentationSettings.roots.backpackThemeWallRoot);
        RequireTemplate(presentationSettings.backpack.grid.cellPrefab);
        Require(presentationSettings.backpack.grid.cellSize > 0f, "presentationSettings.backpack.grid.cellSize must be greater than zero.");
        // A scale of 1 fills the whole cell and is allowed; 0 and anything above 1 are refused.
        Require(
            presentationSettings.backpack.grid.cellVisualScale is > 0f and <= 1f,
            "presentationSettings.backpack.grid.cellVisualScale must be in (0,1].");

        // Has to stay ahead of the two label templates, which are read through this section.
        RequirePresent(presentationSettings.backpack.blockedCells);
        RequireInScene(presentationSettings.roots.backpackBlockedLabelsRoot);
        RequireTemplate(presentationSettings.backpack.blockedCells.labelPrefab);
        RequireTemplate(presentationSettings.backpack.blockedCells.unavailableLabelPrefab);

        RequirePresent(presentationSettings.backpack.preview);
        RequireInScene(presentationSettings.roots.backpackPreviewHighlightsRoot);
        RequireTemplate(presentationSettings.backpack.preview.highlightPrefab);

        RequirePresent(presentationSettings.backpack.placedItems);
        RequireInScene(presentationSettings.roots.backpackPlacedItemsRoot);
        RequirePresent(presentationSettings.backpack.dragItem);
        RequireInScene(presentationSettings.roots.backpackDragItemRoot);
    }

    /// <summary>
    /// Relies on CheckSections for cameras, roots, visuals, enemyField, its road and backpackHpBar,
    /// all of which it reads without asking again.
    /// </summary>
    private void CheckField()
    {
        RequireInScene(presentationSettings.cameras.worldCamera);
        RequireInScene(presentationSettings.roots.enemyFieldRoot);
        RequireInScene(presentationSettings.roots.enemyRoadRoot);
        RequireInScene(presentationSettings.roots.enemyFieldEffectsRoot);
        RequireInScene(presentationSettings.roots.enemyFieldEffectPreviewRoot);
        RequireInScene(presentationSettings.roots.spawnedEnemiesRoot);
        // The catalogs are not templates, but they too are engine objects that need not stand in
        // the scene, so the same helper serves.
        RequireTemplate(presentationSettings.visuals.weaponVisualCatalog);
        RequireTemplate(presentationSettings.visuals.enemyVisualCatalog);
        Require(presentationSettings.enemyField.fieldCellSize > 0f, "presentationSettings.enemyField.fieldCellSize must be greater than zero.");
        // A road needs all eight pieces: start, finish, two straights and four corners.
        RequireTemplate(presentationSettings.enemyField.road.startPrefab);
        RequireTemplate(presentationSettings.enemyField.road.finishPrefab);
        RequireTemplate(presentationSettings.enemyField.road.horizontalPrefab);
        RequireTemplate(presentationSettings.enemyField.road.verticalPrefab);
        RequireTemplate(presentationSettings.enemyField.road.cornerUpRightPrefab);
        RequireTemplate(presentationSettings.enemyField.road.cornerUpLeftPrefab);
        RequireTemplate(presentationSettings.enemyField.road.cornerDownRightPrefab);
        RequireTemplate(presentationSettings.enemyField.road.cornerDownLeftPrefab);
        RequireTemplate(presentationSettings.backpackHpBar.prefab);
        RequireInScene(presentationSettings.roots.healthBarCanvasRoot);
        RequireInScene(presentationSettings.roots.projectilesRoot);
        RequireInScene(presentationSettings.roots.locationVisualRoot);
    }

    /// <summary>
    /// Zero passes for every cost, weight, count and delay here; only the arrow speed must be above
    /// it.
    /// </summary>
    private void CheckRuntimeSettings()
    {
        RequireNotNegative(runtimeSettings.blockedCellUnlockCost);
        RequireNotNegative(runtimeSettings.rvPawnStartLevelIndex);
        // Checked before its two weights are read.
        RequirePresent(runtimeSettings.rvPawnTierWeights);
        RequireNotNegative(runtimeSettings.rvPawnTierWeights.maxTierWeight);
        RequireNotNegative(runtimeSettings.rvPawnTierWeights.lowerTierWeight);
        RequireNotNegative(runtimeSettings.slowDecayIntervalSeconds);
        RequireNotNegative(runtimeSettings.slowDecayChargesPerTick);
        RequireNotNegative(runtimeSettings.pathPreviewArrowCount);
        RequireNotNegative(runtimeSettings.pathPreviewDelayBeforeFirstArrow);
        RequireNotNegative(runtimeSettings.pathPreviewArrowSpawnInterval);
        RequireNotNegative(runtimeSettings.pathPreviewDelayAfterLastArrow);
        Require(runtimeSettings.pathPreviewArrowSpeed > 0f, "runtimeSettings.pathPreviewArrowSpeed must be greater than zero.");
    }

    /// <summary>
    /// Called only while the preview is enabled, which is why CheckSections does not ask for this
    /// section.
    /// </summary>
    private void CheckPathPreview()
    {
        // Calls Require directly, because the message has to name the condition as well as the
        // path.
        Require(
            presentationSettings.enemyField.pathPreview is not null,
            "presentationSettings.enemyField.pathPreview must be assigned when path preview is enabled.");
        RequireTemplate(presentationSettings.enemyField.pathPreview.arrowPrefab);
    }

    // The compiler fills in the path from the argument as it is written in the call.

    private void RequirePresent(object? value, [CallerArgumentExpression(nameof(value))] string path = "") =>
        Require(value is not null, $"{path} must be assigned.");

    /// <summary>
    /// For engine objects that may live outside the scene, such as prefabs and catalogs.
    /// </summary>
    private void RequireTemplate(EngineObject? value, [CallerArgumentExpression(nameof(value))] string path = "") =>
        RequireAssigned(value, path);

    /// <summary>
    /// Differs from RequireTemplate only in sceneOnly, which limits the check to objects of the
    /// scene.
    /// </summary>
    private void RequireInScene(EngineObject? value, [CallerArgumentExpression(nameof(value))] string path = "") =>
        RequireAssigned(value, path, sceneOnly: true);

    /// <summary>
    /// Whole numbers are converted to float on the way in. NaN fails the comparison and is reported
    /// like a negative value. For loopSettings.perksPlaceholderDuration at -1 the message is
    /// "loopSettings.perksPlaceholderDuration must be non-negative."
    /// </summary>
    private void RequireNotNegative(float value, [CallerArgumentExpression(nameof(value))] string path = "") =>
        Require(value >= 0f, $"{path} must be non-negative.");
}
