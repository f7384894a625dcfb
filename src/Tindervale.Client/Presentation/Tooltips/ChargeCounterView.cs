/*
 * Fills a pooled badge with number, colour and place, and switches between number and flame; the
 * setters can also be called alone to update a badge already shown.
 */
using System.Globalization;
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.Core.Pooling;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Presentation.Tooltips;

/// <summary>A small badge with a number of charges; a full one shows a flame instead.</summary>
public sealed class ChargeCounterView : SceneComponentBase, IPooledView
{
    /// <summary>
    /// Looked up once, so that a bounce needs no search by name.
    /// </summary>
    private static readonly int s_bounce = Animator.Id("Bounce");

    public TextLabel valueText = null!;
    public Image fillImage = null!;
    public Animator animator = null!;
    public SceneObject maxChargeFireVfx = null!;

    public void Show(int value, Color fillColor, Vector3 worldPosition, bool isAtMaximum)
    {
        SetValue(value);
        fillImage.Color = fillColor;
        SetMaxChargeState(isAtMaximum);
        Transform.Position = worldPosition;
    }

    public void SetValue(int value) => valueText.Text = value.ToString(CultureInfo.InvariantCulture);

    public void SetMaxChargeState(bool isAtMaximum)
    {
        // Just one of number and flame is active. The hidden text can still be set, and appears
        // when the maximum is left.
        valueText.Object.SetActive(!isAtMaximum);
        maxChargeFireVfx.SetActive(isAtMaximum);
    }

    public void PlayBounce() => animator.SetTrigger(s_bounce);

    /// <summary>
    /// Resets a flame left from the badge's last use.
    /// </summary>
    public void OnTakenFromPool() => SetMaxChargeState(false);

    public void OnReturnedToPool() => SetMaxChargeState(false);
}
