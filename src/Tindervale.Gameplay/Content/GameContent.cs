/*
 * Starts one background read for each content file, then collects the results on the calling
 * thread into a single GameContent. Begin creates a ContentReading, whose task runs at once;
 * Finish waits for it, names an asset that has no name and calls its load callback. Load callbacks
 * therefore run one after the other, in the order of the Finish and Loaded calls, however the
 * reads overlap. Records that others build on are finished first. All members are required, so the
 * caller gets a complete object or an exception.
 */
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Units;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Meta.Notifications;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Meta.TimedGrants;
using Tindervale.Gameplay.Progression.Mastery;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Services.Audio;
using Tindervale.Gameplay.Tutorials;

namespace Tindervale.Gameplay.Content;

/// <summary>
/// All that is authored in content/data, read once at the start. Runs read their economy, shop and talent tables by
/// themselves, and texts come from the term table.
/// </summary>
public sealed class GameContent
{
    /// <summary>
    /// Also handed to the reward catalogs when they are built, so both work on the same instance.
    /// </summary>
    public required WeaponDatabaseSO WeaponDatabase { get; init; }
    public required WeaponVisualCatalog WeaponVisualCatalog { get; init; }
    public required WeaponStatPresentationConfig WeaponStatPresentationConfig { get; init; }
    public required WeaponMasteryDatabaseSO WeaponMasteryDatabase { get; init; }
    public required WeaponCardUpgradeCostConfigSO WeaponCardUpgradeCostConfig { get; init; }
    public required UnitDatabaseSO UnitDatabase { get; init; }
    public required EnemyVisualCatalog EnemyVisualCatalog { get; init; }
    /// <summary>
    /// Holds the levels of the main campaign file only. The hell and sewage levels have the same
    /// type but go into ActivitiesConfig.
    /// </summary>
    public required LevelDatabaseSO LevelDatabase { get; init; }
    /// <summary>
    /// Has its levelDatabase set to the LevelDatabase instance above before its own load callback
    /// runs.
    /// </summary>
    public required LayoutDatabaseSO LayoutDatabase { get; init; }
    public required VisualThemeCatalog VisualThemeCatalog { get; init; }
    /// <summary>
    /// The part called main of the level-results file. The whole file also goes into
    /// ActivitiesConfig.
    /// </summary>
    public required LevelRewardsAndHpConfigSO LevelRewardsAndHpConfig { get; init; }
    public required WaveRewardsDatabaseSO WaveRewardsDatabase { get; init; }
    public required DailyQuestDatabaseSO DailyQuestDatabase { get; init; }
    /// <summary>
    /// Comes from CreateRuntimeDefault if there is no quests file.
    /// </summary>
    public required QuestConfigSO QuestConfig { get; init; }
    public required BattlePassConfigSO BattlePassConfig { get; init; }
    public required BattlePassXpSourceConfigSO BattlePassXpSourceConfig { get; init; }
    public required LocalNotificationConfigSO LocalNotificationConfig { get; init; }
    public required TimedCurrencyGrantConfig TimedCurrencyGrantConfig { get; init; }
    public required PerkDatabaseSO PerkDatabase { get; init; }
    /// <summary>
    /// Assembled from four files: activities, both dungeon level files and level-results.
    /// </summary>
    public required ActivitiesConfig ActivitiesConfig { get; init; }
    public required RewardCatalogRegistrySO RewardCatalogRegistry { get; init; }
    public required RewardFlightVisualCatalogSO RewardFlightVisualCatalog { get; init; }
    public required MetaShopConfigSO MetaShopConfig { get; init; }
    public required OffersConfigSO OffersConfig { get; init; }
    public required SoundsConfig SoundsConfig { get; init; }
    public required MetaTutorialCatalogSO MetaTutorialCatalog { get; init; }
    public required GameplayTutorialPresentationConfigSO GameplayTutorialPresentationConfig { get; init; }
    /// <summary>
    /// Its backpackSize is what RunProgressValidator demands of a stored backpack, so changing that
    /// size makes checkpoints with the old one unplayable.
    /// </summary>
    public required GameplayRuntimeSettings RuntimeSettings { get; init; }

    /// <summary>
    /// Reads everything. The templates that the looks name must be known to <see cref="ContentJson"/> by then; a file that
    /// does not fit its records is an error that names the place.
    /// </summary>
    public static GameContent Load()
    {
        // All files are read side by side. What assets make of them follows here, one after the other.
        var weapons = Begin<WeaponDatabaseSO>("weapons");
        var levels = Begin<LevelDatabaseSO>("levels");
        var weaponVisuals = Begin<WeaponVisualCatalog>("weapon-visuals");
        var weaponStats = Begin<WeaponStatPresentationConfig>("weapon-stats");
        var mastery = Begin<WeaponMasteryDatabaseSO>("mastery");
        var cardCosts = Begin<WeaponCardUpgradeCostConfigSO>("card-costs");
        var units = Begin<UnitDatabaseSO>("units");
        var unitVisuals = Begin<EnemyVisualCatalog>("unit-visuals");
        var layouts = Begin<LayoutDatabaseSO>("layouts");
        var themes = Begin<VisualThemeCatalog>("themes");
        // A container of several configs. Finish names and loads only the record it read, so the
        // part main gets its name and callback from an explicit Loaded call below.
        var results = Begin<LevelResultsFile>("level-results");
        var waveRewards = Begin<WaveRewardsDatabaseSO>("wave-rewards");
        var energyQuest = Begin<DailyQuestDatabaseSO>("energy-quest");
        // The default stands in only for a file that does not exist; one that exists but cannot be
        // read still fails. The default is created on the worker thread and then goes through
        // Finish like any record, so it is named and loaded too.
        var quests = Begin("quests", QuestConfigSO.CreateRuntimeDefault);
        var battlePass = Begin<BattlePassConfigSO>("battle-pass");
        var battlePassXp = Begin<BattlePassXpSourceConfigSO>("battle-pass-xp");
        var notifications = Begin("notifications", LocalNotificationConfigSO.CreateRuntimeDefault);
        var timedGrant = Begin<TimedCurrencyGrantConfig>("timed-grant");
        var perks = Begin<PerkDatabaseSO>("perks");
        // Both dungeon files are finished only as arguments of Build, after the activities file
        // itself, so their load callbacks have run before Build uses them.
        var hellLevels = Begin<LevelDatabaseSO>("levels-hell");
        var sewageLevels = Begin<LevelDatabaseSO>("levels-sewage");
        var activities = Begin<ActivitiesFile>("activities");
        var rewardCatalogs = Begin<RewardCatalogsFile>("reward-catalogs");
        var metaShop = Begin<MetaShopConfigSO>("meta-shop");
        var offers = Begin<OffersConfigSO>("offers");
        var sounds = Begin<SoundsConfig>("sounds");
        var tutorials = Begin<TutorialsFile>("tutorials");
        var runSettings = Begin<GameplayRuntimeSettings>("run-settings");

        // These five are finished ahead of the initializer because their results are needed in
        // more than one place: the weapons by the reward catalogs, the levels by the layouts, and
        // the other three files are each used for two members. A failed read throws its own
        // exception here or at a later Finish, not at Begin.
        var weaponDatabase = weapons.Finish();
        var levelDatabase = levels.Finish();
        var resultsFile = results.Finish();
        var rewardCatalogsFile = rewardCatalogs.Finish();
        var tutorialsFile = tutorials.Finish();
        // The members are evaluated from top to bottom, so moving a line also moves its load
        // callback. The main level results, for example, are loaded before the activities are
        // built from the same file. Loaded with a name overwrites any name the asset has, whereas
        // Finish keeps one that came from the file.
        return new GameContent
        {
            WeaponDatabase = weaponDatabase,
            WeaponVisualCatalog = weaponVisuals.Finish(),
            WeaponStatPresentationConfig = weaponStats.Finish(),
            WeaponMasteryDatabase = mastery.Finish(),
            WeaponCardUpgradeCostConfig = cardCosts.Finish(),
            UnitDatabase = units.Finish(),
            EnemyVisualCatalog = unitVisuals.Finish(),
            LevelDatabase = levelDatabase,
            LayoutDatabase = layouts.Finish(layout => layout.levelDatabase = levelDatabase),
            VisualThemeCatalog = themes.Finish(),
            LevelRewardsAndHpConfig = resultsFile.main.Loaded("level-results main"),
            WaveRewardsDatabase = waveRewards.Finish(),
            DailyQuestDatabase = energyQuest.Finish(),
            QuestConfig = quests.Finish(),
            BattlePassConfig = battlePass.Finish(),
            BattlePassXpSourceConfig = battlePassXp.Finish(),
            LocalNotificationConfig = notifications.Finish(),
            TimedCurrencyGrantConfig = timedGrant.Finish(),
            PerkDatabase = perks.Finish(),
            ActivitiesConfig = activities.Finish().Build(hellLevels.Finish(), sewageLevels.Finish(), resultsFile),
            RewardCatalogRegistry = rewardCatalogsFile.Build(weaponDatabase),
            RewardFlightVisualCatalog = rewardCatalogsFile.rewardFlightVisualCatalog.Loaded("reward-catalogs flights"),
            MetaShopConfig = metaShop.Finish(),
            OffersConfig = offers.Finish(),
            SoundsConfig = sounds.Finish(),
            MetaTutorialCatalog = tutorialsFile.menu.Loaded("tutorials menu"),
            GameplayTutorialPresentationConfig = tutorialsFile.battle.Loaded("tutorials battle"),
            RuntimeSettings = runSettings.Finish(),
        };
    }

    /// <summary>
    /// The constructor starts the task, so calling this is what begins the read. Without
    /// createDefault the file has to exist.
    /// </summary>
    private static ContentReading<T> Begin<T>(string name, Func<T>? createDefault = null) where T : class => new(name, createDefault);
}
