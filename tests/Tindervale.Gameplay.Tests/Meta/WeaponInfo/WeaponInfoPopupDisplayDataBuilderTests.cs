/*
 * Checks how a request for a weapon becomes the texts of its info popup: stat values, differences
 * between tiers or levels, and the state of each mastery. The tests share one small database with
 * a single weapon, and each request switches on the part under test. Build is for requests that
 * must succeed, while failures call TryBuild directly and look for the reason in the recorded log.
 */
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.WeaponInfo;
using Tindervale.Gameplay.Progression.Mastery;
using Xunit;

namespace Tindervale.Gameplay.Tests.Meta.WeaponInfo;

public sealed class WeaponInfoPopupDisplayDataBuilderTests : IDisposable
{
    private readonly LogRecorder _log = new();

    /// <summary>
    /// The tests lean on the gaps in this data: CritChance is listed for the popup but has no
    /// display name, tiers 2 and 3 have the same damage, and only level 2 has a modifier.
    /// </summary>
    private readonly WeaponInfoPopupDisplayDataBuilder _builder = new(
        new WeaponDatabaseData
        {
            weapons =
            [
                new WeaponDefinitionData
                {
                    weaponId = "Cook", tiers = [Tier(1, 10), Tier(2, 20), Tier(3, 20)],
                    levels =
                    [
                        new WeaponLevelData { level = 2, modifiers = [new WeaponProgressionModifierData { path = "stats.damage", operation = WeaponProgressionOperation.Add, value = "5" }] },
                    ],
                },
            ],
        },
        new WeaponVisualCatalog
        {
            entries = [new WeaponVisualConfig { weaponId = "Cook", popupStatList = [WeaponStatType.Damage, WeaponStatType.CritChance] }],
        },
        new WeaponStatPresentationConfig { entries = [new WeaponStatPresentationEntry { statType = WeaponStatType.Damage, displayName = "DAMAGE" }] },
        new WeaponPopupStatValueResolver(),
        new WeaponMasteryDatabaseSO { effects = [Mastery("soup - 01", 1), Mastery("soup-03", 3), Mastery("__", 5)] });

    public void Dispose() => _log.Dispose();

    [Fact]
    public void Other_tiers_are_compared_with_the_one_shown()
    {
        var data = Build(new WeaponInfoPopupBuildRequest { WeaponId = "Cook", MergeTier = 2, ShowMergeTierDeltas = true });
        Assert.Equal("20", Assert.Single(data.Stats).Value);
        // A difference is the other tier less the one shown, so tier 1 gives 10 - 20 = -10. Equal
        // values, as in tier 3, give null rather than a zero.
        Assert.Equal([(1, "10", "-10"), (2, "20", null), (3, "20", null)], data.MergeLevelStats.Select(t => (t.Level, t.Stats[0].Value, t.Stats[0].NextLevelDeltaValue)));

        // The number without a name is left out.
        Assert.Contains(_log.Texts, line => line.Contains("stat type 'CritChance' is missing", StringComparison.Ordinal));
    }

    /// <summary>
    /// Level 1 shows 10 and announces the 5 that level 2 adds. At level 2 the 5 is already in the
    /// value and level 3 has no modifier, so nothing is announced. In the last row level 1 is the
    /// highest, so there is no next level to compare.
    /// </summary>
    [Theory]
    [InlineData(1, 3, "10", "+5")]
    [InlineData(2, 3, "15", null)]
    [InlineData(1, 1, "10", null)]
    public void The_next_level_shows_what_it_brings(int level, int maxLevel, string value, string? delta)
    {
        // The merge tier of -3 is raised to the first tier, whose damage is 10.
        var data = Build(new WeaponInfoPopupBuildRequest
        {
            WeaponId = "Cook", MergeTier = -3, WeaponLevel = level, MaxWeaponLevel = maxLevel, ApplyWeaponLevelModifiers = true, ShowUpgradeControls = true,
        });
        Assert.Equal((value, delta), (data.Stats[0].Value, data.Stats[0].NextLevelDeltaValue));
    }

    /// <summary>
    /// The masteries unlock at levels 1, 3 and 5. At level 3 the first two are reached and the
    /// third is open as the next in line; at level 0 only the first is open and those behind it are
    /// locked.
    /// </summary>
    [Theory]
    [InlineData(0, "open locked locked")]
    [InlineData(3, "learnt learnt open")]
    [InlineData(5, "learnt learnt learnt")]
    public void Masteries_open_one_after_another(int level, string states)
    {
        var data = Build(new WeaponInfoPopupBuildRequest { WeaponId = "Cook", WeaponLevel = level });
        // The keys join weapon and effect id in upper case, and each run of spaces, dashes or
        // underscores becomes one underscore. An id with nothing else in it, such as "__", ends as
        // UNKNOWN.
        Assert.Equal(["MASTERY_COOK_SOUP_01", "MASTERY_COOK_SOUP_03", "MASTERY_COOK_UNKNOWN"], data.MasteryItems.Select(item => item.Description));
        Assert.Equal(states, string.Join(' ', data.MasteryItems.Select(item => item.IsPurchased ? "learnt" : item.IsLocked ? "locked" : "open")));
    }

    /// <summary>
    /// A tier above the last one is refused, unlike one below the first, which is raised.
    /// </summary>
    [Theory]
    [InlineData(" ", 1, "weapon id is empty")]
    [InlineData("Nobody", 1, "weaponId 'Nobody' was not found")]
    [InlineData("Cook", 4, "merge tier 4 was not found for weaponId 'Cook'")]
    public void What_is_missing_is_named(string weaponId, int tier, string reason)
    {
        Assert.False(_builder.TryBuild(new WeaponInfoPopupBuildRequest { WeaponId = weaponId, MergeTier = tier }, out _));
        Assert.Contains(_log.Texts, line => line.Contains(reason, StringComparison.Ordinal));
    }

    private static WeaponTierData Tier(int tier, int damage) => new() { tier = tier, stats = new WeaponStatsData { damage = damage } };

    private static WeaponMasteryEffectRow Mastery(string effectId, int unlockLevel) => new() { weaponId = "Cook", effectId = effectId, unlockLevel = unlockLevel };

    private WeaponInfoPopupDisplayData Build(WeaponInfoPopupBuildRequest request)
    {
        Assert.True(_builder.TryBuild(request, out var data));
        return data;
    }
}
