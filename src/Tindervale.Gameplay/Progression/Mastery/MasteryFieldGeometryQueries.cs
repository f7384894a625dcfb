/*
 * Counts the cells of a weapon's field effect that lie off the road, a number that the mastery
 * rules multiply by a damage percentage. SetLevelPathConfig has to run first, since it stores the
 * field size and the road cells that CountNonRoadFieldCells reads. Until a config with a positive
 * width and height has been set, each count is 0.
 */
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Progression.Mastery;

/// <summary>Knows which cells of the enemy field are road.</summary>
public sealed class MasteryFieldGeometryQueries
{
    private readonly EnemyFieldEffectShapeResolver _shapeResolver = new();
    private readonly List<GridCoord> _fieldCells = [];
    private readonly HashSet<GridCoord> _roadCells = [];

    private GridSize _fieldSize;
    private bool _hasFieldSize;

    public void SetLevelPathConfig(LevelPathConfigData? levelPathConfig)
    {
        // Cleared before the size is checked, so that a null or empty config leaves no road of the
        // previous level behind.
        _roadCells.Clear();
        _fieldSize = levelPathConfig?.size ?? default;
        _hasFieldSize = _fieldSize is { width: > 0, height: > 0 };
        if (!_hasFieldSize) return;
        foreach (var cell in levelPathConfig?.path ?? [])
        {
            if (_fieldSize.Contains(cell)) _roadCells.Add(cell);
        }
    }

    /// <summary>Cells of the weapon's field effect that no enemy ever walks on.</summary>
    public int CountNonRoadFieldCells(WeaponRuntime? runtime)
    {
        if (runtime is null || !_hasFieldSize || runtime.EnemyFieldEffectType == EnemyFieldEffectType.None) return 0;
        _shapeResolver.RebuildOccupiedCells(runtime.EnemyFieldEffectShapeType, runtime.Placement, _fieldSize, _fieldCells);
        var count = 0;
        foreach (var cell in _fieldCells)
        {
            if (!_roadCells.Contains(cell)) count++;
        }

        return count;
    }
}
