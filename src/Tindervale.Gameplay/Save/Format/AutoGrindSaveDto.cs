/*
 * Carries the auto grind state of the save as plain values, which EnsureInitialized, called from
 * ProgressSaveDto, brings into range: negative numbers become 0 and null strings empty.
 */
namespace Tindervale.Gameplay.Save.Format;

public sealed class AutoGrindSaveDto
{
    public long LastClaimLocalTicks { get; set; }
    public string DailyCycleKey { get; set; } = "";
    public int AdsClaimsUsed { get; set; }
    public int EnergyClaimsUsed { get; set; }
    public string FinalFactionTokenCurrencyId { get; set; } = "";
    public int FinalFactionTokenAmount { get; set; }
    public string FinalWeaponCardId { get; set; } = "";
    public int FinalWeaponCardAmount { get; set; }

    public void EnsureInitialized()
    {
        LastClaimLocalTicks = Math.Max(0, LastClaimLocalTicks);
        // The type forbids null, but an explicit null in the file can still overwrite the initial
        // value.
        DailyCycleKey ??= "";
        AdsClaimsUsed = Math.Max(0, AdsClaimsUsed);
        EnergyClaimsUsed = Math.Max(0, EnergyClaimsUsed);
        FinalFactionTokenCurrencyId ??= "";
        FinalFactionTokenAmount = Math.Max(0, FinalFactionTokenAmount);
        FinalWeaponCardId ??= "";
        FinalWeaponCardAmount = Math.Max(0, FinalWeaponCardAmount);
    }
}
