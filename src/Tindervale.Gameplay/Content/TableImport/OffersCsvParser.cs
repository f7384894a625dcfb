/*
 * Turns the text of a CSV table into offer configs, or into one error message. TryParse wraps
 * Parse, which reads the header into a map from column name to index and then builds one offer per
 * non-blank row. The helpers read cells by column name through Row and report bad input by
 * throwing FormatException, which TryParse turns into its error. Since the first exception ends
 * the run, the caller gets all offers or none.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Content.TableImport;

/// <summary>Reads the exported sheet of offers. The first error ends the import and is reported with its row.</summary>
public static class OffersCsvParser
{
    /// <summary>
    /// Slots 1 to 5 must have their columns, even if the cells are empty; slot 6 may be left out of
    /// the table.
    /// </summary>
    private const int RequiredRewardSlots = 5;
    private const int MostRewardSlots = 6;

    /// <summary>
    /// Matched without regard to letter case or position. If several are missing, the first in this
    /// order is reported.
    /// </summary>
    private static readonly string[] s_requiredColumns =
    [
        "Id", "InappId", "LocalizationKey", "Active", "Priority", "MinLevelFilter", "MaxLevelFilter", "CustomFilter", "CoolDownDuration",
        "HotDuration", "Discount",
    ];

    public static bool TryParse(string? rawData, out List<OfferConfigData> offers, [NotNullWhen(false)] out string? error)
    {
        offers = [];
        try
        {
            // Parse fills a list of its own, so offers is still empty if it throws halfway.
            offers.AddRange(Parse(rawData));
            error = null;
            return true;
        }
        catch (FormatException e)
        {
            // Only FormatException counts as bad input; any other exception passes through to the
            // caller.
            error = e.Message;
            return false;
        }
    }

    private static List<OfferConfigData> Parse(string? rawData)
    {
        if (string.IsNullOrWhiteSpace(rawData)) throw new FormatException("Downloaded data is empty.");
        if (!Csv.TryReadRows(rawData, out var rows)) throw new FormatException("CSV contains an unclosed quoted cell.");
        if (rows.Count == 0) throw new FormatException("Offers table is empty.");
        var columns = ReadColumns(rows[0]);
        var offers = new List<OfferConfigData>();
        for (var i = 1; i < rows.Count; i++)
        {
            // Blank rows are skipped but still counted, so the numbers in later messages stay in
            // step with the rows.
            if (rows[i].TrueForAll(string.IsNullOrWhiteSpace)) continue;
            // The header is row 1, so index 1 is reported as row 2.
            var row = new Row(i + 1, rows[i], columns);
            var offer = ParseOffer(row);
            if (offers.Exists(other => other.Id == offer.Id)) throw row.Fault($"has duplicate offer Id '{offer.Id}'.");
            offers.Add(offer);
        }

        return offers;
    }

    private static Dictionary<string, int> ReadColumns(List<string> header)
    {
        var columns = new Dictionary<string, int>(StringComparer.OrdinalIgnoreCase);
        for (var i = 0; i < header.Count; i++)
        {
            // Columns without a heading are ignored, and of two with the same heading the first
            // one counts.
            if (!string.IsNullOrWhiteSpace(header[i])) columns.TryAdd(header[i].Trim(), i);
        }

        if (Array.Find(s_requiredColumns, column => !columns.ContainsKey(column)) is { } missing)
            throw new FormatException($"Required column '{missing}' is missing.");
        for (var slot = 1; slot <= MostRewardSlots; slot++)
        {
            var (hasType, hasCount) = (columns.ContainsKey(RewardType(slot)), columns.ContainsKey(RewardCount(slot)));
            // The type and count columns of a slot have to come together. Slot 6 may lack both but
            // not just one; in slots 1 to 5 lacking both is an error as well.
            if (hasType != hasCount || (slot <= RequiredRewardSlots && !hasType))
                throw new FormatException($"Reward columns for slot {slot} are missing.");
        }

        return columns;
    }

    private static OfferConfigData ParseOffer(Row row)
    {
        var offer = new OfferConfigData { id = row["Id"] };
        if (offer.id.Length == 0) throw row.Fault("has empty Id.");
        offer.products = ParseProducts(row);
        // Must be stated outright: an empty cell is an error here, unlike in the number columns,
        // where it means zero.
        offer.active = row["Active"].ToLowerInvariant() switch
        {
            "true" or "1" or "yes" => true,
            "false" or "0" or "no" => false,
            _ => throw row.Fault("has invalid Active value."),
        };
        offer.priority = ParseInteger(row, "Priority");
        offer.minLevelFilter = ParseInteger(row, "MinLevelFilter");
        offer.maxLevelFilter = ParseInteger(row, "MaxLevelFilter");
        if (offer.minLevelFilter < 0 || offer.maxLevelFilter < 0) throw row.Fault("has negative level filter.");
        // A maximum of 0 skips this comparison. A range of 10 to 0 or 10 to 10 passes, and 10 to 5
        // is refused.
        if (offer.maxLevelFilter > 0 && offer.maxLevelFilter < offer.minLevelFilter)
            throw row.Fault("has MinLevelFilter greater than MaxLevelFilter.");
        offer.coolDownDurationHours = ParseHours(row, "CoolDownDuration");
        offer.hotDurationHours = ParseHours(row, "HotDuration");
        offer.customFilter = row["CustomFilter"];
        // Checks only the syntax; the expression is stored as text.
        if (!OfferFilterExpression.TryValidateSyntax(offer.customFilter, out var error)) throw row.Fault("has invalid CustomFilter. " + error);
        for (var slot = 1; slot <= MostRewardSlots; slot++)
        {
            // Empty slots add nothing, so gaps are allowed and the rewards keep the order of their
            // slots. If the table has no slot 6, its cells read as empty and end up here as null
            // too.
            if (ParseReward(row, slot) is { } reward) offer.rewards.Add(reward);
        }

        offer.localizationKey = row["LocalizationKey"];
        // Kept as a list of texts, which are not checked to be numbers.
        offer.discount = Split(row["Discount"]);
        return offer;
    }

    private static List<OfferProductData> ParseProducts(Row row)
    {
        var products = new List<OfferProductData>();
        foreach (var text in Split(row["InappId"]))
        {
            // Drops every character that is not a letter, digit, hyphen, dot or underscore, so
            // '[pack_1]' becomes 'pack_1'. An entry with nothing left is skipped.
            var id = string.Concat(text.Where(c => char.IsLetterOrDigit(c) || c is '-' or '.' or '_'));
            if (id.Length == 0) continue;
            // Compares the stripped ids, so 'pack_1, [pack_1]' counts as a duplicate.
            if (products.Exists(product => product.ProductId == id))
                throw new FormatException($"Row {row.Number}: InappId contains duplicate product id '{id}'.");
            products.Add(new OfferProductData { productId = id });
        }

        return products.Count > 0 ? products : throw new FormatException($"Row {row.Number}: InappId has no product ids.");
    }

    private static Reward? ParseReward(Row row, int slot)
    {
        var (type, count) = (row[RewardType(slot)], row[RewardCount(slot)]);
        if (type.Length == 0 && count.Length == 0) return null;
        // A type without a count is as wrong as a count without a type. The count must be a whole
        // number from 1 up, so '0' and '2.5' are both refused.
        if (type.Length == 0 || !int.TryParse(count, NumberStyles.Integer, CultureInfo.InvariantCulture, out var amount) || amount < 1)
            throw row.Fault($"has invalid reward slot {slot}.");
        return RewardNamespaceIdParser.TryParse(type, amount, out var reward, out var error)
            ? reward
            : throw new FormatException($"Row {row.Number}, reward slot {slot}: {error}");
    }

    private static int ParseInteger(Row row, string column)
    {
        if (row[column].Length == 0) return 0;
        // A number too large for an int is refused like any other unreadable text.
        return int.TryParse(row[column], NumberStyles.Integer, CultureInfo.InvariantCulture, out var value)
            ? value
            : throw row.Fault("has invalid integer value.");
    }

    private static float ParseHours(Row row, string column)
    {
        if (row[column].Length == 0) return 0f;
        // The comparison with zero refuses NaN as well as negative hours.
        return OfferNumbers.TryParse(row[column], out var hours) && hours >= 0f
            ? hours
            : throw row.Fault("has invalid duration. Use float hours with '.' or ','.");
    }

    /// <summary>
    /// Empty entries vanish, so 'a, ,b,' yields a and b.
    /// </summary>
    private static List<string> Split(string text) =>
        [.. text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)];

    /// <summary>
    /// Used both to check the header and to read the cells, so the two agree on the column names.
    /// </summary>
    private static string RewardType(int slot) => $"RewardType_{slot}";

    private static string RewardCount(int slot) => $"RewardCount_{slot}";

    /// <summary>
    /// One line of the table with its number for messages. A row shorter than the header reads as
    /// empty in the missing cells, so each parser decides whether empty is allowed.
    /// </summary>
    private sealed record Row(int Number, List<string> Cells, Dictionary<string, int> Columns)
    {
        /// <summary>Empty for a cell that is not there.</summary>
        public string this[string column] =>
            Columns.TryGetValue(column, out var index) && index < Cells.Count ? Cells[index].Trim() : "";

        public FormatException Fault(string text) => new($"Row {Number} {text}");
    }
}
