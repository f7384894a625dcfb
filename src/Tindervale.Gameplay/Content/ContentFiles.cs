using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Tutorials;

namespace Tindervale.Gameplay.Content;

/// <summary>What finished levels pay, in the main game and in both dungeons.</summary>
internal sealed class LevelResultsFile
{
    public LevelRewardsAndHpConfigSO main = new();
    public LevelRewardsAndHpConfigSO hell = new();
    public LevelRewardsAndHpConfigSO sewage = new();
}

/// <summary>What new players are taught, in the battle and in the menu.</summary>
internal sealed class TutorialsFile
{
    public GameplayTutorialPresentationConfigSO battle = new();
    public MetaTutorialCatalogSO menu = new();
}

/// <summary>The dungeons and the previews of locked activities.</summary>
internal sealed class ActivitiesFile
{
    public HellActivityConfig hell = new();
    public SewageActivityConfig sewage = new();
    public List<LockedActivityPreviewConfig> lockedPreviews = [];

    public ActivitiesConfig Build(LevelDatabaseSO hellLevels, LevelDatabaseSO sewageLevels, LevelResultsFile results)
    {
        Complete(hell, hellLevels, results.hell);
        Complete(sewage, sewageLevels, results.sewage);
        return new ActivitiesConfig { activities = [hell, sewage], lockedPreviews = lockedPreviews }.Loaded("activities");
    }

    private static void Complete(DungeonActivityConfig dungeon, LevelDatabaseSO levels, LevelRewardsAndHpConfigSO results)
    {
        dungeon.levelDatabase = levels;
        dungeon.levelRewardsAndHpConfig = results.Loaded("level-results " + dungeon.ActivityId);
        dungeon.Loaded("activities " + dungeon.ActivityId);
    }
}

/// <summary>What rewards may name, how they look, and what of them flies.</summary>
internal sealed class RewardCatalogsFile
{
    public RewardVisualCatalogSO rewardVisualCatalog = new();
    public PremiumCatalogSO premiumCatalog = new();
    public ActivityCatalogSO activityCatalog = new();
    public RewardFlightVisualCatalogSO rewardFlightVisualCatalog = new();

    public RewardCatalogRegistrySO Build(WeaponDatabaseSO weaponDatabase) => new RewardCatalogRegistrySO
    {
        weaponCatalog = new WeaponCatalogSO { weaponDatabase = weaponDatabase }.Loaded("weapons"),
        rewardVisualCatalog = rewardVisualCatalog.Loaded("reward-catalogs looks"),
        premiumCatalog = premiumCatalog.Loaded("reward-catalogs premium"),
        activityCatalog = activityCatalog.Loaded("reward-catalogs activities"),
    }.Loaded("reward-catalogs");
}
