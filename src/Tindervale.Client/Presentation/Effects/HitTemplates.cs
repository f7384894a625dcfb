/*
 * Registers the short battle effects as templates under "effects/" names. Register lists them, and
 * Add hands Templates a factory for each, so the drawings are looked up when a factory runs and
 * not at registration. A built effect is a parent object with one "Pop" child for the main drawing
 * and one "Bits" child for each kind of small piece. Both kinds of child are made through
 * AddParticles, which sets the sprite and the place in the sorting order. The chain lightning
 * template is built elsewhere and only registered here.
 */
using Tindervale.Client.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Effects;

/// <summary>
/// What flashes up for a moment: hits, falls, explosions. Each is a drawing that pops out of nothing, with small
/// things flying off. Soft things only: this is a pillow fight.
/// </summary>
internal static class HitTemplates
{
    /// <summary>
    /// Size over the life of a pop: it starts at 0.35, overshoots to 1.12 at 28 percent, settles at
    /// 1 halfway and ends at 0.92. For a pop of 0.2 seconds the peak comes after 0.056 seconds.
    /// </summary>
    private static readonly Curve s_pop = new(Ease.OutQuad, (0f, 0.35f), (0.28f, 1.12f), (0.5f, 1f), (1f, 0.92f));
    private static readonly Curve s_stay = new(Ease.Linear, (0f, 1f), (0.55f, 1f), (1f, 0f));

    public static void Register()
    {
        // The seconds are the life of the pop alone. Bits have their own, 0.45 by default, so the
        // stuffing here can still fly after the drawing has gone.
        Add("hit-Physical", 0.2f, new Bits("stuffing", 3, 0.17f));
        Add("hit-Frost", 0.22f, new Bits("ice", 3));
        Add("hit-Poison", 0.24f, new Bits("drop-poison", 3));
        Add("hit-Electric", 0.18f, new Bits("bolt", 3));
        Add("hit-acid", 0.24f, new Bits("drop-acid", 4));
        Add("hit-water", 0.24f, new Bits("drop-water", 6));
        Add("hit-crit", 0.28f, new Bits("star", 4, 0.2f), new Bits("spark", 4));
        Add("hit-perk", 0.26f, new Bits("spark", 5));
        Add("hit-bonus", 0.28f, new Bits("star", 3));
        Add("poison-proc", 0.45f, new Bits("bubble", 4));
        Add("puff", 0.3f, new Bits("dust", 4));

        // A defeated monster leaves feathers and buttons.
        Add("kill", 0.3f, new Bits("feather", 8, 0.26f, 1.1f, 3.4f), new Bits("button-red", 1), new Bits("button-blue", 1), new Bits("thread", 2));
        Add("kill-instant", 0.36f, new Bits("feather", 12, 0.28f, 1.2f, 4.2f), new Bits("button-gold", 3), new Bits("star", 4));
        Add("explosion", 0.4f, new Bits("smoke", 6, 0.34f, 0.7f), new Bits("ember", 8, 0.2f, 0.6f, 3f));
        Add("explosion-big", 0.5f, new Bits("smoke", 10, 0.5f, 0.9f, 1.6f), new Bits("ember", 14, 0.24f, 0.8f, 4f));
        Add("explosion-acid", 0.42f, new Bits("drop-acid", 9, 0.22f, 0.6f, 2.6f), new Bits("bubble", 5));
        Add("explosion-frost", 0.42f, new Bits("snowflake", 7, 0.24f, 0.9f, 1.6f), new Bits("ice", 6, 0.2f, 0.6f, 2.6f));
        Add("sparkle", 0.35f, new Bits("spark", 8, 0.2f, 0.5f, 2f));
        Templates.Register(ChainLightning.Template);
    }

    /// <summary>Adds a particle effect on the sorting layer of hits.</summary>
    public static ParticleEffect AddParticles(Transform parent, string drawing, int order = BattleOrder.Hits) =>
        parent.Object.Add<ParticleEffect>(p =>
        {
            (p.Sprite, p.LayerName, p.Order) = (SpriteStore.Find(drawing), SortingPlace.TowerLayer, order);
            p.Duration = 0.01f;
        });

    /// <summary>
    /// The name serves twice, as the template's key and as the pop's drawing, so renaming an effect
    /// also changes which sprite is looked up.
    /// </summary>
    private static void Add(string name, float seconds, params Bits[] bits) =>
        Templates.Register(new Template<SceneObject>("effects/" + name, () =>
        {
            var effect = new SceneObject();
            AddPop(effect.Transform.Add("Pop"), "effects/" + name, seconds);
            foreach (var bit in bits) AddBits(effect.Transform.Add("Bits"), bit);
            return effect;
        }));

    /// <summary>
    /// A burst of one particle with no speed, so the drawing pops in place. Its base size is the
    /// sprite's own width, which s_pop then scales.
    /// </summary>
    private static void AddPop(Transform parent, string drawing, float seconds)
    {
        var pop = AddParticles(parent, drawing);
        (pop.Burst, pop.Speed, pop.Lifetime) = (1, 0f, seconds);
        (pop.Size, pop.Turned) = (WidthOf(pop.Sprite), (-14f, 14f));
        (pop.SizeOverLife, pop.AlphaOverLife) = (s_pop, s_stay);
    }

    /// <summary>
    /// Bits lie one order above the pop. The record's values are upper bounds for time and speed:
    /// the defaults give lives of 0.27 to 0.45 seconds and speeds of 0.96 to 2.4, while a size of
    /// 0.2 spreads from 0.15 to 0.23.
    /// </summary>
    private static void AddBits(Transform parent, Bits bits)
    {
        var effect = AddParticles(parent, "effects/bit-" + bits.Drawing, BattleOrder.Hits + 1);
        // Light pieces get little gravity and much drag. A drawing that is not named here falls
        // like a button.
        var isLight = bits.Drawing is "feather" or "smoke" or "dust" or "snowflake" or "bubble" or "stuffing" or "note";
        (effect.Burst, effect.Size) = (bits.Count, (bits.Size * 0.75f, bits.Size * 1.15f));
        (effect.Lifetime, effect.Speed) = ((bits.Seconds * 0.6f, bits.Seconds), (bits.Speed * 0.4f, bits.Speed));
        (effect.Turned, effect.Spin) = ((0f, 360f), (-260f, 260f));
        (effect.Gravity, effect.Drag) = isLight ? (0.5f, 3f) : (5f, 0.5f);
        effect.Radius = 0.08f;
    }

    /// <summary>
    /// A missing sprite gives a width of zero instead of an exception.
    /// </summary>
    private static float WidthOf(Sprite? sprite) => (sprite?.Size.X ?? 0f) / Sprite.UnitsPerLength;

    /// <summary>Small things that fly off.</summary>
    /// <param name="Speed">Of the fastest.</param>
    private sealed record Bits(string Drawing, int Count, float Size = 0.2f, float Seconds = 0.45f, float Speed = 2.4f);
}
