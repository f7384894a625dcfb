/*
 * Pairs a weapon id, empty if null was given, with a card count that SetCount keeps at zero or
 * above.
 */
namespace Tindervale.Gameplay.Save.Player;

/// <summary>The cards owned of one weapon.</summary>
public sealed class WeaponCardEntryData
{
    public WeaponCardEntryData(string? weaponId, int count)
    {
        WeaponId = weaponId ?? "";
        SetCount(count);
    }

    public string WeaponId { get; }
    public int Count { get; private set; }

    public void SetCount(int count) => Count = Math.Max(0, count);
}
