/*
 * Gathers what a weapon's card shows from the weapon, level, layout and reward databases, the
 * visual catalog and the player's save. Both public methods go through Build and differ only in
 * the catalog and the sprites they use. Build trims the id, looks up the visual config and the
 * definition, and derives the damage type, the progression and the unlock level from them, in that
 * order. The lookups answer with null, false or NoUnlockLevel when a database is absent, which
 * lets Build finish with partial data. The factory keeps no state between calls.
 */
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Menu.Collection;

/// <summary>
/// Builds the state of a weapon's card from the databases and the save. Missing data leaves fields empty, but a card is
/// always returned.
/// </summary>
public sealed class WeaponCardStateFactory(
    CollectionsDomainService collectionsDomainService,
    ProjectSaveState? projectSaveState,
    LevelDatabaseSO? levelDatabase,
    LayoutDatabaseSO? layoutDatabase,
    WaveRewardsDatabaseSO? waveRewardsDatabase,
    WeaponDatabaseSO? weaponDatabase,
    WeaponVisualCatalog? weaponVisualCatalog,
    WeaponUpgradePreviewBuilder weaponUpgradePreviewBuilder,
    WeaponCardProgressionService weaponCardProgressionService)
{
    /// <summary>
    /// Stands for the level when there is no reward database to ask.
    /// </summary>
    private const int NoUnlockLevel = -1;

    /// <summary>
    /// The three services checked here are called for every card, so a missing one fails at
    /// construction. The other dependencies may be null and are tested where they are used.
    /// </summary>
    private readonly CollectionsDomainService _collections =
        collectionsDomainService ?? throw new ArgumentNullException(nameof(collectionsDomainService));
    private readonly WeaponUpgradePreviewBuilder _previewBuilder =
        weaponUpgradePreviewBuilder ?? throw new ArgumentNullException(nameof(weaponUpgradePreviewBuilder));
    private readonly WeaponCardProgressionService _progression =
        weaponCardProgressionService ?? throw new ArgumentNullException(nameof(weaponCardProgressionService));

    /// <summary>Builds a collection card, with its portrait and damage type badge.</summary>
    /// <param name="catalog">Overrides the injected catalog if given.</param>
    public WeaponCardState CreateCollectionState(string? weaponId, WeaponVisualCatalog? catalog) =>
        Build(weaponId, catalog.IsAlive() ? catalog : weaponVisualCatalog, isForCollection: true);

    /// <summary>Builds a card with the weapon's picture at its highest tier and without the damage type badge.</summary>
    public WeaponCardState Create(string? weaponId) => Build(weaponId, weaponVisualCatalog, isForCollection: false);

    /// <summary>
    /// The definition's type wins, and the visual config is asked only when that type is Unknown or
    /// None. Frost in the definition and Poison in the config give Frost; None and Poison give
    /// Poison. Without a config the definition's answer stands.
    /// </summary>
    private static WeaponDamageType ResolveDamageType(WeaponDefinitionData? definition, WeaponVisualConfig? look)
    {
        var authored = definition?.GetResolvedDamageType() ?? WeaponDamageType.Unknown;
        return authored is WeaponDamageType.Unknown or WeaponDamageType.None && look is not null ? look.DamageType : authored;
    }

    /// <summary>
    /// The applied effect names the type if there is one, otherwise the weapon's category does.
    /// </summary>
    private static string ResolveDamageTypeLabel(WeaponDefinitionData? definition)
    {
        if (definition is null) return "";
        var effect = definition.GetResolvedAppliedEffectType();
        return effect != WeaponAppliedEffectType.None ? effect.ToString() : definition.category.ToString();
    }

    private WeaponCardState Build(string? weaponId, WeaponVisualCatalog? catalog, bool isForCollection)
    {
        // The trimmed id is used for all lookups and is also the one the state carries. Null
        // becomes an empty id.
        var id = weaponId?.Trim() ?? "";
        var look = catalog.IsAlive() && catalog.TryGetByWeaponId(id, out var config) ? config : null;
        var definition = FindDefinition(id);
        // This one flag sets both IsOpened and IsFound and is required for the "new" marker. Being
        // in the drop pool does not make a weapon found.
        var isUnlocked = _previewBuilder.BuildCardState(definition, _collections.CollectionsState).unlocked;
        // Resolved before the evaluation, which takes the damage type as input.
        var damageType = ResolveDamageType(definition, look);
        var evaluation = _progression.Evaluate(id, damageType);
        var isInDropPool = IsInDropPool(id);
        // A level above 0 makes a closed card name the level to reach; 0 and below give the plain
        // "not found" term.
        var unlockLevel = ResolveUnlockLevel(id, isInDropPool || isUnlocked);
        return new WeaponCardState
        {
            WeaponId = id,
            Display = new WeaponCardDisplayData(
                string.IsNullOrWhiteSpace(look?.WeaponDisplayName) ? "" : look.WeaponDisplayName,
                ResolveDamageTypeLabel(definition),
                damageType,
                isForCollection
                    ? look?.PopupIconSprite.IsAlive() == true ? look.PopupIconSprite : look?.GameplayCommonIconSprite
                    : look?.GameplayLegendaryIconSprite,
                isForCollection ? catalog?.GetDamageTypeBackSprite(damageType) : null,
                isForCollection ? catalog?.GetDamageTypeIconSprite(damageType) : null),
            Level = evaluation.CurrentLevel,
            CurrentXp = evaluation.CurrentXp,
            RequiredXpForNextLevel = evaluation.RequiredXp,
            UpgradeCost = evaluation.UpgradeCost,
            UpgradeCurrencyId = evaluation.CurrencyId ?? "",
            IsOpened = isUnlocked,
            IsFound = isUnlocked,
            IsAvailableInCurrentDropPool = isInDropPool,
            UnlockAtLevel = unlockLevel,
            ClosedStateTerm = unlockLevel > 0 ? LocalizationKeys.Common.REACH_CHAPTER_0 : LocalizationKeys.Common.NOT_FOUND,
            CanUpgrade = evaluation.CanUpgrade,
            CanUseAdUpgrade = evaluation.CanUseAdForUpgrade,
            ShowNewMarker = isUnlocked && IsNews(id),
            XpShortage = evaluation.ShortageXp,
        };
    }

    /// <summary>
    /// The reason for a failed lookup is dropped, and callers see only null.
    /// </summary>
    private WeaponDefinitionData? FindDefinition(string weaponId) =>
        weaponDatabase.IsAlive() && weaponDatabase.TryGetDatabase(out var database, out _) ? database.FindWeaponDefinition(weaponId) : null;

    /// <summary>
    /// Follows the player's current level to its field layout and looks for the id there, ignoring
    /// case. A break anywhere in that chain, such as a level without a layout id or a layout
    /// without a weapon list, counts as not in the pool.
    /// </summary>
    private bool IsInDropPool(string weaponId) =>
        projectSaveState is not null && levelDatabase.IsAlive() && layoutDatabase.IsAlive()
        && levelDatabase.TryGetLevelAtIndex(projectSaveState.CurrentLevelIndex, out var level)
        && !string.IsNullOrWhiteSpace(level.fieldLayoutId)
        && layoutDatabase.TryGetLayout(level.fieldLayoutId, out var layout)
        && layout.availableWeaponIds?.Contains(weaponId, StringComparer.OrdinalIgnoreCase) == true;

    /// <summary>
    /// A weapon within reach never reports a negative level: -1 becomes 0, while 4 stays 4. Out of
    /// reach, -1 is passed on as it is. CollectionPresenter sorts both 0 and -1 behind the weapons
    /// that a level unlocks.
    /// </summary>
    private int ResolveUnlockLevel(string weaponId, bool isWithinReach)
    {
        var level = waveRewardsDatabase.IsAlive() ? waveRewardsDatabase.GetWeaponUnlockLevel(weaponId) : NoUnlockLevel;
        return isWithinReach ? Math.Max(0, level) : level;
    }

    /// <summary>Whether the weapon gets the "new" marker: not viewed yet, and not a starter weapon.</summary>
    private bool IsNews(string weaponId) =>
        projectSaveState is not null && weaponId.Length > 0
        && !WeaponMetaSaveDefaults.StarterUnlockedWeaponIds.Contains(weaponId, StringComparer.OrdinalIgnoreCase)
        && !projectSaveState.IsWeaponInfoViewed(weaponId);
}
