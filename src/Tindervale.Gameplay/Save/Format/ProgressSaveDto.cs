/*
 * Gathers the player's progress in one record of the save, from levels, difficulty and dungeons to
 * shop, offers, quests and rewards still owed. Property initializers give the values of a new
 * player, which also stand in for keys that a file lacks. After reading, EnsureInitialized clamps
 * the numbers, repairs the lists and then hands over to each child record. When writing, Json.NET
 * asks the ShouldSerialize methods whether a key belongs in the file. Default, repair and write
 * condition of a member therefore have to agree, or a value changes on its way through the file.
 */
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Save.Format;

/// <summary>
/// Everything the player has reached. Members marked as legacy are read from older files and never written.
/// </summary>
public sealed class ProgressSaveDto
{
    public int CurrentLevelIndex { get; set; }
    /// <summary>
    /// NoLevel, not 0, stands for no template, so that a file without this key does not point at
    /// index 0.
    /// </summary>
    public int RepeatedLevelTemplateIndex { get; set; } = ProjectSaveState.NoLevel;
    public int PreviousRepeatedLevelTemplateIndex { get; set; } = ProjectSaveState.NoLevel;
    /// <summary>
    /// A file without this key starts at the base multiplier; a 0 here would instead be lifted only
    /// to the minimum by EnsureInitialized.
    /// </summary>
    public float AdaptiveDifficultyHpMultiplier { get; set; } = ProjectSaveState.AdaptiveDifficultyBaseHpMultiplier;
    public int AdaptiveDifficultyConsecutiveWins { get; set; }
    public int AdaptiveDifficultyConsecutiveLosses { get; set; }
    public int AdaptiveDifficultyWinStreak { get; set; }

    /// <summary>A <see cref="GameplayTutorialStepType"/>, in older files by an older numbering.</summary>
    public int TutorialStep { get; set; }

    public bool HasUsedBackpackToShopDrag { get; set; }
    public bool RateUsCompleted { get; set; }
    public long RateUsNextPromptUtcTicks { get; set; }

    // Reading appends to this list, so a written file holds the first weapon twice. Older versions rely on it as well.
    public List<WeaponMarkerSaveDto?> HiddenWeaponMarkers { get; set; } = [FirstWeaponMarker()];

    public NewWeaponShopGuaranteeSaveDto NewWeaponShopGuarantee { get; set; } = new();
    public List<LevelRewardCheckpointProgressSaveDto?> LevelRewardCheckpointProgress { get; set; } = [];
    public List<WaveRewardLevelProgressSaveDto?> WaveRewardProgress { get; set; } = [];
    public DailyRewardSaveDto DailyReward { get; set; } = new();
    public List<ActivityPointsSaveDto?> ActivityPoints { get; set; } = [];
    public List<MetaCounterSaveDto?> MetaCounters { get; set; } = [];
    public List<ActivityStateSaveDto?> ActivityStates { get; set; } = [];
    public int RedDungeonMaxPassedLevelIndex { get; set; }
    public int GreenDungeonMaxPassedLevelIndex { get; set; }
    /// <summary>
    /// The dungeons have a base multiplier of their own, which is also the floor in RepairDungeons.
    /// </summary>
    public float RedDungeonAdaptiveDifficultyHpMultiplier { get; set; } = DungeonProgressStateData.AdaptiveDifficultyBaseHpMultiplier;
    public int RedDungeonAdaptiveDifficultyConsecutiveWins { get; set; }
    public int RedDungeonAdaptiveDifficultyConsecutiveLosses { get; set; }
    public float GreenDungeonAdaptiveDifficultyHpMultiplier { get; set; } = DungeonProgressStateData.AdaptiveDifficultyBaseHpMultiplier;
    public int GreenDungeonAdaptiveDifficultyConsecutiveWins { get; set; }
    public int GreenDungeonAdaptiveDifficultyConsecutiveLosses { get; set; }
    public MetaShopSaveDto MetaShop { get; set; } = new();
    public AutoGrindSaveDto AutoGrind { get; set; } = new();

    /// <summary>Legacy: automatic popups of each offer a day.</summary>
    public List<MenuOfferAutoShowSaveDto?> MenuOfferAutoShows { get; set; } = [];

    public OffersSaveDto Offers { get; set; } = new();
    public MetaTutorialSaveDto MetaTutorial { get; set; } = new();
    public NoInterstitialsSaveDto NoInterstitials { get; set; } = new();
    public PerkChoiceAdsSaveDto PerkChoiceAds { get; set; } = new();
    public BaseHpRestoreAdsSaveDto BaseHpRestoreAds { get; set; } = new();
    public int BonusStartingBaseHp { get; set; }
    public TalentProgressSaveDto Talents { get; set; } = new();
    public VisualProgressSaveDto VisualProgress { get; set; } = new();
    public BattlePassSaveDto BattlePass { get; set; } = new();
    public QuestSaveDto Quests { get; set; } = new();

    /// <summary>Run rewards that were won but not paid out yet; written only while there are any.</summary>
    public List<UnpaidRewardSaveDto?> UnpaidResultRewards { get; set; } = [];

    /// <summary>Only written on the way from the menu into a battle.</summary>
    public UnpaidRewardSaveDto? PendingEntryPrice { get; set; }

    /// <summary>
    /// Json.NET calls this by its name. Without a price the key is left out, and a missing key
    /// reads back as null.
    /// </summary>
    public bool ShouldSerializePendingEntryPrice() => PendingEntryPrice is not null;

    /// <summary>
    /// The key is written only for a real index. When it is left out, the initializer gives NoLevel
    /// again on reading, so nothing is lost.
    /// </summary>
    public bool ShouldSerializePreviousRepeatedLevelTemplateIndex() => PreviousRepeatedLevelTemplateIndex > ProjectSaveState.NoLevel;

    /// <summary>
    /// Old files can still fill the list, but its key is never written again.
    /// </summary>
    public bool ShouldSerializeMenuOfferAutoShows() => false;

    /// <summary>
    /// The pattern is false for null as well as for an empty list, so this also works on a record
    /// that has not been repaired. A missing key reads back as an empty list.
    /// </summary>
    public bool ShouldSerializeUnpaidResultRewards() => UnpaidResultRewards is { Count: > 0 };

    /// <summary>
    /// Can be run again without further change: clamped values stay, and a marker is added only to
    /// an empty list. A new child record must be added here as well, or an explicit null in a file
    /// would survive.
    /// </summary>
    public void EnsureInitialized()
    {
        RepeatedLevelTemplateIndex = Math.Max(ProjectSaveState.NoLevel, RepeatedLevelTemplateIndex);
        // Only a lower bound: a higher multiplier is kept, while 0 or a negative one becomes the
        // minimum. This minimum is a different constant from the base value used as the default.
        AdaptiveDifficultyHpMultiplier = MathF.Max(ProjectSaveState.AdaptiveDifficultyMinHpMultiplier, AdaptiveDifficultyHpMultiplier);
        AdaptiveDifficultyConsecutiveWins = Math.Max(0, AdaptiveDifficultyConsecutiveWins);
        AdaptiveDifficultyConsecutiveLosses = Math.Max(0, AdaptiveDifficultyConsecutiveLosses);
        AdaptiveDifficultyWinStreak = Math.Max(0, AdaptiveDifficultyWinStreak);
        RateUsNextPromptUtcTicks = Math.Max(0, RateUsNextPromptUtcTicks);
        BonusStartingBaseHp = Math.Max(0, BonusStartingBaseHp);
        RepairDungeons();
        RepairLists();

        (NewWeaponShopGuarantee ??= new NewWeaponShopGuaranteeSaveDto()).EnsureInitialized();
        // This record has no EnsureInitialized, so replacing null is all that happens to it.
        DailyReward ??= new DailyRewardSaveDto();
        (MetaShop ??= new MetaShopSaveDto()).EnsureInitialized();
        (AutoGrind ??= new AutoGrindSaveDto()).EnsureInitialized();
        (Offers ??= new OffersSaveDto()).EnsureInitialized();
        (MetaTutorial ??= new MetaTutorialSaveDto()).EnsureInitialized();
        (NoInterstitials ??= new NoInterstitialsSaveDto()).EnsureInitialized();
        (PerkChoiceAds ??= new PerkChoiceAdsSaveDto()).EnsureInitialized();
        (BaseHpRestoreAds ??= new BaseHpRestoreAdsSaveDto()).EnsureInitialized();
        (Talents ??= new TalentProgressSaveDto()).EnsureInitialized();
        (VisualProgress ??= new VisualProgressSaveDto()).EnsureInitialized();
        (BattlePass ??= new BattlePassSaveDto()).EnsureInitialized();
        (Quests ??= new QuestSaveDto()).EnsureInitialized();
    }

    /// <summary>
    /// Makes a new object on each call, so that no two saves share a marker and a change to one
    /// cannot reach the other.
    /// </summary>
    private static WeaponMarkerSaveDto FirstWeaponMarker() => new() { WeaponId = GameConstants.WeaponIds.TheBoy, Hidden = true };

    private void RepairDungeons()
    {
        // Here the base value is itself the floor, unlike for the main levels: a dungeon
        // multiplier can rise above its starting value but not be loaded below it.
        const float Floor = DungeonProgressStateData.AdaptiveDifficultyBaseHpMultiplier;
        RedDungeonAdaptiveDifficultyHpMultiplier = MathF.Max(Floor, RedDungeonAdaptiveDifficultyHpMultiplier);
        RedDungeonAdaptiveDifficultyConsecutiveWins = Math.Max(0, RedDungeonAdaptiveDifficultyConsecutiveWins);
        RedDungeonAdaptiveDifficultyConsecutiveLosses = Math.Max(0, RedDungeonAdaptiveDifficultyConsecutiveLosses);
        GreenDungeonAdaptiveDifficultyHpMultiplier = MathF.Max(Floor, GreenDungeonAdaptiveDifficultyHpMultiplier);
        GreenDungeonAdaptiveDifficultyConsecutiveWins = Math.Max(0, GreenDungeonAdaptiveDifficultyConsecutiveWins);
        GreenDungeonAdaptiveDifficultyConsecutiveLosses = Math.Max(0, GreenDungeonAdaptiveDifficultyConsecutiveLosses);
    }

    private void RepairLists()
    {
        HiddenWeaponMarkers ??= [];
        // An explicit null has just become an empty list and gets the first weapon's marker here,
        // so the list leaves this method with at least one entry. Entries already there are not
        // checked.
        if (HiddenWeaponMarkers.Count == 0) HiddenWeaponMarkers.Add(FirstWeaponMarker());
        LevelRewardCheckpointProgress ??= [];
        WaveRewardProgress ??= [];
        ActivityPoints ??= [];
        MetaCounters ??= [];
        ActivityStates ??= [];
        UnpaidResultRewards ??= [];
        MenuOfferAutoShows ??= [];
        // For a null entry the id counts as null too, so this removes null entries together with
        // those whose id is missing or blank.
        MenuOfferAutoShows.RemoveAll(show => string.IsNullOrWhiteSpace(show?.OfferId));
        // The null-forgiving mark holds only because the line before has removed the null entries;
        // keep this order.
        foreach (var show in MenuOfferAutoShows) show!.EnsureInitialized();
    }
}
