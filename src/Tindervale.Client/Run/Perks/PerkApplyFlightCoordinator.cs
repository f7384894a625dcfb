/*
 * Launches one projectile from a card's world point to each weapon concerned; when it lands, an
 * impact effect is created and the caller's callback gets the weapon's instance id. The public
 * entry points differ in how they find their targets, then hand a list of FlightRequest values to
 * Play, which checks the view and template, cancels the group under way and starts PlayAsync.
 * PlayAsync runs FlyAsync for all flights in parallel under one cancellation source. Cancellations
 * and errors end there, so the returned task does not tell whether a weapon was hit; only the
 * callback does.
 */
using System.Numerics;
using Tindervale.Client.Hud.Perks;
using Tindervale.Client.Presentation.Backpack.Items;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Client.Run.Perks;

/// <summary>
/// Flies perks from their cards to the weapons that they change, and reports each hit. New flights cancel those that
/// are still under way.
/// </summary>
public sealed class PerkApplyFlightCoordinator : IDisposable
{
    private const float MinimumProjectileFlightDuration = 0.12f;
    private const float ProjectileFlightSpeed = 3f;
    private const float ProjectileArcHeight = 1.4f;

    private readonly BackpackServiceAccessor _backpackServiceAccessor;
    private readonly BackpackPlacedItemsPresenter _placedItemsPresenter;
    private readonly Transform _flightVisualsRoot;

    /// <summary>
    /// Source of the newest group of flights; null when none is under way. PlayAsync creates and
    /// disposes it, while CancelActiveFlight only cancels it and drops the reference.
    /// </summary>
    private CancellationTokenSource? _flightCancellationTokenSource;

    public PerkApplyFlightCoordinator(
        BackpackServiceAccessor backpackServiceAccessor, BackpackPlacedItemsPresenter placedItemsPresenter, Transform flightVisualsRoot)
    {
        ArgumentNullException.ThrowIfNull(backpackServiceAccessor);
        ArgumentNullException.ThrowIfNull(placedItemsPresenter);
        ArgumentNullException.ThrowIfNull(flightVisualsRoot);
        _backpackServiceAccessor = backpackServiceAccessor;
        _placedItemsPresenter = placedItemsPresenter;
        _flightVisualsRoot = flightVisualsRoot;
    }

    /// <summary>Flies from one card to all weapons that it affects.</summary>
    /// <param name="onTargetImpact">Gets the instance id of the weapon that was hit.</param>
    /// <returns>A task that completes when every flight has arrived or was cancelled.</returns>
    public Task PlayAfterScreenClosed(
        ChoosePerksScreenView? screenView, PerkChoiceEntryData? chosenEntry, Vector3 launchStartWorldPoint, Action<string>? onTargetImpact = null) =>
        chosenEntry is null
            ? Task.CompletedTask
            : Play(screenView, FindTargets(chosenEntry).ConvertAll(id => new FlightRequest(id, launchStartWorldPoint, onTargetImpact)));

    /// <summary>Flies from one card to weapons that were chosen before.</summary>
    /// <inheritdoc cref="PlayAfterScreenClosed"/>
    public Task PlayAfterScreenClosedToTargets(
        ChoosePerksScreenView? screenView, IReadOnlyList<string>? targetInstanceIds, Vector3 launchStartWorldPoint,
        bool playMergeTriggerOnImpact, Action<string>? onTargetImpact = null)
    {
        // Returns before Play is reached, so an empty list leaves older flights running. A list
        // that holds only blank ids does reach Play and ends them.
        if (targetInstanceIds is not { Count: > 0 }) return Task.CompletedTask;
        var flights = targetInstanceIds.Where(id => !string.IsNullOrWhiteSpace(id))
            .Select(id => new FlightRequest(id, launchStartWorldPoint, onTargetImpact, playMergeTriggerOnImpact));
        return Play(screenView, [.. flights]);
    }

    /// <summary>Flies from several cards at once, each from its own place.</summary>
    /// <param name="onTargetImpactResolver">Returns the impact callback for a card.</param>
    /// <inheritdoc cref="PlayAfterScreenClosed"/>
    public Task PlayAfterScreenClosedBatch(
        ChoosePerksScreenView? screenView, IReadOnlyList<PerkChoiceEntryData>? chosenEntries, IReadOnlyList<Vector3>? launchStartWorldPoints,
        Func<PerkChoiceEntryData, Action<string>?>? onTargetImpactResolver = null)
    {
        // Cards and points are paired by index, so 3 cards with 2 points play nothing at all. A
        // missing point list gives a null count, which differs from any number.
        if (chosenEntries is not { Count: > 0 } || chosenEntries.Count != launchStartWorldPoints?.Count) return Task.CompletedTask;
        var flights = new List<FlightRequest>();
        for (var i = 0; i < chosenEntries.Count; i++)
        {
            // Asked once for each card, so all flights of that card share one callback.
            var onImpact = onTargetImpactResolver?.Invoke(chosenEntries[i]);
            // Targets are not merged across cards: two global cards over four weapons make eight
            // flights, and each weapon is hit twice.
            foreach (var id in FindTargets(chosenEntries[i])) flights.Add(new FlightRequest(id, launchStartWorldPoints[i], onImpact));
        }

        return Play(screenView, flights);
    }

    public void CancelActiveFlight()
    {
        _flightCancellationTokenSource?.Cancel();
        _flightCancellationTokenSource = null;
    }

    public void Dispose() => CancelActiveFlight();

    /// <summary>The instance ids of the weapons that a card affects, in the order of placement.</summary>
    private List<string> FindTargets(PerkChoiceEntryData entry)
    {
        var ids = new List<string>();
        // Cards of other categories have no weapon to fly to and give an empty list.
        if (entry.category is not (PerkCategory.Global or PerkCategory.Weapon)) return ids;
        foreach (var placement in _backpackServiceAccessor.Current?.Placements ?? [])
        {
            if (placement.item is not { } item || string.IsNullOrWhiteSpace(item.instanceId) || string.IsNullOrWhiteSpace(item.itemId)) continue;
            // A global card takes each usable placement. A weapon card takes all copies of its
            // weapon, compared without regard to case; if it names no weapon, nothing matches.
            if (entry.category == PerkCategory.Global || item.itemId.Equals(entry.weaponId, StringComparison.OrdinalIgnoreCase)) ids.Add(item.instanceId);
        }

        return ids;
    }

    private Task Play(ChoosePerksScreenView? screenView, List<FlightRequest> flights)
    {
        if (!screenView.IsAlive()) return Task.CompletedTask;
        if (!screenView.PerkApplyProjectileTemplate.IsAlive())
        {
            Log.Error("PerkApplyFlightCoordinator requires the perk projectile template of ChoosePerksScreenView.");
            return Task.CompletedTask;
        }

        // Comes after both checks, so a call without a live view or projectile template leaves
        // older flights alone, while a call with no targets still ends them.
        CancelActiveFlight();
        return flights.Count == 0
            ? Task.CompletedTask
            : PlayAsync(screenView.PerkApplyProjectileTemplate, screenView.PerkApplyImpactVfxTemplate, flights);
    }

    private async Task PlayAsync(Template projectile, Template? impact, List<FlightRequest> flights)
    {
        // The local variable keeps this group's own source, since the field may be cleared or
        // given to a newer group while these flights are still under way.
        using var group = _flightCancellationTokenSource = new CancellationTokenSource();
        try
        {
            // A flight that fails does not stop the others: WhenAll waits for all of them before
            // it throws, so the handlers below run after the last one has ended.
            await Task.WhenAll(flights.ConvertAll(flight => FlyAsync(projectile, impact, flight, group.Token)));
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception e)
        {
            Log.Error($"PerkApplyFlightCoordinator failed during perk apply flight presentation. {e}");
        }
        finally
        {
            // After a cancel the field may already hold the source of a newer group, which must
            // stay. This runs before the using disposes the source, so the field is not left
            // pointing to a disposed one.
            if (_flightCancellationTokenSource == group) _flightCancellationTokenSource = null;
        }
    }

    private async Task FlyAsync(Template projectile, Template? impact, FlightRequest flight, CancellationToken cancellation)
    {
        // The target point is read once, at launch, so the flight does not follow a weapon that is
        // moved meanwhile. Without a position the flight ends at once, with no impact and no
        // callback.
        if (!_placedItemsPresenter.TryGetItemWorldCenter(flight.TargetInstanceId, out var target)) return;
        await ArcFlight.FlyAsync(
            projectile, flight.LaunchWorldPoint, target, ProjectileFlightSpeed, ProjectileArcHeight, MinimumProjectileFlightDuration,
            _flightVisualsRoot, cancellation);
        // Reached only if the flight ended without an exception; a cancellation that throws skips
        // the effect, the callback and the merge animation.
        if (impact.IsAlive()) Templates.Create(impact, target, null, _flightVisualsRoot);
        flight.OnImpact?.Invoke(flight.TargetInstanceId);
        // Follows the callback because RunPerkApplyEffectsController raises the tier and refreshes
        // the items in it; the animation then starts on the refreshed weapon.
        if (flight.PlaysMergeOnImpact) _placedItemsPresenter.TryPlayPlacementSpawnAnimation(flight.TargetInstanceId, isMergeSpawn: true);
    }

    private readonly record struct FlightRequest(
        string TargetInstanceId, Vector3 LaunchWorldPoint, Action<string>? OnImpact, bool PlaysMergeOnImpact = false);
}
