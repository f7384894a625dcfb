using Tindervale.Engine.Drawing;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Core.Weapons;

namespace Tindervale.Client.Menu.Collection;

/// <summary>All that a weapon's card in the collection shows.</summary>
public readonly record struct WeaponCardState
{
    public string WeaponId { get; init; }

    public WeaponCardDisplayData Display { get; init; }

    public int Level { get; init; }

    /// <summary>Kills towards the next level.</summary>
    public int CurrentXp { get; init; }

    /// <summary>The kills needed for the next level; 0 at the highest level.</summary>
    public int RequiredXpForNextLevel { get; init; }

    public int UpgradeCost { get; init; }

    public string UpgradeCurrencyId { get; init; }

    /// <summary>The player owns the weapon.</summary>
    public bool IsOpened { get; init; }

    /// <summary>Whether the card is listed among the found ones and opens its window when pressed.</summary>
    public bool IsFound { get; init; }

    /// <summary>The weapon is on offer in the player's present level.</summary>
    public bool IsAvailableInCurrentDropPool { get; init; }

    /// <summary>The level that unlocks the weapon; 0 or -1 if none does.</summary>
    public int UnlockAtLevel { get; init; }

    /// <summary>What a closed card says; its parameter is <see cref="UnlockAtLevel"/>.</summary>
    public LocalizationTerm ClosedStateTerm { get; init; }

    public bool CanUpgrade { get; init; }

    /// <summary>An ad may stand in for the kills that are missing.</summary>
    public bool CanUseAdUpgrade { get; init; }

    public bool ShowNewMarker { get; init; }

    public int XpShortage { get; init; }
}

/// <summary>How the weapon on a card looks.</summary>
/// <param name="weaponName">Key in the group "Weapons".</param>
/// <param name="damageTypeLabel">For developers; no card shows it.</param>
public readonly struct WeaponCardDisplayData(
    string? weaponName, string? damageTypeLabel, WeaponDamageType damageType, Sprite? previewSprite, Sprite? damageTypeBackSprite,
    Sprite? damageTypeIconSprite)
{
    public string WeaponName { get; } = weaponName ?? "";

    public string DamageTypeLabel { get; } = damageTypeLabel ?? "";

    public WeaponDamageType DamageType { get; } = damageType;

    public Sprite? PreviewSprite { get; } = previewSprite;

    public Sprite? DamageTypeBackSprite { get; } = damageTypeBackSprite;

    public Sprite? DamageTypeIconSprite { get; } = damageTypeIconSprite;
}
