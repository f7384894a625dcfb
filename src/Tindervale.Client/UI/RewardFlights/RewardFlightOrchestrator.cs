/*
 * Moves batches of projectiles from a source to a target that may itself move. StartBatch checks
 * the request, creates the objects and puts them in two lists; the owner must then call Tick with
 * the elapsed seconds, which advances them and removes the finished ones. Each projectile keeps
 * its own phase and clock, while those of a batch share the request and a countdown that reports
 * the last arrival. Clear and Dispose destroy what is still in the lists.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.UI.RewardFlights;

/// <summary>
/// Lets rewards fly to their counters in batches. Each projectile bursts out, waits, flies home and is destroyed. A
/// callback may safely start another batch or clear all flights.
/// </summary>
public sealed class RewardFlightOrchestrator : IDisposable
{
    /// <summary>
    /// The least duration of a burst, a homing flight and a spawn effect, in seconds. It also keeps
    /// ShareOf from dividing by zero.
    /// </summary>
    private const float ShortestDuration = 0.01f;

    private readonly Transform _projectilesRoot;
    private readonly List<ActiveProjectile> _activeProjectiles = [];
    private readonly List<TransientInstance> _transientInstances = [];

    public RewardFlightOrchestrator(Transform projectilesRoot)
    {
        ArgumentNullException.ThrowIfNull(projectilesRoot);
        _projectilesRoot = projectilesRoot;
    }

    /// <summary>
    /// All checks come before the first object is created, so a rejected request leaves nothing in
    /// the scene or in the lists.
    /// </summary>
    public void StartBatch(RewardFlightBatchRequest request)
    {
        ArgumentNullException.ThrowIfNull(request);
        if (!request.ProjectilePrefab.IsAlive())
            throw new InvalidOperationException("RewardFlightBatchRequest requires ProjectilePrefab.");
        if (request.TargetWorldPointProvider is null)
            throw new InvalidOperationException("RewardFlightBatchRequest requires TargetWorldPointProvider.");
        if (request.ProjectileCount < 1)
            throw new InvalidOperationException("RewardFlightBatchRequest requires ProjectileCount > 0.");

        if (request.SpawnFxPrefab.IsAlive())
        {
            _transientInstances.Add(new TransientInstance(
                Templates.Create(request.SpawnFxPrefab, request.SourceWorldPoint, null, _projectilesRoot),
                MathF.Max(request.SpawnFxLifetime, ShortestDuration)));
        }

        // One countdown is shared by the whole batch, so batches that fly at the same time
        // complete independently.
        var completion = new BatchCompletion(request.ProjectileCount, request.OnBatchCompleted);
        for (var i = 0; i < request.ProjectileCount; i++)
        {
            var instance = Templates.Create(request.ProjectilePrefab, request.SourceWorldPoint, null, _projectilesRoot);
            _activeProjectiles.Add(new ActiveProjectile(instance, request, completion));
        }
    }

    public void Tick(float deltaTime)
    {
        // A negative step counts as zero, so no clock runs backwards.
        deltaTime = MathF.Max(deltaTime, 0f);
        // Going backwards, RemoveAt shifts only entries that were already visited. A batch started
        // by a callback is added at the end, so it normally makes its first move in the next Tick.
        for (var i = _activeProjectiles.Count - 1; i >= 0; i--)
        {
            // An arrival may have cleared all flights.
            if (i >= _activeProjectiles.Count) continue;
            var projectile = _activeProjectiles[i];
            if (!projectile.Tick(deltaTime)) continue;

            // Removed before its callbacks run: an exception in a callback must not pay the reward again.
            _activeProjectiles.RemoveAt(i);
            projectile.Arrive();
        }

        for (var i = _transientInstances.Count - 1; i >= 0; i--)
        {
            if (_transientInstances[i].Tick(deltaTime)) _transientInstances.RemoveAt(i);
        }
    }

    /// <summary>Ends all flights at once, without calling their callbacks.</summary>
    public void Clear()
    {
        // Destroy only removes the object and never reaches Arrive, so the rewards of these
        // projectiles are not reported.
        for (var i = _activeProjectiles.Count - 1; i >= 0; i--) _activeProjectiles[i].Destroy();
        _activeProjectiles.Clear();
        for (var i = _transientInstances.Count - 1; i >= 0; i--) _transientInstances[i].Destroy();
        _transientInstances.Clear();
    }

    public void Dispose() => Clear();

    private enum ProjectileFlightPhase
    {
        Burst = 0,
        Delay = 1,
        Homing = 2,
    }

    private sealed class ActiveProjectile
    {
        private readonly SceneObject _instance;
        private readonly RewardFlightBatchRequest _request;
        private readonly BatchCompletion _batchCompletion;
        private readonly Vector3 _burstTargetWorldPoint;
        private readonly float _delayDuration;

        private ProjectileFlightPhase _phase;
        private float _phaseElapsed;
        /// <summary>
        /// Where the current phase began; only the homing flight reads it.
        /// </summary>
        private Vector3 _homingStartWorldPoint;

        public ActiveProjectile(SceneObject instance, RewardFlightBatchRequest request, BatchCompletion batchCompletion)
        {
            _instance = instance;
            _request = request;
            _batchCompletion = batchCompletion;
            _instance.Transform.LocalScale = new Vector2(request.StartScale.X, request.StartScale.Y);
            _homingStartWorldPoint = instance.Transform.Position;
            // Drawn once here, so the whole burst heads for the same point. The offset lies in the
            // XY plane, and a negative radius counts as zero.
            _burstTargetWorldPoint =
                request.SourceWorldPoint + new Vector3(EngineRandom.InsideCircle() * MathF.Max(request.BurstRadius, 0f), 0f);
            // Swapped limits are put in order, and a negative wait becomes zero. Each projectile
            // draws its own wait, which spreads the arrivals of a batch.
            _delayDuration = MathF.Max(
                EngineRandom.Range(MathF.Min(request.DelayMin, request.DelayMax), MathF.Max(request.DelayMin, request.DelayMax)), 0f);
        }

        /// <summary>True once the flight is over. Each phase takes at least a frame.</summary>
        public bool Tick(float deltaTime)
        {
            // An object destroyed from elsewhere ends the flight, so that its entry leaves the
            // list.
            if (!_instance.IsAlive()) return true;
            _phaseElapsed += deltaTime;
            switch (_phase)
            {
                case ProjectileFlightPhase.Burst:
                    var burst = ShareOf(_request.BurstDuration);
                    _instance.Transform.Position =
                        Vector3.Lerp(_request.SourceWorldPoint, _burstTargetWorldPoint, Ease(_request.BurstEaseType, burst));
                    if (burst >= 1f) Enter(ProjectileFlightPhase.Delay);
                    return false;
                case ProjectileFlightPhase.Delay:
                    if (_phaseElapsed >= _delayDuration) Enter(ProjectileFlightPhase.Homing);
                    return false;
                default:
                    return FlyHome();
            }
        }

        /// <summary>Calls the arrival callbacks, unless the projectile was destroyed on its way.</summary>
        public void Arrive()
        {
            if (!_instance.IsAlive()) return;
            // Destroyed before the callbacks, so a callback that throws cannot leave the
            // projectile in the scene.
            Lifetime.Destroy(_instance);
            try
            {
                _request.OnProjectileArrived?.Invoke();
            }
            finally
            {
                // Runs even if the arrival callback throws, so the batch can still complete; the
                // exception then goes on to the caller of Tick.
                _batchCompletion.CountArrival();
            }
        }

        public void Destroy()
        {
            if (_instance.IsAlive()) Lifetime.Destroy(_instance);
        }

        private static float Ease(RewardFlightEaseType type, float t) => type switch
        {
            RewardFlightEaseType.EaseIn => t * t,
            RewardFlightEaseType.EaseOut => 1f - (1f - t) * (1f - t),
            _ => t,
        };

        /// <summary>
        /// The position and scale follow the eased share, but the arc follows plain time and so
        /// peaks halfway through it. With height 0.6, flown 0.5 gives 4 * 0.5 * 0.5 * 0.6 = 0.6,
        /// while EaseIn has covered only 0.25 of the way. At flown 1 the arc is 0 and the share 1,
        /// so the projectile ends exactly on the target.
        /// </summary>
        private bool FlyHome()
        {
            var flown = ShareOf(_request.HomingDuration);
            var share = Ease(_request.HomingEaseType, flown);
            var arc = 4f * flown * (1f - flown) * Numbers.Clamp01(_request.ArcHeight);
            var transform = _instance.Transform;
            // The target is asked for again in each step, so the flight follows a moving counter.
            // StartBatch has already ruled out a null provider.
            transform.Position =
                Vector3.Lerp(_homingStartWorldPoint, _request.TargetWorldPointProvider!(), share) + new Vector3(0f, arc, 0f);
            var scale = Vector3.Lerp(_request.StartScale, _request.EndScale, share);
            transform.LocalScale = new Vector2(scale.X, scale.Y);
            return flown >= 1f;
        }

        /// <summary>
        /// Turns the phase's clock into a share from 0 to 1: 0.06 seconds of a 0.12 second burst
        /// give 0.5, and anything past the end gives 1.
        /// </summary>
        private float ShareOf(float duration) => Numbers.Clamp01(_phaseElapsed / MathF.Max(duration, ShortestDuration));

        /// <summary>
        /// Time left over from the old phase is dropped: a burst of 0.12 seconds that ends at 0.15
        /// does not shorten the wait by 0.03.
        /// </summary>
        private void Enter(ProjectileFlightPhase phase)
        {
            _phase = phase;
            _phaseElapsed = 0f;
            _homingStartWorldPoint = _instance.Transform.Position;
        }
    }

    private sealed class BatchCompletion(int projectileCount, Action? onCompleted)
    {
        private int _remainingProjectileCount = projectileCount;

        public void CountArrival()
        {
            // Only the call that reaches zero reports: with three projectiles the count goes 2, 1,
            // 0, and the third arrival completes the batch.
            if (--_remainingProjectileCount == 0) onCompleted?.Invoke();
        }
    }

    private sealed class TransientInstance(SceneObject instance, float lifetime)
    {
        private float _remainingLifetime = lifetime;

        public bool Tick(float deltaTime)
        {
            _remainingLifetime -= deltaTime;
            // Ends when the time is up or the object is already gone; true tells the caller to
            // drop the entry.
            if (_remainingLifetime > 0f && instance.IsAlive()) return false;
            Destroy();
            return true;
        }

        public void Destroy()
        {
            if (instance.IsAlive()) Lifetime.Destroy(instance);
        }
    }
}
