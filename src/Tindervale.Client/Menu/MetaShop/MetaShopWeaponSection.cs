using Tindervale.Client.Core;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Meta.MetaShop;

namespace Tindervale.Client.Menu.MetaShop;

/// <summary>Frames the day's cards of fighters: whose they are, when the next ones come, and a way to have others now.</summary>
public sealed class MetaShopWeaponSection : SceneComponentBase
{
    internal CapAdsButton _capAdsButton = null!;
    internal ClockContainerView _clockContainerView = null!;

    /// <summary>The ability of each fighter on offer.</summary>
    internal Image?[] _rewardImages = [];

    private Func<TimeSpan>? _timeRemainingProvider;

    /// <summary>Raised after the reroll ad was watched or paid for with a ticket.</summary>
    public event Action? RerollRewarded;

    /// <summary>Shows the day's fighters and the reroll button, or hides the section if there are no cards.</summary>
    public void Apply(
        MetaShopWeaponSectionPresentationData? data, WeaponVisualCatalog? weaponVisualCatalog, string rerollPlacement, bool hasAdSkipTicket,
        Func<TimeSpan> timeRemainingProvider)
    {
        _timeRemainingProvider = timeRemainingProvider;
        var isShown = data is { Items.Count: > 0 };
        Object.SetActive(isShown);
        if (!isShown) return;
        for (var i = 0; i < _rewardImages.Length; i++)
        {
            if (_rewardImages[i] is not { } image) continue;
            var item = i < data!.Items.Count ? data.Items[i] : null;
            image.Object.SetActive(item is not null);
            image.Sprite = weaponVisualCatalog?.TryGetByWeaponId(item?.DisplayReward?.Id, out var look) == true ? look.abilityIconSprite : null;
            image.Enabled = image.Sprite is not null;
        }

        _capAdsButton.SetPlacement(rerollPlacement);
        _capAdsButton.SetTicketMode(hasAdSkipTicket);
        _capAdsButton.SetAttemptMode(data!.RerollsRemaining > 0);
        _capAdsButton.UpdateCountText(FormattableString.Invariant($"{data.RerollsRemaining}/{data.RerollLimit}"));
        UpdateTime();
    }

    protected override void OnWake()
    {
        base.OnWake();
        _capAdsButton.RewardedSuccess += HandleRerollRewarded;

        // Also while the section is hidden: the time provider starts the shop's new day.
        Frames.Every(1, firstAtOnce: true, UpdateTime, DestroyToken);
    }

    protected override void OnDestroy()
    {
        // An ad can end after the window that asked for it.
        if (_capAdsButton.IsAlive()) _capAdsButton.RewardedSuccess -= HandleRerollRewarded;
    }

    /// <summary>Formats a time as hours and minutes, rounded up.</summary>
    private static string Format(TimeSpan time)
    {
        var minutes = Math.Max(0, (long)Math.Ceiling(time.TotalMinutes));
        return FormattableString.Invariant($"{minutes / 60:00}:{minutes % 60:00}");
    }

    private void UpdateTime()
    {
        if (_timeRemainingProvider is { } left) _clockContainerView.SetTimeText(Format(left()));
    }

    private void HandleRerollRewarded() => RerollRewarded?.Invoke();
}
