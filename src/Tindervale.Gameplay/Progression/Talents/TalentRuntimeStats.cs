namespace Tindervale.Gameplay.Progression.Talents;

/// <summary>Sums of the bought talent nodes for one run; all 0 without talents.</summary>
public record struct TalentRuntimeStats
{
    public int startingBaseHpBonus;
    public float weaponDamagePercentBonus;
    public float electrifiedAddDamagePerChargeBonus;
    public float corrosionDefensePercentPerChargeBonus;
    public int poisonDamagePerChargeBonus;
    public float slowMaxChargesBonus;
    public int waveCurrencyRewardBonus;
    public int freePerkRerollsPerRun;
    public int battleStartCurrencyBonus;
    public float critChanceBonus;
    public float critDamageBonus;

    /// <summary>Whether any bonus is there that a damage explanation would name.</summary>
    public readonly bool HasDamageDebugStats =>
        weaponDamagePercentBonus > 0f || electrifiedAddDamagePerChargeBonus > 0f ||
        corrosionDefensePercentPerChargeBonus > 0f || slowMaxChargesBonus > 0f || critChanceBonus > 0f ||
        critDamageBonus > 0f || poisonDamagePerChargeBonus > 0;
}
