using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Units;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Progression.Talents;

namespace Tindervale.Gameplay.Content.Configs;

/// <summary>
/// All that one run is played with. The records are those of their sources, so a run only reads them. What is null could
/// not be loaded, and no run should start without it.
/// </summary>
public sealed class GameplayRuntimeConfigBundle(
    UnitTypeDatabaseData? unitDatabase,
    WeaponDatabaseData? weaponDatabase,
    LevelConfigData level,
    LevelRewardsAndHpConfigData levelRewardsAndHpConfig,
    FieldLayoutConfigData layout,
    LevelPathConfigData levelPathConfig,
    RunEconomyConfigData? economyConfig,
    ShopConfigData? shopConfig,
    TalentDatabaseData? talentDatabase)
{
    public UnitTypeDatabaseData? UnitDatabase { get; } = unitDatabase;
    public WeaponDatabaseData? WeaponDatabase { get; } = weaponDatabase;
    public LevelConfigData Level { get; } = level;
    public LevelRewardsAndHpConfigData LevelRewardsAndHpConfig { get; } = levelRewardsAndHpConfig;
    public FieldLayoutConfigData Layout { get; } = layout;
    public LevelPathConfigData LevelPathConfig { get; } = levelPathConfig;
    public RunEconomyConfigData? EconomyConfig { get; } = economyConfig;
    public ShopConfigData? ShopConfig { get; } = shopConfig;

    /// <summary>Empty, not null, when there are no talents.</summary>
    public TalentDatabaseData TalentDatabase { get; } = talentDatabase ?? new TalentDatabaseData();

    // Where level, layout and rewards came from.
    public GameplayRemoteConfigDebugInfo? LevelConfigDebugInfo { get; set; }
    public GameplayRemoteConfigDebugInfo? LayoutConfigDebugInfo { get; set; }
    public GameplayRemoteConfigDebugInfo? LevelRewardsAndHpConfigDebugInfo { get; set; }
}

/// <summary>A chosen level with the field it is played on.</summary>
public sealed class ResolvedLevelRuntimeConfig(int levelIndex, LevelConfigData level, ResolvedLayoutRuntimeConfig layout)
{
    /// <summary>Place of the level in the list it was taken from.</summary>
    public int LevelIndex { get; } = levelIndex;

    public LevelConfigData Level { get; } = level;
    public FieldLayoutConfigData Layout { get; } = layout.Layout;
    public LevelPathConfigData LevelPathConfig { get; } = layout.LevelPathConfig;
    public GameplayRemoteConfigDebugInfo? LayoutDebugInfo { get; } = layout.DebugInfo;
}

/// <summary>A chosen field with the road across it.</summary>
public sealed class ResolvedLayoutRuntimeConfig(FieldLayoutConfigData layout, LevelPathConfigData levelPathConfig)
{
    public FieldLayoutConfigData Layout { get; } = layout;
    public LevelPathConfigData LevelPathConfig { get; } = levelPathConfig;
    public GameplayRemoteConfigDebugInfo? DebugInfo { get; set; }
}
