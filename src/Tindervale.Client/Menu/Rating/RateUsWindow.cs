using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Client.UI.Widgets.OfferBlocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.Rating;

/// <summary>Asks for one to five stars.</summary>
public sealed class RateUsWindow : BaseWindow
{
    public static readonly Template<RateUsWindow> Template = new("RateUsWindow", () => Build().Object);

    /// <summary>The menu stays bright while the battle's rewards fly, before this window opens.</summary>
    public const float PreOpenInputBlockerDimmerAlpha = 0f;

    private const int StarCount = 5;

    /// <summary>The pause in which the player sees what he has chosen.</summary>
    private readonly float _completionDelaySeconds = 0.5f;

    private UIButtonBaseView[] _buttonBaseViews = null!;

    /// <summary>The filled stars, each drawn over an empty one.</summary>
    private SceneObject[] _selectedStarts = null!;

    private Button _noThanksButton = null!;
    private bool _selectionStarted;

    // State of the round trip to the store page.
    private bool _isWaitingForStoreReturn;
    private bool _applicationLeftForStore;
    private bool _applicationReturnedFromStore;

    /// <summary>Raised with the number of stars, at most once per opening.</summary>
    public event Action<int>? RatingSelected;

    /// <summary>Locks the stars and leaves as many filled as were chosen.</summary>
    public async Task PlayRatingSelectionAsync(int rating, CancellationToken cancellationToken)
    {
        foreach (var button in _buttonBaseViews) button.SetInteractable(false);
        for (var i = 0; i < _selectedStarts.Length; i++) _selectedStarts[i].SetActive(i < rating);
        await Frames.DelayReal(_completionDelaySeconds, cancellationToken);
    }

    public void BeginStoreWait()
    {
        ResetStoreWait();
        _isWaitingForStoreReturn = true;
    }

    /// <summary>Completes when the player has left the game and come back.</summary>
    public async Task WaitForStoreReturnAsync(CancellationToken cancellationToken)
    {
        try
        {
            await Frames.Until(() => _applicationReturnedFromStore, cancellationToken);
        }
        finally
        {
            ResetStoreWait();
        }
    }

    protected override void OnWake()
    {
        base.OnWake();
        for (var i = 0; i < _buttonBaseViews.Length; i++)
        {
            var rating = i + 1;
            _buttonBaseViews[i].Button.Clicked += () => Select(rating);
        }

        _noThanksButton.Clicked += Close;
    }

    protected override Task OnOpenAsync(CancellationToken cancellationToken)
    {
        _selectionStarted = false;
        ResetStoreWait();
        foreach (var button in _buttonBaseViews) button.SetInteractable(true);
        foreach (var star in _selectedStarts) star.SetActive(true);
        return Task.CompletedTask;
    }

    protected override void OnPause(bool isPaused) => NoteApplicationState(isAway: isPaused);

    protected override void OnFocus(bool hasFocus) => NoteApplicationState(isAway: !hasFocus);

    protected override void ValidateDependencies()
    {
        RequireNotEmpty(_buttonBaseViews, nameof(_buttonBaseViews));
        RequireNotEmpty(_selectedStarts, nameof(_selectedStarts));
        Require(
            _selectedStarts.Length >= _buttonBaseViews.Length, "_selectedStarts must contain at least one foreground per rating button.");
        for (var i = 0; i < _buttonBaseViews.Length; i++)
        {
            RequireAssigned(_buttonBaseViews[i], $"{nameof(_buttonBaseViews)}[{i}]");
            RequireAssigned(_buttonBaseViews[i].Button, $"{nameof(_buttonBaseViews)}[{i}].Button");
        }

        for (var i = 0; i < _selectedStarts.Length; i++) RequireAssigned(_selectedStarts[i], $"{nameof(_selectedStarts)}[{i}]");
    }

    private static RectTransform Build()
    {
        var window = Popup("RateUs", out RateUsWindow view).With<RateUsPresenterBinding>();
        view._buttonBaseViews = new UIButtonBaseView[StarCount];
        view._selectedStarts = new SceneObject[StarCount];
        var stars = Row().Spaced(12f);
        for (var i = 0; i < StarCount; i++)
            stars.Holds(StarButton(out view._selectedStarts[i]).Gives(out view._buttonBaseViews[i]));
        return window.Holds(
            Offer(
                Poster("icons/rate", Palette.Gold, "fighters/TheBoy-2", "fighters/Iceman-1"),
                OfferPanel("Camp/RATE_TITLE", "gold", PaperText("Camp/RATE_TEXT", Letters.Counter).Wrapped(), stars),
                NoThanks(isAwaited: true).Gives(out view._noThanksButton)));
    }

    /// <param name="filled">Lies over the empty one until fewer stars were chosen.</param>
    private static RectTransform StarButton(out SceneObject filled) =>
        Element("Star").Sized(190f, 190f).CatchesPointer().Holds(
            Icon("icons/star-empty").Fill().As(out var empty), Icon("icons/star").Fill().Gives(out filled!))
        .Pressed(out var button)
        .With<UIButtonBaseView>(view => (view._button, view._backgroundImage, view._contentRoot) = (button, empty.Object.Get<Image>()!, empty));

    private void Select(int rating)
    {
        if (_selectionStarted) return;
        _selectionStarted = true;
        RatingSelected?.Invoke(rating);
    }

    /// <summary>Tracks leaving for the store and returning. Focus and pause events may both report the same change.</summary>
    private void NoteApplicationState(bool isAway)
    {
        if (!_isWaitingForStoreReturn) return;
        if (isAway) _applicationLeftForStore = true;
        else _applicationReturnedFromStore |= _applicationLeftForStore;
    }

    private void ResetStoreWait() => _isWaitingForStoreReturn = _applicationLeftForStore = _applicationReturnedFromStore = false;
}
