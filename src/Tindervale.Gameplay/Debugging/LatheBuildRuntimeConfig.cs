using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Debugging;

public enum LatheBuildPlatform
{
    Unknown = 0,
    Android = 1,
    IOS = 2,
}

/// <summary>What the build pipeline knows of a build and writes into it.</summary>
public sealed class LatheBuildRuntimeConfig : DataAsset
{
    public const string ResourcesPath = "LatheBuildPipeline/LatheBuildRuntimeConfig";

    private const string ContentFile = "data/build-info.json";

    private string _displayVersion = "1.0.0(0)";
    private string _appVersion = "1.0.0";
    private int _androidVersionCode = 1000000;
    private string _buildPresetName = "Dev APK";
    private bool _devUi = true;
    private bool _developmentBuild = true;
    private bool _scriptDebugging = true;
    private bool _deepProfiling;
    private bool _buildSymbols;
    private string _buildDateTime = "";
    private LatheBuildPlatform _platform = LatheBuildPlatform.Android;

    public string DisplayVersion => _displayVersion;

    public string AppVersion => _appVersion;

    public int AndroidVersionCode => _androidVersionCode;

    public string BuildPresetName => _buildPresetName;

    /// <summary>Whether developers' tools are there from the start.</summary>
    public bool DevUi => _devUi;

    public bool DevelopmentBuild => _developmentBuild;

    public bool ScriptDebugging => _scriptDebugging;

    public bool DeepProfiling => _deepProfiling;

    public bool BuildSymbols => _buildSymbols;

    public string BuildDateTime => _buildDateTime;

    public LatheBuildPlatform Platform => _platform;

    /// <summary>Loads the build's information; null if the build has none.</summary>
    public static LatheBuildRuntimeConfig? LoadDefault() => Resources.Asset<LatheBuildRuntimeConfig>(ResourcesPath);

    /// <summary>Registers the build's information file as a resource, if there is one.</summary>
    public static void Register()
    {
        if (Resources.Exists(ContentFile)) Resources.Register(ResourcesPath, ContentJson.Load<LatheBuildRuntimeConfig>(ContentFile));
    }

    /// <summary>Sets all values. Only the build pipeline calls this.</summary>
    public void SetBuildInfo(
        string displayVersionValue, string appVersionValue, int androidVersionCodeValue, string buildPresetNameValue, bool devUiValue,
        bool developmentBuildValue, bool scriptDebuggingValue, bool deepProfilingValue, bool buildSymbolsValue,
        string buildDateTimeValue, LatheBuildPlatform platformValue)
    {
        _displayVersion = displayVersionValue;
        _appVersion = appVersionValue;
        _androidVersionCode = androidVersionCodeValue;
        _buildPresetName = buildPresetNameValue;
        _devUi = devUiValue;
        _developmentBuild = developmentBuildValue;
        _scriptDebugging = scriptDebuggingValue;
        _deepProfiling = deepProfilingValue;
        _buildSymbols = buildSymbolsValue;
        _buildDateTime = buildDateTimeValue;
        _platform = platformValue;
    }
}

/// <summary>Stands in for the build's information when there is none.</summary>
public sealed class DebugMenuBuildDefaults
{
    public bool showMenuOnStartInBuild;

    /// <summary>Whether this build shows developers' tools from the start.</summary>
    public bool IsDevUiEnabled() => LatheBuildRuntimeConfig.LoadDefault()?.DevUi ?? showMenuOnStartInBuild;
}
