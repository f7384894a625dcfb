/*
 * Keeps the switch in memory and mirrors it in Preferences as 1 or 0. The constructor loads it,
 * and each read asks again whether the developer UI is on, so turning that UI off hides a set
 * switch without clearing it. Only a real change through the setter is saved and announced.
 */
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Save.Player;

/// <summary>The developer's switch that makes everything outside of battles free. Without the developer UI it is off.</summary>
public sealed class NonBattlePriceDebugSettings
{
    public const string FreeNonBattlePricesKey = "MetaDebugSettings.FreeNonBattlePrices";

    private readonly MetaStateChangeNotifier? _metaStateChangeNotifier;
    private readonly Func<bool>? _isDevUiEnabled;
    private bool _freeNonBattlePrices;

    public NonBattlePriceDebugSettings(MetaStateChangeNotifier? metaStateChangeNotifier, Func<bool>? isDevUiEnabled)
    {
        _metaStateChangeNotifier = metaStateChangeNotifier;
        _isDevUiEnabled = isDevUiEnabled;
        Load();
    }

    public bool IsAvailable => IsDevUiEnabled();

    public bool FreeNonBattlePrices
    {
        get => IsDevUiEnabled() && _freeNonBattlePrices;
        set
        {
            if (!IsDevUiEnabled() || value == _freeNonBattlePrices) return;
            // Field and preference are written before the notification, so a subscriber that reads
            // the switch at once gets the new value.
            _freeNonBattlePrices = value;
            Preferences.SetInt(FreeNonBattlePricesKey, value ? 1 : 0);
            Preferences.Save();
            _metaStateChangeNotifier?.NotifyPriceSettingsChanged();
        }
    }

    public bool IsDevUiEnabled() => _isDevUiEnabled?.Invoke() ?? false;

    public void Load() => _freeNonBattlePrices = IsDevUiEnabled() && Preferences.GetInt(FreeNonBattlePricesKey) != 0;
}
