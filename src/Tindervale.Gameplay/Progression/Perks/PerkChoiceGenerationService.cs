/*
 * Draws a perk choice from what the run can take at this moment and leaves it pending in the run's
 * perks. TryCreatePendingChoice refuses while a choice is pending, gathers the board's state once
 * in BuildContext, and then lets BuildChoice try until it yields three cards. BuildChoice narrows
 * the candidates for each card and hands them to TryRollCandidate, which draws in three weighted
 * steps. Taking a card happens elsewhere, with fresh checks, because the board can change in
 * between.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Mastery;

namespace Tindervale.Gameplay.Progression.Perks;

/// <summary>
/// Makes the three cards of a perk choice. Each can be taken as the board and the run's perks stand, all are different perks,
/// and they are drawn by category, then rarity, then perk. A card is only drawn if enough perks are left for those after it.
/// </summary>
public sealed class PerkChoiceGenerationService
{
    private const int ChoiceCardCount = 3;
    /// <summary>
    /// Bounds the retries, so that rolls which keep failing end in a logged error instead of an
    /// endless loop.
    /// </summary>
    private const int MaxBuildAttempts = 64;

    /// <summary>
    /// Shared by all choices of this instance, so a fixed seed repeats the cards only if the calls
    /// and the run's state repeat too.
    /// </summary>
    private readonly Random _random;
    /// <summary>
    /// Asked anew for each choice, so a backpack that is replaced later is picked up. Without a
    /// provider or a backpack, the board counts as empty.
    /// </summary>
    private readonly Func<BackpackService?>? _backpackServiceProvider;
    private readonly Func<WeaponMasteryRunContext?>? _weaponMasteryRunContextProvider;
    private readonly WeaponDatabaseData? _weaponDatabase;

    /// <param name="seed">0 seeds from the clock.</param>
    /// <param name="weaponDatabase">Decides which weapons can rise a tier. Without one, no card offers that.</param>
    public PerkChoiceGenerationService(
        Func<BackpackService?>? backpackServiceProvider, int seed, Func<WeaponMasteryRunContext?>? weaponMasteryRunContextProvider,
        WeaponDatabaseData? weaponDatabase)
    {
        _random = new Random(seed != 0 ? seed : Clock.UtcNow.Ticks.GetHashCode());
        _backpackServiceProvider = backpackServiceProvider;
        _weaponMasteryRunContextProvider = weaponMasteryRunContextProvider;
        _weaponDatabase = weaponDatabase;
    }

    /// <summary>Creates a choice and stores it in the run's perks. Logs the reason and returns false if it cannot.</summary>
    public bool TryCreatePendingChoice(
        RunState runState, PerkDatabaseData perkDatabase, [NotNullWhen(true)] out PendingPerkChoiceData? pendingChoice)
    {
        ArgumentNullException.ThrowIfNull(runState);
        ArgumentNullException.ThrowIfNull(perkDatabase);
        pendingChoice = null;
        // A second choice would replace cards the player may be looking at, so the pending one has
        // to be resolved or cleared first.
        if (runState.Perks.PendingChoice is { } active)
        {
            Log.Warning(
                "PerkChoiceGenerationService refused to create a new pending choice because one is already active. "
                + $"choiceId={active.choiceId}.");
            return false;
        }

        var context = BuildContext(runState, perkDatabase);

        // Not an error: the player may have put all fighters into the shop while the experience was on its way.
        if (context.AvailableWeaponIds.Length == 0)
            Log.Warning("PerkChoiceGenerationService could not resolve weapon perk source from current backpack placements.");
        // Counts different perks, not candidates: one perk at three rarities is still one perk.
        // With only 2 perks left no roll could fill 3 cards, so this ends before the attempts
        // begin.
        var perkCount = context.CountPerks(PerkSelection.Empty);
        if (perkCount < ChoiceCardCount)
        {
            Log.Error(string.Create(
                CultureInfo.InvariantCulture,
                $"PerkChoiceGenerationService could not create perk choice. Unique valid perkTypeIds count is {perkCount}, "
                + $"required count is {ChoiceCardCount}, ownedPersistentEntryCount={runState.Perks.OwnedPersistentCount}."));
            return false;
        }

        // The context stays the same for all attempts; only the rolls differ.
        for (var attempt = 0; attempt < MaxBuildAttempts; attempt++)
        {
            if (BuildChoice(context) is not { } choice) continue;
            // The result is not needed, because the check at the top has already returned if a
            // choice was pending.
            runState.Perks.TrySetPendingChoice(choice);
            pendingChoice = choice;
            return true;
        }

        Log.Error(string.Create(
            CultureInfo.InvariantCulture,
            $"PerkChoiceGenerationService failed to build three unique perk cards after {MaxBuildAttempts} attempts. "
            + $"ownedPersistentEntryCount={runState.Perks.OwnedPersistentCount}."));
        return false;
    }

    /// <summary>
    /// Reads the backpack once, so the weapon ids and the question of upgradable fighters rest on
    /// the same board.
    /// </summary>
    private ChoiceBuildContext BuildContext(RunState runState, PerkDatabaseData perkDatabase)
    {
        var backpack = _backpackServiceProvider?.Invoke();
        return new ChoiceBuildContext(runState, perkDatabase)
        {
            AvailableWeaponIds = PerkBoard.ResolveAvailableWeaponIds(backpack),
            UnlockedMasteryPerkKeys =
                MasteryPerkGate.CollectUnlockedMasteryPerkKeys(_weaponMasteryRunContextProvider?.Invoke()?.Snapshot),
            HasUpgradableFighter = PerkBoard.CountUpgradableFighters(backpack, _weaponDatabase) > 0,
        };
    }

    /// <summary>
    /// Returns null as soon as one card cannot be rolled; the cards drawn before it are dropped and
    /// the caller starts over.
    /// </summary>
    private PendingPerkChoiceData? BuildChoice(ChoiceBuildContext context)
    {
        var cards = new PerkChoiceEntryData[ChoiceCardCount];
        var selection = PerkSelection.Empty;
        for (var i = 0; i < ChoiceCardCount; i++)
        {
            var cardsAfter = ChoiceCardCount - i - 1;
            // Keeps a candidate only if enough other perks remain once it is taken. For the first
            // card 2 must remain, for the second 1, for the last none. Without this, an early pick
            // could leave a later card with nothing to draw.
            PerkCandidate[] viable =
            [
                .. context.GetValidCandidates(selection)
                    .Where(candidate => context.CountPerks(selection.With(candidate), cardsAfter) == cardsAfter),
            ];
            if (!TryRollCandidate(viable, out var card)) return null;
            cards[i] = card.CreateChoiceEntry(Numbers.NewId());
            // The next card is drawn against this enlarged selection, which keeps the perks of a
            // choice different.
            selection = selection.With(card);
        }

        // The level and the counts describe the moment of creation. The counts later appear in the
        // messages about cards that went stale, to show what has changed since.
        return new PendingPerkChoiceData
        {
            choiceId = Numbers.NewId(),
            createdAtXpLevel = context.RunState.xpLevel,
            persistentEntryCountAtGeneration = context.RunState.Perks.OwnedPersistentCount,
            weaponPoolCountAtGeneration = context.AvailableWeaponIds.Length,
            weaponPoolSource = PerkBoard.WeaponPoolSource,
            card1 = cards[0],
            card2 = cards[1],
            card3 = cards[2],
        };
    }

    /// <summary>
    /// Rolls the category, then a rarity within it, then the perk, and returns false when any of
    /// these rolls picks nothing.
    /// </summary>
    private bool TryRollCandidate(IReadOnlyList<PerkCandidate> candidates, [NotNullWhen(true)] out PerkCandidate? picked)
    {
        picked = null;
        // Each category enters once with its weight, so ten candidates in one category do not make
        // it likelier than a category with a single candidate.
        var categories = candidates.DistinctBy(c => c.Definition.category).Select(c => (c.Definition.category, c.CategoryWeight));
        if (!_random.TryPick([.. categories], out var category)) return false;
        PerkCandidate[] inCategory = [.. candidates.Where(c => c.Definition.category == category)];
        // Only rarities that occur in the drawn category take part, each once, so the roll cannot
        // land on a rarity without candidates.
        if (!_random.TryPick([.. inCategory.DistinctBy(c => c.Rarity).Select(c => (c.Rarity, c.RarityWeight))], out var rarity))
            return false;
        // Here each candidate counts by itself: if one perk stands here for two weapons, both
        // bring its full selectionWeight.
        return _random.TryPick(
            [.. inCategory.Where(c => c.Rarity == rarity).Select(c => (c, c.Definition.selectionWeight))], out picked);
    }
}
