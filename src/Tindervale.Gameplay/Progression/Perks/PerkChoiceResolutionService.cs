/*
 * Applies the cards of a pending choice to the run. TryResolveChoice and TryResolveAllChoices find
 * the cards and pass each to ResolveCard, which runs FindFault and then hands over to
 * ApplyPersistent or ApplyOneShot. Applied and invalidated cards leave a record in the run's
 * perks, and an invalidation also clears the pending choice. Bind has to run first, because
 * without its providers the board looks empty and one-shots are rejected.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Progression.Perks;

/// <summary>
/// Turns cards into owned perks or into what they give at once. The board may have changed since a choice was made, so every
/// card is checked again; one that no longer fits throws the whole choice away.
/// </summary>
public sealed partial class PerkChoiceResolutionService
{
    /// <summary>
    /// Seeded from the clock, so the upgrades of owned perks do not repeat from run to run.
    /// </summary>
    private readonly Random _random = new(Clock.UtcNow.Ticks.GetHashCode());

    /// <summary>
    /// Called again for each check, so that it sees the board as it is then. While null, weapon
    /// cards are judged as if no weapon were placed.
    /// </summary>
    private Func<BackpackService?>? _backpackServiceProvider;
    private Func<RunEconomyService?>? _economyServiceProvider;
    /// <summary>
    /// Set apart from Bind, which leaves it as it is. It may stay null; gold is then granted
    /// directly.
    /// </summary>
    private Func<int, bool>? _tryStartGrantGoldRewardFlight;
    private WeaponDatabaseData? _weaponDatabase;

    public void Bind(
        Func<BackpackService?>? backpackServiceProvider, Func<RunEconomyService?>? economyServiceProvider,
        WeaponDatabaseData? weaponDatabase)
    {
        _backpackServiceProvider = backpackServiceProvider;
        _economyServiceProvider = economyServiceProvider;
        _weaponDatabase = weaponDatabase;
    }

    /// <summary>Sets the callback that starts a coin flight. If it returns true, it grants the coins itself.</summary>
    public void SetGrantGoldRewardFlightStarter(Func<int, bool>? starter) => _tryStartGrantGoldRewardFlight = starter;

    /// <summary>Takes one card of the pending choice.</summary>
    public bool TryResolveChoice(
        RunState runState, PerkDatabaseData perkDatabase, string? entryId, out PerkChoiceResolutionResultData result)
    {
        ArgumentNullException.ThrowIfNull(runState);
        ArgumentNullException.ThrowIfNull(perkDatabase);
        // Starts out as Failed, so the early return below has only to add its reason.
        result = new PerkChoiceResolutionResultData { entryId = entryId ?? "" };
        if (runState.Perks.PendingChoice is not { } choice)
        {
            result.reason = "No active pending perk choice.";
            return false;
        }

        // An applied card ends the choice here, which is why true is passed for clearsChoice; the
        // other two cards are lost.
        if (choice.TryGetEntry(entryId, out var card)) return ResolveCard(runState.Perks, perkDatabase, choice, card, true, out result);
        result.choiceId = choice.choiceId;
        // An unknown id discards the whole choice instead of leaving it open. With no card to
        // name, the record's ids stay empty.
        InvalidatePendingChoice(
            runState.Perks, choice, null, result,
            $"Chosen perk entry was not found in the active pending choice. choiceId={choice.choiceId}, entryId={entryId}.");
        return false;
    }

    /// <summary>Takes all three cards, one after the other. What was taken before a card that no longer fits stays.</summary>
    public bool TryResolveAllChoices(RunState runState, PerkDatabaseData perkDatabase, out int appliedCount)
    {
        ArgumentNullException.ThrowIfNull(runState);
        ArgumentNullException.ThrowIfNull(perkDatabase);
        appliedCount = 0;
        if (runState.Perks.PendingChoice is not { } choice) return false;
        // The choice stays pending during the loop, and each card is checked just before its turn,
        // so it sees what the cards before it have changed.
        foreach (var card in (PerkChoiceEntryData?[])[choice.card1, choice.card2, choice.card3])
        {
            if (card is null) continue;
            // A card that only Failed is skipped and the next one gets its turn. An Invalidated
            // card has already cleared the choice, so the remaining cards are not tried.
            if (ResolveCard(runState.Perks, perkDatabase, choice, card, false, out var result)) appliedCount++;
            else if (result.status == PerkChoiceResolutionStatus.Invalidated) return appliedCount > 0;
        }

        // When no card was applied, the choice stays open. The comparison keeps this from clearing
        // a different choice that has become pending meanwhile.
        if (appliedCount > 0 && runState.Perks.PendingChoice == choice) runState.Perks.ClearPendingChoice();
        return appliedCount > 0;
    }

    /// <summary>
    /// Ends the choice for good: writes the record, sets the caller's result to Invalidated, and
    /// clears the pending choice. Pass null for card when none was found.
    /// </summary>
    private static void InvalidatePendingChoice(
        PerkRunState perks, PendingPerkChoiceData choice, PerkChoiceEntryData? card, PerkChoiceResolutionResultData result, string reason)
    {
        Record(perks, choice.choiceId, card, PerkChoiceResolutionKind.Invalidated, PerkChoiceResolutionStatus.Invalidated, default, reason);
        result.resolutionKind = PerkChoiceResolutionKind.Invalidated;
        result.status = PerkChoiceResolutionStatus.Invalidated;
        result.reason = reason;
        perks.ClearPendingChoice();
        Log.Warning(
            $"PerkChoiceResolutionService invalidated pending choice. choiceId={choice.choiceId}, "
            + $"perkTypeId={card?.perkTypeId ?? "null"}, persistentKey={card?.persistentKey ?? "null"}. Reason: {reason}");
    }

    /// <summary>
    /// Writes one record for a card's fate. Without a card, the ids are empty and the category is
    /// the enum's default, Global, so it says nothing about a perk. Pass the default outcome when
    /// no owned value changed.
    /// </summary>
    private static void Record(
        PerkRunState perks, string choiceId, PerkChoiceEntryData? card, PerkChoiceResolutionKind kind, PerkChoiceResolutionStatus status,
        ApplyPersistentIncrementOutcome outcome, string reason) => perks.AddResolutionRecord(new PerkChoiceResolutionRecordData
    {
        choiceId = choiceId,
        entryId = card?.entryId ?? "",
        perkTypeId = card?.perkTypeId ?? "",
        persistentKey = card?.persistentKey ?? "",
        weaponId = card?.weaponId ?? "",
        category = card?.category ?? default,
        rarityId = card?.rarityId ?? "",
        incrementValue = card?.incrementValue ?? 0f,
        previousValue = outcome.PreviousValue,
        newValue = outcome.NewValue,
        capValue = outcome.CapValue,
        wasNewSlot = kind == PerkChoiceResolutionKind.PersistentNew,
        becameCapped = outcome.BecameCapped,
        resolutionKind = kind,
        status = status,
        reason = reason,
    });

    /// <summary>
    /// Raises the entry in place and reports the values before and after. With 0.25 owned, an
    /// increment of 0.1 and a cap of 0.3, the value becomes 0.3 and BecameCapped is true.
    /// </summary>
    private static ApplyPersistentIncrementOutcome ApplyPersistentIncrement(
        PersistentPerkRuntimeEntry entry, PerkDefinitionData perk, float increment)
    {
        // Both are read before the entry is changed, as the outcome needs the old state.
        var previous = entry.currentValue;
        var wasCapped = entry.isCapped;
        // An entry that has a cap keeps it, even if the definition's cap has changed since;
        // otherwise it takes the definition's. This comes first because the clamp and the capped
        // flag depend on it.
        entry.capValue = MathF.Max(0f, entry.capValue > 0f ? entry.capValue : perk.capValue);
        entry.currentValue = Math.Clamp(previous + MathF.Max(0f, increment), 0f, entry.capValue);
        // A cap of 0 makes the entry capped at once, with the value 0.
        entry.isCapped = entry.currentValue >= entry.capValue;
        // A negative count is treated as 0, so the count is at least 1 afterwards.
        entry.selectionCount = Math.Max(0, entry.selectionCount) + 1;
        // BecameCapped is true only for the raise that reaches the cap, not for later ones.
        return new ApplyPersistentIncrementOutcome(previous, entry.currentValue, entry.capValue, entry.isCapped && !wasCapped);
    }

    /// <summary>
    /// Checks and applies one card. Pass false for clearsChoice when more cards of the same choice
    /// follow, and clear the choice afterwards.
    /// </summary>
    private bool ResolveCard(
        PerkRunState perks, PerkDatabaseData perkDatabase, PendingPerkChoiceData choice, PerkChoiceEntryData card,
        bool clearsChoice, out PerkChoiceResolutionResultData result)
    {
        result = new PerkChoiceResolutionResultData { choiceId = choice.choiceId, entryId = card.entryId };
        if (FindFault(perks, perkDatabase, choice, card, out var perk) is { } fault)
        {
            InvalidatePendingChoice(perks, choice, card, result, fault);
            return false;
        }

        // FindFault found nothing, so perk is set, as both branches require.
        var isApplied = card.category == PerkCategory.UtilityOneShot
            ? ApplyOneShot(perks, choice, card, perk!, result)
            : ApplyPersistent(perks, choice, card, perk!, result);
        // After a failure nothing is cleared here: an invalidation has already done so, and a
        // Failed one-shot leaves the choice open.
        if (isApplied && clearsChoice) perks.ClearPendingChoice();
        return isApplied;
    }

    /// <summary>
    /// Upgrades the owned entry with the card's key or creates one. Expects a card that FindFault
    /// has passed, since it checks neither cap nor slots itself.
    /// </summary>
    private static bool ApplyPersistent(
        PerkRunState perks, PendingPerkChoiceData choice, PerkChoiceEntryData card, PerkDefinitionData perk,
        PerkChoiceResolutionResultData result)
    {
        var kind = PerkChoiceResolutionKind.PersistentUpgrade;
        if (!perks.TryGetPersistentEntry(card.persistentKey, out var entry))
        {
            kind = PerkChoiceResolutionKind.PersistentNew;
            entry = new PersistentPerkRuntimeEntry
            {
                persistentKey = card.persistentKey,
                perkTypeId = card.perkTypeId,
                category = card.category,
                weaponId = card.weaponId,
            };
            // The result is not looked at, because FindFault has just made sure that a slot is
            // free.
            perks.TryAddPersistentEntry(entry);
        }

        // The raise itself happens inside this call, as an argument that runs before the record is
        // written. Removing the record would also remove the upgrade.
        Record(
            perks, choice.choiceId, card, kind, PerkChoiceResolutionStatus.Applied,
            ApplyPersistentIncrement(entry, perk, card.incrementValue), reason: "");
        result.resolutionKind = kind;
        result.status = PerkChoiceResolutionStatus.Applied;
        return true;
    }

    /// <summary>What raising an owned perk came to.</summary>
    private readonly record struct ApplyPersistentIncrementOutcome(
        float PreviousValue, float NewValue, float CapValue, bool BecameCapped);
}
