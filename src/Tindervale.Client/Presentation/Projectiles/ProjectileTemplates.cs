/*
 * Turns each shot picture among the art resources into a template that builds a projectile's scene
 * object in code. Register hands over one builder for each file: names that begin with the
 * firefighter's go to BuildWave, the rest to BuildShot with a flight style from the table. Both
 * start with Begin, which sets up the ProjectileView and the child it moves, and then add pictures
 * and components below that child.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;

namespace Tindervale.Client.Presentation.Projectiles;

/// <summary>All that flies at monsters and fighters, under the names that content gives it: "effects/shot-Marine".</summary>
internal static class ProjectileTemplates
{
    private const string Prefix = "effects/shot-";
    /// <summary>
    /// Matched as a beginning, so variants such as "-ability" and "-corrosion" are built as waves
    /// too.
    /// </summary>
    private const string Wave = Prefix + "Firefighter";

    /// <summary>The flight styles of the projectiles that do not simply fly straight.</summary>
    private static readonly Dictionary<string, Flight> s_flights = new(StringComparer.Ordinal)
    {
        ["TheBoy"] = new(Spin: 500f),
        ["TheBoy-poison"] = new(Spin: 500f),
        ["Shotgun"] = new(Spin: 720f),
        ["Iceman"] = new(ProjectileVisualTrajectoryMode.SineLateralArc, 540f, "#BDEBFF"),
        ["Tomahawk"] = new(ProjectileVisualTrajectoryMode.SineLateralArc, 900f, "#BDEBFF"),
        ["Lumberjack"] = new(ProjectileVisualTrajectoryMode.Arc, 620f),
        ["Chemist"] = new(ProjectileVisualTrajectoryMode.Arc, 420f, "#C9A6F5"),
        ["Shaman"] = new(ProjectileVisualTrajectoryMode.Arc, 200f, "#8FD047"),
        ["Molotov"] = new(ProjectileVisualTrajectoryMode.Arc, 380f, "#FFB25E"),
        ["Molotov-grenade"] = new(ProjectileVisualTrajectoryMode.Arc, 380f, "#FFB25E"),
        ["MrBlizzard"] = new(ProjectileVisualTrajectoryMode.Arc, 160f, "#E6F7FF"),
        ["Mutant"] = new(ProjectileVisualTrajectoryMode.Arc, 0f, "#D9E24A"),
        ["Mutant-ability"] = new(ProjectileVisualTrajectoryMode.Arc, 0f, "#D9E24A"),
        ["Mutant-poison"] = new(ProjectileVisualTrajectoryMode.Arc, 0f, "#8FD047"),
        ["pillow"] = new(ProjectileVisualTrajectoryMode.Arc, 260f),
    };

    public static void Register()
    {
        foreach (var file in Resources.List("art/effects", "shot-*.svg"))
        {
            // Cuts the folder and the ending: "art/effects/shot-Marine.svg" becomes
            // "effects/shot-Marine", which serves both as template name and as picture name.
            var name = file["art/".Length..^".svg".Length];
            // The style is looked up by all that follows the prefix, so a variant inherits
            // nothing: "Molotov-grenade" needs its own entry beside "Molotov". A name without an
            // entry gives null, which BuildShot takes as a plain straight flight.
            Templates.Register(new Template<ProjectileView>(name, () => name.StartsWith(Wave, StringComparison.Ordinal)
                ? BuildWave(name)
                : BuildShot(name, s_flights.GetValueOrDefault(name[Prefix.Length..]))));
        }
    }

    private static SceneObject BuildShot(string name, Flight? flight)
    {
        flight ??= new Flight();
        var (shot, visual) = Begin(flight.Mode);
        // A straight shot gets the streak and ignores any trail colour. A curved one gets a trail
        // if it has a colour, so "Lumberjack", an arc with a spin of 620 and no colour, has
        // neither.
        if (flight.Mode == ProjectileVisualTrajectoryMode.Straight) AddStreak(visual);
        else if (flight.Trail is { } color)
        {
            visual.Object.Add<Trail>(t =>
            {
                (t.Width, t.Seconds, t.Color) = (0.11f, 0.12f, Color.FromHex(color).WithAlpha(0.55f));
                (t.LayerName, t.Order) = (SortingPlace.TowerLayer, BattleOrder.Projectiles);
            });
        }

        // One order above streak and trail, so that the shot is drawn over them.
        var picture = visual.AddPicture(name, BattleOrder.Projectiles + 1);
        picture.LayerName = SortingPlace.TowerLayer;
        // Spins the picture alone. On the visual root it would swing the streak round as well, as
        // for "Shotgun", which flies straight and turns twice a second.
        if (flight.Spin > 0f) picture.Object.Add<Spin>(s => s.degreesPerSecond = flight.Spin);
        return shot;
    }

    /// <summary>Adds a fixed streak behind a straight shot, which is cheaper than a trail.</summary>
    private static void AddStreak(Transform visual)
    {
        // The Streak component overwrites the scale of its own object, so the picture sits on a
        // child with its own scale and offset. At half length the offset of -0.36 counts as -0.18
        // and the height of 0.75 as 0.375, so the streak grows backwards from the shot.
        var streak = visual.Add("Streak");
        streak.Object.Add<Streak>();
        var picture = streak.AddPicture("effects/streak", BattleOrder.Projectiles, new Vector2(0f, -0.36f));
        picture.Transform.LocalScale = new Vector2(1f, 0.75f);
        (picture.LayerName, picture.Color) = (SortingPlace.TowerLayer, Color.White.WithAlpha(0.5f));
    }

    /// <summary>
    /// The firefighter's water: a jet up to the gate, then a wave as wide as what it hits. It starts big in some abilities,
    /// and may be acid.
    /// </summary>
    private static SceneObject BuildWave(string name)
    {
        var (shot, visual) = Begin(ProjectileVisualTrajectoryMode.Straight);
        var jet = visual.AddPicture(Wave + "-low", BattleOrder.Projectiles);
        // Parent of water and acid, so that the switch from the jet and the change of size act on
        // both.
        var wave = visual.Add("Wave");
        // Picks the pair of pictures. "-corrosion" in a name does not make the wave start as acid;
        // the animator's Corrosion flag does that.
        var isAbility = name.Contains("-ability", StringComparison.Ordinal);
        var water = wave.AddPicture(isAbility ? Wave + "-ability" : Wave, BattleOrder.Projectiles);
        var acid = wave.AddPicture(isAbility ? Wave + "-ability-corrosion" : Wave + "-corrosion", BattleOrder.Projectiles);
        // Matches the animator's first state, Water, which has no clip to hide the acid.
        acid.Object.SetActive(false);
        foreach (var picture in (ReadOnlySpan<SpriteRenderer>)[jet, water, acid]) picture.LayerName = SortingPlace.TowerLayer;

        // Mode on means jet, mode off means wave. The component below turns it on when enabled and
        // off once the shot reaches the switch height.
        var toggle = shot.Add<ModeGameObjectToggle>(t => (t._enables, t._disables) = ([jet.Object], [wave.Object]));
        shot.Add<WaveProjectileGameObjectToggle>(t => t._modeGameObjectToggle = toggle);
        // The three layers work on different things: Roll scales the whole visual, Size the wave,
        // and Kind swaps water for acid, so they can run together. Where the sine is 1, Roll gives
        // 1.03 by 0.94. It can own that scale because a straight flight does not set it on each
        // update, as the curved ones do.
        var animator = shot.Add<Animator>(a => a.Controller = new AnimatorController().Bool("BigWave").Bool("Corrosion")
            .Layer("Roll", l => l.State("Roll", new Clip(0.35f, loop: true)
                .Scale(visual, static t => new Vector2(1f + 0.03f * MathF.Sin(t * MathF.Tau), 1f - 0.06f * MathF.Sin(t * MathF.Tau)))))
            .Layer("Size", l => l
                .State("Usual", new Clip(0f).Scale(wave, static _ => 1f))
                .State("Big", new Clip(0f).Scale(wave, static _ => new Vector2(1f, 1.35f)))
                .Go("Usual", "Big", static p => p.Bool("BigWave"), 0.15f)
                .Go("Big", "Usual", static p => !p.Bool("BigWave"), 0.25f))
            .Layer("Kind", l => l
                .State("Water")
                .State("Acid", new Clip(0f).Show(acid.Object, static _ => true).Show(water.Object, static _ => false))
                .Go("Water", "Acid", static p => p.Bool("Corrosion"))
                .Go("Acid", "Water", static p => !p.Bool("Corrosion"))));
        // ProjectilePresenter finds this component on the view and passes it the size and
        // corrosion of the projectile.
        shot.Add<FirefighterAbilityWaveVisual>(w => w.animator = animator);
        return shot;
    }

    /// <summary>
    /// The root follows the projectile's true position, while curved flights shift the child away
    /// from it. The child must be assigned before the view wakes, because the view then reads its
    /// initial place, rotation and scale.
    /// </summary>
    private static (SceneObject Shot, Transform Visual) Begin(ProjectileVisualTrajectoryMode mode)
    {
        var shot = new SceneObject();
        var visual = shot.Transform.Add("Visual");
        shot.Add<ProjectileView>(v => (v.visualRoot, v._trajectoryMode) = (visual, mode));
        return (shot, visual);
    }

    /// <param name="Spin">Degrees a second.</param>
    /// <param name="Trail">The colour of what a throw leaves behind, if anything.</param>
    private sealed record Flight(
        ProjectileVisualTrajectoryMode Mode = ProjectileVisualTrajectoryMode.Straight, float Spin = 0f, string? Trail = null);
}
