/*
 * Builds the scene object of one monster from the figure at a path: its tree of transforms, its
 * animation layers and its EnemyView. The constructor loads and measures the drawing; Build then
 * nests Entrance, Facing, Body and the figure, so that each kind of movement has a transform of
 * its own. The health bar hangs on the root, outside that chain, and is not scaled with the
 * entrance. The Add methods put their layers into one shared controller, which goes to the
 * animator last. Layers run side by side, so a monster can walk, be poisoned and jolt at once.
 */
using System.Numerics;
using Tindervale.Client.Common;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Units;

namespace Tindervale.Client.Enemies;

/// <summary>Makes a walking monster out of its drawing.</summary>
internal sealed class MonsterBuilder
{
    /// <summary>
    /// Relative to the root. Entrance stands at this height and the figure is moved back up by the
    /// same 0.3, so the drawing stays where it was while scaling starts from the feet.
    /// </summary>
    private const float FeetHeight = -0.3f;

    /// <summary>The height in the world at which the counters along the upper edge end.</summary>
    private const float Ceiling = 7.05f;

    /// <summary>
    /// The floor for DistanceScale. For a boss 3 units tall from the feet, feet at 4.05 or lower
    /// give full size, at 4.55 give 2.5 / 3 = 0.83, and at 6 would give 0.35, which is raised to
    /// 0.66.
    /// </summary>
    private const float SmallestBossScale = 0.66f;

    // The order within a monster.
    private const int ShadowOrder = -1;
    private const int StatusOrder = 1;
    private const int BarOrder = 2;

    private static readonly Material s_flash = new(MaterialKind.Flash);

    private readonly string _path;
    private readonly Figure _drawing;
    private readonly bool _isBoss;
    private readonly Rect _outline;
    /// <summary>
    /// One for each builder, because the clips hold on to this monster's own transforms; sharing it
    /// would move the parts of another.
    /// </summary>
    private readonly AnimatorController _controller = new();

    private MonsterBuilder(string path)
    {
        _path = path;
        _drawing = Pictures.RequireFigure(path);
        // The path alone decides: "monsters/boss-switcher" is a boss. This changes size, bar,
        // gait, the Cast state and the distance scaling.
        _isBoss = path.Contains("boss-", StringComparison.Ordinal);
        _outline = OutlineOf(_drawing);
    }

    /// <summary>
    /// Enlarges the shadow and the status signs only; the figure is drawn at its own size.
    /// </summary>
    private float Size => _isBoss ? 1.9f : 1f;

    public static SceneObject Build(string path) => new MonsterBuilder(path).Build();

    /// <summary>
    /// Joins the bounds of the visible parts. One reaching from 0 to 1 in height and another from
    /// 0.8 to 1.4 give 0 to 1.4. At least one part must be visible, or low and high keep their
    /// extreme starting values.
    /// </summary>
    private static Rect OutlineOf(Figure drawing)
    {
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var part in drawing.Parts)
        {
            if (part.IsHidden) continue;
            low = Vector2.Min(low, part.Pivot + part.Sprite.Bounds.Min);
            high = Vector2.Max(high, part.Pivot + part.Sprite.Bounds.Max);
        }

        return Rect.Between(low, high);
    }

    private SceneObject Build()
    {
        var root = new SceneObject();
        root.Add<SortingGroup>();

        // Everything grows out of the feet: when it comes through the door, turns round, squashes and stretches.
        var entrance = root.Transform.Add("Entrance", new Vector2(0f, FeetHeight));
        var shadow = entrance.AddPicture("ui/shadow", ShadowOrder);
        shadow.Transform.LocalScale = new Vector2(0.4f * Size);
        var facing = entrance.Add("Facing");
        var body = facing.Add("Body");
        var figure = body.AddFigure(_drawing, place: new Vector2(0f, -FeetHeight));
        // Hidden parts get the material too. Each part must be found under its name in the figure
        // and have a renderer, otherwise building fails here.
        foreach (var part in _drawing.Parts) figure.Descendant(part.Name)!.Get<SpriteRenderer>()!.Material = s_flash;
        // Converts the shooting point from the drawing's coordinates to those of Body, which start
        // at the feet: the fallback height of 0.2 becomes 0.5. The status signs use the same point
        // as their middle.
        var shoot = (_drawing.Find("body")?.Shoot ?? new Vector2(0f, 0.2f)) - new Vector2(0f, FeetHeight);

        var relay = root.Add<AnimationEventRelay>();

        // Bosses are so tall that a bar over their heads would be out of the picture.
        var bar = EnemyHpBarBuilder.Build(
            root.Transform, new Vector2(0f, _isBoss ? FeetHeight - 0.15f : _outline.MaxY + 0.1f), _isBoss, BarOrder);
        AddMoves(new MonsterMoves(figure, body), relay);
        AddEntrance(entrance);
        AddStatuses(facing, body, figure, shoot);
        if (_isBoss) AddBossSigns(figure);
        // Comes after the Add methods, so the controller already has its parameters and layers.
        var animator = root.Add<Animator>(a => a.Controller = _controller);
        root.Add<EnemyView>(view =>
        {
            (view.hpBar, view.statusAnimator, view.facingRoot, view.bodyRoot) = (bar, animator, facing, figure.Transform);
            view.shootPointTransform = body.Add("ShootPoint", shoot);
            (view.deathEffectDuration, view.hitFlashFadeDuration) = (0.35f, 0.16f);
        });
        return root;
    }

    private void AddMoves(MonsterMoves moves, AnimationEventRelay relay)
    {
        // The first matching arm wins: named monsters come before the boss arm, and the rest walk
        // with the usual gait.
        var gait = _path switch
        {
            "monsters/runner" => new Gait(0.42f, 22f),
            "monsters/teddy" => new Gait(0.55f, 16f),
            "monsters/duvet" or "monsters/mattress" => new Gait(1f, 12f),
            _ when _isBoss => new Gait(1.3f, 10f),
            _ => Gait.Usual,
        };
        // Declares parameters for the status layers as well as for the moves. The names are plain
        // strings, so a change here must be repeated in the conditions that read them.
        _controller.Bool("IFrozen").Bool("IStun").Bool("IPoisoned").Bool("IBrokenShield").Trigger("IElectrified")
            .Bool(EnemyView.IceParameter);
        if (_isBoss) _controller.Trigger("Skill");
        _controller.Layer("Moves", l =>
        {
            l.State("Walk", moves.Walk(gait)).State("WalkSlowed", moves.WalkSlowed(gait)).State("Sleep", moves.Sleep());
            // Reachable from any state, so a stun also breaks off a cast.
            l.GoAny("Sleep", static p => p.Bool("IStun"));
            if (_isBoss)
            {
                l.State("Cast", moves.Cast(relay.Callback1));
                l.GoAny("Cast", static p => p.Trigger("Skill")).GoWhenDone("Cast", "Walk", 0.15f);
            }

            // Waking leads to Walk even for a slowed monster; the next transition then takes it on
            // to WalkSlowed. A finished cast takes the same way.
            l.Go("Sleep", "Walk", static p => !p.Bool("IStun"));
            l.Go("Walk", "WalkSlowed", static p => p.Bool("IFrozen"), 0.2f).Go("WalkSlowed", "Walk", static p => !p.Bool("IFrozen"), 0.2f);
        });
    }

    /// <summary>Monsters come out of a door, not out of the air.</summary>
    private void AddEntrance(Transform entrance)
    {
        var group = entrance.Object.Add<Engine.UI.CanvasGroup>();
        var values = _controller.Float(EnemyView.EntranceParameter, 1f).Values;
        // The clip has no length of its own and follows the parameter: 0 gives half size and full
        // transparency, 0.5 gives three quarters and half, 1 the full monster. The parameter
        // starts at 1, so a monster is visible unless something lowers it. The distance factor is
        // multiplied in here because both act on the same transform.
        _controller.Layer("Entrance", l => l.State("Come", new Clip(0f)
            .Scale(entrance, _ => (0.5f + 0.5f * values.Float(EnemyView.EntranceParameter)) * DistanceScale(entrance))
            .Fade(group, _ => values.Float(EnemyView.EntranceParameter))));
    }

    /// <summary>Far up the road a boss looks smaller, or its face would be behind the counters.</summary>
    private float DistanceScale(Transform feet) =>
        _isBoss ? Math.Clamp((Ceiling - feet.Position.Y) / (_outline.MaxY - FeetHeight), SmallestBossScale, 1f) : 1f;

    private void AddStatuses(Transform facing, Transform body, SceneObject figure, Vector2 middle)
    {
        // Drawings without shut eyes are allowed, and the frost then sits near the head's own
        // origin; a part named "head" is required.
        var eyes = _drawing.Find("eyes-shut");
        var head = figure.Descendant("head")!.Transform;
        var frost = head.AddPicture("effects/slowed", 100, (eyes?.Sprite.Bounds.Center ?? default) + new Vector2(0f, 0.1f * Size));
        // Hangs on facing, not on body, so the jolt that shakes the body does not move the ice.
        var ice = facing.AddPicture("effects/frozen", StatusOrder, middle + new Vector2(0f, 0.02f));
        var poison = body.AddPicture("effects/poisoned", StatusOrder, middle + new Vector2(0f, 0.1f * Size));
        var acid = body.AddPicture("effects/corroded", StatusOrder, middle);
        var shock = body.AddPicture("effects/electrified", StatusOrder, middle);
        foreach (var sign in (ReadOnlySpan<SpriteRenderer>)[frost, ice, poison, acid, shock])
        {
            sign.Transform.LocalScale = new Vector2(Size);
            sign.Object.SetActive(false);
        }

        // The pulse runs through a whole sine wave from t = 0 to 1, so the loop closes without a
        // jump. At t = 0.25 the frost is 1.05 times as high.
        AddStatus("Frost", frost, static p => p.Bool("IFrozen"), static t => new Vector2(1f, 1f + 0.05f * MathF.Sin(t * MathF.Tau)));
        AddStatus("Ice", ice, static p => p.Bool(EnemyView.IceParameter), static _ => Vector2.One);
        AddStatus("Poison", poison, static p => p.Bool("IPoisoned"), static t => new Vector2(1f + 0.09f * MathF.Sin(t * MathF.Tau)));
        AddStatus("Acid", acid, static p => p.Bool("IBrokenShield"), static t => new Vector2(1f, 1f + 0.08f * MathF.Sin(t * MathF.Tau)));
        // Started by a trigger and left when the clip is done, unlike the other signs, which last
        // as long as their flag. The sign turns in jumps of 137 degrees: at t = 0.3 it stands at 2
        // * 137 = 274.
        _controller.Layer("Shock", l => l.State("None")
            .State("Jolt", new Clip(0.45f).Show(shock.Object, static t => t < 0.95f)
                .Turn(shock.Transform, static t => (int)(t * 7f) * 137f)
                .Shift(body, static t => new Vector2(0.02f * MathF.Sin(t * 8f * MathF.Tau), 0f)))
            .GoAny("Jolt", static p => p.Trigger("IElectrified")).GoWhenDone("Jolt", "None"));

        // Measured from the feet: an outline ending at 0.9 puts the sheep at 0.9 + 0.3 + 0.24 =
        // 1.44. Bosses get a smaller gap. Ice hides the sheep even during a stun, though the
        // sleeping pose stays.
        var sheep = facing.AddFigure(Pictures.RequireFigure("effects/status-stun"), BarOrder, new Vector2(0f, _outline.MaxY - FeetHeight + (_isBoss ? 0.05f : 0.24f)));
        sheep.SetActive(false);
        sheep.Add<SheepOverhead>();
        _controller.Layer("Sheep", l => l.State("None").State("Count", new Clip(0f).Show(sheep, static _ => true))
            .Go("None", "Count", static p => p.Bool("IStun") && !p.Bool(EnemyView.IceParameter))
            .Go("Count", "None", static p => !p.Bool("IStun") || p.Bool(EnemyView.IceParameter)));
    }

    /// <summary>
    /// Gives the sign a layer of its own with one condition for both directions, so On and Off
    /// cannot both be called for. The clip sets the whole scale, hence Size is multiplied in again:
    /// a boss's frost peaks at 1.05 * 1.9 = 1.995.
    /// </summary>
    private void AddStatus(string name, SpriteRenderer sign, Func<AnimatorValues, bool> isOn, Func<float, Vector2> scale)
    {
        _controller.Layer(name, l => l.State("Off")
            .State("On", new Clip(0.9f, loop: true).Show(sign.Object, static _ => true).Scale(sign.Transform, t => scale(t) * Size))
            .Go("Off", "On", isOn).Go("On", "Off", p => !isOn(p)));
    }

    private void AddBossSigns(SceneObject figure)
    {
        // The racing parameter and its layer exist only for bosses whose drawing has a ring.
        if (figure.Descendant("ring") is { } ring)
        {
            _controller.Bool(EnemyView.RacingParameter).Layer("Race", l => l.State("Calm")
                .State("Race", new Clip(0.25f, loop: true).Show(ring, static _ => true)
                    .Turn(ring.Transform, static t => 6f * MathF.Sin(t * MathF.Tau)))
                .Go("Calm", "Race", static p => p.Bool(EnemyView.RacingParameter))
                .Go("Race", "Calm", static p => !p.Bool(EnemyView.RacingParameter)));
        }

        if (_path != "monsters/boss-switcher") return;
        _controller.Int(EnemyView.PassiveParameter);
        AddHood(figure, "hood-speed", EnemyPassiveType.SpeedFromElectrified, -62f);
        AddHood(figure, "hood-pillow", EnemyPassiveType.DefenseFromSlow, 62f);
        AddHood(figure, "hood-call", EnemyPassiveType.PoisonHeals, 48f);
    }

    /// <summary>Of the three hoods the one stands upright whose turn it is.</summary>
    private void AddHood(SceneObject figure, string part, EnemyPassiveType passive, float hanging)
    {
        // A drawing without this hood gets no layer for it. The part's name also names the layer,
        // which keeps the hoods apart: when the passive changes, one rises to 0 degrees while
        // another sinks to its hanging angle, both over 0.3.
        if (figure.Descendant(part) is not { } hood) return;
        _controller.Layer(part, l => l
            .State("Hang", new Clip(0f).Turn(hood.Transform, _ => hanging))
            .State("Stand", new Clip(0f).Turn(hood.Transform, static _ => 0f))
            .Go("Hang", "Stand", p => p.Int(EnemyView.PassiveParameter) == (int)passive, 0.3f)
            .Go("Stand", "Hang", p => p.Int(EnemyView.PassiveParameter) != (int)passive, 0.3f));
    }
}
