using Tindervale.Engine.Core;
using Tindervale.Engine.Platform;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Services.Device;

public enum HapticType
{
    LightTap = 0,
    Error = 1,
    Success = 2,
}

/// <summary>
/// The game's one way to shake the device. The player's switch lies in the save; until that is bound, haptics are on.
/// </summary>
public static class GameHaptics
{
    private const double MinRepeatIntervalSeconds = 0.075;

    // Off and on in turn, in milliseconds, and the strength of each.
    private static readonly long[] s_errorPattern = [0, 40, 55, 50];
    private static readonly int[] s_errorAmplitudes = [0, 200, 0, 255];

    private static ProjectSaveState? s_projectSaveState;
    private static HapticType? s_lastPlayedType;
    private static double s_lastPlayedRealtime;

    public static bool IsEnabled
    {
        get => s_projectSaveState?.HapticsEnabled ?? true;
        set => SetEnabled(value);
    }

    public static void BindSaveState(ProjectSaveState? projectSaveState) => s_projectSaveState = projectSaveState;

    /// <summary>Stores the player's switch. The caller requests the save.</summary>
    public static void SetEnabled(bool enabled)
    {
        if (s_projectSaveState is not null && IsEnabled != enabled) s_projectSaveState.HapticsEnabled = enabled;
    }

    /// <summary>Plays a vibration; never throws. A repeat of the same type within 75 ms is skipped.</summary>
    public static void Play(HapticType type)
    {
        if (!IsEnabled || (type == s_lastPlayedType && Time.Real - s_lastPlayedRealtime < MinRepeatIntervalSeconds)) return;
        try
        {
            _ = type switch
            {
                HapticType.LightTap => Machine.Vibrator.Play(45, 140),
                HapticType.Success => Machine.Vibrator.Play(60, 180),
                _ => Machine.Vibrator.Play(s_errorPattern, s_errorAmplitudes),
            };
        }
        catch (Exception)
        {
            // A broken vibrator would fill the log at every hit, and the player loses nothing that matters.
        }

        s_lastPlayedType = type;
        s_lastPlayedRealtime = Time.Real;
    }

    public static void ResetStaticState()
    {
        s_projectSaveState = null;
        s_lastPlayedType = null;
    }
}
