using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.AutoGrind;
using Tindervale.Gameplay.Meta.MetaShop;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Save.Player;

/// <summary>
/// Progress and settings of this install; the wallet, the collection and the like are in <see cref="PlayerMetaSaveData"/>.
/// One record lives as long as the process and is always valid, so nobody repairs it before use. It never saves itself:
/// whoever changes it asks for a save.
/// </summary>
public sealed partial class ProjectSaveState
{
    /// <summary>Stands for a level that is not set.</summary>
    public const int NoLevel = -1;

    // Level numbers are one higher and must not overflow, whatever a damaged save holds.
    private const int HighestLevelIndex = int.MaxValue - 1;

    /// <summary>Index of the next regular level, which is also the number of levels completed.</summary>
    public int CurrentLevelIndex { get; set => field = Math.Clamp(value, 0, HighestLevelIndex); }

    /// <summary>The authored level that a level beyond the last one repeats.</summary>
    public int RepeatedLevelTemplateIndex { get; set => field = Math.Max(NoLevel, value); } = NoLevel;

    /// <summary>The authored level that the previous level repeats; the camp shows it while its rewards wait.</summary>
    public int PreviousRepeatedLevelTemplateIndex { get; set => field = Math.Max(NoLevel, value); } = NoLevel;

    public GameplayTutorialStepType TutorialStep { get; set; }
    public bool HasUsedBackpackToShopDrag { get; set; }

    /// <summary>The player has answered the rating prompt for good.</summary>
    public bool RateUsCompleted { get; set; }

    public long RateUsNextPromptUtcTicks { get; set => field = StoredTicks.Clamp(value); }

    /// <summary>Whether haptics are on; null until the player has chosen.</summary>
    public bool? HapticsEnabled { get; set; }

    public bool? LocalNotificationsEnabled { get; set; }

    /// <summary>The number of a language in the game's list; null until one is set.</summary>
    public int? LanguageValue { get; set; }

    public float SelectedBattleTimeScale { get; set => field = float.IsFinite(value) ? MathF.Max(0f, value) : 0f; } = 1f;
    public bool IsGameSpeedPurchased { get; set; }
    public bool HasEverEnabledGameSpeed { get; set; }
    public long TemporaryGameSpeedBonusUntilUtcTicks { get; set => field = StoredTicks.Clamp(value); }
    public bool GameSpeedSessionRewardClaimed { get; set; }

    public bool NoInterstitialsPurchased { get; set; }
    public bool HasSeenRealInterstitial { get; set; }

    /// <summary>Added to the hit points with which the base begins a run.</summary>
    public int BonusStartingBaseHp { get; set => field = Math.Max(0, value); }

    /// <summary>Perk rerolls left for an ad; null until the first perk choice sets it.</summary>
    public int? PerkChoiceRerollAdsRemainingUses { get; set => field = AtLeastZero(value); }

    public int? PerkChoiceClaimAllAdsRemainingUses { get; set => field = AtLeastZero(value); }
    public bool FirstPerkChoiceHintShown { get; set; }
    public UnpaidRewards UnpaidResultRewards { get; } = new();

    /// <summary>The price of a run that has not begun yet. It is refunded if the game is closed before then.</summary>
    public Reward? PendingEntryPrice { get; set; }

    /// <summary>Moves the game's clock against that of the machine; may be negative.</summary>
    public long DateTimeOffsetTicks { get; set; }

    public long TimedCurrencyNextGrantUtcTicks { get; set => field = StoredTicks.Clamp(value); }
    public long DungeonKeysLastDailyGrantTicks { get; set => field = StoredTicks.Clamp(value); }

    public MetaShopProgressStateData MetaShop { get; } = new();
    public AutoGrindProgressStateData AutoGrind { get; } = new();
    public OfferSaveStateData Offers { get; } = new();

    private static int? AtLeastZero(int? value) => value is { } number ? Math.Max(0, number) : null;
}
