using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Client.Hud.Perks;

/// <summary>The perks that the player has taken in this run, with the offer to raise some of them for an ad.</summary>
public sealed partial class OwnedPerksScreenView : BaseWindow, IGameplayModalWindow
{
    private const string UpgradePlacement = "ad_rewarded_OwnedPerksUpgrade";

    /// <summary>A card and the gap below it.</summary>
    private const float RowHeight = 222f;

    /// <summary>The rows visible at once; the half row shows that the list goes on.</summary>
    private const float MostRowsSeen = 6.5f;

    private readonly List<OwnedPerkCardView> _cards = new(12);

    private SceneObject _contentRoot = null!;
    private Button _backdropButton = null!;
    private TextLabel _summaryText = null!;
    private Button _closeButton = null!;

    /// <summary>A capped button, so that it can be disabled while an ad is available but would buy nothing.</summary>
    private CapAdsButton _upgradeAdsButton = null!;

    private LocalizedText _upgradeText = null!;
    private readonly Template<OwnedPerkCardView> _cardTemplate = OwnedPerkCardView.Template;
    private RectTransform _cardsRoot = null!;
    private RectTransform _list = null!;
    private SceneObject _emptyHint = null!;

    private PerkDatabaseSO? _perkDatabase;
    private WeaponVisualCatalog? _weaponVisualCatalog;
    private bool _isInfiniteUpgradeEnabled;
    private bool _isUpgradeAvailable;

    /// <summary>Raised when the player asks to close the window, and again once it has closed.</summary>
    public event Action? UserCloseRequested;

    /// <summary>Raised when the player has paid for the upgrade with an ad or a ticket.</summary>
    public event Action? UpgradeRequested;

    GameplayModalType IGameplayModalWindow.ModalType => GameplayModalType.OwnedPerks;

    public override void ApplyArgs(IWindowArgs? args)
    {
        if (args is not OwnedPerksWindowArgs perks) throw new InvalidOperationException("OwnedPerksScreenView requires OwnedPerksWindowArgs.");
        Initialize(perks.PerkDatabase, perks.WeaponVisualCatalog);
        SetInfiniteUpgradeEnabled(perks.IsInfiniteUpgradeEnabled);
        BindButtons();
        if (!Show(perks.ScreenData, perks.HasAdSkipTicket)) throw new InvalidOperationException("Owned perks window could not render its screen data.");
    }

    public void Initialize(PerkDatabaseSO? perkDatabase, WeaponVisualCatalog? weaponVisualCatalog) =>
        (_perkDatabase, _weaponVisualCatalog) = (perkDatabase, weaponVisualCatalog);

    public void SetInfiniteUpgradeEnabled(bool isEnabled) => _isInfiniteUpgradeEnabled = isEnabled;

    /// <summary>Shows the perks, or refreshes them in an open window. Returns false if data is missing.</summary>
    public bool Show(OwnedPerksScreenData? screenData, bool hasAdSkipTicket = false)
    {
        if (screenData is null || _perkDatabase is null || _weaponVisualCatalog is null) return false;
        _contentRoot.SetActive(true);
        _summaryText.Text = $"{screenData.occupiedCount} / {screenData.slotLimit}";
        _isUpgradeAvailable = _isInfiniteUpgradeEnabled || screenData.isUpgradeButtonInteractable;
        _upgradeAdsButton.Object.SetActive(_isInfiniteUpgradeEnabled || screenData.showUpgradeButton);
        _upgradeAdsButton.SetAttemptMode(_isUpgradeAvailable);
        _upgradeText.SetParameterValue("0", Math.Max(1, screenData.upgradeCountPerPress).ToString());
        SetAdSkipTicketAvailable(hasAdSkipTicket);
        RebuildCards(screenData);
        return true;
    }

    public void Hide()
    {
        if (IsInitialized) Close();
        else _contentRoot.SetActive(false);
    }

    public void SetAdSkipTicketAvailable(bool hasAdSkipTicket) => _upgradeAdsButton.SetTicketMode(hasAdSkipTicket);

    protected override Task OnCloseAsync(WindowCloseRequest closeRequest, CancellationToken cancellationToken)
    {
        _contentRoot.SetActive(false);
        return Task.CompletedTask;
    }

    protected override void OnClosed(WindowCloseRequest closeRequest) => UserCloseRequested?.Invoke();

    private void BindButtons()
    {
        _closeButton.Clicked += HandleCloseClicked;
        _backdropButton.Clicked += HandleCloseClicked;
        _upgradeAdsButton.Initialize(UpgradePlacement);
        _upgradeAdsButton.RewardedSuccess -= HandleUpgradeRewarded;
        _upgradeAdsButton.RewardedSuccess += HandleUpgradeRewarded;
    }

    private void RebuildCards(OwnedPerksScreenData screenData)
    {
        Lifetime.DestroyAndClear(_cards);
        foreach (var data in screenData.cards)
        {
            if (data is null or { isEmptySlot: true }) continue;
            var card = Templates.Create(_cardTemplate, _cardsRoot);
            card.Bind(data, _perkDatabase!, _weaponVisualCatalog!);
            _cards.Add(card);
        }

        _list.Tall(MathF.Min(_cards.Count, MostRowsSeen) * RowHeight);
        _emptyHint.SetActive(_cards.Count == 0);
    }

    private void HandleCloseClicked() => UserCloseRequested?.Invoke();

    private void HandleUpgradeRewarded()
    {
        if (_isUpgradeAvailable) UpgradeRequested?.Invoke();
    }
}
