using Tindervale.Engine.Platform;

namespace Tindervale.Gameplay.Run.Analytics;

/// <summary>Sends what each weapon did in a wave to the second analytics service, for the balance of the game.</summary>
public sealed class WeaponBalanceAnalyticsService
{
    private const string WeaponDamageWaveEventName = "weapon_damage_wave";

    public void TrackWeaponDamageWave(string? payloadJson)
    {
        if (!string.IsNullOrWhiteSpace(payloadJson)) Machine.Events.Report(WeaponDamageWaveEventName, payloadJson);
    }
}
