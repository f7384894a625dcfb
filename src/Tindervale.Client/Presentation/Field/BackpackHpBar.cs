/*
 * Slides the bar between a shown and a hidden place in the world and switches the ad buttons at
 * its sides. ApplyPresentationSettings has to come before SetShownWorldPosition, which derives the
 * hidden place from the stored offset. SetVisibleAnimated then runs one move tween at a time, with
 * _isVisible and _moveTargetPosition recording the state it is heading for. OnWake captures the
 * measures that the value animations use, and OnDestroy detaches the button handlers and kills the
 * tweens.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Ads;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Presentation.Field;

/// <summary>
/// The HP of the player's base, over the rim of the backpack. It slides in when the base is hurt or the battle wants it
/// seen. All its movements follow the real time.
/// </summary>
public sealed partial class BackpackHpBar : SceneComponentBase
{
    /// <summary>
    /// A squared distance: two places count as the same when they are less than 0.001 units apart.
    /// </summary>
    private const float PositionSqrTolerance = 1e-6f;
    /// <summary>
    /// The lower bound for a slide's duration; a configured 0.2 still runs as 0.5.
    /// </summary>
    private const float ShortestMove = 0.5f;

    internal TextLabel _lastHpText = null!;
    internal ImageProgressBar _imageProgressBar = null!;
    internal Image _fillImage = null!;

    /// <summary>The strip that shows a loss or a gain, authored as wide as the whole bar.</summary>
    internal RectTransform _hpDeltaRect = null!;

    /// <summary>The part of the bar that bounces when the value changes.</summary>
    internal Transform _root = null!;

    internal AdsButton? _leftAdsButton;
    internal AdsButton? _rightAdsButton;
    private readonly float _hpDeltaAnimationDelay = 0.15f;
    private readonly float _hpDeltaAnimationDuration = 0.65f;
    private readonly Ease _hpDeltaEase = Ease.OutCubic;
    private readonly float _bounceDuration = 0.35f;
    private readonly float _bounceStrength = 0.12f;
    private readonly int _bounceVibrato = 5;
    private readonly float _bounceElasticity = 0.5f;

    private IReadOnlyDictionary<float, Color> _hpBarColors = new Dictionary<float, Color>();
    private Vector3 _hiddenWorldOffset;
    private float _battleStartYOffset;
    private float _moveAnimationDelay;
    private float _moveAnimationDuration = ShortestMove;
    private Ease _moveEase = Ease.InOutSine;

    private Vector3 _shownWorldPosition;
    private Vector3 _hiddenWorldPosition;
    /// <summary>
    /// Target of the slide started last. It is cleared when the slide completes or is stopped, or
    /// when the bar is placed directly; SetVisibleAnimated then compares the transform's own
    /// position instead.
    /// </summary>
    private Vector3? _moveTargetPosition;
    private bool _isVisible;
    private Tween? _moveTween;
    /// <summary>
    /// The buttons are subscribed to fixed methods that call these fields, so the handlers can
    /// still be removed after the caller's delegates have been replaced.
    /// </summary>
    private Action? _onAdsRewardedSuccess;
    private Action? _onAdsClicked;

    public void ApplyPresentationSettings(
        IReadOnlyDictionary<float, Color> hpBarColors, Vector3 hiddenWorldOffset, float battleStartYOffset, float moveAnimationDelay,
        float moveAnimationDuration, Ease moveEase)
    {
        (_hpBarColors, _hiddenWorldOffset, _battleStartYOffset) = (hpBarColors, hiddenWorldOffset, battleStartYOffset);
        (_moveAnimationDelay, _moveAnimationDuration, _moveEase) = (moveAnimationDelay, moveAnimationDuration, moveEase);
    }

    public void SetShownWorldPosition(Vector3 position)
    {
        _shownWorldPosition = position;
        // Uses the offset as it is now; settings applied later do not move the hidden place until
        // this method runs again.
        _hiddenWorldPosition = position + _hiddenWorldOffset;
        _moveTargetPosition = null;
        Transform.Position = _isVisible ? _shownWorldPosition : _hiddenWorldPosition;
        Object.SetActive(true);
    }

    /// <summary>
    /// Puts the bar at its hidden place without a slide. The object stays active, which is why
    /// SetVisibleAnimated switches it off separately.
    /// </summary>
    public void HideImmediate()
    {
        StopMove();
        _isVisible = false;
        Transform.Position = _hiddenWorldPosition;
    }

    /// <summary>Slides the bar in or out. With the base at full HP it is hidden at once.</summary>
    public void SetVisibleAnimated(bool isVisible, bool useBattleStartYOffset)
    {
        // _normalizedHp starts at 1, so a bar that has not been given a value yet also takes this
        // branch.
        if (!isVisible && Numbers.Approximately(_normalizedHp, 1f))
        {
            HideImmediate();
            Object.SetActive(false);
            return;
        }

        var target = isVisible ? _shownWorldPosition : _hiddenWorldPosition;
        // The target is a copy, so the offset does not add up in _shownWorldPosition over repeated
        // calls.
        if (isVisible && useBattleStartYOffset) target.Y += _battleStartYOffset;
        // The presenter asks again at every refresh, and a repeated request must not restart the
        // slide and its delay. The target is compared as well as the flag, so a bar already shown
        // still moves when the battle offset begins or ends.
        if (isVisible == _isVisible && IsSamePlace(_moveTargetPosition ?? Transform.Position, target)) return;
        Object.SetActive(true);
        _isVisible = isVisible;
        // The old slide has to go first, or two tweens would pull the transform to different
        // places.
        _moveTween?.Kill();
        _moveTargetPosition = target;
        _moveTween = Tween.Move(Transform, target, MathF.Max(_moveAnimationDuration, ShortestMove))
            .Delay(_moveAnimationDelay).Ease(_moveEase).Unscaled().Link(this).OnComplete(() => _moveTargetPosition = null);
    }

    /// <summary>Lets the player restore the base for an ad.</summary>
    public void ConfigureAdsButton(string? placement, Action? onRewardedSuccess, Action? onClicked = null)
    {
        _onAdsClicked = onClicked;
        _onAdsRewardedSuccess = onRewardedSuccess;
        foreach (var button in (ReadOnlySpan<AdsButton?>)[_leftAdsButton, _rightAdsButton])
        {
            if (!button.IsAlive()) continue;
            // Removing before adding keeps one subscription to a button however often this runs,
            // and a null callback leaves the handler detached.
            button.RewardedSuccess -= HandleAdsRewardedSuccess;
            if (onRewardedSuccess is not null) button.RewardedSuccess += HandleAdsRewardedSuccess;
            button.RewardedRequested -= HandleAdsClicked;
            if (onClicked is not null) button.RewardedRequested += HandleAdsClicked;
            button.Initialize(placement);
            // Configuring hides the buttons again; the caller has to follow with SetAdsButtonState
            // to offer one.
            button.Object.SetActive(false);
        }
    }

    /// <summary>Offers the ad on the side where there is room.</summary>
    public void SetAdsButtonState(bool isVisible, bool isTicketMode)
    {
        // Null matches no live button, so a hidden offer switches both off.
        var chosen = isVisible ? ChooseAdsButton() : null;
        foreach (var button in (ReadOnlySpan<AdsButton?>)[_leftAdsButton, _rightAdsButton])
        {
            if (!button.IsAlive()) continue;
            button.SetTicketMode(isTicketMode);
            button.Object.SetActive(button == chosen);
        }
    }

    protected override void OnWake()
    {
        base.OnWake();
        // Must be read before SetDeltaWidth below shrinks the strip; afterwards it would be 0 and
        // later changes would show no strip.
        _hpBarFullWidth = _hpDeltaRect.Size.X;
        _rootInitialScale = _root.LocalScale;
        SetDeltaWidth(0f);
    }

    protected override void OnDestroy()
    {
        // Null callbacks detach this object's handlers from the buttons that are still alive.
        ConfigureAdsButton(null, null);
        StopMove();
        _hpDeltaTween?.Kill();
        _bounceTween?.Kill();
    }

    private static bool IsSamePlace(Vector3 a, Vector3 b) => (a - b).LengthSquared() < PositionSqrTolerance;

    private AdsButton? ChooseAdsButton()
    {
        if (!_leftAdsButton.IsAlive()) return _rightAdsButton;
        if (!_rightAdsButton.IsAlive()) return _leftAdsButton;
        // The button goes to the side with more screen: at X 300 of a 1080 wide screen the right
        // one is taken. Without a main camera the choice falls on the left one.
        var isOnLeftHalf = Camera.Main is { } camera && camera.ToScreen(Transform.Position).X < Screen.Width * 0.5f;
        return isOnLeftHalf ? _rightAdsButton : _leftAdsButton;
    }

    private void HandleAdsClicked() => _onAdsClicked?.Invoke();

    private void HandleAdsRewardedSuccess() => _onAdsRewardedSuccess?.Invoke();

    private void StopMove()
    {
        _moveTween?.Kill();
        _moveTargetPosition = null;
    }
}
