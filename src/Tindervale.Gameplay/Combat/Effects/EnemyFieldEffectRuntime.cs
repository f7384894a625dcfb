using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Gameplay.Combat.Effects;

/// <summary>Where the source weapon stands, for the views.</summary>
public sealed class BackpackPlacementDataSource
{
    public GridCoord Origin { get; set; }

    /// <summary>The weapon's cells, as offsets from the origin.</summary>
    public IReadOnlyList<GridCoord> ShapeCells { get; set; } = [];
}

/// <summary>The stretch of the enemy field that one weapon holds under fire.</summary>
public sealed class EnemyFieldEffectRuntime
{
    public EnemyFieldEffectStats Stats;

    public string RuntimeId { get; set; } = "";

    public string SourceWeaponRuntimeId { get; set; } = "";

    public string WeaponId { get; set; } = "";

    public int Tier { get; set; }

    public EnemyFieldEffectType EffectType { get; set; }

    public EnemyFieldEffectShapeType ShapeType { get; set; }

    public WeaponAppliedEffectType AppliedEffectType { get; set; }

    public string? TalentDamageDebugInfo { get; set; }

    public float BonusCritChanceAgainstEnemiesInActiveCells { get; set; }

    public int MasteryFieldDamagePoisonChargesOnHit { get; set; }

    public float DamageMultiplier { get; set; } = 1f;

    public int AreaScaleMultiplier { get; set; } = 1;

    public bool IsAbilityEnhanced { get; set; }

    public bool IsShamanFieldPoisonTrapActive { get; set; }

    public bool IsShotgunTrapAbilityCasting { get; set; }

    public float TimeUntilNextTick { get; set; }

    public BackpackPlacementDataSource Placement { get; } = new();

    /// <summary>The cells of the enemy field that the area covers, each once.</summary>
    public List<GridCoord> OccupiedFieldCells { get; } = [];

    // PERF: made once, because every area ticks many times in a battle.
    internal Action? ApplyFirstTick { get; set; }

    internal Action? ApplyFurtherTick { get; set; }

    /// <summary>Whether the enemy stands in the area, or died there.</summary>
    public bool Covers(EnemyRuntime? enemy) => enemy is not null && OccupiedFieldCells.Contains(
        new GridCoord(Numbers.FloorToInt(enemy.PathPosition.X), Numbers.FloorToInt(enemy.PathPosition.Y)));
}
