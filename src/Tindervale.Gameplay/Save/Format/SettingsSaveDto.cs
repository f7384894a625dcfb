/*
 * Holds the player's settings as nullable values, so a value missing from a save can be told from
 * one that was set. EnsureInitialized replaces some nulls with neutral defaults and leaves the
 * others for later code to interpret.
 */
namespace Tindervale.Gameplay.Save.Format;

/// <summary>The settings section. Language, haptics and notifications stay null until the player has chosen.</summary>
public sealed class SettingsSaveDto
{
    public int? LanguageValue { get; set; }
    public bool? HapticsEnabled { get; set; }
    public bool? LocalNotificationsEnabled { get; set; }
    public float? SelectedBattleTimeScale { get; set; } = 1f;
    public bool? IsGameSpeedPurchased { get; set; }
    public bool? HasEverEnabledGameSpeed { get; set; }
    public long? TemporaryGameSpeedBonusUntilUtcTicks { get; set; }
    public bool? GameSpeedSessionRewardClaimed { get; set; }
    public long? DateTimeOffsetTicks { get; set; }
    public long? TimedCurrencyNextGrantUtcTicks { get; set; }
    public long? DungeonKeysLastDailyGrantTicks { get; set; }

    /// <summary>
    /// IsGameSpeedPurchased and HasEverEnabledGameSpeed also stay null here. The import of old
    /// preferences fills purchase, haptics and language only while they are null.
    /// </summary>
    public void EnsureInitialized()
    {
        SelectedBattleTimeScale ??= 1f;
        TemporaryGameSpeedBonusUntilUtcTicks ??= 0;
        GameSpeedSessionRewardClaimed ??= false;
        DateTimeOffsetTicks ??= 0;
        TimedCurrencyNextGrantUtcTicks ??= 0;
        DungeonKeysLastDailyGrantTicks ??= 0;
    }
}
