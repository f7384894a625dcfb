using System.Numerics;
using System.Runtime.InteropServices;
using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Core.Pooling;

/// <summary>
/// Keeps the views of the battle field for their next use, so that a battle creates of each kind only as many as are seen
/// at one time. What came back last goes out first.
/// </summary>
public sealed class GameplayVisualPool : IDisposable
{
    private const string DefaultRootName = "GameplayVisualPool";
    private const float DefaultEffectLifetime = 2f;

    private readonly Dictionary<Template, List<SceneObject>> _inactiveByPrefab = [];
    private readonly Dictionary<SceneObject, Template> _prefabByInstance = [];
    private readonly List<DelayedRelease> _delayedReleases = [];
    private readonly Transform _inactiveRoot;

    // PERF: every use of a view searches its tree four times.
    private readonly List<Animator> _animators = [];
    private readonly List<IPooledView> _views = [];
    private readonly List<ParticleEffect> _particles = [];
    private readonly List<Trail> _trails = [];

    public GameplayVisualPool(string? rootName)
    {
        var root = new SceneObject(string.IsNullOrWhiteSpace(rootName) ? DefaultRootName : rootName);
        root.SetActive(false);
        Lifetime.KeepAcrossScenes(root);
        _inactiveRoot = root.Transform;
    }

    /// <summary>Raised when an instance has returned to the pool; from then on it may be handed out again.</summary>
    public event Action<SceneObject>? Returned;

    /// <summary>Hands out an instance where its template, or its last use, has placed it.</summary>
    public SceneObject Get(Template? prefab, Transform? parent) => Take(prefab, null, 0f, parent);

    /// <summary>Hands out an instance at a place in the world.</summary>
    public SceneObject Get(Template? prefab, Vector3 worldPosition, float rotation, Transform? parent) =>
        Take(prefab, worldPosition, rotation, parent);

    public TView Get<TView>(Template? prefab, Transform? parent) where TView : Component => ViewOf<TView>(Get(prefab, parent));

    public TView Get<TView>(Template? prefab, Vector3 worldPosition, float rotation, Transform? parent) where TView : Component =>
        ViewOf<TView>(Get(prefab, worldPosition, rotation, parent));

    /// <summary>
    /// Takes an instance back at once. One that waits here already is left alone; one that the pool never made is destroyed.
    /// </summary>
    public void Release(SceneObject? instance)
    {
        if (!instance.IsAlive() || IsWaiting(instance)) return;
        ForgetDelayedRelease(instance);
        if (!_prefabByInstance.TryGetValue(instance, out var prefab) || !prefab.IsAlive())
        {
            _prefabByInstance.Remove(instance);
            Lifetime.Destroy(instance);
            return;
        }

        StopParticles(instance);
        ClearTrails(instance);
        ResetAnimators(instance);
        Collect(instance, _views);
        foreach (var view in _views) view.OnReturnedToPool();
        instance.SetActive(false);
        instance.Transform.SetParent(_inactiveRoot);
        if (!_inactiveByPrefab.TryGetValue(prefab, out var waiting)) _inactiveByPrefab[prefab] = waiting = [];
        waiting.Add(instance);
        Returned?.Invoke(instance);
    }

    /// <summary>Takes an instance back after some seconds of the battle. A second call replaces the earlier delay.</summary>
    public void ReleaseAfter(SceneObject? instance, float delay)
    {
        if (!instance.IsAlive()) return;
        if (delay <= 0f)
        {
            Release(instance);
            return;
        }

        ForgetDelayedRelease(instance);
        _delayedReleases.Add(new DelayedRelease(instance, delay));
    }

    /// <summary>
    /// Shows an effect at a place until its last particle is gone, or for some seconds if it has none.
    /// </summary>
    public SceneObject Play(Template prefab, Vector3 worldPosition, Transform? parent)
    {
        var instance = Get(prefab, worldPosition, 0f, parent);
        Collect(instance, _particles);
        var lifetime = 0f;
        foreach (var particles in _particles) lifetime = MathF.Max(lifetime, particles.Lifetime.High + particles.Duration);
        ReleaseAfter(instance, lifetime > 0f ? lifetime : DefaultEffectLifetime);
        return instance;
    }

    public void Tick(float deltaTime)
    {
        deltaTime = MathF.Max(deltaTime, 0f);
        for (var i = _delayedReleases.Count - 1; i >= 0; i--)
        {
            ref var pending = ref CollectionsMarshal.AsSpan(_delayedReleases)[i];
            pending.RemainingTime -= deltaTime;
            if (pending.RemainingTime > 0f) continue;
            var instance = pending.Instance;
            _delayedReleases.RemoveAt(i);
            Release(instance);
        }
    }

    /// <summary>Destroys all that the pool has made, in use or not.</summary>
    public void Clear()
    {
        _delayedReleases.Clear();
        foreach (var instance in _prefabByInstance.Keys)
        {
            if (instance.IsAlive()) Lifetime.Destroy(instance);
        }

        _prefabByInstance.Clear();
        _inactiveByPrefab.Clear();
    }

    /// <summary>Leaves nothing behind, not even the object below which instances waited.</summary>
    public void Dispose()
    {
        Clear();
        if (_inactiveRoot.IsAlive()) Lifetime.Destroy(_inactiveRoot.Object);
    }

    private static TView ViewOf<TView>(SceneObject instance) where TView : Component =>
        instance.Get<TView>()
        ?? throw new InvalidOperationException($"Pooled instance is missing component {typeof(TView).Name}.");

    private SceneObject Take(Template? prefab, Vector3? position, float rotation, Transform? parent)
    {
        if (!prefab.IsAlive()) throw new ArgumentNullException(nameof(prefab));
        if (TakeWaiting(prefab) is { } instance) instance.Transform.SetParent(parent);
        else
        {
            instance = position is { } place ? Templates.Create(prefab, place, rotation, parent) : Templates.Create(prefab, parent);
            _prefabByInstance[instance] = prefab;
        }

        instance.SetActive(true);
        ResetAnimators(instance);
        Collect(instance, _views);
        foreach (var view in _views) view.OnTakenFromPool();
        if (position is { } target)
        {
            instance.Transform.Position = target;
            instance.Transform.Rotation = rotation;
        }

        RestartParticles(instance);
        ClearTrails(instance);
        return instance;
    }

    private SceneObject? TakeWaiting(Template prefab)
    {
        if (!_inactiveByPrefab.TryGetValue(prefab, out var waiting)) return null;
        while (waiting.Count > 0)
        {
            var instance = waiting[^1];
            waiting.RemoveAt(waiting.Count - 1);
            if (instance.IsAlive()) return instance;
            _prefabByInstance.Remove(instance);
        }

        return null;
    }

    private bool IsWaiting(SceneObject instance) => !instance.ActiveSelf && instance.Transform.Parent == _inactiveRoot;

    private void ForgetDelayedRelease(SceneObject instance)
    {
        for (var i = _delayedReleases.Count - 1; i >= 0; i--)
        {
            if (_delayedReleases[i].Instance == instance) _delayedReleases.RemoveAt(i);
        }
    }

    private void ResetAnimators(SceneObject instance)
    {
        Collect(instance, _animators);
        foreach (var animator in _animators)
        {
            if (!animator.IsActiveAndEnabled) continue;
            animator.ResetPose();
            animator.Evaluate();
        }
    }

    private void RestartParticles(SceneObject instance)
    {
        StopParticles(instance);
        foreach (var particles in _particles) particles.Play();
    }

    private void StopParticles(SceneObject instance)
    {
        Collect(instance, _particles);
        foreach (var particles in _particles) particles.Stop(clear: true);
    }

    private void ClearTrails(SceneObject instance)
    {
        Collect(instance, _trails);
        foreach (var trail in _trails) trail.Clear();
    }

    private static void Collect<T>(SceneObject instance, List<T> into) where T : class
    {
        into.Clear();
        instance.FindAll(into, inactive: true);
    }

    private struct DelayedRelease(SceneObject instance, float remainingTime)
    {
        public readonly SceneObject Instance = instance;
        public float RemainingTime = remainingTime;
    }
}
