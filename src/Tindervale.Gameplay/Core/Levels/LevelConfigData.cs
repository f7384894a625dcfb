namespace Tindervale.Gameplay.Core.Levels;

/// <summary>One authored level. The member names are those of the level tables.</summary>
public sealed class LevelConfigData
{
    public string levelId = "";
    [Names(ContentId.Layout)] public string fieldLayoutId = "";
    [Names(ContentId.Theme)] public string themeId = "";

    // How many finished waves open the level's reward checkpoints; 0 or less never does.
    public int waveIndexReward1;
    public int waveIndexReward2;
    public int waveIndexReward3;

    public int startCurrency;

    /// <summary>Weapon that lies in the backpack at the start.</summary>
    [Names(ContentId.Weapon)] public string? startItem;

    /// <summary>The cell of the start item as text, such as "2,3".</summary>
    public string? startItemPosition;

    /// <summary>The wave table.</summary>
    public WaveRowConfigData[] data = [];

    public void RefreshParsedData()
    {
        data ??= [];
        foreach (var row in data) row?.RefreshParsedShopAvailableWeaponIds();
    }
}
