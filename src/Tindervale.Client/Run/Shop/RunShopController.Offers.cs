/*
 * Decides what the shop offers before a wave. PrepareShopForUpcomingWave finds the wave's row,
 * tells ShopService which weapons are allowed and rerolls. It then lays the boss pair, the
 * guaranteed new weapon and the mastery discounts over the result, in that order. The id filters
 * read _currentUnavailableWeaponIds, so it has to be set from the row before they run.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Progression.Mastery;

namespace Tindervale.Client.Run.Shop;

// What is on offer for a wave.
public sealed partial class RunShopController
{
    /// <summary>In how many prep phases of a level a newly unlocked weapon is guaranteed.</summary>
    private const int NewWeaponGuaranteedPrepCount = 3;

    /// <summary>
    /// Stands for a weapon whose rarity cannot be found: it ranks as high as possible and does not
    /// pass for a simple one.
    /// </summary>
    private const int HighestRarity = int.MaxValue;

    private static readonly string[] s_bannerWeaponIds = [GameConstants.WeaponIds.DamageFlag, GameConstants.WeaponIds.SpeedFlag];

    private string[] _currentUnavailableWeaponIds = [];

    private WeaponMasteryRunContext? Mastery => _runtimeController.WeaponRuntimeService?.WeaponMasteryRunContext;

    private bool IsDungeonRun => _dungeonRunSessionService.HasActiveLaunch;

    /// <summary>
    /// Without a battle the count is int.MaxValue, so the run counts as far advanced: the new
    /// weapon guarantee is over and flags are not held back.
    /// </summary>
    private int CompletedWaveCount => _getBattleController()?.RunState.CompletedWaves.Count ?? int.MaxValue;

    /// <summary>Fills the strip for the wave that comes next.</summary>
    public void PrepareShopForUpcomingWave(int count)
    {
        if (ShopService is null) return;
        BeginRewardedOffersOfWave();
        var wave = FindUpcomingWave();
        _currentUnavailableWeaponIds = wave?.shopUnavailableWeaponIds ?? [];
        ShopService.SetAvailableWeaponIds(ResolveAvailableWeaponIds());
        ShopService.ClearStoredOffers();
        ShopService.ClearRewardedAdOffers();
        Board.ClearSelection(shouldRefresh: true);

        var backpack = CreateBackpackSnapshot();
        // Picked before the reroll, which needs the pair's weapon id, and applied after it, when
        // the new offers exist.
        var bossPair = PickBossPair(backpack);
        ShopService.Reroll(
            count, backpack, ResolvePredefinedWeaponIds(wave), GetCurrentLevelNumber(), ResolveMaxAllowedRarity, bossPair?.WeaponId);
        ApplyBossPair(bossPair);
        OfferNewWeapon(backpack);
        // Discounts come after the steps that can change offers, so they are worked out on the
        // final strip.
        ApplyMasteryDiscounts(backpack);
        Board.RefreshAll();
    }

    public void DebugPrepareShopWithRewardedPawn(int count) => PrepareShopForUpcomingWave(count);

    /// <summary>After a merge: the discount goes by the best weapon in the backpack.</summary>
    public void RefreshHighestTierShopDiscountForCurrentBackpack()
    {
        if (ShopService is null) return;
        WeaponMasteryShopDiscounts.ApplyHighestTierShopDiscount(ShopService.Offers, CreateBackpackSnapshot(), Mastery);
        Board.RefreshAll();
    }

    /// <summary>
    /// Ignores case, and null entries match nothing.
    /// </summary>
    private static bool Contains(IReadOnlyList<string?> weaponIds, string weaponId) =>
        weaponIds.Any(id => string.Equals(id, weaponId, StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// Index 0 becomes level 1, which ResolveMaxAllowedRarity limits to Common.
    /// </summary>
    private int GetCurrentLevelNumber() => CurrentLevelIndex + 1;

    private int ResolveWeaponRarity(string weaponId)
    {
        if (string.IsNullOrWhiteSpace(weaponId)) return HighestRarity;
        if (_runtimeController.WeaponVisualCatalog is { } catalog && catalog.TryGetByWeaponId(weaponId, out var visual)) return (int)visual.PopupRarity;
        Log.Warning($"RunShopController could not resolve weapon rarity for weaponId '{weaponId}'. Treating it as highest rarity.");
        return HighestRarity;
    }

    /// <summary>The first level keeps to simple weapons.</summary>
    private int ResolveMaxAllowedRarity(int levelNumber) =>
        (int)(levelNumber < 2 ? WeaponInfoPopupRarity.Common : WeaponInfoPopupRarity.Legendary);

    private BackpackStateData? CreateBackpackSnapshot() => Board.CurrentBackpackService?.CreateSnapshot();

    private WaveRowConfigData? FindUpcomingWave()
    {
        // Without a battle, level rows or a matching row the result is null. The callers then go
        // on with no banned weapons and three empty slots.
        if (_getBattleController()?.RunState is not { } run || _runtimeController.CurrentLevelConfig?.data is not { } rows) return null;
        var index = WaveRows.IndexOf(rows, run.CurrentRound, run.CurrentWave);
        return index < 0 ? null : rows[index];
    }

    private string[] ResolveAvailableWeaponIds() =>
    [
        .. (_weaponDatabase?.weapons ?? []).Select(weapon => weapon?.weaponId).OfType<string>().Where(id =>
        {
            if (!IsUnlocked(id)) return false;
            // A new weapon skips the wave's list of unavailable weapons, so that list cannot undo
            // its guarantee. Only the flag rule below can still hold it back.
            if (!IsNewWeapon(id)) return !Contains(_currentUnavailableWeaponIds, id);

            // A flag alone on the field would be of no use.
            return CompletedWaveCount > 0 || !Contains(s_bannerWeaponIds, id);
        }),
    ];

    /// <summary>
    /// A non-null override result replaces the row's three slots, even if it is empty. Blank,
    /// locked and unavailable ids drop out and the rest move up: with the second slot blank, the
    /// third slot's id comes second in the list.
    /// </summary>
    private List<string> ResolvePredefinedWeaponIds(WaveRowConfigData? wave) =>
    [
        .. (OverridePredefinedWeaponIds?.Invoke() ?? [wave?.shopSlot1, wave?.shopSlot2, wave?.shopSlot3])
            .Select(id => id?.Trim() ?? "").Where(id => IsUnlocked(id) && !Contains(_currentUnavailableWeaponIds, id)),
    ];

    private bool IsUnlocked(string weaponId) =>
        !string.IsNullOrWhiteSpace(weaponId) && _playerMetaSaveData.Collections.IsWeaponUnlocked(weaponId);

    private bool IsNewWeapon(string weaponId) =>
        !IsDungeonRun && _projectSaveState.IsNewWeaponShopGuaranteeWeapon(CurrentLevelIndex, weaponId);

    private void OfferNewWeapon(BackpackStateData? backpack)
    {
        // With a limit of 3, the preparations after 0, 1 and 2 completed waves qualify, and the
        // one after 3 does not.
        if (IsDungeonRun || CompletedWaveCount >= NewWeaponGuaranteedPrepCount
            || !_projectSaveState.HasNewWeaponShopGuaranteeForLevel(CurrentLevelIndex)) return;
        // The same flag rule as in ResolveAvailableWeaponIds; without it the guarantee could bring
        // in a flag before the first completed wave.
        var weaponIds = _projectSaveState.NewWeaponShopWeaponIds.Where(id => CompletedWaveCount > 0 || !Contains(s_bannerWeaponIds, id));
        ShopService!.TryEnsureInitialWeaponOffer([.. weaponIds], backpack, GetCurrentLevelNumber(), ResolveMaxAllowedRarity);
    }

    private void ApplyMasteryDiscounts(BackpackStateData? backpack)
    {
        // Relies on the caller having checked ShopService for null, as PrepareShopForUpcomingWave
        // does.
        WeaponMasteryShopDiscounts.ApplyHighestTierShopDiscount(ShopService!.Offers, backpack, Mastery);
        WeaponMasteryShopDiscounts.ApplyAdjacentShopDiscount(ShopService.Offers, backpack, Mastery);
    }
}
