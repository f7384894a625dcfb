namespace Tindervale.Gameplay.Save.Player;

/// <summary>A weapon's permanent progress: unlock, card level, kills and masteries.</summary>
public sealed class WeaponMetaStateData(string? weaponId)
{
    private readonly List<string> _purchasedMasteryEffectIds = [];
    private int _totalXp;

    public string WeaponId { get; } = weaponId ?? "";

    /// <summary>In the player's collection. A weapon can gather experience before that.</summary>
    public bool Unlocked { get; set; }

    public int Level { get; private set; }

    /// <summary>Kills towards the next level.</summary>
    public int Xp { get; private set; }

    /// <summary>Kills of the weapon's whole life, so never fewer than <see cref="Xp"/>.</summary>
    public int TotalXp => Math.Max(Xp, _totalXp);

    /// <summary>The masteries bought, in the order of purchase; trimmed and without repeats.</summary>
    public IReadOnlyList<string> PurchasedMasteryEffectIds => _purchasedMasteryEffectIds;

    public void SetLevel(int level) => Level = Math.Max(0, level);

    public void SetXp(int xp) => Xp = Math.Max(0, xp);

    public void SetTotalXp(int totalXp) => _totalXp = Math.Max(Xp, totalXp);

    public bool IsMasteryPurchased(string effectId) => _purchasedMasteryEffectIds.Contains(effectId.Trim());

    public bool TryAddPurchasedMasteryEffectId(string? effectId)
    {
        if (string.IsNullOrWhiteSpace(effectId) || IsMasteryPurchased(effectId)) return false;
        _purchasedMasteryEffectIds.Add(effectId.Trim());
        return true;
    }

    public void ReplacePurchasedMasteryEffectIds(IReadOnlyList<string?>? effectIds)
    {
        var next = SavedIds.Clean(effectIds);
        _purchasedMasteryEffectIds.Clear();
        _purchasedMasteryEffectIds.AddRange(next);
    }
}
