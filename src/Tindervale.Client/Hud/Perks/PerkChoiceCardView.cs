/*
 * Shows one perk on offer and reports a click on it with the perk's entry id. Bind writes the
 * texts, then ShowIcons and ShowRarity choose the pictures, the damage type and the stars, and
 * last the click is connected. The window that made the card decides what a click means and calls
 * back PlaySelectedAnimation or PlayHideAnimation. The widgets and sprite tables come from the
 * template's Build.
 */
using Tindervale.Client.Core;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Client.Hud.Perks;

/// <summary>One of the perks to choose from.</summary>
public sealed partial class PerkChoiceCardView : SceneComponentBase
{
    /// <summary>
    /// Both names must match the triggers that Movements declares, which it does through these
    /// constants.
    /// </summary>
    private const string SelectedTrigger = "Selected";
    private const string HideTrigger = "Hide";

    /// <summary>
    /// Injected from the scope that RebuildCards passes to Templates.Create; ShowIcons needs both,
    /// so injection must come before Bind.
    /// </summary>
    [Inject] private readonly PerkDatabaseSO _perkDatabase = null!;
    [Inject] private readonly WeaponVisualCatalog _weaponVisualCatalog = null!;

    private Animator _animator = null!;
    private Button _button = null!;
    private Image _perkIconImage = null!;
    private RectTransform _weaponLayoutRoot = null!;
    private Image _weaponIconImage = null!;
    private Image _weaponShapeIconImage = null!;
    private Image _weaponStatIconImage = null!;
    private TextLabel _titleText = null!;
    private TextLabel _incrementText = null!;
    private TextLabel _currentValueText = null!;
    private RectTransform _rarityStarsRoot = null!;
    private Image _rarityStar1Image = null!;
    private Image _rarityStar2Image = null!;
    private Image _rarityStar3Image = null!;
    private Image _damageTypeBack = null!;
    private Image _damageTypeIcon = null!;
    private Image _cardDamageTypeBack = null!;
    private Image _face = null!;

    /// <summary>
    /// Build fills these three tables; a null value means that the sprite was not found.
    /// </summary>
    private readonly Dictionary<WeaponDamageType, Sprite?> _damageTypeBackSprites = [];
    private readonly Dictionary<WeaponDamageType, Sprite?> _damageTypeIconSprites = [];
    private readonly Dictionary<WeaponDamageType, Sprite?> _damageCardBackSprites = [];

    private string _entryId = "";
    private Action<string>? _onClick;

    /// <summary>
    /// Empty until Bind; the window compares it with the clicked id to tell the chosen card from
    /// the others.
    /// </summary>
    public string EntryId => _entryId;

    /// <summary>
    /// Meant to run once per card, since it adds a click handler; for a new choice RebuildCards
    /// makes new cards.
    /// </summary>
    public void Bind(PerkChoiceEntryData data, Action<string>? onClick)
    {
        RequireNotNull(data, nameof(data));
        _entryId = data.entryId;
        _titleText.Text = data.title;
        _incrementText.Text = GameLocalization.GetText(
            data.description, "Ability", ("0", PerkDatabaseData.FormatTokenValue(data.perkKind, data.incrementValue)));
        // The current value is a total and not a gain, so it is written without a plus sign.
        _currentValueText.Text = GameLocalization.GetText(
            LocalizationKeys.Common.CURRENT_VALUE_0, ("0", PerkDatabaseData.FormatValue(data.perkKind, data.currentValue, includePlusSign: false)));
        ShowIcons(data);
        ShowRarity(data.rarityId);
        _onClick = onClick;
        _button.Clicked += HandleClicked;
    }

    public void PlaySelectedAnimation()
    {
        // Clears an opposite trigger that is still waiting; otherwise it could fire after this one
        // and pull the card out of its new state.
        _animator.ResetTrigger(HideTrigger);
        _animator.SetTrigger(SelectedTrigger);
    }

    public void PlayHideAnimation()
    {
        _animator.ResetTrigger(SelectedTrigger);
        _animator.SetTrigger(HideTrigger);
    }

    private void ShowIcons(PerkChoiceEntryData data)
    {
        // Decides between the weapon layout and the plain icon, which share the same space, so
        // exactly one of them is active.
        var isWeaponPerk = !string.IsNullOrWhiteSpace(data.weaponId);
        _perkDatabase.TryGetIcon(data.iconId, out var icon);
        _weaponLayoutRoot.Object.SetActive(isWeaponPerk);
        _perkIconImage.Object.SetActive(!isWeaponPerk);
        (isWeaponPerk ? _weaponStatIconImage : _perkIconImage).Show(icon);
        if (!isWeaponPerk)
        {
            // Also hides the damage badge, which lies outside the weapon layout and would not go
            // with it.
            ShowDamageType(WeaponDamageType.None);
            return;
        }

        _weaponVisualCatalog.TryGetByWeaponId(data.weaponId, out var weapon);
        _weaponIconImage.Show(weapon?.PopupIconSprite);
        _weaponShapeIconImage.Show(weapon?.PopupShapeSprite);
        // A weapon that is not in the catalog counts as having no damage type.
        ShowDamageType(weapon?.DamageType ?? WeaponDamageType.None);
    }

    private void ShowDamageType(WeaponDamageType type)
    {
        // A type counts as known only if all three of its sprites exist, so the card never shows a
        // half-finished set.
        var isKnown = type != WeaponDamageType.None && _damageTypeBackSprites.GetValueOrDefault(type) is not null
            && _damageTypeIconSprites.GetValueOrDefault(type) is not null && _damageCardBackSprites.GetValueOrDefault(type) is not null;
        // None is not a key in the tables, so the lookups below then give null. If only the icon
        // for Poison were missing, the back and card pictures for Poison would be dropped too.
        if (!isKnown) type = WeaponDamageType.None;
        _damageTypeBack.Show(_damageTypeBackSprites.GetValueOrDefault(type));
        _damageTypeIcon.Show(_damageTypeIconSprites.GetValueOrDefault(type));
        _cardDamageTypeBack.Show(_damageCardBackSprites.GetValueOrDefault(type));
        _damageTypeBack.Object.SetActive(isKnown);
    }

    private void ShowRarity(string? rarityId)
    {
        var (stars, face) = rarityId?.Trim().ToLowerInvariant() switch
        {
            "common" => (1, "Common"),
            "rare" => (2, "Rare"),
            "epic" => (3, "Epic"),
            _ => (0, "Common"),
        };
        _face.Sprite = SpriteStore.Find("ui/perk-card-" + face);
        _rarityStarsRoot.Object.SetActive(stars > 0);
        // The stars light up in order, so rare, with 2, shows the first and second.
        _rarityStar1Image.Object.SetActive(stars >= 1);
        _rarityStar2Image.Object.SetActive(stars >= 2);
        _rarityStar3Image.Object.SetActive(stars >= 3);
    }

    /// <summary>
    /// Reads the id at the time of the click; without a callback nothing happens.
    /// </summary>
    private void HandleClicked() => _onClick?.Invoke(_entryId);
}
