/*
 * Opens and closes the time between waves by switching the board, HUD, game speed and shop
 * together. EnterInitialPrep and a change to BattleState.Prep both lead to EnterPrepPhase, which
 * unlocks the controls, fills the shop, raises the event and refreshes again a frame later.
 * BeforeBattleStart locks the controls while the battle is still in Prep, and
 * ResumeAfterFailedStart undoes that lock. _isPrepPhaseActive links these paths: it keeps a
 * repeated Prep report from filling the shop twice and stops delayed work once the phase has
 * ended.
 */
using Tindervale.Client.Hud;
using Tindervale.Client.Run.Shop;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Battle;

namespace Tindervale.Client.Run.Phases;

/// <summary>Runs the phase before a wave, in which the player packs and buys from a newly filled shop.</summary>
public sealed class PrepPhaseController : IDisposable
{
    private readonly GameplayRuntimeController _runtimeController;
    private readonly RunShopController _runShopController;
    private readonly GameplayLoopHudView _hudView;
    private readonly Action _refreshHud;
    private readonly Action<bool> _setGameSpeedPrepPhase;
    private readonly int _shopOfferCount;

    /// <summary>
    /// BeforeBattleStart leaves this true, so a start that fails resumes with the offers already in
    /// the shop instead of a new filling.
    /// </summary>
    private bool _isPrepPhaseActive;

    public PrepPhaseController(
        GameplayRuntimeController runtimeController, RunShopController runShopController, GameplayLoopHudView hudView, Action refreshHud,
        Action<bool> setGameSpeedPrepPhase, int shopOfferCount)
    {
        ArgumentNullException.ThrowIfNull(runtimeController);
        ArgumentNullException.ThrowIfNull(runShopController);
        ArgumentNullException.ThrowIfNull(hudView);
        ArgumentNullException.ThrowIfNull(refreshHud);
        ArgumentNullException.ThrowIfNull(setGameSpeedPrepPhase);
        _runtimeController = runtimeController;
        _runShopController = runShopController;
        _hudView = hudView;
        _refreshHud = refreshHud;
        _setGameSpeedPrepPhase = setGameSpeedPrepPhase;
        _shopOfferCount = shopOfferCount;
    }

    /// <summary>Raised when the shop has been filled for the next wave.</summary>
    public event Action? OnPreparedShopForUpcomingWave;

    public void ResetForNewRun()
    {
        // With the flag down, the next Prep report runs the full entry again.
        _isPrepPhaseActive = false;
        _hudView.HidePerks();
    }

    public void EnterInitialPrep() => EnterPrepPhase();

    public void BeforeBattleStart()
    {
        _runtimeController.Controller?.IsStartRequested = true;
        _hudView.HidePerks();
        SetPrepInteraction(false);
    }

    /// <summary>Gives everything back to the player when the battle could not begin.</summary>
    public void ResumeAfterFailedStart()
    {
        _runtimeController.Controller?.IsStartRequested = false;
        SetPrepInteraction(true);
        _refreshHud();
    }

    public void HandleBattleStateChanged(BattleState state)
    {
        switch (state)
        {
            case BattleState.Prep when !_isPrepPhaseActive:
                EnterPrepPhase();
                break;
            // A Prep report during an active phase lands here and just refreshes. Win and Lose do
            // too, since RunPhaseController calls HandleRunFinished itself when it shows the
            // result.
            case BattleState.Prep or BattleState.Lose or BattleState.Win:
                break;
            default:
                HandleRunFinished();
                break;
        }

        _refreshHud();
    }

    public void HandleRunFinished()
    {
        _isPrepPhaseActive = false;
        SetPrepInteraction(false);
    }

    /// <summary>Refreshes the HUD, for callers that have changed what the player may do.</summary>
    public void RefreshHud() => _refreshHud();

    public void Dispose() => _isPrepPhaseActive = false;

    private void EnterPrepPhase()
    {
        // Set before the shop is filled, so a Prep report raised meanwhile counts as a repeat.
        _isPrepPhaseActive = true;
        _hudView.HidePerks();
        SetPrepInteraction(true);
        _runShopController.PrepareShopForUpcomingWave(_shopOfferCount);
        OnPreparedShopForUpcomingWave?.Invoke();
        _refreshHud();
        RefreshInNextFrameAsync().Forget(this);
    }

    /// <summary>Refreshes again once the new views are laid out, then announces the wave.</summary>
    private async Task RefreshInNextFrameAsync()
    {
        await Frames.NextUpdate();
        // The phase can end during either await, so the flag is checked after both; otherwise the
        // popup could appear over a running wave.
        if (!_isPrepPhaseActive) return;
        _runtimeController.BackpackShopDragController.RefreshAll();
        _refreshHud();
        await _hudView.ShopView.WaitUntilShownAsync();
        if (_isPrepPhaseActive) _hudView.PlayWaveInfoPopup();
    }

    private void SetPrepInteraction(bool isEnabled)
    {
        var board = _runtimeController.BackpackShopDragController;
        // Locking does not show the bar again. StartBattleAsync does that once the shop is hidden.
        if (isEnabled) _runtimeController.SetBackpackHpBarVisible(false);
        board.SetInteractionEnabled(isEnabled);
        board.SetBlockedCellLabelsVisible(isEnabled);
        _hudView.SetPrepVisible(isEnabled);
        _hudView.SetPrepPhase(isEnabled);
        _setGameSpeedPrepPhase(isEnabled);
        _runtimeController.SetPrepPhase(isEnabled);
        if (!isEnabled) board.ClearSelection(shouldRefresh: true);
    }
}
