/*
 * Creates icons from a template under the flight root, scatters them round a start point, throws
 * each a little further out and then sends it along an arc to the target. The overloads that take
 * a source element wait for appearDelay, resolve the source's centre and hand over to the overload
 * that takes a start point, which runs one task per icon side by side. Points are in the flight
 * root's local space, so source and target may sit under different parents. Each icon's task owns
 * its instance and destroys it however the flight ends.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;

namespace Tindervale.Client.UI.RewardFlights;

/// <summary>
/// Lets icons burst out of one element and fly in an arc to another, over everything else. Lengths are units of the canvas.
/// </summary>
public sealed class UiRewardFlightPlayer : SceneComponentBase
{
    /// <summary>
    /// Least number of seconds for a movement. MoveAsync divides by the duration, so zero or less
    /// becomes a very short move instead of a division by zero.
    /// </summary>
    private const float ShortestMove = 0.01f;

    /// <summary>Holds the icons while they fly.</summary>
    public RectTransform flightRoot = null!;

    /// <summary>
    /// Seconds before the overloads with a source element create icons. The overload with a start
    /// point skips this wait.
    /// </summary>
    public float appearDelay = 1f;
    public float beforeMoveDelay = 0.5f;
    public float spawnSpreadRadius = 36f;
    public float burstRadius = 130f;
    public float burstDuration = 0.12f;

    // The range of each icon's random rest after the burst.
    public float delayMin = 0.05f;
    public float delayMax = 0.18f;

    public float homingDuration = 0.65f;
    /// <summary>
    /// Height added to the straight path, greatest at half the homing time: 4 * 0.5 * 0.5 * 240 =
    /// 240. The icon has then covered only 0.5 * 0.5, a quarter of the way, so it speeds up towards
    /// the target. A negative height counts as 0.
    /// </summary>
    public float arcHeight = 240f;

    /// <summary>Whether the pauses follow the real time, like the movements, instead of the game's.</summary>
    public bool unscaled;

    public bool overrideFlightRootSorting = true;
    public string flightRootSortingLayerName = SortingPlace.UiLayer;
    public int flightRootSortingOrder = 10;

    public RectTransform FlightRoot => flightRoot;

    /// <summary>Returns the centre of the target in the root's local space.</summary>
    public static Vector2 ResolveLocalCenter(RectTransform root, RectTransform target) =>
        root.ToLocal(target.ToWorld(target.Rect.Center));

    public Vector2 ResolveLocalCenter(RectTransform target) => ResolveLocalCenter(flightRoot, target);

    public Task PlayAsync(Template? prefab, RectTransform? source, RectTransform? target, CancellationToken cancellationToken) =>
        PlayBatchAsync(prefab, source, target, 1, null, cancellationToken);

    public Task PlayBatchAsync(
        Template? prefab, RectTransform? source, RectTransform? target, int count, CancellationToken cancellationToken) =>
        PlayBatchAsync(prefab, source, target, count, null, cancellationToken);

    /// <summary>Flies a batch of icons and completes when the last has arrived.</summary>
    public async Task PlayBatchAsync(
        Template? prefab, RectTransform? source, RectTransform? target, int count, Action? onProjectileArrived,
        CancellationToken cancellationToken)
    {
        // If anything is missing, the call completes quietly, with no icon and no callback.
        if (!prefab.IsAlive() || !source.IsAlive() || !target.IsAlive() || !flightRoot.IsAlive()) return;
        await Pause(appearDelay, cancellationToken);
        // The elements may vanish during the wait, so they are checked again. The source's centre
        // is read only now and includes any move it made meanwhile.
        if (!source.IsAlive() || !target.IsAlive() || !flightRoot.IsAlive()) return;
        await PlayBatchAsync(prefab, ResolveLocalCenter(source), target, count, onProjectileArrived, cancellationToken);
    }

    /// <summary>Lets icons start at once from a place on the flight root. False if there was nothing to fly.</summary>
    public async Task<bool> PlayBatchAsync(
        Template prefab, Vector2 start, RectTransform target, int count, Action? onProjectileArrived, CancellationToken cancellationToken)
    {
        var flights = new List<Task>();
        // A count of zero or less still flies one icon.
        for (var i = 0; i < Math.Max(count, 1); i++)
        {
            var instance = Templates.Create(prefab, flightRoot);
            if (instance.Transform is not RectTransform icon)
            {
                // Without a RectTransform the instance cannot be placed. It is destroyed and not
                // counted, so a batch of nothing but such instances returns false.
                Lifetime.Destroy(instance);
                continue;
            }

            Place(icon, start + EngineRandom.InsideCircle() * MathF.Max(spawnSpreadRadius, 0f));
            // Not awaited here, so that the icons fly at the same time and not one after the
            // other.
            flights.Add(PlayProjectileAsync(instance, icon, target, onProjectileArrived, cancellationToken));
        }

        await Task.WhenAll(flights);
        // True means that icons were launched, not that they arrived: a flight cut short by a
        // vanished target counts too.
        return flights.Count > 0;
    }

    protected override void OnWake()
    {
        base.OnWake();
        if (!overrideFlightRootSorting) return;
        // A canvas of its own lets the root sort by its own layer and order. flightRoot must be
        // assigned before this component wakes if the override is on.
        var canvas = flightRoot.Object.GetOrAdd<Canvas>();
        canvas.OverrideSorting = true;
        canvas.LayerName = flightRootSortingLayerName;
        canvas.Order = flightRootSortingOrder;
    }

    private static void Place(RectTransform icon, Vector2 place) => icon.LocalPosition = new Vector3(place, 0f);

    private ValueTask Pause(float seconds, CancellationToken cancellationToken) =>
        unscaled ? Frames.DelayReal(seconds, cancellationToken) : Frames.Delay(seconds, cancellationToken);

    private async Task PlayProjectileAsync(
        SceneObject instance, RectTransform icon, RectTransform target, Action? onArrived, CancellationToken cancellationToken)
    {
        try
        {
            await Pause(beforeMoveDelay, cancellationToken);
            if (!CanFly()) return;
            var start = new Vector2(icon.LocalPosition.X, icon.LocalPosition.Y);
            // The burst adds to the scatter: with the default radii an icon can end up to 36 + 130
            // = 166 units from the start point.
            var burst = start + EngineRandom.InsideCircle() * MathF.Max(burstRadius, 0f);
            // Starts fast and slows down: at half the time the icon has covered 1 - 0.5 * 0.5 =
            // 0.75 of the way.
            await MoveAsync(burstDuration, t => Vector2.Lerp(start, burst, 1f - (1f - t) * (1f - t)));
            await Pause(EngineRandom.Range(delayMin, delayMax), cancellationToken);

            // The counter may move meanwhile.
            await MoveAsync(homingDuration, t =>
                Vector2.Lerp(burst, ResolveLocalCenter(target), t * t) + new Vector2(0f, 4f * t * (1f - t) * MathF.Max(arcHeight, 0f)));
            // Runs once per icon that gets here with its target still alive, and before the icon
            // is destroyed. There can be fewer calls than icons.
            if (CanFly()) onArrived?.Invoke();
        }
        finally
        {
            // Reached on arrival, on the early return, on cancellation and when the callback
            // throws, so no icon is left on the root.
            RuntimeObjectDestroyer.Destroy(instance);
        }

        bool CanFly() => icon.IsAlive() && target.IsAlive() && flightRoot.IsAlive();

        async Task MoveAsync(float seconds, Func<float, Vector2> path)
        {
            seconds = MathF.Max(seconds, ShortestMove);
            for (var elapsed = 0f; elapsed < seconds && CanFly();)
            {
                // Time is added before the icon is placed, and the clamp makes the last step land
                // exactly on the path's end: 0.126 of 0.12 seconds gives 1, not 1.05.
                elapsed += Time.UnscaledDelta;
                Place(icon, path(Numbers.Clamp01(elapsed / seconds)));
                await Frames.NextUpdate(cancellationToken);
            }
        }
    }
}
