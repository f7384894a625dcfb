/*
 * Takes the player from the start button into a wave and shows how the run ended. TryStartBattle
 * checks the preconditions and launches StartBattleAsync, which locks the preparation, sells
 * stored items, waits for the shop to hide, plays the path preview if it is still due and then
 * starts the battle. _startBattleCts marks a sequence under way: it blocks a second start, and the
 * finally block compares it to decide whether to hand the controls back. Results and revive offers
 * first close the preparation through PrepPhaseController.
 */
using Tindervale.Client.Hud;
using Tindervale.Client.Run.Hud;
using Tindervale.Client.Run.Shop;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Run.Phases;

/// <summary>Leads from the start button into the wave, and from the end of the run to its result.</summary>
public sealed class RunPhaseController : IDisposable
{
    private readonly GameplayRuntimeController _runtimeController;
    private readonly GameplayLoopHudView _hudView;
    private readonly PrepPhaseController _prepPhaseController;
    private readonly RunHudController _runHudController;
    private readonly RunShopController _runShopController;
    private readonly IAudioService _audioService;

    /// <summary>
    /// Not reset anywhere, so one controller previews the path before its first battle and skips it
    /// for later waves. It is set before the await, so a cancelled preview is not repeated either.
    /// </summary>
    private bool _hasPlayedLevelStartPathPreview;

    /// <summary>Cancels the start sequence; null while none runs.</summary>
    private CancellationTokenSource? _startBattleCts;

    public RunPhaseController(
        GameplayRuntimeController runtimeController, GameplayLoopHudView hudView, PrepPhaseController prepPhaseController,
        RunHudController runHudController, RunShopController runShopController, IAudioService audioService)
    {
        ArgumentNullException.ThrowIfNull(runtimeController);
        ArgumentNullException.ThrowIfNull(hudView);
        ArgumentNullException.ThrowIfNull(prepPhaseController);
        ArgumentNullException.ThrowIfNull(runHudController);
        ArgumentNullException.ThrowIfNull(runShopController);
        ArgumentNullException.ThrowIfNull(audioService);
        _runtimeController = runtimeController;
        _hudView = hudView;
        _prepPhaseController = prepPhaseController;
        _runHudController = runHudController;
        _runShopController = runShopController;
        _audioService = audioService;
        _hudView.ResultShown += HandleResultShown;
    }

    /// <summary>
    /// False as well when there is no controller, because null does not equal Prep.
    /// </summary>
    private bool IsInPrep => _runtimeController.Controller?.State == BattleState.Prep;

    /// <summary>Begins the start sequence of a wave; returns false if the battle cannot start now.</summary>
    public bool TryStartBattle()
    {
        if (_startBattleCts is not null || !IsInPrep
            || _runtimeController.BackpackShopDragController.CurrentBackpackService is not { Placements.Count: > 0 }) return false;
        // Control returns at the first await that has to wait, and by then _startBattleCts is set.
        // True therefore means that the sequence began, not that the battle did.
        StartBattleAsync().Forget(this);
        return true;
    }

    public void HandleRunWon() => ShowResult("WIN");

    public void HandleRunLost() => ShowResult("LOSE");

    public void HandleReviveOffered(int reviveCurrencyReward)
    {
        _prepPhaseController.HandleRunFinished();
        _hudView.ShowReviveOffer(reviveCurrencyReward);
        _runHudController.Refresh();
    }

    public void CancelPendingStartBattle()
    {
        _startBattleCts?.Cancel();
        // A finally block that runs after this finds another value in the field and leaves the
        // controls alone. The using in StartBattleAsync still disposes the source.
        _startBattleCts = null;
    }

    public void Dispose()
    {
        _hudView.ResultShown -= HandleResultShown;
        CancelPendingStartBattle();
    }

    private async Task StartBattleAsync()
    {
        using var start = _startBattleCts = new CancellationTokenSource();
        try
        {
            var shop = _hudView.ShopView;
            _hudView.HideResult();
            // Taken before BeforeBattleStart changes the HUD, and put back straight after it and
            // again once the shop is hidden.
            shop.CaptureScrollPosition();
            _prepPhaseController.BeforeBattleStart();
            shop.RestoreCapturedScrollPositionImmediate();
            // Sold after the board is locked, so the player cannot move items while they are being
            // sold.
            _runShopController.AutoSellStoredItemsBeforeBattle();
            await _hudView.WaitForShopHiddenAsync(start.Token);
            _runtimeController.SetBackpackHpBarVisible(true);
            shop.RestoreCapturedScrollPositionAsync().Forget(this);
            if (!_hasPlayedLevelStartPathPreview)
            {
                _hasPlayedLevelStartPathPreview = true;
                await _runtimeController.PlayLevelStartPathPreviewAsync(start.Token);
                _hudView.PlayWaveNumberBounce();
            }

            _runtimeController.StartBattle();
            _runHudController.Refresh();
        }
        finally
        {
            // A sequence that was cancelled, or replaced by a newer one, no longer owns the field.
            // It must neither clear the newer source nor unlock the board.
            if (_startBattleCts == start)
            {
                _startBattleCts = null;

                // Something went wrong on the way. The player must be able to press the button again.
                if (IsInPrep) _prepPhaseController.ResumeAfterFailedStart();
            }
        }
    }

    private void ShowResult(string label)
    {
        _prepPhaseController.HandleRunFinished();
        _hudView.ShowResult(label);
        _runHudController.Refresh();
    }

    /// <summary>
    /// Played when the view reports the result as shown, not when ShowResult asks for it.
    /// </summary>
    private void HandleResultShown(bool isWin) => _audioService.PlaySfx(isWin ? ESound.UX_WinBattle : ESound.UX_LoseBattle);
}
