/*
 * Defines the small records that ProgressSaveDto and its lists are made of. Those with an
 * EnsureInitialized repair their own null lists and out-of-range numbers when ProgressSaveDto
 * calls it; the others are stored as read, so their nullable strings and lists may be null. Legacy
 * members can still be read but are kept out of new files.
 */
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Save.Format;

public sealed class WeaponMarkerSaveDto
{
    public string? WeaponId { get; set; } = "";
    public bool Hidden { get; set; }
}

public sealed class NewWeaponShopGuaranteeSaveDto
{
    /// <summary>
    /// The default is NoLevel because a plain 0 would read as a level index.
    /// </summary>
    public int TargetLevelIndex { get; set; } = ProjectSaveState.NoLevel;
    public List<string?> WeaponIds { get; set; } = [];

    public void EnsureInitialized()
    {
        // NoLevel is the lowest value allowed, so anything below it also comes to mean that no
        // level is set.
        TargetLevelIndex = Math.Max(ProjectSaveState.NoLevel, TargetLevelIndex);
        WeaponIds ??= [];
    }
}

/// <summary>The reward checkpoints of one level; the states are <see cref="LevelRewardCheckpointState"/> values.</summary>
public sealed class LevelRewardCheckpointProgressSaveDto
{
    public int LevelIndex { get; set; }
    public int Checkpoint1 { get; set; }
    public int Checkpoint2 { get; set; }
    public int Checkpoint3 { get; set; }
}

public sealed class WaveRewardLevelProgressSaveDto
{
    public int LevelNumber { get; set; }
    /// <summary>
    /// No repair in these records replaces a null list, hence the nullable type: readers must test
    /// it.
    /// </summary>
    public List<WaveRewardProgressEntrySaveDto?>? Waves { get; set; } = [];
}

public sealed class WaveRewardProgressEntrySaveDto
{
    public int WaveNumber { get; set; }

    /// <summary>A <see cref="WaveRewardProgressState"/>.</summary>
    public int State { get; set; }
}

/// <summary>
/// It has no repair of its own. ProgressSaveDto only replaces a missing record, so LastClaimedAtUtc
/// can be null as well as empty.
/// </summary>
public sealed class DailyRewardSaveDto
{
    public int CurrentIndex { get; set; }
    public string? LastClaimedAtUtc { get; set; } = "";
}

public sealed class ActivityPointsSaveDto
{
    public string? ContextId { get; set; } = "";
    public string? Id { get; set; } = "";
    public int Amount { get; set; }
}

public sealed class MetaCounterSaveDto
{
    public string? ContextId { get; set; } = "";
    public string? Id { get; set; } = "";
    public int Amount { get; set; }
}

public sealed class ActivityStateSaveDto
{
    public string? ContextId { get; set; } = "";
    public string? Id { get; set; } = "";
    public string? Value { get; set; } = "";
}

public sealed class MetaTutorialSaveDto
{
    public List<MetaTutorialCompletedStepSaveDto?> CompletedSteps { get; set; } = [];

    public void EnsureInitialized() => CompletedSteps ??= [];
}

public sealed class MetaTutorialCompletedStepSaveDto
{
    public string? TutorialId { get; set; } = "";
    public string? StepId { get; set; } = "";
}

public sealed class NoInterstitialsSaveDto
{
    public bool Purchased { get; set; }
    public bool SeenRealInterstitial { get; set; }

    // Legacy: these four became entries of the offer history.
    public bool OfferShown { get; set; }
    public bool OfferPendingAfterInterstitial { get; set; }
    public string BattleOfferLastShownDate { get; set; } = "";
    public int BattleOfferShownCount { get; set; }

    /// <summary>
    /// Json.NET finds this method by its name, ShouldSerialize followed by the property's name, and
    /// leaves the key out when it returns false. Reading is not affected. Renaming the property
    /// without the method would put the key back into the file. The three methods below work the
    /// same way.
    /// </summary>
    public bool ShouldSerializeOfferShown() => false;

    public bool ShouldSerializeOfferPendingAfterInterstitial() => false;

    public bool ShouldSerializeBattleOfferLastShownDate() => false;

    public bool ShouldSerializeBattleOfferShownCount() => false;

    /// <summary>
    /// The legacy values are repaired too, because older files still bring them in.
    /// </summary>
    public void EnsureInitialized()
    {
        BattleOfferLastShownDate ??= "";
        BattleOfferShownCount = Math.Max(0, BattleOfferShownCount);
    }
}

public sealed class PerkChoiceAdsSaveDto
{
    public int? RerollRemainingUses { get; set; }
    public int? ClaimAllRemainingUses { get; set; }
    public bool FirstChoiceHintShown { get; set; }

    public void EnsureInitialized()
    {
        // Null passes this test unchanged, since null < 0 is false; it stays distinct from 0
        // remaining uses. A -2 becomes 0.
        if (RerollRemainingUses < 0) RerollRemainingUses = 0;
        if (ClaimAllRemainingUses < 0) ClaimAllRemainingUses = 0;
    }
}

public sealed class BaseHpRestoreAdsSaveDto
{
    public List<int> UsedLevelNumbers { get; set; } = [];

    public void EnsureInitialized()
    {
        UsedLevelNumbers ??= [];
        // Level numbers count from 1, so 0 and below name no level. Duplicates are kept.
        UsedLevelNumbers.RemoveAll(number => number < 1);
    }
}

public sealed class TalentProgressSaveDto
{
    public List<string?> PurchasedNodeIds { get; set; } = [];

    public void EnsureInitialized() => PurchasedNodeIds ??= [];
}

public sealed class VisualProgressSaveDto
{
    public List<ViewedWeaponInfoSaveDto?> ViewedWeaponInfos { get; set; } = [];

    public void EnsureInitialized() => ViewedWeaponInfos ??= [];
}

public sealed class ViewedWeaponInfoSaveDto
{
    public string? WeaponId { get; set; } = "";
}

/// <summary>Legacy: the automatic popups of one offer on one day.</summary>
public sealed class MenuOfferAutoShowSaveDto
{
    public string? OfferId { get; set; } = "";

    /// <summary>A day as "yyyy-MM-dd".</summary>
    public string ShowDateKey { get; set; } = "";

    public int ShowCount { get; set; }

    /// <summary>
    /// The offer id is not looked at here: ProgressSaveDto removes entries with a blank one before
    /// it calls this.
    /// </summary>
    public void EnsureInitialized()
    {
        ShowDateKey ??= "";
        ShowCount = Math.Max(0, ShowCount);
    }
}

/// <summary>
/// One reward or price, used both for the entries of UnpaidResultRewards and for PendingEntryPrice
/// in ProgressSaveDto. Its strings start as null, not empty.
/// </summary>
public sealed class UnpaidRewardSaveDto
{
    /// <summary>A <see cref="Gameplay.Meta.Rewards.RewardKind"/>.</summary>
    public int Kind { get; set; }

    public string? Id { get; set; }
    public int Amount { get; set; }
    public string? ContextId { get; set; }
}
