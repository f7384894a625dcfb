namespace Tindervale.Gameplay.Core.Input;

/// <summary>Keeps the pointer from the backpack while a developer's panel lies over it.</summary>
public sealed class DebugPointerInputBlocker
{
    public bool IsBlocked { get; set; }
}
