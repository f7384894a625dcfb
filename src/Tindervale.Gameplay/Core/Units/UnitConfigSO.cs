using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Core.Units;

/// <summary>One authored kind of enemy.</summary>
public sealed class UnitConfigSO : DataAsset
{
    public UnitTypeConfigData definition = new();

    public UnitTypeConfigData Definition => definition;

    public string UnitId => definition?.unitId ?? "";

    public override void OnLoaded() => definition ??= new UnitTypeConfigData();
}

/// <summary>All kinds of enemies of a run. The records are those of the assets, not copies.</summary>
public sealed class UnitTypeDatabaseData
{
    /// <summary>Null until the first build.</summary>
    public UnitTypeConfigData[]? units;
}
