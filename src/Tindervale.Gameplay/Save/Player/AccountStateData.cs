/*
 * Keeps the premium state of the account and decides whether it holds at a given time. An active
 * state without an end date does not run out.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Tindervale.Gameplay.Save.Player;

public sealed class AccountStateData
{
    public PremiumStateData Premium { get; } = new();

    public bool IsPremiumActive(DateTime utcNow)
    {
        if (!Premium.Active) return false;
        if (string.IsNullOrWhiteSpace(Premium.ExpiresAtUtc)) return true;
        // RoundtripKind keeps a UTC text in UTC, so its ticks compare with utcNow. Unreadable text
        // means not active.
        return DateTime.TryParse(Premium.ExpiresAtUtc, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var end)
            && end.Ticks > utcNow.Ticks;
    }

    public void GrantPremium(bool active, string? expiresAtUtc)
    {
        Premium.Active = active;
        Premium.ExpiresAtUtc = expiresAtUtc;
    }
}

public sealed class PremiumStateData
{
    public bool Active { get; set; }

    /// <summary>A time in round-trip form; empty when there is no end.</summary>
    [AllowNull]
    public string ExpiresAtUtc { get; set => field = value ?? ""; } = "";
}
