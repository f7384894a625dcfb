/*
 * Checks the combat fact bus from publishing to handling: facts go into the stream registry, wait
 * there, and reach the registered handlers when the pump flushes. The constructor wires the
 * registries and the pump afresh for each test and gives kills and shots a listener from the
 * start. Teller writes what it receives, with the metadata of the fact, to the shared list _told,
 * while Caller runs an action in the middle of dispatch. A frame must be ended before a flush, and
 * what handlers throw is collected in _errors.
 */
using Tindervale.Client.Presentation.Facts;
using Xunit;

namespace Tindervale.Client.Tests.Presentation.Facts;

public sealed class CombatFactBusTests
{
    private readonly CombatFactStreamRegistry _streams = new();
    private readonly CombatFactHandlerRegistry _handlers = new();
    private readonly List<Exception> _errors = [];
    private readonly List<string> _told = [];
    private readonly CombatPresentationPump _pump;

    public CombatFactBusTests()
    {
        _pump = new CombatPresentationPump(_streams, _handlers, new CombatPresentationContext(_errors.Add));
        // The order of registration does not decide the order of telling. Kills are registered
        // first here, yet they are told after shots, because DeathFeedback comes after
        // GameplayFeedback.
        _streams.RegisterStream<EnemyKilledFact>(new CombatFactDescriptor(CombatFactDispatchStage.DeathFeedback, 0), 0);
        _streams.RegisterStream<DamageResolvedFact>(new CombatFactDescriptor(CombatFactDispatchStage.GameplayFeedback, 100), 1);
        _streams.RegisterStream<WeaponFiredFact>(new CombatFactDescriptor(CombatFactDispatchStage.GameplayFeedback, 0), 16);
        _handlers.Register(new Teller<EnemyKilledFact>(_told, "kill"));
        _handlers.Register(new Teller<WeaponFiredFact>(_told, "shot"));
    }

    [Fact]
    public void A_frame_is_told_after_it_was_written_stage_by_stage()
    {
        _streams.Publish(default(EnemyKilledFact));
        _streams.BeginRuntimeFrame(3, 2);
        _streams.Publish(default(DamageResolvedFact));
        // The kill took id 1 and the damage fact id 2, so the shots run from 3 to 22. Twenty is
        // also more than the 16 given when their stream was registered, and still none may be
        // lost.
        for (var i = 0; i < 20; i++) _streams.Publish(default(WeaponFiredFact));
        Assert.Empty(_told);
        _streams.EndRuntimeFrame();
        // Ending a frame that has already ended is allowed and changes nothing.
        _streams.EndRuntimeFrame();
        _pump.Flush();

        // The first fact came before any frame; nobody listens to the second.
        var shots = Enumerable.Range(3, 20).Select(id => $"shot {id} in frame 1, wave 3, run 2");
        Assert.Equal([.. shots, "kill 1 in frame 0, wave 0, run 0"], _told);

        _told.Clear();
        // Negative wave and run numbers are told as 0. The empty frame still counts, so the shot
        // published after it belongs to frame 2, and its id goes on from 22 to 23.
        _streams.BeginRuntimeFrame(-3, -1);
        _streams.EndRuntimeFrame();
        _pump.Flush();
        Assert.Empty(_told);
        _streams.Publish(default(WeaponFiredFact));
        _pump.Flush();
        Assert.Equal(["shot 23 in frame 2, wave 0, run 0"], _told);
    }

    [Fact]
    public void The_bus_refuses_what_comes_out_of_turn()
    {
        Refuse("No combat fact stream is registered for MrBlizzardFieldKillExplosionFact.", () => _streams.Publish(default(MrBlizzardFieldKillExplosionFact)));
        _streams.BeginRuntimeFrame(1, 1);
        Refuse("Cannot begin a combat fact frame while the previous frame is active.", () => _streams.BeginRuntimeFrame(1, 1));
        Refuse("Combat facts must be sealed before presentation dispatch.", _pump.Flush);
        // The refused calls must not change the state: the frame is still open after the second
        // begin and the early flush.
        Assert.True(_streams.IsWritingFrame);
        _streams.EndRuntimeFrame();

        static void Refuse(string text, Action action) => Assert.Equal(text, Assert.Throws<InvalidOperationException>(action).Message);
    }

    [Fact]
    public void A_handler_that_breaks_the_rules_stops_nobody_else()
    {
        Action[] breaches =
        [
            () => _streams.Publish(default(EnemyKilledFact)), () => _streams.BeginRuntimeFrame(1, 1), _streams.EndRuntimeFrame, _pump.Flush,
        ];
        foreach (var breach in breaches) _handlers.Register(new Caller<WeaponFiredFact>(breach));
        _handlers.Register(new Teller<WeaponFiredFact>(_told, "last"));
        _streams.Publish(default(WeaponFiredFact));
        _pump.Flush();

        // One entry comes from the shot teller of the constructor, the other from the teller
        // registered behind the four callers, so each error was caught around its own handler.
        Assert.Equal(2, _told.Count);
        Assert.Equal(
        [
            "Combat facts cannot be published during presentation dispatch.",
            "Cannot begin a combat fact frame while the previous frame is active.",
            "Cannot end a combat fact frame during presentation dispatch.",
            "Recursive combat presentation dispatch is not allowed.",
        ], _errors.Select(e => e.Message));

        // Nothing is left over: the shot was used up, and the kill refused during dispatch was not
        // queued for later.
        _pump.Flush();
        Assert.Equal(2, _told.Count);
    }

    [Fact]
    public void An_error_that_leaves_the_flush_leaves_the_bus_ready()
    {
        // This sink throws again, so the error leaves Flush. The registry is flushed directly
        // because the pump holds the context that only collects errors.
        var context = new CombatPresentationContext(e => throw e);
        _handlers.Register(new Caller<WeaponFiredFact>(() => throw new FormatException()));
        _streams.Publish(default(WeaponFiredFact));
        _streams.Publish(default(EnemyKilledFact));
        Assert.Throws<FormatException>(() => _streams.Flush(_handlers, context));

        _told.Clear();
        _streams.BeginRuntimeFrame(1, 1);
        _streams.EndRuntimeFrame();
        _pump.Flush();
        // The kill was still waiting when the flush broke off, since its stage comes later. It
        // must be dropped, not told in a later frame.
        Assert.Empty(_told);
    }

    [Fact]
    public void Handlers_run_by_priority_then_in_the_order_in_which_they_came()
    {
        var twice = new Teller<DamageResolvedFact>(_told, "b");
        _handlers.Register(new Teller<DamageResolvedFact>(_told, "a"));
        _handlers.Register(twice);
        _handlers.Register(twice);
        _handlers.Register(new Teller<DamageResolvedFact>(_told, "first") { Priority = -1 });
        _handlers.Register(new Teller<DamageResolvedFact>(_told, "b"));
        _streams.Publish(default(DamageResolvedFact));
        _pump.Flush();
        // Registering the same object twice counts once, otherwise there would be three "b".
        // Another object with the same name does count, and priority -1 goes before the default 0.
        Assert.Equal(["first", "a", "b", "b"], _told.Select(text => text.Split(' ')[0]));
    }

    private sealed class Teller<T>(List<string> told, string name) : ICombatFactHandler<T>, IOrderedCombatFactHandler
        where T : struct, ICombatPresentationFact
    {
        public int Priority { get; init; }

        public void Handle(T fact, CombatPresentationContext context)
        {
            var meta = context.Meta;
            told.Add($"{name} {meta.SequenceId} in frame {meta.CombatFrame}, wave {meta.WaveGeneration}, run {meta.RunGeneration}");
        }
    }

    private sealed class Caller<T>(Action action) : ICombatFactHandler<T> where T : struct, ICombatPresentationFact
    {
        public void Handle(T fact, CombatPresentationContext context) => action();
    }
}
