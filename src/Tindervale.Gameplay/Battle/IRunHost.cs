using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Levels;

namespace Tindervale.Gameplay.Battle;

/// <summary>The run that is being played, for controllers that outlive it. Between runs there is no battle.</summary>
public interface IRunHost
{
    BattleController? Controller { get; }

    /// <summary>The weapons as combat sees them.</summary>
    WeaponRuntimeService? WeaponRuntimeService { get; }

    LevelConfigData? CurrentLevelConfig { get; }

    /// <summary>Index of the level that the run was set up for.</summary>
    int CurrentLevelIndex { get; }
}
