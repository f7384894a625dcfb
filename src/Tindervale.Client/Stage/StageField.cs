using System.Numerics;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Stage;

/// <summary>The meadow with its road, and the open backpack below it.</summary>
internal static class StageField
{
    private const string Theme = "themes/meadow/";

    public static readonly Vector2 Corner = new(-3.5f, 1.35f);
    public static readonly Vector2 Backpack = new(-3.5f, -4.48f);

    /// <summary>The cells of the road from the door to the gate, counted from the lower left one.</summary>
    private static readonly (int X, int Y)[] s_road =
    [
        (0, 4), (1, 4), (2, 4), (3, 4), (4, 4), (5, 4), (5, 3), (5, 2), (4, 2), (3, 2), (2, 2), (1, 2), (1, 1), (1, 0), (2, 0), (3, 0), (3, -1),
    ];

    /// <summary>A place on the road, 0 at the door and 1 at the gate, and whether the way there leads to the left.</summary>
    public static Vector2 RoadAt(float share, out bool isLeftwards)
    {
        var way = Math.Clamp(share, 0f, 0.9999f) * (s_road.Length - 1);
        var (from, to) = (Center(s_road[(int)way]), Center(s_road[(int)way + 1]));
        isLeftwards = to.X < from.X;
        return Vector2.Lerp(from, to, way - (int)way);
    }

    public static SceneObject Build()
    {
        var root = new SceneObject("Field");
        root.Add<SortingGroup>(g => g.Order = -10_000);
        var ground = Add(root, "field", Corner);
        foreach (var (x, y) in s_road) ground.Child($"plant-{x}-{y}")?.SetActive(false);

        Add(root, "road-start", Center(s_road[0]));
        for (var i = 1; i < s_road.Length - 1; i++) AddRoad(root, i);
        Add(root, "gate", Center(s_road[^1]));
        Show(root, "cloth", Backpack);
        return root;
    }

    private static Vector2 Center((int X, int Y) cell) => Corner + new Vector2(cell.X + 0.5f, cell.Y + 0.5f);

    private static void AddRoad(SceneObject root, int index)
    {
        var back = Center(s_road[index - 1]) - Center(s_road[index]);
        var ahead = Center(s_road[index + 1]) - Center(s_road[index]);
        if (back == -ahead)
        {
            Show(root, "road-straight", Center(s_road[index])).Transform.LocalRotation = back.X == 0f ? 90f : 0f;
            return;
        }

        // As drawn, a corner joins left and below. A quarter turn brings it to below and right, and so on.
        var sum = back + ahead;
        Show(root, "road-corner", Center(s_road[index])).Transform.LocalRotation = (sum.X, sum.Y) switch
        {
            (< 0f, < 0f) => 0f,
            (> 0f, < 0f) => 90f,
            (> 0f, > 0f) => 180f,
            _ => 270f,
        };
    }

    private static SceneObject Add(SceneObject root, string drawing, Vector2 place)
    {
        var figure = Figure.Load(Theme + drawing)!.Build(drawing);
        figure.Transform.SetParent(root.Transform);
        figure.Transform.LocalPosition = new Vector3(place, 0f);
        return figure;
    }

    private static SceneObject Show(SceneObject root, string drawing, Vector2 place)
    {
        var item = new SceneObject(drawing, root.Transform);
        item.Transform.LocalPosition = new Vector3(place, 0f);
        item.Add<SpriteRenderer>(r => r.Sprite = SpriteStore.Find(Theme + drawing));
        return item;
    }
}
