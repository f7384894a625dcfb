using R3;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Meta.TimedGrants;

/// <summary>
/// Gives what time brings, game running or not: energy at its intervals until it is full, and the keys of the dungeons once a
/// day. Balances above their cap stay as they are.
/// </summary>
public sealed class TimedCurrencyGrantService : IDisposable
{
    private const int EnergyCap = 25;
    private const int DungeonKeyCap = 2;

    private readonly ProjectSaveState _projectSaveState;
    private readonly DateTimeService _dateTimeService;
    private readonly RewardService _rewardService;
    private readonly WalletDomainService _walletDomainService;
    private readonly MetaStateChangeNotifier _metaStateChangeNotifier;
    private readonly SaveService _saveService;
    private readonly TimedCurrencyGrantConfig _config;

    private IDisposable? _changeSubscription;
    private bool _wasEnergyAtCap;

    public TimedCurrencyGrantService(
        ProjectSaveState projectSaveState, DateTimeService dateTimeService, RewardService rewardService, WalletDomainService walletDomainService,
        MetaStateChangeNotifier metaStateChangeNotifier, SaveService saveService, TimedCurrencyGrantConfig? config = null)
    {
        ArgumentNullException.ThrowIfNull(projectSaveState);
        ArgumentNullException.ThrowIfNull(dateTimeService);
        ArgumentNullException.ThrowIfNull(rewardService);
        ArgumentNullException.ThrowIfNull(walletDomainService);
        ArgumentNullException.ThrowIfNull(metaStateChangeNotifier);
        ArgumentNullException.ThrowIfNull(saveService);
        _projectSaveState = projectSaveState;
        _dateTimeService = dateTimeService;
        _rewardService = rewardService;
        _walletDomainService = walletDomainService;
        _metaStateChangeNotifier = metaStateChangeNotifier;
        _saveService = saveService;
        _config = config ?? new TimedCurrencyGrantConfig();
        _dateTimeService.OffsetChanged += HandleClockOffsetChanged;
    }

    /// <summary>Raised with the currency and amount of each grant, except the first fill of a new player's energy.</summary>
    public event Action<string, int>? OnCurrencyGranted;

    /// <summary>Raised when the time of the next check has moved.</summary>
    public event Action? CheckScheduleChanged;

    /// <summary>The time until the next energy grant or midnight, whichever is first; 0 before initialization.</summary>
    public long MillisecondsUntilNextCheck
    {
        get
        {
            if (!IsInitialized) return 0;
            var untilKeys = (long)CalendarDay.TimeLeft(_dateTimeService.Now).TotalMilliseconds;
            return _config.Enabled ? Math.Min(MillisecondsUntilNextGrant, untilKeys) : untilKeys;
        }
    }

    /// <summary>The time until the next energy.</summary>
    public long MillisecondsUntilNextGrant =>
        IsInitialized && _config.Enabled ? Math.Max(0, (NextGrantTicks - _dateTimeService.UtcNow.Ticks) / TimeSpan.TicksPerMillisecond) : 0;

    private bool IsInitialized => _changeSubscription is not null;

    private long NextGrantTicks => _projectSaveState.TimedCurrencyNextGrantUtcTicks;

    private bool IsEnergyAtCap => IsCurrencyAtCap(_config.CurrencyId);

    private long EnergyGrantInterval => _config.IntervalMilliseconds * TimeSpan.TicksPerMillisecond;

    /// <summary>Call once, after the save is loaded: makes up for the time away.</summary>
    public void Initialize()
    {
        if (IsInitialized) return;
        if (_config.Enabled && NextGrantTicks < 1)
        {
            Grant([.. GetMissing(_config.CurrencyId)]);
            RestartCountdown(isAnnounced: false);
        }

        _changeSubscription = _metaStateChangeNotifier.Changed.Subscribe(HandleMetaStateChanged);
        Tick();
        _wasEnergyAtCap = IsEnergyAtCap;
    }

    /// <summary>Grants the keys and the energy that are due.</summary>
    public void Tick()
    {
        // Before the save is loaded, a grant would be lost to it.
        if (!IsInitialized) return;
        GrantDailyKeys(_dateTimeService.Now);
        if (_config.Enabled) GrantDueEnergy(_dateTimeService.UtcNow);
    }

    /// <summary>The balance up to which time fills a currency; false for those that it does not fill.</summary>
    public bool TryGetCurrencyCap(string? currencyId, out int cap)
    {
        cap = currencyId switch
        {
            GameConstants.CurrencyIds.Energy => EnergyCap,
            not null when GameConstants.CurrencyIds.DungeonKeys.Contains(currencyId) => DungeonKeyCap,
            _ => 0,
        };
        return cap > 0;
    }

    /// <summary>What the player owns of a currency, such as "1/2" if time fills it up to 2.</summary>
    public string GetBalanceText(string? currencyId)
    {
        var balance = _walletDomainService.GetCurrency(currencyId);
        return TryGetCurrencyCap(currencyId, out var cap) ? FormattableString.Invariant($"{balance}/{cap}") : FormattableString.Invariant($"{balance}");
    }

    public bool IsCurrencyAtCap(string? currencyId) =>
        TryGetCurrencyCap(currencyId, out var cap) && _walletDomainService.GetCurrency(currencyId) >= cap;

    /// <summary>When time alone will have filled the energy; false if it is full.</summary>
    public bool TryGetEnergyFullUtcTime(out DateTime time)
    {
        time = default;
        if (!IsInitialized || !_config.Enabled || !TryGetCurrencyCap(_config.CurrencyId, out var cap)) return false;
        var missing = cap - _walletDomainService.GetCurrency(_config.CurrencyId);
        if (missing < 1) return false;
        var laterGrants = (missing - 1) / _config.Amount;
        time = new DateTime(StoredTicks.Clamp(NextGrantTicks + EnergyGrantInterval * laterGrants), DateTimeKind.Utc);
        return true;
    }

    /// <summary>After energy came in another way, the next interval begins now.</summary>
    public void RestartCountdownFromNowIfCurrencyHasCap(string? currencyId)
    {
        var isTimed = _config.Enabled && _config.CurrencyId.Equals(currencyId, StringComparison.OrdinalIgnoreCase);
        if (isTimed && TryGetCurrencyCap(_config.CurrencyId, out _)) RestartCountdownFromNow();
    }

    public void RestartCountdownFromNow() => RestartCountdown(isAnnounced: true);

    public void DebugSetNextGrantIn3Seconds()
    {
        if (_config.Enabled) SetNextGrant(_dateTimeService.UtcNow.Ticks + 3 * TimeSpan.TicksPerSecond, isAnnounced: true);
    }

    public void Dispose()
    {
        _changeSubscription?.Dispose();
        _dateTimeService.OffsetChanged -= HandleClockOffsetChanged;
    }

    private void HandleClockOffsetChanged() => CheckScheduleChanged?.Invoke();

    /// <summary>Once energy is no longer full, the first new one takes a whole interval.</summary>
    private void HandleMetaStateChanged(MetaStateChangeSet changes)
    {
        if (!_config.Enabled || !changes.HasWalletCurrency(_config.CurrencyId)) return;
        var wasAtCap = _wasEnergyAtCap;
        _wasEnergyAtCap = IsEnergyAtCap;
        if (wasAtCap && !_wasEnergyAtCap) RestartCountdownFromNow();
    }

    private void GrantDueEnergy(DateTime utcNow)
    {
        var next = NextGrantTicks;
        if (StoredTicks.IsOfWrongClock(next, utcNow)) RestartCountdown(isAnnounced: false);
        if (utcNow.Ticks < next) return;
        var missing = TryGetCurrencyCap(_config.CurrencyId, out var cap)
            ? cap - _walletDomainService.GetCurrency(_config.CurrencyId)
            : int.MaxValue;
        if (missing < 1)
        {
            RestartCountdown(isAnnounced: false);
            return;
        }

        var grants = (utcNow.Ticks - next) / EnergyGrantInterval + 1;
        var amount = (int)Math.Min(grants * _config.Amount, missing);
        Grant([new Reward(RewardKind.Currency, _config.CurrencyId, amount)]);
        if (amount == missing) RestartCountdown(isAnnounced: false);
        else SetNextGrant(next + grants * EnergyGrantInterval, isAnnounced: false);
        OnCurrencyGranted?.Invoke(_config.CurrencyId, amount);
    }

    private void GrantDailyKeys(DateTime now)
    {
        var last = _projectSaveState.DungeonKeysLastDailyGrantTicks;
        if (last > 0 && !CalendarDay.IsNew(now, new DateTime(last))) return;
        List<Reward> keys = [.. GameConstants.CurrencyIds.DungeonKeys.SelectMany(GetMissing)];
        Grant(keys);
        _projectSaveState.DungeonKeysLastDailyGrantTicks = now.Ticks;
        _saveService.RequestForceSave();
        foreach (var key in keys) OnCurrencyGranted?.Invoke(key.Id, key.Amount);
    }

    private IEnumerable<Reward> GetMissing(string currencyId)
    {
        if (TryGetCurrencyCap(currencyId, out var cap) && cap - _walletDomainService.GetCurrency(currencyId) is var missing and > 0)
            yield return new Reward(RewardKind.Currency, currencyId, missing);
    }

    private void Grant(IReadOnlyList<Reward> rewards)
    {
        if (rewards.Count > 0) _rewardService.Apply(rewards, RewardSource.Event);
    }

    private void RestartCountdown(bool isAnnounced) => SetNextGrant(_dateTimeService.UtcNow.Ticks + EnergyGrantInterval, isAnnounced);

    private void SetNextGrant(long utcTicks, bool isAnnounced)
    {
        var isMoved = utcTicks != NextGrantTicks;
        _projectSaveState.TimedCurrencyNextGrantUtcTicks = utcTicks;
        _saveService.RequestForceSave();
        if (isMoved && isAnnounced) CheckScheduleChanged?.Invoke();
    }
}
