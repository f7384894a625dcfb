/*
 * Ties one callback to the static language event from Subscribe until Unsubscribe or Dispose;
 * meanwhile the event holds a reference to this object and, through the callback, to its target.
 */
using Tindervale.Gameplay.Core.Localization;

namespace Tindervale.Client.Core.Localization;

/// <summary>Calls a view's refresh callback whenever the player changes the language.</summary>
public sealed class LocalizationRefreshSubscription : IDisposable
{
    private readonly Action _refreshAction;
    private bool _isSubscribed;

    public LocalizationRefreshSubscription(Action refreshAction)
    {
        ArgumentNullException.ThrowIfNull(refreshAction);
        _refreshAction = refreshAction;
    }

    public void Subscribe()
    {
        // A handler added twice would refresh twice, and one Unsubscribe would remove only one.
        if (_isSubscribed) return;
        _isSubscribed = true;
        GameLocalization.LanguageChanged += HandleLanguageChanged;
    }

    public void Unsubscribe()
    {
        _isSubscribed = false;
        // Removing an absent handler does nothing, so repeated calls are harmless.
        GameLocalization.LanguageChanged -= HandleLanguageChanged;
    }

    public void Dispose() => Unsubscribe();

    private void HandleLanguageChanged(ELanguage language) => _refreshAction();
}
