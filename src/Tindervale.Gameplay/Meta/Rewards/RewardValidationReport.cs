using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Meta.Rewards;

public enum RewardValidationSeverity
{
    Warning = 0,
    Error = 1,
}

/// <param name="Code">A stable identifier, independent of the message.</param>
public sealed record RewardValidationIssue(RewardValidationSeverity Severity, string Code, string Message);

/// <summary>What a check of rewards has found, in order.</summary>
public sealed class RewardValidationReport
{
    private readonly List<RewardValidationIssue> _issues = [];

    public IReadOnlyList<RewardValidationIssue> Issues => _issues;

    public int ErrorCount { get; private set; }

    public int WarningCount { get; private set; }

    public bool HasErrors => ErrorCount > 0;

    public void AddError(string code, string message)
    {
        _issues.Add(new RewardValidationIssue(RewardValidationSeverity.Error, code, message));
        ErrorCount++;
    }

    public void AddWarning(string code, string message)
    {
        _issues.Add(new RewardValidationIssue(RewardValidationSeverity.Warning, code, message));
        WarningCount++;
    }

    public void LogReport(object? context)
    {
        foreach (var issue in _issues)
        {
            var text = $"[{issue.Code}] {issue.Message}";
            if (issue.Severity == RewardValidationSeverity.Error) Log.Error(text, context);
            else Log.Warning(text, context);
        }
    }
}
