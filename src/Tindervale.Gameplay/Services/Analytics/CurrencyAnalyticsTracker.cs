using System.Text;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Services.Publisher;

namespace Tindervale.Gameplay.Services.Analytics;

/// <summary>Reports every movement of coins and gems in the wallet, with the place in the game where it came about.</summary>
public sealed class CurrencyAnalyticsTracker
{
    private const string DebugPlace = "debug";
    private const string UnknownPlace = "unknown";

    /// <summary>Reports one wallet transaction; the total is the balance before it.</summary>
    public void Track(string? currencyId, long amount, long totalBefore, string? place, bool isIncome)
    {
        if (amount < 1 || totalBefore < 0 || string.IsNullOrWhiteSpace(currencyId)) return;
        var placeName = ToSnakeCase(place);
        if (placeName is "" or DebugPlace or UnknownPlace) return;
        if (string.Equals(currencyId, GameConstants.CurrencyIds.Soft, StringComparison.OrdinalIgnoreCase))
        {
            if (isIncome) OstrelKit.trackSoftIncome(amount, totalBefore, placeName, "");
            else OstrelKit.trackSoftOutcome(amount, totalBefore, placeName, "");
        }
        else if (string.Equals(currencyId, GameConstants.CurrencyIds.Hard, StringComparison.OrdinalIgnoreCase))
        {
            if (isIncome) OstrelKit.trackHardIncome(amount, totalBefore, placeName, "");
            else OstrelKit.trackHardOutcome(amount, totalBefore, placeName, "");
        }
    }

    /// <summary>Turns a name such as "LevelResult" into "level_result"; capitals in a row stay one word.</summary>
    private static string ToSnakeCase(string? text)
    {
        if (string.IsNullOrWhiteSpace(text)) return "";
        text = text.Trim();
        var result = new StringBuilder(text.Length + 8);
        for (var i = 0; i < text.Length; i++)
        {
            var letter = text[i];
            if (letter == '-' || char.IsWhiteSpace(letter))
            {
                Separate();
                continue;
            }

            if (char.IsUpper(letter) && i > 0)
            {
                var isAfterWord = char.IsLower(text[i - 1]) || char.IsDigit(text[i - 1]);
                if (isAfterWord || (i + 1 < text.Length && char.IsLower(text[i + 1]))) Separate();
            }

            result.Append(char.ToLowerInvariant(letter));
        }

        return result.ToString().Trim('_');

        void Separate()
        {
            if (result.Length > 0 && result[^1] != '_') result.Append('_');
        }
    }
}
