namespace Tindervale.Gameplay.Core.Levels;

/// <summary>The field a level is played on: its size, its road and its backpack.</summary>
public sealed class FieldLayoutConfigData
{
    public string fieldLayoutId = "";
    public GridSize size;

    /// <summary>The cells of the road in walking order.</summary>
    public GridCoord[] path = [];

    /// <summary>Backpack cells that can be opened during the run.</summary>
    public GridCoord[] blockedBackpackCells = [];

    /// <summary>Backpack cells that do not exist here.</summary>
    public GridCoord[] unavailableBackpackCells = [];

    /// <summary>
    /// The weapons found on this field. Only the squad asks, for the level that a locked card names; the battle shop does not.
    /// </summary>
    [Names(ContentId.Weapon)] public string[] availableWeaponIds = [];

    public StartLayoutWeaponData[] startWeapons = [];
}

/// <summary>A weapon that lies in the backpack at the start.</summary>
public sealed class StartLayoutWeaponData
{
    [Names(ContentId.Weapon)] public string weaponId = "";
    public int tier = 1;

    /// <summary>Cell of the shape's origin.</summary>
    public GridCoord origin;
}

/// <summary>The road of one run.</summary>
public sealed class LevelPathConfigData
{
    public string levelId = "";
    public GridSize size;
    public GridCoord[] path = [];
}
