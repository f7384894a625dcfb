namespace Tindervale.Client.Core;

/// <summary>The names by which the game's scenes are loaded.</summary>
public static class SceneNames
{
    public const string Menu = "Menu";
    public const string Gameplay = "GameplayScene";
}
