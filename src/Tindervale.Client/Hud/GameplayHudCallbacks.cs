namespace Tindervale.Client.Hud;

/// <summary>The callbacks through which the HUD and its windows report to the run. Each is optional.</summary>
public sealed class GameplayHudCallbacks
{
    public Action? OnStartBattleClicked { get; init; }
    public Action? OnReturnToMenuClicked { get; init; }
    public Action? OnRerollClicked { get; init; }
    public Action? OnAdsRerollClicked { get; init; }

    public Action? OnReviveAgreeClicked { get; init; }
    public Action? OnReviveCancelClicked { get; init; }

    /// <summary>Called with the entry id of the chosen perk card.</summary>
    public Action<string>? OnPerkChoiceSelected { get; init; }

    public Action? OnPerkChoiceRerollRequested { get; init; }
    public Action? OnPerkChoiceClaimAllRequested { get; init; }

    public Action? OnOwnedPerksClicked { get; init; }
    public Action? OnOwnedPerksCloseRequested { get; init; }
    public Action? OnOwnedPerksUpgradeRequested { get; init; }

    public Action? OnResultRewardClaimClicked { get; init; }
    public Action? OnResultRewardClaimX2Clicked { get; init; }
    public Action? OnResultHomeClicked { get; init; }
    public Action? OnResultAdsClaimClicked { get; init; }

    /// <summary>Whether the next reroll of a perk choice costs nothing.</summary>
    public Func<bool>? HasFreePerkChoiceReroll { get; init; }
}
