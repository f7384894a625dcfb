using Tindervale.Engine.Core;

namespace Tindervale.Gameplay.Meta.Rewards;

/// <summary>Logs authored rewards that are invalid. Nothing is blocked or repaired.</summary>
public sealed class RewardRuntimeValidationService(RewardCatalogRegistrySO? registry, IReadOnlyList<IRewardProvider>? rewardProviders)
{
    private readonly IReadOnlyList<IRewardProvider> _rewardProviders = rewardProviders ?? [];

    /// <param name="context">The object that the log names.</param>
    public void ValidateAtStartup(object? context = null)
    {
        var reports = new List<RewardValidationReport> { RewardValidator.ValidateCatalogRegistry(registry) };
        reports[0].LogReport(context);
        foreach (var provider in _rewardProviders)
        {
            try
            {
                reports.Add(RewardValidator.ValidateRewardProvider(provider, registry));
                reports[^1].LogReport(context);
            }
            catch (Exception e)
            {
                // A failing check must not keep a battle from starting.
                Log.Exception(e, context);
            }
        }

        Log.Info($"Reward runtime validation finished. Providers={_rewardProviders.Count}, errors={reports.Sum(report => report.ErrorCount)}, "
            + $"warnings={reports.Sum(report => report.WarningCount)}.");
    }
}
