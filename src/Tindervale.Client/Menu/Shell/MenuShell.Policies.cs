using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Tasks;

namespace Tindervale.Client.Menu.Shell;

// How the frame follows the open windows.
public sealed partial class MenuShell
{
    // While rewards fly before a window opens, the player has to wait, behind a shade or not.
    private bool _isTransientInputBlocked;
    private float _transientInputBlockerDimmerAlpha = 1f;

    private bool IsInputHeldBack => _isTransientInputBlocked || _rewardFlights.IsPlaying;

    /// <summary>False while the menu is torn down.</summary>
    private bool CanUpdateShellUi =>
        !IsDestroyed && headerController.CanApplyPolicy && footerController.CanApplyPolicy && backgroundController.CanApplyPolicy
        && dimmerController.CanApplyState;

    private void RefreshPolicies()
    {
        if (ScreenService is not { } screens || !CanUpdateShellUi) return;
        var state = ComposeShellState(screens);

        // Between two sections there are no counters at all, so the numbers beside them never reach the next one.
        if (!state.HeaderPolicy.VisibleCurrencyIds.SequenceEqual(headerController.CurrentPolicy.VisibleCurrencyIds))
            _currencyAnimator.RemoveDeltaTexts();
        headerController.ApplyPolicy(state.HeaderPolicy);
        footerController.ApplyPolicy(state.FooterPolicy);
        RefreshCollectionUpgradeMarker();
        backgroundController.ApplyPolicy(state.BackgroundPolicy);

        var popup = screens.TopPopupInstance;
        if (popup is { IsActiveModal: true }) PlaceBelow(popup, state.HeaderPolicy.RenderAboveDimmer);
        else
        {
            _headerLayer.Restore();
            RestDimmer(_isTransientInputBlocked, _transientInputBlockerDimmerAlpha);
        }

        footerController.SetInteractable(!IsInputHeldBack && !screens.IsInputLocked && popup is not { IsActiveModal: true });
    }

    private ComposedShellState ComposeShellState(ScreenService screens)
    {
        var state = new ComposedShellState();
        if (screens.ActiveSectionInstance is { } section) state.Apply(section.Config);
        foreach (var popup in screens.PopupStack) state.Apply(popup.Config);
        if (_projectSaveState.CurrentLevelIndex < TalentUnlockCompletedLevelCount) state.LockTab(FooterController.TalentTabId);
        return state;
    }

    /// <summary>Puts the dimmer below a popup, and the header between the two if asked.</summary>
    private void PlaceBelow(ScreenInstance popup, bool isHeaderAboveDimmer)
    {
        ShowDimmerBelow(popup, popup.Config.DimmerClickClose, keepsSorting: isHeaderAboveDimmer);
        if (isHeaderAboveDimmer && popup.WindowObject is { } window && window.Transform.Parent == layerRoots.popupRoot)
            _headerLayer.MoveDirectlyBefore(layerRoots.popupRoot, window.Transform);
        else _headerLayer.Restore();
    }

    private void RefreshCollectionUpgradeMarker() => footerController.SetTabMarkerVisible(
        FooterController.CollectionTabId, _weaponCollectionUpgradeMarkerService.HasAnyUpgradeableWeapon());

    /// <summary>Refreshes now, and again when the screen service is idle, since the footer depends on its locks.</summary>
    private void RefreshPoliciesNowAndAfterOperation()
    {
        RefreshPolicies();
        if (!_isPolicyRefreshScheduled) RefreshPoliciesAfterOperationAsync().Forget(this);
    }

    private async Task RefreshPoliciesAfterOperationAsync()
    {
        _isPolicyRefreshScheduled = true;
        var hasEnded = await Frames.Until(() => ScreenService is not { IsBusy: true }, DestroyToken).Quietly();
        _isPolicyRefreshScheduled = false;
        if (!hasEnded) RefreshPolicies();
    }
}
