using Tindervale.Engine.Objects;

namespace Tindervale.Client.Core;

/// <summary>Switches between two looks: some objects are shown in the one, some in the other.</summary>
public class ModeGameObjectToggle : SceneComponentBase
{
    internal SceneObject?[] _enables = [];
    internal SceneObject?[] _disables = [];

    public void SetActiveMode(bool enable)
    {
        foreach (var target in _enables) target?.SetActive(enable);
        foreach (var target in _disables) target?.SetActive(!enable);
    }

    public void SetActiveTrue() => SetActiveMode(true);

    public void SetActiveFalse() => SetActiveMode(false);
}

/// <summary>A group of toggles, of which one at a time is in the opposite mode to the rest.</summary>
public sealed class CompositeModeGameObjectToggle : SceneComponentBase
{
    /// <summary>Switches only the toggle at the given index and leaves the others as they are.</summary>
    internal bool _toggleOnlyByIndex;

    internal ModeGameObjectToggle[] _modeGameObjectToggles = [];

    public void SetActive(bool active, int mode)
    {
        if (_toggleOnlyByIndex || mode < 0 || mode >= _modeGameObjectToggles.Length)
        {
            _modeGameObjectToggles[mode].SetActiveMode(active);
            return;
        }

        for (var i = 0; i < _modeGameObjectToggles.Length; i++) _modeGameObjectToggles[i].SetActiveMode(i == mode ? active : !active);
    }
}
