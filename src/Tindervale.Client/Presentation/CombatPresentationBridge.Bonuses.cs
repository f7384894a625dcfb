/*
 * Turns changes of a weapon's bonuses into short labels such as "+15%". The handlers choose a
 * label type and hand the values to ShowPercentChange, ShowAmountChange or ShowSwitch, which work
 * out the text, find the place and end in Show. The weapon-count damage bonus can take a detour
 * through a batch: one method opens it, another names the weapons, reported values are collected,
 * and after the last completion a flush shows one label per weapon. These steps share the batch
 * fields, so a weapon must be named before its value is reported.
 */
using System.Globalization;
using System.Numerics;
using Tindervale.Client.Presentation.Tooltips;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Core.Localization;
using AttributeChangeViewType = Tindervale.Client.Presentation.Tooltips.AttributeChangeView.AttributeChangeViewType;

namespace Tindervale.Client.Presentation;

// The labels that announce a weapon's new bonus: the whole of it on the first report, else the difference.
public sealed partial class CombatPresentationBridge
{
    /// <summary>
    /// Kept in the order of tracking, which is also the order in which the flush shows the labels.
    /// </summary>
    private readonly List<string> _weaponCountDamageBonusBatchRuntimeIds = [];
    /// <summary>
    /// The latest bonus of each tracked weapon as a fraction, so 0.15 is 15%. A later report
    /// overwrites an earlier one, which is how several changes end up as one label.
    /// </summary>
    private readonly Dictionary<string, float> _weaponCountDamageBonusPercentByRuntimeId = new(StringComparer.Ordinal);

    /// <summary>
    /// Stays true after the last completion until the batch is reset, so that late reports are
    /// still collected instead of being shown one by one.
    /// </summary>
    private bool _isWeaponCountDamageBonusBatchActive;
    /// <summary>
    /// Set when the scope count returns to zero. The flush does nothing before that, so an open
    /// batch cannot show its labels early.
    /// </summary>
    private bool _isWeaponCountDamageBonusBatchCompleting;
    /// <summary>
    /// Begins that have no matching completion yet. Begin, Begin, Complete leaves 1 and the batch
    /// open; one more Complete brings it to 0.
    /// </summary>
    private int _weaponCountDamageBonusBatchScopeCount;

    /// <summary>
    /// Holds back the labels of weapons that arrive one after the other, each of which changes the bonus of all. They show
    /// together once as many calls of <see cref="CompleteWeaponCountDamageBonusBatch"/> have followed.
    /// </summary>
    public void BeginWeaponCountDamageBonusBatch()
    {
        // A completing batch cannot be joined, because its labels are already due; it is flushed
        // below and a new batch starts.
        if (_isWeaponCountDamageBonusBatchActive && !_isWeaponCountDamageBonusBatchCompleting)
        {
            _weaponCountDamageBonusBatchScopeCount++;
            return;
        }

        // Must come before the reset, which clears the ids and values that the flush reads.
        FlushWeaponCountDamageBonusBatch();
        ResetWeaponCountDamageBonusBatch();
        _isWeaponCountDamageBonusBatchActive = true;
        _weaponCountDamageBonusBatchScopeCount = 1;
    }

    public void CompleteWeaponCountDamageBonusBatch()
    {
        // Surplus calls are ignored, so the count never falls below zero and a completing batch
        // stays as it is.
        if (!_isWeaponCountDamageBonusBatchActive || _weaponCountDamageBonusBatchScopeCount < 1) return;
        if (--_weaponCountDamageBonusBatchScopeCount == 0) _isWeaponCountDamageBonusBatchCompleting = true;
    }

    /// <summary>Names a weapon whose label will show at the end; those of others are dropped.</summary>
    public void TrackWeaponCountDamageBonusBatchRuntime(string? weaponRuntimeId)
    {
        // The duplicate check keeps it to one label per weapon, however often the weapon is named.
        if (_isWeaponCountDamageBonusBatchActive && !string.IsNullOrEmpty(weaponRuntimeId)
            && !_weaponCountDamageBonusBatchRuntimeIds.Contains(weaponRuntimeId))
            _weaponCountDamageBonusBatchRuntimeIds.Add(weaponRuntimeId);
    }

    /// <summary>Closes the batch without showing its labels.</summary>
    public void ResetWeaponCountDamageBonusBatch()
    {
        // This ends a completing batch too, and its waiting labels are lost unless they were
        // flushed first.
        _isWeaponCountDamageBonusBatchActive = _isWeaponCountDamageBonusBatchCompleting = false;
        _weaponCountDamageBonusBatchScopeCount = 0;
        _weaponCountDamageBonusBatchRuntimeIds.Clear();
        _weaponCountDamageBonusPercentByRuntimeId.Clear();
    }

    /// <summary>
    /// During a batch only the current value is kept; the previous one and the initial flag play no
    /// part, since the flush shows the whole bonus. A report that comes before its weapon is
    /// tracked is dropped.
    /// </summary>
    public void HandleWeaponCountDamageBonusChanged(string weaponRuntimeId, float previous, float current, bool isInitialState)
    {
        if (!_isWeaponCountDamageBonusBatchActive)
            ShowPercentChange(weaponRuntimeId, previous, current, isInitialState, AttributeChangeViewType.Damage);
        else if (_weaponCountDamageBonusBatchRuntimeIds.Contains(weaponRuntimeId))
            _weaponCountDamageBonusPercentByRuntimeId[weaponRuntimeId] = current;
    }

    /// <summary>
    /// Does not go through the batch, so its label shows at once even while one is active.
    /// </summary>
    public void HandleUniqueWeaponDamageBonusChanged(string weaponRuntimeId, float previous, float current, bool isInitialState) =>
        ShowPercentChange(weaponRuntimeId, previous, current, isInitialState, AttributeChangeViewType.Damage);

    public void HandleAndroidCritDamageBonusChanged(string weaponRuntimeId, float previous, float current, bool isInitialState) =>
        ShowPercentChange(weaponRuntimeId, previous, current, isInitialState, AttributeChangeViewType.Crit);

    public void HandleDamageFlagAuraCritDamageBonusChanged(string weaponRuntimeId, float previous, float current, bool isInitialState) =>
        ShowPercentChange(weaponRuntimeId, previous, current, isInitialState, AttributeChangeViewType.Crit);

    public void HandleMineWalletThresholdCritChanceBonusChanged(string weaponRuntimeId, float previous, float current, bool isInitialState) =>
        ShowPercentChange(weaponRuntimeId, previous, current, isInitialState, AttributeChangeViewType.Crit);

    public void HandleSpeedFlagAuraAttackSpeedBonusChanged(string weaponRuntimeId, float previous, float current, bool isInitialState) =>
        ShowPercentChange(weaponRuntimeId, previous, current, isInitialState, AttributeChangeViewType.AttackSpeed);

    public void HandleMarineAdjacentAttackSpeedBonusChanged(string weaponRuntimeId, float previous, float current, bool isInitialState) =>
        ShowPercentChange(weaponRuntimeId, previous, current, isInitialState, AttributeChangeViewType.AttackSpeed);

    public void HandleSniperAdjacentAttackSpeedBonusChanged(string weaponRuntimeId, float previous, float current, bool isInitialState) =>
        ShowPercentChange(weaponRuntimeId, previous, current, isInitialState, AttributeChangeViewType.AttackSpeed);

    /// <summary>
    /// This bonus is a whole number of points, not a fraction, so a change from 3 to 5 reads "+2"
    /// without a percent sign.
    /// </summary>
    public void HandleDamageFlagAuraDamageBonusChanged(string weaponRuntimeId, int previous, int current, bool isInitialState) =>
        ShowAmountChange(weaponRuntimeId, previous, current, isInitialState, AttributeChangeViewType.Damage);

    public void HandleMineAdjacentIncomeBonusChanged(string weaponRuntimeId, int previous, int current, bool isInitialState) =>
        ShowAmountChange(weaponRuntimeId, previous, current, isInitialState, AttributeChangeViewType.BattleSoft);

    public void HandleAdjacentPoisonOnHitBonusChanged(string weaponRuntimeId, bool isActive) => ShowSwitch(
        weaponRuntimeId, isActive, LocalizationKeys.Common.POISON, AttributeChangeViewType.Poison);

    public void HandleAdjacentCorrosionOnHitBonusChanged(string weaponRuntimeId, bool isActive) => ShowSwitch(
        weaponRuntimeId, isActive, LocalizationKeys.Common.COROSSION, AttributeChangeViewType.Corrosion);

    /// <summary>Shows over the weapon's field what its shape gives, and what its neighbours give.</summary>
    public void HandleMrBlizzardFieldDamageBonusChanged(string weaponRuntimeId, float geometryPercent, float adjacentFactionPercent)
    {
        // The labels stand at the centre of the weapon's field effect, not at the weapon, so
        // nothing shows if that centre is not found. The presenter is checked here because Show
        // relies on it.
        if (_attributeChangePresenter is null || string.IsNullOrEmpty(weaponRuntimeId)
            || !_enemyFieldPresenter.TryGetFieldEffectWorldCenter(weaponRuntimeId, out var center)) return;
        ShowPart(geometryPercent);
        ShowPart(adjacentFactionPercent);

        void ShowPart(float percent)
        {
            // The test comes after rounding, so a part of 0.004 counts as 0% and gets no label.
            if (ToWholePercent(percent) > 0) Show(weaponRuntimeId, FormatPercent(percent), center, AttributeChangeViewType.Damage, isGain: true);
        }
    }

    private static int ToWholePercent(float fraction) => Numbers.RoundToInt(fraction * 100f);

    private static string FormatPercent(float fraction) => FormatGain(ToWholePercent(fraction)) + "%";

    /// <summary>
    /// Negative numbers bring their own sign: 5 gives "+5" and -5 gives "-5".
    /// </summary>
    private static string FormatGain(int value) => (value >= 1 ? "+" : "") + value.ToString(CultureInfo.InvariantCulture);

    private void FlushWeaponCountDamageBonusBatch()
    {
        if (!_isWeaponCountDamageBonusBatchCompleting) return;
        foreach (var id in _weaponCountDamageBonusBatchRuntimeIds)
        {
            // A tracked weapon without a report has no entry and is passed over. The initial flag
            // makes the label carry the whole bonus.
            if (_weaponCountDamageBonusPercentByRuntimeId.TryGetValue(id, out var percent))
                ShowPercentChange(id, 0f, percent, isInitialState: true, AttributeChangeViewType.Damage);
        }

        ResetWeaponCountDamageBonusBatch();
    }

    private void ShowPercentChange(
        string weaponRuntimeId, float previous, float current, bool isInitialState, AttributeChangeViewType type)
    {
        // From 0.1 to 0.25 the label reads "+15%", or "+25%" if this is the initial state. A
        // result of about zero shows nothing.
        var shown = isInitialState ? current : current - previous;
        if (!Numbers.Approximately(shown, 0f) && TryGetLabelPlace(weaponRuntimeId, out var place))
            Show(weaponRuntimeId, FormatPercent(shown), place, type, shown > 0f);
    }

    private void ShowAmountChange(
        string weaponRuntimeId, int previous, int current, bool isInitialState, AttributeChangeViewType type)
    {
        var shown = isInitialState ? current : current - previous;
        if (shown != 0 && TryGetLabelPlace(weaponRuntimeId, out var place))
            Show(weaponRuntimeId, FormatGain(shown), place, type, shown > 0);
    }

    private void ShowSwitch(
        string weaponRuntimeId, bool isActive, LocalizationTerm term, AttributeChangeViewType type)
    {
        // There is no earlier state to compare with, so a repeated call with the same value shows
        // its label again.
        if (TryGetLabelPlace(weaponRuntimeId, out var place))
            Show(weaponRuntimeId, (isActive ? "+" : "-") + GameLocalization.GetText(term), place, type, isActive);
    }

    /// <summary>
    /// True also means that the presenter exists, which lets callers go on to Show, where it is
    /// used without a check.
    /// </summary>
    private bool TryGetLabelPlace(string weaponRuntimeId, out Vector3 place)
    {
        place = Vector3.Zero;
        return _attributeChangePresenter is not null && PlacedItems.TryGetItemWorldCenter(weaponRuntimeId, out place);
    }

    private void Show(
        string weaponRuntimeId, string text, Vector3 place, AttributeChangeViewType type, bool isGain) =>
        _attributeChangePresenter!.Show(
            weaponRuntimeId, text, place, type, isGain ? AttributeChangeDirection.Applied : AttributeChangeDirection.Removed);
}
