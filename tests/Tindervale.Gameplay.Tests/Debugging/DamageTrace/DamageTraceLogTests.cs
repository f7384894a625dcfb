/*
 * Checks the damage trace, which keeps a limited number of events but goes on counting, and the
 * order in which backpack places are tried from the centre. Hit feeds the trace the way its
 * callers must: TryCount first, then Keep only if there is room.
 */
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Debugging;
using Tindervale.Gameplay.Debugging.DamageTrace;
using Xunit;

namespace Tindervale.Gameplay.Tests.Debugging.DamageTrace;

public sealed class DamageTraceLogTests
{
    private readonly DamageTraceLog _log = new();

    [Fact]
    public void A_hit_is_one_line()
    {
        Hit(new DamageDebugContext("Sniper", 2, "abc", "Hit", IsCritical: true, NonCriticalBaseDamage: 40));
        Assert.Equal(
            "Battle Damage Trace: label=none, recording=false, events=1, worldEffects=0, totalEvents=1, dropped=0, base=80, resolved=100, "
            + "applied=70, overkill=30, kills=1, crits=1/1\n"
            + "#1 frame=0 t=0 source=Sniper-T2(abc) type=Hit target=unknown(?) hp=70->0/0 damage=80->100 applied=70 overkill=30"
            + " mult[electrified=1.25,defense=1,effectiveDefense=0%] crit=true(nonCritBase=40)"
            + " targetState[path=0,gridDistance=-1,def=0%,poison=0,slow=0/0%,electrified=0,corrosion=0,stunned=false]"
            + " sourceStats[dmg=0,atkInterval=0,crit=0%,critDmg=0%] mastery[none] KILL\n",
            System.Text.RegularExpressions.Regex.Replace(_log.BuildText("", false), @"frame=\d+ t=[\d.]+", "frame=0 t=0"));
    }

    [Fact]
    public void A_full_trace_still_counts()
    {
        // The loop runs once more than the limit, 1025 times. The last event is dropped but still
        // counted, so the base damage is 1025 * 80 = 82000.
        for (var i = 0; i <= DamageTraceLog.MaxEventCount; i++) Hit(default);
        Assert.Equal((1024, 1), (_log.EventCount, _log.DroppedEventCount));
        Assert.Contains("totalEvents=1025, dropped=1, base=82000", _log.BuildText("manual", true));
        _log.Clear();
        Assert.EndsWith("crits=0/0\nNo damage events recorded.", _log.BuildText("manual", true));
    }

    /// <summary>
    /// In a 5 by 7 grid a single cell starts at (2,3), then tries its four neighbours, then the
    /// diagonals. The pairs are origins, so a 2 by 2 item starts at (1,2), from where it covers the
    /// middle cell.
    /// </summary>
    [Theory]
    [InlineData(1, "(2,3) (2,4) (1,3) (3,3) (2,2) (1,4) (3,4) (1,2) (3,2)")]
    [InlineData(2, "(1,2) (1,3) (0,2) (2,2) (1,1)")]
    public void Places_are_tried_from_the_middle_on(int size, string expected)
    {
        var item = new BackpackItemData();
        // Fills a square row by row; for size 2, i = 3 gives (1,1).
        for (var i = 0; i < size * size; i++) item.shape.occupiedCells.Add(new GridCoord(i % size, i / size));
        Assert.StartsWith(expected, string.Join(' ', CenterPlacement.BuildCenterFirstOrigins(new GridSize(5, 7), item)));
    }

    private void Hit(DamageDebugContext context)
    {
        var hit = new DamageAppliedData(
            new DamageRequest(null, 80, true, true, DebugContext: context), new ResolvedDamage(80, 100, 1.25f, 1f, 0f), 70, 70, true);
        if (_log.TryCount(hit)) _log.Keep(new DamageTraceEvent(hit, null, -1f, "none"));
    }
}
