using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.Camp;

/// <summary>
/// The pictures of the chapters: the camp at a place of its own, with friends at the fire and the Sleepless on their way to it.
/// </summary>
public static class ChapterPictures
{
    // A unit of the drawings on the canvas.
    private const float Scale = 1.12f;

    private static readonly Chapter[] s_chapters =
    [
        new("meadow", new("Firefighter-1", 1.5f), new("TheBoy-1", 2f), "teddy", "dozer", "boss-disabler") { Lookout = "Sniper-1" },
        new("forest", new("Lumberjack-1", 1.55f), new("Shaman-1", 1.5f), "duvet", "bunk", "boss-switcher"),
        new("winter", new("Iceman-1", 1.6f), new("TheBoy-2", 2f), "mattress", "shiver", "boss-round"),
        new("beach", new("Marine-2", 1.6f), new("Tomahawk-2", 1.5f), "runner", "teddy", "boss-clean"),
        new("swamp", new("Chemist-2", 1.6f), new("TheBoy-3", 2f), "syrup", "dozer", "boss-split"),
        new("city", new("Electrician-3", 1.6f), new("TheBoy-4", 1.9f), "socket", "runner", "boss-mad"),
    ];

    /// <summary>The places in the order in which the levels lead to them.</summary>
    public static IEnumerable<string> ThemeIds => s_chapters.Select(chapter => chapter.ThemeId);

    public static IEnumerable<Template<RectTransform>> CreateTemplates() =>
        s_chapters.Select(chapter => new Template<RectTransform>("chapter/" + chapter.ThemeId, () => Build(chapter).Object));

    private static RectTransform Build(Chapter chapter)
    {
        var picture = Element(chapter.ThemeId).At(Alignment.Center, 1200f, 900f);
        var stage = picture.Add("Stage");
        stage.LocalScale = new Vector2(Scale * Sprite.UnitsPerLength);
        stage.AddPicture($"themes/{chapter.ThemeId}/chapter");

        // From back to front.
        AddMonster(chapter.Boss, 1.54f, new Vector2(1.18f, 0.73f));
        stage.AddPicture("menu/tent", place: new Vector2(-2.21f, 1.04f)).Transform.LocalScale = new Vector2(1.32f);
        AddFire(stage, new Vector2(-0.61f, 0.82f));
        if (chapter.Lookout is { } lookout) AddFriend(new Guest(lookout, 1.32f), new Vector2(-4.2f, -0.9f));
        AddMonster(chapter.RightMonster, 1.8f, new Vector2(3.08f, -0.6f));
        AddMonster(chapter.LeftMonster, 1.7f, new Vector2(1.76f, -0.95f));
        AddFriend(chapter.Friend, new Vector2(-1.9f, -1.09f));
        AddFriend(chapter.Hero, new Vector2(0.04f, -1.52f));
        return picture;

        void AddFriend(Guest friend, Vector2 place) => stage.AddMascot("fighters/" + friend.Drawing, place, friend.Scale, isTurned: true);

        void AddMonster(string drawing, float scale, Vector2 place) => stage.AddMascot("monsters/" + drawing, place, scale, isTurned: true);
    }

    private static void AddFire(Transform stage, Vector2 place)
    {
        var fire = stage.Add("Fire", place);
        fire.LocalScale = new Vector2(1.1f);
        var light = fire.AddPicture("ui/glow", place: new Vector2(0f, 0.2f));
        light.Color = Color.FromHex("#FFB93C70");
        var flame = fire.AddFigure(Pictures.RequireFigure("menu/campfire")).Descendant("flame")!;
        fire.Add("Sparks", new Vector2(0f, 0.5f)).Object.Add<ParticleEffect>(sparks =>
        {
            sparks.Sprite = SpriteStore.Find("effects/bit-ember");
            (sparks.Rate, sparks.Duration, sparks.IsLooping, sparks.Unscaled) = (1.6f, 2f, true, true);
            (sparks.Speed, sparks.Cone, sparks.Radius) = ((0.3f, 0.6f), 30f, 0.12f);
            (sparks.Size, sparks.Lifetime) = ((0.07f, 0.12f), (0.9f, 1.6f));
        });
        var burn = new Clip(1.1f, loop: true)
            .Scale(flame.Transform, t => new Vector2(1f - 0.05f * Flicker(t), 1f + 0.08f * Flicker(t + 0.1f)))
            .Turn(flame.Transform, t => 2.5f * Flicker(t + 0.3f))
            .Scale(light.Transform, t => 0.62f + 0.03f * Flicker(t));
        fire.Object.Add<Animator>(animator =>
        {
            animator.Unscaled = true;
            animator.Controller = new AnimatorController().Layer("Base", layer => layer.State("Burn", burn));
        });
    }

    /// <summary>An irregular wave with a period of 1, so that the fire's clip loops without a jump.</summary>
    private static float Flicker(float t) => 0.6f * MathF.Sin(t * 2f * MathF.Tau) + 0.4f * MathF.Sin(t * 5f * MathF.Tau);

    /// <param name="Friend">Stands beside the tent.</param>
    /// <param name="Hero">Stands in front.</param>
    private sealed record Chapter(string ThemeId, Guest Friend, Guest Hero, string LeftMonster, string RightMonster, string Boss)
    {
        public string? Lookout { get; init; }
    }

    private readonly record struct Guest(string Drawing, float Scale);
}
