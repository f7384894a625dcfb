/*
 * Flies pooled effect objects from point to point along given positions and returns them to the
 * pool some time after they reach the last one. Spawn checks the weapon's visual settings, takes
 * an instance from the pool and pairs it with a runtime object that holds the state of the flight.
 * Nothing moves by itself: Tick has to be called with the time passed, and it advances the flights
 * and ends the completed ones. Clear ends all of them at once. Ended runtime objects wait in a
 * stack of spares for the next Spawn.
 */
using System.Numerics;
using Tindervale.Client.Core.Pooling;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Effects;

/// <summary>Moves an effect along the enemies that a chain of hits has struck.</summary>
public sealed class ChainFlightVfxPresenter
{
    /// <summary>
    /// Spawn has already refused speeds of zero or less, so this only lifts tiny ones: 0.001
    /// becomes 0.01.
    /// </summary>
    private const float SlowestSpeed = 0.01f;
    /// <summary>
    /// Keeps Advance from dividing by a distance close to zero.
    /// </summary>
    private const float SmallestDistance = 0.0001f;

    private readonly Transform _root;
    private readonly WeaponVisualLookup _weaponVisuals;
    private readonly GameplayVisualPool _visualPool;
    private readonly List<ChainFlightVfxRuntime> _activeVfx = [];
    private readonly Stack<ChainFlightVfxRuntime> _spares = new();

    public ChainFlightVfxPresenter(
        GameplaySceneRootsSettings roots, GameplayVisualCatalogSettings visuals, GameplayVisualPool visualPool)
    {
        ArgumentNullException.ThrowIfNull(roots);
        if (visuals?.weaponVisualCatalog is not { IsDestroyed: false } catalog) throw new ArgumentNullException(nameof(visuals));
        if (!roots.projectilesRoot.IsAlive()) throw new InvalidOperationException("ChainFlightVfxPresenter requires projectilesRoot.");
        ArgumentNullException.ThrowIfNull(visualPool);
        _root = roots.projectilesRoot;
        _weaponVisuals = new WeaponVisualLookup(catalog);
        _visualPool = visualPool;
    }

    /// <summary>Starts a flight at the first of the positions, which are copied.</summary>
    public void Spawn(string? weaponId, IReadOnlyList<Vector3>? positions)
    {
        // A flight needs a start and at least one target, so a list with a single position starts
        // nothing.
        if (positions is not { Count: > 1 } || !_weaponVisuals.TryGet(weaponId, out var config)
            || !config.ChainFlightVfxPrefab.IsAlive()) return;
        // The negated comparison also catches NaN, which a test for "<= 0f" would let through.
        if (!(config.ChainFlightVfxSpeed > 0f))
        {
            Log.Error(
                $"ChainFlightVfxPresenter requires chainFlightVfxSpeed > 0. weaponId={weaponId}, config={config.Name}.", config);
            return;
        }

        var flight = _spares.TryPop(out var spare) ? spare : new ChainFlightVfxRuntime();
        // The instance starts at positions[0], which is why the runtime's first target has index
        // 1.
        flight.Start(
            _visualPool.Get(config.ChainFlightVfxPrefab, positions[0], 0f, _root), positions,
            MathF.Max(config.ChainFlightVfxSpeed, SlowestSpeed), MathF.Max(config.ChainFlightVfxDestroyDelay, 0f));
        _activeVfx.Add(flight);
    }

    public void Tick(float deltaTime)
    {
        // A negative time would move flights backwards and lengthen their delays, so it counts as
        // zero.
        deltaTime = MathF.Max(deltaTime, 0f);
        // Closes the gaps in one pass while keeping the order. As kept never exceeds i, no unread
        // entry is overwritten: of A, B and C with B complete, C moves to index 1, and the one
        // entry left at the end is removed.
        var kept = 0;
        for (var i = 0; i < _activeVfx.Count; i++)
        {
            var flight = _activeVfx[i];
            flight.Advance(deltaTime);
            if (flight.IsComplete) End(flight);
            else _activeVfx[kept++] = flight;
        }

        _activeVfx.RemoveRange(kept, _activeVfx.Count - kept);
    }

    public void Clear()
    {
        foreach (var flight in _activeVfx) End(flight);
        _activeVfx.Clear();
    }

    /// <summary>
    /// Leaves _activeVfx untouched, so that Clear can call it inside a foreach; callers must drop
    /// the entry themselves, or the spare would be in use twice.
    /// </summary>
    private void End(ChainFlightVfxRuntime flight)
    {
        _visualPool.Release(flight.Instance);
        _spares.Push(flight);
    }

    private sealed class ChainFlightVfxRuntime
    {
        private readonly List<Vector3> _positions = [];

        /// <summary>
        /// Runs from 1 to the last index of _positions and stays there once the end is reached.
        /// </summary>
        private int _currentTargetIndex;
        private float _speed;
        private float _remainingDestroyDelay;
        private bool _hasReachedEnd;

        public SceneObject? Instance { get; private set; }

        public bool IsComplete { get; private set; }

        public void Start(SceneObject instance, IReadOnlyList<Vector3> positions, float speed, float destroyDelay)
        {
            // Runtime objects are reused, so the points of the former flight must go first.
            _positions.Clear();
            for (var i = 0; i < positions.Count; i++) _positions.Add(positions[i]);
            (Instance, _speed, _remainingDestroyDelay) = (instance, speed, destroyDelay);
            _currentTargetIndex = 1;
            _hasReachedEnd = IsComplete = false;
        }

        /// <summary>Stops at each of the points for a frame, so that the eye can follow.</summary>
        public void Advance(float deltaTime)
        {
            if (!Instance.IsAlive()) return;
            // The delay begins with the call after the arrival. Even with a delay of 0 the effect
            // therefore stays at its last point until the next Advance.
            if (_hasReachedEnd)
            {
                _remainingDestroyDelay -= deltaTime;
                IsComplete = _remainingDestroyDelay <= 0f;
                return;
            }

            var transform = Instance.Transform;
            var target = _positions[_currentTargetIndex];
            var way = target - transform.Position;
            var distance = way.Length();
            var step = _speed * deltaTime;
            // Covers a distance of zero too, as between two equal points. What is left of the step
            // is dropped: with a step of 1 and 0.4 to go, the object lands on the target and the
            // other 0.6 is not flown.
            if (distance <= step)
            {
                transform.Position = target;
                if (_currentTargetIndex < _positions.Count - 1) _currentTargetIndex++;
                else _hasReachedEnd = true;
            }
            else if (distance > SmallestDistance) transform.Position += way / distance * step;
        }
    }
}
