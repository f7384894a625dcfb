using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Client.Presentation.Effects;

/// <summary>
/// Shows an ability where it acts: over the whole field, over the squad, or at the base. One that works through its fighter's
/// shots or fields needs only the flare on that fighter.
/// </summary>
internal static class AbilityTemplates
{
    /// <summary>From the middle of the backpack, where the effect is spawned, to the base's health bar.</summary>
    private static readonly Vector2 s_base = new(0f, 2.7f);

    private static readonly Curve s_pop = new(Ease.OutQuad, (0f, 0.3f), (0.2f, 1.12f), (0.4f, 1f), (1f, 0.85f));
    private static readonly Curve s_swell = new(Ease.OutQuad, (0f, 0.3f), (1f, 1f));

    public static void Register()
    {
        Add("storm-frost", storm =>
        {
            AddShower(storm, "storm-frost", 22, 0.8f, -3f);
            AddShower(storm, "bit-snowflake", 30, 0.36f, -1.6f);
        });
        Add("storm-acid", storm =>
        {
            AddShower(storm, "storm-acid", 24, 0.6f, -3f);
            AddShower(storm, "explosion-acid", 12, 0.7f, 0f);
        });
        Add("storm-fire", storm =>
        {
            AddShower(storm, "explosion", 18, 1.2f, 0f);
            AddShower(storm, "storm-fire", 20, 0.65f, 1f);
        });
        Add("storm-shock", storm =>
        {
            AddShower(storm, "storm-shock", 22, 1f, -1f);
            AddShower(storm, "bit-spark", 30, 0.3f, 0f);
        });
        foreach (var helper in (ReadOnlySpan<string>)["DamageFlag", "SpeedFlag", "Mine"])
            Add("rally-" + helper, rally => AddRally(rally, "effects/rally-" + helper));
        Add("heal", AddHealing);
    }

    /// <summary>A ring that bursts from a fighter when its ability starts, and sparks that rise from it until it ends.</summary>
    public static void AddFlare(Transform parent, Vector2 fighterSize, WeaponDamageType damageType)
    {
        var width = 1.2f + MathF.Max(fighterSize.X, fighterSize.Y);
        foreach (var part in (ReadOnlySpan<string>)["ring", "sparks"])
        {
            var burst = HitTemplates.AddParticles(parent.Add(part), $"effects/cast-{damageType}#{part}");
            (burst.Burst, burst.Speed, burst.Lifetime, burst.Size, burst.SizeOverLife) = (1, 0f, 0.4f, width, s_swell);
        }

        var sparks = HitTemplates.AddParticles(parent.Add("Rising"), "effects/bit-" + damageType switch
        {
            WeaponDamageType.Electric => "bolt",
            WeaponDamageType.Frost => "snowflake",
            WeaponDamageType.Poison => "bubble",
            _ => "star",
        });
        (sparks.Rate, sparks.Duration, sparks.IsLooping, sparks.Radius) = (9f, 1f, true, 0.3f * width);
        (sparks.Size, sparks.Lifetime, sparks.Speed, sparks.Cone) = ((0.3f, 0.44f), (0.5f, 0.8f), (1f, 1.6f), 40f);
    }

    private static void Add(string name, Action<Transform> build) => Templates.Register(new Template<SceneObject>("effects/" + name, () =>
    {
        var effect = new SceneObject();
        build(effect.Transform);
        return effect;
    }));

    /// <summary>Scatters a drawing over the field, from its middle: half of it at once, as the blow falls then.</summary>
    /// <param name="rise">Its speed upwards.</param>
    private static void AddShower(Transform parent, string drawing, int count, float size, float rise)
    {
        const float Seconds = 0.45f;
        foreach (var half in AddHalves(parent, "effects/" + drawing))
        {
            (half.Burst, half.Rate, half.Duration, half.Lifetime) = (count / 4, count * 0.25f / Seconds, Seconds, (0.35f, 0.55f));
            (half.Size, half.SizeOverLife) = ((size * 0.7f, size), s_pop);
            (half.Speed, half.Direction, half.Cone) = (MathF.Abs(rise), MathF.CopySign(90f, rise), 20f);
        }
    }

    /// <summary>The helper's badge rises all over the backpack for as long as the effect is held.</summary>
    private static void AddRally(Transform parent, string drawing)
    {
        foreach (var half in AddHalves(parent, drawing))
        {
            (half.Rate, half.Duration, half.IsLooping, half.Lifetime) = (9f, 1f, true, (0.6f, 0.9f));
            (half.Size, half.SizeOverLife) = ((0.52f, 0.68f), s_pop);
            (half.Speed, half.Cone) = ((0.7f, 1.1f), 0f);
        }
    }

    /// <summary>Particles appear within a circle; two of them cover the field or the backpack, which are of one size.</summary>
    private static ParticleEffect[] AddHalves(Transform parent, string drawing)
    {
        return [Half(-1.4f), Half(1.4f)];

        ParticleEffect Half(float x)
        {
            var half = HitTemplates.AddParticles(parent.Add("Half", new Vector2(x, -0.1f)), drawing);
            half.Radius = 2.1f;
            return half;
        }
    }

    private static void AddHealing(Transform parent)
    {
        var sign = HitTemplates.AddParticles(parent.Add("Sign", s_base + new Vector2(0f, 0.6f)), "effects/heal", BattleOrder.Hits + 1);
        (sign.Burst, sign.Lifetime, sign.Size, sign.SizeOverLife) = (1, 1.2f, 1.4f, s_pop);
        (sign.Speed, sign.Cone) = (0.3f, 0f);
        for (var x = -1; x <= 1; x++)
        {
            var hearts = HitTemplates.AddParticles(parent.Add("Hearts", s_base + new Vector2(x, 0.45f)), "effects/bit-heart-green");
            (hearts.Rate, hearts.Duration, hearts.Radius) = (7f, 0.9f, 0.4f);
            (hearts.Size, hearts.Lifetime, hearts.Speed, hearts.Cone) = ((0.24f, 0.36f), (0.6f, 0.9f), (0.7f, 1.2f), 30f);
        }
    }
}
