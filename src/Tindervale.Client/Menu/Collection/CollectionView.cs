/*
 * Holds the spawned weapon cards and splits them between the found and the not found grid.
 * RenderAsync replaces the cards, and ApplyFilter then decides which of them are visible and
 * updates both headers; a press in the filter panel runs ApplyFilter alone, on the cards that
 * exist. _cards pairs each view with the state it was made from, so filtering needs no new data.
 * Presses on cards are passed on through WeaponCardClicked.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Visuals;

namespace Tindervale.Client.Menu.Collection;

/// <summary>All weapons of the game: first those that the player has found, then the others.</summary>
public sealed partial class CollectionView : BaseWindow
{
    [Inject]
    private readonly WeaponVisualCatalog _weaponVisualCatalog = null!;

    private readonly Template<WeaponCardView> _cardTemplate = WeaponCardView.Template;
    private CollectionDivider _foundDivider = null!;
    private CollectionDivider _notFoundDivider = null!;
    private CardGrid _foundParent = null!;
    private CardGrid _notFoundParent = null!;
    private ScrollView _scrollRect = null!;
    private UiForceRebuildView? _forceRebuildView;
    private CollectionFilterPanel? _filterPanel;

    private readonly List<SpawnedWeaponCard> _cards = [];
    private int _filter = CollectionFilterPanel.WithoutFilter;

    public event Action<WeaponCardState>? WeaponCardClicked;

    public WeaponVisualCatalog WeaponVisualCatalog => _weaponVisualCatalog;

    /// <summary>Shows the cards anew, in the given order. The player's filter stays.</summary>
    public async Task RenderAsync(IReadOnlyList<WeaponCardState>? states)
    {
        foreach (var card in _cards) Lifetime.Destroy(card.View.Object);
        _cards.Clear();
        foreach (var state in states ?? [])
        {
            // Cards are created in the order of the states, so the caller's sorting holds within
            // each group.
            var view = Templates.Create(_cardTemplate, (state.IsFound ? _foundParent : _notFoundParent).Transform);
            view.Name = state.WeaponId;
            view.UpdateView(state, () => HandleCardClicked(view));
            _cards.Add(new SpawnedWeaponCard(state, view));
        }

        // New cards know nothing of the filter, so it is applied again before the layout is
        // rebuilt.
        ApplyFilter();
        if (_forceRebuildView.IsAlive()) await _forceRebuildView.ForceRebuildAfterFramesAsync(1);
    }

    public void ScrollToTop() => _scrollRect.VerticalNormalizedPosition = 1f;

    protected override void OnWake()
    {
        base.OnWake();
        if (_filterPanel.IsAlive()) _filterPanel.FilterChanged += HandleFilterChanged;
    }

    private void HandleCardClicked(WeaponCardView view)
    {
        if (view.CurrentState.ShowNewMarker) view.HideNewMarker();
        WeaponCardClicked?.Invoke(view.CurrentState);
    }

    private void HandleFilterChanged(int filter)
    {
        _filter = filter;
        ApplyFilter();
        if (_forceRebuildView.IsAlive()) _forceRebuildView.ForceRebuildAfterFramesAsync(1).Forget(this);
    }

    private void ApplyFilter()
    {
        var (found, notFound) = (0, 0);
        foreach (var (state, view) in _cards)
        {
            // A negative filter shows every card; otherwise the value must equal the number of the
            // card's damage type.
            var isShown = _filter < 0 || _filter == (int)state.Display.DamageType;
            view.Object.SetActive(isShown);
            if (!isShown) continue;
            if (state.IsFound) found++;
            else notFound++;
        }

        // Show reads both counts, so it may run only after the loop. With 2 found and 3 not found
        // cards left by the filter, the headers read 2/5 and 3/5.
        Show(_foundDivider, _foundParent, found);
        Show(_notFoundDivider, _notFoundParent, notFound);

        void Show(CollectionDivider divider, CardGrid cards, int count)
        {
            divider.SetProgress(count, found + notFound);
            // A group that the filter leaves empty loses its header, while its grid is still
            // arranged without the hidden cards.
            divider.Object.SetActive(count > 0);
            cards.Arrange();
        }
    }

    private readonly record struct SpawnedWeaponCard(WeaponCardState State, WeaponCardView View);
}
