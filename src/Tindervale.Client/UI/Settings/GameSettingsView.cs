using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;

namespace Tindervale.Client.UI.Settings;

/// <summary>The settings during a run, from where the player can also go home.</summary>
public sealed class GameSettingsView : SettingsView, IGameplayModalWindow
{
    public static new readonly Template<GameSettingsView> Template = new("GameSettingsView", () => Build().Object);

    private Button _homeButton = null!;

    public event Action? HomeRequested;

    GameplayModalType IGameplayModalWindow.ModalType => GameplayModalType.GameSettings;

    GameplayWindowPolicy IGameplayModalWindow.Policy => GameplayWindowPolicy.BlockingAndPaused;

    public void Show() => Object.SetActive(true);

    public void Hide() => Object.SetActive(false);

    protected override void OnStart()
    {
        base.OnStart();
        _homeButton.Clicked += HandleHomeClicked;
    }

    protected override void ValidateDependencies()
    {
        base.ValidateDependencies();
        RequireAssigned(_homeButton, nameof(_homeButton));
    }

    private static RectTransform Build()
    {
        var window = Build(out GameSettingsView view, out var panel);
        panel.Holds(ButtonWith("boss", Icon("icons/home"), Text("Common/LEAVE_BATTLE", Letters.Button)).Gives(out view._homeButton));
        return window.With<GameSettingsPresenterBuilder>();
    }

    private void HandleHomeClicked() => HomeRequested?.Invoke();
}
