using Tindervale.Client.Windows;
using Tindervale.Gameplay.Perks;

namespace Tindervale.Client.Perks;

/// <summary>What the player may choose from.</summary>
/// <param name="isInfiniteRerollEnabled">The debug switch for unlimited rerolls.</param>
public sealed class ChoosePerksWindowArgs(
    PendingPerkChoiceData pendingChoice, bool hasFreeRerollAvailable, bool isInfiniteRerollEnabled, bool hasAdSkipTicket) : IWindowArgs
{
    public PendingPerkChoiceData PendingChoice { get; } = pendingChoice ?? throw new ArgumentNullException(nameof(pendingChoice));

    public bool HasFreeRerollAvailable { get; } = hasFreeRerollAvailable;

    public bool IsInfiniteRerollEnabled { get; } = isInfiniteRerollEnabled;

    public bool HasAdSkipTicket { get; } = hasAdSkipTicket;
}
