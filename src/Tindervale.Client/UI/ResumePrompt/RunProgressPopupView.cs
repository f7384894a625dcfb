/*
 * Builds a popup with a title, a message, a progress line and two buttons, and turns the button
 * clicks into events. The click handlers only raise these events; the presenter bound in Build
 * subscribes to them and closes the window with a result. The private fields are filled by Build,
 * so Render and OnStart rely on the window having been made from Template.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;

namespace Tindervale.Client.UI.ResumePrompt;

/// <summary>A variant of the continue-run prompt that leaves its buttons to a presenter.</summary>
public sealed class RunProgressPopupView : BaseWindow
{
    public static readonly Template<RunProgressPopupView> Template = new("RunProgressPopupView", () => Build().Object);

    private TextLabel _titleText = null!;
    private TextLabel _messageText = null!;
    private TextLabel _progressText = null!;
    private Button _continueButton = null!;
    private Button _restartButton = null!;

    public event Action? ContinueRequested;

    public event Action? RestartRequested;

    public void Render(RunProgressPopupArgs? args)
    {
        // Null args leave the present texts as they are.
        if (args is null) return;
        _titleText.Text = args.Title;
        _messageText.Text = args.Message;
        _progressText.Text = args.Progress;
    }

    protected override void OnStart()
    {
        _continueButton.Clicked += HandleContinueClicked;
        _restartButton.Clicked += HandleRestartClicked;
    }

    /// <summary>
    /// Popup declares the out variable view first, so the arguments after it can store each widget
    /// straight into the view's private fields.
    /// </summary>
    private static RectTransform Build() =>
        Popup("RunProgressPopup", out RunProgressPopupView view).With<RunProgressPopupPresenterBinding>().Holds(
            Panel(
                Ribbon().Gives(out view._titleText),
                PaperText(size: Letters.Heading).Wrapped().Gives(out view._messageText),
                PaperText(size: Letters.Counter).Gives(out view._progressText),
                Row(
                    QuietButton("Common/RESTART").Gives(out view._restartButton),
                    MainButton("Common/CONTINUE").Gives(out view._continueButton))));

    private void HandleContinueClicked() => ContinueRequested?.Invoke();

    private void HandleRestartClicked() => RestartRequested?.Invoke();
}
