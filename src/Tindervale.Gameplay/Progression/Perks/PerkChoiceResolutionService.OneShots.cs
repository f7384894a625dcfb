/*
 * Applies cards whose effect happens once and leaves no owned perk behind. ApplyOneShot picks the
 * handler by effect id, and the handler answers with a status and a text. Applied is recorded,
 * Failed keeps the choice open for another card, and Invalidated discards the choice. On success
 * the choice stays pending here, and ResolveCard clears it if its caller wants that.
 */
using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Progression.Perks;

// Cards that work once.
public sealed partial class PerkChoiceResolutionService
{
    private bool ApplyOneShot(
        PerkRunState perks, PendingPerkChoiceData choice, PerkChoiceEntryData card, PerkDefinitionData perk,
        PerkChoiceResolutionResultData result)
    {
        // Falls back to the type's id when the definition names no kind, so such a perk works only
        // if its id is itself an effect id.
        var effectId = string.IsNullOrWhiteSpace(perk.perkKind) ? card.perkTypeId : perk.perkKind;
        // Effects count in whole units. An increment of 0.3 comes to 0, and a level-up card then
        // ends as Failed.
        var amount = Math.Max(0, Numbers.RoundToInt(card.incrementValue));
        var (outcome, text) = effectId switch
        {
            PerkCombatKinds.RandomFighterItemsGainOneMergeLevel => ScheduleRandomFighterLevelUps(amount),
            PerkCombatKinds.GrantGoldOnce => GrantGold(amount),
            _ => (PerkChoiceResolutionStatus.Invalidated, $"Unsupported one-shot effect id '{effectId}'."),
        };
        result.resolutionKind = PerkChoiceResolutionKind.UtilityOneShot;
        result.status = outcome;
        result.reason = text;
        if (outcome == PerkChoiceResolutionStatus.Applied)
        {
            // No owned perk changes, so the default outcome records 0 for the previous value, new
            // value and cap.
            Record(perks, choice.choiceId, card, result.resolutionKind, outcome, default, text);
            return true;
        }

        // Wraps the handler's text with the card's ids before it is passed on as the reason for
        // the invalidation.
        result.reason =
            $"One-shot perk could not be applied. perkTypeId={card.perkTypeId}, persistentKey={card.persistentKey}. Reason: {text}";
        if (outcome == PerkChoiceResolutionStatus.Invalidated) InvalidatePendingChoice(perks, choice, card, result, result.reason);
        return false;
    }

    /// <summary>Only checks that a fighter can level up: the run levels them up once the cards have left the screen.</summary>
    private (PerkChoiceResolutionStatus Outcome, string Text) ScheduleRandomFighterLevelUps(int requestedCount)
    {
        if (_backpackServiceProvider?.Invoke() is not { } backpack)
            return (PerkChoiceResolutionStatus.Invalidated, "Backpack service is unavailable.");
        // With 3 requested and 2 fighters able to rise, this gives 2. The number serves the check
        // below and the log text; nothing is raised here.
        var scheduledCount = Math.Min(requestedCount, PerkBoard.CountUpgradableFighters(backpack, _weaponDatabase));

        // The player can still take another card.
        if (scheduledCount < 1) return (PerkChoiceResolutionStatus.Failed, "No upgradable fighter items are available.");
        return (PerkChoiceResolutionStatus.Applied, FormattableString.Invariant(
            $"One-shot scheduled random fighter level ups. requestedCount={requestedCount}, scheduledCount={scheduledCount}."));
    }

    private (PerkChoiceResolutionStatus Outcome, string Text) GrantGold(int amount)
    {
        // Checked before the flight is tried, so a missing economy rejects the card even if a
        // flight could start.
        if (_economyServiceProvider?.Invoke() is not { } economy)
            return (PerkChoiceResolutionStatus.Invalidated, "Run economy service is unavailable.");
        // A flight that starts pays the gold itself, so returning here keeps it from being paid
        // twice. Without a starter, or if it declines, the gold is granted directly below.
        if (amount > 0 && _tryStartGrantGoldRewardFlight?.Invoke(amount) == true)
        {
            return (PerkChoiceResolutionStatus.Applied, FormattableString.Invariant(
                $"One-shot started gold reward flight. amount={amount}."));
        }

        economy.GrantCurrency(amount);
        return (PerkChoiceResolutionStatus.Applied, FormattableString.Invariant($"One-shot granted gold once. amount={amount}."));
    }
}
