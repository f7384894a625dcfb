/*
 * Answers where enemies and cells are in the world, and passes requests for effects on to the
 * presenters and views that show them. Positions come from an enemy's living view if there is one,
 * otherwise from the grid mapper. Requests about a single enemy go through ViewOf, those about
 * field effects to the field effect presenters.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat.Effects;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Client.Presentation.Enemies;

// Position queries, and the effects that other presenters request.
public sealed partial class EnemyFieldPresenter
{
    /// <summary>Where an enemy is seen. Returns false between runs.</summary>
    public bool TryGetEnemyWorldPosition(EnemyRuntime? enemy, out Vector3 worldPosition)
    {
        worldPosition = Vector3.Zero;
        // Without a mapper even an enemy that has a view gets no position; the result is then zero
        // and must not be used.
        if (enemy is null || _gridToWorldMapper is null) return false;
        // The view comes first, since it is what the player sees. An enemy without a living view
        // is placed by its path position.
        worldPosition = _registry.TryGet(enemy.RuntimeId, out var view) && view.IsAlive()
            ? view.Transform.Position
            : _gridToWorldMapper.ToWorld(enemy.PathPosition);
        return true;
    }

    /// <summary>Where shots at an enemy go.</summary>
    public bool TryGetEnemyShootWorldPosition(EnemyRuntime? enemy, out Vector3 worldPosition)
    {
        // Success also means that the enemy is not null, which the next line relies on. A view
        // without a living shoot point leaves the position found here.
        if (!TryGetEnemyWorldPosition(enemy, out worldPosition)) return false;
        if (_registry.TryGet(enemy!.RuntimeId, out var view) && view.IsAlive() && view.ShootPointTransform.IsAlive())
            worldPosition = view.ShootPointTransform.Position;
        return true;
    }

    /// <param name="fieldPosition">In cells.</param>
    public bool TryGetWorldPosition(Vector2 fieldPosition, out Vector3 worldPosition)
    {
        // False comes with a zero position, which could also be a real place, so callers must
        // check the result.
        worldPosition = _gridToWorldMapper?.ToWorld(fieldPosition) ?? Vector3.Zero;
        return _gridToWorldMapper is not null;
    }

    /// <summary>Restores the base's gate after a lost run.</summary>
    public void ResetFinishRoad() => _roadPresenter.PlayReset();

    /// <summary>Starts the path preview and returns its duration in seconds.</summary>
    public float PlayLevelStartPathPreview(int arrowCount, float spawnInterval, float arrowSpeed) =>
        _pathPreviewPresenter.Play(arrowCount, spawnInterval, arrowSpeed);

    public void HandleEnemyDamagedWithHpBarDamageFeedback(
        EnemyRuntime? enemy, int damageAmount, bool isCritical, bool playHpBarDamageFeedback) =>
        ViewOf(enemy)?.HandleDamagedWithHpBarDamageFeedback(damageAmount, isCritical, playHpBarDamageFeedback);

    public void PlayElectrifiedTrigger(EnemyRuntime? enemy) => ViewOf(enemy)?.PlayElectrifiedTrigger();

    public void PlayBossAbilityTrigger(EnemyRuntime? enemy, string? triggerName) => ViewOf(enemy)?.PlayOptionalTrigger(triggerName);

    /// <summary>Removes the status visuals from a cleansed enemy at once.</summary>
    public void SyncEnemyRuntimeStateAfterCleanse(EnemyRuntime? enemy)
    {
        if (ViewOf(enemy) is not { } view) return;
        // The state is synced first and the corrosion visuals are cleared after it, so the
        // clearing has the last word.
        view.SyncRuntimeState(enemy);
        view.ForceClearCorrosionVisuals();
    }

    public void RenderFieldEffects(IReadOnlyList<EnemyFieldEffectRuntime>? runtimes) => _fieldEffectPresenter.Render(runtimes);

    /// <summary>
    /// The trap is addressed by the runtime id of its source weapon, as are its snap effects and
    /// its world center below.
    /// </summary>
    public void SetShotgunTrapAbilityActive(string? sourceWeaponRuntimeId, bool isActive) =>
        _fieldEffectPresenter.SetShotgunTrapAbilityActive(sourceWeaponRuntimeId, isActive);

    public void PlayShotgunTrapInstaKill(string? sourceWeaponRuntimeId) =>
        _fieldEffectPresenter.PlayShotgunTrapInstaKill(sourceWeaponRuntimeId);

    public void PlayShotgunTrapBossDamage(string? sourceWeaponRuntimeId) =>
        _fieldEffectPresenter.PlayShotgunTrapBossDamage(sourceWeaponRuntimeId);

    public bool TryGetFieldEffectWorldCenter(string? sourceWeaponRuntimeId, out Vector3 worldPosition) =>
        _fieldEffectPresenter.TryGetWorldCenterForSourceWeapon(sourceWeaponRuntimeId, out worldPosition);

    /// <summary>
    /// Unlike the calls above, this takes a weapon id and a cell, not the runtime id of a weapon.
    /// </summary>
    public void ShowFieldEffectPreview(string? weaponId, GridCoord origin, EnemyFieldEffectShapeType shapeType) =>
        _fieldEffectPreviewPresenter.Show(weaponId, origin, shapeType);

    public void HideFieldEffectPreview() => _fieldEffectPreviewPresenter.Hide();

    /// <summary>
    /// Gives null for a null enemy, one that is not registered, or one whose view is destroyed. The
    /// callers then do nothing, so a late request for an enemy that has gone is dropped without an
    /// error.
    /// </summary>
    private EnemyView? ViewOf(EnemyRuntime? enemy) =>
        enemy is not null && _registry.TryGet(enemy.RuntimeId, out var view) && view.IsAlive() ? view : null;
}
