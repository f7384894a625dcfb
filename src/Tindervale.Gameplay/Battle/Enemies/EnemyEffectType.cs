namespace Tindervale.Gameplay.Battle.Enemies;

/// <summary>The statuses that weapons leave on enemies, each counted in charges. All four are negative effects.</summary>
public enum EnemyEffectType
{
    None = 0,
    Slow = 1,
    Poison = 2,
    Electrified = 3,
    Corrosion = 4,
}
