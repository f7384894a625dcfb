using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;

namespace Tindervale.Client.UI.RewardFlights;

/// <summary>Flies a projectile through the world in an arc, tip first.</summary>
internal static class ArcFlight
{
    private const float SmallestDistance = 0.0001f;

    /// <summary>Completes on arrival. The projectile is destroyed then, and also on cancellation.</summary>
    /// <param name="speed">Units of the world a second, along the straight line.</param>
    /// <param name="height">How high the arc rises above that line.</param>
    public static async Task FlyAsync(
        Template template, Vector3 start, Vector3 target, float speed, float height, float shortestSeconds, Transform? parent,
        CancellationToken cancellation)
    {
        var projectile = Templates.Create(template, start, null, parent);
        try
        {
            var duration = MathF.Max(shortestSeconds, Vector3.Distance(start, target) / speed);
            TurnTowards(projectile.Transform, target - start);
            for (var elapsed = 0f; elapsed < duration;)
            {
                cancellation.ThrowIfCancellationRequested();
                elapsed += Time.Delta;
                projectile.Transform.Position = At(elapsed);
                TurnTowards(projectile.Transform, At(elapsed + Time.Delta) - At(elapsed));
                await Frames.NextUpdate(cancellation);
            }

            Vector3 At(float seconds)
            {
                var t = Numbers.Clamp01(seconds / duration);
                return Vector3.Lerp(start, target, t) + new Vector3(0f, 4f * height * t * (1f - t), 0f);
            }
        }
        finally
        {
            Lifetime.Destroy(projectile);
        }
    }

    private static void TurnTowards(Transform projectile, Vector3 way)
    {
        if (way.LengthSquared() > SmallestDistance) projectile.Up = new Vector2(way.X, way.Y);
    }
}
