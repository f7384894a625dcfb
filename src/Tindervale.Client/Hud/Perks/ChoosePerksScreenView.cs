using System.Numerics;
using Autofac;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Services.Device;

namespace Tindervale.Client.Hud.Perks;

/// <summary>The perks to choose from, with the offers to exchange them or to take them all.</summary>
public sealed partial class ChoosePerksScreenView : BaseWindow, IGameplayModalWindow
{
    private const string HideTrigger = "Hide";

    [Inject] private readonly ILifetimeScope _objectResolver = null!;

    private readonly List<PerkChoiceCardView> _cards = new(3);

    private Animator _animator = null!;
    private SceneObject _contentRoot = null!;
    private CanvasGroup _frame = null!;
    private TextLabel _titleText = null!;
    private readonly Template<PerkChoiceCardView> _cardTemplate = PerkChoiceCardView.Template;
    private RectTransform? _cardsRoot;
    private readonly float _cardWidth = 420f;
    private float _cardHeight = 560f;
    private readonly float _spacing = 32f;
    private readonly float _horizontalPadding = 48f;
    private readonly float _topOffset = 120f;

    /// <summary>Long enough for the chosen card to be seen.</summary>
    private readonly float _hideDelaySeconds = 0.35f;

    private PendingPerkChoiceData? _shownChoice;
    private Action? _afterHideCompleted;
    private readonly Routine _delayedHide = new();

    /// <summary>Raised with the entry id of the card that the player picks.</summary>
    public event Action<string>? PerkChoiceSelected;

    GameplayModalType IGameplayModalWindow.ModalType => GameplayModalType.PerkChoice;

    /// <summary>What flies from a card to the weapons that it changes.</summary>
    public Template PerkApplyProjectileTemplate => StarFlightTemplates.Projectile;

    public Template PerkApplyImpactVfxTemplate => StarFlightTemplates.Impact;

    public override void ApplyArgs(IWindowArgs? args)
    {
        if (args is not ChoosePerksWindowArgs choice)
            throw new InvalidOperationException("ChoosePerksScreenView requires ChoosePerksWindowArgs.");
        BindButtons();
        SetInfiniteRerollEnabled(choice.IsInfiniteRerollEnabled);
        SetFreeRerollAvailable(choice.HasFreeRerollAvailable);
        SetAdSkipTicketAvailable(choice.HasAdSkipTicket);
        if (!Show(choice.PendingChoice)) throw new InvalidOperationException("Choose perks window could not render the pending choice.");
    }

    /// <summary>Shows the cards of a choice, replacing any others. Returns false if the choice has no cards.</summary>
    public bool Show(PendingPerkChoiceData? pendingChoice)
    {
        if (pendingChoice is not { CardCount: > 0 }) return false;
        _delayedHide.Cancel();
        var isContinuing = _contentRoot.ActiveSelf && _shownChoice is not null;
        if (isContinuing && _shownChoice!.choiceId == pendingChoice.choiceId) return true;
        _titleText.Text = GameLocalization.GetText(LocalizationKeys.Common.CHOOSE_PERK);
        _shownChoice = pendingChoice;
        if (!isContinuing)
        {
            _isRerollAvailable = true;
            _animator.ResetPose();
        }

        _contentRoot.SetActive(true);
        _frame.Interactable = true;
        ShowFirstPerkChoiceHintIfNeeded();
        RefreshAdsButtons();
        RebuildCards();
        return true;
    }

    /// <summary>Lets the chosen card be seen for a moment before the window goes.</summary>
    public void Hide()
    {
        _shownChoice = null;

        // An ad that began now would buy nothing.
        _frame.Interactable = false;
        _delayedHide.Cancel();
        if (IsActiveAndEnabled && _hideDelaySeconds > 0f) HideLaterAsync().Forget(this);
        else HideNow();
    }

    /// <summary>
    /// Adds a callback that runs once when the window has closed. If the next choice keeps the window open, earlier
    /// callbacks wait until it closes.
    /// </summary>
    public void RunAfterHideCompleted(Action? action) => _afterHideCompleted += action;

    public void PlayClaimAllAnimations()
    {
        _animator.SetTrigger(HideTrigger);
        foreach (var card in _cards) card.PlaySelectedAnimation();
    }

    /// <summary>Where a card lies on the screen.</summary>
    public bool TryGetPerkCardFlightStartScreenPosition(string? entryId, out Vector2 screenPosition)
    {
        screenPosition = default;
        if (string.IsNullOrWhiteSpace(entryId) || _cards.Find(card => card.EntryId == entryId) is not { } found) return false;
        if (Canvas.Of(_contentRoot.Transform)?.Camera is not { } camera) return false;
        var place = camera.ToScreen(found.Transform.Position);
        screenPosition = new Vector2(place.X, place.Y);
        return true;
    }

    protected override Task OnCloseAsync(WindowCloseRequest closeRequest, CancellationToken cancellationToken)
    {
        _shownChoice = null;
        _delayedHide.Cancel();
        HideNow();
        return Task.CompletedTask;
    }

    private async Task HideLaterAsync()
    {
        // The choice may lie over a window that has stopped the game's time.
        if (!await Frames.DelayReal(_hideDelaySeconds, _delayedHide.Begin(DestroyToken)).Quietly()) HideNow();
    }

    private void HideNow()
    {
        HideFirstPerkChoiceHint();
        _contentRoot.SetActive(false);
        if (IsInitialized) Close();
        var action = _afterHideCompleted;
        _afterHideCompleted = null;
        action?.Invoke();
    }

    private void RebuildCards()
    {
        Lifetime.DestroyAndClear(_cards);
        foreach (var entry in (ReadOnlySpan<PerkChoiceEntryData?>)[_shownChoice!.card1, _shownChoice.card2, _shownChoice.card3])
        {
            if (entry is null) continue;
            var card = Templates.Create(_cardTemplate, _cardsRoot ?? _contentRoot.Transform, _objectResolver);
            card.Bind(entry, HandleCardClicked);
            _cards.Add(card);
            card.Name = $"Card{_cards.Count}";
        }

        LayOutCards();
    }

    private void LayOutCards()
    {
        var width = _cardWidth * _cards.Count + _spacing * Math.Max(0, _cards.Count - 1);
        var farthest = MathF.Abs(width - MathF.Max(0f, _horizontalPadding));
        for (var i = 0; i < _cards.Count; i++)
        {
            var x = _cardWidth / 2f - width / 2f + (_cardWidth + _spacing) * i;
            var area = (RectTransform)_cards[i].Transform;
            area.AnchorMin = area.AnchorMax = area.Pivot = new Vector2(0.5f);
            area.ExtraSize = new Vector2(_cardWidth, _cardHeight);
            area.AnchoredPosition = new Vector2(Math.Clamp(x, -farthest, farthest), -_topOffset);
        }
    }

    private void HandleCardClicked(string entryId)
    {
        // A second card cannot be taken while the window goes.
        if (_shownChoice is not { } choice) return;
        _animator.SetTrigger(HideTrigger);
        foreach (var card in _cards)
        {
            if (card.EntryId == entryId) card.PlaySelectedAnimation();
            else card.PlayHideAnimation();
        }

        GameHaptics.Play(HapticType.Success);
        PerkChoiceSelected?.Invoke(entryId);
        RestoreIfNotTaken(choice);
    }

    /// <summary>Puts the cards back if the run could not take what the player chose.</summary>
    private void RestoreIfNotTaken(PendingPerkChoiceData choice)
    {
        if (_shownChoice != choice) return;
        _animator.ResetPose();
        RebuildCards();
    }
}
