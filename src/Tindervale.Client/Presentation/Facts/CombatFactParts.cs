using System.Numerics;

namespace Tindervale.Client.Presentation.Facts;

/// <summary>When a type of fact is dispatched within a frame, the lowest stage first.</summary>
public enum CombatFactDispatchStage
{
    LifecycleCreate = 0,
    PersistentState = 100,
    GameplayFeedback = 200,
    DeathFeedback = 300,
    LifecycleRemove = 400,
}

public enum CombatEntityKind
{
    None = 0,
    Weapon = 1,
    Enemy = 2,
    Projectile = 3,
    WorldEffect = 4,
    FieldEffect = 5,
    BoardObject = 6,
}

[Flags]
public enum AttackVisualTags
{
    None = 0,
    Projectile = 1,
    InstantHit = 2,
    Area = 4,
    Critical = 8,
}

[Flags]
public enum DamagePresentationTags
{
    None = 0,
    Poison = 1,
    Chain = 2,
    Area = 4,
    InstantKill = 8,
}

[Flags]
public enum KillPresentationTags
{
    None = 0,
    Boss = 1,
    InstantKill = 2,
}

public enum CounterChangeReason
{
    Unknown = 0,
    Hit = 1,
    Kill = 2,
    Ability = 3,
    WaveReset = 4,
}

/// <summary>Identifies a participant of combat by its runtime id.</summary>
public readonly record struct CombatEntityRef
{
    private readonly string? _id;

    public CombatEntityRef(CombatEntityKind kind, string? id)
    {
        Kind = kind;
        _id = string.IsNullOrEmpty(id) ? null : id;
    }

    public CombatEntityKind Kind { get; }

    /// <summary>The runtime id; empty if there is none, never null.</summary>
    public string Id => _id ?? "";

    public bool IsValid => Kind != CombatEntityKind.None && _id is not null;
}

/// <summary>A place as it was when the fact happened. The default value stands for no place.</summary>
public readonly record struct CombatPositionSnapshot
{
    public CombatPositionSnapshot(float x, float y, float z)
    {
        X = x;
        Y = y;
        Z = z;
        IsValid = true;
    }

    public float X { get; }

    public float Y { get; }

    public float Z { get; }

    public bool IsValid { get; }

    /// <summary>A point of the enemy field, in cells.</summary>
    public static CombatPositionSnapshot OnField(Vector2 position) => new(position.X, position.Y, 0f);
}

/// <summary>Where a fact stands in the run.</summary>
/// <param name="SequenceId">Counts the facts of all kinds, from 1.</param>
/// <param name="CombatFrame">The frame that began last.</param>
/// <param name="WaveGeneration">The wave of that frame.</param>
/// <param name="RunGeneration">The run of that frame, counted within the scene.</param>
public readonly record struct CombatFactMeta(long SequenceId, int CombatFrame, int WaveGeneration, int RunGeneration);
