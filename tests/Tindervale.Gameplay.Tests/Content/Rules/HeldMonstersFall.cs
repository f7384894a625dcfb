using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Core.Units;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>
/// Fighters can hold a monster on the road for good, and then only its death ends the wave. Poison never wears off, so it kills in
/// the end, unless it always heals.
/// </summary>
internal sealed class HeldMonstersFall : ContentRule
{
    public override IEnumerable<ContentFault> FindFaults(GameContent content) =>
        from unit in content.UnitDatabase.Units
        where PoisonAlwaysHeals(unit.Definition)
        select new ContentFault($"units, {unit.UnitId}, passives", "poison always heals it, so a wave in which it is held never ends");

    private static bool PoisonAlwaysHeals(UnitTypeConfigData unit) => unit.bossAbility switch
    {
        { abilityType: BossAbilityType.PassiveCycle, passiveCycle.passives: var inTurn } => inTurn.Count > 0 && inTurn.TrueForAll(Heals),
        _ => Heals(unit.passive.GetPassiveFlags()),
    };

    private static bool Heals(EnemyPassiveType passives) => passives.HasFlag(EnemyPassiveType.PoisonHeals);
}
