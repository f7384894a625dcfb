/*
 * Fills a row of the owned perks list from the data of one perk. Bind checks its arguments,
 * chooses the pictures through ShowIcons and then writes the description and the count. It relies
 * on widget fields that the template's Build has set, and OwnedPerksScreenView.RebuildCards calls
 * it on each card it creates.
 */
using Tindervale.Client.Core;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Client.Hud.Perks;

/// <summary>A perk that the player has, with all that it gives by now.</summary>
public sealed partial class OwnedPerkCardView : SceneComponentBase
{
    private Image _perkIconImage = null!;
    private SceneObject _weaponImageContainer = null!;
    private Image _weaponIconImage = null!;
    private Image _weaponPerkIconImage = null!;
    private TextLabel _descriptionText = null!;
    private TextLabel _selectionCountText = null!;

    public void Bind(OwnedPerkCardData data, PerkDatabaseSO perkDatabase, WeaponVisualCatalog weaponVisualCatalog)
    {
        RequireNotNull(data, nameof(data));
        RequireNotNull(perkDatabase, nameof(perkDatabase));
        RequireNotNull(weaponVisualCatalog, nameof(weaponVisualCatalog));
        ShowIcons(data, perkDatabase, weaponVisualCatalog);
        // The perk type picks the wording, and the perk kind picks how the current value is
        // formatted before it goes in as parameter 0.
        _descriptionText.Text = GameLocalization.GetText(
            perkDatabase.Database.GetDescription(data.perkTypeId), "Ability", ("0", PerkDatabaseData.FormatTokenValue(data.perkKind, data.currentValue)));
        // A negative count shows as 0.
        _selectionCountText.Text = Math.Max(0, data.selectionCount).ToString();
    }

    private void ShowIcons(OwnedPerkCardData data, PerkDatabaseSO perkDatabase, WeaponVisualCatalog weaponVisualCatalog)
    {
        // A null, empty or blank weapon id means that the perk is not tied to a weapon.
        var isWeaponPerk = !string.IsNullOrWhiteSpace(data.weaponId);
        perkDatabase.TryGetIcon(data.perkKind, out var icon);
        // The result is not checked: if no weapon comes out, Show gets a null sprite below.
        weaponVisualCatalog.TryGetByWeaponId(data.weaponId, out var weapon);
        _perkIconImage.Object.SetActive(!isWeaponPerk);
        _weaponImageContainer.SetActive(isWeaponPerk);
        _perkIconImage.Show(icon);
        _weaponIconImage.Show(weapon?.PopupIconSprite);
        _weaponPerkIconImage.Show(icon);
    }
}
