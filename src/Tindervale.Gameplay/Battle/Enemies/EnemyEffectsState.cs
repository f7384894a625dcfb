namespace Tindervale.Gameplay.Battle.Enemies;

/// <summary>The status charges of one enemy. <see cref="EnemyRuntime"/> writes them and keeps their limits.</summary>
public sealed class EnemyEffectsState
{
    public SlowEffectState Slow { get; } = new();

    public PoisonEffectState Poison { get; } = new();

    public ElectrifiedEffectState Electrified { get; } = new();

    public CorrosionEffectState Corrosion { get; } = new();
}

public sealed class SlowEffectState
{
    public int Charges { get; internal set; }

    /// <summary>Seconds to the next loss of charges.</summary>
    public float TickTimer { get; internal set; }
}

public sealed class PoisonEffectState
{
    public int Charges { get; internal set; }

    /// <summary>Seconds to the next poison damage.</summary>
    public float TickTimer { get; internal set; }

    /// <summary>The weapon that poisoned last; it is credited with every later tick.</summary>
    public string? SourceWeaponId { get; internal set; }

    public string? SourceWeaponRuntimeId { get; internal set; }
}

public sealed class ElectrifiedEffectState
{
    public int Charges { get; internal set; }
}

public sealed class CorrosionEffectState
{
    public int Charges { get; internal set; }
}
