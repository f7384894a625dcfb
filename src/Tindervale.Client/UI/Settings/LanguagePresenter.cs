/*
 * Connects the language window to the game's localization. A chosen language is tracked, set and
 * then saved, while the view moves its own mark when the language changes.
 */
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Services.Analytics;

namespace Tindervale.Client.UI.Settings;

public sealed class LanguagePresenterBuilder : WindowPresenterBinding<LanguageView, EmptyWindowArgs>
{
    protected override Type PresenterType => typeof(LanguagePresenter);
}

public sealed class LanguagePresenter : WindowPresenter<LanguageView, EmptyWindowArgs>
{
    [Inject] private readonly SaveService _saveService = null!;
    [Inject] private readonly AnalyticsService _analyticsService = null!;

    protected override void OnCreated() => Window.LanguageSelectedRequested += HandleLanguageSelectedRequested;

    protected override void OnOpening(EmptyWindowArgs? args) => Window.RefreshCurrentLanguage();

    /// <summary>Switches the language and saves. Open windows refresh themselves on the change event.</summary>
    private void HandleLanguageSelectedRequested(ELanguage language)
    {
        // English is tracked as "select_language_english"; the invariant lower case keeps that
        // name the same under every system culture.
        _analyticsService.TrackClick(Window.Id, "select_language_" + language.ToString().ToLowerInvariant());
        GameLocalization.SetLanguage(language);
        // Started after the switch and not awaited, so the window stays usable while the save
        // runs.
        _saveService.ForceSaveAsync().Forget(Window);
    }
}
