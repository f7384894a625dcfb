using Tindervale.Engine.Core;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Gameplay.Core.Timing;

/// <summary>
/// Owns the game speed, and alone writes the engine's time scale: the smallest of a base value (1 between the waves, the
/// selected speed in battle) and of every override. An override of 0 stops the game whatever the player has selected;
/// its owner must pop it.
/// </summary>
public sealed class TimeManager
{
    public const float DefaultBattleTimeScale = 1f;
    public const float PurchasedBattleTimeScale = 2f;

    private readonly ProjectSaveState _projectSaveState;
    private readonly GameSpeedStorage _gameSpeedStorage;
    private readonly Dictionary<object, float> _timeScaleOverrides = new(ReferenceEqualityComparer.Instance);

    private float _baseTimeScale = DefaultBattleTimeScale;
    private bool _isPreparing;

    // Lasts until the program ends; never saved.
    private bool _hasGameSpeedSessionReward;

    public TimeManager(ProjectSaveState projectSaveState, DateTimeService dateTimeService, Action? saveAction = null)
    {
        ArgumentNullException.ThrowIfNull(projectSaveState);
        _projectSaveState = projectSaveState;
        _gameSpeedStorage = new GameSpeedStorage(projectSaveState, dateTimeService, saveAction);
    }

    public event Action<float>? TimeScaleChanged;
    public event Action<float>? SelectedBattleTimeScaleChanged;

    public float TimeScale => Time.Scale;

    public float SelectedBattleTimeScale { get; private set; } = DefaultBattleTimeScale;

    public bool IsGameSpeedPurchased => _gameSpeedStorage.LoadFiatPurchasedOrDefault();

    public bool HasEverEnabledGameSpeed => _gameSpeedStorage.HasEverEnabledGameSpeed;

    public bool HasTemporaryGameSpeedBonus => _gameSpeedStorage.LoadTemporaryBonusActiveOrDefault();

    public bool HasGameSpeedSessionReward => _hasGameSpeedSessionReward || _gameSpeedStorage.LoadAdsWatchedSessionFlag();

    /// <summary>Whether the double speed was used since the gameplay scene began, or in the run before it was resumed.</summary>
    public bool HasUsedGameSpeedX2 { get; private set; }

    public bool ShouldShowFreeGameSpeedButton => !IsGameSpeedPurchased && !_gameSpeedStorage.LoadSessionRewardClaimedOrDefault();

    private bool MayExceedDefaultSpeed => IsGameSpeedPurchased || HasTemporaryGameSpeedBonus || HasGameSpeedSessionReward;

    /// <summary>Loads the saved speed for a new gameplay scene, unless what allowed it has ended.</summary>
    public void Initialize()
    {
        var speed = MathF.Max(DefaultBattleTimeScale, _gameSpeedStorage.LoadSelectedTimeScaleOrDefault());
        if (speed > DefaultBattleTimeScale && !MayExceedDefaultSpeed)
        {
            speed = DefaultBattleTimeScale;
            _projectSaveState.SelectedBattleTimeScale = speed;
        }

        SelectedBattleTimeScale = speed;
        _baseTimeScale = speed;
        HasUsedGameSpeedX2 = IsX2Selected();
    }

    public void SetTimeScale(float value)
    {
        SetSelectedBattleTimeScale(value);
        ApplyBattleTimeScale();
    }

    /// <summary>Chooses the speed of battles; <see cref="ApplyBattleTimeScale"/> puts it into force.</summary>
    public void SetSelectedBattleTimeScale(float value)
    {
        value = Math.Max(0f, value);
        if (Numbers.Approximately(value, SelectedBattleTimeScale)) return;
        SelectedBattleTimeScale = value;
        _projectSaveState.SelectedBattleTimeScale = value;
        SelectedBattleTimeScaleChanged?.Invoke(value);
    }

    public void ApplyBattleTimeScale()
    {
        _isPreparing = false;
        _baseTimeScale = SelectedBattleTimeScale;
        MarkGameSpeedX2UsedIfSelected();
        ReapplyTimeScale();
    }

    public void ApplyPrepTimeScale()
    {
        _isPreparing = true;
        _baseTimeScale = DefaultBattleTimeScale;
        ReapplyTimeScale();
    }

    public void MarkGameSpeedX2UsedIfSelected() => HasUsedGameSpeedX2 |= IsX2Selected();

    public void RestoreUsedGameSpeedX2(bool wasUsed) => HasUsedGameSpeedX2 |= wasUsed;

    /// <summary>Caps the speed until the same owner pops it; a second push replaces the first.</summary>
    public void PushTimeScale(object owner, float value)
    {
        ArgumentNullException.ThrowIfNull(owner);
        _timeScaleOverrides[owner] = Math.Max(0f, value);
        ReapplyTimeScale();
    }

    public void PopTimeScale(object owner)
    {
        ArgumentNullException.ThrowIfNull(owner);
        if (_timeScaleOverrides.Remove(owner)) ReapplyTimeScale();
    }

    /// <summary>Sets the engine's time scale regardless of base and overrides, until one of them changes.</summary>
    public void ApplyForcedTimeScale(float value)
    {
        value = Math.Max(0f, value);
        if (Numbers.Approximately(value, Time.Scale)) return;
        Time.Scale = value;
        TimeScaleChanged?.Invoke(value);
    }

    public void SavePurchasedGameSpeed() => _gameSpeedStorage.SaveFiatPurchased(true);

    public void SaveTemporaryGameSpeedBonus(TimeSpan duration) => _gameSpeedStorage.SaveTemporaryBonus(duration);

    public void SaveAdsWatchedSessionReward(bool value)
    {
        _hasGameSpeedSessionReward = value;
        _gameSpeedStorage.SaveAdsWatchedSessionFlag(value);
    }

    public void SaveGameSpeedSessionRewardClaimed(bool value) => _gameSpeedStorage.SaveSessionRewardClaimed(value);

    public void MarkGameSpeedEverEnabled() => _gameSpeedStorage.MarkGameSpeedEverEnabled();

    /// <summary>Selects the double speed that was just granted. Between the waves it waits for the next battle.</summary>
    public void EnablePurchasedOrRewardedX2()
    {
        SetSelectedBattleTimeScale(PurchasedBattleTimeScale);
        if (!_isPreparing) ApplyBattleTimeScale();
    }

    public void ResetGameSpeedToDefaultState()
    {
        _hasGameSpeedSessionReward = false;
        _gameSpeedStorage.Clear();
        SelectedBattleTimeScale = DefaultBattleTimeScale;
        _baseTimeScale = DefaultBattleTimeScale;
        ReapplyTimeScale();
        SelectedBattleTimeScaleChanged?.Invoke(DefaultBattleTimeScale);
    }

    private bool IsX2Selected() => Numbers.Approximately(SelectedBattleTimeScale, PurchasedBattleTimeScale);

    private void ReapplyTimeScale()
    {
        var scale = _baseTimeScale;
        foreach (var cap in _timeScaleOverrides.Values) scale = Math.Min(scale, cap);
        ApplyForcedTimeScale(scale);
    }
}
