namespace Tindervale.Engine.Platform;

/// <summary>The computer and the program's place on it.</summary>
public interface IDevice
{
    /// <summary>The version of the game.</summary>
    string Version { get; }

    string Clipboard { get; set; }

    /// <summary>Asks the screen not to sleep.</summary>
    bool KeepAwake { get; set; }

    int TargetFrameRate { get; set; }

    /// <summary>Ends the game at the start of the next frame.</summary>
    void Quit();

    /// <summary>Opens an https address in the system's browser. Returns false on failure.</summary>
    bool OpenUrl(string address);
}
