namespace Tindervale.Gameplay.Core.Levels;

/// <summary>
/// One row of a level's wave table: up to six groups of enemies that leave one after the other. Rows of a wave run side
/// by side; rewards and shop hints count in the wave's first row only. The member names are those of the level tables.
/// </summary>
public sealed class WaveRowConfigData
{
    public const int SlotCount = 6;

    public int roundId;

    /// <summary>Number of the wave within its round.</summary>
    public int waveId;

    /// <summary>Name of the row in logs.</summary>
    public string? rowId;

    // The older form of a row with a single group: it stands in for slot 0 when that one is blank.
    [Names(ContentId.Unit)] public string? unitId;
    public int quantity;

    /// <summary>Seconds before the row's first enemy leaves.</summary>
    public float firstExitDelay;

    /// <summary>Seconds between two enemies of the row.</summary>
    public float periodicity;

    public int hp;

    /// <summary>How often the row's slots are played.</summary>
    public int CycleCount;

    [Names(ContentId.Unit)] public string? UnitID_01;
    public int Count_01;
    public int HP_01;
    [Names(ContentId.Unit)] public string? UnitID_02;
    public int Count_02;
    public int HP_02;
    [Names(ContentId.Unit)] public string? UnitID_03;
    public int Count_03;
    public int HP_03;
    [Names(ContentId.Unit)] public string? UnitID_04;
    public int Count_04;
    public int HP_04;
    [Names(ContentId.Unit)] public string? UnitID_05;
    public int Count_05;
    public int HP_05;
    [Names(ContentId.Unit)] public string? UnitID_06;
    public int Count_06;
    public int HP_06;

    /// <summary>Run currency for the finished wave.</summary>
    public int waveReward;

    /// <summary>Run experience for the finished wave.</summary>
    public int waveXpReward;

    // Weapons that the battle shop shows first in this wave.
    [Names(ContentId.Weapon)] public string? shopSlot1;
    [Names(ContentId.Weapon)] public string? shopSlot2;
    [Names(ContentId.Weapon)] public string? shopSlot3;

    /// <summary>Weapons the shop may offer, separated by commas.</summary>
    public string? shopAvailableList;

    [Names(ContentId.Weapon)] public string[] shopAvailableWeaponIds = [];

    /// <summary>Weapons the shop must not offer, separated by commas.</summary>
    public string? shopUnavailableList;

    [Names(ContentId.Weapon)] public string[] shopUnavailableWeaponIds = [];

    /// <summary>The trimmed entries of a list with commas, without empty ones.</summary>
    public static string[] ParseShopAvailableWeaponIds(string? rawList) =>
        string.IsNullOrWhiteSpace(rawList)
            ? []
            : rawList.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The enemies of a slot, 0 to 5; returns true for an empty slot too, false for any other index.</summary>
    public bool TryGetSlot(int slotIndex, out string? unitId, out int count, out int maxHp)
    {
        (unitId, count, maxHp) = slotIndex switch
        {
            0 when string.IsNullOrWhiteSpace(UnitID_01) => (this.unitId, quantity, hp),
            0 => (UnitID_01, Count_01, HP_01),
            1 => (UnitID_02, Count_02, HP_02),
            2 => (UnitID_03, Count_03, HP_03),
            3 => (UnitID_04, Count_04, HP_04),
            4 => (UnitID_05, Count_05, HP_05),
            5 => (UnitID_06, Count_06, HP_06),
            _ => (null, 0, 0),
        };
        return slotIndex is >= 0 and < SlotCount;
    }

    public int GetResolvedCycleCount() => CycleCount > 0 ? CycleCount : HasLegacySingleUnitDefinition() ? 1 : 0;

    public bool HasLegacySingleUnitDefinition() => !string.IsNullOrWhiteSpace(unitId) && quantity > 0;

    public string GetDebugRowId() =>
        string.IsNullOrWhiteSpace(rowId) ? FormattableString.Invariant($"round_{roundId}_wave_{waveId}") : rowId;

    public float GetResolvedFirstExitDelay() => firstExitDelay;

    public float GetResolvedPeriodicity() => periodicity;

    public int GetResolvedWaveReward() => waveReward;

    public int GetResolvedWaveXpReward() => waveXpReward;

    /// <summary>Parses the shop's two weapon lists again.</summary>
    public void RefreshParsedShopAvailableWeaponIds()
    {
        shopAvailableWeaponIds = ParseShopAvailableWeaponIds(shopAvailableList);
        shopUnavailableWeaponIds = ParseShopAvailableWeaponIds(shopUnavailableList);
    }
}
