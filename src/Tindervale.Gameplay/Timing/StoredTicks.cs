namespace Tindervale.Gameplay.Timing;

/// <summary>Times as save files hold them: ticks, 0 for "not yet".</summary>
public static class StoredTicks
{
    /// <summary>Cuts a number to what the calendar knows, so that a damaged save trips up none of its readers.</summary>
    public static long Clamp(long ticks) => Math.Clamp(ticks, 0, DateTime.MaxValue.Ticks);
}
