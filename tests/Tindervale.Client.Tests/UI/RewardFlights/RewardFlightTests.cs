/*
 * Checks the flight of reward projectiles and what their arrival does to experience. The
 * orchestrator is driven by hand through Tick, so no host frames are involved, and its objects are
 * counted as children of the projectile root. Callbacks write words into `_told`, whose order and
 * number show who was told what. The last tests leave the flights out and pass arrivals straight
 * to the experience handler.
 */
using System.Numerics;
using Tindervale.Client.Tests.Presentation.Field;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Progression.Perks;
using Xunit;

namespace Tindervale.Client.Tests.UI.RewardFlights;

public sealed class RewardFlightTests : IDisposable
{
    private readonly FieldStage _stage = new();
    private readonly RewardFlightOrchestrator _flights;
    private readonly List<string> _told = [];

    public RewardFlightTests() => _flights = new RewardFlightOrchestrator(_stage.Roots.projectilesRoot!);

    /// <summary>
    /// Counts spawn effects as well as projectiles, as both hang under the same root.
    /// </summary>
    private int InTheAir => _stage.Roots.projectilesRoot!.ChildCount;

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_batch_bursts_waits_flies_home_and_is_told_once()
    {
        var request = Request(5);
        request.SpawnFxPrefab = FieldStage.Empty("fx");
        request.SpawnFxLifetime = 0.2f;
        var target = new Vector3(4f, 0f, 0f);
        request.TargetWorldPointProvider = () => target;
        _flights.StartBatch(request);
        // Five coins and one spawn effect, which belongs to the batch and not to each coin.
        Assert.Equal(6, InTheAir);
        // The effect lives 0.2 seconds and is gone after 0.3. Burst and delay are zero long, yet
        // two ticks pass before the way home; the third covers 0.1 of its 0.2 seconds.
        for (var i = 0; i < 3; i++) _flights.Tick(0.1f);
        Assert.Equal(5, InTheAir);

        // Half way home it is at the top of its arc, a unit high whatever was asked for.
        var coin = _stage.Roots.projectilesRoot!.ChildAt(0);
        Assert.Equal(new Vector3(2f, 1f, 0f), coin.Position);
        Assert.Equal(0.8f, coin.LocalScale.X, 4);
        // The provider closes over this variable, so it now returns another point. Arrival must
        // not depend on a target that stands still.
        target.Y = 2f;
        _flights.Tick(0.1f);
        Assert.Equal("arrived arrived arrived arrived arrived all", string.Join(' ', _told));
        Assert.Equal(0, InTheAir);
    }

    [Fact]
    public void An_error_at_the_arrival_pays_nobody_twice()
    {
        var request = Request(2);
        request.OnProjectileArrived = () =>
        {
            // Noted before the throw, so that a second payment for the same coin would show up as
            // a third "arrived".
            _told.Add("arrived");
            throw new InvalidOperationException("The counter is gone.");
        };
        _flights.StartBatch(request);
        var errors = 0;
        // Far more ticks than the flight needs, to give a coin left behind the chance to arrive
        // again. Each error breaks off its own tick; the other coin arrives in a later one, and
        // the batch is still completed once.
        for (var i = 0; i < 20; i++)
        {
            try
            {
                _flights.Tick(0.1f);
            }
            catch (InvalidOperationException)
            {
                errors++;
            }
        }

        Assert.Equal((2, 0), (errors, InTheAir));
        Assert.Equal("arrived arrived all", string.Join(' ', _told));
    }

    [Fact]
    public void A_callback_may_clear_everything_and_start_anew()
    {
        var request = Request(4);
        request.OnProjectileArrived = () =>
        {
            // Runs in the middle of a Tick, so the orchestrator must bear losing its batches while
            // it is going through them.
            _flights.Clear();
            _flights.StartBatch(Request(1));
        };
        _flights.StartBatch(request);
        for (var i = 0; i < 4; i++) _flights.Tick(0.1f);
        // The first arrival removed the other three coins; what flies now is the single coin of
        // the new batch.
        Assert.Equal(1, InTheAir);
        for (var i = 0; i < 4; i++) _flights.Tick(0.1f);
        // Both words come from the new batch. The cleared one never reports its completion.
        Assert.Equal("arrived all", string.Join(' ', _told));
        _flights.StartBatch(Request(3));
        // Disposing removes coins in flight without telling anyone: the count of words stays at
        // two.
        _flights.Dispose();
        Assert.Equal((0, 2), (InTheAir, _told.Count));
    }

    [Fact]
    public void Incomplete_requests_start_nothing()
    {
        Assert.Equal("request", Assert.Throws<ArgumentNullException>(() => _flights.StartBatch(null!)).ParamName);
        // Each entry spoils one field of a request that is otherwise complete, and names what the
        // error must ask for.
        foreach (var (spoil, missing) in (ReadOnlySpan<(Action<RewardFlightBatchRequest>, string)>)
        [
            (r => r.ProjectilePrefab = null, "ProjectilePrefab"), (r => r.TargetWorldPointProvider = null, "TargetWorldPointProvider"),
            (r => r.ProjectileCount = 0, "ProjectileCount > 0"),
        ])
        {
            var request = Request(1);
            request.SpawnFxPrefab = FieldStage.Empty("fx");
            spoil(request);
            var error = Assert.Throws<InvalidOperationException>(() => _flights.StartBatch(request));
            Assert.Equal($"RewardFlightBatchRequest requires {missing}.", error.Message);
        }

        // The requests carried a spawn effect, so this also shows that checking comes before
        // anything is spawned.
        Assert.Equal(0, InTheAir);
    }

    [Theory]
    [InlineData(false, "counter counter counter level")]
    [InlineData(true, "")]
    public void Each_orb_is_a_point_of_experience(bool ignoresXp, string expected)
    {
        _stage.Debug.IgnoreXpSystem = ignoresXp;
        var run = new RunState(100f);
        var arrivals = new XpRewardArrivalHandler(_stage.Debug, () => _told.Add("counter"), _ => _told.Add("level"));
        // The third orb reaches the first level, and the counter is told before the level. When
        // experience is ignored, neither is told and the run stays at level 0.
        for (var i = 0; i < 3; i++) arrivals.HandleProjectileArrived(run);
        Assert.Equal(expected, string.Join(' ', _told));
        Assert.Equal(ignoresXp ? 0 : 1, run.xpLevel);
    }

    [Fact]
    public void Experience_for_another_level_waits_until_the_perk_is_chosen()
    {
        var run = new RunState(100f);
        var arrivals = new XpRewardArrivalHandler(_stage.Debug, static () => { }, reached =>
        {
            _told.Add("level");
            // An open choice holds back further levels, but orbs go on being counted.
            reached.Perks.PendingChoice = new PendingPerkChoiceData();
        });
        for (var i = 0; i < 10; i++) arrivals.HandleProjectileArrived(run);
        Assert.Equal(["level"], _told);
        run.Perks.ClearPendingChoice();
        // Clearing the choice grants nothing by itself; the next orb does. Of 11 points the first
        // level took 3 and the second 5, which leaves 3.
        arrivals.HandleProjectileArrived(run);
        Assert.Equal(["level", "level"], _told);
        Assert.Equal((2, 3), (run.xpLevel, run.currentXp));
    }

    /// <summary>
    /// A complete request with no spread and no waiting, so that positions and ticks can be
    /// foretold. Linear easing puts half the time at half the way.
    /// </summary>
    private RewardFlightBatchRequest Request(int count) => new()
    {
        ProjectilePrefab = FieldStage.Empty("coin"),
        ProjectileCount = count,
        BurstRadius = 0f,
        BurstDuration = 0f,
        DelayMin = 0f,
        DelayMax = 0f,
        HomingDuration = 0.2f,
        ArcHeight = 3f,
        HomingEaseType = RewardFlightEaseType.Linear,
        TargetWorldPointProvider = () => Vector3.One,
        OnProjectileArrived = () => _told.Add("arrived"),
        OnBatchCompleted = () => _told.Add("all"),
    };
}
