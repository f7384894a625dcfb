/*
 * TryLoad reads units and weapons, resolves a level with its field, then the rewards, and last
 * reads the economy, shop and talent tables into the bundle. The order matters: rewards depend on
 * the level's id and on the dungeon launch that resolving the level may activate. Without a level
 * or rewards it stops early, while the other gaps are only logged. Settings are changed on the
 * way, so after a failed load they may already hold the new level index.
 */
using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Units;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Progression.Talents;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Content.Configs;

/// <summary>
/// Decides, once for each run, what it is played with. Level, field and rewards each come from their remote document
/// when that is usable, else from the built-in data, independently of each other. A pending dungeon launch takes precedence over
/// the player's current level.
/// </summary>
public sealed partial class GameplayRuntimeConfigLoader
{
    private readonly LevelDatabaseSO _levelDatabase;
    /// <summary>
    /// The campaign's table only; dungeons bring their own in their config.
    /// </summary>
    private readonly LevelRewardsAndHpConfigSO _levelRewardsAndHpConfig;
    private readonly LayoutDatabaseSO _layoutDatabase;
    private readonly UnitDatabaseSO _unitDatabase;
    private readonly WeaponDatabaseSO _weaponDatabase;
    private readonly MetaGameActivityManager _activityManager;
    private readonly DungeonRunSessionService _dungeonRunSessionService;
    /// <summary>
    /// Read for the current level and the repeated template, and written when a template is chosen
    /// or cleared.
    /// </summary>
    private readonly ProjectSaveState _projectSaveState;
    /// <summary>
    /// Also called from within its own callbacks, since a level attempt resolves its layout through
    /// the same object.
    /// </summary>
    private readonly GameplayRemoteConfigResolver _resolver = new();

    public GameplayRuntimeConfigLoader(
        LevelDatabaseSO levelDatabase,
        LevelRewardsAndHpConfigSO levelRewardsAndHpConfig,
        LayoutDatabaseSO layoutDatabase,
        UnitDatabaseSO unitDatabase,
        WeaponDatabaseSO weaponDatabase,
        MetaGameActivityManager activityManager,
        DungeonRunSessionService dungeonRunSessionService,
        ProjectSaveState projectSaveState)
    {
        ArgumentNullException.ThrowIfNull(levelDatabase);
        ArgumentNullException.ThrowIfNull(levelRewardsAndHpConfig);
        ArgumentNullException.ThrowIfNull(layoutDatabase);
        ArgumentNullException.ThrowIfNull(unitDatabase);
        ArgumentNullException.ThrowIfNull(weaponDatabase);
        ArgumentNullException.ThrowIfNull(activityManager);
        ArgumentNullException.ThrowIfNull(dungeonRunSessionService);
        ArgumentNullException.ThrowIfNull(projectSaveState);
        _levelDatabase = levelDatabase;
        _levelRewardsAndHpConfig = levelRewardsAndHpConfig;
        _layoutDatabase = layoutDatabase;
        _unitDatabase = unitDatabase;
        _weaponDatabase = weaponDatabase;
        _activityManager = activityManager;
        _dungeonRunSessionService = dungeonRunSessionService;
        _projectSaveState = projectSaveState;
    }

    /// <summary>
    /// Func cannot carry out parameters, so the document parsers need their own delegate. True
    /// promises a document; false leaves the reason in error.
    /// </summary>
    private delegate bool TryParse<T>(string? json, [NotNullWhen(true)] out T? document, out string? error);

    /// <summary>
    /// Builds the bundle; returns false when no level is playable. Units, weapons, economy and shop may be missing from the bundle;
    /// the log says why.
    /// </summary>
    public bool TryLoad(GameplayRuntimeSettings settings, [NotNullWhen(true)] out GameplayRuntimeConfigBundle? bundle)
    {
        ArgumentNullException.ThrowIfNull(settings);
        bundle = null;
        // Comes first so that a dungeon run does not leave experience forced on for the next one;
        // resolving a dungeon level sets it again.
        settings.SetXpFeatureForcedForCurrentRun(false);

        var unitsAreGood = _unitDatabase.TryGetDatabase(out var units, out var unitError);
        // Loading goes on, so that one attempt logs all that is wrong; the bundle then gets null.
        if (!unitsAreGood) Log.Error("Unit config load failed from UnitDatabaseSO. " + unitError);
        var weaponsAreGood = _weaponDatabase.TryGetDatabase(out var weapons, out var weaponError);
        if (!weaponsAreGood) Log.Error("Weapon config load failed from WeaponDatabaseSO. " + weaponError);

        if (!TryResolveDungeonLevel(settings, out var level))
        {
            // Only for regular runs; a resolved dungeon level has already written its own index.
            settings.currentLevelIndex = _projectSaveState.CurrentLevelIndex;
            if (!TryResolveRegularLevel(settings.currentLevelIndex, out level)) return false;
        }

        // Rewards are as necessary as the level: without an entry from either source there is no
        // bundle.
        if (!TryResolveRewardsAndHp(level.Value.Level, settings.currentLevelIndex, out var rewards)) return false;

        bundle = new GameplayRuntimeConfigBundle(
            unitsAreGood ? units : null,
            weaponsAreGood ? weapons : null,
            level.Value.Level,
            rewards.Value,
            level.Value.Layout,
            level.Value.LevelPathConfig,
            LoadTable<RunEconomyConfigData>("Economy", settings.economyResourcePath),
            LoadTable<ShopConfigData>("Shop", settings.shopConfigResourcePath),
            LoadTalents(settings.talentConfigResourcePath))
        {
            LevelConfigDebugInfo = level.DebugInfo,
            LayoutConfigDebugInfo = level.Value.LayoutDebugInfo,
            LevelRewardsAndHpConfigDebugInfo = rewards.DebugInfo,
        };
        return true;
    }

    /// <summary>
    /// Adapts a parser to what the resolver expects and passes the document's version, balance id
    /// and update time along with it. T must be RemoteConfigData because these are read here.
    /// </summary>
    private static GameplayRemoteConfigParseResult<T> Parse<T>(string json, TryParse<T> parse, string content)
        where T : RemoteConfigData
    {
        if (parse(json, out var document, out var error))
        {
            return GameplayRemoteConfigParseResult<T>.CreateSuccess(
                document, document.configVersion, document.balanceId, document.updatedAt);
        }

        // A warning is enough, since a rejected document leaves the built-in data to be tried.
        Log.Warning($"GameplayRuntimeConfigLoader rejected remote {content} config. {error}");
        return GameplayRemoteConfigParseResult<T>.CreateFailure(error);
    }

    /// <summary>
    /// For economy and shop. A missing file is an error here, and its null goes into the bundle as
    /// it is.
    /// </summary>
    private static T? LoadTable<T>(string name, string path)
        where T : class
    {
        if (Resources.Text(path) is { } table) return ReadTable<T>(name, path, table);
        Log.Error($"{name} config not found at Resources/{path}");
        return null;
    }

    /// <summary>
    /// A blank path means the default one. A missing file is only a warning, because the bundle
    /// turns null into an empty database; a file that cannot be read is still logged as an error by
    /// ReadTable.
    /// </summary>
    private static TalentDatabaseData? LoadTalents(string path)
    {
        if (string.IsNullOrWhiteSpace(path)) path = TalentDatabaseData.DefaultResourcePath;
        if (Resources.Text(path) is { } table) return ReadTable<TalentDatabaseData>("Talent", path, table);
        Log.Warning($"Talent config not found at Resources/{path}. Talent bonuses are disabled.");
        return null;
    }

    // A broken or empty table counts as a missing one.
    private static T? ReadTable<T>(string name, string path, TextAsset table)
        where T : class
    {
        // Stays the reason when the reader returns null without throwing.
        var reason = "It is empty.";
        try
        {
            if (RecordJson.Read<T>(table.Text) is { } record) return record;
        }
        catch (ArgumentException e)
        {
            // Only ArgumentException counts as a broken table; other exceptions pass through
            // TryLoad to its caller.
            reason = e.Message;
        }

        Log.Error($"{name} config at Resources/{path} cannot be read. {reason}");
        return null;
    }
}
