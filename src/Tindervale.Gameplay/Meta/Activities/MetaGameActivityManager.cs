/*
 * Builds one controller for each enabled activity config and hands it out by id or by class. The
 * constructor passes each config to AddController, which resolves the class that the config names,
 * indexes it twice and initializes it. Any bad config throws out of the constructor, so a finished
 * manager holds only initialized controllers. Dispose empties the three collections, after which
 * lookups find nothing and GetController throws.
 */
using System.Diagnostics.CodeAnalysis;
using Autofac;
using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Meta.Activities;

/// <summary>The controllers of all enabled side modes, by activity id (letter case does not matter) and by class.</summary>
public sealed class MetaGameActivityManager : IDisposable
{
    private readonly Dictionary<string, BaseActivityController> _activityControllersById = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<Type, BaseActivityController> _activityControllersByType = [];
    /// <summary>
    /// Keeps the order of the configs, which Dispose walks backwards.
    /// </summary>
    private readonly List<BaseActivityController> _activityControllers = [];
    private bool _isDisposed;

    public MetaGameActivityManager(ActivitiesConfig? activitiesConfig, ILifetimeScope objectResolver)
    {
        ArgumentNullException.ThrowIfNull(objectResolver);
        // Without a live config the manager stays empty, and UnlockCompletedLevelCount is then 0.
        if (!activitiesConfig.IsAlive()) return;
        foreach (var config in activitiesConfig.Activities)
        {
            // The pattern skips null entries as well as disabled ones.
            if (config is { Enable: true }) AddController(config, objectResolver);
        }
    }

    public IReadOnlyList<BaseActivityController> ActivityControllers => _activityControllers;

    /// <summary>Levels of the main campaign that must be completed before the first side mode opens.</summary>
    public int UnlockCompletedLevelCount =>
        _activityControllers.Select(static activity => activity.UnlockCompletedLevelCount).DefaultIfEmpty().Min();

    public bool TryGetController(string? activityId, [NotNullWhen(true)] out BaseActivityController? controller)
    {
        controller = null;
        // The blank check comes first because a dictionary lookup throws on a null key.
        return !string.IsNullOrWhiteSpace(activityId) && _activityControllersById.TryGetValue(activityId, out controller);
    }

    public bool TryGetController<T>([NotNullWhen(true)] out T? controller)
        where T : BaseActivityController
    {
        // Matches the exact class that the config named: a HellActivityController is not found by
        // asking for DungeonActivityController.
        controller = _activityControllersByType.GetValueOrDefault(typeof(T)) as T;
        return controller is not null;
    }

    public T GetController<T>()
        where T : BaseActivityController =>
        TryGetController<T>(out var controller)
            ? controller
            : throw new InvalidOperationException($"Activity controller is not registered: {typeof(T).FullName}.");

    /// <summary>Disposes the controllers, the last one first.</summary>
    public void Dispose()
    {
        if (_isDisposed) return;
        // Set before the loop, so that a call made while controllers are being disposed returns at
        // once.
        _isDisposed = true;
        for (var i = _activityControllers.Count - 1; i >= 0; i--) _activityControllers[i].Dispose();
        _activityControllers.Clear();
        _activityControllersById.Clear();
        _activityControllersByType.Clear();
    }

    private void AddController(BaseActivityConfig config, ILifetimeScope objectResolver)
    {
        if (string.IsNullOrWhiteSpace(config.Id))
            throw new InvalidOperationException($"Activity config has empty id: {config.GetType().Name}.");
        var type = config.ControllerType
            ?? throw new InvalidOperationException($"Activity config does not define controller type: {config.GetType().Name}.");
        // Resolving depends on MetaGameActivityRegistration having registered the class under its
        // own type.
        if (!objectResolver.TryResolve(type, out var instance))
            throw new InvalidOperationException($"Activity controller is not registered in the container: {type.FullName}.");
        if (instance is not BaseActivityController controller)
            throw new InvalidOperationException($"Activity controller must inherit BaseActivityController: {type.FullName}.");
        // Ids that differ only in letter case collide here, as the dictionary ignores case.
        if (!_activityControllersById.TryAdd(config.Id, controller))
            throw new InvalidOperationException($"Duplicate activity id found: {config.ActivityId}.");
        if (!_activityControllersByType.TryAdd(type, controller))
            throw new InvalidOperationException($"Duplicate activity controller type found: {type.FullName}.");
        // Comes after all checks, so a rejected controller is never initialized. While it runs,
        // the controller can already be looked up but is not yet in ActivityControllers.
        controller.Initialize();
        _activityControllers.Add(controller);
    }
}
