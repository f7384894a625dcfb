/*
 * Shows the road of a chosen layout by handing it to an EnemyRoadPresenter made just for this
 * preview. Rebuild removes the earlier road, checks the database and layout id, and only then
 * makes a new presenter; Clear removes the road and forgets the presenter. ValidateDependencies
 * states what must be assigned beforehand.
 */
using Tindervale.Client.Core;
using Tindervale.Client.Presentation;
using Tindervale.Client.Presentation.Field;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core.Levels;

namespace Tindervale.Client.Debugging.SceneViews;

/// <summary>Lays the road of any field without a run, to look at it.</summary>
public sealed class EnemyRoadPreviewDebug : SceneComponentBase
{
    public LayoutDatabaseSO? layoutDatabase;
    public string fieldLayoutId = "";
    public Transform? enemyFieldRoot;
    public Transform? enemyRoadRoot;
    public float fieldCellSize = 1f;
    public EnemyRoadPresentationSettings roadSettings = new();

    /// <summary>
    /// The only handle on the road that was laid, null while there is none to clear.
    /// </summary>
    private EnemyRoadPresenter? _roadPresenter;

    public void Rebuild()
    {
        // Comes before the checks, so a failed rebuild leaves no outdated road that could pass for
        // the requested one.
        Clear();
        if (!layoutDatabase.IsAlive())
        {
            Log.Error("EnemyRoadPreviewDebug requires LayoutDatabaseSO.", this);
        }
        else if (string.IsNullOrWhiteSpace(fieldLayoutId))
        {
            Log.Error("EnemyRoadPreviewDebug requires fieldLayoutId.", this);
        }
        else if (!layoutDatabase.TryGetLayout(fieldLayoutId, out var layout))
        {
            Log.Error($"EnemyRoadPreviewDebug could not resolve layout '{fieldLayoutId}'.", this);
        }
        else
        {
            var roots = new GameplaySceneRootsSettings { enemyFieldRoot = enemyFieldRoot, enemyRoadRoot = enemyRoadRoot };
            // Made anew each time, so edited settings, roots and cell size take effect. It is
            // stored before its Rebuild runs, so Clear can still reach it if that throws.
            _roadPresenter = new EnemyRoadPresenter(roadSettings, roots, fieldCellSize);
            _roadPresenter.Rebuild(layout);
        }
    }

    public void Clear()
    {
        // A second call in a row does nothing.
        _roadPresenter?.Clear();
        _roadPresenter = null;
    }

    /// <summary>
    /// The layout id is not required here; Rebuild reports an empty or unknown one when it is used.
    /// </summary>
    protected override void ValidateDependencies()
    {
        RequireAssigned(layoutDatabase, nameof(layoutDatabase));
        RequireAssigned(enemyFieldRoot, nameof(enemyFieldRoot));
        RequireAssigned(enemyRoadRoot, nameof(enemyRoadRoot));
        RequireAssigned(roadSettings.startPrefab, nameof(roadSettings.startPrefab));
        RequireAssigned(roadSettings.finishPrefab, nameof(roadSettings.finishPrefab));
        RequireAssigned(roadSettings.horizontalPrefab, nameof(roadSettings.horizontalPrefab));
        RequireAssigned(roadSettings.verticalPrefab, nameof(roadSettings.verticalPrefab));
        RequireAssigned(roadSettings.cornerUpRightPrefab, nameof(roadSettings.cornerUpRightPrefab));
        RequireAssigned(roadSettings.cornerUpLeftPrefab, nameof(roadSettings.cornerUpLeftPrefab));
        RequireAssigned(roadSettings.cornerDownRightPrefab, nameof(roadSettings.cornerDownRightPrefab));
        RequireAssigned(roadSettings.cornerDownLeftPrefab, nameof(roadSettings.cornerDownLeftPrefab));
        // Rebuild does not check the size itself, so this is the only test of it here.
        Require(fieldCellSize > 0f, "fieldCellSize must be greater than zero.");
    }
}
