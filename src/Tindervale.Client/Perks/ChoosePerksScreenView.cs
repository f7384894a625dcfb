/*
 * Shows up to three perk cards in a centred row. RebuildCards destroys the cards of the previous
 * choice, creates and binds one for each perk that is present, and then lets LayOutCards place
 * them. Both work on _cards, which holds just the cards of the current choice.
 */
using System.Numerics;
using Autofac;
using Tindervale.Client.Ads;
using Tindervale.Client.Run.Shell;
using Tindervale.Client.Windows;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Perks;

namespace Tindervale.Client.Perks;

/// <summary>The perks to choose from, with the offers to exchange them or to take them all.</summary>
public sealed partial class ChoosePerksScreenView : BaseWindow, IGameplayModalWindow
{
    [Inject] private readonly ILifetimeScope _objectResolver = null!;

    private readonly List<PerkChoiceCardView> _cards = new(3);

    private Animator _animator = null!;
    private SceneObject _contentRoot = null!;
    private TextLabel _titleText = null!;
    private readonly Template<PerkChoiceCardView> _cardTemplate = PerkChoiceCardView.Template;
    private CapAdsButton _claimAllButton = null!;
    private CapAdsButton _rerollButton = null!;
    private SceneObject _firstPerkChoiceHintRoot = null!;
    /// <summary>
    /// May be null; the cards then go directly under the content root.
    /// </summary>
    private RectTransform? _cardsRoot;
    private readonly float _cardWidth = 420f;
    private readonly float _cardHeight = 560f;
    private readonly float _spacing = 32f;
    private readonly float _horizontalPadding = 48f;
    private readonly float _topOffset = 120f;

    GameplayModalType IGameplayModalWindow.ModalType => GameplayModalType.PerkChoice;

    /// <summary>Puts one card for each perk side by side.</summary>
    public void RebuildCards(PendingPerkChoiceData choice, Action<string>? onClick)
    {
        foreach (var card in _cards) Lifetime.Destroy(card.Object);
        _cards.Clear();
        foreach (var entry in (ReadOnlySpan<PerkChoiceEntryData?>)[choice.card1, choice.card2, choice.card3])
        {
            // A missing perk leaves no gap: if only the second is null, the others become Card1
            // and Card2 and are centred as a pair.
            if (entry is null) continue;
            var card = Templates.Create(_cardTemplate, _cardsRoot ?? _contentRoot.Transform, _objectResolver);
            card.Bind(entry, onClick);
            _cards.Add(card);
            card.Name = $"Card{_cards.Count}";
        }

        LayOutCards();
    }

    protected override void ValidateDependencies()
    {
        RequireAssigned(_animator, nameof(_animator));
        RequireAssigned(_contentRoot, nameof(_contentRoot));
        RequireAssigned(_titleText, nameof(_titleText));
        RequireAssigned(_cardTemplate, nameof(_cardTemplate));
    }

    private void LayOutCards()
    {
        // Three cards take 3 * 420 + 2 * 32 = 1324, and their centres land at -452, 0 and 452; a
        // single card lands at 0.
        var width = _cardWidth * _cards.Count + _spacing * Math.Max(0, _cards.Count - 1);
        // The absolute value keeps the limit from going negative, since Math.Clamp throws when its
        // minimum exceeds its maximum. For three cards it is 1276, so none of them is moved.
        var farthest = MathF.Abs(width - MathF.Max(0f, _horizontalPadding));
        for (var i = 0; i < _cards.Count; i++)
        {
            var x = _cardWidth / 2f - width / 2f + (_cardWidth + _spacing) * i;
            var area = (RectTransform)_cards[i].Transform;
            // Anchors and pivot all lie in the middle, so x = 0 is the centre of the parent.
            area.AnchorMin = area.AnchorMax = area.Pivot = new Vector2(0.5f);
            area.ExtraSize = new Vector2(_cardWidth, _cardHeight);
            area.AnchoredPosition = new Vector2(Math.Clamp(x, -farthest, farthest), -_topOffset);
        }
    }
}
