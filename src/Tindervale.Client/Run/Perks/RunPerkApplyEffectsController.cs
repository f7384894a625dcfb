/*
 * Plays and pays out what a perk choice brings: flights to weapons, tier raises, coins and mastery
 * experience. PrepareSingle or PrepareClaimAll run before the choice is resolved and put card
 * positions and randomly drawn weapons into a plan; the Register methods then record its raises as
 * promised and play it once the window is hidden. _promisedInstanceIds and PromisedXp hold what is
 * still owed, and an entry is struck off before it is paid, so a flight and its fallback cannot
 * both pay. _pendingGrantGoldFlightSourceWorldPoint carries a coin card's position from the
 * preparation to TryStartGrantGoldRewardFlight.
 */
using System.Numerics;
using Tindervale.Client.Hud;
using Tindervale.Client.Hud.Perks;
using Tindervale.Client.Run.Hud;
using Tindervale.Client.Run.Rewards;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Progression.Mastery;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Run.Perks;

/// <summary>
/// Lets the player see what a perk does: it flies from its card to the weapons, raises some of them, or pays coins and
/// experience. What a card has promised comes in any case, also if nothing can fly.
/// </summary>
public sealed class RunPerkApplyEffectsController
{
    private readonly GameplayRuntimeController _runtimeController;
    private readonly GameplayLoopHudView _hudView;
    private readonly PerkApplyFlightCoordinator _perkApplyFlightCoordinator;
    private readonly IAudioService _audioService;
    /// <summary>
    /// The services behind these delegates can be absent or replaced while this object lives, so
    /// they are fetched at each use and checked for null. CreateMasteryPerkTakenXpGrant also uses
    /// this to notice that the rewards controller is no longer the same.
    /// </summary>
    private readonly Func<BackpackService?> _getBackpackService;
    private readonly Func<RunEconomyService?> _getEconomyService;
    private readonly Func<RunRewardsController?> _getRunRewardsController;
    private readonly Func<RunHudController?> _getRunHudController;
    private readonly Func<GameplayRuntimeSettings?> _getRuntimeSettings;
    private readonly Func<Vector3?> _tryGetCurrencyRewardTargetWorldPoint;
    private readonly Func<RewardFlightBatchRequest, bool> _startRewardFlightBatch;
    private readonly Action _currencyRewardBatchCompleted;

    /// <summary>Weapons that a taken card raises as soon as its star arrives; one entry for each tier.</summary>
    private readonly List<string> _promisedInstanceIds = [];

    /// <summary>The position of the card whose coins are about to fly.</summary>
    private Vector3? _pendingGrantGoldFlightSourceWorldPoint;

    public RunPerkApplyEffectsController(
        GameplayRuntimeController runtimeController, GameplayLoopHudView hudView, PerkApplyFlightCoordinator perkApplyFlightCoordinator,
        IAudioService audioService, Func<BackpackService?> getBackpackService, Func<RunEconomyService?> getEconomyService,
        Func<RunRewardsController?> getRunRewardsController, Func<RunHudController?> getRunHudController,
        Func<GameplayRuntimeSettings?> getRuntimeSettings, Func<Vector3?> tryGetCurrencyRewardTargetWorldPoint,
        Func<RewardFlightBatchRequest, bool> startRewardFlightBatch, Action currencyRewardBatchCompleted)
    {
        ArgumentNullException.ThrowIfNull(runtimeController);
        ArgumentNullException.ThrowIfNull(hudView);
        ArgumentNullException.ThrowIfNull(perkApplyFlightCoordinator);
        ArgumentNullException.ThrowIfNull(audioService);
        ArgumentNullException.ThrowIfNull(getBackpackService);
        ArgumentNullException.ThrowIfNull(getEconomyService);
        ArgumentNullException.ThrowIfNull(getRunRewardsController);
        ArgumentNullException.ThrowIfNull(getRunHudController);
        ArgumentNullException.ThrowIfNull(getRuntimeSettings);
        ArgumentNullException.ThrowIfNull(tryGetCurrencyRewardTargetWorldPoint);
        ArgumentNullException.ThrowIfNull(startRewardFlightBatch);
        ArgumentNullException.ThrowIfNull(currencyRewardBatchCompleted);
        _runtimeController = runtimeController;
        _hudView = hudView;
        _perkApplyFlightCoordinator = perkApplyFlightCoordinator;
        _audioService = audioService;
        _getBackpackService = getBackpackService;
        _getEconomyService = getEconomyService;
        _getRunRewardsController = getRunRewardsController;
        _getRunHudController = getRunHudController;
        _getRuntimeSettings = getRuntimeSettings;
        _tryGetCurrencyRewardTargetWorldPoint = tryGetCurrencyRewardTargetWorldPoint;
        _startRewardFlightBatch = startRewardFlightBatch;
        _currencyRewardBatchCompleted = currencyRewardBatchCompleted;
    }

    /// <summary>Weapons that a taken card has yet to raise; one entry for each tier.</summary>
    public IReadOnlyList<string> PromisedInstanceIds => _promisedInstanceIds;

    /// <summary>Mastery experience for taken cards that has not been granted yet.</summary>
    public int PromisedXp { get; private set; }

    /// <summary>
    /// Promises nothing yet: the drawn weapons count only once RegisterAfterChoiceHidden receives
    /// the plan, so a plan whose choice fails can simply be dropped.
    /// </summary>
    public SingleApplyPlan PrepareSingle(string? entryId, PerkChoiceEntryData? chosenEntry)
    {
        var start = FindCard(chosenEntry, entryId);
        // If the card's position is unknown the field keeps its old value, so the caller has to
        // clear it before preparing.
        if (start is not null && IsOneShot(chosenEntry, PerkCombatKinds.GrantGoldOnce)) _pendingGrantGoldFlightSourceWorldPoint = start;
        return new SingleApplyPlan(chosenEntry, start, PickFightersToRaise(chosenEntry));
    }

    public ClaimAllApplyPlan PrepareClaimAll(PendingPerkChoiceData pendingChoice)
    {
        ArgumentNullException.ThrowIfNull(pendingChoice);
        var cards = new List<SingleApplyPlan>();
        foreach (var card in (ReadOnlySpan<PerkChoiceEntryData?>)[pendingChoice.card1, pendingChoice.card2, pendingChoice.card3])
        {
            if (card is null) continue;
            var start = FindCard(card, card.entryId);
            // Only one position is kept: of two coin cards, the first with a known place wins.
            // TryStartGrantGoldRewardFlight uses it up, so a second payment in the same claim
            // finds none and gets false.
            if (IsOneShot(card, PerkCombatKinds.GrantGoldOnce)) _pendingGrantGoldFlightSourceWorldPoint ??= start;
            // Each card draws by itself from the same weapons, so one weapon can be drawn by two
            // cards. It then stands twice in the promises, once for each tier.
            cards.Add(new SingleApplyPlan(card, start, PickFightersToRaise(card)));
        }

        // Starts after the loop, so all positions are read before the cards begin to animate.
        _hudView.ChoosePerksScreenView?.PlayClaimAllAnimations();
        return new ClaimAllApplyPlan(cards);
    }

    /// <summary>Returns a callback that grants the mastery experience for the perks just taken; null if there is none.</summary>
    public Action? CreateMasteryPerkTakenXpGrant(RunState? runState, PerkRunState? perkRunState, int resolutionHistoryCountBefore)
    {
        if (runState is null || perkRunState is null || _getRunRewardsController() is not { } rewards) return null;
        var mastery = _runtimeController.WeaponRuntimeService?.WeaponMasteryRunContext;
        var total = 0;
        // Only records added since the given count matter: with 5 before and 7 now, records 5 and
        // 6 are looked at. A negative count starts at 0.
        for (var i = Math.Max(0, resolutionHistoryCountBefore); i < perkRunState.ResolutionHistory.Count; i++)
        {
            var record = perkRunState.ResolutionHistory[i];
            if (record.status == PerkChoiceResolutionStatus.Applied)
                total += Math.Max(0, WeaponMasteryEconomyRewards.ResolvePerkTakenXpBonus(mastery, record.weaponId));
        }

        if (total < 1) return null;
        // Owed from this moment, before anything has flown, until the callback pays it or Reset
        // drops it.
        PromisedXp += total;
        var isGranted = false;
        return () =>
        {
            // Several impacts and the end of the show all invoke this callback, so only the first
            // call pays. If the rewards controller has been replaced, nothing is paid and
            // PromisedXp stays untouched, since subtracting after a Reset would make it negative.
            if (isGranted || rewards != _getRunRewardsController()) return;
            isGranted = true;
            PromisedXp -= total;
            rewards.GrantMasteryPerkTakenXp(runState, total, GameConstants.WeaponIds.Android);
        };
    }

    public void RegisterAfterChoiceHidden(SingleApplyPlan? plan, Action? grantMasteryPerkTakenXp)
    {
        if (plan is null) return;
        // Promised at once instead of when the window has gone, so that RaisePromisedFighters and
        // readers of PromisedInstanceIds already see these tiers while the window is closing.
        _promisedInstanceIds.AddRange(plan.RandomFighterTargetInstanceIds);
        RunAfterHidden(view => ShowSingleAsync(view, plan, grantMasteryPerkTakenXp));
    }

    /// <param name="appliedEntryIds">The cards that the player really got.</param>
    public void RegisterAfterClaimAllHidden(ClaimAllApplyPlan? plan, IReadOnlyCollection<string> appliedEntryIds, Action? grantMasteryPerkTakenXp)
    {
        if (plan is null) return;
        // Cards that were prepared but not applied drop out here, so their drawn weapons are never
        // promised. ChosenEntry is set in these plans because PrepareClaimAll skips empty slots.
        var cards = plan.Cards.Where(card => appliedEntryIds.Contains(card.ChosenEntry!.entryId)).ToList();
        _promisedInstanceIds.AddRange(cards.SelectMany(static card => card.RandomFighterTargetInstanceIds));
        RunAfterHidden(view => ShowAllAsync(view, cards, grantMasteryPerkTakenXp));
    }

    /// <summary>Pays coins that fly from their card. False if they cannot fly; they are not paid then.</summary>
    public bool TryStartGrantGoldRewardFlight(int goldAmount)
    {
        // All needs are checked before anything is changed, so a false from here leaves the stored
        // position in place.
        if (goldAmount < 1 || _pendingGrantGoldFlightSourceWorldPoint is not { } source || _getEconomyService() is not { } economy
            || _getRuntimeSettings() is not { } settings || _tryGetCurrencyRewardTargetWorldPoint() is null
            || RunRewardFlights.FindCoin(settings) is not { } coin) return false;
        // From here on the position is used up, even if the batch is then refused, so one card
        // cannot launch two batches.
        ClearPendingGrantGoldFlightSource();
        var count = RunRewardFlights.CountCoins(goldAmount);
        var request = RunRewardFlights.CreateXp(settings, coin, source, count, _tryGetCurrencyRewardTargetWorldPoint);
        (request.SpawnFxPrefab, request.SpawnFxLifetime) = (RunRewardFlights.FindCoinSpark(settings), settings.storedItemSellCoinSpawnFxLifetime);
        // Holds on to the economy service of the launch, so a batch that lands after a change of
        // run still reports to the service that was paid.
        request.OnBatchCompleted = () =>
        {
            economy.NotifyCurrencyArrived(goldAmount);
            _currencyRewardBatchCompleted();
        };
        if (!_startRewardFlightBatch(request)) return false;
        // Paid only after the batch has been accepted, which is what lets a caller treat false as
        // not paid. The callback above reports the arrival and does not grant the amount again.
        economy.GrantCurrencySilently(goldAmount);
        return true;
    }

    public void ClearPendingGrantGoldFlightSource() => _pendingGrantGoldFlightSourceWorldPoint = null;

    /// <summary>Applies the promised tiers now, without waiting for their stars.</summary>
    public void RaisePromisedFighters() => RaiseAtOnce([.. _promisedInstanceIds]);

    /// <summary>
    /// Drops open promises without paying them. A star that arrives later raises nothing, since
    /// RaiseIfPromised no longer finds its entry.
    /// </summary>
    public void Reset()
    {
        ClearPendingGrantGoldFlightSource();
        _promisedInstanceIds.Clear();
        PromisedXp = 0;
    }

    /// <summary>Raises a weapon a tier, if it is still there and still can rise.</summary>
    public bool ApplyRandomFighterLevelUp(string? targetInstanceId)
    {
        // Checked again although the weapon was valid when drawn: it may have left the backpack
        // since, or an earlier raise may have brought it to its limit. Then nothing changes and no
        // sound plays.
        if (string.IsNullOrWhiteSpace(targetInstanceId) || _getBackpackService() is not { } backpack
            || !backpack.TryGetPlacement(targetInstanceId, out var placement)
            || !PerkBoard.IsValidUpgradableFighter(placement, _runtimeController.WeaponDatabase)) return false;
        // The tier changes first, since the combat state, the shop view and the HUD are refreshed
        // below and have to see the new value.
        placement.item.tier++;
        _audioService.PlaySfx(ESound.UX_UpgradeBtn);
        _runtimeController.RebuildBackpackCombatState();
        _runtimeController.BackpackShopDragController.RefreshAll();
        _getRunHudController()?.Refresh();
        return true;
    }

    /// <summary>
    /// A card matches by perkKind or by perkTypeId, in exact case, and only within the one-shot
    /// category. A null card is never a match.
    /// </summary>
    private static bool IsOneShot(PerkChoiceEntryData? card, string kind) =>
        card is { category: PerkCategory.UtilityOneShot } && (card.perkKind == kind || card.perkTypeId == kind);

    private Vector3? FindCard(PerkChoiceEntryData? card, string? entryId) =>
        card is not null && _hudView.TryGetPerkCardFlightStartWorldPosition(entryId, out var place) ? place : null;

    private List<string> PickFightersToRaise(PerkChoiceEntryData? card)
    {
        var picked = new List<string>();
        if (!IsOneShot(card, PerkCombatKinds.RandomFighterItemsGainOneMergeLevel)) return picked;
        var candidates = (_getBackpackService()?.Placements ?? [])
            .Where(placement => PerkBoard.IsValidUpgradableFighter(placement, _runtimeController.WeaponDatabase))
            .Select(placement => placement.item.instanceId).ToList();
        // Draws without putting back, so one card raises a weapon at most once. An incrementValue
        // of 3 with two candidates picks both and stops; 0 or less picks none.
        for (var wanted = Numbers.RoundToInt(card!.incrementValue); wanted > 0 && candidates.Count > 0; wanted--)
        {
            var index = EngineRandom.Range(0, candidates.Count);
            picked.Add(candidates[index]);
            candidates.RemoveAt(index);
        }

        return picked;
    }

    private void RunAfterHidden(Func<ChoosePerksScreenView?, Task> show)
    {
        // Without a window there is nothing to wait for, so the show starts at once with a null
        // view. The coordinator then flies nothing and returns, and the fallbacks in the show
        // methods pay everything.
        if (_hudView.ChoosePerksScreenView is { } view) view.RunAfterHideCompleted(() => show(view).Forget(this));
        else show(null).Forget(this);
    }

    private async Task ShowSingleAsync(ChoosePerksScreenView? view, SingleApplyPlan plan, Action? grantXp)
    {
        // A copy from which each hit strikes its weapon; what is left after the flights did not
        // arrive.
        var waiting = plan.RandomFighterTargetInstanceIds.ToList();
        if (plan.FlightStartWorldPoint is { } start)
        {
            // A card with drawn weapons flies to exactly those. Any other card flies to the
            // weapons that it affects, and its first hit pays the experience. The coordinator's
            // task also ends when flights are cancelled or fail, so the code below still runs.
            await (waiting.Count > 0
                ? _perkApplyFlightCoordinator.PlayAfterScreenClosedToTargets(
                    view, plan.RandomFighterTargetInstanceIds, start, playMergeTriggerOnImpact: true, id =>
                    {
                        // Must be struck here, not only in the promises. If another card has
                        // promised the same weapon too, the fallback below would otherwise use up
                        // that card's entry before its own star arrives.
                        waiting.Remove(id);
                        RaiseIfPromised(id);
                    })
                : _perkApplyFlightCoordinator.PlayAfterScreenClosed(view, plan.ChosenEntry, start, _ => grantXp?.Invoke()));
        }

        // Upgrades and experience whose flight never arrived are granted anyway.
        RaiseAtOnce(waiting);
        // Does nothing if a hit has already paid, since the callback pays once.
        grantXp?.Invoke();
    }

    private async Task ShowAllAsync(ChoosePerksScreenView? view, List<SingleApplyPlan> cards, Action? grantXp)
    {
        // Raising cards are one-shot cards, which the filter below leaves out, so their tiers are
        // applied at once instead of waiting for a star.
        RaiseAtOnce(cards.SelectMany(static card => card.RandomFighterTargetInstanceIds));
        // Keeps cards that have both a target category and a known position. Both lists passed
        // below come from this one, so their counts match as the coordinator demands.
        var flying = cards.FindAll(static card =>
            card is { FlightStartWorldPoint: not null, ChosenEntry.category: PerkCategory.Global or PerkCategory.Weapon });
        // Only a card for the Android weapon pays the experience on impact; the others fly without
        // a callback. If no such card hits anything, the call after the flights pays.
        await _perkApplyFlightCoordinator.PlayAfterScreenClosedBatch(
            view, flying.ConvertAll(static card => card.ChosenEntry!), flying.ConvertAll(static card => card.FlightStartWorldPoint!.Value),
            card => Ids.Same(card.weaponId, GameConstants.WeaponIds.Android) ? _ => grantXp?.Invoke() : null);
        grantXp?.Invoke();
    }

    /// <summary>
    /// Strikes one entry, so a weapon promised twice needs two calls to rise two tiers. The entry
    /// is gone even if the raise then fails, for example because the weapon has left the backpack.
    /// </summary>
    private bool RaiseIfPromised(string instanceId) => _promisedInstanceIds.Remove(instanceId) && ApplyRandomFighterLevelUp(instanceId);

    private void RaiseAtOnce(IEnumerable<string> instanceIds)
    {
        // RaiseIfPromised removes from _promisedInstanceIds during this loop, so that list itself
        // must not be passed in; RaisePromisedFighters hands over a copy.
        foreach (var id in instanceIds)
        {
            // A weapon that did not rise gets no merge animation.
            if (!RaiseIfPromised(id)) continue;
            _runtimeController.BackpackShopDragController.PlacedItemsPresenter.TryPlayPlacementSpawnAnimation(id, isMergeSpawn: true);
        }
    }
}
