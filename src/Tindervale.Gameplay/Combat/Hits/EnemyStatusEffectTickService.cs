/*
 * Advances the enemies' statuses by the elapsed time, temporary states first and poison after
 * them. A tick does nothing when the controller is null or its state is not Battle, so statuses
 * stand still outside the fight.
 */
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;

namespace Tindervale.Gameplay.Combat.Hits;

/// <summary>Runs the enemies' statuses while a battle is fought.</summary>
public sealed class EnemyStatusEffectTickService
{
    private readonly EnemyEffectResolver _enemyEffectResolver;
    /// <summary>
    /// May be null; it is handed on as it is to the poison tick.
    /// </summary>
    private readonly Action<DamageTooltipRequest>? _damageTooltipHandler;

    public EnemyStatusEffectTickService(
        EnemyEffectResolver enemyEffectResolver, Action<DamageTooltipRequest>? damageTooltipHandler)
    {
        ArgumentNullException.ThrowIfNull(enemyEffectResolver);
        _enemyEffectResolver = enemyEffectResolver;
        _damageTooltipHandler = damageTooltipHandler;
    }

    /// <summary>
    /// The values go to a static class, so they are not limited to this instance.
    /// </summary>
    public void ConfigureSlowDecay(float intervalSeconds, int chargesPerTick) =>
        EnemyEffectChargeRules.ConfigureSlowDecay(intervalSeconds, chargesPerTick);

    public void TickStatusEffects(BattleController? battleController, float deltaTime)
    {
        if (battleController is not { State: BattleState.Battle }) return;
        _enemyEffectResolver.TickTemporaryStates(battleController, deltaTime);
        _enemyEffectResolver.TickPoison(battleController, deltaTime, _damageTooltipHandler);
    }
}
