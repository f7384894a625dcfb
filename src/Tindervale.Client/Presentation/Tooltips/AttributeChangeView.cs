/*
 * Shows one label and reports when it has ended. Show fills in text and icon, lays them out,
 * stores the path and starts a linear tween; this calls ShowMoment with a share from 0 to 1 and
 * then Complete, which passes the view to the callback. As the tween reads path and callback from
 * fields, it can be restarted for the next label.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.Core.Pooling;
using Tindervale.Engine.Motion;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Visuals;

namespace Tindervale.Client.Presentation.Tooltips;

/// <summary>Whether a bonus came or went.</summary>
public enum AttributeChangeDirection
{
    Applied = 0,
    Removed = 1,
}

/// <summary>A weapon's new bonus: a short text with a picture, rising and fading.</summary>
public sealed class AttributeChangeView : SceneComponentBase, IPooledView
{
    public TextLabel valueText = null!;
    internal SizeImageAdapter _icon = null!;
    internal CanvasGroup _canvasGroup = null!;
    internal Dictionary<AttributeChangeViewType, SpriteResizerData> _spritesByAttributeType = [];
    private readonly float _fadeDuration = 0.15f;

    // PERF: one tween for all labels that the view will ever show.
    private Tween? _animation;
    private Action<AttributeChangeView>? _completed;
    private Vector3 _start;
    private Vector3 _riseOffset;
    /// <summary>
    /// The duration that the present tween was built with.
    /// </summary>
    private float _riseDuration;

    /// <summary>What the picture shows.</summary>
    public enum AttributeChangeViewType
    {
        None = 0,
        Damage = 1,
        BattleSoft = 2,
        Crit = 3,
        AttackSpeed = 4,
        Poison = 5,
        Corrosion = 6,
    }

    public void Show(
        string? value, AttributeChangeViewType attributeType, AttributeChangeDirection direction, Vector3 worldPosition,
        Vector3 riseOffset, float riseDuration, Action<AttributeChangeView>? completed)
    {
        // Stopped before the fields change, or the previous run could act on the new label's
        // values.
        _animation?.Kill();
        valueText.Text = value;
        _icon.SetSprite(_spritesByAttributeType.GetValueOrDefault(attributeType));
        Object.SetActive(true);

        // Laid out now, or text and icon would be misplaced in the first frame.
        valueText.RebuildNow();
        if (Transform is RectTransform area) Layout.RebuildNow(area);
        (_start, _riseOffset, _completed) = (worldPosition, riseOffset, completed);
        riseDuration = MathF.Max(riseDuration, 0f);
        // A tween's duration is set when it is made, so another duration needs a new tween.
        if (riseDuration != _riseDuration) _animation = null;
        _riseDuration = riseDuration;
        // Sets place and opacity at once, so that nothing of the previous label is seen before the
        // tween's first step.
        ShowMoment(0f);
        if (_animation is not null) _animation.Restart();
        else _animation = Tween.Value(0f, 1f, riseDuration, ShowMoment).Ease(Ease.Linear).Target(this).Link(this).OnComplete(Complete);
    }

    public void OnTakenFromPool() => _animation?.Kill();

    /// <summary>
    /// A label can be released halfway, as by the presenter's Clear; its tween must not go on
    /// moving a view that lies in the pool.
    /// </summary>
    public void OnReturnedToPool() => _animation?.Kill();

    protected override void OnDestroy() => _animation?.Kill();

    private void ShowMoment(float share)
    {
        Transform.Position = _start + _riseOffset * Ease.OutCirc.At(share);
        // The fade is no longer than the rise. With a duration of 0 it is 0 too, and the label
        // stays opaque instead of dividing by zero.
        var fade = Math.Clamp(_fadeDuration, 0f, _riseDuration);
        // Fades only over the last stretch: in a rise of 1 second with a fade of 0.15, share 0.925
        // leaves 0.075 seconds, half the fade, and gives an alpha of 0.25.
        _canvasGroup.Alpha = fade > 0f ? 1f - Ease.OutQuad.At(1f - (1f - share) * _riseDuration / fade) : 1f;
    }

    private void Complete() => _completed?.Invoke(this);
}
