/*
 * Shows one button per offered language and marks the current one. A click travels from
 * LanguageButton through LanguageView to LanguageSelectedRequested, and the view itself changes no
 * language. The mark moves only when GameLocalization reports a change or the window is refreshed.
 * The buttons are made in OnStart, before the first refresh, since there is nothing to mark until
 * they exist.
 */
using Tindervale.Client.Core;
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.UI.Settings;

/// <summary>Lists the languages that the player may choose from.</summary>
public sealed class LanguageView : BaseWindow, IGameplayModalWindow
{
    public static readonly Template<LanguageView> Template = new("LanguageView", () => Build().Object);

    /// <summary>
    /// A language added here gets its button without further changes to this class. It must not be
    /// listed twice, as the dictionary of buttons throws on a repeated key.
    /// </summary>
    private static readonly IReadOnlyList<ELanguage> s_settingsLanguages = [ELanguage.English];

    /// <summary>
    /// Holds the same buttons as the dictionary, in the order in which they are shown.
    /// </summary>
    private readonly List<LanguageButton> _buttons = [];
    private readonly Dictionary<ELanguage, LanguageButton> _buttonsByLanguage = [];

    private Button _closeButton = null!;
    private Template<LanguageButton> _buttonTemplate = null!;
    private RectTransform _buttonsParent = null!;

    public event Action<ELanguage>? LanguageSelectedRequested;

    GameplayModalType IGameplayModalWindow.ModalType => GameplayModalType.Language;

    GameplayWindowPolicy IGameplayModalWindow.Policy => GameplayWindowPolicy.BlockingAndPaused;

    /// <summary>
    /// If called before OnStart has made the buttons, this marks nothing; OnStart calls it again
    /// once they are there.
    /// </summary>
    public void RefreshCurrentLanguage() => RefreshSelectedLanguage(GameLocalization.CurrentLanguage);

    protected override void OnStart()
    {
        _closeButton.Clicked += Close;
        CreateLanguageButtons();
        GameLocalization.LanguageChanged += RefreshSelectedLanguage;
        RefreshCurrentLanguage();
    }

    /// <summary>
    /// The event is static and would otherwise keep the destroyed window in memory and go on
    /// calling it.
    /// </summary>
    protected override void OnDestroy() => GameLocalization.LanguageChanged -= RefreshSelectedLanguage;

    private static RectTransform Build()
    {
        var window = Popup("Language", out LanguageView view).With<LanguagePresenterBuilder>();
        view._buttonTemplate = LanguageButton.Template;
        return window.Holds(
            Panel(
                Ribbon("Common/LANGUAGE", "blue"),
                CloseButton().Gives(out view._closeButton),
                Column().As(out view._buttonsParent)));
    }

    private void CreateLanguageButtons()
    {
        // Keeps a second call from adding the buttons again.
        if (_buttons.Count > 0) return;
        foreach (var language in s_settingsLanguages)
        {
            var button = Templates.Create(_buttonTemplate, _buttonsParent);
            // The button gets its language before it can be clicked, because a click reports the
            // language stored here.
            button.Initialize(language, GameLocalization.GetLanguageDisplayName(language));
            button.Clicked += HandleLanguageClicked;
            _buttons.Add(button);
            _buttonsByLanguage.Add(language, button);
        }
    }

    private void RefreshSelectedLanguage(ELanguage language)
    {
        // Clearing them first leaves at most one marked. A current language that is not offered
        // has no button, and then none is marked.
        foreach (var button in _buttons) button.SetSelected(false);
        if (_buttonsByLanguage.TryGetValue(language, out var selected)) selected.SetSelected(true);
    }

    /// <summary>
    /// Leaves the mark where it is, so the list keeps showing the language in use until the change
    /// has happened.
    /// </summary>
    private void HandleLanguageClicked(ELanguage language) => LanguageSelectedRequested?.Invoke(language);
}

/// <summary>One language, by the name that its speakers call it.</summary>
public sealed class LanguageButton : SceneComponentBase
{
    public static readonly Template<LanguageButton> Template = new("LanguageButton", () => Build().Object);

    private Button _button = null!;
    private TextLabel _languageLabel = null!;
    private ModeGameObjectToggle _selection = null!;
    private ELanguage _language;

    public event Action<ELanguage>? Clicked;

    public void Initialize(ELanguage language, string displayName)
    {
        // The inner button's click carries no value, so the language is kept here for
        // HandleClicked to pass on.
        _language = language;
        _languageLabel.Text = displayName;
    }

    public void SetSelected(bool isSelected) => _selection.SetActiveMode(isSelected);

    protected override void OnWake()
    {
        base.OnWake();
        _button.Clicked += HandleClicked;
    }

    private static RectTransform Build() =>
        ChoiceRow().With(out LanguageButton view)
            .Gives(out view._button).Gives(out view._languageLabel).Gives(out view._selection);

    private void HandleClicked() => Clicked?.Invoke(_language);
}
