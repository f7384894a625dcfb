using Tindervale.Gameplay.Content;

namespace Tindervale.Gameplay.Services.Ads;

/// <summary>The places in the game where an ad can be shown, by the names that the publisher knows.</summary>
public static class RewardedAdPlacements
{
    public const string Revive = Rewarded + "Revive";
    public const string EnergyRefill = Rewarded + "EnergyRefill";
    public const string PerkChoiceReroll = Rewarded + "PerkChoiceReroll";
    public const string RvClaimAllPerks = Rewarded + "RV_Claim_All_Perks";
    public const string OwnedPerksUpgrade = Rewarded + "OwnedPerksUpgrade";
    public const string X2GameSpeed = Rewarded + "X2GameSpeed";
    public const string AutoGrind = Rewarded + "Autogrind_Reward";
    public const string DailyQuest = Rewarded + "Daily_Quest";
    public const string DailyQuestRewardedMilestone3 = Rewarded + "Daily_Quest_3";
    public const string DailyQuestRewardedMilestone4 = Rewarded + "Daily_Quest_4";
    public const string DailyQuestRewardedMilestone5 = Rewarded + "Daily_Quest_5";
    public const string ResultRewardX2 = Rewarded + "RV_LevelRewardDouble";
    public const string WeaponInfoUpgradeKills = Rewarded + "RV_WeaponInfoUpgradeKills";

    public const string RvPawnDuplicate = Rewarded + "RV_pawn_duplicate";
    public const string RvPawnNoAp = Rewarded + "RV_Pawn_No_AP";
    public const string RvBossPairUpgrade = Rewarded + "RV_Boss_Pair_Upgrade";
    public const string RvLastMergedNoDuplicateOffer = Rewarded + "RV_Last_Merged_No_Duplicate_Offer";
    public const string RvRerollExtraOffer = Rewarded + "RV_Reroll_Extra_Offer";
    public const string RvBaseHpRestore = Rewarded + "RV_Base_HP_Restore";
    public const string RvAbilityCooldown = Rewarded + "RV_Ability_Cooldown";
    public const string RvReroll = Rewarded + "RV_Reroll";

    public const string ShopEnergy = Rewarded + "Shop_Energy";
    public const string ShopSoft = Rewarded + "Shop_Soft";
    public const string ShopHard = Rewarded + "Shop_Hard";
    public const string ShopAdsTicket = Rewarded + "Shop_Ads_Ticket";
    public const string ShopTrainingTicket = Rewarded + "Shop_Training_Ticket";
    public const string ShopWeaponTokenReroll = Rewarded + "Shop_Weapon_Token_Reroll";

    public const string PreDungeonHellTryNext = Rewarded + "PreDungeon_Hell_TryNext";
    public const string PreDungeonHellJustTake = Rewarded + "PreDungeon_Hell_JustTake";
    public const string PreDungeonSewageTryNext = Rewarded + "PreDungeon_Sewage_TryNext";
    public const string PreDungeonSewageJustTake = Rewarded + "PreDungeon_Sewage_JustTake";
    public const string PreDungeonHellX2Reward = Rewarded + "PreDungeon_Hell_X2_Reward";
    public const string PreDungeonSewageX2Reward = Rewarded + "PreDungeon_Sewage_X2_Reward";
    public const string PreDungeonHellRevive = Rewarded + "PreDungeon_Hell_Revive";
    public const string PreDungeonSewageRevive = Rewarded + "PreDungeon_Sewage_Revive";

    public const string InterstitialBoss = Interstitial + "Interstitial_Boss";
    public const string InterstitialLevelFinish = Interstitial + "Interstitial_Level_Finish";
    public const string InterstitialDungeonLevelFinish = Interstitial + "Interstitial_Dungeon_Level_Finish";
    public const string InterstitialRevive = Interstitial + "Interstitial_Revive";

    private const string Rewarded = OstrelKitApp.AD_REWARDED + "_";
    private const string Interstitial = OstrelKitApp.AD_INTERSTITIAL + "_";
}
