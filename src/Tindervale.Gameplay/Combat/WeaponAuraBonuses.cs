namespace Tindervale.Gameplay.Combat;

/// <summary>What neighbours and active abilities give one weapon. Two values have a share that comes from flags only.</summary>
public struct WeaponAuraBonuses
{
    private const int MostJoinedSources = 1000;

    // PERF: the same sources meet at every refresh of the board, many times a second.
    private static readonly Dictionary<(string, string), string> s_joinedSources = [];

    /// <summary>Added to the weapon's damage after all percentages.</summary>
    public int bonusDamage;

    /// <summary>The attack speed bonus as a fraction: 0.2 is 20 %.</summary>
    public float bonusAttackSpeedPercent;

    public int damageFlagBonusDamage;
    public float speedFlagBonusAttackSpeedPercent;

    /// <summary>Where the attack speed comes from, separated by "|".</summary>
    public string? attackSpeedSourceDebugInfo;

    public void Clear() => this = default;

    public void AddDamageFlagBonusDamage(int value)
    {
        if (value < 1) return;
        bonusDamage += value;
        damageFlagBonusDamage += value;
    }

    public void AddAttackSpeedPercent(float value, string? sourceDebugInfo)
    {
        if (!(value > 0f)) return;
        bonusAttackSpeedPercent += value;
        if (string.IsNullOrWhiteSpace(sourceDebugInfo)) return;
        attackSpeedSourceDebugInfo = string.IsNullOrWhiteSpace(attackSpeedSourceDebugInfo)
            ? sourceDebugInfo
            : JoinSources(attackSpeedSourceDebugInfo, sourceDebugInfo);
    }

    public void AddSpeedFlagAttackSpeedPercent(float value, string? sourceDebugInfo)
    {
        if (!(value > 0f)) return;
        AddAttackSpeedPercent(value, sourceDebugInfo);
        speedFlagBonusAttackSpeedPercent += value;
    }

    private static string JoinSources(string sources, string next)
    {
        if (s_joinedSources.TryGetValue((sources, next), out var joined)) return joined;
        if (s_joinedSources.Count >= MostJoinedSources) s_joinedSources.Clear();
        return s_joinedSources[(sources, next)] = sources + "|" + next;
    }
}
