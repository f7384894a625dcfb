/*
 * Sends a sprite from a fixed spot in the backpack to a monster, over and over. Build spreads
 * kinds, targets, starts and progress by index. OnUpdate advances _way; on arrival it tells the
 * monster of the hit and takes the next target, then places the sprite between start and goal.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Stage;

/// <summary>Flies from the backpack to a monster, and then the same again.</summary>
internal sealed class StageShot : Component
{
    private const float SecondsInFlight = 1.2f;

    private static readonly string[] s_kinds = ["Marine", "TheBoy", "Iceman", "Sniper", "Shotgun"];

    private StageMonster[] _monsters = null!;
    private int _target;
    private float _way;
    private Vector2 _start;

    public static StageShot Build(int index, StageMonster[] monsters)
    {
        var shot = new SceneObject("Shot").Add<StageShot>();
        shot.Object.Add<SpriteRenderer>(r =>
        {
            r.Sprite = SpriteStore.Find("effects/shot-" + s_kinds[index % s_kinds.Length]);
            r.LayerName = SortingPlace.DragLayer;
        });
        shot._monsters = monsters;
        // Targets are spread in steps of 11, and later ones follow in steps of 13. Neither shares
        // a factor with 60, so with 60 monsters a shot visits them all.
        shot._target = index * 11 % monsters.Length;
        // Different progress keeps the shots from leaving together: index 3 begins at 0.11.
        shot._way = index * 0.37f % 1f;
        // Seven columns and five rows, then over again: index 40 starts from column 5, row 0.
        shot._start = StageField.Backpack + new Vector2(index % 7 + 0.5f, index / 7 % 5 + 0.8f);
        return shot;
    }

    protected override void OnUpdate()
    {
        _way += Time.Delta / SecondsInFlight;
        if (_way >= 1f)
        {
            // Keeps the remainder, so 1.02 goes on as 0.02 and the rhythm does not drift with the
            // frame rate.
            _way -= 1f;
            // Must come before the target changes, or the wrong monster would flash.
            _monsters[_target].Hit();
            _target = (_target + 13) % _monsters.Length;
        }

        // Read anew on each update, so the shot bends after a walking monster and still meets it.
        var goal = _monsters[_target].Transform.Position;
        var place = Vector2.Lerp(_start, new Vector2(goal.X, goal.Y + 0.3f), _way);
        Transform.Up = new Vector2(goal.X, goal.Y) - _start;
        Transform.LocalPosition = new Vector3(place, 0f);
    }
}
