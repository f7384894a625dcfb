/*
 * Fills free backpack cells with weapons that other weapons summon at the start of a battle.
 * BeginSummonSequence copies the backpack and queues the requests, then
 * TryCreateNextSummonedWeapon is called with the frame time and hands out one placement whenever
 * its delay has run out. SummonForBattle does the same in a single call without waiting. Placed
 * weapons go onto the planning copy as well, so that later summons see those cells as taken, while
 * the caller's backpack is not changed here.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat;

/// <summary>
/// Lets summoners put weapons onto free cells when a battle starts, one after the other. It plans on a copy of the backpack;
/// whoever calls adds the placements to the roster.
/// </summary>
public sealed class BattleSummonedWeaponService
{
    private const float InitialSummonDelaySeconds = 0.25f;
    private const float SummonIntervalSeconds = 0.15f;
    private const string OriginReason = "battle_summon_origin";

    private readonly Dictionary<string, WeaponDefinitionData> _weaponById = new(StringComparer.Ordinal);
    private readonly CombatRandomService _randomService;
    private readonly Queue<PendingSummonRequest> _pendingSummonRequests = new();
    /// <summary>
    /// Scratch list that CollectOrigins overwrites; its content belongs to the last item it was
    /// called with.
    /// </summary>
    private readonly List<GridCoord> _validSummonOrigins = [];
    private readonly List<BackpackPlacementData> _summonedPlacements = [];

    /// <summary>
    /// Present only while requests are pending. It is dropped once the queue is empty.
    /// </summary>
    private BackpackService? _planningService;
    private float _nextSummonDelayRemaining;

    public BattleSummonedWeaponService(
        IReadOnlyList<WeaponDefinitionData?>? weaponDefinitions, CombatRandomService randomService)
    {
        ArgumentNullException.ThrowIfNull(randomService);
        _randomService = randomService;
        foreach (var definition in weaponDefinitions ?? [])
        {
            // Definitions without an id are left out, and of two with the same id the later one
            // counts.
            if (!string.IsNullOrEmpty(definition?.weaponId)) _weaponById[definition.weaponId] = definition;
        }
    }

    /// <summary>
    /// Also true before the first sequence and after one that found nothing to summon.
    /// </summary>
    public bool IsSummonSequenceComplete => _pendingSummonRequests.Count == 0;

    /// <summary>The placements made by the running or the last sequence.</summary>
    public IReadOnlyList<BackpackPlacementData> SummonedPlacements => _summonedPlacements;

    /// <summary>Plans all summons: the highest tiers first, and each summoner one weapon in turn.</summary>
    public void BeginSummonSequence(IReadOnlyList<WeaponRuntime>? sourceWeapons, BackpackService? backpackService)
    {
        Clear();
        if (sourceWeapons is null || backpackService is null) return;
        _planningService = new BackpackService(backpackService.CreateSnapshot());
        _nextSummonDelayRemaining = InitialSummonDelaySeconds;
        // The sort is stable, so summoners of equal tier keep their order in the list. The counts
        // are worked out here, before any summon is placed, and are therefore upper limits.
        var plans = sourceWeapons
            .Where(weapon => weapon.HasBattleSummon && _weaponById.ContainsKey(weapon.BattleSummonedWeaponId!))
            .OrderByDescending(weapon => weapon.Tier)
            .Select(weapon => (Weapon: weapon, Definition: _weaponById[weapon.BattleSummonedWeaponId!]))
            .Select(plan => (plan.Weapon, plan.Definition, Count: ResolveSummonCount(plan.Weapon, plan.Definition)))
            .ToList();
        // Goes round by round: with counts of 2 for A and 1 for B the queue is A0, B0, A1. This
        // way a summoner with a high count cannot take the free cells before the others had a
        // turn.
        for (var index = 0; plans.Exists(plan => plan.Count > index); index++)
        {
            foreach (var plan in plans)
            {
                if (plan.Count > index) _pendingSummonRequests.Enqueue(new PendingSummonRequest(plan.Weapon, plan.Definition, index));
            }
        }
    }

    /// <summary>Places the next summon when its delay is over, at most one a call. Summons that no longer fit are skipped.</summary>
    public bool TryCreateNextSummonedWeapon(float deltaTime, [NotNullWhen(true)] out BackpackPlacementData? placement)
    {
        placement = null;
        if (IsSummonSequenceComplete) return false;
        // Negative times count as 0, and time left over is not carried on. A frame of 1 second
        // still places one weapon, and the next waits the full 0.15 seconds.
        _nextSummonDelayRemaining = MathF.Max(0f, _nextSummonDelayRemaining - MathF.Max(0f, deltaTime));
        // A failed placement here means that the queue has run empty, since requests that do not
        // fit are passed over inside the call.
        if (_nextSummonDelayRemaining > 0f || !TryPlaceNextPendingSummon(out placement)) return false;
        _nextSummonDelayRemaining = SummonIntervalSeconds;
        return true;
    }

    /// <summary>Places all summons at once, without delays.</summary>
    public IReadOnlyList<BackpackPlacementData> SummonForBattle(
        IReadOnlyList<WeaponRuntime>? sourceWeapons, BackpackService? backpackService)
    {
        BeginSummonSequence(sourceWeapons, backpackService);
        while (TryPlaceNextPendingSummon(out _))
        {
        }

        // This is the service's own list, which the next sequence or Clear empties. Copy it to
        // keep it longer.
        return _summonedPlacements;
    }

    public void Clear()
    {
        _pendingSummonRequests.Clear();
        _summonedPlacements.Clear();
        _planningService = null;
        _nextSummonDelayRemaining = 0f;
    }

    private static BackpackItemData CreateItem(WeaponRuntime summoner, WeaponDefinitionData definition, int index)
    {
        // The index keeps the ids of one summoner's weapons apart, as in "A_Summoned_B_0" and
        // "A_Summoned_B_1". The summoned weapon takes over the summoner's tier.
        var item = definition.CreateBackpackItem(
            summoner.Tier,
            string.Create(CultureInfo.InvariantCulture, $"{summoner.RuntimeId}_Summoned_{definition.weaponId}_{index}"));
        item.summonerRuntimeId = summoner.RuntimeId;
        return item;
    }

    /// <summary>A count of 0 means as many as fit. Later summons may still find their cells taken.</summary>
    private int ResolveSummonCount(WeaponRuntime summoner, WeaponDefinitionData definition)
    {
        // The item only serves to test the cells and is not placed. Origins are counted, not
        // weapons that fit side by side: a weapon two cells wide has 2 origins in a free row of
        // three, but only one fits.
        CollectOrigins(CreateItem(summoner, definition, 0));
        return summoner.BattleSummonCount > 0
            ? Math.Min(summoner.BattleSummonCount, _validSummonOrigins.Count)
            : _validSummonOrigins.Count;
    }

    private void CollectOrigins(BackpackItemData item)
    {
        _validSummonOrigins.Clear();
        var size = _planningService!.GridSize;
        for (var y = 0; y < size.height; y++)
        {
            for (var x = 0; x < size.width; x++)
            {
                var preview = _planningService.BuildDragPreview(item, new GridCoord(x, y), null);
                // Spots where the item would merge are left out, so a summon adds a weapon and
                // does not upgrade one that is there.
                if (preview is { IsPlacementValid: true, CanMerge: false }) _validSummonOrigins.Add(new GridCoord(x, y));
            }
        }
    }

    private bool TryPlaceNextPendingSummon([NotNullWhen(true)] out BackpackPlacementData? placement)
    {
        placement = null;
        while (placement is null && _pendingSummonRequests.TryDequeue(out var request)) placement = TryPlaceSummonedWeapon(request);
        // Checked after the attempt, because placing the last request still needs the planning
        // copy.
        if (IsSummonSequenceComplete) _planningService = null;
        return placement is not null;
    }

    private BackpackPlacementData? TryPlaceSummonedWeapon(PendingSummonRequest request)
    {
        var item = CreateItem(request.SourceWeapon, request.SummonedDefinition, request.SummonIndex);
        // Collected anew for each request, since earlier summons have taken cells since the count
        // was made. Without an origin left the request is dropped and no random number is drawn.
        CollectOrigins(item);
        if (_validSummonOrigins.Count == 0) return null;
        var origin = _validSummonOrigins[
            _randomService.RangeInt(0, _validSummonOrigins.Count, OriginReason, request.SourceWeapon.RuntimeId)];
        if (!_planningService!.TryPlace(item, origin, out _)) return null;
        // The clone gives the caller an item object apart from the one handed to the planning
        // copy.
        var placement = new BackpackPlacementData { item = item.Clone(), origin = origin };
        _summonedPlacements.Add(placement);
        return placement;
    }

    private readonly record struct PendingSummonRequest(
        WeaponRuntime SourceWeapon, WeaponDefinitionData SummonedDefinition, int SummonIndex);
}
