using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core.Units;

namespace Tindervale.Client.Presentation.Enemies;

/// <summary>Makes a walking monster out of its drawing.</summary>
internal sealed class MonsterBuilder
{
    private const float FeetHeight = -0.3f;

    /// <summary>At the size of its drawing a boss would hide its whole escort.</summary>
    private const float BossScale = 0.86f;

    /// <summary>Even right below the counters a boss towers over its escort.</summary>
    private const float SmallestBossScale = 0.74f;

    private const float SmallestScale = 0.58f;

    /// <summary>At full size the hoods that lean aside would hide the upright one.</summary>
    private const float LeaningHoodScale = 0.7f;

    /// <summary>How far the sheep jump above the middle of their row.</summary>
    private const float SheepReach = 0.3f;

    // Sorting orders of the parts within a monster.
    private const int ShadowOrder = -1;
    private const int StatusOrder = 1;
    private const int SheepOrder = 2;
    private const int SignsOrder = 3;

    /// <summary>Where bosses have their faces, in shares of their reach from the feet.</summary>
    private static readonly Rect s_face = Rect.Between(new Vector2(-0.8f, 0.38f), new Vector2(0.8f, 1f));

    private static readonly Material s_flash = new(MaterialKind.Flash);

    private readonly string _path;
    private readonly Figure _drawing;
    private readonly bool _isBoss;
    private readonly Rect _outline;

    /// <summary>Where the drawing's origin lies, seen from the feet.</summary>
    private readonly Vector2 _origin;

    private readonly List<SpriteRenderer> _parts = [];
    private readonly AnimatorController _controller = new();

    /// <summary>A boss's face and its signs; nothing for other monsters.</summary>
    private readonly Rect[] _keptClear;

    private MonsterBuilder(string path)
    {
        _path = path;
        _drawing = Pictures.RequireFigure(path);
        _isBoss = path.Contains("boss-", StringComparison.Ordinal);
        _outline = OutlineOf(_drawing);

        // A boss with a pram or a tail is centred on its place, so that it needs the same room whichever way it looks.
        _origin = new Vector2(_isBoss ? -_outline.Center.X : 0f, -FeetHeight);
        _keptClear = _isBoss ? new Rect[2] : [];
    }

    private float Size => _isBoss ? 1.9f : 1f;

    public static SceneObject Build(string path) => new MonsterBuilder(path).Build();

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
        var feet = root.Transform.Add("Feet", new Vector2(0f, FeetHeight));
        var entrance = feet.Add("Entrance");
        entrance.AddPicture("ui/shadow", ShadowOrder).Transform.LocalScale = new Vector2(0.4f * Size);
        var facing = entrance.Add("Facing");
        var body = facing.Add("Body");
        var figure = body.AddFigure(_drawing, place: _origin);
        figure.FindAll(_parts, inactive: true);
        foreach (var part in _parts) part.Material = s_flash;
        var shoot = (_drawing.Find("body")?.Shoot ?? new Vector2(0f, 0.2f)) + _origin;

        var relay = root.Add<AnimationEventRelay>();
        var signs = new MonsterSigns(feet, _isBoss, SignsOrder);
        AddMoves(new MonsterMoves(figure, body), relay);
        AddStatuses(facing, body, signs, shoot);
        AddPlacing(feet, entrance, signs, AddSheep(feet));
        if (_isBoss) AddBossSigns(figure);
        var animator = root.Add<Animator>(a => a.Controller = _controller);
        root.Add<EnemyView>(view =>
        {
            (view.hpBar, view.statusAnimator, view.facingRoot, view.bodyRoot) = (signs.Bar, animator, facing, figure.Transform);
            view.shootPointTransform = body.Add("ShootPoint", shoot);
            view.keptClear = _keptClear;
            (view.deathEffectDuration, view.hitFlashFadeDuration) = (0.35f, 0.1f);

            // The whole squad fires at a boss, whose flash therefore hardly ever ends.
            view.hitFlashStarValue = _isBoss ? 0.15f : 0.6f;
        });
        return root;
    }

    private void AddMoves(MonsterMoves moves, AnimationEventRelay relay)
    {
        var gait = _path switch
        {
            "monsters/runner" => new Gait(0.42f, 22f),
            "monsters/teddy" => new Gait(0.55f, 16f),
            "monsters/duvet" or "monsters/mattress" => new Gait(1f, 12f),
            _ when _isBoss => new Gait(1.3f, 10f),
            _ => Gait.Usual,
        };
        _controller.Bool("IFrozen").Bool("IStun").Bool("IPoisoned").Bool("IBrokenShield").Trigger("IElectrified")
            .Bool(EnemyView.IceParameter).Bool(EnemyView.ChargedParameter).Bool(EnemyView.HealedParameter);
        if (_isBoss) _controller.Trigger("Skill");
        _controller.Layer("Moves", l =>
        {
            l.State("Walk", moves.Walk(gait)).State("WalkSlowed", moves.WalkSlowed(gait)).State("Sleep", moves.Sleep());
            l.GoAny("Sleep", static p => p.Bool("IStun"));
            if (_isBoss)
            {
                l.State("Cast", moves.Cast(relay.Callback1));
                l.GoAny("Cast", static p => p.Trigger("Skill")).GoWhenDone("Cast", "Walk", 0.15f);
            }

            l.Go("Sleep", "Walk", static p => !p.Bool("IStun"));
            l.Go("Walk", "WalkSlowed", static p => p.Bool("IFrozen"), 0.2f).Go("WalkSlowed", "Walk", static p => !p.Bool("IFrozen"), 0.2f);
        });
    }

    /// <summary>Monsters come out of a door, not out of the air, and stay in sight from then on.</summary>
    private void AddPlacing(Transform feet, Transform entrance, MonsterSigns signs, Transform sheep)
    {
        var group = feet.Object.Add<Engine.UI.CanvasGroup>();
        var values = _controller.Float(EnemyView.EntranceParameter, 1f).Values;
        var reach = new Vector2(MathF.Max(-_outline.X - _origin.X, _outline.MaxX + _origin.X), _outline.MaxY + _origin.Y);
        var fit = new MonsterFit(reach, signs.Overhead, _isBoss ? SmallestBossScale : SmallestScale, _isBoss ? BossScale : 1f);
        _controller.Layer("Placing", l => l.State("Place", new Clip(0f).Track(_ =>
        {
            var road = feet.Parent!.Position;
            var place = new Vector2(road.X, road.Y + FeetHeight);
            var (scale, offset) = fit.At(place);
            place += offset;
            group.Alpha = values.Float(EnemyView.EntranceParameter);
            scale *= 0.5f + 0.5f * group.Alpha;
            feet.LocalPosition = new Vector3(offset.X, offset.Y + FeetHeight, 0f);
            entrance.LocalScale = new Vector2(scale);

            var height = reach.Y * scale;
            signs.Arrange(place, height);
            if (_isBoss)
            {
                // A boss's cast can swing it out of sight, so its offset is worked out from the current pose.
                entrance.LocalPosition = default;
                entrance.LocalPosition = new Vector3(MonsterFit.Lean(_parts), 0f);
                var stand = offset + new Vector2(0f, FeetHeight);
                _keptClear[0] = new Rect(stand + s_face.Min * reach * scale, s_face.Size * reach * scale);
                _keptClear[1] = new Rect(stand + signs.Area.Min, signs.Area.Size);
            }

            if (!sheep.Object.ActiveSelf) return;
            var highest = GameplaySceneRoots.ClearArea.MaxY - SheepReach - place.Y;
            sheep.LocalPosition = new Vector3(0f, MathF.Min(height + fit.Overhead + 0.1f, highest), 0f);
        })));
    }

    private void AddStatuses(Transform facing, Transform body, MonsterSigns signs, Vector2 middle)
    {
        var frost = facing.AddPicture("effects/slowed", StatusOrder);
        var ice = facing.AddPicture("effects/frozen", StatusOrder, middle + new Vector2(0f, 0.02f));
        var shock = body.AddPicture("effects/electrified", StatusOrder, new Vector2(0f, 0.25f * Size));
        frost.Transform.LocalScale = ice.Transform.LocalScale = new Vector2(Size);
        shock.Transform.LocalScale = new Vector2(0.7f * Size);
        foreach (var sign in (ReadOnlySpan<SpriteRenderer>)[frost, ice, shock]) sign.Object.SetActive(false);

        // The health bar switches the badge of corrosion.
        AddStatus("Frost", static p => p.Bool("IFrozen"), frost.Object, signs.Slow);
        AddStatus("Ice", static p => p.Bool(EnemyView.IceParameter), ice.Object);
        AddStatus("Poison", static p => p.Bool("IPoisoned") && !p.Bool(EnemyView.HealedParameter), signs.Poison);
        AddStatus("Healing", static p => p.Bool(EnemyView.HealedParameter), signs.Healing);
        AddStatus("Charge", static p => p.Bool(EnemyView.ChargedParameter), signs.Charged);
        _controller.Layer("Shock", l => l.State("None")
            .State("Jolt", new Clip(0.45f).Show(shock.Object, static t => t < 0.95f)
                .Turn(shock.Transform, static t => (int)(t * 7f) * 137f)
                .Shift(body, static t => new Vector2(0.02f * MathF.Sin(t * 8f * MathF.Tau), 0f)))
            .GoAny("Jolt", static p => p.Trigger("IElectrified")).GoWhenDone("Jolt", "None"));
    }

    private Transform AddSheep(Transform feet)
    {
        var sheep = feet.AddFigure(Pictures.RequireFigure("effects/status-stun"), SheepOrder);
        sheep.SetActive(false);
        sheep.Add<SheepOverhead>();
        AddStatus("Sheep", static p => p.Bool("IStun") && !p.Bool(EnemyView.IceParameter), sheep);
        return sheep.Transform;
    }

    private void AddStatus(string name, Func<AnimatorValues, bool> isOn, params ReadOnlySpan<SceneObject> signs)
    {
        var shown = new Clip(0f);
        foreach (var sign in signs) shown.Show(sign, static _ => true);
        _controller.Layer(name, l => l.State("Off").State("On", shown).Go("Off", "On", isOn).Go("On", "Off", p => !isOn(p)));
    }

    private void AddBossSigns(SceneObject figure)
    {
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
        AddHood(figure, "hood-speed", EnemyPassiveType.SpeedFromElectrified, leaning: 0f, upright: -50f);
        AddHood(figure, "hood-pillow", EnemyPassiveType.DefenseFromSlow, leaning: 0f, upright: 50f);
        AddHood(figure, "hood-call", EnemyPassiveType.PoisonHeals, leaning: 48f, upright: 0f);
    }

    /// <summary>
    /// Animates one of the three hoods: it stands upright while its passive is the active one. The outer two are drawn leaning,
    /// and all angles count from the drawing.
    /// </summary>
    private void AddHood(SceneObject figure, string part, EnemyPassiveType passive, float leaning, float upright)
    {
        if (figure.Descendant(part) is not { } hood) return;
        _controller.Layer(part, l => l
            .State("Lean", new Clip(0f).Turn(hood.Transform, _ => leaning).Scale(hood.Transform, static _ => LeaningHoodScale))
            .State("Stand", new Clip(0f).Turn(hood.Transform, _ => upright).Scale(hood.Transform, static _ => 1f))
            .Go("Lean", "Stand", p => p.Int(EnemyView.PassiveParameter) == (int)passive, 0.3f)
            .Go("Stand", "Lean", p => p.Int(EnemyView.PassiveParameter) != (int)passive, 0.3f));
    }
}
