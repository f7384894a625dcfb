using System.Globalization;
using System.Numerics;

namespace Tindervale.Gameplay.Combat.Projectiles;

/// <summary>
/// One flying projectile. It belongs to its service, which uses it again for another shot soon after its end: whoever
/// wants to remember one keeps its runtime id.
/// </summary>
public sealed class ProjectileRuntime : ISubTickEvent
{
    public const int NoEffectChargesOverride = -1;
    public const float NoRadius = -1f;
    public const int MaxBounces = 3;
    public const int MaxContinuations = 3;

    private const int MostDigits = 11;

    private readonly List<string> _perkBounceHitEnemyRuntimeIds = [];
    private readonly List<string> _contactHitEnemyRuntimeIds = [];

    private readonly Action<ProjectileRuntime> _reportFinish;

    private int _number;
    private string? _runtimeId;

    internal ProjectileRuntime(Action<ProjectileRuntime> reportFinish) => _reportFinish = reportFinish;

    // PERF: an id costs an allocation for every shot, and most shots are over before anybody has asked for it.
    public string RuntimeId => _runtimeId ??= "projectile_" + _number.ToString(CultureInfo.InvariantCulture);

    public ProjectileOwnerType OwnerType { get; set; }

    public ProjectilePayloadType PayloadType { get; set; }

    public string? SourceWeaponRuntimeId { get; set; }

    public string? SourceEnemyRuntimeId { get; set; }

    public string? SourceEnemyUnitId { get; set; }

    public string? WeaponId { get; set; }

    public bool UseActiveAbilityHitVfx { get; set; }

    /// <summary>The enemy that the projectile follows.</summary>
    public string? TargetEnemyRuntimeId { get; set; }

    /// <summary>The enemy that takes the impact, if that is not the one followed.</summary>
    public string? PlannedImpactEnemyRuntimeId { get; set; }

    public string? TargetWeaponRuntimeId { get; set; }

    public ProjectileDamageSourceKind DamageSourceKind { get; set; }

    /// <summary>The damage before a critical hit; bounces, continuations and contact hits start from it.</summary>
    public int BaseDamage { get; set; }

    public int Damage { get; set; }

    public bool IsCritical { get; set; }

    public bool UsesAbilityInstantKillOverride { get; set; }

    public bool UsePerkHitFx { get; set; }

    public bool UseMasteryPoisonVisuals { get; set; }

    public bool UseShamanAdjacentPoisonHitVfx { get; set; }

    /// <summary>Status charges in place of the weapon's own; below 0 leaves those.</summary>
    public int EffectChargesOverride { get; set; }

    public int RemainingPerkBounceCount { get; set; }

    public int RemainingDirectionalContinuationCount { get; set; }

    /// <summary>The chance of one continuation more, rolled once the sure ones are spent.</summary>
    public float DirectionalContinuationChanceRemainder { get; set; }

    /// <summary>Whether the projectile hits the enemies that it flies through.</summary>
    public bool UsesContactDamage { get; set; }

    /// <summary>The radius of contact hits; below 0 uses the default.</summary>
    public float ContactDamageRadius { get; set; }

    public float ImpactRadius { get; set; }

    /// <summary>Whether the projectile hits everything in an upright band, as a wave does.</summary>
    public bool UsesVerticalLineContactDamage { get; set; }

    /// <summary>How far up the stronger hits reach: -infinity is not at all, +infinity is not known before the first.</summary>
    public float InitialDamageEndWorldY { get; set; }

    public float InitialDamageDeltaY { get; set; }

    public float InitialDamageMultiplier { get; set; }

    public bool UseFirefighterCorrosionVisuals { get; set; }

    public bool IsPerkBounceProjectile { get; set; }

    public bool UseSkillVisuals { get; set; }

    /// <summary>Whether the projectile steers to where its target will be.</summary>
    public bool IsSoftHomingEnabled { get; set; }

    public float DisableWeaponStunDuration { get; set; }

    public bool ContinueToLastTargetPositionOnTargetLost { get; set; }

    public Vector3 StartPosition { get; set; }

    public Vector3 Position { get; set; }

    public Vector3 TargetPosition { get; set; }

    public Vector3 PredictedTargetPosition { get; set; }

    public Vector3 LastValidPredictedTargetPosition { get; set; }

    public bool HasLastValidPredictedTargetPosition { get; set; }

    public Vector3 LaunchDirection { get; set; }

    /// <summary>The direction of flight: a unit vector, or zero.</summary>
    public Vector3 Direction { get; set; }

    public float Speed { get; set; }

    public float RemainingLifetime { get; set; }

    public float MaxDistance { get; set; }

    public float TravelDistance { get; set; }

    public float ElapsedTime { get; set; }

    /// <summary>When the flight ended, in seconds since the launch.</summary>
    public float FinishSortTime { get; set; }

    /// <summary>When the flight ended, in seconds from the start of that frame.</summary>
    public float FinishFrameOffsetSeconds { get; set; }

    /// <summary>Whether the projectile was fired within a frame, and flies only what was left of that one.</summary>
    public bool HasInitialSimulationDeltaSeconds { get; set; }

    public float InitialSimulationDeltaSeconds { get; set; }

    public float ExpectedFlightDuration { get; set; }

    public float InitialTargetDistance { get; set; }

    public bool HasFinished { get; set; }

    public ProjectileFinishReason FinishReason { get; set; }

    public bool HasInitialDamageBonus => InitialDamageMultiplier > 1f && !float.IsNegativeInfinity(InitialDamageEndWorldY);

    /// <summary>The first hit has yet to say where the stronger hits end.</summary>
    public bool HasPendingInitialDamageEnd => InitialDamageMultiplier > 1f && float.IsPositiveInfinity(InitialDamageEndWorldY);

    private string? SourceRuntimeId => string.IsNullOrEmpty(SourceWeaponRuntimeId) ? SourceEnemyRuntimeId : SourceWeaponRuntimeId;

    internal IReadOnlyList<string> PerkBounceHitEnemyRuntimeIds => _perkBounceHitEnemyRuntimeIds;

    public bool IsWithinInitialDamageRange(float worldY) => HasInitialDamageBonus && worldY <= InitialDamageEndWorldY;

    public void SetInitialDamageEndWorldYFromFirstHit(float firstHitWorldY)
    {
        if (HasPendingInitialDamageEnd) InitialDamageEndWorldY = firstHitWorldY + InitialDamageDeltaY;
    }

    public void AddPerkBounceHitEnemyRuntimeId(string? runtimeId) => AddId(_perkBounceHitEnemyRuntimeIds, runtimeId);

    public bool HasPerkBounceHitEnemyRuntimeId(string? runtimeId) => HasId(_perkBounceHitEnemyRuntimeIds, runtimeId);

    public void CopyPerkBounceHitEnemyRuntimeIdsFrom(ProjectileRuntime? source) =>
        CopyIds(source?._perkBounceHitEnemyRuntimeIds, _perkBounceHitEnemyRuntimeIds);

    public void AddContactHitEnemyRuntimeId(string? runtimeId) => AddId(_contactHitEnemyRuntimeIds, runtimeId);

    public bool HasContactHitEnemyRuntimeId(string? runtimeId) => HasId(_contactHitEnemyRuntimeIds, runtimeId);

    public void CopyContactHitEnemyRuntimeIdsFrom(ProjectileRuntime? source) =>
        CopyIds(source?._contactHitEnemyRuntimeIds, _contactHitEnemyRuntimeIds);

    void ISubTickEvent.Replay() => _reportFinish(this);

    int ISubTickEvent.CompareStableId(ISubTickEvent other) => other is ProjectileRuntime projectile ? CompareFinishId(projectile) : 0;

    /// <summary>
    /// Compares two projectiles by the text "source|target|planned target|kind|runtime id", which is the same whatever order the shots were
    /// fired in.
    /// </summary>
    internal int CompareFinishId(ProjectileRuntime other)
    {
        var order = ComparePart(SourceRuntimeId, other.SourceRuntimeId);
        if (order == 0) order = ComparePart(TargetEnemyRuntimeId, other.TargetEnemyRuntimeId);
        if (order == 0) order = ComparePart(PlannedImpactEnemyRuntimeId, other.PlannedImpactEnemyRuntimeId);
        if (order == 0) order = ComparePart(DamageSourceKind.ToString(), other.DamageSourceKind.ToString());
        if (order != 0) return order;
        Span<char> number = stackalloc char[MostDigits];
        Span<char> otherNumber = stackalloc char[MostDigits];
        _number.TryFormat(number, out var length, provider: CultureInfo.InvariantCulture);
        other._number.TryFormat(otherNumber, out var otherLength, provider: CultureInfo.InvariantCulture);
        return number[..length].SequenceCompareTo(otherNumber[..otherLength]);
    }

    /// <summary>Resets a pooled record to a new projectile that has not been aimed yet.</summary>
    internal void Renew(int number)
    {
        _perkBounceHitEnemyRuntimeIds.Clear();
        _contactHitEnemyRuntimeIds.Clear();
        _number = number;
        _runtimeId = null;
        OwnerType = ProjectileOwnerType.Weapon;
        PayloadType = ProjectilePayloadType.None;
        SourceWeaponRuntimeId = SourceEnemyRuntimeId = SourceEnemyUnitId = WeaponId = null;
        TargetEnemyRuntimeId = PlannedImpactEnemyRuntimeId = TargetWeaponRuntimeId = null;
        DamageSourceKind = ProjectileDamageSourceKind.Normal;
        BaseDamage = Damage = 0;
        IsCritical = UsesAbilityInstantKillOverride = false;
        UseActiveAbilityHitVfx = UsePerkHitFx = UseMasteryPoisonVisuals = UseShamanAdjacentPoisonHitVfx = false;
        UseFirefighterCorrosionVisuals = IsPerkBounceProjectile = UseSkillVisuals = false;
        EffectChargesOverride = NoEffectChargesOverride;
        RemainingPerkBounceCount = RemainingDirectionalContinuationCount = 0;
        DirectionalContinuationChanceRemainder = 0f;
        UsesContactDamage = UsesVerticalLineContactDamage = false;
        ContactDamageRadius = ImpactRadius = NoRadius;
        InitialDamageEndWorldY = float.NegativeInfinity;
        InitialDamageDeltaY = 0f;
        InitialDamageMultiplier = 1f;
        DisableWeaponStunDuration = 0f;
        IsSoftHomingEnabled = ContinueToLastTargetPositionOnTargetLost = HasLastValidPredictedTargetPosition = false;
        StartPosition = Position = TargetPosition = PredictedTargetPosition = LastValidPredictedTargetPosition = default;
        LaunchDirection = Direction = default;
        Speed = RemainingLifetime = MaxDistance = TravelDistance = ElapsedTime = 0f;
        FinishSortTime = FinishFrameOffsetSeconds = 0f;
        HasInitialSimulationDeltaSeconds = false;
        InitialSimulationDeltaSeconds = ExpectedFlightDuration = InitialTargetDistance = 0f;
        HasFinished = false;
        FinishReason = ProjectileFinishReason.None;
    }

    // PERF: the whole text would cost an allocation for every two shots that land together.
    private static int ComparePart(string? part, string? other)
    {
        part ??= "";
        other ??= "";
        var length = Math.Min(part.Length, other.Length);
        var order = string.CompareOrdinal(part, 0, other, 0, length);
        if (order != 0 || part.Length == other.Length) return order;
        return part.Length < other.Length ? '|'.CompareTo(other[length]) : part[length].CompareTo('|');
    }

    private static void AddId(List<string> ids, string? id)
    {
        if (!string.IsNullOrEmpty(id) && !ids.Contains(id)) ids.Add(id);
    }

    private static bool HasId(List<string> ids, string? id) => !string.IsNullOrEmpty(id) && ids.Contains(id);

    private static void CopyIds(List<string>? from, List<string> to)
    {
        if (from is null || ReferenceEquals(from, to)) return;
        to.Clear();
        to.AddRange(from);
    }
}
