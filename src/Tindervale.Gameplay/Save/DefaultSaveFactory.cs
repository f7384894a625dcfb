using Tindervale.Gameplay.Save.Format;

namespace Tindervale.Gameplay.Save;

/// <summary>The save of a first start.</summary>
public sealed class DefaultSaveFactory
{
    public SaveData Create() => new();
}
