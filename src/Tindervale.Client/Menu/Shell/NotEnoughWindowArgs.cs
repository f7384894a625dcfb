using Tindervale.Client.UI.Windows;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Client.Menu.Shell;

/// <summary>What the player lacks, for the window that tells where to get it.</summary>
/// <param name="sourceKey">Names the list of sources.</param>
public sealed class NotEnoughWindowArgs(string? sourceKey, RewardKind rewardKind, string? rewardId) : IWindowArgs
{
    public const string WindowId = "NotEnough";

    /// <summary>Creates the arguments for a missing currency.</summary>
    public NotEnoughWindowArgs(string? currencyId) : this(currencyId, RewardKind.Currency, currencyId)
    {
    }

    public string SourceKey { get; } = sourceKey ?? "";

    public RewardKind RewardKind { get; } = rewardKind;

    public string RewardId { get; } = rewardId ?? "";

    public string InitialCurrencyKey => SourceKey;
}
