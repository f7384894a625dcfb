using System.Diagnostics.CodeAnalysis;
using Tindervale.Gameplay.Core.Timing;

namespace Tindervale.Gameplay.Meta.AutoGrind;

/// <summary>The saved state of the idle rewards: the running window, today's instant claims and the rolled bonus.</summary>
public sealed class AutoGrindProgressStateData
{
    /// <summary>Start of the running window on the game's local clock; 0 before the first one.</summary>
    public long LastClaimLocalTicks { get; set => field = StoredTicks.Clamp(value); }

    /// <summary>The day that the claim counters belong to, as "yyyy-MM-dd".</summary>
    [AllowNull]
    public string DailyCycleKey { get; set => field = value ?? ""; } = "";

    public int AdsClaimsUsed { get; set => field = Math.Max(0, value); }
    public int EnergyClaimsUsed { get; set => field = Math.Max(0, value); }

    /// <summary>The squad token added to a full window; empty while none is rolled.</summary>
    [AllowNull]
    public string FinalFactionTokenCurrencyId { get; set => field = value ?? ""; } = "";

    public int FinalFactionTokenAmount { get; set => field = Math.Max(0, value); }

    [AllowNull]
    public string FinalWeaponCardId { get; set => field = value ?? ""; } = "";

    public int FinalWeaponCardAmount { get; set => field = Math.Max(0, value); }

    public void SetFinalTimerBonus(string? factionTokenCurrencyId, int factionTokenAmount, string? weaponCardId, int weaponCardAmount)
    {
        FinalFactionTokenCurrencyId = factionTokenCurrencyId;
        FinalFactionTokenAmount = factionTokenAmount;
        FinalWeaponCardId = weaponCardId;
        FinalWeaponCardAmount = weaponCardAmount;
    }

    public void ClearFinalTimerBonus() => SetFinalTimerBonus("", 0, "", 0);

    public void ResetDailyCounters(string? cycleKey)
    {
        DailyCycleKey = cycleKey;
        AdsClaimsUsed = 0;
        EnergyClaimsUsed = 0;
    }
}
