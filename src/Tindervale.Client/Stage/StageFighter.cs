/*
 * Places a fighter in a backpack cell and turns it towards one monster frame by frame. Build
 * derives drawing, cell and target from the index and looks up the movable parts, which a drawing
 * may lack. OnUpdate mirrors the figure, swings the arm, tilts the head and lets the body breathe.
 * The monsters must exist before Build, since the target is taken from their array and kept.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Stage;

/// <summary>Stands in its pocket and keeps its weapon on one of the monsters.</summary>
internal sealed class StageFighter : Component
{
    private const int Columns = 7;

    private static readonly string[] s_kinds = ["TheBoy", "ElectricCoil", "TheBoy", "SpeedFlag", "TheBoy", "DamageFlag"];

    private StageMonster _target = null!;
    private Transform? _arm;
    private Vector3 _armRest;
    private Transform? _head;
    private Transform? _body;

    public static StageFighter Build(int index, StageMonster[] monsters)
    {
        // Kind and number cycle separately: index 7 gives kind 1 and number 4, so
        // "ElectricCoil-4".
        var figure = Figure.Load($"fighters/{s_kinds[index % s_kinds.Length]}-{1 + index % 4}")!.Build("Fighter");
        figure.Get<SortingGroup>()!.LayerName = SortingPlace.TowerLayer;
        // Cells fill row by row from the lower left, and 0.5 centres the figure: index 9 lands at
        // 2.5, 1.5 from the corner.
        figure.Transform.LocalPosition =
            new Vector3(StageField.Backpack + new Vector2(index % Columns + 0.5f, index / Columns + 0.5f), 0f);
        var fighter = figure.Add<StageFighter>();
        // Steps of 7 spread the aim: with 60 monsters, index 9 takes monster 3.
        fighter._target = monsters[index * 7 % monsters.Length];
        fighter._arm = figure.Child("arm")?.Transform;
        fighter._armRest = fighter._arm?.LocalPosition ?? default;
        fighter._head = figure.Child("head")?.Transform;
        fighter._body = figure.Child("body")?.Transform;
        return fighter;
    }

    protected override void OnUpdate()
    {
        var way = _target.Transform.Position - Transform.Position;
        // The absolute value ignores the side, which the mirroring below handles. The added 0.5
        // keeps a target straight above from giving a full 90 degrees: 3 up and 0 across gives
        // about 80.5.
        var raised = float.RadiansToDegrees(MathF.Atan2(way.Y, MathF.Abs(way.X) + 0.5f));
        Transform.LocalScale = new Vector2(way.X > 0f ? -1f : 1f, 1f);
        if (_arm is not null)
        {
            // The arm turns at most 200 degrees a second, so a swing of 90 takes 0.45 seconds.
            _arm.LocalRotation = Numbers.RotateTowards(_arm.LocalRotation, -raised, Time.Delta * 200f);
            // Shifts the arm from its rest position, not its last one, so the offset cannot pile
            // up; at -30 degrees it is -0.11.
            _arm.LocalPosition = new Vector3(_armRest.X + 0.22f * MathF.Sin(float.DegreesToRadians(_arm.LocalRotation)), _armRest.Y, 0f);
        }

        if (_head is not null) _head.LocalRotation = -raised * 0.15f;
        // The position shifts the phase, so neighbouring columns do not breathe in step.
        if (_body is not null) _body.LocalScale = new Vector2(1f, 1f + 0.02f * MathF.Sin(Time.Now * 4f + Transform.Position.X));
    }
}
