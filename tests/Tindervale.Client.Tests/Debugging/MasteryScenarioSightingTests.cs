/*
 * Runs the mastery scenarios in a headless battle, on one layout for each distinct path, and steps
 * frame by frame until the scenario's proof holds. One game serves the whole run: for each pair of
 * layout and scenario the level restarts, a new Sighting begins to listen, and the debug command
 * sets up the board and the battle. The proofs read that Sighting alone, which gathers hits, log
 * entries and the changes of the last frame. What goes wrong in a scenario is collected as text
 * and asserted at the end, so one run names all the failing pairs.
 */
using System.Text.RegularExpressions;
using Tindervale.Client.Debugging.Commands;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Debugging.Scenarios;
using Tindervale.Gameplay.Progression.Mastery;
using Xunit;

namespace Tindervale.Client.Tests.Debugging;

/// <summary>Plays every scenario on every layout, until its mastery has been seen at work.</summary>
public sealed class MasteryScenarioSightingTests
{
    /// <summary>
    /// Counts from zero, as the database and the restart do; Player.AtLevel gets the same level as
    /// 4 + 1 = 5.
    /// </summary>
    private const int LevelIndex = 4;
    /// <summary>
    /// 5400 steps for one scenario. Play gives up when this count is reached, so the proof has to
    /// hold after step 5399 at the latest.
    /// </summary>
    private const int LongestFrames = 90 * 60;

    /// <summary>What proves each mastery, by the scenario's weapon and level.</summary>
    private static readonly Dictionary<string, Func<Sighting, bool>> s_proofs = new()
    {
        ["Iceman 05"] = static s => s.Hits.Any(static hit => hit.Bonuses.damagePercent > 0f),
        ["Iceman 10"] = static s => s.Enemies.All(enemy => enemy.SlowCharges >= s.Mastery.chargeAmount),
        ["Iceman 15"] = static s => s.Hits.Any(static hit => hit.IsAboveOwnDamage),
        ["TheBoy 05"] = static s => s.HitsOf("TheBoy").Any(static hit => hit.Bonuses.uniqueWeaponDamagePercent > 0f),
        ["TheBoy 10"] = static s => s.Hits is [.., { WeaponId: "TheBoy" } hit] && hit.Target.PoisonCharges >= hit.Poison + s.Mastery.chargeAmount,
        ["TheBoy 15"] = static s => s.Logged("discount=3 stored="),
        ["TheBoy 20"] = static s => s.Weapons[0].MasteryBonuses.attackSpeedPercent > 0f,
        ["GreenSnake 05"] = static s => s.Logged("found=true, seed="),
        ["GreenSnake 10"] = static s => s.Hits.Any(static hit => hit.Type.Contains("MasteryCriticalArea")),
        ["GreenSnake 15"] = static s =>
            s.Hits is [.., { Type: "Hit", Poison: 0, IsFresh: true } hit] && hit.Target.PoisonCharges > s.Mastery.chargeAmount,
        ["Electrician 05"] = static s => s.Hits.Any(static hit => hit.Bonuses.attackSpeedPercent > 0f),
        ["Electrician 10"] = static s => s.Enemies.Any(static enemy => enemy.IsStunned),
        ["Electrician 15"] = static s => s.Hits.CountBy(static hit => (hit.Source, hit.Frame))
            .Any(static chain => chain.Value > chain.Key.Source!.EffectiveStats.chainTargetCount),
        ["Sniper 05"] = static s => s.Hits.Count >= 3 && s.Hits.All(static hit => hit.IsCritical),
        ["Sniper 10"] = static s => s.Hits.Any(static hit => hit.IsAboveOwnDamage),
        ["Sniper 15"] = static s => s.HitsOf("Sniper").Any(static hit => hit.Bonuses.adjacentFactionAttackSpeedPercent > 0f),
        ["Android 05"] = static s => s.Hits.Any(static hit => hit.Bonuses.damagePercent > 0f),
        ["Android 10"] = static s => s.HitsOf("Android").Any(static hit => hit.Bonuses.critDamagePercent > 0f),
        ["Android 15"] = static s => WeaponMasteryEconomyRewards.ResolvePerkTakenXpBonus(s.Context, "Android") > 0,
        ["Engineer 05"] = static s => s.HitsOf("ElectricCoil").Any(static hit => hit.Bonuses.attackSpeedPercent > 0f),
        ["Engineer 10"] = static s => s.HitsOf("ElectricCoil").Any(static hit => hit.Bonuses.weaponCountDamageBonusPercent > 0f),
        ["Engineer 15"] = static s => s.Weapons.Count(static weapon => weapon is { IsTemporaryBattleWeapon: true, CanAttack: true }) > 20,
        ["DamageFlag 05"] = static s => s.HitsOf("Marine").Any(hit => hit.Source!.AuraBonuses.bonusDamage > s.Banner + 1f),
        ["DamageFlag 10"] = static s => s.HitsOf("Marine").Any(static hit => hit.Bonuses.damagePercent > 0f),
        ["DamageFlag 15"] = static s => s.Hits.Any(static hit => hit.Bonuses.damageFlagAuraCritDamagePercent > 0f),
        ["SpeedFlag 05"] = static s => s.HitsOf("Marine").Any(hit => hit.Speed > s.Banner),
        ["SpeedFlag 10"] = static s => s.Enemies.Any(static enemy => enemy.ElectrifiedCharges > 0),
        ["SpeedFlag 15"] = static s => s.HitsOf("Marine").Any(hit => hit.Speed >= 2f * s.Banner),
        ["Tomahawk 05"] = static s => s.Weapons[0].ActiveAbility.State is { IsCasting: true, CooldownRemaining: 0f },
        ["Tomahawk 10"] = static s => s.HitsOf("Tomahawk").Any(static hit => hit.Bonuses.attackSpeedPercent > 0f),
        ["Tomahawk 15"] = static s => s.SlowGain >= s.Mastery.chargeAmount,
        ["Firefighter 05"] = static s => s.Hits.Any(static hit => hit.Target.PathDistance < hit.PathDistance),
        ["Firefighter 10"] = static s => s.Hits.Any(static hit => hit.Damage > 3 * hit.OwnDamage),
        ["Firefighter 15"] = static s =>
            s.Hits is [.., { WeaponId: "Firefighter" } hit] && hit.Target.CorrosionCharges >= hit.Corrosion + s.Mastery.chargeAmount,
        ["Molotov 05"] = static s => s.Hits.Any(static hit => hit.Type.Contains("MasteryMineExpireGrenade")),
        ["Molotov 10"] = static s => s.ExpiredMines == 0
            && s.Weapons[0].MasteryCounters.TryGetCounter("molotov-05", out var charges) && charges.Value > 0,
        ["Molotov 15"] = static s => s.Hits.Any(static hit => hit.Target.PathDistance < hit.PathDistance),
        ["Shaman 05"] = static s => s.Hits is [.., { WeaponId: "Marine", IsFresh: true } hit] && hit.Target.PoisonCharges > hit.Poison,
        ["Shaman 10"] = static s => s.Hits is [.., { WeaponId: "Marine", IsFresh: true } hit] && hit.Target.PoisonCharges > hit.Poison,
        ["Shaman 15"] = static s => s.Logged($"masteryWaveXp={2 * s.Mastery.xpAmount}"),
        ["Chemist 05"] = static s => s.Logged("found=true, seed="),
        ["Chemist 10"] = static s => s.Hits is [.., { WeaponId: "Marine", IsFresh: true } hit] && hit.Target.CorrosionCharges > hit.Corrosion,
        ["Chemist 15"] = static s => s.CooldownDrop >= s.Mastery.cooldownDeltaSeconds,
        ["Shotgun 05"] = static s => s.Weapons[0].EffectiveStats.multiShotProjectileCount == s.Mastery.requiredCount
            && s.Hits.DistinctBy(static hit => hit.Target).Count() == s.Mastery.requiredCount,
        ["Shotgun 10"] = static s => s.Enemies.Any(static enemy => enemy.IsStunned),
        ["Shotgun 15"] = static s => s.Hits.Any(static hit => hit.Bonuses.attackSpeedPercent > 0f && hit.Damage > 1),
        ["MrBlizzard 05"] = static s => s.FieldHits.Any(static hit => hit.Bonuses.fieldGeometryDamagePercent > 0f),
        ["MrBlizzard 10"] = static s => s.FieldHits.Any(static hit => hit.Bonuses.adjacentFactionFieldDamagePercent > 0f),
        ["MrBlizzard 15"] = static s => s.Hits.Any(static hit => hit.Type.Contains("Explosion")),
        ["Marine 05"] = static s => s.Weapons[0].MasteryBonuses.reloadAmmoBonus == s.Mastery.chargeCap,
        ["Marine 10"] = static s => s.Hits.Any(static hit => hit.Bonuses.damagePercent > 0f),
        ["Marine 15"] = static s => s.Weapons.Any(static weapon => weapon.MasteryBonuses.marineAdjacentWhileFiringAttackSpeedPercent > 0f),
    };

    [Fact]
    public void Every_scenario_shows_its_mastery_on_every_layout()
    {
        // All in one game: starting one for each would take long.
        using var player = Player.AtLevel(LevelIndex + 1);
        player.EnterBattle();
        // The level object is changed in place below, and the restart then builds the field from
        // the layout named in it.
        var level = player.Game.Resolve<LevelDatabaseSO>().Levels[LevelIndex];
        var faults = new List<string>();
        // A new scenario changes this count and needs an entry in s_proofs under its StartName,
        // because the indexer throws for a key it does not have.
        Assert.Equal(52, MasteryScenarios.All.Count);
        // The joined cells of the path serve as the key, so of several layouts with the same path
        // the first is played and the rest are left out.
        foreach (var layout in player.Game.Resolve<LayoutDatabaseSO>().Layouts.DistinctBy(static layout => string.Concat(layout.path)))
        {
            // Has to be set before the restart, which is what puts the layout into use.
            level.fieldLayoutId = layout.fieldLayoutId;
            foreach (var scenario in MasteryScenarios.All)
            {
                // Comes before each scenario, so that none begins in the battle that the last one
                // left behind.
                player.Loop.RestartAtLevelIndex(LevelIndex);
                player.Game.Step(2);
                // Without this check a restart that kept the former field would let the scenarios
                // pass on one layout under the names of several.
                Assert.Equal(layout.fieldLayoutId, player.Host.CurrentLayout!.fieldLayoutId);
                // AddRange enumerates Play, and with that plays the scenario to its end before the
                // next restart.
                faults.AddRange(Play(player, scenario).Select(fault => $"{scenario.Label} on {layout.fieldLayoutId}: {fault}"));
            }
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// As an iterator it does nothing until it is enumerated. A wrong number of weapons is reported
    /// without ending the run, so a proof that is not seen and bad log entries can follow as
    /// further faults of the same scenario.
    /// </summary>
    private static IEnumerable<string> Play(Player player, MasteryScenario scenario)
    {
        // Made before the command runs, since some scenarios write their proof to the log, or
        // cause hits, while they are being started.
        var sighting = new Sighting(player, scenario);
        player.Game.Resolve<BattleDebugCommands>().RunWeaponMasteryScenario(scenario, startBattle: true);
        if (player.Backpack.Placements.Count != scenario.Weapons.Length) yield return "another board";

        var frames = 0;
        // The proof is asked before the first step as well, so a scenario that shows its effect at
        // the start costs no frame. Asking again after each single step lets the proofs with
        // IsFresh catch a hit in its own frame.
        for (; frames < LongestFrames && !s_proofs[scenario.StartName](sighting); frames++) sighting.Step();
        if (frames == LongestFrames) yield return $"not seen in {sighting.Hits.Count} hits";
        foreach (var entry in sighting.Log)
        {
            // A warning or worse is a fault unless it says "setup-only". At any level, a word in
            // braces such as "{damage}" is one too: it looks like a placeholder that was not
            // filled in.
            if ((entry.Level >= LogLevel.Warning && !entry.Text.Contains("setup-only")) || Regex.IsMatch(entry.Text, @"\{\w+\}"))
                yield return entry.Text;
        }
    }

    /// <summary>A hit, with what was true of its weapon and its target at that moment.</summary>
    private sealed class Hit(DamageAppliedData data, WeaponRuntime? source)
    {
        /// <summary>
        /// Remains the live weapon, whose stats go on changing, while numbers such as OwnDamage and
        /// Speed are copied at the hit. Null if the roster does not know the weapon.
        /// </summary>
        public WeaponRuntime? Source { get; } = source;

        public string? WeaponId => Source?.WeaponId;

        /// <summary>
        /// Remains the live enemy, so that proofs can compare its present state with the numbers
        /// copied below. A PathDistance of 4 now against 5 at the hit shows that the enemy was
        /// thrown back.
        /// </summary>
        public EnemyRuntime Target { get; } = data.Request.Target!;

        public string Type { get; } = data.Request.DebugContext.DamageType ?? "";

        /// <summary>
        /// An unset flag counts as not critical.
        /// </summary>
        public bool IsCritical { get; } = data.Request.DebugContext.IsCritical == true;

        public int Frame { get; } = Time.Frame;

        /// <summary>
        /// Worked out anew at each reading: true while the frame counter still stands where it
        /// stood at the hit. Proofs about added charges ask for it, because in later frames other
        /// causes may have changed the target.
        /// </summary>
        public bool IsFresh => Frame == Time.Frame;

        /// <summary>Without what a critical hit adds.</summary>
        public int Damage { get; } = data.Request.DebugContext.NonCriticalBaseDamage ?? data.Request.BaseDamage;

        /// <summary>
        /// For a weapon with an effective damage of 3, the proof of Firefighter 10 needs a hit of
        /// at least 10, as it asks for more than 3 * 3.
        /// </summary>
        public int OwnDamage { get; } = source?.EffectiveStats.damage ?? 0;

        /// <summary>
        /// The check for a source is needed because OwnDamage is 0 without one, and any hit that
        /// does damage would then count.
        /// </summary>
        public bool IsAboveOwnDamage => Source is not null && Damage > OwnDamage;

        public MasteryBonuses Bonuses { get; } = source?.MasteryBonuses ?? default;

        /// <summary>
        /// Attack speed from auras and from masteries together, to be compared with Banner. If the
        /// banner gives 20, SpeedFlag 05 needs more than 20 here and SpeedFlag 15 at least 40.
        /// </summary>
        public float Speed { get; } = source is null ? 0f : source.AuraBonuses.bonusAttackSpeedPercent + source.MasteryBonuses.attackSpeedPercent;

        public float PathDistance { get; } = data.Request.Target!.PathDistance;

        /// <summary>
        /// The charges at the moment of the event. With 3 here and a chargeAmount of 2, TheBoy 10
        /// is proved once the target has 5.
        /// </summary>
        public int Poison { get; } = data.Request.Target!.PoisonCharges;

        public int Corrosion { get; } = data.Request.Target!.CorrosionCharges;
    }

    /// <summary>What has happened since a scenario began.</summary>
    private sealed class Sighting
    {
        private readonly Player _player;
        private readonly WeaponRuntimeService _roster;
        private readonly BattleController _battle;
        /// <summary>
        /// The number of entries logged before this scenario. Log skips them, so a text from an
        /// earlier scenario can't prove this one.
        /// </summary>
        private readonly int _logStart;

        /// <summary>
        /// Takes the roster and the battle that the host has at this moment, and so belongs after
        /// the restart.
        /// </summary>
        public Sighting(Player player, MasteryScenario scenario)
        {
            (_player, _roster, _battle, _logStart) = (player, player.Host.WeaponRuntimeService!, player.Battle, player.Game.Log.Count);
            Mastery = scenario.FindMastery(player.Game.Resolve<WeaponMasteryDatabaseSO>());
            player.Host.SpawnedWorldEffectService!.OnEffectExpiredByLifetime += _ => ExpiredMines++;
            // The weapon is looked up as the event arrives, so that Hit copies its stats and
            // bonuses while they are those of the hit.
            _battle.OnDamageApplied += data =>
                Hits.Add(new Hit(data, _roster.TryGetRuntime(data.Request.DebugContext.SourceWeaponRuntimeId, out var source) ? source : null));
        }

        /// <summary>
        /// The row of the tested mastery. Proofs take their thresholds from it where they can, so
        /// that a changed balance value needs no change here.
        /// </summary>
        public WeaponMasteryEffectRow Mastery { get; }

        public WeaponMasteryRunContext? Context => _roster.WeaponMasteryRunContext;

        public int ExpiredMines { get; private set; }

        public List<Hit> Hits { get; } = [];

        /// <summary>By how much the first weapon's ability cooldown fell in the last frame.</summary>
        public float CooldownDrop { get; private set; }

        /// <summary>The slow charges that the enemies gained in the last frame.</summary>
        public int SlowGain { get; private set; }

        /// <summary>
        /// Proofs read the tested weapon as Weapons[0], so they depend on the scenario placing it
        /// first.
        /// </summary>
        public IReadOnlyList<WeaponRuntime> Weapons => _roster.Runtimes;

        public IReadOnlyList<EnemyRuntime> Enemies => _battle.RunState.AliveEnemies;

        public IEnumerable<LogEntry> Log => _player.Game.Log.Skip(_logStart);

        public IEnumerable<Hit> FieldHits => HitsOf(Mastery.weaponId).Where(static hit => hit.Type.Contains("Field"));

        /// <summary>What the scenario's banner gives without any mastery.</summary>
        public float Banner => Weapons.First(weapon => weapon.WeaponId == Mastery.weaponId).BaseStats.supportEffectValue;

        public IEnumerable<Hit> HitsOf(string? weaponId) => Hits.Where(hit => hit.WeaponId == weaponId);

        public bool Logged(string text) => Log.Any(entry => entry.Text.Contains(text));

        /// <summary>
        /// Compares the state before and after one frame, so both values hold for that frame alone.
        /// SlowGain is a net sum over the living: if 4 charges are added while an enemy with 3
        /// dies, it is 1. CooldownDrop is 3 when a cooldown goes from 8 to 5 seconds, and negative
        /// when a new cooldown begins.
        /// </summary>
        public void Step()
        {
            var cooldown = Weapons[0].ActiveAbility.State.CooldownRemaining;
            var slow = Enemies.Sum(static enemy => enemy.SlowCharges);
            _player.Game.Step(1);
            SlowGain = Enemies.Sum(static enemy => enemy.SlowCharges) - slow;
            CooldownDrop = cooldown - Weapons[0].ActiveAbility.State.CooldownRemaining;
        }
    }
}
