using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Core;

public enum ProgressAxis
{
    X = 0,
    Y = 1,
}

/// <summary>Makes a rectangle as long as a share of its full size.</summary>
public sealed class ImageProgressBar : Component
{
    /// <summary>The rectangle to resize; the component's own if null.</summary>
    internal RectTransform? _targetRectTransform;

    private readonly ProgressAxis _axis = ProgressAxis.X;

    /// <summary>The size at full progress.</summary>
    internal float _fullSize;

    private float _progress = 1f;

    public void SetProgress(float progress)
    {
        _progress = Numbers.Clamp01(progress);
        UpdateValue(_progress);
    }

    /// <summary>Shows a value without keeping it.</summary>
    public void UpdateValue(float progress)
    {
        _targetRectTransform ??= (RectTransform)Transform;
        _targetRectTransform.SetSize(_axis == ProgressAxis.X ? Axis.Horizontal : Axis.Vertical, Numbers.Clamp01(progress) * _fullSize);
    }

    protected override void OnWake() => UpdateValue(_progress);
}
