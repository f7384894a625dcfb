/*
 * Builds the Battle and Configs tabs by binding captions to BattleDebugSettings and
 * BattleDebugCommands. The constructor keeps both objects and prepares the typed number fields;
 * Build then creates the sections and hands each to its own Build method. Toggles mostly read and
 * write a setting directly, while buttons mostly call a command. Labels and toggles receive
 * delegates instead of finished values, so they can follow the running battle after Build has
 * returned. Content that needs direct ImGui calls is registered through Custom and drawn by this
 * class's Draw methods.
 */
using Tindervale.Client.Debugging.Commands;
using Tindervale.Client.Debugging.Menu;
using Tindervale.Engine.Drawing;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.WaveDifficulty;
using Tindervale.Gameplay.Services.Publisher;

namespace Tindervale.Client.Debugging.Tabs;

/// <summary>The Battle and Configs tabs: the run in progress, and where its configs came from.</summary>
public sealed partial class BattleDebugMenuModule : IDebugMenuModule
{
    private const float ScenarioLabelHeight = 30f;

    private static readonly Color s_setupButtonColor = new(0.23f, 0.48f, 0.82f);
    private static readonly Color s_startButtonColor = new(0.18f, 0.62f, 0.34f);

    /// <summary>
    /// Each id serves twice in BuildCustomWave, as the button's caption and as the argument of
    /// SpawnDebugBoss, so it must be an id that command knows. A new entry gets its button without
    /// further changes.
    /// </summary>
    private static readonly string[] s_bossUnitIds =
        ["boss_round", "boss_disabler", "boss_switcher", "boss_clean", "boss_mad", "boss_split"];

    private readonly BattleDebugSettings _settings;
    private readonly BattleDebugCommands _commands;
    /// <summary>
    /// These fields live as long as the module because each one holds the text being typed;
    /// creating them anew on every draw would lose a half-typed number.
    /// </summary>
    private readonly DebugNumberField[] _playerDpsFields;
    private readonly DebugNumberField[] _actualDpsFields;

    /// <summary>
    /// Kept between draws and passed by reference to the filter's text field. While it is blank the
    /// list shows all weapons.
    /// </summary>
    private string _weaponFilter = "";

    public BattleDebugMenuModule(BattleDebugSettings battleDebugSettings, BattleDebugCommands battleDebugCommands)
    {
        _settings = battleDebugSettings;
        _commands = battleDebugCommands;
        // Must follow the assignment of _settings: the field delegates capture the object passed
        // here, and an earlier call would capture null.
        _playerDpsFields = CreatePlayerDpsFields(_settings);
        _actualDpsFields = CreateActualDpsFields(_settings);
    }

    /// <summary>
    /// The numbers passed to Section do not follow the order of the calls: Info comes second with
    /// 6, Spawn Weapon comes after Theme with 4 against 100, and two sections share 2. Check the
    /// numbers as well as the calls when moving a section.
    /// </summary>
    public void Build(DebugMenuBuilder builder)
    {
        var tab = builder.Tab("Battle", 3);
        BuildCommon(tab.Section("Common", true));
        BuildInfo(tab.Section("Info", false, 6));
        BuildWaveDifficulty(tab.Section("Wave Adaptive Difficulty", false, 2));
        BuildDamageTrace(tab.Section("Damage Trace", false, 2));
        BuildRunSave(tab.Section("Run Save", false, 1));
        BuildCustomWave(tab.Section("Custom Wave", true, 3));
        BuildTheme(tab.Section("Theme", false, 100));
        BuildSpawnWeapon(tab.Section("Spawn Weapon", false, 4));
        BuildMastery(tab.Section("Mastery", false, 5));
        BuildConfigs(builder.Tab("Configs", 4));
    }

    /// <summary>
    /// Reads the config at each call, so the label follows a test name that arrives after the menu
    /// was built. A null, empty or blank name reads "AB Test: none".
    /// </summary>
    private static string GetAbTestNameLabel() =>
        "AB Test: " + (string.IsNullOrWhiteSpace(OstrelKit.gameConfig.ab_test_name) ? "none" : OstrelKit.gameConfig.ab_test_name);

    private void BuildCommon(DebugSectionBuilder section)
    {
        // The caption and the setting differ here: the toggle sets FakeRewardedAdsSuccess, which
        // is the name to search for when tracing its effect.
        section.Toggle("Skip Ads", () => _settings.FakeRewardedAdsSuccess, isOn => _settings.FakeRewardedAdsSuccess = isOn);
        section.Toggle("Ignore Base HP Damage", () => _settings.IgnoreBaseHpDamage, isOn => _settings.IgnoreBaseHpDamage = isOn);
        section.Toggle("Ignore Damage", () => _settings.IgnoreDamage, isOn => _settings.IgnoreDamage = isOn);
        section.Toggle("Log Final Damage", () => _settings.LogFinalDamage, isOn => _settings.LogFinalDamage = isOn);
        section.Toggle("Skip Shoots", () => _settings.SkipShoots, isOn => _settings.SkipShoots = isOn);
        section.Toggle("Free items", () => _settings.FreeItems, isOn => _settings.FreeItems = isOn);
        section.Toggle("Perk Reroll infinite", () => _settings.InfinitePerkReroll, isOn => _settings.InfinitePerkReroll = isOn);
        section.Toggle("Ignore XP System", () => _settings.IgnoreXpSystem, isOn => _settings.IgnoreXpSystem = isOn);
        section.Toggle("Visual Enemy Spread", () => _settings.VisualEnemySpreadEnabled, isOn => _settings.VisualEnemySpreadEnabled = isOn);
        section.Toggle("Enemies Attack Base", () => _settings.EnemiesAttackBaseEnabled, isOn => _settings.EnemiesAttackBaseEnabled = isOn);
        section.Button("Skip Tutorial", _commands.SkipTutorial);
        // Row returns a builder whose Button calls can be chained, so the buttons of one statement
        // belong to one row.
        section.Row().Button("Previous Level", _commands.PreviousLevel).Button("Next Level", _commands.NextLevel);
        section.Row().Button("Win", _commands.ForceWin).Button("Lose", _commands.ForceLose);
        section.Button("Clear", _commands.ClearLevelProgress);
        section.Button("Show Perks", _commands.ShowPerks);
        section.Button("Reroll Shop + RV Pawn", _commands.RegenerateShopWithRewardedPawn);
        section.Row().Button("Coins = 0", _commands.ResetGameplayCoins).Button("Coins +5", _commands.AddGameplayCoins);
        section.Button("Reset Weapon Ability CDs", _commands.ResetAllWeaponAbilityCooldowns);
        section.Button("Random levelUp", _commands.IncreaseRandomWeaponMergeLevel);
        section.Button("Kill All Enemies", _commands.KillAllEnemies);
        section.Button("OneHitAll", _commands.OneHitAllEnemies);
        // The amounts in these captions are plain text. The commands take no argument and hold the
        // real amount themselves, so a change to one needs a change to the other.
        section.Row().Button("Base HP -10", _commands.DamageBase10).Button("Base HP +10", _commands.HealBase10);
        section.Button("Finish Wave", _commands.FinishWave);
        section.Row().Button("Wave -1", _commands.PreviousWave).Button("Wave +1", _commands.NextWave);
    }

    private void BuildInfo(DebugSectionBuilder section)
    {
        section.DynamicLabel(_commands.GetCurrentRuntimeLevelDebugLabel);
        section.DynamicLabel(_commands.GetAdaptiveDifficultyDebugLabel);
        // The step of 0.05 is likewise only named here; the two commands decide how far the value
        // moves.
        section.Row()
            .Button("Adaptive +0.05", _commands.IncreaseAdaptiveDifficulty).Button("Adaptive -0.05", _commands.DecreaseAdaptiveDifficulty);
        section.DynamicLabel(_commands.GetAdaptiveDifficultyWaveDebugLabel);
    }

    private void BuildWaveDifficulty(DebugSectionBuilder section)
    {
        section.DynamicLabel(() => $"Strategy: {_settings.WaveAdaptiveDifficultyStrategy}");
        // Assigning the strategy also decides which set of fields DrawWaveAdaptiveDifficultyFields
        // shows from its next draw on, since that method reads the same setting every time.
        section.Row()
            .Button("Player DPS", () => _settings.WaveAdaptiveDifficultyStrategy = WaveAdaptiveDifficultyStrategyType.PlayerBaseDps)
            .Button("Actual DPS", () => _settings.WaveAdaptiveDifficultyStrategy = WaveAdaptiveDifficultyStrategyType.ActualDpsGrowth);
        section.Custom(DrawWaveAdaptiveDifficultyFields);
    }

    private void BuildDamageTrace(DebugSectionBuilder section)
    {
        section.DynamicLabel(_commands.GetDamageTraceStatusLabel);
        section.Row().Button("Start Damage Trace", _commands.StartDamageTrace).Button("Stop Damage Trace", _commands.StopDamageTrace);
        section.Row().Button("Dump Damage Trace", _commands.DumpDamageTrace).Button("Clear Damage Trace", _commands.ClearDamageTrace);
        section.Row().Button("Save Trace File", _commands.SaveDamageTraceToFile).Button("Copy Trace", _commands.CopyDamageTraceToClipboard);
    }

    private void BuildRunSave(DebugSectionBuilder section)
    {
        section.DynamicLabel(_commands.GetRunProgressSaveDebugLabel);
        // Toggles a setting only. It does not touch a save that already exists; that is what the
        // Clear Run Save button's command is for.
        section.Toggle("Ignore Run Save", () => _settings.IgnoreRunProgressSave, isOn => _settings.IgnoreRunProgressSave = isOn);
        section.Button("Print Run Save", _commands.PrintRunProgressSave);
        section.Button("Force Save Checkpoint", _commands.ForceSaveRunProgressCheckpoint);
        section.Button("Force Load Checkpoint", _commands.ForceLoadRunProgressCheckpoint);
        section.Button("Clear Run Save", _commands.ClearRunProgressSave);
    }

    private void BuildCustomWave(DebugSectionBuilder section)
    {
        section.Toggle("Custom Wave Enabled", () => _settings.CustomWaveEnabled, isOn => _settings.CustomWaveEnabled = isOn);
        section.Custom(DrawSpawnPositionSlider);
        // SpawnDebugBoss is handed over as a method without parameters here, so this button uses a
        // different overload from the buttons below, which name a boss id.
        section.Row().Button("Spawn Mob", _commands.SpawnDebugMob).Button("Spawn Boss", _commands.SpawnDebugBoss);
        // Chunk splits the ids into pairs, so six ids give three rows of two. An odd count would
        // end with a row of one button.
        foreach (var bossUnitIds in s_bossUnitIds.Chunk(2))
        {
            var row = section.Row();
            // The loop variable is new in each round, so every button's lambda keeps its own id.
            foreach (var id in bossUnitIds) row.Button(id, () => _commands.SpawnDebugBoss(id));
        }
    }

    private void BuildTheme(DebugSectionBuilder section)
    {
        section.DynamicLabel(() => "Current Theme: " + _commands.GetCurrentThemeLabel());
        section.DynamicLabel(() => "Theme Source: " + _commands.GetCurrentThemeSourceLabel());
        section.DynamicLabel(() => "Override ThemeId: " + _commands.GetThemeOverrideLabel());
        // Reads the setting directly but changes it through SetUseThemeOverride, unlike the
        // toggles in BuildCommon. Keep that route, so that whatever the command does with the
        // change still happens.
        section.Toggle("Use Theme Override", () => _settings.UseThemeOverride, _commands.SetUseThemeOverride);
        section.Button("Previous Theme", _commands.SelectPreviousThemeOverride);
        section.Button("Next Theme", _commands.SelectNextThemeOverride);
        section.Button("Clear Theme Override", _commands.ClearThemeOverride);
    }

    private void BuildSpawnWeapon(DebugSectionBuilder section)
    {
        section.DynamicLabel(_commands.GetWeaponSpawnAvailabilityLabel);
        section.DynamicLabel(() => $"Selected Tier: {_commands.GetWeaponSpawnTier()}");
        // The tier is held by the commands, not by this class: the label above reads it back
        // through GetWeaponSpawnTier, and the weapon buttons pass only an id to TrySpawnWeapon.
        section.Row()
            .Button("1", () => _commands.SetWeaponSpawnTier(1)).Button("2", () => _commands.SetWeaponSpawnTier(2))
            .Button("3", () => _commands.SetWeaponSpawnTier(3)).Button("4", () => _commands.SetWeaponSpawnTier(4));
        // Runs the clicked spawn only after DrawWeaponSpawnList has closed its child window.
        // Without a click the method returns null and nothing is invoked.
        section.Custom(() => DrawWeaponSpawnList()?.Invoke(), 1);
    }

    private void BuildMastery(DebugSectionBuilder section)
    {
        section.DynamicLabel(_commands.GetWeaponMasteryDebugStatusLabel);
        section.Toggle("Show Active Masteries", () => _settings.ShowActiveMasteries, isOn => _settings.ShowActiveMasteries = isOn);
        // Shown only while the toggle above is on; the condition is a delegate, so the label can
        // come and go without rebuilding the menu.
        section.DynamicLabel(_commands.GetActiveMasteriesOnFieldLabel).VisibleIf(() => _settings.ShowActiveMasteries);
        section.Row()
            .Button("Log Mastery State", _commands.LogWeaponMasteryRuntimeState)
            .Button("Pause Next Shot", _commands.PauseEditorAfterNextWeaponFired);
        section.Button("Dump Damage Trace", _commands.DumpDamageTrace);
        // Breaks the text after each colon that a space follows, so "Scenario: Name" becomes two
        // lines. The set height belongs to that break; a label with more such colons has more
        // lines to fit into it.
        section.DynamicLabel(() => _commands.GetSelectedWeaponMasteryScenarioLabel().Replace(": ", ":\n")).WithHeight(ScenarioLabelHeight);
        section.Row()
            .Button("Prev Scenario", _commands.SelectPreviousWeaponMasteryScenario)
            .Button("Next Scenario", _commands.SelectNextWeaponMasteryScenario);
        section.Row()
            .Button("Setup", _commands.SetupSelectedWeaponMasteryScenario, s_setupButtonColor)
            .Button("Start Battle", _commands.StartSelectedWeaponMasteryScenario, s_startButtonColor);
    }

    /// <summary>
    /// Lists for each config where it came from, followed by its details. The groups that go
    /// through AddLabels have a coloured source line; the ones added directly below keep the
    /// default colour.
    /// </summary>
    private void BuildConfigs(DebugTabBuilder tab)
    {
        tab.Section("OstrelKit Remote Config", true).DynamicLabel(GetAbTestNameLabel);
        var section = tab.Section("Level Config", false, 1);
        AddLabels(
            _commands.GetLevelConfigSourceLabel, _commands.GetLevelConfigSourceDetailsLabel, _commands.GetLevelConfigRemoteMetaLabel,
            _commands.GetLevelConfigFallbackLabel);
        section.Label("Layout");
        AddLabels(
            _commands.GetLayoutConfigSourceLabel, _commands.GetLayoutConfigSourceDetailsLabel, _commands.GetLayoutConfigRemoteMetaLabel,
            _commands.GetLayoutConfigFallbackLabel);
        section.Label("Level Rewards And HP");
        AddLabels(
            _commands.GetLevelRewardsAndHpConfigSourceLabel, _commands.GetLevelRewardsAndHpConfigDetailsLabel,
            _commands.GetLevelRewardsAndHpConfigRemoteMetaLabel, _commands.GetLevelRewardsAndHpConfigFallbackLabel);
        section.Label("Adaptive Difficulty HP Multiplier");
        section.DynamicLabel(_commands.GetAdaptiveDifficultyConfigSourceLabel);
        section.DynamicLabel(_commands.GetAdaptiveDifficultyConfigDetailsLabel);
        section.DynamicLabel(_commands.GetAdaptiveDifficultyConfigRemoteMetaLabel);
        section.DynamicLabel(_commands.GetAdaptiveDifficultyConfigFallbackLabel);
        // This group has three labels, without a remote meta line, whereas the others have four.
        section.Label("Wave Adaptive Difficulty");
        section.DynamicLabel(_commands.GetWaveAdaptiveDifficultyConfigSourceLabel);
        section.DynamicLabel(_commands.GetWaveAdaptiveDifficultyConfigDetailsLabel);
        section.DynamicLabel(_commands.GetWaveAdaptiveDifficultyConfigFallbackLabel);

        // The source label is a separate parameter because it alone is coloured. The colour is
        // passed as a method, not as a value fixed while building. The span is read only during
        // the call; what stays behind are the delegates in it, which the section receives one by
        // one.
        void AddLabels(Func<string> source, params ReadOnlySpan<Func<string>> others)
        {
            section.DynamicLabel(source).WithTextColor(_commands.GetConfigSourceLabelColor);
            foreach (var label in others) section.DynamicLabel(label);
        }
    }
}
