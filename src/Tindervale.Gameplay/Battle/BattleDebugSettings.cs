/*
 * Holds the developer's battle switches and tuning values, and keeps them in the local
 * preferences. The constructor loads the stored values over the field defaults and brings the
 * numbers back into range. From then on each setter limits its value, ignores a change that makes
 * no difference, and otherwise saves the whole set at once. Loading and saving go through one list
 * of names, which a nested loader and a nested saver run in opposite directions. Two factory
 * methods pack the difficulty values into the configs that the battle uses in place of the remote
 * ones.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Battle.WaveDifficulty;

namespace Tindervale.Gameplay.Battle;

/// <summary>The developer's battle switches. They stay on this computer, and a change counts at the next use.</summary>
public sealed class BattleDebugSettings
{
    /// <summary>
    /// Put before the property name to form the key, as in BattleDebugSettings.IgnoreDamage.
    /// Renaming a property therefore changes its key, and the value stored under the old one is no
    /// longer read.
    /// </summary>
    private const string KeyPrefix = "BattleDebugSettings.";
    /// <summary>
    /// The floor for coefficients and multipliers that must stay above 0.
    /// </summary>
    private const float SmallestFactor = 0.001f;

    /// <summary>
    /// The initial values of these fields are the defaults: the loader hands each one over as the
    /// fallback for a key that is not stored yet.
    /// </summary>
    private bool _ignoreBaseHpDamage;
    private bool _ignoreDamage;
    private bool _logFinalDamage;
    private bool _skipShoots;
    private bool _freeItems;
    private bool _fakeRewardedAdsSuccess;
    private bool _infinitePerkReroll;
    private bool _ignoreXpSystem;
    private bool _customWaveEnabled;
    private float _debugSpawnPosition;
    private int _weaponSpawnTier = 1;
    private int _selectedMasteryScenarioIndex;
    private bool _showActiveMasteries;
    private bool _visualEnemySpreadEnabled = true;
    private bool _enemiesAttackBaseEnabled;
    private bool _useThemeOverride;
    private string _themeOverrideId = "";
    private bool _ignoreRunProgressSave;
    private bool _useWaveAdaptiveDifficultyOverride;
    private bool _waveAdaptiveDifficultyEnabled = true;
    private float _waveAdaptiveDifficultyBaseCoefficient = WaveAdaptiveDifficultyConfig.DefaultBaseCoefficient;
    private float _waveAdaptiveDifficultyRewardedPawnPenalty = WaveAdaptiveDifficultyConfig.DefaultRewardedPawnPenalty;
    private float _waveAdaptiveDifficultyMaxMultiplier = WaveAdaptiveDifficultyConfig.DefaultMaxMultiplier;
    /// <summary>
    /// Kept as an int because the exchange has no overload for enums. ResolveStrategy guards each
    /// write after loading, so the cast in the property gives a defined member.
    /// </summary>
    private int _waveAdaptiveDifficultyStrategy = (int)WaveAdaptiveDifficultyStrategyType.ActualDpsGrowth;
    private int _actualDpsActivationDisplayLevel = ActualDpsGrowthAdaptiveDifficultyConfig.DefaultActivationDisplayLevel;
    private int _actualDpsHistoryWaveCount = ActualDpsGrowthAdaptiveDifficultyConfig.DefaultHistoryWaveCount;
    private float _actualDpsCoefficient = ActualDpsGrowthAdaptiveDifficultyConfig.DefaultCoefficient;
    private float _actualDpsPlayerDpsGrowthThreshold = ActualDpsGrowthAdaptiveDifficultyConfig.DefaultPlayerDpsGrowthThreshold;
    private float _actualDpsRollbackSmoothingFactor = ActualDpsGrowthAdaptiveDifficultyConfig.DefaultRollbackSmoothingFactor;
    private float _actualDpsMinMultiplier = ActualDpsGrowthAdaptiveDifficultyConfig.DefaultMinMultiplier;
    private float _actualDpsMaxMultiplier = ActualDpsGrowthAdaptiveDifficultyConfig.DefaultMaxMultiplier;

    public BattleDebugSettings()
    {
        // The loader writes straight into the fields and passes by the setters, so the lines below
        // apply the setters' limits again to whatever was stored.
        Exchange(new Loader());
        _weaponSpawnTier = Math.Clamp(_weaponSpawnTier, 1, 4);
        _selectedMasteryScenarioIndex = Math.Max(0, _selectedMasteryScenarioIndex);
        // Has to come before LimitPenalty, which uses this coefficient as its upper bound.
        // Math.Clamp throws when the maximum is below the minimum, so a stored negative
        // coefficient must be raised first.
        _waveAdaptiveDifficultyBaseCoefficient = MathF.Max(SmallestFactor, _waveAdaptiveDifficultyBaseCoefficient);
        LimitPenalty();
        _waveAdaptiveDifficultyMaxMultiplier = MathF.Max(1f, _waveAdaptiveDifficultyMaxMultiplier);
        // A negative number is raised to 0 first; a number without a matching enum member then
        // becomes ActualDpsGrowth.
        _waveAdaptiveDifficultyStrategy = (int)ResolveStrategy(Math.Max(0, _waveAdaptiveDifficultyStrategy));
        _actualDpsActivationDisplayLevel = Math.Max(0, _actualDpsActivationDisplayLevel);
        _actualDpsHistoryWaveCount = Math.Max(2, _actualDpsHistoryWaveCount);
        _actualDpsCoefficient = MathF.Max(SmallestFactor, _actualDpsCoefficient);
        _actualDpsPlayerDpsGrowthThreshold = MathF.Max(0f, _actualDpsPlayerDpsGrowthThreshold);
        _actualDpsRollbackSmoothingFactor = Numbers.Clamp01(_actualDpsRollbackSmoothingFactor);
        // The minimum is settled before LimitMaxMultiplier compares the maximum with it. A stored
        // minimum of 0.8 and maximum of 0.5 end as 0.8 and 0.8.
        _actualDpsMinMultiplier = MathF.Max(SmallestFactor, _actualDpsMinMultiplier);
        LimitMaxMultiplier();
    }

    /// <summary>
    /// Passing each field by ref lets one list of calls serve both directions: the loader assigns
    /// to it, the saver only reads it. The field's type picks the overload.
    /// </summary>
    private interface IExchange
    {
        void Value(string name, ref bool value);
        void Value(string name, ref int value);
        void Value(string name, ref float value);
        void Value(string name, ref string value);
    }

    /// <summary>The base takes no damage.</summary>
    public bool IgnoreBaseHpDamage { get => _ignoreBaseHpDamage; set => Change(ref _ignoreBaseHpDamage, value); }

    /// <summary>Enemies take no damage.</summary>
    public bool IgnoreDamage { get => _ignoreDamage; set => Change(ref _ignoreDamage, value); }

    public bool LogFinalDamage { get => _logFinalDamage; set => Change(ref _logFinalDamage, value); }

    /// <summary>Weapons never fire.</summary>
    public bool SkipShoots { get => _skipShoots; set => Change(ref _skipShoots, value); }

    /// <summary>Shop items and rerolls cost nothing.</summary>
    public bool FreeItems { get => _freeItems; set => Change(ref _freeItems, value); }

    /// <summary>Rewarded ads succeed at once, others are not shown.</summary>
    public bool FakeRewardedAdsSuccess { get => _fakeRewardedAdsSuccess; set => Change(ref _fakeRewardedAdsSuccess, value); }

    public bool InfinitePerkReroll { get => _infinitePerkReroll; set => Change(ref _infinitePerkReroll, value); }

    /// <summary>The run grants no experience.</summary>
    public bool IgnoreXpSystem { get => _ignoreXpSystem; set => Change(ref _ignoreXpSystem, value); }

    /// <summary>Waves bring no enemies and never end by themselves; the developer brings them.</summary>
    public bool CustomWaveEnabled { get => _customWaveEnabled; set => Change(ref _customWaveEnabled, value); }

    /// <summary>Where on the road the developer's enemies appear, 0 to 1.</summary>
    public float DebugSpawnPosition
    {
        get => _debugSpawnPosition;
        set => Change(ref _debugSpawnPosition, Numbers.Clamp01(value));
    }

    /// <summary>
    /// Values outside 1 to 4 move to the nearer end: 0 becomes 1 and 9 becomes 4.
    /// </summary>
    public int WeaponSpawnTier { get => _weaponSpawnTier; set => Change(ref _weaponSpawnTier, Math.Clamp(value, 1, 4)); }

    public int SelectedMasteryScenarioIndex
    {
        get => _selectedMasteryScenarioIndex;
        set => Change(ref _selectedMasteryScenarioIndex, Math.Max(0, value));
    }

    public bool ShowActiveMasteries { get => _showActiveMasteries; set => Change(ref _showActiveMasteries, value); }

    /// <summary>Enemies are drawn a little beside each other.</summary>
    public bool VisualEnemySpreadEnabled { get => _visualEnemySpreadEnabled; set => Change(ref _visualEnemySpreadEnabled, value); }

    /// <summary>Enemies stay at the base and hit it until they are killed.</summary>
    public bool EnemiesAttackBaseEnabled { get => _enemiesAttackBaseEnabled; set => Change(ref _enemiesAttackBaseEnabled, value); }

    public bool UseThemeOverride { get => _useThemeOverride; set => Change(ref _useThemeOverride, value); }

    public string? ThemeOverrideId
    {
        get => _themeOverrideId;
        set
        {
            // Does by hand what Change does for the other settings, because Change accepts only
            // value types. Null is treated as an empty string, and the comparison is exact, so a
            // difference in case counts as a change.
            if (string.Equals(_themeOverrideId, value ?? "", StringComparison.Ordinal)) return;
            _themeOverrideId = value ?? "";
            Save();
        }
    }

    /// <summary>A new run does not resume from the saved checkpoint.</summary>
    public bool IgnoreRunProgressSave { get => _ignoreRunProgressSave; set => Change(ref _ignoreRunProgressSave, value); }

    /// <summary>The waves' adaptive difficulty uses these debug values instead of the remote ones.</summary>
    public bool UseWaveAdaptiveDifficultyOverride
    {
        get => _useWaveAdaptiveDifficultyOverride;
        set => Change(ref _useWaveAdaptiveDifficultyOverride, value);
    }

    public bool WaveAdaptiveDifficultyEnabled
    {
        get => _waveAdaptiveDifficultyEnabled;
        set => Change(ref _waveAdaptiveDifficultyEnabled, value);
    }

    public float WaveAdaptiveDifficultyBaseCoefficient
    {
        get => _waveAdaptiveDifficultyBaseCoefficient;
        // Lowering this can lower the penalty too, because Change applies LimitPenalty afterwards.
        // With a penalty of 0.4, a new coefficient of 0.3 leaves both at 0.3.
        set => Change(ref _waveAdaptiveDifficultyBaseCoefficient, MathF.Max(SmallestFactor, value));
    }

    public float WaveAdaptiveDifficultyRewardedPawnPenalty
    {
        get => _waveAdaptiveDifficultyRewardedPawnPenalty;
        // The ceiling is the coefficient in force now. With a coefficient of 0.5, a request for
        // 0.8 stores 0.5, so to raise both, set the coefficient first.
        set => Change(
            ref _waveAdaptiveDifficultyRewardedPawnPenalty, Math.Clamp(value, 0f, _waveAdaptiveDifficultyBaseCoefficient));
    }

    public float WaveAdaptiveDifficultyMaxMultiplier
    {
        get => _waveAdaptiveDifficultyMaxMultiplier;
        // The cap cannot go below 1.
        set => Change(ref _waveAdaptiveDifficultyMaxMultiplier, MathF.Max(1f, value));
    }

    /// <summary>The strategy in force, with or without the override.</summary>
    public WaveAdaptiveDifficultyStrategyType WaveAdaptiveDifficultyStrategy
    {
        get => (WaveAdaptiveDifficultyStrategyType)_waveAdaptiveDifficultyStrategy;
        // A value that is not a defined member is stored as ActualDpsGrowth instead of being
        // refused.
        set => Change(ref _waveAdaptiveDifficultyStrategy, (int)ResolveStrategy((int)value));
    }

    public int ActualDpsActivationDisplayLevel
    {
        get => _actualDpsActivationDisplayLevel;
        set => Change(ref _actualDpsActivationDisplayLevel, Math.Max(0, value));
    }

    public int ActualDpsHistoryWaveCount
    {
        get => _actualDpsHistoryWaveCount;
        // The history covers at least two waves; 0, 1 and negative numbers become 2.
        set => Change(ref _actualDpsHistoryWaveCount, Math.Max(2, value));
    }

    public float ActualDpsCoefficient
    {
        get => _actualDpsCoefficient;
        set => Change(ref _actualDpsCoefficient, MathF.Max(SmallestFactor, value));
    }

    public float ActualDpsPlayerDpsGrowthThreshold
    {
        get => _actualDpsPlayerDpsGrowthThreshold;
        set => Change(ref _actualDpsPlayerDpsGrowthThreshold, MathF.Max(0f, value));
    }

    public float ActualDpsRollbackSmoothingFactor
    {
        get => _actualDpsRollbackSmoothingFactor;
        set => Change(ref _actualDpsRollbackSmoothingFactor, Numbers.Clamp01(value));
    }

    public float ActualDpsMinMultiplier
    {
        get => _actualDpsMinMultiplier;
        // Raising this above the maximum pulls the maximum up with it: a minimum of 1.5 turns a
        // maximum of 1.2 into 1.5. Lowering the minimum again does not bring the old maximum back.
        set => Change(ref _actualDpsMinMultiplier, MathF.Max(SmallestFactor, value));
    }

    public float ActualDpsMaxMultiplier
    {
        get => _actualDpsMaxMultiplier;
        // The minimum in force is the floor, so with a minimum of 0.8 a request for 0.5 stores
        // 0.8. To lower both, set the minimum first.
        set => Change(ref _actualDpsMaxMultiplier, MathF.Max(_actualDpsMinMultiplier, value));
    }

    /// <summary>
    /// Hands over the values as they are at the call. ConfigureWaveDifficulty asks for them when it
    /// calculates a wave, so a later change does not alter a multiplier already set.
    /// </summary>
    public WaveAdaptiveDifficultyConfig CreateWaveAdaptiveDifficultyConfig() => new(
        WaveAdaptiveDifficultyEnabled, WaveAdaptiveDifficultyBaseCoefficient, WaveAdaptiveDifficultyRewardedPawnPenalty,
        WaveAdaptiveDifficultyMaxMultiplier);

    /// <summary>
    /// The arguments go by position, and several neighbours share a type, so a swapped pair would
    /// still compile. The debug label calls this as well and so shows changed values before the
    /// next calculation has used them.
    /// </summary>
    public ActualDpsGrowthAdaptiveDifficultyConfig CreateActualDpsGrowthConfig() => new(
        ActualDpsActivationDisplayLevel, ActualDpsHistoryWaveCount, ActualDpsCoefficient,
        ActualDpsPlayerDpsGrowthThreshold, ActualDpsRollbackSmoothingFactor, ActualDpsMinMultiplier,
        ActualDpsMaxMultiplier);

    /// <summary>
    /// Keeps undefined numbers out of the strategy field, whether they come from the preferences or
    /// from a cast by the caller.
    /// </summary>
    private static WaveAdaptiveDifficultyStrategyType ResolveStrategy(int value) =>
        Enum.IsDefined((WaveAdaptiveDifficultyStrategyType)value)
            ? (WaveAdaptiveDifficultyStrategyType)value
            : WaveAdaptiveDifficultyStrategyType.ActualDpsGrowth;

    /// <summary>
    /// The common path of all setters except the one for the theme. It expects a value already
    /// limited by the setter, and compares it with the field before anything is written.
    /// </summary>
    private void Change<T>(ref T current, T value) where T : struct, IEquatable<T>
    {
        // Floats count as equal when they are approximately the same, so a tiny nudge is dropped
        // and not saved. Other types are compared exactly.
        if (current is float old && value is float changed ? Numbers.Approximately(old, changed) : current.Equals(value)) return;
        current = value;
        // Both limits run after each change, whichever setting it was, and before saving. Thus the
        // stored set already has a penalty no higher than the coefficient and a maximum no lower
        // than the minimum.
        LimitPenalty();
        LimitMaxMultiplier();
        Save();
    }

    /// <summary>
    /// Shared by the constructor and Change, because the upper bound can move without the penalty
    /// itself being set.
    /// </summary>
    private void LimitPenalty() => _waveAdaptiveDifficultyRewardedPawnPenalty = Math.Clamp(
        _waveAdaptiveDifficultyRewardedPawnPenalty, 0f, _waveAdaptiveDifficultyBaseCoefficient);

    private void LimitMaxMultiplier() =>
        _actualDpsMaxMultiplier = MathF.Max(_actualDpsMinMultiplier, _actualDpsMaxMultiplier);

    /// <summary>
    /// Writes all settings, not just the changed one, since a limit may have altered a second field
    /// in the same step. Preferences.Save comes once, after the last value is set.
    /// </summary>
    private void Save()
    {
        Exchange(new Saver());
        Preferences.Save();
    }

    /// <summary>Names every setting once, for reading and for writing.</summary>
    private void Exchange(IExchange store)
    {
        // A new setting needs a line here, or it falls back to its default at the next start. The
        // name must be the setting's own, because two lines with the same name would overwrite
        // each other's value.
        store.Value(nameof(IgnoreBaseHpDamage), ref _ignoreBaseHpDamage);
        store.Value(nameof(IgnoreDamage), ref _ignoreDamage);
        store.Value(nameof(LogFinalDamage), ref _logFinalDamage);
        store.Value(nameof(SkipShoots), ref _skipShoots);
        store.Value(nameof(FreeItems), ref _freeItems);
        store.Value(nameof(FakeRewardedAdsSuccess), ref _fakeRewardedAdsSuccess);
        store.Value(nameof(InfinitePerkReroll), ref _infinitePerkReroll);
        store.Value(nameof(IgnoreXpSystem), ref _ignoreXpSystem);
        store.Value(nameof(CustomWaveEnabled), ref _customWaveEnabled);
        store.Value(nameof(DebugSpawnPosition), ref _debugSpawnPosition);
        store.Value(nameof(WeaponSpawnTier), ref _weaponSpawnTier);
        store.Value(nameof(SelectedMasteryScenarioIndex), ref _selectedMasteryScenarioIndex);
        store.Value(nameof(ShowActiveMasteries), ref _showActiveMasteries);
        store.Value(nameof(VisualEnemySpreadEnabled), ref _visualEnemySpreadEnabled);
        store.Value(nameof(EnemiesAttackBaseEnabled), ref _enemiesAttackBaseEnabled);
        store.Value(nameof(UseThemeOverride), ref _useThemeOverride);
        store.Value(nameof(ThemeOverrideId), ref _themeOverrideId);
        store.Value(nameof(IgnoreRunProgressSave), ref _ignoreRunProgressSave);
        store.Value(nameof(UseWaveAdaptiveDifficultyOverride), ref _useWaveAdaptiveDifficultyOverride);
        store.Value(nameof(WaveAdaptiveDifficultyEnabled), ref _waveAdaptiveDifficultyEnabled);
        store.Value(nameof(WaveAdaptiveDifficultyBaseCoefficient), ref _waveAdaptiveDifficultyBaseCoefficient);
        store.Value(nameof(WaveAdaptiveDifficultyRewardedPawnPenalty), ref _waveAdaptiveDifficultyRewardedPawnPenalty);
        store.Value(nameof(WaveAdaptiveDifficultyMaxMultiplier), ref _waveAdaptiveDifficultyMaxMultiplier);
        // Passes the int field and not the enum property, since a property cannot be passed by
        // ref.
        store.Value(nameof(WaveAdaptiveDifficultyStrategy), ref _waveAdaptiveDifficultyStrategy);
        store.Value(nameof(ActualDpsActivationDisplayLevel), ref _actualDpsActivationDisplayLevel);
        store.Value(nameof(ActualDpsHistoryWaveCount), ref _actualDpsHistoryWaveCount);
        store.Value(nameof(ActualDpsCoefficient), ref _actualDpsCoefficient);
        store.Value(nameof(ActualDpsPlayerDpsGrowthThreshold), ref _actualDpsPlayerDpsGrowthThreshold);
        store.Value(nameof(ActualDpsRollbackSmoothingFactor), ref _actualDpsRollbackSmoothingFactor);
        store.Value(nameof(ActualDpsMinMultiplier), ref _actualDpsMinMultiplier);
        store.Value(nameof(ActualDpsMaxMultiplier), ref _actualDpsMaxMultiplier);
    }

    /// <summary>
    /// Gives the field's present value as the fallback, so a missing key leaves the default in
    /// place.
    /// </summary>
    private sealed class Loader : IExchange
    {
        /// <summary>
        /// Switches are stored as 1 or 0, and a stored number other than 0 reads as on.
        /// </summary>
        public void Value(string name, ref bool value) => value = Preferences.GetInt(KeyPrefix + name, value ? 1 : 0) != 0;

        public void Value(string name, ref int value) => value = Preferences.GetInt(KeyPrefix + name, value);

        public void Value(string name, ref float value) => value = Preferences.GetFloat(KeyPrefix + name, value);

        public void Value(string name, ref string value) => value = Preferences.GetString(KeyPrefix + name, value);
    }

    /// <summary>
    /// Has to use the same keys and the same stored types as the loader, or a saved value would not
    /// be found again.
    /// </summary>
    private sealed class Saver : IExchange
    {
        /// <summary>
        /// The counterpart of the loader's test against 0: on is written as 1 and off as 0.
        /// </summary>
        public void Value(string name, ref bool value) => Preferences.SetInt(KeyPrefix + name, value ? 1 : 0);

        public void Value(string name, ref int value) => Preferences.SetInt(KeyPrefix + name, value);

        public void Value(string name, ref float value) => Preferences.SetFloat(KeyPrefix + name, value);

        public void Value(string name, ref string value) => Preferences.SetString(KeyPrefix + name, value);
    }
}
