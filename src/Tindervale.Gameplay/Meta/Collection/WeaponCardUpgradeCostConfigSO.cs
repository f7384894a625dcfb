using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Meta.Collection;

/// <summary>What the next level of a weapon's card costs.</summary>
public sealed class WeaponCardUpgradeCostConfigSO : DataAsset
{
    public const string DefaultSourceAction = "WeaponUpgrade";
    public const int DefaultMaxWeaponLevel = 25;

    /// <summary>The first level whose upgrade takes more than coins. Who reaches it is told so.</summary>
    public const int FirstLevelBeyondCoins = 4;

    // Where the table is imported from.
    public string sourceAction = DefaultSourceAction;
    public string sourceDocumentUrl = "";

    public int maxWeaponLevel = DefaultMaxWeaponLevel;

    /// <summary>The share of the required kills that an ad may stand in for.</summary>
    public int rewardedAdShortagePercent = 25;

    public List<WeaponCardUpgradeCostEntry> entries = [];

    public int MaxWeaponLevel => Math.Max(1, maxWeaponLevel);

    public int RewardedAdShortagePercent => Math.Clamp(rewardedAdShortagePercent, 1, 100);

    /// <summary>The currency of the tokens that weapons of a damage type take; empty for an unknown type.</summary>
    public static string ResolveSquadTokenCurrencyId(WeaponDamageType damageType) => damageType switch
    {
        WeaponDamageType.None or WeaponDamageType.Physical => GameConstants.CurrencyIds.SquadTokenPhysical,
        WeaponDamageType.Electric => GameConstants.CurrencyIds.SquadTokenElectric,
        WeaponDamageType.Frost => GameConstants.CurrencyIds.SquadTokenFrost,
        WeaponDamageType.Poison => GameConstants.CurrencyIds.SquadTokenPoison,
        _ => "",
    };

    /// <summary>The cost of upgrading from the given level; a level without a row uses the fallback formula.</summary>
    public WeaponCardUpgradeCostData GetCostForCurrentLevel(int currentLevel)
    {
        currentLevel = Math.Max(0, currentLevel);
        return entries?.Find(entry => entry?.CurrentLevel == currentLevel)?.ToData()
            ?? WeaponCardUpgradeCostData.CreateFallback(currentLevel);
    }
}

/// <summary>The authored cost of one card level.</summary>
public sealed class WeaponCardUpgradeCostEntry
{
    /// <summary>The level before the upgrade.</summary>
    public int currentLevel;

    public int requiredKills;
    public int softCost;
    public int squadTokenCost;

    /// <summary>The price in cards of the weapon being upgraded.</summary>
    public int weaponCardCost;

    public int CurrentLevel => Math.Max(0, currentLevel);

    public static WeaponCardUpgradeCostEntry Create(
        int currentLevel, int requiredKills, int softCost, int squadTokenCost, int weaponCardCost) => new()
        {
            currentLevel = Math.Max(0, currentLevel),
            requiredKills = Math.Max(0, requiredKills),
            softCost = Math.Max(0, softCost),
            squadTokenCost = Math.Max(0, squadTokenCost),
            weaponCardCost = Math.Max(0, weaponCardCost),
        };

    public WeaponCardUpgradeCostData ToData() => new(currentLevel, requiredKills, softCost, squadTokenCost, weaponCardCost);
}

/// <summary>The price of one level; nothing in it is negative.</summary>
public readonly struct WeaponCardUpgradeCostData(
    int currentLevel, int requiredKills, int softCost, int squadTokenCost, int weaponCardCost = 0, int masterySoftCost = 0,
    int masteryCardCost = 0)
{
    private const int LevelsBetweenCards = 5;

    public int CurrentLevel { get; } = Math.Max(0, currentLevel);
    public int RequiredKills { get; } = Math.Max(0, requiredKills);
    public int SoftCost { get; } = Math.Max(0, softCost);
    public int SquadTokenCost { get; } = Math.Max(0, squadTokenCost);
    public int WeaponCardCost { get; } = Math.Max(0, weaponCardCost);
    public int MasterySoftCost { get; } = Math.Max(0, masterySoftCost);
    public int MasteryCardCost { get; } = Math.Max(0, masteryCardCost);

    public bool RequiresSquadToken => SquadTokenCost > 0;

    public bool RequiresWeaponCard => WeaponCardCost > 0;

    /// <summary>The price of a level that nobody authored.</summary>
    public static WeaponCardUpgradeCostData CreateFallback(int currentLevel)
    {
        var level = Math.Max(0, currentLevel);
        var takesCard = (level + 1) % LevelsBetweenCards == 0;
        return new WeaponCardUpgradeCostData(level, 5 * level + 5, 25 * level + 50, takesCard ? 0 : 1, takesCard ? 1 : 0);
    }
}
