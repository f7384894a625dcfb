using System.Globalization;
using Tindervale.Gameplay.Core.Timing;

namespace Tindervale.Gameplay.Meta.MetaShop;

/// <summary>The shop's day, which turns over at a time of the player's own clock.</summary>
internal sealed class MetaShopDay(MetaShopConfigSO config, MetaShopProgressStateData progress, DateTimeService dateTimeService)
{
    private const string KeyFormat = "yyyyMMdd";

    private readonly long _resetTicks = new TimeSpan(config.DailyResetHour, config.DailyResetMinute, 0).Ticks;

    public DateTime NextResetLocalTime =>
        new(Math.Min(DateTime.MaxValue.Ticks, Current.Ticks + _resetTicks + TimeSpan.TicksPerDay));

    /// <summary>The date on which the current shop day began.</summary>
    private DateTime Current => new DateTime(Math.Max(0, dateTimeService.Now.Ticks - _resetTicks)).Date;

    /// <summary>Clears the claims if a new shop day has begun, and returns whether it has.</summary>
    public bool TryBegin()
    {
        var day = Current;
        if (!IsNew(day)) return false;
        progress.CurrentCycleKey = day.ToString(KeyFormat, CultureInfo.InvariantCulture);
        progress.ClearItemProgress();
        progress.ResetWeaponTokenDailyState(WeaponTokenOffers.DailyRerollLimit);
        return true;
    }

    private bool IsNew(DateTime day) =>
        !DateTime.TryParseExact(progress.CurrentCycleKey, KeyFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var last)
        || CalendarDay.IsNew(day, last);
}
