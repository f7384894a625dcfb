using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Combat;
using Tindervale.Gameplay.Core.Levels;

namespace Tindervale.Gameplay.Tests.Battle;

/// <summary>A run as its controllers see it, made of what the test puts in.</summary>
public sealed class TestRunHost : IRunHost
{
    public BattleController? Controller { get; set; }

    public WeaponRuntimeService? WeaponRuntimeService { get; set; }

    public LevelConfigData? CurrentLevelConfig { get; set; }

    public int CurrentLevelIndex { get; set; }
}
