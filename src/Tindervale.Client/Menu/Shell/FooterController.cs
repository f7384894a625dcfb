using System.Diagnostics.CodeAnalysis;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Menu.Shell;

/// <summary>The tab bar of the menu's sections. The open windows' footer policy decides which tab is selected.</summary>
public sealed class FooterController : SceneComponentBase
{
    public const string CollectionTabId = "Collection";
    public const string ShopTabId = "Shop";
    public const string TalentTabId = "Talent";

    private const float DisabledInactiveIconAlpha = 0.33f;

    public SceneObject root = null!;
    public List<FooterTabBinding> tabs = [];

    private bool _isInteractable = true;

    /// <summary>Raised with the tab's id when the player clicks a tab that is usable.</summary>
    public event Action<string>? TabSelected;

    public FooterPolicy CurrentPolicy { get; private set; } = new();

    public bool CanApplyPolicy => root.IsAlive();

    public void ApplyPolicy(FooterPolicy? policy)
    {
        CurrentPolicy = policy ?? new FooterPolicy();
        root.SetActive(CurrentPolicy.Visible);
        RefreshTabs();
    }

    /// <summary>Switches the whole footer off while something else is going on.</summary>
    public void SetInteractable(bool isInteractable)
    {
        _isInteractable = isInteractable;
        RefreshTabs();
    }

    /// <summary>Marks a tab, whether it is selected or not.</summary>
    public void SetTabMarkerVisible(string? tabId, bool isVisible)
    {
        if (FindTab(tabId) is not { } tab) return;
        tab.MarkerVisible = isVisible;
        tab.ShowMarkers(IsLocked(tab.id));
    }

    /// <summary>Marks a tab as long as it is not selected.</summary>
    public void SetTabInactiveMarkerVisible(string? tabId, bool isVisible)
    {
        if (FindTab(tabId) is not { } tab) return;
        tab.InactiveMarkerVisible = isVisible;
        tab.ShowMarkers(IsLocked(tab.id));
    }

    /// <summary>Finds where rewards for a tab fly to. False if the tab cannot be seen.</summary>
    public bool TryGetTabFlightTarget(string? tabId, [NotNullWhen(true)] out RectTransform? target)
    {
        target = FindTab(tabId) is { button: { Object.ActiveInHierarchy: true } } tab ? tab.FlightTarget : null;
        return target is not null;
    }

    /// <summary>Plays the arrival effect of the tab that a reward flew to.</summary>
    public void PlayCurrencyArrivalVfx(RectTransform? target)
    {
        if (target is null || tabs.Find(tab => tab.FlightTarget == target && tab._claimeCurrencyVfx.IsAlive()) is not { } reached) return;
        var effects = new List<ParticleEffect>();
        reached._claimeCurrencyVfx!.FindAll(effects, inactive: true);
        foreach (var effect in effects)
        {
            effect.Stop(clear: true);
            effect.Play();
        }
    }

    protected override void OnWake()
    {
        base.OnWake();
        foreach (var tab in tabs)
        {
            var id = tab.id;
            if (tab.button.IsAlive()) tab.button.Clicked += () => HandleTabClicked(id);
        }
    }

    private static bool IsSame(string tabId, string? other) => string.Equals(tabId, other, StringComparison.OrdinalIgnoreCase);

    private void HandleTabClicked(string tabId)
    {
        if (_isInteractable && !IsLocked(tabId)) TabSelected?.Invoke(tabId);
    }

    private FooterTabBinding? FindTab(string? tabId) => tabs.Find(tab => IsSame(tab.id, tabId));

    /// <summary>Whether the current policy locks the tab. A null list locks every tab.</summary>
    private bool IsLocked(string tabId) => CurrentPolicy.LockedTabIds?.Exists(id => IsSame(id, tabId)) ?? true;

    private void RefreshTabs()
    {
        foreach (var tab in tabs)
        {
            var isLocked = IsLocked(tab.id);
            tab.activeState?.SetActiveMode(tab.id == CurrentPolicy.ActiveTabId);
            tab.lockedState?.SetActive(isLocked);
            if (tab.button.IsAlive()) tab.button.Interactable = _isInteractable && !isLocked;
            if (tab.inactiveIcon.IsAlive() && IsSame(tab.id, TalentTabId))
                tab.inactiveIcon.Color = tab.inactiveIcon.Color.WithAlpha(isLocked ? DisabledInactiveIconAlpha : 1f);
            tab.ShowMarkers(isLocked);
        }
    }
}
