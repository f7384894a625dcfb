/*
 * Creates a health bar for a run and keeps it in step with the battle. Initialize clears the
 * previous run through Dispose, then creates, places and configures the view and subscribes to
 * OnBaseHpChanged. An HP event leads to Refresh, which sets the value and then calls
 * UpdateViewState, where the caller's request, the ad offer and damage are joined into one
 * decision. The ad settings are kept in fields, so ConfigureAdsButton may be called before or
 * after a bar exists.
 */
using System.Numerics;
using Autofac;
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Core.Levels;

namespace Tindervale.Client.Presentation.Field;

/// <summary>
/// Puts the bar of the base's HP to the end of the road, decides when it is seen, and offers on it to restore the base for
/// an ad. Each run gets a new bar.
/// </summary>
public sealed class BackpackHpBarPresenter : IDisposable
{
    private readonly BackpackHpBarPresentationSettings _settings;
    private readonly GameplaySceneRootsSettings _roots;
    private readonly EnemyFieldPresentationSettings _enemyFieldSettings;
    private readonly ILifetimeScope _objectResolver;

    private BattleController? _battleController;
    private BackpackHpBar? _view;
    /// <summary>
    /// The caller's last request, not what is on screen: an ad offer or a hurt base shows the bar
    /// while this is false.
    /// </summary>
    private bool _isVisible;

    private string _placement = "";
    private Func<bool>? _shouldShowAdsButton;
    private Func<bool>? _hasAdSkipTicket;
    private Action? _trackAdsOfferShown;
    private Action? _trackAdsClick;
    private Action? _handleAdsRewardedSuccess;

    public BackpackHpBarPresenter(
        BackpackHpBarPresentationSettings settings, GameplaySceneRootsSettings roots,
        EnemyFieldPresentationSettings enemyFieldSettings, ILifetimeScope objectResolver)
    {
        ArgumentNullException.ThrowIfNull(settings);
        ArgumentNullException.ThrowIfNull(roots);
        ArgumentNullException.ThrowIfNull(enemyFieldSettings);
        ArgumentNullException.ThrowIfNull(objectResolver);
        (_settings, _roots, _enemyFieldSettings, _objectResolver) = (settings, roots, enemyFieldSettings, objectResolver);
    }

    public void Initialize(BattleController? battleController, FieldLayoutConfigData? layout)
    {
        // Also resets the visibility request, so SetVisible has to be called after Initialize to
        // count for the new run. With a null argument the old bar is gone and no new one is made.
        Dispose();
        if (battleController is null || layout is null) return;
        if (!_settings.prefab.IsAlive() || !_roots.healthBarCanvasRoot.IsAlive())
        {
            Log.Error("BackpackHpBarPresenter requires prefab and HealthBarCanvas parent.");
            return;
        }

        _battleController = battleController;
        _view = Templates.Create(_settings.prefab, _roots.healthBarCanvasRoot, _objectResolver).Get<BackpackHpBar>()!;
        // Has to come first, because SetShownWorldPosition uses the hidden offset handed over
        // here.
        _view.ApplyPresentationSettings(
            _settings.hpBarColors, _settings.hiddenWorldOffset, _settings.battleStartYOffset, _settings.moveAnimationDelay,
            _settings.moveAnimationDuration, _settings.moveEase);
        // Without the field root or a path cell on the field, the bar's shown place is where it
        // was created.
        _view.SetShownWorldPosition(
            TryFindEndOfPath(layout, out var end) ? end + _settings.worldOffset : _view.Transform.Position);
        _view.ConfigureAdsButton(_placement, _handleAdsRewardedSuccess, _trackAdsClick);
        // Starts the bar at its hidden place, so that Refresh, if it has to show it, slides it in.
        _view.HideImmediate();
        battleController.OnBaseHpChanged += HandleBaseHpChanged;
        Refresh();
    }

    /// <summary>Requests that the bar be shown or hidden; while the base is hurt it is shown regardless.</summary>
    public void SetVisible(bool isVisible)
    {
        _isVisible = isVisible;
        UpdateViewState();
    }

    public void Refresh()
    {
        if (!_view.IsAlive() || _battleController is not { } battle) return;
        // Both animations are requested here, but SetValue skips them for a bar's first value and
        // for an unchanged share, so an extra Refresh does not make the bar bounce.
        _view.SetValue(battle.RunState.BaseHp, battle.StartingBaseHp, true, true);
        UpdateViewState();
    }

    /// <param name="trackAdsOfferShown">Called at every update as long as the ad is offered.</param>
    public void ConfigureAdsButton(
        string? placement, Func<bool>? shouldShowAdsButton, Func<bool>? hasAdSkipTicket, Action? trackAdsOfferShown,
        Action? handleAdsRewardedSuccess, Action? trackAdsClick = null)
    {
        // Stored even when there is no bar yet; Initialize hands these values to the next one.
        _placement = placement ?? "";
        _shouldShowAdsButton = shouldShowAdsButton;
        _hasAdSkipTicket = hasAdSkipTicket;
        _trackAdsOfferShown = trackAdsOfferShown;
        _trackAdsClick = trackAdsClick;
        _handleAdsRewardedSuccess = handleAdsRewardedSuccess;
        if (!_view.IsAlive()) return;
        _view.ConfigureAdsButton(_placement, handleAdsRewardedSuccess, trackAdsClick);
        // Configuring has just switched the buttons off, and this brings the offered one back.
        Refresh();
    }

    /// <summary>Destroys the run's bar. The ad button's configuration stays for the next run.</summary>
    public void Dispose()
    {
        // Must happen while the controller is still known; otherwise it would keep a reference to
        // this presenter and go on calling it.
        if (_battleController is { } battle) battle.OnBaseHpChanged -= HandleBaseHpChanged;
        _battleController = null;
        _isVisible = false;
        if (_view.IsAlive()) RuntimeObjectDestroyer.Destroy(_view.Object);
        _view = null;
    }

    /// <summary>
    /// The event's own values are ignored, as Refresh reads the HP from the run state.
    /// </summary>
    private void HandleBaseHpChanged(float previousHp, float currentHp) => Refresh();

    private void UpdateViewState()
    {
        if (!_view.IsAlive()) return;
        var isAdOffered = _shouldShowAdsButton?.Invoke() ?? false;
        // The second argument is the caller's request alone, so a bar shown just for an ad or for
        // damage goes to its normal place, without the battle start offset.
        _view.SetVisibleAnimated(isAdOffered || _isVisible || IsBaseHurt(), _isVisible);
        _view.SetAdsButtonState(isAdOffered, _hasAdSkipTicket?.Invoke() ?? false);
        if (isAdOffered) _trackAdsOfferShown?.Invoke();
    }

    /// <summary>
    /// HP above the start counts as full: 120 of 100 is not hurt. The test for a positive start
    /// also protects Math.Clamp, which throws when the maximum lies below the minimum.
    /// </summary>
    private bool IsBaseHurt() =>
        _battleController is { StartingBaseHp: > 0f } battle && Math.Clamp(battle.RunState.BaseHp, 0f, battle.StartingBaseHp) < battle.StartingBaseHp;

    private bool TryFindEndOfPath(FieldLayoutConfigData layout, out Vector3 position)
    {
        position = default;
        if (!_roots.enemyFieldRoot.IsAlive()) return false;
        // Takes the last cell on the field, not the last of the path: for inside, inside, outside
        // it is index 1. A null or empty path gives -1, so the path is known to exist below.
        var last = Array.FindLastIndex(layout.path ?? [], layout.size.Contains);
        if (last < 0) return false;
        position = new GridToWorldMapper(_roots.enemyFieldRoot.Position, _enemyFieldSettings.fieldCellSize).ToWorld(layout.path![last]);
        return true;
    }
}
