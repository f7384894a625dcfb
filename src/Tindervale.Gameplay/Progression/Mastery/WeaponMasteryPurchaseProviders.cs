using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Progression.Mastery;

/// <summary>Knows which mastery effects the player has bought.</summary>
public interface IWeaponMasteryPurchaseProvider
{
    bool IsMasteryPurchased(string? weaponId, string? effectId);
}

/// <summary>Where mastery comes with the weapon's level alone: everything counts as bought.</summary>
public sealed class DefaultWeaponMasteryPurchaseProvider : IWeaponMasteryPurchaseProvider
{
    private DefaultWeaponMasteryPurchaseProvider()
    {
    }

    public static DefaultWeaponMasteryPurchaseProvider Instance { get; } = new();

    public bool IsMasteryPurchased(string? weaponId, string? effectId) => true;
}

public sealed class SavedWeaponMasteryPurchaseProvider(CollectionsStateData collections) : IWeaponMasteryPurchaseProvider
{
    private readonly CollectionsStateData _collections = collections ?? throw new ArgumentNullException(nameof(collections));

    public bool IsMasteryPurchased(string? weaponId, string? effectId) => _collections.IsWeaponMasteryPurchased(weaponId, effectId);
}
