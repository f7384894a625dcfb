/*
 * Writes parts of the player's save as indented, multi-line text for a developer to read. Each
 * Describe method turns its entries into one string apiece and hands them to Lines, which indents
 * them and writes "empty" for a section without entries. Nothing here changes the save. Talents
 * also need the talent table, since node values and talent ids come from there and the save only
 * tells which nodes were bought.
 */
using System.Text;
using Tindervale.Gameplay.Progression.Talents;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Debugging;

/// <summary>The player's saved state as texts.</summary>
public static class MetaStateDump
{
    public static string DescribeWallet(WalletStateData wallet) =>
        "Wallet:\n" + Lines("  ", wallet.Entries.Select(static entry => FormattableString.Invariant($"{entry.Id} = {entry.Value}")));

    public static string DescribeCollections(PlayerMetaSaveData save)
    {
        var cards = save.Collections.WeaponCards.Select(static card => FormattableString.Invariant($"{card.WeaponId} = {card.Count}"));
        // The labels "kills" and "totalKills" show the fields Xp and TotalXp.
        var weapons = save.Collections.Weapons.Select(static weapon => FormattableString.Invariant(
            $"{weapon.WeaponId} unlocked={weapon.Unlocked} level={weapon.Level} kills={weapon.Xp} totalKills={weapon.TotalXp}"));
        // Both queries are lazy and run only here, inside Lines. The deeper indent of four spaces
        // sets entries below their two-space headings.
        return $"Collections:\n  WeaponCards:\n{Lines("    ", cards)}\n  Weapons:\n{Lines("    ", weapons)}";
    }

    public static string DescribeAccount(AccountStateData account) =>
        $"AccountState:\n  Premium active={account.Premium.Active} expiresAtUtc={account.Premium.ExpiresAtUtc}";

    public static string DescribeActivityProgress(ActivityProgressStateData progress)
    {
        var points = progress.ActivityPoints.Select(static entry => FormattableString.Invariant($"{entry.ContextId}/{entry.Id} = {entry.Amount}"));
        var counters = progress.MetaCounters.Select(static entry => FormattableString.Invariant($"{entry.ContextId}/{entry.Id} = {entry.Amount}"));
        var states = progress.ActivityStates.Select(static entry => $"{entry.ContextId}/{entry.Id} = {entry.Value}");
        // TrimEnd belongs to the last string alone, not to the whole sum, but as that string ends
        // the text, the result ends without blanks. A last state with an empty value, "a/b = ",
        // thus comes out as "a/b =".
        return FormattableString.Invariant(
            $"ActivityProgress:\n  DailyReward index={progress.DailyReward.CurrentIndex} lastClaimedAtUtc={progress.DailyReward.LastClaimedAtUtc}\n")
            + FormattableString.Invariant($"  BattlePass seasonId={progress.BattlePass.SeasonId} points={progress.BattlePass.Points}")
            + $" premiumUnlocked={progress.BattlePass.PremiumUnlocked}\n  ActivityPoints:\n{Lines("    ", points)}\n"
            + $"  MetaCounters:\n{Lines("    ", counters)}\n  ActivityStates:\n{Lines("    ", states)}".TrimEnd();
    }

    /// <summary>How many nodes of each talent were bought, and what they add up to.</summary>
    public static string DescribeTalents(TalentDatabaseData? table, TalentProgressStateData progress)
    {
        const string caption = "Talents:\n  id | count | total\n";
        // Without the table the purchased nodes can't be matched to talents, so the caption is
        // followed by a notice instead of rows.
        if (table is null) return caption + "  config not loaded";
        // Null and unavailable nodes drop out before grouping, so bought nodes that are no longer
        // available are not counted. Ids are trimmed and compared by exact case: "hp " and "hp"
        // share a row, "HP" gets its own. Rows follow the order in which talents first appear in
        // the table.
        var lines = (table.nodes ?? [])
            .Where(static node => node is { IsAvailable: true })
            .GroupBy(static node => node.talentId.Trim(), StringComparer.Ordinal)
            .Select(talent =>
            {
                // The list is built once, as both the count and the sum read it. A talent with no
                // bought node still gets a row, with count 0.
                var bought = talent.Where(node => progress.IsPurchased(node.nodeId)).ToList();
                // Negative values add nothing to the total, yet their nodes count: bought values
                // of 5 and -2 give count 2 and total 5.
                return FormattableString.Invariant(
                    $"{talent.Key} | {bought.Count} | {DebugText.Number(bought.Sum(static node => MathF.Max(0f, node.value)))}");
            });
        return caption + Lines("  ", lines);
    }

    /// <summary>
    /// Joins lines without a final line break, so callers add their own between sections.
    /// </summary>
    private static string Lines(string indent, IEnumerable<string> lines)
    {
        var text = new StringBuilder();
        // The break goes before each line but the first, which is known by the text still being
        // empty. This relies on a non-empty indent: "a" and "b" with two spaces give "  a", a
        // break, then "  b".
        foreach (var line in lines) text.Append(text.Length > 0 ? "\n" : "").Append(indent).Append(line);
        return text.Length > 0 ? text.ToString() : indent + "empty";
    }
}
