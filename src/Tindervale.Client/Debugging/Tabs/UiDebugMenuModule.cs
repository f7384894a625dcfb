/*
 * Adds a tab for bringing up offers and the rating prompt and for setting the state of the auto
 * grind. Most buttons go straight to a service. Showing the next offer and opening the rating
 * prompt first need a MenuShell in the scene, and log a message when there is none. The level row
 * keeps its own number and sends it to AutoGrindService at each press.
 */
using System.Globalization;
using ImGuiNET;
using Tindervale.Client.Debugging.Menu;
using Tindervale.Client.Menu.Camp;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.Menu.Shell.Startup;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Meta.AutoGrind;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Debugging.Tabs;

/// <summary>The UI tab: offers, the rating prompt and the mine.</summary>
public sealed class UiDebugMenuModule(
    AutoGrindService autoGrindService, OfferController offerController, ProjectSaveState projectSaveState, SaveService saveService) : IDebugMenuModule
{
    private const int UnlockLevel = 7;

    private static readonly int[] s_levelSteps = [-10, -1, 1, 10];

    /// <summary>
    /// True while an offer is being awaited, so that a second press does not start another attempt.
    /// </summary>
    private bool _isShowingNextOffer;
    /// <summary>
    /// The number the row shows and counts from. It starts at UnlockLevel and is not read from the
    /// service, so the first press of +1 sends 8, whatever level the service held.
    /// </summary>
    private int _maxCompletedLevel = UnlockLevel;

    public void Build(DebugMenuBuilder builder)
    {
        var tab = builder.Tab("UI", 4);
        var offers = tab.Section("Offers", true);
        offers.Button("Clear Offers Save", offerController.DebugClearSave);
        offers.Button("Reset Auto Popup Delay / Show Next", () => ResetAutoPopupDelayAndShowNextAsync().Forget(this));
        offers.Button("Trigger No Inters Offer", () => offerController.TriggerOffer(FiatOfferIds.NO_INTERSTITIALS, new EmptyOfferContext()));
        offers.Button("Open Rate Us", OpenRateUs);

        var autoGrind = tab.Section("Auto Grind", false, 10);
        autoGrind.DynamicLabel(autoGrindService.DebugGetStateLabel);
        autoGrind.Button("Reset Daily Claims", autoGrindService.DebugResetDailyClaims);
        autoGrind.Button("Spend All ADS Claims", autoGrindService.DebugSpendAllAdsClaims);
        autoGrind.Button("Set Last Claim: 30 Min Ago", () => autoGrindService.DebugSetLastClaimMinutesAgo(30));
        autoGrind.Button("Make Full Reward Ready", autoGrindService.DebugSetFullRewardReady);
        autoGrind.Custom(DrawMaxCompletedLevel);
    }

    private void DrawMaxCompletedLevel()
    {
        DebugGui.Label("Max Completed Level", 150f);
        ImGui.SameLine();
        DebugGui.Label(_maxCompletedLevel.ToString(CultureInfo.InvariantCulture), 42f);
        foreach (var step in s_levelSteps)
        {
            // The format puts a plus before positive steps, so the captions read -10, -1, +1 and
            // +10.
            if (DebugGui.Button(step.ToString("+0;-0", CultureInfo.InvariantCulture), 48f)) SetMaxCompletedLevel(_maxCompletedLevel + step);
            // Also called after the last step, which keeps Unlock Level on the same row.
            ImGui.SameLine();
        }

        if (DebugGui.Button("Unlock Level", 104f)) SetMaxCompletedLevel(UnlockLevel);
    }

    private void SetMaxCompletedLevel(int levelNumber)
    {
        // Levels start at 1: from 7, a step of -10 would give -3 and is raised to 1. The clamped
        // number is both shown and sent.
        _maxCompletedLevel = Math.Max(1, levelNumber);
        autoGrindService.DebugSetMaxCompletedLevel(_maxCompletedLevel);
    }

    private async Task ResetAutoPopupDelayAndShowNextAsync()
    {
        if (_isShowingNextOffer || !offerController.IsInitialized) return;
        // The reset is stored and a save requested before the screen is examined, so it holds even
        // when no offer can be shown now.
        projectSaveState.Offers.LastAutoPopupUtcTicks = 0;
        saveService.RequestForceSave();
        var menuShell = Scenes.FindFirst<MenuShell>();
        // A missing shell, another section, a busy screen service or an open popup each end the
        // attempt here. Past this check menuShell is known not to be null.
        if (menuShell?.ScreenService is not { ActiveSection: MainMenuView, IsBusy: false, PopupStack.Count: 0 })
        {
            Log.Info("Offer auto-popup delay reset. Close popups and use this button in MainMenu to show the next offer.");
            return;
        }

        _isShowingNextOffer = true;
        try
        {
            // Waits with the shell's destroy token, so the attempt is tied to the life of the menu
            // it shows the offer in.
            if (!await offerController.TryAutoShowOfferAsync(menuShell, menuShell.DestroyToken))
                Log.Info("Offer auto-popup delay reset. No eligible offer or no free Hot slot.");
        }
        finally
        {
            // In a finally block because an exception or a cancelled wait would otherwise leave
            // the flag set and the button dead.
            _isShowingNextOffer = false;
        }
    }

    private void OpenRateUs()
    {
        if (Scenes.FindFirst<MenuShell>() is { } menuShell)
            menuShell.OpenAsync(MenuStartupFlowService.RateUsId, openSource: WindowOpenSource.UserAction).Forget(this);
        else Log.Warning("UiDebugMenuModule could not find MenuShell to open Rate Us.");
    }
}
