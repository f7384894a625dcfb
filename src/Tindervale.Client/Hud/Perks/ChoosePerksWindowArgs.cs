/*
 * Carries a pending perk choice, with its reroll and ticket flags, to
 * ChoosePerksScreenView.ApplyArgs.
 */
using Tindervale.Client.UI.Windows;
using Tindervale.Gameplay.Progression.Perks;

namespace Tindervale.Client.Hud.Perks;

/// <summary>What the player may choose from.</summary>
/// <param name="isInfiniteRerollEnabled">The debug switch for unlimited rerolls.</param>
public sealed class ChoosePerksWindowArgs(
    PendingPerkChoiceData pendingChoice, bool hasFreeRerollAvailable, bool isInfiniteRerollEnabled, bool hasAdSkipTicket) : IWindowArgs
{
    /// <summary>
    /// A null choice fails here, when the arguments are made; a choice with no cards passes and
    /// makes ApplyArgs throw.
    /// </summary>
    public PendingPerkChoiceData PendingChoice { get; } = pendingChoice ?? throw new ArgumentNullException(nameof(pendingChoice));

    public bool HasFreeRerollAvailable { get; } = hasFreeRerollAvailable;

    public bool IsInfiniteRerollEnabled { get; } = isInfiniteRerollEnabled;

    public bool HasAdSkipTicket { get; } = hasAdSkipTicket;
}
