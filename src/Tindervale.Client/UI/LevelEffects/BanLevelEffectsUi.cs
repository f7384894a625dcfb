/*
 * Binds a level's effects to prepared icons and runs the single bubble that explains the one
 * clicked. Render stores the list and gives each icon its index; a click sends that index back,
 * and ShowBubbleAsync fills, places, opens and finally closes the bubble. Showing and hiding
 * overlap freely, so each step that starts a motion first ends the one before through
 * BeginBubbleLife, and an interrupted method returns without touching the bubble again.
 * _isHorizontal decides which of the two bubbles is in use.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Localization;

namespace Tindervale.Client.UI.LevelEffects;

/// <summary>Shows a level's special effects as icons. A click on one explains it in a bubble that closes after a while.</summary>
public sealed partial class BanLevelEffectsUi : SceneComponentBase
{
    private const float BubbleVisibleDurationSeconds = 3f;
    private const int NoIndex = -1;

    private readonly Dictionary<LevelEffectType, BanLevelEffectItemUi> _itemUisByType = [];

    /// <summary>The bubble above the icons. It stays in its place; only its pointer goes to the icon.</summary>
    private SceneObject _verticalBubbleContainer = null!;
    private TextLabel _descriptionText = null!;
    private Button _bubbleButton = null!;
    private RectTransform _arrowRectTransform = null!;
    private readonly Dictionary<LevelEffectType, SceneObject> _bubblePreviewByType = [];

    /// <summary>The bubble beside an icon.</summary>
    private SceneObject _horizontalBubbleContainer = null!;
    private TextLabel _horizontalDescriptionText = null!;
    private Button _horizontalBubbleButton = null!;
    private readonly Dictionary<LevelEffectType, SceneObject> _horizontalBubblePreviewByType = [];

    /// <summary>From the middle of the icon, in units of the canvas.</summary>
    private float _horizontalBubbleOffsetX;

    private readonly float _openDurationSeconds = 0.15f;
    private readonly float _closeDurationSeconds = 0.1f;
    private readonly Ease _openEase = Ease.OutBack;
    private readonly Ease _closeEase = Ease.InCubic;

    /// <summary>
    /// Icons carry indexes into this list, so entries without an icon stay in it to keep the
    /// numbers right.
    /// </summary>
    private readonly List<LevelEffectPresentationData> _effects = [];
    private bool _isHorizontal;
    /// <summary>
    /// The entry being explained. It keeps its value while the bubble is closing and becomes
    /// NoIndex only in HideBubbleNow.
    /// </summary>
    private int _activeIndex = NoIndex;
    private Tween? _bubbleMotion;
    private readonly Routine _bubbleLife = new();

    private SceneObject ActiveBubble => _isHorizontal ? _horizontalBubbleContainer : _verticalBubbleContainer;

    /// <summary>Shows a level's effects, to be explained in a bubble above them.</summary>
    public void Render(IReadOnlyList<LevelEffectPresentationData>? effects) => Render(effects, isHorizontal: false);

    /// <summary>Shows a level's effects, to be explained in a bubble beside them.</summary>
    public void RenderHorizontal(IReadOnlyList<LevelEffectPresentationData>? effects) => Render(effects, isHorizontal: true);

    protected override void OnWake()
    {
        base.OnWake();
        HideBubbleNow();
        _bubbleButton.Clicked += HandleBubbleClicked;
        _horizontalBubbleButton.Clicked += HandleBubbleClicked;
        foreach (var item in _itemUisByType.Values) item.Clicked += HandleItemClicked;
    }

    protected override void ValidateDependencies()
    {
        RequireNotNull(_itemUisByType, nameof(_itemUisByType));
        RequireNotNull(_bubblePreviewByType, nameof(_bubblePreviewByType));
        RequireNotNull(_horizontalBubblePreviewByType, nameof(_horizontalBubblePreviewByType));
    }

    protected override void OnDestroy() => EndBubbleLife();

    private void Render(IReadOnlyList<LevelEffectPresentationData>? effects, bool isHorizontal)
    {
        // Ends any running bubble before the list and the orientation change, so that no old
        // explanation stays open over new icons.
        HideBubbleNow();
        _isHorizontal = isHorizontal;
        _effects.Clear();
        if (effects is not null) _effects.AddRange(effects);
        foreach (var item in _itemUisByType.Values) item.Hide();
        for (var i = 0; i < _effects.Count; i++)
        {
            // Effects without an icon are skipped. If a type occurs twice, the one icon is bound
            // again and the later index counts.
            if (_itemUisByType.TryGetValue(_effects[i].EffectType, out var item)) item.Bind(i);
        }
    }

    private void HandleItemClicked(int index)
    {
        if (index < 0 || index >= _effects.Count) return;
        // A second click on the same icon closes the bubble. A click on another icon moves it
        // there directly, without waiting for the first to close.
        if (_activeIndex == index) HideBubbleAsync().Forget(this);
        else ShowBubbleAsync(index).Forget(this);
    }

    private void HandleBubbleClicked() => HideBubbleAsync().Forget(this);

    private async Task ShowBubbleAsync(int index)
    {
        // This has to come first: it stops an earlier show or hide, which would otherwise go on to
        // close the bubble opened here.
        var life = BeginBubbleLife();
        _activeIndex = index;
        var effect = _effects[index];
        (_isHorizontal ? _horizontalDescriptionText : _descriptionText).Text = GameLocalization.GetText(effect.DescriptionTerm);
        HidePreviews();
        // The bubble must be active and at full size while the layout is computed and the pointer
        // placed. At scale zero, a world position could not be converted into the space of the
        // bubble's children.
        ActiveBubble.Transform.LocalScale = Vector2.One;
        ActiveBubble.SetActive(true);
        Layout.UpdateCanvases();
        // The direct lookup relies on the index coming from an icon that Render bound for this
        // very type.
        PointTo((RectTransform)_itemUisByType[effect.EffectType].Transform);
        if ((_isHorizontal ? _horizontalBubblePreviewByType : _bubblePreviewByType).TryGetValue(effect.EffectType, out var preview))
            preview.SetActive(true);

        // Back to nothing once everything is in place, so that the opening motion starts from
        // zero.
        ActiveBubble.Transform.LocalScale = Vector2.Zero;
        // True means that another call has taken over the bubble, so this one must stop here. The
        // same holds for the delay below.
        if (await ScaleBubbleAsync(1f, _openDurationSeconds, _openEase, life)) return;
        if (await Frames.Delay(BubbleVisibleDurationSeconds, life).Quietly()) return;
        await HideBubbleAsync();
    }

    private async Task HideBubbleAsync()
    {
        if (_activeIndex == NoIndex) return;
        // The new life begins while the arguments are evaluated, so the old motion is ended before
        // the closing one is created. If something interrupts the closing, the bubble belongs to
        // the newer call and must not be hidden here.
        if (!await ScaleBubbleAsync(0f, _closeDurationSeconds, _closeEase, BeginBubbleLife())) HideBubbleNow();
    }

    private void HideBubbleNow()
    {
        // Comes first so that no motion or waiting method goes on with a bubble that is being
        // reset.
        EndBubbleLife();
        _activeIndex = NoIndex;
        _verticalBubbleContainer.SetActive(false);
        _horizontalBubbleContainer.SetActive(false);
        HidePreviews();
        ActiveBubble.Transform.LocalScale = Vector2.Zero;
    }

    private void HidePreviews()
    {
        foreach (var preview in _bubblePreviewByType.Values) preview.SetActive(false);
        foreach (var preview in _horizontalBubblePreviewByType.Values) preview.SetActive(false);
    }

    private void PointTo(RectTransform item)
    {
        var place = item.ToWorld(item.Rect.Center);
        if (_isHorizontal)
        {
            var bubble = ActiveBubble.Transform;
            // The whole bubble moves to the icon's height and is shifted sideways. An icon centre
            // at x = 200 with an offset of 104 puts the bubble's pivot at 304.
            bubble.LocalPosition = new Vector3(bubble.Parent!.ToLocal(place) + new Vector2(_horizontalBubbleOffsetX, 0f), 0f);
            return;
        }

        // Only the pointer moves, and only along x; its height at the bubble's edge is kept.
        var x = _arrowRectTransform.Parent!.ToLocal(place).X;
        _arrowRectTransform.LocalPosition = _arrowRectTransform.LocalPosition with { X = x };
    }

    /// <summary>
    /// Runs in real time: a tap must also close the bubble while the game stands still. True if something else has happened
    /// to the bubble meanwhile.
    /// </summary>
    private async Task<bool> ScaleBubbleAsync(float scale, float seconds, Ease ease, CancellationToken life)
    {
        // The local variable keeps this call waiting for its own motion, even after a later call
        // has replaced the field.
        var motion = _bubbleMotion = Tween.Scale(ActiveBubble.Transform, scale, seconds).Ease(ease).Unscaled().Link(this);
        return await Frames.Until(() => !motion.IsActive, life).Quietly();
    }

    /// <summary>Cancels the bubble's running animation and returns a token for the next one.</summary>
    private CancellationToken BeginBubbleLife()
    {
        EndBubbleLife();
        // Tied to the component's destruction, so that waits do not outlive the panel.
        return _bubbleLife.Begin(DestroyToken);
    }

    private void EndBubbleLife()
    {
        // Both are needed: Kill stops the scaling, while the cancelled token tells the waiting
        // methods that they were interrupted rather than finished.
        _bubbleMotion?.Kill();
        _bubbleLife.Cancel();
    }
}
