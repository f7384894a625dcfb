/*
 * Keeps one tutorial anchor on a weapon card that can be upgraded with soft currency, for as long
 * as the menu tutorial is at the card click step. OnLateUpdate checks this each frame: outside of
 * the step it clears the anchor, and when card or anchor no longer serve, Publish clears them and
 * searches again. The card and its anchor are set and cleared together.
 */
using Tindervale.Client.Core;
using Tindervale.Client.Menu.Collection;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core;

namespace Tindervale.Client.Tutorials.Menu;

/// <summary>Puts a tutorial anchor on the first upgradable weapon card while a step needs one.</summary>
public sealed class MetaTutorialCollectionAnchorBinder : SceneComponentBase
{
    private const string PawnCardClickStepId = "pawn_card_click";
    private const string PawnCardAnchorId = "pawn_card_anchor";

    public CollectionView collectionView = null!;

    /// <summary>
    /// Optional: without the service the pattern in OnLateUpdate does not match, and no anchor is
    /// placed.
    /// </summary>
    [Inject(Optional = true)] private readonly MetaTutorialService? _metaTutorialService = null;

    private TutorialAnchor? _activeAnchor;
    private WeaponCardView? _activeCard;

    protected override void OnWake()
    {
        collectionView ??= Object.Get<CollectionView>()!;
        base.OnWake();
    }

    protected override void OnLateUpdate()
    {
        if (_metaTutorialService is not { IsActive: true, CurrentStepId: PawnCardClickStepId }) Clear();
        else if (!IsEligible(_activeCard) || !_activeAnchor.IsAlive() || !_activeAnchor.IsActiveAndEnabled) Publish();
    }

    protected override void OnDisable() => Clear();

    private static bool IsEligible(WeaponCardView? card) =>
        card.IsAlive() && card.Object.ActiveInHierarchy
        && card.CurrentState is { IsFound: true, CanUpgrade: true, UpgradeCurrencyId: GameConstants.CurrencyIds.Soft };

    private void Publish()
    {
        Clear();
        var cards = new List<WeaponCardView>();
        // The search includes inactive objects, but IsEligible then drops cards that are not
        // active in the hierarchy.
        collectionView.Object.FindAll(cards, inactive: true);
        foreach (var card in cards)
        {
            // The anchor goes on the card's button, or on the card itself if it has none. A card
            // whose chosen transform is not a RectTransform is skipped.
            if (!IsEligible(card) || (card.Object.Find<Button>(inactive: true)?.Transform ?? card.Transform) is not RectTransform place) continue;
            _activeCard = card;
            _activeAnchor = place.Object.Add<TutorialAnchor>();
            _activeAnchor.Configure(place, PawnCardAnchorId, clearRolePoints: false);
            return;
        }
    }

    private void Clear()
    {
        if (_activeAnchor.IsAlive())
        {
            // The anchor is emptied before it is destroyed, so that it no longer carries its place
            // and id if the destruction takes effect later.
            _activeAnchor.Configure(null, "", clearRolePoints: false);
            Lifetime.Destroy(_activeAnchor);
        }

        (_activeAnchor, _activeCard) = (null, null);
    }
}
