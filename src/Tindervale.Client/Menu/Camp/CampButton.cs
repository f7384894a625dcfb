using Tindervale.Client.Core;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.Camp;

/// <summary>
/// A button around the camp that leads to another part of the game. Until that part opens, the button is faded and locked,
/// and its caption says what the player has to do.
/// </summary>
public abstract class CampButton : SceneComponentBase
{
    private static readonly Color s_fade = Color.White.WithAlpha(0.6f);

    private Button _button = null!;
    private SceneObject _fadeContainer = null!;
    private SceneObject _lock = null!;
    private SceneObject _greenMarker = null!;
    private TextLabel _text = null!;

    public Button Button => _button;

    public SceneObject GreenMarker => _greenMarker;

    public bool IsOpen { get; private set; }

    protected abstract string Caption { get; }

    /// <summary>Builds a button with the given icon, for a screen to nest.</summary>
    public static RectTransform Build<TButton>(string icon, out TButton view) where TButton : CampButton, new()
    {
        var element = PlaceButton(icon).Gives(out TextLabel text).Gives(out Button button);
        ((RectTransform)button.Transform).Holds(
            Icon("ui/button-round").Fill().Colored(s_fade).Off().As(out var fade),
            Icon("icons/lock").At(Alignment.Center, 92f, 92f, 0f, 8f).Off().As(out var padlock),
            Marker().Off().As(out var marker));
        return element.With(out view, v =>
        {
            (v._button, v._text) = (button, text);
            (v._fadeContainer, v._lock, v._greenMarker) = (fade.Object, padlock.Object, marker.Object);
        });
    }

    public void RefreshText() => _text.Text = Caption;

    /// <summary>Shows whether the player can go there, and whether something waits for him.</summary>
    protected void Show(bool isOpen, bool hasMarker)
    {
        IsOpen = isOpen;
        _button.Interactable = isOpen;
        _fadeContainer.SetActive(!isOpen);
        _lock.SetActive(!isOpen);
        _greenMarker.SetActive(isOpen && hasMarker);
        RefreshText();
    }

    /// <summary>Called when the button is pressed while it is unlocked.</summary>
    protected virtual void HandleClicked()
    {
    }

    /// <summary>Returns the term's text, or the fallback in the current language if the translation is missing.</summary>
    protected static string Translate(LocalizationTerm term, string english, string russian)
    {
        var text = GameLocalization.GetText(term);
        if (text != term.FullKey) return text;
        return GameLocalization.CurrentLanguage == ELanguage.Russian ? russian : english;
    }

    protected override void OnStart()
    {
        _button.Clicked += HandleButtonClicked;
        GameLocalization.LanguageChanged += HandleLanguageChanged;
    }

    protected override void OnDestroy() => GameLocalization.LanguageChanged -= HandleLanguageChanged;

    private void HandleButtonClicked()
    {
        if (IsOpen) HandleClicked();
    }

    private void HandleLanguageChanged(ELanguage language) => RefreshText();
}
