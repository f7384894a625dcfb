using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Content.TableImport;

/// <summary>Where the tables are kept from which the data files can be filled again. The game itself never fetches them.</summary>
public sealed class TableConfigImportSettingsSO : DataAsset
{
    private string _appsScriptUrl = "";
    private string _currentVersionFolderUrlOrId = "";

    /// <summary>Address of the script that exports single sheets.</summary>
    public string AppsScriptUrl
    {
        get => _appsScriptUrl?.Trim() ?? "";
        set => _appsScriptUrl = value?.Trim() ?? "";
    }

    /// <summary>The folder, by address or id, with the present version of the tables.</summary>
    public string CurrentVersionFolderUrlOrId
    {
        get => _currentVersionFolderUrlOrId?.Trim() ?? "";
        set => _currentVersionFolderUrlOrId = value?.Trim() ?? "";
    }
}
