using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Effects;

namespace Tindervale.Gameplay.Meta.Collection;

/// <summary>Credits every kill to the killer's card at once, whether the run is won or not.</summary>
public sealed class WeaponCardKillXpService(WeaponCardProgressionService progressionService) : IWeaponKillListener
{
    private readonly WeaponCardProgressionService _progressionService =
        progressionService ?? throw new ArgumentNullException(nameof(progressionService));

    /// <summary>Credits the kill to the weapon, or to its summoner if it was summoned.</summary>
    public void HandleEnemyKilledByWeapon(WeaponRuntime? weapon, EnemyRuntime? enemy)
    {
        if (string.IsNullOrWhiteSpace(weapon?.WeaponId)) return;
        var isSummoned = weapon.IsTemporaryBattleWeapon && !string.IsNullOrWhiteSpace(weapon.ProcPerkOwnerWeaponId);
        _progressionService.AddKillXp(isSummoned ? weapon.ProcPerkOwnerWeaponId : weapon.WeaponId, 1);
    }

    public void HandleEnemyKilledBySpawnedWorldEffect(SpawnedWorldEffectRuntime? effect, EnemyRuntime? enemy) =>
        _progressionService.AddKillXp(effect?.WeaponId, 1);
}
