/*
 * Turns current and maximum HP into a share from 0 to 1 and shows it as fill, text and colour.
 * SetValue is the way in: it either starts PlayDelta, whose tween calls ShowDelta as it runs, or
 * sets the fill directly and collapses the change strip. The tween reads its two ends from
 * _deltaFrom and _deltaTo, so a running one is killed before they are replaced. OnWake must have
 * captured the strip's full width and the root's scale before a change is animated.
 */
using System.Globalization;
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Presentation.Field;

// How the bar shows its value and each change of it.
public sealed partial class BackpackHpBar
{
    private float _normalizedHp = 1f;
    /// <summary>
    /// False until the first SetValue, so the first value appears without animation whatever
    /// _normalizedHp started as.
    /// </summary>
    private bool _hasHpValue;
    private float _hpBarFullWidth;
    private Vector2 _rootInitialScale = Vector2.One;
    private float _deltaFrom;
    private float _deltaTo;
    private Tween? _hpDeltaTween;
    private Tween? _bounceTween;

    public void SetValue(float currentHp, float maxHp, bool useHpDeltaAnimation, bool useBounceAnimation)
    {
        // A maximum below 1 counts as 1, which keeps the division below away from zero: 0 of 0 is
        // shown as "0/1".
        maxHp = MathF.Max(maxHp, 1f);
        currentHp = Math.Clamp(currentHp, 0f, maxHp);
        var previous = _normalizedHp;
        _normalizedHp = Numbers.Clamp01(currentHp / maxHp);
        var hasChanged = _hasHpValue && !Numbers.Approximately(_normalizedHp, previous);
        _hasHpValue = true;
        if (hasChanged && useHpDeltaAnimation) PlayDelta(previous, _normalizedHp);
        else
        {
            _hpDeltaTween?.Kill();
            SetDeltaWidth(0f);
            _imageProgressBar.SetProgress(_normalizedHp);
        }

        if (hasChanged && useBounceAnimation) PlayBounce();
        _lastHpText.Text = string.Create(
            CultureInfo.InvariantCulture, $"{Numbers.RoundToInt(currentHp)}/{MathF.Round(maxHp, MidpointRounding.ToEven):0}");
        if (TryFindColor(_normalizedHp, out var color)) _fillImage.Color = color;
    }

    private bool TryFindColor(float share, out Color color)
    {
        color = default;
        var highest = float.NegativeInfinity;
        foreach (var (threshold, found) in _hpBarColors)
        {
            // The thresholds need not be sorted, as the highest one not above the share wins. With
            // 0, 0.3 and 0.6 a share of 0.45 takes the colour of 0.3.
            if (threshold <= share && threshold > highest) (highest, color) = (threshold, found);
        }

        return highest > float.NegativeInfinity;
    }

    /// <summary>Animates a change: on a loss the fill drops at once and a strip shrinks after it; on a gain the fill grows.</summary>
    private void PlayDelta(float from, float to)
    {
        _hpDeltaTween?.Kill();
        (_deltaFrom, _deltaTo) = (from, to);
        _hpDeltaRect.Pivot = _hpDeltaRect.Pivot with { X = 0f };
        // On a loss from 0.8 to 0.5 the fill jumps to 0.5; on a gain it starts at the old share
        // and ShowDelta raises it.
        _imageProgressBar.SetProgress(MathF.Min(from, to));
        // Drawn once by hand, because the tween first waits out its delay.
        ShowDelta(0f);
        _hpDeltaTween = Tween.Value(0f, 1f, _hpDeltaAnimationDuration, ShowDelta)
            .Delay(_hpDeltaAnimationDelay).Ease(_hpDeltaEase).Unscaled().Link(this);
    }

    private void ShowDelta(float progress)
    {
        if (_deltaFrom < _deltaTo) _imageProgressBar.SetProgress(Numbers.Lerp(_deltaFrom, _deltaTo, progress));
        Span<Vector3> corners = stackalloc Vector3[4];
        _fillImage.Area.WorldCorners(corners);
        // Read after the fill was set, so the strip begins where the fill now ends.
        var end = _hpDeltaRect.Parent!.ToLocal(corners[2]);
        _hpDeltaRect.LocalPosition = _hpDeltaRect.LocalPosition with { X = end.X };
        // At a full width of 414 a change of 0.3 starts 124.2 wide and is 62.1 wide at half
        // progress.
        SetDeltaWidth(_hpBarFullWidth * MathF.Abs(_deltaTo - _deltaFrom) * (1f - progress));
    }

    private void SetDeltaWidth(float width) => _hpDeltaRect.SetSize(Axis.Horizontal, width);

    private void PlayBounce()
    {
        _bounceTween?.Kill();
        // A killed punch can leave the scale in mid-swing; without the reset, quick hits would add
        // up to a lasting distortion.
        _root.LocalScale = _rootInitialScale;
        _bounceTween = Tween.Punch(
                _root, MathF.Max(_bounceStrength, 0f), _bounceDuration, Math.Max(_bounceVibrato, 1), Numbers.Clamp01(_bounceElasticity))
            .Unscaled().Link(this);
    }
}
