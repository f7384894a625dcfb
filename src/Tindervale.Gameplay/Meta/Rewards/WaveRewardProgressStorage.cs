using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Meta.Rewards;

/// <summary>Moves wave rewards forward, from locked over open to claimed, and has each step saved.</summary>
public sealed class WaveRewardProgressStorage
{
    private readonly ProjectSaveState _projectSaveState;
    private readonly Action _saveAction;

    public WaveRewardProgressStorage(ProjectSaveState projectSaveState, Action saveAction)
    {
        ArgumentNullException.ThrowIfNull(projectSaveState);
        ArgumentNullException.ThrowIfNull(saveAction);
        _projectSaveState = projectSaveState;
        _saveAction = saveAction;
    }

    public WaveRewardProgressState LoadOrDefault(int levelNumber, int waveNumber) =>
        _projectSaveState.GetWaveRewardState(levelNumber, waveNumber);

    public bool TryMarkOpen(int levelNumber, int waveNumber) =>
        TryMove(levelNumber, waveNumber, WaveRewardProgressState.Locked, WaveRewardProgressState.Open);

    public bool TryMarkClaimed(int levelNumber, int waveNumber) =>
        TryMove(levelNumber, waveNumber, WaveRewardProgressState.Open, WaveRewardProgressState.Claimed);

    private bool TryMove(int levelNumber, int waveNumber, WaveRewardProgressState from, WaveRewardProgressState to)
    {
        if (waveNumber < 1 || LoadOrDefault(levelNumber, waveNumber) != from) return false;
        _projectSaveState.SetWaveRewardState(levelNumber, waveNumber, to);
        _saveAction();
        return true;
    }
}
