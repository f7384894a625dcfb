/*
 * Turns combat results into pooled number views and decides where, in what colour and for how long
 * each one counts as the last hit. Show either joins a perk's damage to the number still standing
 * for that hit or takes a fresh view through Acquire; both ways end in the private overloads,
 * which write the text into a stack buffer, ask the placer for a free spot and start the view's
 * animation. When the animation ends, the view calls GiveBack, which forgets it and returns it to
 * the pool. Views stay in _activeViews from Acquire until GiveBack or Clear, so the placer knows
 * what is already on screen.
 */
using System.Globalization;
using System.Numerics;
using Tindervale.Client.Core.Pooling;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Combat;

namespace Tindervale.Client.Presentation.Tooltips;

/// <summary>
/// Shows what each hit has done as a number over the enemy, in the colour of the status it left. What a perk adds to a hit
/// at once joins its number.
/// </summary>
public sealed class DamageTooltipPresenter
{
    /// <summary>
    /// Begins with "Hit" so that BelongsToLastHit still accepts a merged request as the last hit,
    /// and a second perk can join the same number.
    /// </summary>
    private const string MergedDamageType = "Hit+AoE|Perk";

    private readonly DamageTooltipPresentationSettings _settings;
    private readonly Transform _defaultRoot;
    private readonly Transform _criticalRoot;
    private readonly GameplayVisualPool _visualPool;
    /// <summary>
    /// The views taken from the pool and not yet given back, in the order in which they were
    /// acquired; the placer reads them.
    /// </summary>
    private readonly List<DamageTooltipView> _activeViews = [];
    /// <summary>
    /// Kept as one delegate, so that showing a number does not create a new one each time.
    /// </summary>
    private readonly Action<DamageTooltipView> _giveBack;
    private readonly DamageTooltipPlacer _placer;

    private DamageTooltipView? _lastShownView;
    /// <summary>
    /// Means something only while _lastShownView is set; after merges it holds the running total,
    /// not the first hit.
    /// </summary>
    private DamageTooltipRequest _lastShownRequest;

    /// <param name="criticalRoot">Where critical numbers stand; without it they stand among the others.</param>
    public DamageTooltipPresenter(
        DamageTooltipPresentationSettings settings, Transform defaultRoot, Transform? criticalRoot, GameplayVisualPool visualPool)
    {
        ArgumentNullException.ThrowIfNull(settings);
        ArgumentNullException.ThrowIfNull(defaultRoot);
        ArgumentNullException.ThrowIfNull(visualPool);
        if (!settings.tooltipPrefab.IsAlive()) throw new InvalidOperationException("DamageTooltipPresenter requires tooltipPrefab.");
        _settings = settings;
        _defaultRoot = defaultRoot;
        // The critical root and the critical prefab are both optional, while the ordinary ones are
        // required because they serve as the fallback.
        _criticalRoot = criticalRoot.IsAlive() ? criticalRoot : defaultRoot;
        _visualPool = visualPool;
        _giveBack = GiveBack;
        _placer = new DamageTooltipPlacer(settings);
        RequireWorldCanvas(_defaultRoot, nameof(defaultRoot));
        RequireWorldCanvas(_criticalRoot, nameof(criticalRoot));
    }

    /// <summary>Areas of the world that numbers avoid.</summary>
    public IReadOnlyList<Rect> KeptClear { get; init; } = [];

    /// <summary>
    /// Joins the request to the last number if that one is still active and belongs to the same
    /// hit; otherwise starts a new number, which becomes the last hit. A hit of 12 followed by its
    /// perk's 3 ends as one view that reads 15.
    /// </summary>
    public void Show(in DamageTooltipRequest request, Vector3 anchorWorldPosition)
    {
        if (_lastShownView is { } last && last.IsAlive() && last.IsActive && BelongsToLastHit(request))
        {
            // The sum is stored before it is shown, so a further perk adds to 15 and not to 12.
            // The view stays under the root it was acquired for, even if the perk makes the merged
            // hit critical.
            _lastShownRequest = Merge(_lastShownRequest, request);
            Show(last, _lastShownRequest, anchorWorldPosition);
            return;
        }

        _lastShownView = Acquire(request.IsCritical);
        _lastShownRequest = request;
        Show(_lastShownView, request, anchorWorldPosition);
    }

    /// <summary>Shows the damage that the base took, over the attacking enemy.</summary>
    public void ShowBaseAttackDamage(float damage, Vector3 anchorWorldPosition)
    {
        // Written as a negation so that NaN is turned away along with zero and negative damage.
        if (!(damage > 0f)) return;
        Span<char> text = stackalloc char[16];
        text[0] = '-';
        damage.TryFormat(text[1..], out var length, "0.##", CultureInfo.InvariantCulture);
        // Leaves _lastShownView alone, so a perk can still join the last hit after the base was
        // struck. Damage of 2.5 reads "-2.5", with a point in every culture.
        Show(Acquire(isCritical: false), text[..(length + 1)], _settings.baseAttackDamageColor, false, anchorWorldPosition);
    }

    public void Clear()
    {
        // Release does not touch the list, so the list is emptied separately afterwards.
        for (var i = _activeViews.Count - 1; i >= 0; i--) Release(_activeViews[i]);
        _activeViews.Clear();
        _lastShownView = null;
    }

    private static void RequireWorldCanvas(Transform root, string rootName)
    {
        if (Canvas.Of(root) is not { } canvas)
            throw new InvalidOperationException($"DamageTooltipPresenter requires a world-space Canvas root for {rootName}.");
        if (canvas.Mode != CanvasMode.World)
            throw new InvalidOperationException($"DamageTooltipPresenter requires a world-space Canvas for {rootName}.");
    }

    /// <summary>
    /// Adds the damage and joins the flags with "or", so a status left by either part counts. The
    /// perk's ids win unless they are blank, in which case those of the hit stay.
    /// </summary>
    private static DamageTooltipRequest Merge(in DamageTooltipRequest hit, in DamageTooltipRequest perk) => new(
        perk.TargetEnemy ?? hit.TargetEnemy,
        OrElse(perk.TargetRuntimeId, hit.TargetRuntimeId)!,
        OrElse(perk.SourceWeaponId, hit.SourceWeaponId),
        perk.SourceWeaponMergeLevel ?? hit.SourceWeaponMergeLevel,
        OrElse(perk.SourceWeaponRuntimeId, hit.SourceWeaponRuntimeId),
        MergedDamageType,
        hit.FinalDamage + perk.FinalDamage,
        hit.IsCritical || perk.IsCritical,
        hit.DidKill || perk.DidKill,
        hit.AppliedPoison || perk.AppliedPoison,
        hit.AppliedSlow || perk.AppliedSlow,
        hit.AppliedElectrified || perk.AppliedElectrified,
        hit.AppliedCorrosion || perk.AppliedCorrosion);

    private static string? OrElse(string? text, string? other) => string.IsNullOrWhiteSpace(text) ? other : text;

    private static bool Has(string? damageType, string part) =>
        damageType is not null && damageType.Contains(part, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// A perk belongs to the last number only if that number began as a hit and both the target and
    /// the weapon instance are the same. This keeps two weapons striking one enemy apart.
    /// </summary>
    private bool BelongsToLastHit(in DamageTooltipRequest request) =>
        _lastShownRequest.DamageType is { } lastType && lastType.StartsWith("Hit", StringComparison.OrdinalIgnoreCase)
        && Has(request.DamageType, "AoE|Perk")
        && request.TargetRuntimeId == _lastShownRequest.TargetRuntimeId
        && request.SourceWeaponRuntimeId == _lastShownRequest.SourceWeaponRuntimeId;

    private DamageTooltipView Acquire(bool isCritical)
    {
        var prefab = isCritical && _settings.criticalTooltipPrefab.IsAlive() ? _settings.criticalTooltipPrefab : _settings.tooltipPrefab;
        var view = _visualPool.Get<DamageTooltipView>(prefab, isCritical ? _criticalRoot : _defaultRoot);
        view.Transform.SetLast();
        // The view is hidden and loses any earlier callback before it joins the active ones; the
        // Show that follows activates it again.
        view.HideImmediate();
        _activeViews.Add(view);
        return view;
    }

    private void Show(DamageTooltipView view, in DamageTooltipRequest request, Vector3 anchor)
    {
        // The mark is always written, but the digits start behind it only for a critical hit: 25
        // becomes "!25" with a length of 2 + 1. Otherwise the digits start at index 0 and
        // overwrite it.
        Span<char> text = stackalloc char[16];
        text[0] = '!';
        var signs = request.IsCritical ? 1 : 0;
        request.FinalDamage.TryFormat(text[signs..], out var length, default, CultureInfo.InvariantCulture);
        Show(view, text[..(length + signs)], ChooseColor(request), request.IsCritical, anchor);
    }

    private void Show(DamageTooltipView view, ReadOnlySpan<char> text, Color color, bool isCritical, Vector3 anchor)
    {
        // The text is measured before the view shows it, because its size is needed to find the
        // place.
        var place = _placer.Place(view, view.valueText.Measure(text), anchor, _activeViews, KeptClear);
        view.Show(text, color, isCritical, _settings.criticalScaleMultiplier, place, _giveBack);
    }

    /// <summary>
    /// The first match wins: a poison tick comes before any status, then corrosion, electrified and
    /// slow. A hit that both slows and corrodes therefore gets the corrosion colour.
    /// </summary>
    private Color ChooseColor(in DamageTooltipRequest request)
    {
        if (Has(request.DamageType, "PoisonTick")) return _settings.poisonTickDamageColor;
        if (request.AppliedCorrosion) return _settings.corrosionDamageColor;
        if (request.AppliedElectrified) return _settings.electrifiedDamageColor;
        return request.AppliedSlow ? _settings.slowDamageColor : _settings.normalDamageColor;
    }

    private void GiveBack(DamageTooltipView view)
    {
        _activeViews.Remove(view);
        // Without this a later perk could be written into a view that already lies in the pool or
        // shows another hit.
        if (_lastShownView == view) _lastShownView = null;
        Release(view);
    }

    private void Release(DamageTooltipView view)
    {
        if (view.IsAlive()) _visualPool.Release(view.Object);
    }
}
