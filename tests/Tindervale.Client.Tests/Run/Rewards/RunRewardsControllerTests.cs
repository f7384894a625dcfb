/*
 * Checks how a finished wave is paid: RunRewardsController asks for flying batches of coins and
 * experience, or grants them at once when the flight is refused. Bind joins it to a real RunStage
 * with a wave reward of 7 and an economy that starts at 0. The hooks and economy events write what
 * happens into fields, which the tests read after the wave. Weapon levels have to be set before
 * Bind.
 */
using System.Numerics;
using Tindervale.Client.Run.Rewards;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Run.Rewards;

public sealed class RunRewardsControllerTests : IDisposable
{
    private readonly RunStage _stage = new(("TheBoy", 1, 0, 0), ("Shaman", 1, 1, 0), ("Shaman", 1, 2, 0), ("Lumberjack", 1, 3, 0));
    private readonly RunRewardsController _rewards = new();
    private readonly List<RewardFlightBatchRequest> _flights = [];
    /// <summary>
    /// Hears a sum only once its coins have landed or were granted without a flight; until then
    /// CurrentCurrency can already be higher.
    /// </summary>
    private readonly List<int> _shownCoins = [];
    private readonly List<int> _earnedCoins = [];
    private RunEconomyService _economy = null!;
    private bool _canFly = true;
    private int _xpGranted;

    public void Dispose()
    {
        _rewards.Unbind();
        _stage.Dispose();
    }

    [Fact]
    public void Coins_are_the_players_as_they_fly_and_seen_when_the_last_arrives()
    {
        Bind();
        _stage.Fight();
        _stage.Battle.DebugFinishWave();
        var coins = Assert.Single(_flights, flight => flight.ProjectilePrefab == Settings.storedItemSellCoinProjectilePrefab);
        Assert.Equal(3, coins.ProjectileCount);
        Assert.NotEqual(Vector3.Zero, coins.SourceWorldPoint);
        Assert.Equal(7, _economy.CurrentCurrency);
        Assert.Empty(_shownCoins);
        coins.OnBatchCompleted!();
        Assert.Equal([7], _shownCoins);
        Assert.Equal([7], _earnedCoins);
    }

    [Fact]
    public void What_cannot_fly_is_granted_at_once()
    {
        Bind();
        _canFly = false;
        _stage.Fight();
        _stage.Battle.DebugFinishWave();
        Assert.Equal((7, 3), (_economy.CurrentCurrency, _xpGranted));
        Assert.Equal([7], _shownCoins);
    }

    [Fact]
    public void Before_the_first_kill_there_is_nowhere_for_coins_to_come_from()
    {
        Bind();
        _rewards.BeginDeferringWaveCompletionRewards();
        _stage.Host.StartBattle();
        // Waits for the battle state and not, as RunStage.Fight does, for a living enemy, so no
        // kill has left a place for coins to fly from.
        _stage.Game.RunUntil(() => _stage.Battle.State == BattleState.Battle, 2);
        _stage.Battle.DebugFinishWave();
        Assert.Equal(0, _economy.CurrentCurrency);
        Assert.Empty(_flights);

        _rewards.ReleaseDeferredWaveCompletionRewards();
        // The second release finds nothing left to pay, so there is still one change to 7. No
        // batch was completed, so the coins were granted directly and the single flight is the one
        // for experience.
        _rewards.ReleaseDeferredWaveCompletionRewards();
        Assert.Equal([7], _shownCoins);
        Assert.Equal(3, Assert.Single(_flights).ProjectileCount);
    }

    [Fact]
    public void Mastered_weapons_pay_their_part()
    {
        SetLevel("Shaman", 15);
        SetLevel("Lumberjack", 10);
        Bind();
        _stage.Fight();
        _stage.Battle.DebugFinishWave();
        // The prefab filter leaves out the coin batch. What remains is the ordinary batch of 3 and
        // two single projectiles that mastery adds.
        Assert.Equal([3, 1, 1], _flights.Where(flight => flight.ProjectilePrefab == Settings.xpRewardBlueProjectilePrefab
            || flight.ProjectilePrefab == Settings.xpRewardGreenProjectilePrefab).Select(flight => flight.ProjectileCount));
        Assert.NotEqual(_flights[^1].SourceWorldPoint, _flights[^2].SourceWorldPoint);

        _flights.Clear();
        // Two places pay 4 coins each, in a batch of their own: 2 x 4 = 8, and with the 7 for the
        // wave the balance is 15.
        Assert.Equal(8, _rewards.GrantLumberjackTreeChopMasteryReward([Vector3.One, Vector3.Zero]));
        Assert.Equal([4, 4], _flights.Select(flight => flight.ProjectileCount));
        Assert.Equal(15, _economy.CurrentCurrency);
    }

    [Fact]
    public void A_new_level_lays_out_perks_that_can_be_exchanged()
    {
        Bind();
        var run = _stage.Battle.RunState;
        // Nothing is pending yet, so there is nothing to exchange. Further down, creating again
        // keeps the pending choice, while a reroll puts one with another id in its place.
        Assert.False(_rewards.TryRerollPendingPerkChoice(run));
        _rewards.TryCreatePendingPerkChoice(run);
        var first = run.Perks.PendingChoice!;
        _rewards.TryCreatePendingPerkChoice(run);
        Assert.Same(first, run.Perks.PendingChoice);
        Assert.True(_rewards.TryRerollPendingPerkChoice(run));
        Assert.NotEqual(first.choiceId, run.Perks.PendingChoice!.choiceId);
    }

    private GameplayRuntimeSettings Settings => _stage.Host.Settings;

    /// <summary>
    /// Changes the level in the save data, unlocking the weapon first, then sets up the runtime and
    /// the board again around the same backpack so that they work with the new level.
    /// </summary>
    private void SetLevel(string weaponId, int level)
    {
        var weapons = _stage.Game.Resolve<PlayerMetaSaveData>().Collections;
        weapons.UnlockWeapon(weaponId);
        weapons.TrySetWeaponLevel(weaponId, level);
        var backpack = _stage.Board.CurrentBackpackService!;
        _stage.Host.InitializeRuntime();
        _stage.Board.Initialize(backpack, null);
    }

    private void Bind()
    {
        _stage.Host.CurrentLevelConfig!.data[0].waveReward = 7;
        _stage.Host.InitializeRuntime();
        _stage.Board.Initialize(_stage.Board.CurrentBackpackService!, null);
        _economy = new RunEconomyService(new RunEconomyConfigData { startingCurrency = 0 }, _stage.Host.ShopConfig);
        _economy.Initialize(_stage.Battle.RunState);
        // Subscribed after Initialize, so the lists hold what the test earns and no message about
        // the starting balance.
        _economy.OnCurrencyChanged += _shownCoins.Add;
        _economy.OnCurrencyGranted += _earnedCoins.Add;
        _rewards.Bind(
            _stage.Host, _stage.Battle, _economy, () => _stage.Board.CurrentBackpackService, Settings,
            _stage.Game.Resolve<BattleDebugSettings>(), _stage.Host.WeaponDatabase!, _stage.Game.Resolve<PerkDatabaseSO>().Database,
            new RunRewardHooks
            {
                GetWaveXpSourceWorldPoint = static () => Vector3.UnitX,
                GetXpTargetWorldPoint = static () => Vector3.UnitY,
                GetCurrencyTargetWorldPoint = static () => Vector3.UnitY,
                GetEnemyWorldPoint = enemy => _stage.Host.TryGetEnemyWorldPosition(enemy, out var point) ? point : null,
                HandleXpProjectileArrived = _ => _xpGranted++,
                StartXpRewardFlight = flight =>
                {
                    // Coin batches come through this hook too, whatever its name says. A refused
                    // batch is not recorded, and the false answer makes the controller grant the
                    // content directly.
                    if (_canFly) _flights.Add(flight);
                    return _canFly;
                },
            });
    }
}
