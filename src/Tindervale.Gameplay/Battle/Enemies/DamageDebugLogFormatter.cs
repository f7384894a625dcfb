/*
 * Builds one log line from a hit request, its final damage and whether it killed. Format appends
 * the parts in a fixed order to a single StringBuilder, OrElse puts a fallback in place of blank
 * text, and AppendRuntimeSuffix adds a shortened id behind the source and the target. A missing
 * target or an empty debug context still gives a line, filled with the fallbacks.
 */
using System.Globalization;
using System.Text;

namespace Tindervale.Gameplay.Battle.Enemies;

/// <summary>Writes one hit as a line for the developer log.</summary>
public static class DamageDebugLogFormatter
{
    /// <summary>
    /// Only the starting capacity: a longer line makes the builder grow and is not cut.
    /// </summary>
    private const int ExpectedLength = 96;
    private const int ShownIdLength = 4;

    public static string Format(in DamageRequest request, int finalDamage, bool didKill)
    {
        var context = request.DebugContext;
        var target = request.Target;
        var line = new StringBuilder(ExpectedLength);
        line.Append(OrElse(context.SourceWeaponId, "UnknownSource"));
        if (context.SourceWeaponMergeLevel is { } level) line.Append(CultureInfo.InvariantCulture, $"-{level}");
        AppendRuntimeSuffix(line, context.SourceWeaponRuntimeId, 'W');
        line.Append(" -> ").Append(OrElse(target?.UnitId, "UnknownEnemy"));
        AppendRuntimeSuffix(line, target?.RuntimeId, 'E');
        line.Append(CultureInfo.InvariantCulture, $" [{OrElse(context.DamageType, "Unknown")}] {finalDamage}")
            .Append(CultureInfo.InvariantCulture, $" [baseDamage={request.BaseDamage}")
            .Append(", isCritical=").Append(context.IsCritical?.ToString() ?? "Unknown")
            .Append(CultureInfo.InvariantCulture, $", effectiveDefense={target?.CurrentDefensePercent ?? 0f}")
            .Append(CultureInfo.InvariantCulture, $", corrosionCharges={target?.CorrosionCharges ?? 0}")
            .Append(", attackInterval=").Append(OrElse(context.AttackIntervalDebugInfo, "None"))
            .Append(", talentDamage=").Append(OrElse(context.TalentDamageDebugInfo, "None"))
            .Append(']');
        if (didKill) line.Append(" KILL");
        return line.ToString();
    }

    private static string OrElse(string? text, string fallback) => string.IsNullOrWhiteSpace(text) ? fallback : text;

    private static void AppendRuntimeSuffix(StringBuilder line, string? runtimeId, char kind)
    {
        // A blank id leaves no suffix, not even brackets. Otherwise the last four characters are
        // kept: "weapon-12345678" with kind W gives "(W5678)". The start is held at 0, so a
        // shorter id is shown whole.
        if (string.IsNullOrWhiteSpace(runtimeId)) return;
        line.Append('(').Append(kind).Append(runtimeId.AsSpan(Math.Max(0, runtimeId.Length - ShownIdLength))).Append(')');
    }
}
