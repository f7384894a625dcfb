/*
 * Runs the merge lesson: it fills the shop with one weapon at level 1 and points at one merge
 * after another. StartTierMerge waits briefly, then PlayTierMergeFinger tries a pair in the
 * backpack, then a shop card with a partner, and otherwise waits again. CompleteTierMerge turns
 * the tier of a merged weapon into the saved step and either restarts the hint or ends the lesson.
 * The waits share the controller's step routine, and IsTierMergeTutorialActive stops the cycle
 * once the lesson is over.
 */
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Tutorials;

namespace Tindervale.Client.Tutorials.Battle;

// The lesson of the second level: merge until a weapon is of the highest tier.
public sealed partial class GameplayTutorialController
{
    private const string TierMergeWeaponId = "TheBoy";
    private const int TierMergeOfferLevel = 1;

    private static readonly string[] s_tierMergeWeaponIds = [TierMergeWeaponId, TierMergeWeaponId, TierMergeWeaponId];

    /// <summary>Leaves only weapons on offer that merge with those in the backpack.</summary>
    private void PrepareTierMergeShop()
    {
        if (!IsTierMergeTutorialActive || ShopService is not { } shop) return;
        // The override names the weapons for the shop; the loop below rewrites the offers that are
        // already there.
        OverrideShop(s_tierMergeWeaponIds);
        shop.ClearRewardedAdOffers();
        var offers = shop.CreateOffersSnapshot();
        foreach (var offer in offers)
        {
            // A weapon that the player has put into the shop from his backpack is his own and
            // keeps its id, level and price.
            if (offer.isStoredFromBackpack) continue;
            (offer.weaponId, offer.level) = (TierMergeWeaponId, TierMergeOfferLevel);
            // The price must be computed anew, because the old one belonged to the replaced
            // weapon. The discount marks go with it.
            offer.price = shop.GetWeaponPrice(TierMergeWeaponId, TierMergeOfferLevel);
            (offer.isMasteryDiscounted, offer.highestTierShopDiscountAmount) = (false, 0);
        }

        // Hands the changed offers back to the shop before the refresh, so that the refresh comes
        // after the new state.
        shop.RestoreOffersSnapshot(offers);
        _dragController.RefreshAll();
    }

    /// <summary>Looks for the next merge to show. Does nothing outside of the lesson.</summary>
    private void StartTierMerge()
    {
        if (!IsTierMergeTutorialActive) return;
        var token = BeginStep();
        _fingerPresenter.Hide();
        _view.SetSellZoneActive(false);
        PlayTierMergeFingerAfterPauseAsync(token).Forget(this);
    }

    private async Task PlayTierMergeFingerAfterPauseAsync(CancellationToken token)
    {
        if (!await Frames.Delay(RetryDelaySeconds, token).Quietly()) PlayTierMergeFinger();
    }

    private void PlayTierMergeFinger()
    {
        // Merges inside the backpack come first. Outside of the lesson the method returns without
        // a retry, which ends the cycle.
        if (!IsTierMergeTutorialActive || TryPlayBackpackMerge() || TryPlayShopMerge()) return;
        PlayTierMergeFingerAfterPauseAsync(BeginStep()).Forget(this);
    }

    private bool TryPlayBackpackMerge()
    {
        if (_backpackService is not { } backpack || !BattleLessonRules.TryFindPair(backpack.Placements, out var source, out var target)) return false;
        // Both ends are passed as functions, so their places are worked out when asked for and not
        // fixed here.
        _fingerPresenter.PlayDragOnce(() => _dragController.PlaceOf(source), () => _dragController.PlaceOf(target), PlayTierMergeFinger);
        return true;
    }

    private bool TryPlayShopMerge()
    {
        if (_backpackService is not { } backpack || ShopService is not { } shop) return false;
        // Goes from the highest tier that can still rise down to 1, so with partners for offers of
        // level 1 and level 2, the level 2 offer is shown. An offer of the highest tier is never
        // considered.
        for (var tier = BackpackItemData.HighestTier - 1; tier >= 1; tier--)
        {
            for (var i = 0; i < shop.Offers.Count; i++)
            {
                var offer = shop.Offers[i];
                // The index i serves both the offer and its card, so the view must keep the order
                // of the shop's offers.
                if (offer.isStoredFromBackpack || offer.isRewardedAdOffer || offer.level != tier
                    || _view.ShopView.TryGetItemView(i) is not { } card
                    || BattleLessonRules.FindPartner(backpack.Placements, offer) is not { } target) continue;
                _fingerPresenter.PlayDragOnce(_view.ShopView.Follow(card), () => _dragController.PlaceOf(target), PlayTierMergeFinger);
                return true;
            }
        }

        return false;
    }

    private void CompleteTierMerge(BackpackPlacementValidationResult result)
    {
        // A placement without a merge target, or one whose merged item cannot be found, changes
        // nothing.
        if (string.IsNullOrEmpty(result.mergeTargetInstanceId)
            || _backpackService?.TryGetPlacement(result.mergeTargetInstanceId, out var merged) != true || merged?.item is not { } item) return;
        var reached = item.tier switch
        {
            2 => GameplayTutorialStepType.MergeTier2,
            3 => GameplayTutorialStepType.MergeTier3,
            4 => GameplayTutorialStepType.MergeTier4,
            _ => CurrentTutorialStepType,
        };
        // The step only moves forward. At MergeTier3, a new tier 2 weapon gives MergeTier2, which
        // is lower, so nothing is saved, but the hint still starts again. A first merge straight
        // to tier 3 skips MergeTier2.
        if (CurrentTutorialStepType < reached)
        {
            SetTutorialStep(reached);
            _saveService.RequestForceSave();
        }

        if (reached < GameplayTutorialStepType.MergeTier4) StartTierMerge();
        else EndTierMerge();
    }

    /// <summary>
    /// Gives back what the lesson took: the shop's own choice of weapons and the sell zone.
    /// </summary>
    private void EndTierMerge()
    {
        OverrideShop(null);
        _view.SetSellZoneActive(true);
        _fingerPresenter.Hide();
    }
}
