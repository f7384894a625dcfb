/*
 * Describes the reminders the game can send and the least time between them. Content fills the
 * public fields, while the properties beside them turn null texts and negative minutes into usable
 * values. OnLoaded repairs a missing list, after which TryGetDefinition can search it, and
 * CreateRuntimeDefault builds a complete config in code.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Localization;

namespace Tindervale.Gameplay.Meta.Notifications;

/// <summary>The reminders of the game. The system knows them by these numbers, too.</summary>
public enum LocalNotificationId
{
    /// <summary>
    /// Cancelling goes by these numbers. If one changes, a reminder already scheduled under the old
    /// number can no longer be cancelled by its definition.
    /// </summary>
    EnergyFull = 1001,
    DungeonKeysReady = 1002,
    MineFull = 1003,
    DailyUpdated = 1004,
    ShopFreeRewardsReady = 1005,
}

public sealed class LocalNotificationDefinition
{
    internal const string TextGroup = "Notifications";

    // Content files name these fields.
    public LocalNotificationId id;
    public bool enabled = true;
    [TextKey(TextGroup)] public string titleKey = "";
    [TextKey(TextGroup)] public string bodyKey = "";
    public int delayMinutes;

    public LocalNotificationId Id => id;
    public bool Enabled => enabled;
    /// <summary>
    /// Content may set the field to null; callers then get an empty key.
    /// </summary>
    public string TitleKey => titleKey ?? "";
    public string BodyKey => bodyKey ?? "";

    /// <summary>How long after its event the reminder comes.</summary>
    public int DelayMinutes => Math.Max(0, delayMinutes);
}

/// <summary>Which reminders there are, and how close they may come.</summary>
public sealed class LocalNotificationConfigSO : DataAsset
{
    public int minimumIntervalMinutes = 30;
    public List<LocalNotificationDefinition> definitions = [];

    /// <summary>
    /// An authored -10 is read as 0, which lets reminders follow each other without a gap.
    /// </summary>
    public int MinimumIntervalMinutes => Math.Max(0, minimumIntervalMinutes);

    public IReadOnlyList<LocalNotificationDefinition> Definitions => definitions;

    /// <summary>The reminders that the game has when nobody authored others.</summary>
    public static LocalNotificationConfigSO CreateRuntimeDefault() => new()
    {
        Name = "LocalNotificationConfig_RuntimeDefault",
        definitions =
        [
            Define(LocalNotificationId.EnergyFull, LocalizationKeys.Notifications.ENERGY_FULL_TITLE, LocalizationKeys.Notifications.ENERGY_FULL_BODY),
            Define(
                LocalNotificationId.DungeonKeysReady, LocalizationKeys.Notifications.DUNGEON_KEYS_READY_TITLE,
                LocalizationKeys.Notifications.DUNGEON_KEYS_READY_BODY),
            Define(LocalNotificationId.MineFull, LocalizationKeys.Notifications.MINE_FULL_TITLE, LocalizationKeys.Notifications.MINE_FULL_BODY),
            Define(
                LocalNotificationId.DailyUpdated, LocalizationKeys.Notifications.DAILY_UPDATED_TITLE,
                LocalizationKeys.Notifications.DAILY_UPDATED_BODY),
            Define(
                LocalNotificationId.ShopFreeRewardsReady, LocalizationKeys.Notifications.SHOP_FREE_REWARDS_READY_TITLE,
                LocalizationKeys.Notifications.SHOP_FREE_REWARDS_READY_BODY),
        ],
    };

    /// <summary>
    /// Loading may leave the list null, and both the search below and users of Definitions go
    /// through it without a check.
    /// </summary>
    public override void OnLoaded() => definitions ??= [];

    public bool TryGetDefinition(LocalNotificationId id, [NotNullWhen(true)] out LocalNotificationDefinition? definition)
    {
        // The first definition with the id wins, and null entries are passed over.
        definition = definitions.Find(candidate => candidate?.Id == id);
        return definition is not null;
    }

    /// <summary>
    /// Leaves enabled at true and the delay at 0, so a default reminder is due at the moment of its
    /// event. It stores keys, not texts, so the wording is looked up later.
    /// </summary>
    private static LocalNotificationDefinition Define(LocalNotificationId id, LocalizationTerm title, LocalizationTerm body) =>
        new() { id = id, titleKey = title.Key, bodyKey = body.Key };
}
