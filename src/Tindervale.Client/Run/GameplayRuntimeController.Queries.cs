/*
 * Answers questions about the battle from the loaded configuration, the theme, the views and the
 * run's live state. Reads of `_run` and `_config` are null-tolerant, so callers get an empty list,
 * zero or full base HP instead of an exception when no run exists. Position queries go to the HUD
 * or the views and report through their bool result whether the point may be used. The lumberjack
 * methods are different: they open backpack cells and refresh weapon stats, so calling them twice
 * opens more cells.
 */
using System.Numerics;
using Tindervale.Client.Presentation;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Combat.Abilities;
using Tindervale.Gameplay.Content.Configs;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Meta.Activities;

namespace Tindervale.Client.Run;

// Queries about the run. Without a run they return neutral values.
public sealed partial class GameplayRuntimeController
{
    private const float FullPercent = 100f;

    public int AvailableLevelCount => _levelDatabase.LevelCount;

    public Camera? WorldCamera => _presentationSettings.cameras?.worldCamera;

    public Camera? UICamera => _presentationSettings.cameras?.uiCamera;

    public Transform? ProjectilesRoot => _presentationSettings.roots.projectilesRoot;

    public BossIntroPresentationSettings BossIntroPresentation => _presentationSettings.bossIntro;

    public WeaponVisualCatalog? WeaponVisualCatalog => _presentationSettings.visuals.weaponVisualCatalog;

    public WeaponStatPresentationConfig? WeaponStatPresentationConfig => _presentationSettings.visuals.weaponStatPresentationConfig;

    public VisualThemeCatalog? VisualThemeCatalog => _presentationSettings.visuals.visualThemeCatalog;

    /// <summary>
    /// The theme that the level configuration names. It can differ from `ActiveThemeId`, which is
    /// read from the theme actually held in `_theme`.
    /// </summary>
    public string CurrentLevelThemeId => CurrentLevelConfig?.themeId ?? "";

    public string RequestedThemeId => _theme.RequestedThemeId;

    public string ActiveThemeSource => _theme.Source;

    public VisualThemeConfig? ActiveVisualTheme => _theme.Theme;

    public string ActiveThemeId => _theme.Theme?.ThemeId ?? "";

    public string ActiveThemeDisplayName => _theme.Theme?.DisplayName ?? "";

    public bool HasActiveTheme => _theme.Theme is not null;

    // Where the run's configuration came from, for developers.
    public string GetLevelConfigSourceDebugLabel => GameplayRemoteConfigDebugLabels.Source(_config?.LevelConfigDebugInfo);

    public string GetLevelConfigDetailsDebugLabel => GameplayRemoteConfigDebugLabels.Details(_config?.LevelConfigDebugInfo);

    public string GetLevelConfigRemoteMetaDebugLabel => GameplayRemoteConfigDebugLabels.RemoteMeta(_config?.LevelConfigDebugInfo);

    public string GetLevelConfigFallbackDebugLabel => GameplayRemoteConfigDebugLabels.Fallback(_config?.LevelConfigDebugInfo);

    public string GetLayoutConfigSourceDebugLabel => GameplayRemoteConfigDebugLabels.Source(_config?.LayoutConfigDebugInfo);

    public string GetLayoutConfigDetailsDebugLabel => GameplayRemoteConfigDebugLabels.Details(_config?.LayoutConfigDebugInfo);

    public string GetLayoutConfigRemoteMetaDebugLabel => GameplayRemoteConfigDebugLabels.RemoteMeta(_config?.LayoutConfigDebugInfo);

    public string GetLayoutConfigFallbackDebugLabel => GameplayRemoteConfigDebugLabels.Fallback(_config?.LayoutConfigDebugInfo);

    public string GetLevelRewardsAndHpConfigSourceDebugLabel =>
        GameplayRemoteConfigDebugLabels.Source(_config?.LevelRewardsAndHpConfigDebugInfo);

    public string GetLevelRewardsAndHpConfigDetailsDebugLabel =>
        GameplayRemoteConfigDebugLabels.Details(_config?.LevelRewardsAndHpConfigDebugInfo);

    public string GetLevelRewardsAndHpConfigRemoteMetaDebugLabel =>
        GameplayRemoteConfigDebugLabels.RemoteMeta(_config?.LevelRewardsAndHpConfigDebugInfo);

    public string GetLevelRewardsAndHpConfigFallbackDebugLabel =>
        GameplayRemoteConfigDebugLabels.Fallback(_config?.LevelRewardsAndHpConfigDebugInfo);

    /// <summary>
    /// The abilities are told whether the battle is in its `Battle` state, so the button states can
    /// differ between a wave and the time around it.
    /// </summary>
    public IReadOnlyList<WeaponAbilityButtonUiState> GetWeaponAbilityButtonUiStates() =>
        _run?.Abilities.GetButtonUiStates(_run.Battle.State == BattleState.Battle) ?? [];

    public bool TryGetWeaponAbilityButtonWorldPosition(string? weaponId, out Vector3 worldPosition) =>
        _hudView.TryGetWeaponAbilityButtonWorldPosition(weaponId, out worldPosition);

    public bool TryGetEnemyWorldPosition(EnemyRuntime? enemy, out Vector3 worldPosition) =>
        _views.Bridge.TryGetEnemyWorldPosition(enemy, out worldPosition);

    public bool TryGetEnemyFieldEffectWorldCenter(string? sourceWeaponRuntimeId, out Vector3 worldPosition) =>
        _views.EnemyField.TryGetFieldEffectWorldCenter(sourceWeaponRuntimeId, out worldPosition);

    public bool TryGetWeaponTargetDistanceInCells(WeaponRuntime? weapon, EnemyRuntime? enemy, out float distanceInCells) =>
        _views.Bridge.TryGetWeaponTargetDistanceInCells(weapon, enemy, out distanceInCells);

    /// <summary>Where the experience for a wave comes from: the middle of the enemy field.</summary>
    public bool TryGetWaveXpRewardSourceWorldPoint(out Vector3 worldPoint)
    {
        // Three sources are tried in turn: the centre of the field, the enemy field root if it is
        // alive, and otherwise the projectiles root. If none can be used the result is false and
        // `worldPoint` must be ignored.
        if (_views.EnemyField.TryGetWorldPosition(BattlefieldViews.FieldCenter, out worldPoint)) return true;
        var roots = _presentationSettings.roots;
        var root = roots.enemyFieldRoot.IsAlive() ? roots.enemyFieldRoot : roots.projectilesRoot;
        if (!root.IsAlive()) return false;
        worldPoint = root.Position;
        return true;
    }

    /// <summary>Lets the lumberjacks fell their trees after a wave. Returns the world positions of the opened cells.</summary>
    public List<Vector3> ResolveLumberjackPostBattleBlockedCellWorldPoints()
    {
        var count = 0;
        // Without a run the count is null, the comparison with null is false, and the loop does
        // not start.
        for (var i = 0; i < _run?.Weapons.Runtimes.Count; i++)
        {
            var weapon = _run.Weapons.Runtimes[i];
            // Each matching weapon opens one cell, so two copies count as two. Weapons that exist
            // only for the battle do not count: two placed lumberjacks and one temporary one ask
            // for 2 cells.
            if (!weapon.IsTemporaryBattleWeapon && WeaponDatabase?.FindWeaponDefinition(weapon.WeaponId)?.ClearsBlockedCellsAfterBattle() == true)
                count++;
        }

        return ResolveLumberjackPostBattleBlockedCellWorldPoints(count);
    }

    public List<Vector3> ResolveLumberjackPostBattleBlockedCellWorldPoints(int blockedCellUnlockRequestCount)
    {
        var points = new List<Vector3>();
        // A count of zero or less, a missing run or a missing backpack gives an empty list, not
        // null.
        if (_run is not { } run || _backpackShopDragController.CurrentBackpackService is not { } backpack || blockedCellUnlockRequestCount <= 0)
            return points;
        // The cells are copied first, so that unlocking them in the loop cannot disturb the
        // enumeration of `BlockedCells`. `Take` also caps the request: 3 asked for with 2 still
        // blocked gives 2.
        List<GridCoord> cells = [.. backpack.BlockedCells.Take(blockedCellUnlockRequestCount)];
        foreach (var cell in cells)
        {
            // A cell that cannot be unlocked is skipped and not replaced by another, so the list
            // may be shorter than the request.
            if (!backpack.TryUnlockCell(cell)) continue;
            points.Add(_backpackShopDragController.GetBlockedCellWorldPosition(cell));
            _backpackShopDragController.PlayLumberBlockedCellUnlock(cell);
        }

        // The refreshes below are needed only if at least one cell was opened.
        if (points.Count == 0) return points;
        _backpackShopDragController.RefreshBlockedCells();
        // Opened cells can feed into weapon stats, so these are recomputed once, after all cells
        // of the request.
        run.Weapons.RefreshDerivedCombatState();
        return points;
    }

    private float CalculatePlayerBaseDps() => PlayerBaseDpsCalculator.Calculate(_run?.Weapons.Runtimes);

    /// <summary>
    /// An active dungeon launch has its own numbering and takes precedence. Otherwise the
    /// zero-based level index is raised by one, so index 0 is shown as level 1.
    /// </summary>
    private int ResolveCurrentDisplayLevelNumber() =>
        _dungeonRunSessionService.TryGetActiveLaunch(out var launch)
            ? DungeonActivityConfig.GetDisplayLevelNumber(launch.LevelIndex)
            : Settings.currentLevelIndex + 1;

    /// <summary>
    /// The pattern demands a starting HP above zero, which also keeps the division valid; without
    /// it the base counts as full. For example 30 of 120 HP gives 25, and HP above the starting
    /// value is clamped to 100.
    /// </summary>
    private float ResolveBaseHpPercent() =>
        _run is { Battle: { StartingBaseHp: > 0f } battle }
            ? Numbers.Clamp01(battle.RunState.BaseHp / battle.StartingBaseHp) * FullPercent
            : FullPercent;

    /// <summary>
    /// Counts the cells that are still blocked, so it falls as cells are opened.
    /// </summary>
    private int ResolveBlockedCellTreeCount() => _backpackShopDragController.CurrentBackpackService?.BlockedCells.Count ?? 0;

    private int GetOpenedBlockedCellCount() => _backpackShopDragController.CurrentBackpackService?.OpenedBlockedCellCount ?? 0;

    private int GetAliveEnemyElectrifiedChargeCount()
    {
        var count = 0;
        for (var i = 0; i < _run?.Battle.RunState.AliveEnemies.Count; i++)
        {
            var enemy = _run.Battle.RunState.AliveEnemies[i];
            // An enemy must be flagged alive and also have HP left, which leaves out those at zero
            // HP still in the list. Negative charges count as zero: living enemies with 2, -1 and
            // 3 charges give 5.
            if (enemy is { IsAlive: true, CurrentHp: > 0 }) count += Math.Max(0, enemy.ElectrifiedCharges);
        }

        return count;
    }

    /// <summary>
    /// The delay is taken from the visual catalog, not from the combat data. A missing catalog or
    /// an unlisted weapon means no delay.
    /// </summary>
    private float ResolveWeaponFireDelaySeconds(WeaponRuntime? runtime) =>
        WeaponVisualCatalog is { } catalog && catalog.TryGetByWeaponId(runtime?.WeaponId, out var config) ? config.FireDelaySeconds : 0f;
}
