/*
 * Wires facts from the battle to the methods of CombatPresentationBridge that show them. The
 * constructor registers the streams and the handlers, then builds a pump and a publisher on the
 * same stream registry, so that what goes in through Publisher can come out through Flush.
 * BeginFrame and EndFrame mark a frame on the streams, while Flush leaves the work to the pump. A
 * new kind of fact needs an entry in both RegisterStreams and RegisterHandlers to be shown.
 */
using Tindervale.Engine.Core;

namespace Tindervale.Client.Presentation.Facts;

/// <summary>The fact bus of a battle scene, with all its streams and handlers registered.</summary>
public sealed class CombatFactBus
{
    private const int InitialCapacity = 16;

    private readonly CombatFactStreamRegistry _streams = new();
    private readonly CombatFactHandlerRegistry _handlers = new();
    private readonly CombatPresentationPump _pump;

    public CombatFactBus(CombatPresentationBridge bridge)
    {
        RegisterStreams();
        RegisterHandlers(bridge);
        // The registry catches what a handler throws and reports it through this context, whose
        // outlet is the log.
        _pump = new CombatPresentationPump(_streams, _handlers, new CombatPresentationContext(static e => Log.Exception(e)));
        Publisher = new CombatFactPublisherAdapter(_streams);
    }

    public CombatFactPublisherAdapter Publisher { get; }

    public void BeginFrame(int waveGeneration, int runGeneration) => _streams.BeginRuntimeFrame(waveGeneration, runGeneration);

    /// <summary>Closes the open frame, if there is one.</summary>
    public void EndFrame()
    {
        // The check lets EndFrame be called twice, or without a BeginFrame, and do nothing then.
        if (_streams.IsWritingFrame) _streams.EndRuntimeFrame();
    }

    /// <summary>Dispatches the buffered facts to their handlers.</summary>
    public void Flush() => _pump.Flush();

    private void RegisterStreams()
    {
        // The number is the place within a stage. In this one, shots have 0, bonus changes 10,
        // status and explosion effects 20 and resolved damage 100. Facts with the same number are
        // not ranked against each other here.
        const CombatFactDispatchStage feedback = CombatFactDispatchStage.GameplayFeedback;
        Register<WeaponFiredFact>(feedback, 0);
        // For a fact type without handlers, such as this one, CombatFactHandlerRegistry.Dispatch
        // returns at once.
        Register<DamageResolvedFact>(feedback, 100);
        // Deaths and weapon counters have stages of their own, so their 0 does not compete with
        // that of WeaponFiredFact.
        Register<EnemyKilledFact>(CombatFactDispatchStage.DeathFeedback, 0);
        Register<WeaponCounterChangedFact>(CombatFactDispatchStage.PersistentState, 0);
        Register<ChargeResetFactionStatusAppliedFact>(feedback, 20);
        Register<UniqueWeaponDamageBonusChangedFact>(feedback, 10);
        Register<WeaponCountDamageBonusChangedFact>(feedback, 10);
        Register<AndroidCritDamageBonusChangedFact>(feedback, 10);
        Register<DamageFlagAuraCritDamageBonusChangedFact>(feedback, 10);
        Register<SpeedFlagAuraAttackSpeedBonusChangedFact>(feedback, 10);
        Register<DamageFlagAuraDamageBonusChangedFact>(feedback, 10);
        Register<MineWalletThresholdCritChanceBonusChangedFact>(feedback, 10);
        Register<MineAdjacentIncomeBonusChangedFact>(feedback, 10);
        Register<AdjacentPoisonOnHitBonusChangedFact>(feedback, 10);
        Register<AdjacentCorrosionOnHitBonusChangedFact>(feedback, 10);
        Register<MrBlizzardFieldDamageBonusFact>(feedback, 10);
        Register<MrBlizzardFieldKillExplosionFact>(feedback, 20);
        Register<MarineAdjacentAttackSpeedBonusChangedFact>(feedback, 10);
        Register<SniperAdjacentAttackSpeedBonusChangedFact>(feedback, 10);
    }

    /// <summary>Registers the handlers. Damage and deaths have none: the views get them directly, at the moment of the hit.</summary>
    private void RegisterHandlers(CombatPresentationBridge bridge)
    {
        // Handlers of one fact type with equal priority run in the order of these lines, since the
        // registry inserts each behind those already there. Between different types, the order of
        // these lines makes no difference to the registry.
        _handlers.Register(new WeaponFiredFeedbackFactHandler(bridge.HandleWeaponFiredFeedback));
        _handlers.Register(new IcemanMasteryCounterFactHandler(bridge.HandleIcemanMasteryCounterChanged));
        _handlers.Register(new MutantMasteryPuddleCounterFactHandler(bridge.HandleMutantMasteryPuddleCounterChanged));
        _handlers.Register(new ShotgunMasteryCounterFactHandler(bridge.HandleShotgunMasteryCounterChanged));
        _handlers.Register(new MrBlizzardMasteryCounterFactHandler(bridge.HandleMrBlizzardMasteryCounterChanged));
        _handlers.Register(new SpeedFlagMasteryCounterFactHandler(bridge.HandleSpeedFlagMasteryCounterChanged));
        _handlers.Register(new DamageFlagMasteryCounterFactHandler(bridge.HandleDamageFlagMasteryCounterChanged));
        _handlers.Register(new MolotovMasteryCounterFactHandler(
            bridge.HandleMolotovMasteryCounterChanged, bridge.PlayMolotovMasteryCounterBounce));
        _handlers.Register(new TomahawkMasteryCounterFactHandler(
            bridge.HandleTomahawkMasteryCounterChanged, bridge.SetTomahawkMasteryWindActive));
        _handlers.Register(new AndroidMasteryCounterFactHandler(bridge.HandleAndroidMasteryCounterChanged));
        _handlers.Register(new MarineMasteryCounterFactHandler(bridge.HandleMarineMasteryCounterChanged));
        _handlers.Register(new IcemanChargeResetFrostbiteFactHandler(bridge.HandleIcemanChargeResetFrostbite));
        _handlers.Register(new UniqueWeaponDamageBonusFactHandler(bridge.HandleUniqueWeaponDamageBonusChanged));
        _handlers.Register(new WeaponCountDamageBonusFactHandler(bridge.HandleWeaponCountDamageBonusChanged));
        _handlers.Register(new AndroidCritDamageBonusFactHandler(bridge.HandleAndroidCritDamageBonusChanged));
        _handlers.Register(new DamageFlagAuraCritDamageBonusFactHandler(bridge.HandleDamageFlagAuraCritDamageBonusChanged));
        _handlers.Register(new SpeedFlagAuraAttackSpeedBonusFactHandler(bridge.HandleSpeedFlagAuraAttackSpeedBonusChanged));
        // Takes an int callback, as does the mine income bonus: both deal in whole amounts, while
        // the bonuses above are float percentages.
        _handlers.Register(new DamageFlagAuraDamageBonusFactHandler(bridge.HandleDamageFlagAuraDamageBonusChanged));
        _handlers.Register(new MineWalletThresholdCritChanceBonusFactHandler(bridge.HandleMineWalletThresholdCritChanceBonusChanged));
        _handlers.Register(new MineAdjacentIncomeBonusFactHandler(bridge.HandleMineAdjacentIncomeBonusChanged));
        _handlers.Register(new AdjacentPoisonOnHitBonusFactHandler(bridge.HandleAdjacentPoisonOnHitBonusChanged));
        _handlers.Register(new AdjacentCorrosionOnHitBonusFactHandler(bridge.HandleAdjacentCorrosionOnHitBonusChanged));
        // This handler remembers the last bonus of each weapon, so one instance has to serve the
        // whole life of the bus. A new bus starts with an empty memory and shows each first bonus
        // in full.
        _handlers.Register(new MrBlizzardFieldDamageBonusFactHandler(bridge.HandleMrBlizzardFieldDamageBonusChanged));
        _handlers.Register(new MrBlizzardFieldKillExplosionFactHandler(bridge.HandleMrBlizzardFieldKillExplosion));
        _handlers.Register(new MarineAdjacentAttackSpeedBonusFactHandler(bridge.HandleMarineAdjacentAttackSpeedBonusChanged));
        _handlers.Register(new SniperAdjacentAttackSpeedBonusFactHandler(bridge.HandleSniperAdjacentAttackSpeedBonusChanged));
    }

    /// <summary>
    /// T picks the stream and has to be given explicitly, since no argument carries it.
    /// </summary>
    private void Register<T>(CombatFactDispatchStage stage, int orderWithinStage) where T : struct, ICombatPresentationFact =>
        _streams.RegisterStream<T>(new CombatFactDescriptor(stage, orderWithinStage), InitialCapacity);
}
