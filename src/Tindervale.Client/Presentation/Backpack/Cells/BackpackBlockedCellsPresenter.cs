/*
 * Keeps one view for each blocked or unavailable cell, in a dictionary by coordinate. Render
 * compares it with the backpack: it removes the views of cells that have opened, then reuses or
 * creates the others and updates their prices. Every removal ends in RemoveView, which forgets the
 * view before it is destroyed or animated. A change of theme only clears the views, and the new
 * templates are used when Render creates them again.
 */
using System.Numerics;
using Tindervale.Client.Presentation.Backpack.Grid;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Visuals;

namespace Tindervale.Client.Presentation.Backpack.Cells;

/// <summary>Keeps a view on each cell that is blocked or does not exist.</summary>
public sealed class BackpackBlockedCellsPresenter : IDisposable
{
    private readonly BackpackGridView _gridView;
    private readonly BackpackBlockedCellsPresentationSettings _settings;
    private readonly GameplaySceneRootsSettings _roots;
    private readonly Dictionary<GridCoord, BackpackBlockedCellView> _viewByCoord = [];
    /// <summary>
    /// Filled while the dictionary's keys are read and emptied by RemoveCollected, so it is empty
    /// between calls.
    /// </summary>
    private readonly List<GridCoord> _coordsToRemove = [];

    private VisualThemeConfig? _activeTheme;

    public BackpackBlockedCellsPresenter(
        BackpackGridView gridView, BackpackBlockedCellsPresentationSettings settings, GameplaySceneRootsSettings roots)
    {
        _gridView = gridView ?? throw new ArgumentNullException(nameof(gridView));
        _settings = settings ?? throw new ArgumentNullException(nameof(settings));
        _roots = roots ?? throw new ArgumentNullException(nameof(roots));
        // Checked once here, so that ResolveTemplate can fall back on the templates of the
        // settings without a check.
        if (!roots.backpackBlockedLabelsRoot.IsAlive() || !settings.labelPrefab.IsAlive() || !settings.unavailableLabelPrefab.IsAlive())
            throw new InvalidOperationException("BackpackBlockedCellsPresenter requires labelsRoot, labelPrefab, and unavailableLabelPrefab.");
    }

    /// <summary>Which animation, if any, a blocked cell's view plays when it is removed.</summary>
    public enum RemovalMode
    {
        Immediate = 0,
        DefaultUnlockAnimation = 1,
        LumberUnlockAnimation = 2,
    }

    /// <summary>Brings the views in line with the backpack.</summary>
    /// <param name="labelsVisible">Whether the prices are shown.</param>
    /// <param name="currentGold">What the player can pay.</param>
    public void Render(BackpackService? backpackService, int currentGold, bool labelsVisible)
    {
        if (backpackService is null)
        {
            ClearImmediate();
            return;
        }

        foreach (var coord in _viewByCoord.Keys)
        {
            // A cell that changes from blocked to unavailable is not collected here;
            // GetOrCreateView replaces its view, because IsUnlockable no longer matches.
            if (!backpackService.IsCellBlocked(coord) && !backpackService.IsCellUnavailable(coord)) _coordsToRemove.Add(coord);
        }

        RemoveCollected(RemovalMode.DefaultUnlockAnimation);
        var cost = backpackService.BlockedCellUnlockCost;
        foreach (var coord in backpackService.BlockedCells)
        {
            var view = GetOrCreateView(coord, isUnlockable: true);
            view.SetPrice(cost);
            // Gold equal to the cost is enough: 50 gold against a cost of 50 is shown as
            // affordable.
            view.SetAffordable(currentGold >= cost, _settings.affordableColor, _settings.insufficientColor);
            view.SetLabelVisible(labelsVisible);
        }

        // Initialize marks each new view as unlockable, so this call has to follow. Without it the
        // next Render would see a mismatch and build the view again.
        foreach (var coord in backpackService.UnavailableCells) GetOrCreateView(coord, isUnlockable: false).ConfigureAsUnavailable();
    }

    public void Clear(RemovalMode removalMode = RemovalMode.DefaultUnlockAnimation)
    {
        _coordsToRemove.AddRange(_viewByCoord.Keys);
        RemoveCollected(removalMode);
    }

    public void ClearImmediate() => Clear(RemovalMode.Immediate);

    /// <summary>Destroys the views if the theme changed; the next <see cref="Render"/> creates the new ones.</summary>
    public void SetActiveTheme(VisualThemeConfig? activeTheme)
    {
        // An unchanged theme keeps the views, so setting it repeatedly costs nothing.
        if (_activeTheme == activeTheme) return;
        _activeTheme = activeTheme;
        ClearImmediate();
    }

    /// <summary>
    /// Call this before a Render that finds the cell open, since Render would remove the view with
    /// the default animation. Afterwards the view is unregistered and Render leaves it alone.
    /// </summary>
    public void PlayLumberUnlockAndRemove(GridCoord coord) => RemoveView(coord, RemovalMode.LumberUnlockAnimation);

    public Vector3 GetCellWorldPosition(GridCoord coord) => _gridView.GetCellWorldPosition(coord) + _settings.worldOffset;

    public void Dispose() => ClearImmediate();

    private BackpackBlockedCellView GetOrCreateView(GridCoord coord, bool isUnlockable)
    {
        // A view is reused only if it still exists and is of the right kind, as the two kinds come
        // from different templates.
        if (_viewByCoord.TryGetValue(coord, out var view) && view.IsAlive() && view.IsUnlockable == isUnlockable) return view;
        // Removes the old view without animation, so that it does not stand on the cell together
        // with the new one. Does nothing if there is none.
        RemoveView(coord, RemovalMode.Immediate);
        view = Templates.Create(ResolveTemplate(isUnlockable), _roots.backpackBlockedLabelsRoot).Get<BackpackBlockedCellView>()!;
        // The price of 0 does not stay visible: Render sets the real one right away, or hides the
        // label on an unavailable cell.
        view.Initialize(coord, GetCellWorldPosition(coord), 0);
        return _viewByCoord[coord] = view;
    }

    private Template ResolveTemplate(bool isUnlockable)
    {
        // Each kind falls back on its own, so a theme may supply only one of the two templates.
        var ofTheme = isUnlockable ? _activeTheme?.BlockedCellLabelPrefab : _activeTheme?.UnavailableBlockedCellLabelPrefab;
        return ofTheme.IsAlive() ? ofTheme : (isUnlockable ? _settings.labelPrefab : _settings.unavailableLabelPrefab)!;
    }

    private void RemoveCollected(RemovalMode removalMode)
    {
        foreach (var coord in _coordsToRemove) RemoveView(coord, removalMode);
        _coordsToRemove.Clear();
    }

    /// <summary>Unregisters the view at once, so that it is not reused while its removal animation plays.</summary>
    private void RemoveView(GridCoord coord, RemovalMode removalMode)
    {
        if (!_viewByCoord.Remove(coord, out var view) || !view.IsAlive()) return;
        // Views of unavailable cells go at once whatever mode is asked for, since the animations
        // are for cells that get unlocked.
        if (!view.IsUnlockable || removalMode == RemovalMode.Immediate) view.DestroySelf();
        else if (removalMode == RemovalMode.LumberUnlockAnimation) view.PlayLumberUnlockAndDestroy();
        else view.PlayUnlockAndDestroy();
    }
}
