/*
 * Lets callers act on one weapon's view, or read a position from it, knowing just the instance id.
 * The Try methods go through TryGetItemView, which looks in the presenter's dictionary and treats
 * a destroyed view as absent. Some of them pass on the view's own answer, so false may also mean
 * that the view declined; others, such as TryFlashItem, return true as soon as a view was found.
 * ResetAllStunPresentation takes no id and walks the dictionary itself.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Combat;

namespace Tindervale.Client.Presentation.Backpack.Items;

// Calls forwarded to a weapon's view by instance id. An unknown id returns false and default values.
public sealed partial class BackpackPlacedItemsPresenter
{
    public bool TryPlayShootAnimation(string? instanceId) => TryGetItemView(instanceId, out var view) && view.TryPlayShootAnimation();

    public bool TryPlayAbilityAnimation(string? instanceId, string? triggerName) =>
        TryGetItemView(instanceId, out var view) && view.TryPlayAbilityAnimation(triggerName);

    public bool TryPlayIcemanMasterySnowBurst(string? instanceId) =>
        TryGetItemView(instanceId, out var view) && view.TryPlayIcemanMasterySnowBurst();

    public bool TryPlayAndroidMasteryXpVfx(string? instanceId) =>
        TryGetItemView(instanceId, out var view) && view.TryPlayAndroidMasteryXpVfx();

    public bool TrySetTomahawkMasteryWind(string? instanceId, bool isActive) =>
        TryGetItemView(instanceId, out var view) && view.TrySetTomahawkMasteryWind(isActive);

    public bool TryGetTomahawkMasteryChargeCounterAnchor(string? instanceId, [NotNullWhen(true)] out Transform? anchor)
    {
        // Set first because && skips the view's call when no view is found, and the out parameter
        // needs a value on that path too.
        anchor = null;
        return TryGetItemView(instanceId, out var view) && view.TryGetTomahawkMasteryChargeCounterAnchor(out anchor);
    }

    public bool TrySetAbilityPresentationState(string? instanceId, bool isActive)
    {
        if (!TryGetItemView(instanceId, out var view)) return false;
        view.SetAbilityPresentationState(isActive);
        return true;
    }

    public bool TrySetExternalAbilityPresentationState(string? instanceId, bool isActive)
    {
        if (!TryGetItemView(instanceId, out var view)) return false;
        view.SetExternalAbilityPresentationState(isActive);
        return true;
    }

    public bool TrySetExternalAbilityDurationBool(string? instanceId, string? boolName, bool isActive)
    {
        if (!TryGetItemView(instanceId, out var view)) return false;
        view.SetExternalAbilityDurationBool(boolName, isActive);
        return true;
    }

    public bool TryFlashItem(string? instanceId, float duration)
    {
        if (!TryGetItemView(instanceId, out var view)) return false;
        view.PlayFireFlash(duration);
        return true;
    }

    public bool TrySetAimAngle(string? instanceId, Vector3 targetWorldPosition) =>
        TryGetItemView(instanceId, out var view) && view.TrySetAimAngle(targetWorldPosition);

    public bool TryGetItemWorldCenter(string? instanceId, out Vector3 worldCenter)
    {
        // The lookup result is kept apart from the position: Vector3.Zero can be a real place in
        // the world, so callers must go by the returned bool.
        var isKnown = TryGetItemView(instanceId, out var view);
        worldCenter = view?.GetWorldCenter() ?? Vector3.Zero;
        return isKnown;
    }

    public bool TryGetItemTransform(string? instanceId, [NotNullWhen(true)] out Transform? transform)
    {
        transform = TryGetItemView(instanceId, out var view) ? view.Transform : null;
        // Judges the transform itself, not the lookup, which keeps the NotNullWhen promise to the
        // caller.
        return transform is not null;
    }

    public bool TryGetChargeCounterAnchor(string? instanceId, [NotNullWhen(true)] out Transform? anchor)
    {
        anchor = null;
        return TryGetItemView(instanceId, out var view) && view.TryGetChargeCounterAnchor(out anchor);
    }

    /// <summary>Where the weapon's shots leave.</summary>
    public bool TryGetItemProjectileSpawnWorldPosition(string? instanceId, out Vector3 worldPosition)
    {
        var isKnown = TryGetItemView(instanceId, out var view);
        worldPosition = view?.GetProjectileSpawnWorldPosition() ?? Vector3.Zero;
        return isKnown;
    }

    public bool TryGetMergeImpactVisualTargetWorldPosition(string? instanceId, out Vector3 worldPosition)
    {
        worldPosition = Vector3.Zero;
        return TryGetItemView(instanceId, out var view) && view.TryGetMergeImpactVisualTargetWorldPosition(out worldPosition);
    }

    public bool TrySyncWeaponRuntime(WeaponRuntime? runtime)
    {
        // A null runtime gives a null id, which TryGetItemView rejects, so past this line runtime
        // is not null.
        if (!TryGetItemView(runtime?.RuntimeId, out var view)) return false;
        view.SyncWeaponRuntime(runtime);
        return true;
    }

    public bool TryPlayStunActivatedReaction(string? instanceId)
    {
        if (!TryGetItemView(instanceId, out var view)) return false;
        view.PlayStunActivatedReaction();
        return true;
    }

    /// <summary>
    /// Render plays this animation by itself just for new views with a temporary id; for other
    /// weapons, or to show a merge, it has to be asked for here.
    /// </summary>
    public bool TryPlayPlacementSpawnAnimation(string? instanceId, bool isMergeSpawn)
    {
        if (!TryGetItemView(instanceId, out var view)) return false;
        view.PlayPlacementSpawnAnimation(isMergeSpawn);
        return true;
    }

    public void ResetAllStunPresentation()
    {
        foreach (var view in _itemViewByInstanceId.Values)
        {
            // The dictionary can still hold a view that has been destroyed, until its entry is
            // removed or replaced, so each one is checked before use.
            if (view.IsAlive()) view.ForceClearStunPresentation();
        }
    }

    private bool TryGetItemView(string? instanceId, [NotNullWhen(true)] out BackpackItemView? view)
    {
        // Null must be stopped here, as a dictionary lookup throws on a null key.
        view = string.IsNullOrEmpty(instanceId) ? null : FindItemView(instanceId);
        return view is not null;
    }
}
