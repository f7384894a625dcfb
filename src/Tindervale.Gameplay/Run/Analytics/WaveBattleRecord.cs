/*
 * Collects a wave's combat figures from a battle's events and hands them out as sums and copied
 * per-weapon entries. Follow subscribes to four events, whose handlers add hits and raise the
 * furthest enemy progress until StopFollowing unsubscribes. A hit goes into Total and then into
 * either its weapon's entry or Unattributed. CaptureEnd reads the battle being followed, so it
 * must run before Clear, which drops both the battle and the figures. Ability casts need no battle
 * and may be counted before Follow, which keeps the counters as they are.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;

namespace Tindervale.Gameplay.Run.Analytics;

/// <summary>
/// Follows the battle of one wave: what each weapon did, and how near the enemies came. PERF: it receives every hit, so it
/// only adds to counters.
/// </summary>
internal sealed class WaveBattleRecord
{
    private const string UnattributedWeaponId = "unattributed";
    private const int UsualWeaponCount = 32;

    /// <summary>
    /// Ids are compared ordinally, so two that differ only in case get separate entries.
    /// </summary>
    private readonly Dictionary<string, WeaponDamageEntry> _entryByWeaponId = new(UsualWeaponCount, StringComparer.Ordinal);

    private BattleController? _battle;

    /// <summary>All hits together.</summary>
    public WeaponDamageEntry Total { get; private set; } = new();

    /// <summary>Hits that name no weapon.</summary>
    public WeaponDamageEntry Unattributed { get; private set; } = CreateUnattributed();

    /// <summary>How far along the road the foremost enemy was; 100 is the base.</summary>
    public float MaxEnemyProgressPercent { get; private set; }

    /// <summary>What was left of the strongest boss when the wave was lost.</summary>
    public float BossHpPercentOnFail { get; private set; }

    public void Follow(BattleController? battle)
    {
        // Unsubscribing first keeps a second call for the same battle from counting its hits
        // twice; passing null just ends the following.
        StopFollowing();
        _battle = battle;
        if (battle is null) return;
        battle.OnDamageResolved += HandleDamageResolved;
        battle.OnEnemyDied += HandleEnemyDied;
        battle.OnEnemyReachedBase += HandleEnemyReachedBase;
        battle.OnBaseHpChanged += HandleBaseHpChanged;
    }

    public void Clear()
    {
        StopFollowing();
        _entryByWeaponId.Clear();
        // New objects replace the old ones here instead of being zeroed, so a reference taken
        // earlier keeps its figures.
        Total = new WeaponDamageEntry();
        Unattributed = CreateUnattributed();
        MaxEnemyProgressPercent = 0f;
        BossHpPercentOnFail = 0f;
    }

    /// <summary>
    /// Recounts from zero, so a later call replaces the earlier counts while damage and casts stay.
    /// Copies of tier 2 and 3 of one weapon give weapon_count 2, tier_sum 5 and max_tier 3. A
    /// weapon no longer in the list keeps its entry with count 0, and a null list leaves 0
    /// everywhere.
    /// </summary>
    public void CountWeapons(IReadOnlyList<WeaponRuntime>? weapons)
    {
        foreach (var entry in _entryByWeaponId.Values) entry.weapon_count = entry.tier_sum = entry.max_tier = 0;
        foreach (var weapon in weapons ?? [])
        {
            if (weapon.IsTemporaryBattleWeapon || string.IsNullOrWhiteSpace(weapon.WeaponId)) continue;
            var entry = EntryOf(weapon.WeaponId);
            var tier = Math.Max(0, weapon.Tier);
            entry.weapon_count++;
            entry.tier_sum += tier;
            entry.max_tier = Math.Max(entry.max_tier, tier);
        }
    }

    public void RegisterAbilityCast(string weaponId) => EntryOf(weaponId).ability_cast_count++;

    /// <summary>Takes in the enemies that still live when the wave ends.</summary>
    public void CaptureEnd(bool isFailed)
    {
        foreach (var enemy in _battle?.RunState.AliveEnemies ?? [])
        {
            RaiseProgress(enemy);
            // The maximum over the living bosses is kept: with 250 of 1000 HP and 100 of 1000 HP
            // left, the result is 25. The MaxHp check also prevents a division by zero.
            if (isFailed && enemy is { IsBoss: true, IsAlive: true, MaxHp: > 0 })
                BossHpPercentOnFail = MathF.Max(BossHpPercentOnFail, Numbers.Clamp01((float)enemy.CurrentHp / enemy.MaxHp) * 100f);
        }
    }

    /// <summary>Returns copies of the weapons' entries, sorted by weapon id; callers may keep them.</summary>
    public WeaponDamageEntry[] CopyEntries(bool withUnattributed)
    {
        var entries = _entryByWeaponId.Values.Select(entry => entry.Copy()).ToList();
        entries.Sort((a, b) => string.CompareOrdinal(a.weapon_id, b.weapon_id));
        // Added after the sort, so the unattributed entry comes last whatever the weapon ids are.
        if (withUnattributed && Unattributed.HasHits) entries.Add(Unattributed.Copy());
        return [.. entries];
    }

    private static WeaponDamageEntry CreateUnattributed() => new() { weapon_id = UnattributedWeaponId };

    /// <summary>
    /// The comparison is exact and case-sensitive; a blank type counts as a primary hit, and an
    /// unlisted one as secondary.
    /// </summary>
    private static bool IsSecondaryEffect(string? damageType) =>
        !string.IsNullOrWhiteSpace(damageType) && damageType is not ("Hit" or "AoE|Primary" or "Raw");

    private static void LogUnattributed(in DamageResolvedData hit)
    {
        var context = hit.Request.DebugContext;
        Log.Info(
            $"Unattributed weapon damage: applied={hit.AppliedDamage}, resolved={hit.ResolvedDamage.FinalDamage}"
            + $", base={hit.Request.BaseDamage}, ownerId={OrNone(hit.Request.OwnerId)}"
            + $", runtimeWeaponId={OrNone(context.SourceWeaponRuntimeId)}, damageType={OrNone(context.DamageType)}"
            + $", target={OrNone(hit.Request.Target?.UnitId)}");

        static string OrNone(string? text) => string.IsNullOrEmpty(text) ? "none" : text;
    }

    private void StopFollowing()
    {
        if (_battle is null) return;
        _battle.OnDamageResolved -= HandleDamageResolved;
        _battle.OnEnemyDied -= HandleEnemyDied;
        _battle.OnEnemyReachedBase -= HandleEnemyReachedBase;
        _battle.OnBaseHpChanged -= HandleBaseHpChanged;
        _battle = null;
    }

    /// <summary>
    /// Creates the entry on first use, so a weapon that only cast an ability or was only counted is
    /// listed too, with zero damage.
    /// </summary>
    private WeaponDamageEntry EntryOf(string weaponId)
    {
        if (_entryByWeaponId.TryGetValue(weaponId, out var entry)) return entry;
        return _entryByWeaponId[weaponId] = new WeaponDamageEntry { weapon_id = weaponId };
    }

    private void RaiseProgress(EnemyRuntime? enemy)
    {
        if (_battle is null || enemy is null) return;
        // Progress is clamped to 0..1 before scaling, so 0.42 becomes 42. Only a higher value is
        // kept, so an enemy that is pushed back or dies does not lower the result.
        var progress = Numbers.Clamp01(_battle.GetEnemyNormalizedPathProgress(enemy)) * 100f;
        MaxEnemyProgressPercent = MathF.Max(MaxEnemyProgressPercent, progress);
    }

    private void HandleDamageResolved(DamageResolvedData hit)
    {
        RaiseProgress(hit.Request.Target);
        var context = hit.Request.DebugContext;
        var isSecondaryEffect = IsSecondaryEffect(context.DamageType);
        Total.AddHit(hit, isSecondaryEffect);
        if (!string.IsNullOrWhiteSpace(context.SourceWeaponId))
        {
            EntryOf(context.SourceWeaponId).AddHit(hit, isSecondaryEffect);
            return;
        }

        Unattributed.AddHit(hit, isSecondaryEffect);
        // Zero-damage hits are counted but not logged, and checking Log.Enabled first avoids
        // building the long message for nothing.
        if (hit.AppliedDamage > 0 && Log.Enabled) LogUnattributed(hit);
    }

    private void HandleEnemyDied(EnemyRuntime enemy) => RaiseProgress(enemy);

    private void HandleEnemyReachedBase(EnemyRuntime enemy, float previousBaseHp, float baseHp) => MaxEnemyProgressPercent = 100f;

    private void HandleBaseHpChanged(float previousBaseHp, float baseHp)
    {
        // Only a loss of base HP proves that an enemy got through; a rise leaves the progress
        // alone.
        if (baseHp < previousBaseHp) MaxEnemyProgressPercent = 100f;
    }
}
