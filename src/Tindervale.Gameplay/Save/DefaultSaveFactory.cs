using Tindervale.Gameplay.Saves.Format;

namespace Tindervale.Gameplay.Saves;

/// <summary>The save of a first start.</summary>
public sealed class DefaultSaveFactory
{
    public SaveData Create() => new();
}
