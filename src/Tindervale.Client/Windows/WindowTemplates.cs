using Tindervale.Client.Perks;
using Tindervale.Client.Results;
using Tindervale.Client.Settings;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;

namespace Tindervale.Client.Windows;

/// <summary>
/// The templates of all windows. Which scene has which of them, and how each behaves there, stands in menu-windows.json and
/// gameplay-windows.json.
/// </summary>
public static class WindowTemplates
{
    public static IReadOnlyList<Template> All { get; } =
    [
        SettingsView.Template,
        GameSettingsView.Template,
        ResultScreenView.Template,
        ChoosePerksScreenView.Template,
    ];

    /// <summary>Makes the templates known by name. Comes before the registries are loaded.</summary>
    public static void Register()
    {
        foreach (var template in All) Templates.Register(template);
    }

    public static ScreenRegistry LoadMenu() => ContentJson.Load<ScreenRegistry>("data/menu-windows.json");

    public static ScreenRegistry LoadGameplay() => ContentJson.Load<ScreenRegistry>("data/gameplay-windows.json");
}
