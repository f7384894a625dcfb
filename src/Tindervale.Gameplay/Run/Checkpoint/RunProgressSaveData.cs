using System.Runtime.Serialization;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Gameplay.Run.Checkpoint;

/// <summary>
/// The checkpoint of a run: how things stood at the beginning of a wave. The field names and their order are those of its
/// file.
/// </summary>
public sealed class RunProgressSaveData
{
    public const string MainLevelSourceId = "main";

    public int saveVersion = 1;

    /// <summary>Round-trip form of the UTC time.</summary>
    public string savedAtUtc = "";

    /// <summary>"main", or the dungeon that the run is played in.</summary>
    public string levelSourceId = "";

    public bool IsDungeonRun =>
        !string.IsNullOrWhiteSpace(levelSourceId) && !string.Equals(levelSourceId, MainLevelSourceId, StringComparison.OrdinalIgnoreCase);

    /// <summary>The level as the player counts it.</summary>
    public int displayLevelNumber;

    public int levelIndex;

    /// <summary>The stage with which a dungeon's run is launched again. Those past the last one all play that level.</summary>
    public int DungeonLaunchLevelIndex => Math.Max(levelIndex, displayLevelNumber - 1);

    /// <summary>The authored level that a level beyond the last one repeats; -1 for none.</summary>
    public int repeatedLevelTemplateIndex = -1;

    public string levelId = "";

    /// <summary>The first row of the wave with which the run goes on, in the level's table.</summary>
    public int waveRowIndex;

    public int completedWaves;
    public int totalWaves;
    public int currentRound;
    public int currentWave;

    public float baseHp;
    public int runCurrency;

    /// <summary>An ad or a ticket has helped the player.</summary>
    public bool assistUsed;

    public bool gameSpeedX2Used;

    public int currentXp;
    public int currentRequiredXp;
    public int xpLevel;

    public List<float> adaptiveDifficultyActualDpsHistory = [];
    public bool hasAdaptiveDifficultyPreviousHpMultiplier;
    public float adaptiveDifficultyPreviousHpMultiplier = 1f;
    public bool hasAdaptiveDifficultyPreviousPlayerDps;
    public float adaptiveDifficultyPreviousPlayerDps;

    public BackpackStateData? backpackState;
    public List<WeaponAbilityCooldownSaveData> weaponAbilityCooldowns = [];

    /// <summary>Weapons whose ability can be had again for an ad.</summary>
    public List<string> rewardedAbilityCooldownOfferWeaponIds = [];

    public bool hasShopState;

    /// <summary>How many of the offers name a weapon.</summary>
    public int savedShopOfferCount;

    public List<ShopOfferData> shopOffers = [];
    public PerkRunStateSaveData? perkState;

    // Older files lack the members below.

    public bool reviveUsed;
    public int usedFreePerkChoiceRerolls;

    /// <summary>Written between a wave's end and the next prep phase: that phase has yet to roll its shop and fell its trees.</summary>
    public bool isBetweenWaves;

    /// <summary><see cref="shopVisit"/> holds a value, and <see cref="shopOffers"/> is the whole shop, even a sold-out one.</summary>
    public bool hasShopVisit;

    public ShopVisitSaveData? shopVisit;

    /// <summary>How many offers can be shown again.</summary>
    public static int CountValidOffers(IReadOnlyList<ShopOfferData?>? offers)
    {
        var count = 0;
        for (var i = 0; i < offers?.Count; i++) count += string.IsNullOrWhiteSpace(offers[i]?.weaponId) ? 0 : 1;
        return count;
    }

    /// <summary>Makes a file without a version read as version 0, which is refused.</summary>
    [OnDeserializing]
    private void ForgetVersion(StreamingContext context) => saveVersion = 0;
}
