using System.Globalization;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Publisher;

namespace Tindervale.Gameplay.Meta.TimedGrants;

/// <summary>
/// Asks a time service once, when its scene starts, and takes a currency away from players whose clock is wrong. Without an
/// address of such a service, or without an answer, nothing happens.
/// </summary>
public sealed class TimeApiCurrencyResetGuard : Component
{
    private const string Path = "/api/Time/current/zone?timeZone=";
    private const int LongestAnswer = 16 * 1024;

    private static readonly TimeSpan s_timeOut = TimeSpan.FromSeconds(30);

    [Inject] private readonly WalletDomainService _walletDomainService = null!;
    [Inject] private readonly RewardService _rewardService = null!;
    [Inject] private readonly SaveService _saveService = null!;
    [Inject] private readonly DateTimeService _dateTimeService = null!;

    public string CurrencyId { get; set; } = "";

    /// <summary>The name of a time zone that both the service and this computer know.</summary>
    public string TimeZone { get; set; } = "UTC";

    public int MaxAllowedDifferenceSeconds { get; set; } = 30;

    protected override void OnStart() => CheckAsync().Forget(this);

    private async Task CheckAsync()
    {
        var address = ServiceSettings.Current.timeServiceUrl;
        if (string.IsNullOrWhiteSpace(address)) return;
        var asked = _dateTimeService.UtcNow;
        var answer = await Machine.Http.GetAsync(
            address.TrimEnd('/') + Path + Uri.EscapeDataString(TimeZone), s_timeOut, LongestAnswer, DestroyToken);
        if (!answer.IsSuccess || !TryReadTime(answer.Text, out var time)) return;

        // The service looked at its clock between question and answer; the way there and back is nobody's fault.
        var difference = time < asked ? asked - time : time - _dateTimeService.UtcNow;
        if (difference.TotalSeconds > Math.Max(0, MaxAllowedDifferenceSeconds)) TakeAll();
    }

    private void TakeAll()
    {
        var balance = _walletDomainService.GetCurrency(CurrencyId);
        if (balance < 1) return;
        if (_rewardService.Spend([new Reward(RewardKind.Currency, CurrencyId, balance)], RewardSource.Event).Succeeded)
            _saveService.RequestForceSave();
    }

    private bool TryReadTime(string text, out DateTime utcTime)
    {
        utcTime = default;
        TimeAnswer? answer;
        try
        {
            answer = RecordJson.Read<TimeAnswer>(text);
        }
        catch (ArgumentException)
        {
            return false;
        }

        if (answer is null || (!TryParse(answer.dateTime, out utcTime) && !TryParse(answer.FieldsAsText(), out utcTime))) return false;
        if (utcTime.Kind == DateTimeKind.Utc) return true;

        // Without an offset it is the time of day in the zone that was asked for.
        var offset = TimeZoneInfo.TryFindSystemTimeZoneById(TimeZone, out var zone) ? zone.GetUtcOffset(utcTime) : TimeSpan.Zero;
        utcTime = new DateTime(StoredTicks.Clamp(utcTime.Ticks - offset.Ticks), DateTimeKind.Utc);
        return true;
    }

    private static bool TryParse(string? text, out DateTime time) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out time);

    /// <summary>What the service sends: the time as text, and once more in parts.</summary>
    private sealed class TimeAnswer
    {
        public string dateTime = "";
        public int year = 0;
        public int month = 0;
        public int day = 0;
        public int hour = 0;
        public int minute = 0;
        public int seconds = 0;

        public string FieldsAsText() => string.Create(
            CultureInfo.InvariantCulture,
            $"{year:0000}-{month:00}-{day:00}T{Math.Max(0, hour):00}:{Math.Max(0, minute):00}:{Math.Max(0, seconds):00}");
    }
}
