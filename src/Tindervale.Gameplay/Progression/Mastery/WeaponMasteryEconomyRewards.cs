/*
 * Works out what unlocked mastery rows add to coins, experience and felled trees, as plain numbers
 * that the caller has to pay out or carry out. Most methods take the best amount among a weapon's
 * unlocked rows through ResolveAmount and multiply it by a number of weapons, neighbours or
 * events. Neighbours are found by comparing the cells of two placements in the backpack. No state
 * is kept between calls: each one reads the context and the weapon list afresh, so the methods can
 * be called in any order.
 */
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core;
using WeaponIds = Tindervale.Gameplay.Core.GameConstants.WeaponIds;

namespace Tindervale.Gameplay.Progression.Mastery;

/// <summary>
/// What mastery adds to the run's money and experience. Of several rows for one thing the best counts; without a context or
/// weapons there is nothing.
/// </summary>
public static class WeaponMasteryEconomyRewards
{
    public const string CashierAdjacentIncomeEffectId = WeaponMasteryEffectIds.CashierAdjacentIncome;
    public const string LumberjackWaveEndTreeChopEffectId = WeaponMasteryEffectIds.LumberjackWaveEndTreeChop;
    public const string LumberjackTreeRewardCoinsEffectId = WeaponMasteryEffectIds.LumberjackTreeRewardCoins;

    /// <summary>Coins that come with each wave for the neighbours of all mines.</summary>
    public static int ResolveAdjacentIncomeBonus(WeaponMasteryRunContext? context, IReadOnlyList<WeaponRuntime>? runtimes)
    {
        // A null list makes the loop condition false at once, so the sum stays zero.
        var income = 0;
        // Each mine counts its own neighbours, so a weapon that touches two mines pays for both,
        // and two mines side by side pay for each other. With coinAmount 2, two touching mines and
        // a third weapon that touches both give 4 for each mine, 8 in all.
        for (var i = 0; i < runtimes?.Count; i++) income += ResolveAdjacentIncomeBonusForMine(context, runtimes[i], runtimes);
        return income;
    }

    public static int ResolveAdjacentIncomeBonusForMine(
        WeaponMasteryRunContext? context, WeaponRuntime? runtime, IReadOnlyList<WeaponRuntime>? runtimes)
    {
        // Temporary mines are not left out here, unlike in the wave reward and tree counts.
        if (runtimes is null || !Ids.Same(runtime?.WeaponId, WeaponIds.Mine)) return 0;
        var coins = ResolveAmount(
            context, WeaponIds.Mine, WeaponMasteryEffectType.AdjacentIncomeBonus, CashierAdjacentIncomeEffectId, row => row.coinAmount);
        // Without an unlocked row the result is zero whatever the board looks like, so the cell
        // comparison is skipped.
        if (coins == 0) return 0;
        var neighbours = 0;
        for (var i = 0; i < runtimes.Count; i++)
        {
            // The mine itself is in the list and has to be left out by reference: the cells of a
            // mine with two or more cells can border each other, which would make it its own
            // neighbour. Other mines do count.
            if (!ReferenceEquals(runtimes[i], runtime) && AreRuntimesAdjacent(runtime, runtimes[i])) neighbours++;
        }

        return coins * neighbours;
    }

    /// <summary>
    /// Temporary Shamans count as well, and the row may have any effect id as long as its type
    /// fits. With rows of 5 and 8 experience unlocked and three Shamans in the list, the result is
    /// 3 * 8 = 24.
    /// </summary>
    public static int ResolveWaveEndXpBonus(WeaponMasteryRunContext? context, IReadOnlyList<WeaponRuntime>? runtimes) =>
        CountWeapons(runtimes, WeaponIds.Shaman, includeTemporary: true)
        * ResolveAmount(context, WeaponIds.Shaman, WeaponMasteryEffectType.WaveEndXpBonus, null, row => row.xpAmount);

    /// <summary>The wave reward bonus, as a fraction of the coins that the mines themselves give.</summary>
    public static float ResolveMineWaveRewardPercentBonus(WeaponMasteryRunContext? context, IReadOnlyList<WeaponRuntime>? runtimes)
    {
        // ResolveAmount only handles whole numbers, so the best fraction is sought here. Starting
        // from zero means that negative rows are ignored.
        var percent = 0f;
        var rows = context?.Snapshot.GetUnlockedEffectsForWeapon(WeaponIds.Mine);
        for (var i = 0; i < rows?.Count; i++)
        {
            if (rows[i].effectType == WeaponMasteryEffectType.WaveRewardPercentBonus) percent = MathF.Max(percent, rows[i].damagePercent);
        }

        // The fraction grows with each mine that is not temporary and has no upper limit here: a
        // best row of 0.2 and three such mines give 0.6.
        return percent * CountWeapons(runtimes, WeaponIds.Mine, includeTemporary: false);
    }

    /// <summary>
    /// For this type requiredCount is the number of trees for each Lumberjack, not a condition. Two
    /// Lumberjacks that are not temporary and a row of 3 give 6; the result takes no account of how
    /// many trees still stand.
    /// </summary>
    public static int ResolveWaveEndTreeChopCount(WeaponMasteryRunContext? context, IReadOnlyList<WeaponRuntime>? runtimes) =>
        CountWeapons(runtimes, WeaponIds.Lumberjack, includeTemporary: false)
        * ResolveAmount(
            context, WeaponIds.Lumberjack, WeaponMasteryEffectType.WaveEndTreeChop, LumberjackWaveEndTreeChopEffectId,
            row => row.requiredCount);

    /// <summary>
    /// Pays by chops and not by Lumberjacks on the board: four successful chops at coinAmount 3
    /// give 12. A count below one gives zero, so the result cannot turn into a deduction.
    /// </summary>
    public static int ResolveTreeRewardCoins(WeaponMasteryRunContext? context, string? sourceWeaponId, int successfulChopCount) =>
        successfulChopCount < 1 || !Ids.Same(sourceWeaponId, WeaponIds.Lumberjack)
            ? 0
            : successfulChopCount * ResolveAmount(
                context, WeaponIds.Lumberjack, WeaponMasteryEffectType.TreeRewardCoins, LumberjackTreeRewardCoinsEffectId,
                row => row.coinAmount);

    /// <summary>
    /// The amount is for a single perk, so a caller that handles several has to ask for each of
    /// them.
    /// </summary>
    public static int ResolvePerkTakenXpBonus(WeaponMasteryRunContext? context, string? perkWeaponId) =>
        Ids.Same(perkWeaponId, WeaponIds.Android)
            ? ResolveAmount(context, WeaponIds.Android, WeaponMasteryEffectType.PerkTakenXpBonus, null, row => row.xpAmount)
            : 0;

    public static bool AreRuntimesAdjacent(WeaponRuntime? a, WeaponRuntime? b) => ArePlacementsAdjacent(a?.Placement, b?.Placement);

    /// <summary>Whether two placements share an edge.</summary>
    internal static bool ArePlacementsAdjacent(BackpackPlacementData? a, BackpackPlacementData? b)
    {
        // A placement without an item, shape or cells touches nothing, so null runtimes end up
        // here as not adjacent.
        if (a?.item?.shape?.occupiedCells is not { } cells || b?.item?.shape?.occupiedCells is not { } otherCells) return false;
        // Cells are offsets from their placement's origin, so the step between the two origins
        // puts both sets into the same coordinates.
        var between = b.origin - a.origin;
        for (var i = 0; i < cells.Count; i++)
        {
            for (var j = 0; j < otherCells.Count; j++)
            {
                // The step from a cell of a to a cell of b. With origins (2,1) and (4,1) and cells
                // (1,0) and (0,0), it is (2,0) + (0,0) - (1,0) = (1,0).
                var way = between + otherCells[j] - cells[i];
                // A sum of one means the cells share an edge. A diagonal step such as (1,1) gives
                // two and the same cell gives zero, so neither counts.
                if (Math.Abs(way.x) + Math.Abs(way.y) == 1) return true;
            }
        }

        return false;
    }

    /// <summary>The best amount among the weapon's unlocked rows of that type and, if it names one, that id.</summary>
    internal static int ResolveAmount(
        WeaponMasteryRunContext? context, string weaponId, WeaponMasteryEffectType effectType, string? effectId,
        Func<WeaponMasteryEffectRow, int> amountOf)
    {
        // Zero is both the result when no row fits and the lower bound, so negative amounts never
        // get through.
        var amount = 0;
        var rows = context?.Snapshot.GetUnlockedEffectsForWeapon(weaponId);
        for (var i = 0; i < rows?.Count; i++)
        {
            // The type is checked even when an id is given, because rows of different types can
            // share an id.
            if (rows[i].effectType == effectType && (effectId is null || Ids.Same(rows[i].effectId, effectId)))
                amount = Math.Max(amount, amountOf(rows[i]));
        }

        return amount;
    }

    /// <summary>
    /// Counts list entries and not kinds, so each copy of the weapon adds one. The flag decides
    /// whether temporary battle weapons count too.
    /// </summary>
    private static int CountWeapons(IReadOnlyList<WeaponRuntime>? runtimes, string weaponId, bool includeTemporary)
    {
        var count = 0;
        for (var i = 0; i < runtimes?.Count; i++)
        {
            if (Ids.Same(runtimes[i].WeaponId, weaponId) && (includeTemporary || !runtimes[i].IsTemporaryBattleWeapon)) count++;
        }

        return count;
    }
}
