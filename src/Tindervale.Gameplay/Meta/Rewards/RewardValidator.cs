using Tindervale.Gameplay.Core;

namespace Tindervale.Gameplay.Meta.Rewards;

/// <summary>An asset out of which rewards are granted.</summary>
public interface IRewardProvider
{
    /// <summary>Every reward that the asset can grant.</summary>
    IEnumerable<Reward> GetRewards();
}

/// <summary>Finds authored rewards that could not be granted, or that name nothing.</summary>
public static class RewardValidator
{
    private const string RegistryMissing = "REWARD_CATALOG_REGISTRY_MISSING";

    private delegate bool CatalogCheck(out string? error);

    public static RewardValidationReport ValidateCatalogRegistry(RewardCatalogRegistrySO? registry)
    {
        var report = new RewardValidationReport();
        if (registry is null)
        {
            report.AddError(RegistryMissing, "Reward catalog registry is not assigned.");
            return report;
        }

        Check("weapon", registry.WeaponCatalog is { } weapons ? weapons.ValidateCatalog : null);
        Check("reward visual", registry.RewardVisualCatalog is { } visuals ? visuals.ValidateCatalog : null);
        Check("premium", registry.PremiumCatalog is { } premiums ? premiums.ValidateCatalog : null);
        Check("activity", registry.ActivityCatalog is { } activities ? activities.ValidateCatalog : null);
        return report;

        void Check(string name, CatalogCheck? validate)
        {
            if (validate is null) report.AddWarning("REWARD_CATALOG_MISSING", $"Reward {name} catalog is not assigned.");
            else if (!validate(out var error)) report.AddError("REWARD_CATALOG_INVALID", error ?? "");
        }
    }

    public static RewardValidationReport ValidateRewardProvider(IRewardProvider? provider, RewardCatalogRegistrySO? registry)
    {
        if (provider is not null) return ValidateRewards(provider.GetRewards(), registry);
        var report = new RewardValidationReport();
        report.AddWarning("REWARD_PROVIDER_NULL", "Reward provider is null.");
        return report;
    }

    public static RewardValidationReport ValidateRewards(IEnumerable<Reward?>? rewards, RewardCatalogRegistrySO? registry)
    {
        var report = new RewardValidationReport();
        if (rewards is null)
        {
            report.AddWarning("REWARD_LIST_NULL", "Reward list is null.");
            return report;
        }

        var index = 0;
        foreach (var reward in rewards) Check(reward, $"Reward #{index++}: ", registry, report);
        return report;
    }

    public static RewardValidationReport ValidateReward(Reward? reward, RewardCatalogRegistrySO? registry)
    {
        var report = new RewardValidationReport();
        Check(reward, "", registry, report);
        return report;
    }

    private static void Check(Reward? reward, string prefix, RewardCatalogRegistrySO? registry, RewardValidationReport report)
    {
        if (reward is null)
        {
            report.AddError("REWARD_NULL", prefix + "Reward is null.");
            return;
        }

        if (reward.Amount < 1) report.AddError("REWARD_AMOUNT_INVALID", prefix + "Reward amount must be greater than zero.");
        if (string.IsNullOrWhiteSpace(reward.Id))
        {
            report.AddError("REWARD_ID_EMPTY", prefix + "Reward id is empty.");
            return;
        }

        CheckContext(reward, prefix, report);
        CheckId(reward, prefix, registry, report);
        if (reward.Fallback is { } fallback)
            Check(new Reward(fallback.Kind, fallback.Id, fallback.Amount, fallback.ContextId), prefix + "Fallback: ", registry, report);
    }

    private static void CheckContext(Reward reward, string prefix, RewardValidationReport report)
    {
        var hasContext = !string.IsNullOrWhiteSpace(reward.ContextId);
        var needsContext = reward.Kind is RewardKind.ActivityPoints or RewardKind.MetaCounter;
        if (needsContext && !hasContext)
            report.AddError("REWARD_CONTEXT_REQUIRED", $"{prefix}Reward kind '{reward.Kind}' requires contextId.");
        else if (hasContext && !needsContext)
            report.AddWarning("REWARD_CONTEXT_UNUSED", $"{prefix}Reward kind '{reward.Kind}' does not use contextId in first version.");
    }

    private static void CheckId(Reward reward, string prefix, RewardCatalogRegistrySO? registry, RewardValidationReport report)
    {
        if (reward.Kind == RewardKind.Currency)
        {
            var isKnown = GameConstants.CurrencyIds.Contains(reward.Id)
                || reward.Id.Equals(RewardNamespaceIdParser.AnySquadTokenId, StringComparison.OrdinalIgnoreCase);
            if (!isKnown)
                report.AddError("REWARD_CURRENCY_ID_UNKNOWN", $"{prefix}Unknown currency id '{reward.Id}'.");
            return;
        }

        if (registry is null)
        {
            report.AddWarning(RegistryMissing, prefix + "Reward catalog registry is not assigned.");
            return;
        }

        switch (reward.Kind)
        {
            case RewardKind.WeaponCard or RewardKind.WeaponXp or RewardKind.WeaponUnlock:
                ReportWeapon("weapon id");
                break;
            case RewardKind.WeaponToken:
                if (!WeaponTokenCandidates.IsRandom(reward.Id, out _)) ReportWeapon("weapon token id");
                break;
            case RewardKind.Premium:
                if (registry.PremiumCatalog is not { } premiums)
                    report.AddWarning("REWARD_PREMIUM_CATALOG_MISSING", prefix + "PremiumCatalog is not assigned.");
                else if (!premiums.ContainsId(reward.Id))
                    report.AddError("REWARD_PREMIUM_ID_UNKNOWN", $"{prefix}Unknown premium id '{reward.Id}'.");
                break;
            case RewardKind.ActivityPoints:
                if (registry.ActivityCatalog is not { } activities)
                    report.AddWarning("REWARD_ACTIVITY_CATALOG_MISSING", prefix + "ActivityCatalog is not assigned.");
                else if (!activities.ContainsId(reward.ContextId))
                    report.AddError("REWARD_ACTIVITY_CONTEXT_UNKNOWN", $"{prefix}Unknown activity context id '{reward.ContextId}'.");
                break;
            case not RewardKind.MetaCounter:
                report.AddError("REWARD_KIND_UNSUPPORTED", $"{prefix}Unsupported reward kind '{reward.Kind}'.");
                break;
        }

        void ReportWeapon(string idName)
        {
            if (registry.WeaponCatalog is not { } weapons)
                report.AddWarning("REWARD_WEAPON_CATALOG_MISSING", prefix + "WeaponCatalog is not assigned.");
            else if (!weapons.ContainsId(reward.Id))
                report.AddError("REWARD_WEAPON_ID_UNKNOWN", $"{prefix}Unknown {idName} '{reward.Id}'.");
        }
    }
}
