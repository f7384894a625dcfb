/*
 * Shows the finger for the swipes, merges, clicks and rerolls of the first level and lets a stuck
 * player out of a lesson. The Start methods prepare the view and, where layout or animation must
 * finish first, start an async method under the token from BeginStep. These methods return when
 * the token is cancelled and look up cards and targets again after a wait, because shop and
 * backpack can change meanwhile. WatchForWayOutAsync runs beside them under the run's token, so a
 * change of step does not stop it.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Tindervale.Client.Presentation.ShopStrip;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Tutorials;

namespace Tindervale.Client.Tutorials.Battle;

// The finger hints of the first level. After every wait a hint checks whether it is still needed.
public sealed partial class GameplayTutorialController
{
    /// <summary>
    /// A card counts as still after 3 frames in a row, and the wait is given up after 120 frames.
    /// </summary>
    private const int ShopItemStableFramesForFinger = 3;
    private const int ShopItemMaxWaitFramesForFinger = 120;
    /// <summary>
    /// Squared, to match DistanceSquared: 0.25 allows a move of 0.5 units from one frame to the
    /// next.
    /// </summary>
    private const float ShopItemStableSqrDistanceForFinger = 0.25f;
    private const float FirstSwipeFingerEndYOffsetInCells = -0.25f;
    private const string FirstSwipeWeaponId = "GreenSnake";

    private const float MergeDelaySeconds = 1f;
    private const float RetryDelaySeconds = 0.3f;
    private const float BattleClickSeconds = 2f;
    private const float RerollClickSeconds = 3f;
    private const float WayOutCheckSeconds = 1f;

    private static readonly GridCoord s_firstSwipeCell = new(4, 3);

    /// <summary>Waits until a card of the strip lies still. False if the wait was cancelled.</summary>
    private static async ValueTask<bool> WaitUntilSettledAsync(Func<Vector3> placeOfCard, CancellationToken token)
    {
        // Each place is compared with that of the frame before, not with the first one. A move of
        // 0.6 units gives 0.36, which is above 0.25, so the count falls back to 0. A card that
        // never rests still yields true once the frame limit is reached, so the hint comes late
        // rather than not at all.
        var (last, stillFrames) = (placeOfCard(), 0);
        for (var frame = 0; frame < ShopItemMaxWaitFramesForFinger && stillFrames < ShopItemStableFramesForFinger; frame++)
        {
            if (await LessonWaits.EndOfNextFrameAsync(token)) return false;
            var place = placeOfCard();
            stillFrames = Vector3.DistanceSquared(place, last) <= ShopItemStableSqrDistanceForFinger ? stillFrames + 1 : 0;
            last = place;
        }

        return true;
    }

    private bool IsAt(GameplayTutorialStepType step) => CurrentTutorialStepType == step;

    private void StartFirstSwipe()
    {
        var token = BeginStep();
        _fingerPresenter.Hide();
        _view.SetSellZoneActive(false);
        ShowFirstSwipeAsync(token).Forget(this);
    }

    private async Task ShowFirstSwipeAsync(CancellationToken token)
    {
        // The card is looked up only after the frame has ended, when layout is done. Without a
        // card there is no hint.
        if (await LessonWaits.EndOfNextFrameAsync(token) || _view.ShopView.TryGetItemView(FirstSwipeWeaponId) is not { } card) return;
        var start = _view.ShopView.Follow(card);
        // The wait can last many frames, so the step is checked again before the finger appears.
        if (!await WaitUntilSettledAsync(start, token) || !IsAt(GameplayTutorialStepType.Default)) return;
        var grid = _dragController.BackpackGridView;
        // The end lies a quarter of a cell below zero offset on the Y axis: with a cell size of
        // 100 that is -25 units from the cell's position.
        var end = grid.GetCellWorldPosition(s_firstSwipeCell) + FirstSwipeFingerEndYOffsetInCells * grid.CellSize * Vector3.UnitY;
        _fingerPresenter.PlayDragLoop(start, end, 0f);
    }

    private void StartBattleClick()
    {
        if (IsAt(GameplayTutorialStepType.SwipeFirstWeapon)) _view.SetSellZoneActive(false);
        // The button's centre is read once, whereas the card hints pass a function that can be
        // asked again while the card moves.
        _fingerPresenter.PlayClickLoop(((RectTransform)_view.StartBattleButton.Transform).WorldCenter, BattleClickSeconds);
    }

    private void StartMerge()
    {
        _view.SetSellZoneActive(false);
        PlayMergeFingerAfterAsync(MergeDelaySeconds, BeginStep()).Forget(this);
    }

    /// <summary>
    /// Serves both the first pause of 1 second and the retries of 0.3 seconds. A cancelled delay
    /// leaves the finger as it is, since it may already belong to another hint.
    /// </summary>
    private async Task PlayMergeFingerAfterAsync(float seconds, CancellationToken token)
    {
        if (await Frames.Delay(seconds, token).Quietly()) return;
        _fingerPresenter.Hide();
        PlayMergeFinger();
    }

    /// <summary>
    /// Keeps itself going: it hands itself to PlayDragOnce as the callback, or tries again after a
    /// short delay if nothing can be merged. The step check at the top is what ends this cycle.
    /// </summary>
    private void PlayMergeFinger()
    {
        if (!IsAt(GameplayTutorialStepType.BattleButtonClick)) return;
        // The order of the ids decides: if both Marine and Iceman can be merged, Marine is shown.
        foreach (var weaponId in s_tutorialWeaponIds)
        {
            if (!TryGetMergePoints(weaponId, out var card, out var end)) continue;
            _fingerPresenter.PlayDragOnce(_view.ShopView.Follow(card), end, PlayMergeFinger);
            return;
        }

        PlayMergeFingerAfterAsync(RetryDelaySeconds, BeginStep()).Forget(this);
    }

    /// <summary>
    /// Needs a card in the shop and a placed weapon with the same id, compared without regard to
    /// case. Weapons without a placement are skipped, and a missing runtime service counts as no
    /// weapons. On false, card may still be set, so callers must rely on the result.
    /// </summary>
    private bool TryGetMergePoints(string weaponId, [NotNullWhen(true)] out ShopItemView? card, out Vector3 end)
    {
        end = default;
        card = _view.ShopView.TryGetItemView(weaponId);
        if (card is null) return false;
        foreach (var weapon in _runtimeController.WeaponRuntimeService?.Runtimes ?? [])
        {
            if (weapon.Placement is not { } placement || !string.Equals(weapon.WeaponId, weaponId, StringComparison.OrdinalIgnoreCase)) continue;
            end = _dragController.PlaceOf(placement);
            return true;
        }

        return false;
    }

    private void StartReroll()
    {
        _view.SetSellZoneActive(false);
        _fingerPresenter.PlayClickLoop(((RectTransform)_view.RerollButton.Transform).WorldCenter, RerollClickSeconds, 0f);
    }

    private void StartSecondSwipe()
    {
        var token = BeginStep();
        _fingerPresenter.Hide();
        // Looks before any wait, so that a player who can buy or place nothing is moved on at
        // once.
        if (!TryFindSecondSwipe(out _, out _))
        {
            CompleteSecondSwipe(isForced: true);
            return;
        }

        _view.SetSellZoneActive(false);
        ShowSecondSwipeAsync(token).Forget(this);
    }

    private async Task ShowSecondSwipeAsync(CancellationToken token)
    {
        if (await LessonWaits.EndOfNextFrameAsync(token)) return;
        if (TryFindSecondSwipe(out var card, out var origin))
        {
            // A cancelled wait returns without completing the step; only a failed search may force
            // it on.
            if (!await WaitUntilSettledAsync(_view.ShopView.Follow(card), token)) return;

            // The shop may have changed in the meantime.
            if (TryFindSecondSwipe(out card, out origin))
            {
                _fingerPresenter.PlayDragLoop(_view.ShopView.Follow(card), _dragController.PlaceOf(card.CurrentShape, origin));
                return;
            }
        }

        CompleteSecondSwipe(isForced: true);
    }

    /// <summary>The first weapon that the player can pay and that fits into the backpack.</summary>
    private bool TryFindSecondSwipe([NotNullWhen(true)] out ShopItemView? card, out GridCoord origin)
    {
        (card, origin) = (null, default);
        // Without a shop or a backpack there is nothing to show. A missing economy counts as 0
        // coins below.
        if (ShopService is not { } shop || _dragController.CurrentBackpackService is not { } backpack || _backpackService is null) return false;
        var currency = _economyService?.CurrentCurrency ?? 0;
        for (var i = 0; i < shop.Offers.Count; i++)
        {
            if (!shop.CanBuyOffer(i, currency)) continue;
            card = _view.ShopView.TryGetItemView(i);
            if (card is not null && backpack.TryFindFreeOriginForShape(card.CurrentShape, out origin)) return true;
        }

        // The loop can leave a card here that was affordable but did not fit, so it is cleared to
        // match the false result.
        card = null;
        return false;
    }

    /// <summary>
    /// The lessons take away what the player does not need for them. If he cannot do what is left either, because he has
    /// neither coins nor room, they let him go on.
    /// </summary>
    private async Task WatchForWayOutAsync(CancellationToken token)
    {
        // Checks once a second and ends by itself when the step reaches MergeTier4. This relies on
        // the order of the enum's values.
        while (CurrentTutorialStepType < GameplayTutorialStepType.MergeTier4)
        {
            if (await Frames.Delay(WayOutCheckSeconds, token).Quietly()) return;
            if (IsPlayerStuck()) LeaveLesson();
        }
    }

    /// <summary>
    /// Stuck means that the player is packing, is not dragging, has no rewarded offer pending and
    /// can use no offer. A pair in the backpack is a way on as well, except in the Default step,
    /// which asks for a first swipe: there a pair does not prevent the exit, while in Reroll it
    /// does.
    /// </summary>
    private bool IsPlayerStuck() =>
        (IsTierMergeTutorialActive || CurrentTutorialStepType is GameplayTutorialStepType.Default
            or GameplayTutorialStepType.BattleButtonClick or GameplayTutorialStepType.Reroll)
        && _runtimeController.Controller is { IsPlayerPacking: true } && _prepPhaseController is not null
        && !_dragController.IsPawnDragActive && !_dragController.IsRewardedOfferPending
        && ShopService is { } shop && _backpackService is { } backpack
        && !BattleLessonRules.CanUseAnyOffer(shop, backpack, _economyService?.CurrentCurrency ?? 0)
        && !(CurrentTutorialStepType != GameplayTutorialStepType.Default && BattleLessonRules.TryFindPair(backpack.Placements, out _, out _));

    private void LeaveLesson()
    {
        if (IsTierMergeTutorialActive)
        {
            // The step changes first, which cancels the pending hint, so no finger returns after
            // EndTierMerge has hidden it.
            SetTutorialStep(GameplayTutorialStepType.MergeTier4);
            _saveService.RequestForceSave();
            EndTierMerge();
        }
        else if (IsAt(GameplayTutorialStepType.Default)) CompleteFirstSwipe();
        else if (IsAt(GameplayTutorialStepType.BattleButtonClick)) CompleteMerge();
        else CompleteSecondSwipe(isForced: true);
    }
}
