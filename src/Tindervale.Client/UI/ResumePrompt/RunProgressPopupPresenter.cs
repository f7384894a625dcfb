/*
 * Connects the continue-or-restart window to its outcome. The binding names the presenter type;
 * the presenter subscribes to the window's two requests on creation and fills in the texts on
 * opening. Both requests meet in Answer, which reports the click and closes the window with the
 * matching result.
 */
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.UI.ResumePrompt;

public sealed class RunProgressPopupPresenterBinding : WindowPresenterBinding<RunProgressPopupView, RunProgressPopupArgs>
{
    protected override Type PresenterType => typeof(RunProgressPopupPresenter);
}

public sealed class RunProgressPopupPresenter : WindowPresenter<RunProgressPopupView, RunProgressPopupArgs>
{
    [Inject(Optional = true)]
    private readonly AnalyticsService? _analyticsService = null;

    protected override void OnCreated()
    {
        Window.ContinueRequested += () => Answer("continue_run", RunProgressPopupResult.Continue);
        Window.RestartRequested += () => Answer("restart_run", RunProgressPopupResult.Restart);
    }

    protected override void OnOpening(RunProgressPopupArgs? args) => Window.Render(args);

    private void Answer(string element, RunProgressPopupResult result)
    {
        // Without an analytics service the report is skipped and the window still closes.
        _analyticsService?.TrackClick(Window.Id, element);
        Window.Close(result);
    }
}
