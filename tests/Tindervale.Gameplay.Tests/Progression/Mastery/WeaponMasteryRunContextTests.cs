/*
 * Checks how a run freezes weapon mastery levels and the effects they unlock. The tests write
 * levels into a shared Levels dictionary, which WeaponMasteryRunContext reads through
 * WeaponMasteryLevelSource. BeginRun turns the current levels into a snapshot, and later changes
 * reach the game only through the next BeginRun. Other tests cover the limits on values from run
 * providers and the debug information for single weapons.
 */
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Mastery;
using Xunit;

namespace Tindervale.Gameplay.Tests.Progression.Mastery;

public sealed class WeaponMasteryRunContextTests
{
    /// <summary>
    /// The context reads this same object, so a test can change levels after the context is built.
    /// xUnit creates the class anew for each test case, so nothing carries over.
    /// </summary>
    private readonly Levels _levels = new();

    [Theory]
    [InlineData(4, "")]
    [InlineData(5, "marine-05")]
    [InlineData(15, "marine-05,marine-10,marine-15")]
    [InlineData(20, "marine-05,marine-10,marine-15,global-20")]
    public void Levels_unlock_rows(int level, string expected)
    {
        _levels["Marine"] = level;
        var context = CreateContext();
        context.BeginRun();
        // Of the eight rows four can unlock; unlock level 0, a blank id, enabled off and the type
        // Unknown each keep a row out even at level 20. The spaces around the weapon id are
        // ignored.
        Assert.Equal(expected, WeaponMasteryRunContext.BuildActiveEffectIds(context.Snapshot.GetUnlockedEffectsForWeapon(" Marine ")));
        Assert.Equal(level >= 10, context.Snapshot.IsEffectUnlocked("Marine", " marine-10 "));
        // Case still matters here: "marine" is an unknown weapon and has level 0.
        Assert.Equal((level, 0), (context.Snapshot.GetMasteryLevel("Marine"), context.Snapshot.GetMasteryLevel("marine")));
    }

    [Fact]
    public void What_is_bought_during_a_run_counts_from_the_next_on()
    {
        _levels["Marine"] = 5;
        var context = CreateContext();
        // Before the first BeginRun the snapshot is there but empty, even though Marine already
        // has level 5.
        Assert.Equal(0, context.Snapshot.UnlockedEffectCount);
        var snapshot = context.BeginRun();
        _levels["Marine"] = 20;
        Assert.Same(snapshot, context.Snapshot);
        Assert.Equal(1, snapshot.UnlockedEffectCount);
        // Only this second BeginRun reads level 20, which unlocks all four valid rows instead of
        // one.
        Assert.Equal(4, context.BeginRun().UnlockedEffectCount);
        context.ClearRun();
        Assert.Empty(context.Snapshot.LevelsByWeaponId);
    }

    [Fact]
    public void Without_a_database_there_are_levels_only()
    {
        _levels["Marine"] = 20;
        var context = new WeaponMasteryRunContext(null, Weapons(" Marine", "Marine", " "), new WeaponMasteryLevelSource(_levels));
        var snapshot = context.BeginRun();
        Assert.False(context.HasDatabase);
        // " Marine" and "Marine" become one entry after trimming, and the blank id is dropped.
        Assert.Equal([new("Marine", 20)], snapshot.LevelsByWeaponId);
        Assert.Equal(0, snapshot.UnlockedEffectCount);
    }

    [Fact]
    public void Values_of_the_run_stay_within_reason()
    {
        var context = CreateContext();
        // A currency of -1 means that no provider is set. It cannot be mistaken for a real amount,
        // because a provider's negative value comes out as 0.
        Assert.Equal((0, 100f, -1), (context.TreeCount, context.BaseHpPercent, context.GetCurrentCurrency()));
        context.SetTreeCountProvider(() => -2);
        context.SetBaseHpPercentProvider(() => 130f);
        context.SetCurrentCurrencyProvider(() => -3);
        Assert.Equal((0, 100f, 0), (context.TreeCount, context.BaseHpPercent, context.GetCurrentCurrency()));
        context.SetBaseHpPercentProvider(() => -5f);
        Assert.Equal(0f, context.BaseHpPercent);
    }

    [Fact]
    public void Developers_see_each_weapons_mastery()
    {
        var kills = new WeaponMasteryEffectRow
        {
            weaponId = "Marine", effectId = "kills", effectType = WeaponMasteryEffectType.KillChargeReloadAmmo,
        };
        var mastery = new TestMastery("Marine TheBoy", kills);
        mastery.SetCounter(0, "kills", 3);
        var info = mastery.Context.GetDebugInfos([mastery[0], null, mastery[1]])[0];
        // Three counted kills give a reload bonus of 3. The null in the list does not stop the
        // others from being described.
        Assert.Equal(("w0", "Marine", 20, 3), (info.RuntimeId, info.WeaponId, info.MasteryLevel, info.Bonuses.reloadAmmoBonus));
        Assert.Equal((1, "kills", "kills=3"), (info.UnlockedEffectCount, info.ActiveEffectIds, info.CounterSummary));
        Assert.Equal("", mastery.Context.GetDebugInfo(null).WeaponId);
    }

    private static WeaponDefinitionData[] Weapons(params string[] ids) => [.. ids.Select(id => new WeaponDefinitionData { weaponId = id })];

    private WeaponMasteryRunContext CreateContext()
    {
        var database = new WeaponMasteryDatabaseSO();
        database.ReplaceEffects(
        [
            Row("marine-05", 5), Row("marine-10", 10), Row("marine-15", 15), Row("global-20", 20),
            Row("never", 0), Row(" ", 5), Row("off", 5) with { enabled = false },
            Row("unknown", 5) with { effectType = WeaponMasteryEffectType.Unknown },
        ]);
        return new WeaponMasteryRunContext(database, Weapons("Marine", "TheBoy"), new WeaponMasteryLevelSource(_levels));

        static WeaponMasteryEffectRow Row(string id, int level) => new()
        {
            weaponId = "Marine", effectId = id, unlockLevel = level, enabled = true, effectType = WeaponMasteryEffectType.AllStatsBonus,
        };
    }

    private sealed class Levels : Dictionary<string, int>, IWeaponUpgradeLevelProvider
    {
        /// <summary>
        /// Unknown and null ids give level 0 instead of throwing, and the dictionary compares ids
        /// by exact case.
        /// </summary>
        public int GetWeaponLevel(string? weaponId) => this.GetValueOrDefault(weaponId ?? "");
    }
}
