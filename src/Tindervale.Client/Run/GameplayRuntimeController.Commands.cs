/*
 * Passes orders from the scene on to the current run and to the battlefield views. Orders that
 * concern combat go through `_run` and are dropped when it is null, while those for the enemy
 * field and the base's HP bar go to `_views`, which outlive a run. Where an order changes what
 * weapon stats are derived from, such as counters or money, the derived state is recomputed in the
 * same call, after the change. The wallet refresh and the crit chance handler at the end work as a
 * pair through `_isWalletBonusSilent`.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Combat;

namespace Tindervale.Client.Run;

// Commands to the run. Without a run they do nothing.
public sealed partial class GameplayRuntimeController
{
    public void HandleBackpackStateChanged()
    {
        // The runtimes are rebuilt first, so that the bridge syncs the counter attachments against
        // the weapons as they are after the change.
        _rebuildCoordinator.RebuildWeaponRuntimes();
        _views.Bridge.SyncMasteryCounterAttachments();
    }

    /// <summary>Rebuilds the weapon runtimes after perks have changed the weapons' tiers.</summary>
    public void RebuildBackpackCombatState() => _rebuildCoordinator.RebuildWeaponRuntimes();

    /// <summary>
    /// Asks for the contribution refresh only, not for `RebuildWeaponRuntimes`. The tick
    /// coordinator holds the same method as a callback.
    /// </summary>
    public void RefreshPerkDerivedCombatState() => _rebuildCoordinator.RefreshCombatContributionState();

    public void RestoreWeaponAbilityCooldowns(IReadOnlyList<WeaponAbilityCooldownSaveData?>? saveData)
    {
        // Cooldowns go into the weapon runtimes before the abilities are rebuilt from those
        // runtimes. In the other order the abilities would be built without the saved cooldowns.
        _run?.Weapons.RestoreAbilityCooldownSaveData(saveData);
        _run?.Abilities.RebuildFromWeaponRuntimes(_run.Weapons.Runtimes);
    }

    public void ResetMasteryCounters(bool includePersistent)
    {
        _run?.Weapons.ResetMasteryCounters(includePersistent);
        // Recomputed after the reset, so that stats resting on the old counter values do not stay
        // in force.
        _run?.Weapons.RefreshDerivedCombatState();
    }

    public void BindCurrentCurrencyProvider(Func<int>? provider)
    {
        // Ability effects and mastery each read the money through their own reference, so both
        // must get the same provider. It is not stored here: a call made before a run exists has
        // no effect, unlike the perk providers, which `_perks` keeps.
        _run?.AbilityEffects.BindCurrentCurrencyProvider(provider);
        _run?.Weapons.WeaponMasteryRunContext?.SetCurrentCurrencyProvider(provider);
    }

    /// <param name="publishAttributeChange">False for a run's starting money, which shows no bonus label.</param>
    public void RefreshCurrentCurrencyDerivedCombatState(bool publishAttributeChange)
    {
        if (_run is not { } run) return;
        // The previous value is put back at the end rather than false, so that a refresh nested in
        // a silent one does not end the outer silence.
        var wasSilent = _isWalletBonusSilent;
        _isWalletBonusSilent = !publishAttributeChange;
        run.Weapons.RefreshDerivedCombatState();
        // Aura visuals are set from the runtimes, so they have to follow the refresh.
        _backpackShopDragController.PlacedItemsPresenter.SetAuraBuffVisuals(run.Weapons.Runtimes);
        _isWalletBonusSilent = wasSilent;
    }

    /// <summary>Casts a weapon type's ability. Returns true if it was cast, or queued behind a shot in progress.</summary>
    public bool TryManualCastWeaponAbility(string weaponId)
    {
        if (_manualCasts is not null) return _manualCasts.TryCast(weaponId);
        Log.Warning($"GameplayRuntimeController manual weapon ability cast rejected because runtime is not initialized. weaponId='{weaponId}'.");
        return false;
    }

    /// <summary>
    /// Returns false without logging when there is no run. `TickCombat` tries pending casts as its
    /// last step, after the battle has advanced.
    /// </summary>
    public bool QueueManualCastWeaponAbility(string? weaponId) => _manualCasts?.Queue(weaponId) ?? false;

    public bool ResetAllWeaponAbilityCooldowns()
    {
        // The result only says whether there was a run, not whether any ability was on cooldown.
        _run?.Abilities.ResetAllCooldowns(_run.Weapons.Runtimes);
        return _run is not null;
    }

    public bool ResetWeaponAbilityCooldowns(string? weaponId) =>
        _run is not null && _run.Abilities.ResetCooldownsForWeaponType(_run.Weapons.Runtimes, weaponId);

    public void SetPrepPhase(bool isPrepPhase) => _views.EnemyField.SetPrepPhase(isPrepPhase);

    public void SetBackpackHpBarVisible(bool isVisible) => _views.BaseHpBar.SetVisible(isVisible);

    public void RefreshBackpackHpBar() => _views.BaseHpBar.Refresh();

    /// <summary>Lets the player mend the base for an ad, from the base's own HP bar.</summary>
    public void ConfigureBackpackHpBarAdsButton(
        string? placement, Func<bool>? shouldShowAdsButton, Func<bool>? hasAdSkipTicket, Action? trackAdsOfferShown,
        Action? handleAdsRewardedSuccess, Action? trackAdsClick) => _views.BaseHpBar.ConfigureAdsButton(
        placement, shouldShowAdsButton, hasAdSkipTicket, trackAdsOfferShown, handleAdsRewardedSuccess, trackAdsClick);

    public void ResetFinishRoad() => _views.EnemyField.ResetFinishRoad();

    /// <summary>Scales the enemy and weapon views for video recordings.</summary>
    public void SetOstrelGamesPresentationScales(float enemyScale, float weaponScale)
    {
        _views.EnemyField.SetViewScale(enemyScale);
        _backpackShopDragController.PlacedItemsPresenter.SetWeaponVisualScale(weaponScale);
    }

    /// <summary>
    /// Writes a warning and does nothing else, so callers must not expect the game to stop.
    /// </summary>
    public void DebugPauseEditorAfterNextWeaponFired() =>
        Log.Warning("GameplayRuntimeController can pause after the next shot only in the editor.");

    /// <summary>Shows the enemies' road with arrows, and completes when the last one has gone.</summary>
    public async Task PlayLevelStartPathPreviewAsync(CancellationToken cancellationToken)
    {
        if (!Settings.enablePathPreviewAtLevelStart) return;
        await Frames.Delay(Settings.pathPreviewDelayBeforeFirstArrow, cancellationToken);
        var duration = _views.EnemyField.PlayLevelStartPathPreview(
            Settings.pathPreviewArrowCount, Settings.pathPreviewArrowSpawnInterval, Settings.pathPreviewArrowSpeed);
        // The wait covers the arrows plus the closing delay, with a negative delay counted as
        // zero: 2 s of arrows and a delay of 0.5 give 2.5 s, a delay of -1 gives 2 s. If the
        // preview reports no duration, the closing delay is skipped too.
        if (duration > 0f) await Frames.Delay(duration + MathF.Max(Settings.pathPreviewDelayAfterLastArrow, 0f), cancellationToken);
    }

    /// <summary>Restarts the wave that has just been lost.</summary>
    public bool RestartCurrentWaveFromRevive()
    {
        if (_run is not { } run) return false;
        // What is left of the lost wave goes before the battle restarts, so that old projectiles,
        // effects and summoned weapons do not act in the new attempt. The effect views are cleared
        // here as well, because they are otherwise only brought up to date by the next `Tick`.
        run.Projectiles.Clear();
        run.WorldEffects.Clear();
        _views.WorldEffects.Clear();
        _rebuildCoordinator.ClearBattleSummonedWeapons();
        return run.Battle.RestartCurrentWaveFromRevive();
    }

    private void HandleMineWalletThresholdCritChanceBonusChanged(WeaponRuntime runtime, MineWalletThresholdCritChanceBonusChange change)
    {
        // Only the announcement is held back while the flag is set; the change itself has already
        // been worked out by the weapon refresh.
        if (!_isWalletBonusSilent) _facts.Publisher.PublishMineWalletThresholdCritChanceBonusChanged(runtime, change);
    }
}
