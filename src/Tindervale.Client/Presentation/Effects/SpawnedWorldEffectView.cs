/*
 * Two pooled components for what lies on the road: one follows the position of its runtime, the
 * other switches the snow. Both reset when taken from the pool and when returned, so that nothing
 * carries over from the last use.
 */
using Tindervale.Client.Core;
using Tindervale.Client.Core.Pooling;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Combat.Effects;

namespace Tindervale.Client.Presentation.Effects;

/// <summary>Shows a mine or a puddle on the road.</summary>
public sealed class SpawnedWorldEffectView : SceneComponentBase, IPooledView
{
    public void SyncRuntime(SpawnedWorldEffectRuntime? runtime)
    {
        RequireNotNull(runtime, nameof(runtime));
        Transform.Position = runtime.WorldPosition;
    }

    /// <summary>
    /// Clears the local transform; SyncRuntime must follow to put the view in its place.
    /// </summary>
    public void OnTakenFromPool() => Transform.ResetLocal();

    public void OnReturnedToPool() => Transform.ResetLocal();
}

/// <summary>The snow around the tomahawk's circling axes, once they freeze.</summary>
public sealed class TomahawkMasteryFieldVisualSet : SceneComponentBase, IPooledView
{
    public SceneObject snowflakes = null!;

    private bool _isSnowflakesActive;

    public void SetSnowflakesActive(bool isActive)
    {
        // The flag starts as false, so the snowflakes object is expected to start inactive: a
        // first call with false returns here.
        if (isActive == _isSnowflakesActive) return;
        _isSnowflakesActive = isActive;
        snowflakes.SetActive(isActive);
    }

    public void OnTakenFromPool() => SetSnowflakesActive(false);

    public void OnReturnedToPool() => SetSnowflakesActive(false);
}
