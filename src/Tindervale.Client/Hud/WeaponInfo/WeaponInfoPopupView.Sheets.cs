/*
 * Fills the three sheets of the popup and switches between them. SelectTab shows one sheet and
 * refreshes the upgrade controls, and SelectMergeLevel picks the stats of a tier and hands them to
 * ShowStats, which either prepares the existing rows for the level-up animation or builds new
 * ones. Clicks on tabs go through HandleTabClicked, which first ends a running mastery unlock.
 * Render calls the same methods, so they rely on _currentData being set beforehand.
 */
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.WeaponInfo;

namespace Tindervale.Client.Hud.WeaponInfo;

// The three sheets: numbers, ability and masteries.
public sealed partial class WeaponInfoPopupView
{
    private const int MinMergeLevel = 1;
    private const int MaxMergeLevel = 4;
    private const int MasteryPlaceholderItemCount = 4;
    private const string UsualSlot = "ui/slot";

    /// <summary>The tabs, in the order of <see cref="PopupTab"/>.</summary>
    private Sheet[] _tabs = [];

    /// <summary>The tier buttons above the stats.</summary>
    private Switch[] _mergeLevels = [];

    private RectTransform parameterRowsRoot = null!;
    private RectTransform masteryItemsRoot = null!;

    private readonly List<WeaponInfoPopupParameterRowView> _parameterRows = [];
    private readonly List<WeaponInfoPopupMasteryItemView> _masteryItems = [];
    private PopupTab _selectedTab;

    private enum PopupTab
    {
        Info = 0,
        Ability = 1,
        Mastery = 2,
    }

    /// <summary>
    /// Either a living icon or a description is enough. Without data there is no ability.
    /// </summary>
    private bool HasAbility => _currentData is { } data && (data.AbilityIconSprite.IsAlive() || !string.IsNullOrWhiteSpace(data.AbilityDescription));

    /// <summary>Shows the numbers of another tier, if the weapon has it.</summary>
    public void SelectMergeLevel(int mergeLevel) => SelectMergeLevel(mergeLevel, isDeferred: false);

    public void ShowMasteryTab()
    {
        StopMasteryUnlockAnimation();
        // Selecting the open tab again would replay the card panel's slide for nothing.
        if (_selectedTab != PopupTab.Mastery) HandleTabClicked(PopupTab.Mastery);
    }

    private void HandleTabClicked(PopupTab tab)
    {
        StopMasteryUnlockAnimation();
        SelectTab(tab);
        PlayWeaponCardPanelOpenAnimation();
    }

    private void SelectTab(PopupTab tab)
    {
        // A window that stays open on the ability tab may receive a weapon without an ability; it
        // then falls back to the first sheet.
        if (tab == PopupTab.Ability && !HasAbility) tab = PopupTab.Info;
        _selectedTab = tab;
        for (var i = 0; i < _tabs.Length; i++)
        {
            var isSelected = i == (int)tab;
            _tabs[i].Look.SetActiveMode(isSelected);
            _tabs[i].Button.Interactable = !isSelected && ((PopupTab)i != PopupTab.Ability || HasAbility);
            _tabs[i].Content.SetActive(isSelected);
        }

        // Render makes no sync call of its own, so its refresh of progress and buttons depends on
        // this one.
        SyncUpgradeControls();
    }

    private void SelectMergeLevel(int mergeLevel, bool isDeferred)
    {
        // Out-of-range tiers move to the nearest end: 0 becomes 1 and 7 becomes 4.
        mergeLevel = Math.Clamp(mergeLevel, MinMergeLevel, MaxMergeLevel);
        var levels = _currentData?.MergeLevelStats ?? [];
        var found = levels.Find(level => level.Level == mergeLevel);
        // A tier missing from a filled list changes nothing. With an empty list the method goes
        // on, disables the tier buttons and shows the weapon's own Stats.
        if (found is null && levels.Count > 0) return;
        for (var i = 0; i < _mergeLevels.Length; i++)
        {
            var hasStats = levels.Exists(level => level.Level == i + 1);
            _mergeLevels[i].Button.Interactable = hasStats;
            _mergeLevels[i].Face.Sprite = SpriteStore.Find(hasStats && i + 1 == mergeLevel ? "ui/slot-gold" : UsualSlot);
        }

        ShowStats(found?.Stats ?? _currentData?.Stats ?? [], isDeferred);
    }

    private void ShowStats(List<WeaponInfoPopupStatDisplayData> stats, bool isDeferred)
    {
        // Rows are matched to stats by index, so holding values back needs equal counts. If four
        // rows meet five stats, the rows are rebuilt and show the new values at once, with nothing
        // left to animate.
        if (isDeferred && stats.Count == _parameterRows.Count)
        {
            for (var i = 0; i < stats.Count; i++) _parameterRows[i].PrepareLevelUpData(stats[i]);
            return;
        }

        Lifetime.DestroyAndClear(_parameterRows);
        foreach (var stat in stats)
        {
            var row = Templates.Create(WeaponInfoPopupParameterRowView.Template, parameterRowsRoot);
            row.SetData(stat);
            _parameterRows.Add(row);
        }
    }

    private void RebuildMasteryItems(WeaponInfoPopupDisplayData data)
    {
        DestroyMasteryItems();
        for (var i = 0; i < (data.MasteryItems.Count > 0 ? data.MasteryItems.Count : MasteryPlaceholderItemCount); i++)
        {
            var item = Templates.Create(WeaponInfoPopupMasteryItemView.Template, masteryItemsRoot);
            // Null makes a placeholder. A weapon without masteries gets four of them, one with two
            // masteries gets just those two.
            item.SetData(i < data.MasteryItems.Count ? data.MasteryItems[i] : null);
            _masteryItems.Add(item);
        }
    }

    private void DestroyMasteryItems() => Lifetime.DestroyAndClear(_masteryItems);

    /// <summary>A button that stays down.</summary>
    private readonly record struct Switch(Button Button, Image Face);

    private readonly record struct Sheet(Button Button, ModeGameObjectToggle Look, SceneObject Content);
}
