/*
 * Shows the prompt and reports the choice in two ways: through the callbacks set with Bind and
 * through the result passed to Close. ApplyArgs leads to Render, which fills in the texts and ends
 * in Show; Show and Hide can also be called directly. Both buttons meet in Answer, which runs the
 * callback first and then closes.
 */
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.UI.ResumePrompt;

/// <summary>Asks whether a run goes on or is given up. Closes with a <see cref="RunProgressPopupResult"/>.</summary>
public sealed partial class RunProgressPromptView : BaseWindow, IGameplayModalWindow
{
    private SceneObject _content = null!;
    private Image _dimmerImage = null!;
    private TextLabel _titleText = null!;
    private TextLabel _messageText = null!;
    private TextLabel _pointText = null!;
    private TextLabel _continueButtonText = null!;
    private TextLabel _surrenderButtonText = null!;
    private Button _continueButton = null!;
    private Button _surrenderButton = null!;
    private readonly Color _dimmerColor = Color.Black.WithAlpha(0.55f);

    private Action? _continueCallback;
    private Action? _surrenderCallback;

    GameplayModalType IGameplayModalWindow.ModalType => GameplayModalType.RunProgress;

    GameplayWindowPolicy IGameplayModalWindow.Policy => GameplayWindowPolicy.BlockingAndPaused;

    public override void ApplyArgs(IWindowArgs? args)
    {
        // Null or args of another type are ignored and leave the prompt unchanged.
        if (args is RunProgressPopupArgs progress) Render(progress);
    }

    public void Render(RunProgressPopupArgs? args)
    {
        if (args is null) return;
        SetDimmerVisible(args.ShowDimmer);
        _titleText.Text = args.Title;
        _messageText.Text = args.Message;
        _continueButtonText.Text = args.ContinueButton;
        _surrenderButtonText.Text = args.RestartButton;
        // Comes last, so the dimmer and the other texts are set before the objects are made
        // active.
        Show(args.Progress);
    }

    /// <param name="pointLabel">Says how far the run has come.</param>
    public void Show(string? pointLabel)
    {
        _pointText.Text = pointLabel;
        _content.SetActive(true);
        Object.SetActive(true);
    }

    /// <summary>
    /// Switches the prompt off without calling Close, so no result is given, and the callbacks stay
    /// bound until Unbind or another Bind.
    /// </summary>
    public void Hide()
    {
        SetDimmerVisible(false);
        _content.SetActive(false);
        Object.SetActive(false);
    }

    /// <summary>
    /// Changes only the color, to black at 0.55 alpha or to clear; the dimmer's object is not
    /// switched off here.
    /// </summary>
    public void SetDimmerVisible(bool isVisible) => _dimmerImage.Color = isVisible ? _dimmerColor : Color.Clear;

    /// <summary>Sets callbacks that run on the player's choice, before the window closes.</summary>
    public void Bind(Action? continueCallback, Action? surrenderCallback) =>
        (_continueCallback, _surrenderCallback) = (continueCallback, surrenderCallback);

    public void Unbind() => Bind(null, null);

    protected override void OnWake()
    {
        base.OnWake();
        _continueButton.Clicked += HandleContinueClicked;
        _surrenderButton.Clicked += HandleSurrenderClicked;
    }

    private void HandleContinueClicked() => Answer(_continueCallback, RunProgressPopupResult.Continue);

    private void HandleSurrenderClicked() => Answer(_surrenderCallback, RunProgressPopupResult.Restart);

    private void Answer(Action? callback, RunProgressPopupResult result)
    {
        callback?.Invoke();
        // Checked after the callback, because the callback may itself have changed the window's
        // state; a window that is no longer initialized is not closed here.
        if (IsInitialized) Close(result);
    }
}
