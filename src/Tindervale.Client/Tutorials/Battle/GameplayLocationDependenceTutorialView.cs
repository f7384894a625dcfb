/*
 * Presents the explanation with two holes, one over the weapon and one over its field effect, plus
 * a text and an arrow. ShowDescriptionAsync places the holes and waits for the presentation,
 * EnableDescriptionTap then lets a tap raise DescriptionTapped, and the listener has to hide the
 * view, as a tap alone does not. Two flags keep track of this: taps count only while the
 * description is visible and has been opened for them. The presentation config must be set before
 * the first show.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Tutorials;

namespace Tindervale.Client.Tutorials.Battle;

/// <summary>Highlights a weapon and its effect on the road, to show that its place in the backpack decides where that lands.</summary>
public sealed class GameplayLocationDependenceTutorialView : SceneComponentBase
{
    /// <summary>The cells to fill, counted row by row from below.</summary>
    public int[] highlightedCellIndices = [15, 16, 17];

    /// <summary>Real seconds before a tap dismisses the explanation, so that it is not skipped unread.</summary>
    public float descriptionTapDelaySeconds = 2f;

    public MetaTutorialPresentationRoot presentationRoot = null!;
    public bool showNoThanksButton;
    public RectTransform pawnHoleAnchor = null!;
    public RectTransform enemyFieldEffectHoleAnchor = null!;
    public MetaTutorialHoleData pawnHole = new() { holeSprite = SpriteStore.Find("ui/hole") };
    public MetaTutorialHoleData enemyFieldEffectHole = new() { holeSprite = SpriteStore.Find("ui/hole") };
    public MetaTutorialStepAnimationData animation = new();
    public MetaTutorialArrowDirection arrowDirection = MetaTutorialArrowDirection.Bottom;

    /// <summary>The arrow's offset from the field effect, in screen units.</summary>
    public Vector2 arrowOffset;

    public Vector2 arrowScale = Vector2.One;

    /// <summary>
    /// Refilled at each show and handed to the presentation as the list itself, so don't change it
    /// while a description is visible.
    /// </summary>
    private readonly List<MetaTutorialResolvedHole> _holes = new(2);

    private GameplayTutorialPresentationConfigSO? _presentationConfig;
    private bool _isDescriptionVisible;
    private bool _isAcceptingTaps;

    public event Action? DescriptionTapped;

    public IReadOnlyList<int> HighlightedCellIndices => highlightedCellIndices;

    /// <summary>
    /// A negative setting counts as no delay.
    /// </summary>
    public float DescriptionTapDelaySeconds => MathF.Max(0f, descriptionTapDelaySeconds);

    public void SetPresentationConfig(GameplayTutorialPresentationConfigSO? config) => _presentationConfig = config;

    /// <summary>The cell in the middle, at which the finger aims.</summary>
    public int GetFingerTargetCellIndex()
    {
        RequireNotEmpty(highlightedCellIndices, nameof(highlightedCellIndices));
        // Three cells give (3 - 1) / 2 = 1, which holds 16 by default. With an even number the
        // lower of the two middle positions is taken: four cells also give 1.
        return highlightedCellIndices[(highlightedCellIndices.Length - 1) / 2];
    }

    /// <summary>Completes when the explanation is visible. Taps count only after <see cref="EnableDescriptionTap"/>.</summary>
    public async Task ShowDescriptionAsync(
        Vector3 pawnWorldPosition, Vector3 enemyFieldEffectWorldPosition, Camera? worldCamera, CancellationToken cancellationToken)
    {
        RequireNotNull(_presentationConfig, nameof(_presentationConfig));
        HideDescriptionImmediate();
        Place(pawnHoleAnchor, pawnWorldPosition);
        Place(enemyFieldEffectHoleAnchor, enemyFieldEffectWorldPosition);
        _holes.Clear();
        _holes.Add(new MetaTutorialResolvedHole(pawnHole, pawnHoleAnchor, pawnHoleAnchor));
        _holes.Add(new MetaTutorialResolvedHole(enemyFieldEffectHole, enemyFieldEffectHoleAnchor, enemyFieldEffectHoleAnchor));
        (_isDescriptionVisible, _isAcceptingTaps) = (true, false);

        // Holes are placed from world positions, but the arrow needs screen units and so a camera.
        // With none at all the effect counts as (0, 0), and the arrow stands at arrowOffset.
        var camera = worldCamera.IsAlive() ? worldCamera : Camera.Main;
        var effect = camera?.ToScreen(enemyFieldEffectWorldPosition) ?? default;
        var text = _presentationConfig.LocationDependence;
        await presentationRoot.ShowResolvedStepAsync(new MetaTutorialResolvedPresentation
        {
            Holes = _holes,
            CompletionMode = MetaTutorialStepCompletionMode.AutoAdvance,
            Animation = animation,
            TextLocalizationKey = text.LocalizationKey,
            TextLocalizationGroup = text.LocalizationGroup,
            TextScreenPosition = 0.5f * Screen.Size + text.TextOffsetFromScreenCenter,
            ArrowScreenPosition = new Vector2(effect.X, effect.Y) + arrowOffset,
            ArrowDirection = arrowDirection,
            ArrowScale = MetaTutorialDecorData.ToScale(arrowScale),
            ShowNoThanksButton = showNoThanksButton,
        }, cancellationToken);
    }

    /// <summary>
    /// Copies the visibility, so a call that comes after the description was hidden leaves taps
    /// off.
    /// </summary>
    public void EnableDescriptionTap() => _isAcceptingTaps = _isDescriptionVisible;

    public async Task HideDescriptionAsync(CancellationToken cancellationToken)
    {
        if (!_isDescriptionVisible)
        {
            HideDescriptionImmediate();
            return;
        }

        // Taps stop before the animation, while the description counts as visible until it ends.
        // If the wait throws, that flag stays set until HideDescriptionImmediate clears it.
        _isAcceptingTaps = false;
        await presentationRoot.HideStepAsync(cancellationToken);
        _isDescriptionVisible = false;
    }

    public void HideDescriptionImmediate()
    {
        _isDescriptionVisible = _isAcceptingTaps = false;
        // The root may already be gone during teardown, and the flags have to be reset all the
        // same.
        if (presentationRoot.IsAlive()) presentationRoot.Hide();
    }

    protected override void OnWake()
    {
        base.OnWake();
        // The root has to be assigned before the component wakes.
        presentationRoot.PointerDown += HandlePointerDown;
        HideDescriptionImmediate();
    }

    protected override void ValidateDependencies()
    {
        RequireNotEmpty(highlightedCellIndices, nameof(highlightedCellIndices));
        RequireNotNull(pawnHole, nameof(pawnHole));
        RequireNotNull(enemyFieldEffectHole, nameof(enemyFieldEffectHole));
        RequireNotNull(animation, nameof(animation));
    }

    /// <summary>HUD and battle share one space, so that the place in the world is the place on the screen.</summary>
    private static void Place(RectTransform anchor, Vector3 worldPosition)
    {
        if (anchor.Parent is not RectTransform parent) return;
        var place = parent.ToLocal(new Vector2(worldPosition.X, worldPosition.Y));
        // The anchored position counts from the parent's centre, so that is taken off: local (300,
        // 250) in a parent centred at (100, 50) becomes (200, 200).
        anchor.AnchoredPosition = place - parent.Rect.Center;
    }

    private void HandlePointerDown()
    {
        if (_isDescriptionVisible && _isAcceptingTaps) DescriptionTapped?.Invoke();
    }
}
