/*
 * Adds a button for leaving the run to the shared settings window. Build takes the panel from
 * SettingsView and puts the button at its end; the base class handles the other controls. The
 * first click only changes the button's text to a question, and a later one raises HomeRequested.
 * Whoever listens to that event does the leaving.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;

namespace Tindervale.Client.UI.Settings;

/// <summary>The settings during a run, from where the player can also go home.</summary>
public sealed class GameSettingsView : SettingsView, IGameplayModalWindow
{
    public static new readonly Template<GameSettingsView> Template = new("GameSettingsView", () => Build().Object);

    /// <summary>Real seconds before an answer counts, so that a double click gives nothing up.</summary>
    private const double AnswerDelaySeconds = 0.5;

    private const string GiveUpTerm = "Common/LEAVE_BATTLE";
    private const string QuestionTerm = "Common/LEAVE_BATTLE_REALLY";

    private Button _homeButton = null!;
    private LocalizedText _homeText = null!;
    /// <summary>
    /// The real time of the first click, or null while the question has not been asked.
    /// </summary>
    private double? _askedAt;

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

    protected override void OnEnable()
    {
        base.OnEnable();
        // A question left open when the window was hidden must not count as asked when it is shown
        // again.
        _askedAt = null;
        _homeText.Term = GiveUpTerm;
    }

    private static RectTransform Build()
    {
        var window = Build(out GameSettingsView view, out var panel);
        panel.Holds(Seam(), QuietButton(GiveUpTerm, "icons/home").Gives(out view._homeButton).Gives(out view._homeText));
        return window.With<GameSettingsPresenterBuilder>();
    }

    /// <summary>The run cannot be brought back, so the button first asks.</summary>
    private void HandleHomeClicked()
    {
        // If the first click comes at 10.0, one at 10.3 does nothing and does not restart the
        // wait; one at 10.5 or later leaves.
        if (_askedAt is not { } askedAt)
        {
            _askedAt = Time.Real;
            _homeText.Term = QuestionTerm;
        }
        else if (Time.Real - askedAt >= AnswerDelaySeconds) HomeRequested?.Invoke();
    }
}
