using System.Diagnostics.CodeAnalysis;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Menu.Shell;

/// <summary>A counter of the header, and what is hidden with it if that is more than the counter.</summary>
public sealed record CurrencyViewBinding(string id, HeaderCurrencyItemView? view, SceneObject? target = null)
{
    public SceneObject? Target => target.IsAlive() ? target : view.IsAlive() ? view.Object : null;
}

/// <summary>The menu's header, as the open windows ask for it, with a counter for each currency.</summary>
public sealed class HeaderController : SceneComponentBase
{
    /// <summary>Stands for all tokens of the squad in the currencies that a window asks for.</summary>
    public const string SquadTokenGroupId = "squad_tokens";

    public static IReadOnlyList<string> SquadTokenCurrencyIds => RewardService.AnySquadTokenCurrencyIds;

    public SceneObject root = null!;
    public LocalizedText? titleText;
    public SceneObject? backButton;
    public SceneObject? settingsButton;
    public SceneObject? energyBar;
    public List<CurrencyViewBinding> currencyViews = [];

    private PlayerMetaSaveData? _save;

    public HeaderPolicy CurrentPolicy { get; private set; } = new();

    public bool CanApplyPolicy => root.IsAlive();

    public void Initialize(PlayerMetaSaveData save)
    {
        _save = save;
        RefreshCurrencyValues();
    }

    /// <summary>Shows the parts that the policy asks for. Amounts are not refreshed, since some may be counting up.</summary>
    public void ApplyPolicy(HeaderPolicy? policy)
    {
        CurrentPolicy = policy ?? new HeaderPolicy();
        root.SetActive(CurrentPolicy.Visible);
        ShowTitle(CurrentPolicy.Title);
        backButton?.SetActive(CurrentPolicy.BackButtonVisible);
        settingsButton?.SetActive(CurrentPolicy.SettingsButtonVisible);
        energyBar?.SetActive(ShouldShowCurrency(GameConstants.CurrencyIds.Energy));
        foreach (var binding in currencyViews) binding.Target?.SetActive(ShouldShowCurrency(binding.id));
    }

    /// <summary>Sets every counter to its wallet balance.</summary>
    public void RefreshCurrencyValues()
    {
        foreach (var binding in currencyViews) binding.view?.SetAmount(_save?.Wallet.GetCurrency(binding.id) ?? 0);
    }

    /// <summary>Finds where a currency flies to. False while its counter is hidden.</summary>
    /// <param name="currencyId">The currency.</param>
    /// <param name="isNegativeDelta">True for spending. Only squad tokens have a separate target for it.</param>
    /// <param name="target">The element to fly to.</param>
    public bool TryGetCurrencyFlightTarget(string? currencyId, bool isNegativeDelta, [NotNullWhen(true)] out RectTransform? target)
    {
        target = null;
        if (FindCurrencyBinding(currencyId) is not { Target: { ActiveInHierarchy: true } shown } binding) return false;
        if (!binding.view.IsAlive()) target = shown.Transform as RectTransform;
        else target = isNegativeDelta && IsSquadTokenCurrency(binding.id) ? binding.view.NegativeFlightTarget : binding.view.FlightTarget;
        return target is not null;
    }

    public bool TryGetCurrencyFlightTarget(string? currencyId, [NotNullWhen(true)] out RectTransform? target) =>
        TryGetCurrencyFlightTarget(currencyId, isNegativeDelta: false, out target);

    public bool TryGetCurrencyNegativeFlightTarget(string? currencyId, [NotNullWhen(true)] out RectTransform? target) =>
        TryGetCurrencyFlightTarget(currencyId, isNegativeDelta: true, out target);

    /// <summary>Shows an amount without touching the wallet. Returns false if the currency has no counter.</summary>
    public bool TrySetCurrencyAmount(string? currencyId, int amount)
    {
        if (FindCurrencyBinding(currencyId)?.view is not { } view) return false;
        view.SetRawAmount(amount);
        return true;
    }

    /// <summary>Gets the amount that a counter shows now, which may differ from the balance.</summary>
    public bool TryGetCurrencyAmount(string? currencyId, out int amount)
    {
        var view = FindCurrencyBinding(currencyId)?.view;
        amount = view?.Amount ?? 0;
        return view is not null;
    }

    public void PlayCurrencyArrivalVfx(string? currencyId)
    {
        if (SupportsCurrencyArrivalVfx(currencyId)) FindCurrencyBinding(currencyId)?.view?.PlayRewardArrivalVfx();
    }

    private static bool IsSquadTokenCurrency(string? currencyId) => currencyId is not null && SquadTokenCurrencyIds.Contains(currencyId);

    private static bool SupportsCurrencyArrivalVfx(string? currencyId) =>
        currencyId is GameConstants.CurrencyIds.Soft or GameConstants.CurrencyIds.Hard or GameConstants.CurrencyIds.AdSkipTicket
        || IsSquadTokenCurrency(currencyId);

    /// <summary>Shows a title, which may be a localization term or plain text.</summary>
    private void ShowTitle(string? title)
    {
        if (!titleText.IsAlive()) return;
        var isTerm = title is not null && TermTable.Contains(title);
        titleText.Term = isTerm ? title! : "";
        if (!isTerm) titleText.Object.Get<TextLabel>()!.Text = title ?? "";
    }

    private bool ShouldShowCurrency(string currencyId)
    {
        var isSquadToken = IsSquadTokenCurrency(currencyId);
        if (CurrentPolicy.VisibleCurrencyIds is not { Count: > 0 } wanted) return !isSquadToken;
        return wanted.Contains(currencyId) || (isSquadToken && wanted.Contains(SquadTokenGroupId));
    }

    private CurrencyViewBinding? FindCurrencyBinding(string? currencyId) => currencyViews.Find(binding => binding.id == currencyId);
}
