namespace Tindervale.Gameplay.Core.Levels;

/// <summary>Status effects that a level's enemies cannot receive.</summary>
public enum LevelEffectType
{
    None = 0,
    BlockElectrified = 1,
    BlockPoison = 2,
    BlockSlow = 3,
    BlockCorrosion = 4,
}
