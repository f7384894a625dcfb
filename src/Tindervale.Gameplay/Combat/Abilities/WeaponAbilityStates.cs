namespace Tindervale.Gameplay.Combat.Abilities;

public enum WeaponAbilityCastFailureReason
{
    None = 0,
    BattleOnly = 1,
    GlobalCooldownActive = 2,

    /// <summary>No roster, or a blank weapon id.</summary>
    WeaponTypeNotFound = 3,

    NoReadyInstance = 4,
    AbilityUnavailable = 5,
    PersonalCooldownActive = 6,
    AlreadyCasting = 7,
    AttackLocked = 8,

    /// <summary>The weapon is about to shoot, or stunned.</summary>
    RuntimeBusy = 9,
}

/// <summary>What all abilities of a run share.</summary>
public sealed class WeaponAbilityGlobalRuntimeState
{
    private readonly List<WeaponAbilityWeaponTypeAggregateState> _weaponTypeAggregates = [];

    public bool IsAutoCastEnabled { get; internal set; } = true;

    /// <summary>Seconds until the player may cast again.</summary>
    public float GlobalCooldownRemaining { get; internal set; }

    /// <summary>The weapon whose cast began last and has not ended.</summary>
    public string? CurrentCastingRuntimeId { get; internal set; }

    public long CurrentCastToken { get; internal set; }

    /// <summary>One for each kind of weapon that has abilities on the board, in the order of the roster.</summary>
    public IReadOnlyList<WeaponAbilityWeaponTypeAggregateState> WeaponTypeAggregates => _weaponTypeAggregates;

    internal List<WeaponAbilityWeaponTypeAggregateState> MutableAggregates => _weaponTypeAggregates;

    public void ResetBattleState()
    {
        CurrentCastingRuntimeId = null;
        GlobalCooldownRemaining = 0f;
        CurrentCastToken = 0;
    }
}

/// <summary>All abilities of one kind of weapon together. Recomputed every frame: read it, do not keep it.</summary>
public sealed class WeaponAbilityWeaponTypeAggregateState
{
    public string WeaponId { get; internal set; } = "";

    public int ReadyCount { get; internal set; }

    /// <summary>The number of weapons of this kind that have the ability: only those of the highest tier.</summary>
    public int MaxLevelInstanceCount { get; internal set; }

    public int CastingCount { get; internal set; }

    /// <summary>The shortest wait among those that cool down; 0 for none.</summary>
    public float NextReadyCooldownRemaining { get; internal set; }

    /// <summary>The full cooldown of the ability that will be ready next.</summary>
    public float NextReadyCooldownDuration { get; internal set; }

    public bool HasAbility { get; internal set; }
}

/// <summary>What the ability button of one kind of weapon shows.</summary>
public readonly record struct WeaponAbilityButtonUiState(
    string WeaponId, bool HasAbility, int ReadyCharges, int TotalMaxLevelInstances, int CastingCount, bool IsButtonEnabled,
    bool IsGlobalCooldownBlocking, float GlobalCooldownRemaining, float NextReadyCooldownRemaining, float CooldownFillNormalized);

public sealed class WeaponAbilityAutoCastUiState
{
    public bool IsEnabled { get; internal set; }

    public bool IsBattleActive { get; internal set; }

    public bool IsGlobalCooldownBlocking { get; internal set; }

    public float GlobalCooldownRemaining { get; internal set; }
}
