/*
 * Turns the wave, round and enemy events of a bound battle into coins and experience. Bind stores
 * all dependencies in _run and Unbind clears it; without a bound run nothing is paid. Finished
 * waves and rounds are paid at once or, between BeginDeferringWaveCompletionRewards and
 * ReleaseDeferredWaveCompletionRewards, queued and paid later in the order they came. Coins go
 * through GrantCoins, which tries a flight before crediting the wallet directly, and experience
 * goes through TryResolveGrantableXp and GrantXp. SumDeferredRewards forecasts the queue without
 * paying it.
 */
using System.Numerics;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Mastery;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Services.Device;

namespace Tindervale.Client.Run.Rewards;

/// <summary>
/// Pays what a run gives while it lasts: coins and experience for its waves, coins for its rounds and for felled trees, and
/// the choice of a perk for each new level. What cannot fly to its counter is granted at once.
/// </summary>
public sealed partial class RunRewardsController
{
    /// <summary>
    /// Grows while the deferring flag is set; releasing or unbinding empties it.
    /// </summary>
    private readonly List<DeferredWaveCompletionReward> _deferredWaveCompletionRewards = [];

    /// <summary>
    /// One reference carries the whole binding, so a single null check proves that every dependency
    /// is there.
    /// </summary>
    private BoundRun? _run;
    private bool _isDeferringWaveCompletionRewards;

    /// <summary>Where the last enemy fell; coins come from there.</summary>
    private Vector3? _lastKilledEnemyWorldPoint;

    /// <summary>Raised with the coins that mines have earned in a wave.</summary>
    public event Action<int>? OnMineRewardGranted;

    /// <summary>
    /// Looked up anew on each use, so it follows the host's current service; null while no run is
    /// bound.
    /// </summary>
    private WeaponMasteryRunContext? Mastery => _run?.Host.WeaponRuntimeService?.WeaponMasteryRunContext;

    private IReadOnlyList<WeaponRuntime> Weapons => _run?.Host.WeaponRuntimeService?.Runtimes ?? [];

    /// <summary>Subscribes to a run. Handlers that must see a finished wave before it is paid have to subscribe earlier.</summary>
    public void Bind(
        GameplayRuntimeController runtimeController, BattleController battleController, RunEconomyService economyService,
        Func<BackpackService?> getBackpackService, GameplayRuntimeSettings runtimeSettings, BattleDebugSettings battleDebugSettings,
        WeaponDatabaseData weaponDatabase, PerkDatabaseData perkDatabase, RunRewardHooks hooks)
    {
        // Comes first so that binding again does not leave the handlers subscribed to the former
        // battle. It also precedes the argument checks, so a null argument leaves the controller
        // unbound.
        Unbind();
        ArgumentNullException.ThrowIfNull(runtimeController);
        ArgumentNullException.ThrowIfNull(battleController);
        ArgumentNullException.ThrowIfNull(economyService);
        ArgumentNullException.ThrowIfNull(getBackpackService);
        ArgumentNullException.ThrowIfNull(runtimeSettings);
        ArgumentNullException.ThrowIfNull(battleDebugSettings);
        ArgumentNullException.ThrowIfNull(weaponDatabase);
        ArgumentNullException.ThrowIfNull(perkDatabase);
        ArgumentNullException.ThrowIfNull(hooks);
        // The perk generator receives Mastery as a function and so reads the context when it needs
        // it, not as it was at binding.
        _run = new BoundRun(
            runtimeController, battleController, economyService, getBackpackService, runtimeSettings, battleDebugSettings, weaponDatabase,
            perkDatabase, hooks, new PerkChoiceGenerationService(getBackpackService, 0, () => Mastery, weaponDatabase));
        battleController.OnRoundCompleted += HandleRoundCompleted;
        battleController.OnWaveCompleted += HandleWaveCompleted;
        battleController.OnEnemyDied += HandleEnemyDied;
    }

    /// <summary>Unsubscribes from the run and discards deferred rewards.</summary>
    public void Unbind()
    {
        if (_run is { } run)
        {
            run.Battle.OnRoundCompleted -= HandleRoundCompleted;
            run.Battle.OnWaveCompleted -= HandleWaveCompleted;
            run.Battle.OnEnemyDied -= HandleEnemyDied;
        }

        _run = null;
        // Otherwise the first coins of the next run could fly from a place where an enemy of this
        // one fell.
        _lastKilledEnemyWorldPoint = null;
        _isDeferringWaveCompletionRewards = false;
        _deferredWaveCompletionRewards.Clear();
    }

    /// <summary>Defers the rewards of waves and rounds while something covers the screen.</summary>
    public void BeginDeferringWaveCompletionRewards() => _isDeferringWaveCompletionRewards = true;

    public void ReleaseDeferredWaveCompletionRewards()
    {
        // Lowered before paying, so a wave that finishes during the payments is paid directly and
        // not queued again.
        _isDeferringWaveCompletionRewards = false;
        // The loop works on a copy because paying calls hooks and event handlers, and a change to
        // the list during the loop would make the enumeration throw.
        DeferredWaveCompletionReward[] rewards = [.. _deferredWaveCompletionRewards];
        _deferredWaveCompletionRewards.Clear();
        foreach (var reward in rewards)
        {
            if (reward.IsRoundReward) GrantRoundReward();
            else GrantWaveRewards(reward);
        }
    }

    /// <summary>The coins and the experience that releasing the deferred rewards would pay.</summary>
    public (int Coins, int Xp) SumDeferredRewards()
    {
        var (coins, xp) = (0, 0);
        if (_run is not { } run) return (coins, xp);
        foreach (var reward in _deferredWaveCompletionRewards)
        {
            // Coins are worked out from the present backpack, masteries and talents, as they are
            // on release. A change in between changes the payment too, so the sum is a forecast
            // and not a fixed debt.
            coins += reward.IsRoundReward ? run.Economy.BossRoundReward : ResolveWaveCoins(run, reward).Total;
            if (reward.IsRoundReward) continue;
            // Both parts are clamped before they are added, because GrantWaveRewards checks them
            // separately. A wave reward of -2 with a bonus of 3 counts as 3, not 1.
            var earnedXp = Math.Max(0, reward.WaveXpReward) + Math.Max(0, WeaponMasteryEconomyRewards.ResolveWaveEndXpBonus(Mastery, Weapons));
            if (TryResolveGrantableXp(run, run.Battle.RunState, earnedXp, out var waveXp)) xp += waveXp;
        }

        return (coins, xp);
    }

    /// <summary>Pays for the trees felled at these points and returns the total coins.</summary>
    public int GrantLumberjackTreeChopMasteryReward(IReadOnlyList<Vector3>? sourceWorldPoints)
    {
        if (_run is not { } run || sourceWorldPoints is not { Count: > 0 }) return 0;
        // The price of a single tree, since each point gets its own flight with one projectile per
        // coin. At 2 coins and three points, three flights of two projectiles start and 6 is
        // returned.
        var coins = WeaponMasteryEconomyRewards.ResolveTreeRewardCoins(Mastery, GameConstants.WeaponIds.Lumberjack, 1);
        if (coins < 1) return 0;
        foreach (var source in sourceWorldPoints) GrantCoins(run, coins, source, projectileCount: coins);
        return coins * sourceWorldPoints.Count;
    }

    /// <summary>Pays for a number of felled trees without a flight and returns the total coins.</summary>
    public int GrantLumberjackTreeChopMasteryReward(int chopCount)
    {
        // Prices the whole count in one call, as there are no points to divide the coins among.
        var coins = WeaponMasteryEconomyRewards.ResolveTreeRewardCoins(Mastery, GameConstants.WeaponIds.Lumberjack, chopCount);
        _run?.Economy.GrantCurrency(coins);
        return coins;
    }

    /// <summary>Grants the mastery experience for a taken perk, as a flight from the given weapon.</summary>
    public void GrantMasteryPerkTakenXp(RunState? runState, int xpReward, string? sourceWeaponId)
    {
        if (_run is not { } run || !TryResolveGrantableXp(run, runState, xpReward, out var xp)) return;
        var source = Weapons.FirstOrDefault(weapon => Ids.Same(weapon.WeaponId, sourceWeaponId));
        // The null-forgiving mark holds because TryResolveGrantableXp returns true just for a
        // non-null state.
        GrantXp(run, runState!, xp, ResolveWeaponWorldPoint(run, source));
    }

    private void HandleWaveCompleted(int roundId, int waveId, int waveReward, int waveXpReward)
    {
        // Happens when the wave ends, even if its payment is deferred, so rerolls in the next shop
        // do not wait for the release.
        _run?.Economy.ResetRerollCost();
        var reward = new DeferredWaveCompletionReward(roundId, waveId, waveReward, waveXpReward);
        if (_isDeferringWaveCompletionRewards) _deferredWaveCompletionRewards.Add(reward);
        else GrantWaveRewards(reward);
    }

    private void HandleRoundCompleted(int roundId)
    {
        // Stores no amount; BossRoundReward is read when the round is paid.
        if (_isDeferringWaveCompletionRewards) _deferredWaveCompletionRewards.Add(new DeferredWaveCompletionReward(roundId, IsRoundReward: true));
        else GrantRoundReward();
    }

    /// <summary>
    /// Keeps the previous point when the hook is missing or cannot place the enemy, so one failed
    /// lookup does not cost the coins their flight.
    /// </summary>
    private void HandleEnemyDied(EnemyRuntime enemy) =>
        _lastKilledEnemyWorldPoint = _run?.Hooks.GetEnemyWorldPoint?.Invoke(enemy) ?? _lastKilledEnemyWorldPoint;

    private void GrantRoundReward()
    {
        if (_run is { } run) GrantCoins(run, run.Economy.BossRoundReward, _lastKilledEnemyWorldPoint);
    }

    /// <summary>
    /// Total already contains the mine and talent coins, which are returned separately for
    /// reporting. With 6 from mines, a wave reward of 10 and a talent bonus of -2, the result is
    /// 16, 6 and 0.
    /// </summary>
    private (int Total, int FromMines, int FromTalents) ResolveWaveCoins(BoundRun run, DeferredWaveCompletionReward reward)
    {
        var mineCoins = MineIncome.Resolve(run.GetBackpack()?.Placements, run.WeaponDatabase, Mastery, Weapons);
        var talentCoins = Math.Max(0, run.Host.CurrentTalentStats.waveCurrencyRewardBonus);
        return (mineCoins + Math.Max(0, reward.WaveReward) + talentCoins, mineCoins, talentCoins);
    }

    private void GrantWaveRewards(DeferredWaveCompletionReward reward)
    {
        if (_run is not { } run) return;
        var (coins, mineCoins, talentCoins) = ResolveWaveCoins(run, reward);
        GrantCoins(run, coins, _lastKilledEnemyWorldPoint);

        var runState = run.Battle.RunState;
        // The wave's own experience and the shaman bonus are checked apart, so a wave that brings
        // none itself can still pay the bonus.
        if (TryResolveGrantableXp(run, runState, reward.WaveXpReward, out var xp))
            GrantXp(run, runState, xp, ResolveWaveXpWorldPoint(run), reward);
        GrantShamanXp(run, runState, reward);

        LogGranted("Mine battle phase", mineCoins);
        // These coins were paid with the total above. Handlers should treat the event as a report
        // and not grant them again.
        if (mineCoins > 0) OnMineRewardGranted?.Invoke(mineCoins);
        LogGranted("Talent wave", talentCoins);

        void LogGranted(string name, int coins)
        {
            if (coins < 1) return;
            Log.Info(FormattableString.Invariant(
                $"RunRewardsController granted {name} reward. RoundId: {reward.RoundId}, WaveId: {reward.WaveId}, Reward: {coins}."));
        }
    }

    /// <summary>Each shaman gives his part of the experience; what cannot be divided comes from the first ones.</summary>
    private void GrantShamanXp(BoundRun run, RunState runState, DeferredWaveCompletionReward reward)
    {
        var weapons = Weapons;
        if (!TryResolveGrantableXp(run, runState, WeaponMasteryEconomyRewards.ResolveWaveEndXpBonus(Mastery, weapons), out var xp)) return;
        var shamans = weapons.Where(weapon => Ids.Same(weapon.WeaponId, GameConstants.WeaponIds.Shaman)).ToList();
        for (var i = 0; i < shamans.Count; i++)
        {
            // Eight points among three shamans become 3, 3 and 2. Two points become 1, 1 and 0,
            // and the last shaman starts no flight. Without shamans the loop does not run, so
            // nothing is divided by zero.
            var share = xp / shamans.Count + (i < xp % shamans.Count ? 1 : 0);
            if (share > 0) GrantXp(run, runState, share, ResolveWeaponWorldPoint(run, shamans[i]), reward, run.Settings.xpRewardGreenProjectilePrefab);
        }
    }

    /// <summary>Coins that fly are in the wallet at once; the counter shows them when they have arrived.</summary>
    private static void GrantCoins(BoundRun run, int amount, Vector3? source, int? projectileCount = null)
    {
        if (amount < 1) return;
        // A flight that starts has already credited the wallet, so GrantCurrency is left for the
        // other cases. Without a source point no flight is tried and no warning is logged.
        if (source is not { } from || !TryStartCoinFlight(run, amount, from, projectileCount ?? RunRewardFlights.CountCoins(amount)))
            run.Economy.GrantCurrency(amount);
    }

    private static bool TryStartCoinFlight(BoundRun run, int amount, Vector3 source, int projectileCount)
    {
        var hooks = run.Hooks;
        // As with experience, the last check is the start itself, so null means that the coins are
        // flying.
        if (FindObstacle() is { } obstacle)
        {
            Log.Warning($"Currency reward flight fallback: {obstacle}.");
            return false;
        }

        // Credits the wallet without telling the counter; NotifyCurrencyArrived does that when the
        // batch lands. An amount spent or saved meanwhile is therefore correct although the coins
        // are still in the air.
        run.Economy.GrantCurrencySilently(amount);
        return true;

        string? FindObstacle()
        {
            if (hooks.StartXpRewardFlight is not { } start) return "flight starter is unavailable";
            if (hooks.GetCurrencyTargetWorldPoint?.Invoke() is null) return "soft-currency HUD target is unavailable";
            if (RunRewardFlights.FindCoin(run.Settings) is null) return "coin projectile is not assigned";
            if (projectileCount < 1) return "projectile count is zero";
            var request = RunRewardFlights.CreateCoins(run.Settings, source, projectileCount, hooks.GetCurrencyTargetWorldPoint);
            request.OnProjectileArrived = static () => GameHaptics.Play(HapticType.LightTap);
            // Holds on to the run that started the flight, so coins landing after Unbind or a new
            // Bind are still reported to their own economy.
            request.OnBatchCompleted = () =>
            {
                // Reports the full amount once, however many projectiles carried it: 50 coins
                // shown as eight projectiles arrive as 50.
                run.Economy.NotifyCurrencyArrived(amount);
                hooks.HandleCurrencyRewardBatchCompleted?.Invoke();
            };
            return start(request) ? null : "RewardFlightOrchestrator did not start the batch";
        }
    }

    /// <summary>The reward of a finished wave or round, kept until it is paid.</summary>
    private readonly record struct DeferredWaveCompletionReward(
        int RoundId, int WaveId = 0, int WaveReward = 0, int WaveXpReward = 0, bool IsRoundReward = false);

    /// <summary>
    /// Methods take this as a parameter instead of reading _run again, so one payment stays with
    /// the same run even if a callback unbinds it midway.
    /// </summary>
    private sealed record BoundRun(
        GameplayRuntimeController Host, BattleController Battle, RunEconomyService Economy, Func<BackpackService?> GetBackpack,
        GameplayRuntimeSettings Settings, BattleDebugSettings DebugSettings, WeaponDatabaseData WeaponDatabase, PerkDatabaseData PerkDatabase,
        RunRewardHooks Hooks, PerkChoiceGenerationService PerkChoices);
}
