using Tindervale.Gameplay.Combat;

namespace Tindervale.Gameplay.Progression.Mastery;

/// <summary>
/// Works out anew what mastery gives every weapon on the board. Auras must be worked out before each time, since some rules
/// add to them.
/// </summary>
public sealed class MasteryDerivedStats(
    MasteryBoardQueries boardQueries,
    MasteryFieldGeometryQueries? fieldGeometryQueries,
    Func<int>? treeCountProvider,
    Func<float>? baseHpPercentProvider,
    Func<int>? currentCurrencyProvider = null)
{
    private readonly MasterySourceBonusResolver _sourceBonusResolver =
        new(boardQueries, fieldGeometryQueries, treeCountProvider, baseHpPercentProvider);
    private readonly MasteryTargetBonusResolver _targetBonusResolver = new(boardQueries, currentCurrencyProvider);

    public static void ClearBonuses(IReadOnlyList<WeaponRuntime>? runtimes)
    {
        for (var i = 0; i < runtimes?.Count; i++) runtimes[i].MasteryBonuses.Clear();
    }

    public void RebuildBonuses(IReadOnlyList<WeaponRuntime>? runtimes, WeaponMasterySnapshot? snapshot)
    {
        ClearBonuses(runtimes);
        if (runtimes is null || snapshot is null) return;
        boardQueries.Rebuild(runtimes);
        for (var i = 0; i < runtimes.Count; i++) runtimes[i].MasteryBonuses = BuildBonuses(runtimes[i], snapshot);
        _targetBonusResolver.ApplyTargetEffects(runtimes, snapshot);
    }

    /// <summary>What the weapon's own rows give it.</summary>
    public MasteryBonuses BuildBonuses(WeaponRuntime? runtime, WeaponMasterySnapshot? snapshot) =>
        _sourceBonusResolver.BuildBonuses(runtime, snapshot);
}
