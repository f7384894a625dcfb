namespace Tindervale.Gameplay.Meta.Rewards;

/// <summary>
/// Why a reward or a cost moves; the name goes into log lines and analytics. Members that begin with AdSkipTicket name
/// the rewarded placement in whose place one ticket is spent.
/// </summary>
public enum RewardSource
{
    Unknown = 0,
    DailyReward = 1,
    BattlePass = 2,
    Chest = 3,
    Shop = 4,
    Quest = 5,
    Event = 6,
    LevelResult = 7,
    AdSkipTicketRevive = 8,
    AdSkipTicketEnergyRefill = 9,
    AdSkipTicketPerkChoiceReroll = 10,
    AdSkipTicketOwnedPerksUpgrade = 11,
    AdSkipTicketX2GameSpeed = 12,
    AdSkipTicketResultRewardX2 = 13,
    Debug = 14,
    AdEnergyRefill = 15,
    EnergyRefill = 16,
    WeaponTrainingTicketExchange = 17,
    WeaponUpgrade = 18,
    WeaponUpgradeRewardedAd = 19,
    AdSkipTicketWeaponInfoUpgradeKills = 20,
    AdSkipTicketRvClaimAllPerks = 21,
    AdSkipTicketRvReroll = 22,
    AdSkipTicketRvPawnDuplicate = 23,
    AdSkipTicketRvPawnNoAp = 24,
    AdSkipTicketShopEnergy = 25,
    AdSkipTicketShopSoft = 26,
    AdSkipTicketShopHard = 27,
    AdSkipTicketShopAdsTicket = 28,
    AdSkipTicketShopTrainingTicket = 29,
    AdSkipTicketRvBossPairUpgrade = 30,
    AdSkipTicketRvRerollExtraOffer = 31,
    AdSkipTicketRvLastMergedNoDuplicateOffer = 32,
    AdSkipTicketAutoGrind = 33,
    AdSkipTicketRvBaseHpRestore = 34,
    AdSkipTicketRvAbilityCooldown = 35,
    AdSkipTicketShopWeaponTokenReroll = 36,
    Offer = 37,
    MetaTutorial = 38,
}
