using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Services.Device;

namespace Tindervale.Client.UI.RewardFlights;

/// <summary>Adds haptic feedback to the arrival of a flying reward.</summary>
public static class RewardFlightArrivalFeedback
{
    /// <summary>Returns the arrival callback, with a light tap added for coins; null if there is nothing to call.</summary>
    public static Action? GetProjectileArrivedCallback(Reward? reward, Action? onCurrencyArrived)
    {
        if (reward is not { Kind: RewardKind.Currency or RewardKind.WeaponCard or RewardKind.WeaponUnlock }) return null;
        if (!ShouldPlaySoftCurrencyArrivalHaptic(reward)) return onCurrencyArrived;
        return () =>
        {
            GameHaptics.Play(HapticType.LightTap);
            onCurrencyArrived?.Invoke();
        };
    }

    private static bool ShouldPlaySoftCurrencyArrivalHaptic(Reward reward) =>
        reward.Kind == RewardKind.Currency && string.Equals(reward.Id, GameConstants.CurrencyIds.Soft, StringComparison.OrdinalIgnoreCase);
}
