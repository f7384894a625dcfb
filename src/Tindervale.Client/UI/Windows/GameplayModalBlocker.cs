namespace Tindervale.Client.UI.Windows;

/// <summary>The kinds of windows that may lie over a run.</summary>
public enum GameplayModalType
{
    PerkChoice = 0,
    OwnedPerks = 1,
    WeaponInfo = 2,
    Revive = 3,
    MaxMerge = 4,
    Result = 5,
    GameSpeedPurchase = 6,
    RateUs = 7,
    RunProgress = 8,
    GameSettings = 9,
    AdsTicketDialog = 10,
    AdsTicketOffer = 11,
    NoInterstitialsOffer = 12,
    RewardSummary = 13,
    Language = 14,
}

/// <summary>Tracks which kinds of modal windows are open. Backpack input is blocked while any is.</summary>
public sealed class GameplayModalBlocker
{
    private readonly HashSet<GameplayModalType> _activeModals = [];

    public bool IsBlockingBackpackInput => _activeModals.Count > 0;

    public bool IsVisible(GameplayModalType modalType) => _activeModals.Contains(modalType);

    public void SetVisible(GameplayModalType modalType, bool isVisible)
    {
        if (isVisible) _activeModals.Add(modalType);
        else _activeModals.Remove(modalType);
    }

    public void Clear() => _activeModals.Clear();
}
