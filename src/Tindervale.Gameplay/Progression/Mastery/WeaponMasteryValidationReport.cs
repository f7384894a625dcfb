/*
 * Gathers validation issues through AddError and AddWarning and works out the counts from the list
 * at each read, so there is no separate tally to keep in step.
 */
namespace Tindervale.Gameplay.Progression.Mastery;

public enum WeaponMasteryValidationSeverity
{
    /// <summary>
    /// As the zero value, this is also the severity of a default issue, which would therefore count
    /// as an error.
    /// </summary>
    Error = 0,
    Warning = 1,
}

/// <summary>One fault of the authored rows; <paramref name="Source"/> says where it is.</summary>
public readonly record struct WeaponMasteryValidationIssue(
    WeaponMasteryValidationSeverity Severity, string Code, string Source, string Message)
{
    public override string ToString() => $"{Severity} {Code} {Source}: {Message}";
}

/// <summary>All faults in the order in which they were found.</summary>
public sealed class WeaponMasteryValidationReport
{
    private readonly List<WeaponMasteryValidationIssue> _issues = [];

    public IReadOnlyList<WeaponMasteryValidationIssue> Issues => _issues;

    public int ErrorCount => _issues.Count(issue => issue.Severity == WeaponMasteryValidationSeverity.Error);

    /// <summary>
    /// Whatever is not an error counts as a warning, so a third severity would be included here
    /// too.
    /// </summary>
    public int WarningCount => _issues.Count - ErrorCount;

    /// <summary>
    /// Warnings alone leave this false.
    /// </summary>
    public bool HasErrors => ErrorCount > 0;

    public void AddError(string code, string source, string message) =>
        _issues.Add(new WeaponMasteryValidationIssue(WeaponMasteryValidationSeverity.Error, code, source, message));

    public void AddWarning(string code, string source, string message) =>
        _issues.Add(new WeaponMasteryValidationIssue(WeaponMasteryValidationSeverity.Warning, code, source, message));
}
