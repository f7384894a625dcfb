/*
 * Writes one log line for each applied card in a stretch of the run's resolution history, and
 * looks up the titles of waiting cards. A caller that notes the history's count before resolving
 * can pass it as the start index to log just the new records.
 */
using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Progression.Perks;

/// <summary>Logs for developers what became of cards.</summary>
public static class PerkResolutionDebugLogger
{
    private const string Unknown = "Unknown";

    /// <summary>Logs the records from that index on that were applied.</summary>
    public static void LogResolutionRecords(
        string prefix, PerkRunState? perkRunState, PerkDatabaseData? perkDatabase, int startIndex, string? fallbackTitle = null)
    {
        // A start index equal to the history's count is valid and logs nothing.
        if (perkRunState is null || startIndex < 0) return;
        for (var i = startIndex; i < perkRunState.ResolutionHistory.Count; i++)
        {
            var record = perkRunState.ResolutionHistory[i];
            if (record.status != PerkChoiceResolutionStatus.Applied) continue;
            var title = ResolveTitle(record, perkDatabase, fallbackTitle);
            var rarity = string.IsNullOrWhiteSpace(record.rarityId) ? Unknown : record.rarityId;
            // Values are logged raw, in invariant format: a 15% increment appears as 0.15.
            Log.Info(FormattableString.Invariant(
                $"{prefix}: [{title}] [{rarity}] [{record.incrementValue}] [{record.newValue}] [{record.capValue}]"));
        }
    }

    /// <summary>
    /// Null when there is no choice or no card has that id.
    /// </summary>
    public static string? TryResolvePendingPerkChoiceTitle(PendingPerkChoiceData? pendingChoice, string? entryId) =>
        pendingChoice is not null && pendingChoice.TryGetEntry(entryId, out var card) ? card.title : null;

    private static string ResolveTitle(PerkChoiceResolutionRecordData record, PerkDatabaseData? perkDatabase, string? fallbackTitle)
    {
        // The title comes from the perk's titleKey with its tokens filled from this record, then
        // the caller's fallback, then the perk's id, and last "Unknown".
        var perk = perkDatabase?.FindDefinition(record.perkTypeId);
        if (!string.IsNullOrWhiteSpace(perk?.presentation?.titleKey))
        {
            return new PerkCardText(
                record.perkTypeId, null, record.weaponId, record.previousValue, record.incrementValue, record.newValue, record.capValue,
                record.rarityId).Fill(perk.presentation.titleKey, perk.perkKind);
        }

        if (!string.IsNullOrWhiteSpace(fallbackTitle)) return fallbackTitle;
        return string.IsNullOrWhiteSpace(record.perkTypeId) ? Unknown : record.perkTypeId;
    }
}
