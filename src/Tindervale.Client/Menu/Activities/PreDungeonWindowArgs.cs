using Tindervale.Client.UI.Windows;

namespace Tindervale.Client.Menu.Activities;

/// <summary>The dungeon that the player is to see before he enters it, or after he has left it.</summary>
public sealed class PreDungeonWindowArgs(string? activityId) : IWindowArgs
{
    public const string WindowId = "PreDungeon";

    public string ActivityId { get; } = activityId ?? "";
}
