/*
 * Registers a named builder for each theme's ground, door, gate and road tiles, and one for the
 * path arrow. Register walks the field drawings and ties each name to one of the Build methods,
 * which assemble scene objects from pictures and the parts of drawings. CreateSettings looks up
 * the fallback theme's names, so Register has to run before it. Door and gate have animators with
 * a flag called Show: it starts as true, and false sends the door to Open and the lamps to Alarm.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core;

namespace Tindervale.Client.Presentation.Field;

/// <summary>The grounds and roads of all places, under the names that content gives them: "themes/meadow/road-corner@90".</summary>
internal static class RoadTemplates
{
    private const string Fallback = "themes/meadow";
    private const string PlantPrefix = "plant-";

    public static Template<PathPreviewArrowView> Arrow { get; } = new("effects/path-arrow", () =>
    {
        var arrow = new SceneObject();
        var picture = arrow.Transform.AddPicture("effects/path-arrow", BattleOrder.PathPreview);
        arrow.Add<PathPreviewArrowView>(view => view.picture = picture.Object);
        // The pulse scales the picture and not the root, which SetPose moves and turns. Width
        // stays at 1.1 while height swings between 0.95 and 1.25 in each loop.
        arrow.Add<Animator>(a => a.Controller = new AnimatorController().Layer("Base", l => l
            .State("Run", new Clip(0.4f, loop: true).Scale(picture.Transform, static t => new Vector2(1.1f, 1.1f + 0.15f * MathF.Sin(t * MathF.Tau))))));
        return arrow;
    });

    public static void Register()
    {
        Templates.Register(Arrow);
        // A folder counts as a theme by holding field.svg; without that drawing its road tiles are
        // not registered either.
        foreach (var file in Resources.List("art/themes", "field.svg"))
        {
            // Cuts off the leading folder and the file name: art/themes/meadow/field.svg becomes
            // themes/meadow.
            var theme = file["art/".Length..file.LastIndexOf('/')];
            Add(theme + "/field", () => BuildGround(theme + "/field"));
            Add(theme + "/road-start", () => BuildDoor(theme + "/road-start"));
            Add(theme + "/gate", () => BuildGate(theme + "/gate"));
            foreach (var tile in (ReadOnlySpan<string>)["/road-straight", "/road-corner"])
            {
                var drawing = theme + tile;
                Add(drawing, () => BuildTile(drawing, 0f));
                for (var turn = 90; turn < 360; turn += 90)
                {
                    // The lambda needs its own copy. A for loop has one variable for all its
                    // rounds, so a builder that runs after the loop would read 360 from turn.
                    var degrees = turn;
                    Add($"{drawing}@{degrees}", () => BuildTile(drawing, degrees));
                }
            }
        }
    }

    /// <summary>The default road tiles, for themes that have none of their own.</summary>
    public static EnemyRoadPresentationSettings CreateSettings() => new()
    {
        startPrefab = Templates.Find(Fallback + "/road-start"),
        finishPrefab = Templates.Find(Fallback + "/gate"),
        horizontalPrefab = Templates.Find(Fallback + "/road-straight"),
        verticalPrefab = Templates.Find(Fallback + "/road-straight@90"),
        cornerDownLeftPrefab = Templates.Find(Fallback + "/road-corner"),
        cornerDownRightPrefab = Templates.Find(Fallback + "/road-corner@90"),
        cornerUpRightPrefab = Templates.Find(Fallback + "/road-corner@180"),
        cornerUpLeftPrefab = Templates.Find(Fallback + "/road-corner@270"),
    };

    private static void Add(string name, Func<SceneObject> build) => Templates.Register(new Template<SceneObject>(name, build));

    /// <summary>
    /// The four turns share one sprite and differ only in the root's rotation, which counts
    /// counterclockwise. The corner as drawn joins down and left; at 90 it joins down and right, as
    /// CreateSettings pairs them.
    /// </summary>
    private static SceneObject BuildTile(string path, float degrees)
    {
        var tile = new SceneObject();
        tile.Transform.LocalRotation = degrees;
        tile.Add<SpriteRenderer>(r => (r.Sprite, r.Order) = (SpriteStore.Find(path), BattleOrder.Road));
        return tile;
    }

    private static SceneObject BuildGround(string path)
    {
        var drawing = Pictures.RequireFigure(path);
        var ground = drawing.Build();
        ground.Get<SortingGroup>()!.Order = BattleOrder.Ground;
        var plants = ground.Add<FieldGround>();
        foreach (var part in drawing.Parts)
        {
            if (!part.Name.StartsWith(PlantPrefix, StringComparison.Ordinal)) continue;
            // The name carries the cell: plant-3-2 becomes the pieces 3 and 2, thus GridCoord(3,
            // 2). Both must be whole numbers without a minus sign, since the hyphen separates
            // them; otherwise the indexing or int.Parse throws.
            var cell = part.Name[PlantPrefix.Length..].Split('-');
            plants.AddPlant(new GridCoord(int.Parse(cell[0]), int.Parse(cell[1])), ground.Child(part.Name)!);
        }

        return ground;
    }

    /// <summary>The door in which the Sleepless appear. It stands ajar, and opens wide once they come.</summary>
    private static SceneObject BuildDoor(string path)
    {
        var drawing = Pictures.RequireFigure(path);
        var start = new SceneObject();
        var road = start.Transform.Add("Road");

        // It ends round on both sides; the next tile covers the one ahead.
        AddPart(road, drawing, "road").Order = BattleOrder.Road - 1;
        // The frame hangs below Side so that two scales can act together: RoadDoor.Join mirrors
        // Side, while the animator writes the frame's own scale. On a single transform they would
        // overwrite each other.
        var side = start.Transform.Add("Side");
        var frame = AddPart(side, drawing, "door");
        var depth = frame.Object.Add<DepthOrder>();
        // Join uses these three without a null check, so they are filled in here.
        start.Add<RoadDoor>(d => (d.road, d.side, d.depth) = (road, side, depth));
        start.Add<Animator>(a => a.Controller = new AnimatorController().Bool("Show", true).Layer("Base", l => l
            .State("Closed", new Clip(2.4f, loop: true).Scale(frame.Transform, static t => new Vector2(1f, 1f + 0.012f * MathF.Sin(t * MathF.Tau))))
            .State("Open", new Clip(0.9f, loop: true).Scale(frame.Transform, static t => new Vector2(1f + 0.025f * MathF.Sin(t * MathF.Tau), 1f - 0.025f * MathF.Sin(t * MathF.Tau))))
            .Go("Closed", "Open", static p => !p.Bool("Show"), 0.3f)
            .Go("Open", "Closed", static p => p.Bool("Show"), 0.3f)));
        return start;
    }

    /// <summary>The gate into the backpack, one cell below the field. Its bar shakes with every blow and falls with the base.</summary>
    private static SceneObject BuildGate(string path)
    {
        var drawing = Pictures.RequireFigure(path);
        var finish = new SceneObject();
        var gate = finish.Transform.Add("Gate", new Vector2(0f, -1f));
        AddPart(gate, drawing, "road").Order = BattleOrder.Road + 1;
        // Front takes all parts except the road, so a blow shifts the gate as a whole while its
        // piece of road stays in place.
        var front = gate.Add("Front");
        front.Object.Add<SortingGroup>();
        front.Object.Add<DepthOrder>(o => o.footHeight = -0.3f);
        foreach (var part in drawing.Parts)
        {
            if (part.Name != "road") AddPart(front, drawing, part.Name);
        }

        var bar = front.Object.Child("bar")!.Transform;
        // Damage acts only in Whole and Hurt, so a fallen gate no longer shakes, and a new blow
        // during Hurt starts the shaking again. The factor 1 - t lets the swing die down: the
        // bar's limit of 7 degrees is 3.5 halfway through. Fall overshoots to -78, bounces to -66
        // and ends at -74, the angle that Fallen holds, so the bar does not jump between them.
        var controller = new AnimatorController().Trigger("Damage").Trigger("Lose").Trigger("Reset").Bool("Show", true)
            .Layer("Base", l => l
                .State("Whole")
                .State("Hurt", new Clip(0.4f)
                    .Shift(front, static t => new Vector2(0.05f * (1f - t) * MathF.Sin(t * 5f * MathF.Tau), 0f))
                    .Turn(bar, static t => 7f * (1f - t) * MathF.Sin(t * 4f * MathF.Tau)))
                .State("Fall", new Clip(0.7f).Turn(bar, new Curve(Ease.InQuad, (0f, 0f), (0.55f, -78f), (0.75f, -66f), (1f, -74f))))
                .State("Fallen", new Clip(0f).Turn(bar, static _ => -74f))
                .GoAny("Whole", static p => p.Trigger("Reset"))
                .GoAny("Fall", static p => p.Trigger("Lose"))
                .Go("Whole", "Hurt", static p => p.Trigger("Damage"))
                .Go("Hurt", "Hurt", static p => p.Trigger("Damage"))
                .GoWhenDone("Hurt", "Whole")
                .GoWhenDone("Fall", "Fallen"));
        // Lamps are optional in the drawing. Their layer is separate from Base, so they can
        // flicker while the gate shakes or falls.
        if (front.Object.Child("lamps")?.Get<SpriteRenderer>() is { } lamps) AddAlarm(controller, lamps);
        finish.Add<Animator>(a => a.Controller = controller);
        return finish;
    }

    /// <summary>The lamps flicker while monsters are about.</summary>
    private static void AddAlarm(AnimatorController controller, SpriteRenderer lamps) => controller.Layer("Lamps", l => l
        .State("Quiet")
        .State("Alarm", new Clip(0.8f, loop: true)
            .Tint(lamps, static t => Color.Lerp(Color.White, new Color(1f, 0.72f, 0.6f), 0.5f + 0.5f * MathF.Sin(t * MathF.Tau))))
        .Go("Quiet", "Alarm", static p => !p.Bool("Show"))
        .Go("Alarm", "Quiet", static p => p.Bool("Show")));

    private static SpriteRenderer AddPart(Transform parent, Figure drawing, string name)
    {
        // A missing part stops the build with an error that names both drawing and part. Otherwise
        // the child sits at the part's pivot, about which the clips turn and scale it, and the
        // renderer is returned so that callers can set its order.
        var part = drawing.Find(name) ?? throw new InvalidDataException($"'{drawing.Path}' has no part '{name}'.");
        return parent.Add(name, part.Pivot).Object.Add<SpriteRenderer>(r => r.Sprite = part.Sprite);
    }
}
