/*
 * Builds in code the two scene objects of a star flight: the star with its tail of particles, and
 * the burst for its impact. Both get their effects from AddParticles, which sets what the effects
 * have in common, and then add their own values.
 */
using Tindervale.Client.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.UI.RewardFlights;

/// <summary>The star that flies from a window to a weapon in the backpack when the weapon gains something.</summary>
internal static class StarFlightTemplates
{
    public static Template<SceneObject> Projectile { get; } = new("flights/star", static () =>
    {
        var star = new SceneObject();
        var tail = AddParticles(star.Transform.Add("Tail"), "effects/bit-star", BattleOrder.Rewards);
        (tail.Rate, tail.Duration, tail.IsLooping, tail.Speed) = (50f, 1f, true, (0.2f, 0.9f));
        (tail.Size, tail.Lifetime, tail.Spin) = ((0.15f, 0.35f), (0.3f, 0.6f), (-200f, 200f));
        // One order above the tail, so that the star is drawn over its own particles.
        var picture = star.Transform.AddPicture("icons/star", BattleOrder.Rewards + 1);
        picture.LayerName = SortingPlace.UiLayer;
        picture.Object.Add<Spin>();
        return star;
    });

    public static Template<SceneObject> Impact { get; } = new("flights/star-impact", static () =>
    {
        var impact = new SceneObject();
        var flash = AddParticles(impact.Transform, "effects/flash", BattleOrder.Rewards);
        (flash.Burst, flash.Speed, flash.Lifetime, flash.Size) = (1, 0f, 0.35f, 3f);
        flash.EndsItself = true;
        // Grows from a fifth of its size to the full size: with size 3, from 0.6 to 3.
        flash.SizeOverLife = new Curve(Ease.OutQuad, (0f, 0.2f), (1f, 1f));
        var stars = AddParticles(impact.Transform.Add("Stars"), "effects/bit-star", BattleOrder.Rewards + 1);
        (stars.Burst, stars.Speed, stars.Gravity, stars.Drag) = (16, (2f, 5f), 6f, 1f);
        (stars.Size, stars.Lifetime, stars.Spin) = ((0.2f, 0.45f), (0.5f, 1f), (-300f, 300f));
        return impact;
    });

    /// <summary>
    /// The parent's own object receives the effect, so a second effect needs a child of its own, as
    /// Stars has.
    /// </summary>
    private static ParticleEffect AddParticles(Transform parent, string drawing, int order) => parent.Object.Add<ParticleEffect>(p =>
    {
        (p.Sprite, p.LayerName, p.Order) = (SpriteStore.Find(drawing), SortingPlace.UiLayer, order);
        // A brief default for the one-time bursts. Callers set their values after this, so the
        // looping tail replaces it with 1.
        p.Duration = 0.01f;
    });
}
