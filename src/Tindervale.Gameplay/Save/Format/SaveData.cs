namespace Tindervale.Gameplay.Save.Format;

/// <summary>
/// The save file. Its keys are the member names of the records in this folder, in the order in which they stand there:
/// renaming or moving a member changes the file. What a file lacks keeps the constructor's value; what it holds as null
/// or out of range, <see cref="EnsureInitialized"/> repairs.
/// </summary>
public sealed class SaveData
{
    public const int CurrentSchemaVersion = 11;

    public int SchemaVersion { get; set; } = CurrentSchemaVersion;

    /// <summary>How often this install has written its save.</summary>
    public int WriteCount { get; set; }

    public PlayerSaveDto Player { get; set; } = new();
    public ProgressSaveDto Progress { get; set; } = new();
    public SettingsSaveDto Settings { get; set; } = new();
    public UserMetaSaveDto UserMeta { get; set; } = new();

    public void EnsureInitialized()
    {
        if (SchemaVersion < 1) SchemaVersion = CurrentSchemaVersion;
        (Player ??= new PlayerSaveDto()).EnsureInitialized();
        (Progress ??= new ProgressSaveDto()).EnsureInitialized();
        (Settings ??= new SettingsSaveDto()).EnsureInitialized();
        (UserMeta ??= new UserMetaSaveDto()).EnsureInitialized();
    }
}
