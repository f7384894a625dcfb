/*
 * Registers the templates for what lies on the ground: weapon fields, their previews and spawned
 * world effects, assembled in code from drawings, clips and animator states. Register is the entry
 * point and passes the build methods on as functions. Most builders go through Begin, which puts
 * the drawing in a child of the root; the root carries the view, so clips can scale the drawing
 * without touching the position and scale that the view sets. Names of parts, states and
 * parameters are plain strings, so a renamed one has to be changed wherever it is used, including
 * in the drawings.
 */
using System.Globalization;
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Effects;

/// <summary>What weapons lay on the road: their fields, piece by piece, their mines and puddles, and the preview of a field.</summary>
internal static class GroundTemplates
{
    /// <summary>The name of the animator bool that is set while an ability strengthens a field.</summary>
    private const string Ability = "Ability";

    /// <summary>
    /// Serves both as part of the template's name and as the mark by which Register picks
    /// BuildTrap.
    /// </summary>
    private const string Trap = "Shotgun";

    public static void Register()
    {
        // Four weapons with two tiers make eight templates, such as "effects/field-Shaman" and
        // "effects/field-Shaman-max". The Sniper's field is registered separately and has no
        // "-max" form here.
        foreach (var weapon in (ReadOnlySpan<string>)["GreenSnake", "Shaman", "MrBlizzard", Trap])
        {
            foreach (var tier in (ReadOnlySpan<string>)["", "-max"])
            {
                var name = $"effects/field-{weapon}{tier}";
                var isTrap = weapon == Trap;
                Templates.Register(new Template<EnemyFieldEffectView>(name, () => isTrap ? BuildTrap(name) : BuildField(name)));
            }
        }

        Templates.Register(new Template<EnemyFieldEffectView>("effects/field-Sniper", static () =>
        {
            var field = new SceneObject();
            field.Add<EnemyFieldEffectView>();
            var sight = field.Transform.AddPicture("effects/field-Sniper", BattleOrder.FieldEffects);
            // The sight turns by 90 degrees in 1.6 seconds and then starts at 0 again, which goes
            // unnoticed only if the drawing looks the same after a quarter turn. Its scale swings
            // between 0.88 and 1.
            field.Add<Animator>(a => a.Controller = new AnimatorController().Layer("Base", l => l.State("Aim", new Clip(1.6f, loop: true)
                .Turn(sight.Transform, static t => t * 90f).Scale(sight.Transform, static t => 0.94f + 0.06f * MathF.Sin(t * MathF.Tau)))));
            return field;
        }));

        // A preview covers the cells of the weapon, to the right of the first one and above it: "effects/field-preview@3x1".
        foreach (var (width, height) in (ReadOnlySpan<(int, int)>)[(1, 1), (2, 1), (3, 1), (1, 2), (1, 3), (2, 2)])
        {
            // Only the listed sizes get a template; a weapon of another extent, such as 3x2, has
            // none until its pair is added. All sizes repeat the same picture.
            var size = (width, height);
            var name = string.Create(CultureInfo.InvariantCulture, $"effects/field-preview@{width}x{height}");
            Templates.Register(new Template<EnemyFieldEffectView>(name, () => BuildPreview("effects/field-preview", 0, 0, size.width, size.height)));
        }

        // The wave's way goes from the field's middle row over all five of them, half a cell to the right of the weapon's column.
        Templates.Register(new Template<EnemyFieldEffectView>("effects/column-preview", static () =>
        {
            // Rows -2 to 2 around the view's own. FieldEffectPlaces puts vertical effects on row
            // 2, so this reaches rows 0 to 4 where a cell is one unit high.
            var preview = BuildPreview("effects/column-preview", 0, -2, 1, 5);
            // Shifts the pictures and not the root, because the view's SetWorldPosition would
            // overwrite an offset of the root.
            for (var i = 0; i < preview.Transform.ChildCount; i++) preview.Transform.ChildAt(i).LocalPosition += new Vector3(0.5f, 0f, 0f);
            return preview;
        }));
        Templates.Register(new Template<SpawnedWorldEffectView>("effects/world-Molotov", BuildMine));
        Templates.Register(new Template<SpawnedWorldEffectView>("effects/world-Mutant", static () => BuildPuddle("effects/world-Mutant")));
        Templates.Register(new Template<SpawnedWorldEffectView>("effects/world-Mutant-poison", static () => BuildPuddle("effects/world-Mutant-poison")));
        Templates.Register(new Template<SpawnedWorldEffectView>("effects/world-Tomahawk", BuildAxes));
    }

    /// <summary>
    /// Splits the object into a root for components and a child for the drawing, which callers get
    /// as look in order to animate it or find its parts.
    /// </summary>
    private static SceneObject Begin(string path, int order, out SceneObject look)
    {
        var root = new SceneObject();
        look = root.Transform.AddFigure(Pictures.RequireFigure(path), order);
        return root;
    }

    /// <summary>Builds a field that pulses, and shows its drawing's hidden part while an ability lasts.</summary>
    private static SceneObject BuildField(string path)
    {
        var field = Begin(path, BattleOrder.FieldEffects, out var look);
        field.Add<EnemyFieldEffectView>();
        // Both clips move the same parts; the strong one has a shorter round and wider swings.
        var usual = new Clip(1.8f, loop: true);
        var strong = new Clip(0.7f, loop: true);
        foreach (var part in Pictures.RequireFigure(path).Parts)
        {
            var item = look.Child(part.Name)!;
            // Hidden parts get curves in the strong clip alone, which switches them on and lets
            // them pulse between 0.92 and 1.08.
            if (part.IsHidden)
            {
                strong.Show(item, static _ => true).Scale(item.Transform, static t => 1f + 0.08f * MathF.Sin(t * MathF.Tau));
                continue;
            }

            Stir(usual, part.Name, item.Transform, 1f);
            // The factor widens the movement: a head that turns by up to 7 degrees in the usual
            // clip turns by up to 12.6 here.
            Stir(strong, part.Name, item.Transform, 1.8f);
        }

        // The flag is only looked at in Usual and Strong, so a field that is laid during an
        // ability still finishes Appear first and passes through Usual. The bool name in the
        // weapon's config has to equal this parameter, since the view ignores names that the
        // animator does not know.
        field.Add<Animator>(a => a.Controller = new AnimatorController().Bool(Ability).Layer("Base", l => l
            .State("Appear", new Clip(0.3f).Scale(look.Transform, new Curve(Ease.OutBack, (0f, 0.3f), (1f, 1f))))
            .State("Usual", usual).State("Strong", strong)
            .GoWhenDone("Appear", "Usual")
            .Go("Usual", "Strong", static p => p.Bool(Ability))
            .Go("Strong", "Usual", static p => !p.Bool(Ability))));
        return field;
    }

    /// <summary>
    /// Adds the looping movement for one part, chosen by its name in the drawing. The waves make
    /// whole turns over the clip, so its end meets its beginning without a jump.
    /// </summary>
    private static void Stir(Clip clip, string part, Transform what, float strength)
    {
        switch (part)
        {
            // The turn runs a fifth of a round ahead of the stretch: it peaks at t = 0.05, the
            // stretch at t = 0.25, so the two do not move in lockstep.
            case "head":
                // The snake looks out of its hole and ducks again.
                clip.Scale(what, t => new Vector2(1f, 1f + 0.08f * strength * MathF.Sin(t * MathF.Tau)))
                    .Turn(what, t => 7f * strength * MathF.Sin((t + 0.2f) * MathF.Tau));
                break;
            case "flakes":
                clip.Turn(what, t => 8f * strength * MathF.Sin(t * MathF.Tau));
                break;
            case "bubbles":
                clip.Scale(what, t => 1f + 0.07f * strength * MathF.Sin(t * MathF.Tau));
                break;
            default:
                // Width grows while height shrinks by the same amount: up to 1.02 by 0.98 at
                // strength 1, and 1.036 by 0.964 at 1.8.
                clip.Scale(what, t => new Vector2(1f + 0.02f * strength * MathF.Sin(t * MathF.Tau), 1f - 0.02f * strength * MathF.Sin(t * MathF.Tau)));
                break;
        }
    }

    /// <summary>Builds the trap with a biscuit in it, which shines while the ability arms it and then snaps shut.</summary>
    private static SceneObject BuildTrap(string path)
    {
        var field = Begin(path, BattleOrder.FieldEffects, out var look);
        field.Add<EnemyFieldEffectView>();
        // The drawing must have parts with these names, as well as "shine" and "bait", because
        // they are used without a null check.
        var (left, right) = (look.Child("jaw-left")!.Transform, look.Child("jaw-right")!.Transform);
        var shine = look.Child("shine")!;
        var bait = look.Child("bait")!.Transform;
        // Pairs a share of the clip's time with an angle in degrees. In the clip of 0.6 seconds
        // the jaws reach 62 degrees after 0.072 seconds, ease to 58 by 0.33 and are back at 0 at
        // the end. The left jaw takes the negated angle to mirror the right one.
        var snap = new Curve(Ease.OutBack, (0f, 0f), (0.12f, 62f), (0.55f, 58f), (1f, 0f));
        // Jaws and shine have a layer each, so that a snap does not interrupt the shining. Either
        // bool starts the shine, and both must be off to end it. The trigger's name must match the
        // one that AddSnap passes on.
        var animator = field.Add<Animator>(a => a.Controller = new AnimatorController().Bool(Ability).Bool("TrapVfxOn").Trigger("Snap")
            .Layer("Jaws", l => l
                .State("Wait", new Clip(1.4f, loop: true).Scale(bait, static t => 1f + 0.06f * MathF.Sin(t * MathF.Tau)))
                .State("Snap", new Clip(0.6f).Turn(left, t => -snap.At(t)).Turn(right, snap.At))
                .GoAny("Snap", static p => p.Trigger("Snap")).GoWhenDone("Snap", "Wait"))
            .Layer("Shine", l => l
                .State("Dull")
                .State("Shining", new Clip(0.5f, loop: true).Show(shine, static _ => true)
                    .Scale(shine.Transform, static t => 1f + 0.1f * MathF.Sin(t * MathF.Tau)))
                .Go("Dull", "Shining", static p => p.Bool("TrapVfxOn") || p.Bool(Ability))
                .Go("Shining", "Dull", static p => !p.Bool("TrapVfxOn") && !p.Bool(Ability))));
        // Belongs on the root, because EnemyFieldEffectView.Initialize asks its own object for
        // this component and does not search the children.
        field.Add<ShotgunTrapAbilityVisualSet>(set =>
        {
            (set.trapAnimator, set.trapIdle) = (animator, field.Transform.Add("Idle").Object);
            var sparks = HitTemplates.AddParticles(set.trapIdle.Transform, "effects/bit-spark");
            (sparks.Rate, sparks.Duration, sparks.IsLooping, sparks.Radius) = (7f, 1f, true, 0.35f);
            (sparks.Size, sparks.Speed, sparks.Lifetime) = ((0.12f, 0.2f), 0.4f, 0.5f);
            set.instaKill = AddSnap(field, animator, "effects/kill-instant");
            set.bossDamage = AddSnap(field, animator, "effects/hit-crit");
            // The parts start inactive, so that a newly built trap shows no sparks or flashes
            // until one of them is switched on.
            foreach (var part in (ReadOnlySpan<SceneObject>)[set.trapIdle, set.instaKill, set.bossDamage]) part.SetActive(false);
        });
        return field;
    }

    /// <summary>
    /// Pairs a flash with a component that knows the trap's animator and its trigger. Instant kill
    /// and boss damage thus share the movement of the jaws and differ only in the drawing.
    /// </summary>
    private static SceneObject AddSnap(SceneObject field, Animator trap, string drawing)
    {
        var snap = field.Transform.Add("Snap").Object;
        snap.Add<TriggerWhenEnabled>(t => (t.animator, t.trigger) = (trap, "Snap"));
        // A burst of one particle without speed is a single picture that stands still for 0.35
        // seconds.
        var flash = HitTemplates.AddParticles(snap.Transform, drawing);
        (flash.Burst, flash.Speed, flash.Lifetime, flash.Size) = (1, 0f, 0.35f, 0.9f);
        return snap;
    }

    /// <summary>Builds a field's preview, which extends to the right of the view's own cell and above it.</summary>
    private static SceneObject BuildPreview(string path, int left, int low, int width, int height)
    {
        var preview = new SceneObject();
        preview.Add<EnemyFieldEffectView>();
        var cells = preview.Transform;
        // The upper bounds are exclusive: left 0, low 0, width 3 and height 1 give pictures at (0,
        // 0), (1, 0) and (2, 0), one unit apart and measured from the root.
        for (var x = left; x < left + width; x++)
        {
            for (var y = low; y < low + height; y++)
            {
                cells.AddPicture(path, BattleOrder.FieldEffectPreview, new Vector2(x, y)).Color = new Color(1f, 0.93f, 0.5f, 0.85f);
            }
        }

        return preview;
    }

    /// <summary>Builds the mine, drawn as an overheating pot of sauce.</summary>
    private static SceneObject BuildMine()
    {
        var mine = Begin("effects/world-Molotov", BattleOrder.WorldEffects, out var look);
        mine.Add<SpawnedWorldEffectView>();
        // The lamp is kept as an object and not as a transform, because the tint below needs its
        // renderer.
        var (pot, lamp) = (look.Child("pot")!.Transform, look.Child("lamp")!);
        // The pot swings twice per round of 0.9 seconds; the factor has to stay a whole number for
        // the loop to close smoothly. The lamp is white for the first half and red for the second,
        // 0.45 seconds each.
        mine.Add<Animator>(a => a.Controller = new AnimatorController().Layer("Base", l => l
            .State("Land", new Clip(0.3f).Scale(look.Transform, new Curve(Ease.OutBack, (0f, 0.4f), (1f, 1f))))
            .State("Boil", new Clip(0.9f, loop: true)
                .Scale(pot, static t => new Vector2(1f + 0.03f * MathF.Sin(t * 2f * MathF.Tau), 1f - 0.03f * MathF.Sin(t * 2f * MathF.Tau)))
                .Tint(lamp.Get<SpriteRenderer>()!, static t => t < 0.5f ? Color.White : new Color(1f, 0.35f, 0.3f)))
            .GoWhenDone("Land", "Boil")));
        return mine;
    }

    /// <summary>
    /// Both Mutant puddles are built here, so each of their drawings needs the parts "puddle" and
    /// "bubbles".
    /// </summary>
    private static SceneObject BuildPuddle(string path)
    {
        var puddle = Begin(path, BattleOrder.WorldEffects, out var look);
        puddle.Add<SpawnedWorldEffectView>();
        var (pool, bubbles) = (look.Child("puddle")!.Transform, look.Child("bubbles")!.Transform);
        // Spread plays once for 0.4 seconds before the endless Bubble state. The bubbles run 0.3
        // of a round ahead of the pool, so they do not swell in time with it.
        puddle.Add<Animator>(a => a.Controller = new AnimatorController().Layer("Base", l => l
            .State("Spread", new Clip(0.4f).Scale(look.Transform, new Curve(Ease.OutBack, (0f, 0.2f), (1f, 1f))))
            .State("Bubble", new Clip(1.3f, loop: true)
                .Scale(pool, static t => new Vector2(1f + 0.025f * MathF.Sin(t * MathF.Tau), 1f - 0.025f * MathF.Sin(t * MathF.Tau)))
                .Scale(bubbles, static t => 1f + 0.09f * MathF.Sin((t + 0.3f) * MathF.Tau)))
            .GoWhenDone("Spread", "Bubble")));
        return puddle;
    }

    private static SceneObject BuildAxes()
    {
        var circle = Begin("effects/world-Tomahawk", BattleOrder.WorldEffects, out var look);
        circle.Add<SpawnedWorldEffectView>();
        circle.Add<TomahawkMasteryFieldVisualSet>(set => set.snowflakes = look.Child("snowflakes")!);
        // Spin components move this effect in place of an animator. The axes make seven turns in
        // six seconds and the ring a third of that in the same direction, while the snowflakes
        // drift the other way with one turn in six seconds.
        look.Child("axes")!.Add<Spin>(s => s.degreesPerSecond = -420f);
        look.Child("ring")!.Add<Spin>(s => s.degreesPerSecond = -140f);
        look.Child("snowflakes")!.Add<Spin>(s => s.degreesPerSecond = 60f);
        return circle;
    }
}
