/*
 * Loads one level when the component is enabled and draws its grid and road each time DeveloperGui
 * raises Draw, until it is disabled. The level comes from a file of its own or, failing that, from
 * the layout database. Position and cell size are read anew on each draw, so the lines follow the
 * field, but a changed levelId counts only after the component is enabled again.
 */
using System.Globalization;
using System.Numerics;
using Tindervale.Client.Bootstrap;
using Tindervale.Client.Presentation.Field;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Levels;

namespace Tindervale.Client.Debugging.SceneViews;

/// <summary>Draws a level's grid and road over the enemy field. To be added to a scene while a level is made.</summary>
public sealed class DrawGizmoLevel : Component
{
    private const float PathPointSize = 0.12f;

    public GameplayBootstrap? gameplayBootstrap;
    public int levelId = 1;

    /// <summary>Gives the road of a level that has no file of its own, as none of the game's levels has.</summary>
    public LayoutDatabaseSO? layoutDatabase;

    /// <summary>
    /// Null when no level was found; Draw then does nothing.
    /// </summary>
    private LevelPathConfigData? _level;

    protected override void OnEnable()
    {
        _level = LoadLevel();
        DeveloperGui.Draw += Draw;
    }

    /// <summary>
    /// Must match the subscription in OnEnable, or the event would keep calling a disabled
    /// component.
    /// </summary>
    protected override void OnDisable() => DeveloperGui.Draw -= Draw;

    private static void DrawGrid(LevelPathConfigData level, Vector3 corner, float cell)
    {
        var color = Color.White.WithAlpha(0.25f);
        var right = new Vector3(level.size.width * cell, 0f, 0f);
        var up = new Vector3(0f, level.size.height * cell, 0f);
        // The bound is inclusive so that the far edge is closed: a field 4 wide and 3 high gets 5
        // upright and 4 level lines.
        for (var i = 0; i <= level.size.width; i++)
        {
            var start = corner + new Vector3(i * cell, 0f, 0f);
            Gizmos.Line(start, start + up, color);
        }

        for (var i = 0; i <= level.size.height; i++)
        {
            var start = corner + new Vector3(0f, i * cell, 0f);
            Gizmos.Line(start, start + right, color);
        }
    }

    private LevelPathConfigData? LoadLevel()
    {
        // The file name pads the number, so level 1 is level_001, whereas the database below is
        // asked for plain "1".
        var path = "Configs/Levels/level_" + levelId.ToString("000", CultureInfo.InvariantCulture);
        // A file that exists wins, and the database is not asked even if reading it yields null.
        if (Resources.Text(path) is { } file) return RecordJson.Read<LevelPathConfigData>(file.Text);
        if (layoutDatabase?.levelDatabase is { } levels && levels.TryGetLevel(levelId.ToString(CultureInfo.InvariantCulture), out var level)
            && layoutDatabase.TryGetLayout(level.fieldLayoutId, out var layout))
            return new LevelPathConfigData { levelId = level.levelId, size = layout.size, path = layout.path };
        Log.Error("Level config not found at Resources/" + path, this);
        return null;
    }

    private void Draw()
    {
        if (_level is null || !gameplayBootstrap.IsAlive()) return;
        var settings = gameplayBootstrap.PresentationSettings;
        if (!settings.roots.enemyFieldRoot.IsAlive()) return;
        // The root's position serves as the grid's corner, from which columns run along +X and
        // rows along +Y.
        var corner = settings.roots.enemyFieldRoot.Position;
        var cell = settings.enemyField.fieldCellSize;
        DrawGrid(_level, corner, cell);
        DrawPath(_level, new GridToWorldMapper(corner, cell), cell);
    }

    private static void DrawPath(LevelPathConfigData level, GridToWorldMapper field, float cell)
    {
        var green = new Color(0f, 1f, 0f);
        for (var i = 0; i < level.path.Length; i++)
        {
            var place = field.ToWorld(level.path[i]);
            Gizmos.Sphere(place, cell * PathPointSize, green);
            // The first point has no predecessor, so n points are joined by n - 1 lines.
            if (i > 0) Gizmos.Line(field.ToWorld(level.path[i - 1]), place, green);
        }
    }
}
