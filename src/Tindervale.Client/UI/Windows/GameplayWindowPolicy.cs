namespace Tindervale.Client.UI.Windows;

/// <summary>What a window does to the run below it.</summary>
public readonly record struct GameplayWindowPolicy(bool BlocksBackpackInput, bool PausesGameplay, float TimeScale)
{
    public static readonly GameplayWindowPolicy Blocking = new(true, false, 1f);

    public static readonly GameplayWindowPolicy BlockingAndPaused = new(true, true, 0f);
}

/// <summary>Implemented by windows that keep the player from the run while they are open.</summary>
public interface IGameplayModalWindow
{
    GameplayModalType ModalType { get; }

    GameplayWindowPolicy Policy => GameplayWindowPolicy.Blocking;
}
