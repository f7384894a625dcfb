/*
 * Fills one label with the localised line about daily tickets. The number arrives through Apply
 * from the pass view; until then Refresh asks the shop service, if one is injected. The label is
 * written on start, on each Apply and through the localisation subscription, which is disposed
 * with the component.
 */
using Tindervale.Client.Core;
using Tindervale.Client.Core.Localization;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Meta.MetaShop;

namespace Tindervale.Client.Menu.MetaShop;

/// <summary>Shows how many tickets the pass brings each day.</summary>
public sealed class GeneralPassDailyTicketsTextView : SceneComponentBase
{
    private TextLabel? _text;
    private readonly Color _color = Color.White;

    [Inject(Optional = true)] private readonly MetaShopService? _metaShopService = null;

    private LocalizationRefreshSubscription? _localization;
    private int? _dailyTicketsAmount;

    public void Apply(int dailyTicketsAmount)
    {
        _dailyTicketsAmount = dailyTicketsAmount;
        Refresh();
    }

    protected override void OnStart()
    {
        _text!.Color = _color;
        _localization = new LocalizationRefreshSubscription(Refresh);
        _localization.Subscribe();
        Refresh();
    }

    protected override void OnDestroy() => _localization?.Dispose();

    protected override void ValidateDependencies()
    {
        if (!_text.IsAlive()) _text = Object.Get<TextLabel>();
        RequireAssigned(_text, nameof(_text));
    }

    private void Refresh()
    {
        // An applied amount wins, even an applied 0, since only null falls through to the service.
        // Without a service the line shows 0.
        var amount = _dailyTicketsAmount ?? _metaShopService?.BuildGeneralPassPresentation().DailyAdSkipTicketAmount ?? 0;
        _text!.Text = GameLocalization.WithParameters(GameLocalization.GetText(LocalizationKeys.Common.ZERO_0_TICKETS_EVERY_DAY), amount);
    }
}
