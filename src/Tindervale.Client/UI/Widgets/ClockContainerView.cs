/*
 * Passes countdown text to the label that OfferBlocks.Clock assigns; callers supply it already
 * formatted.
 */
using Tindervale.Client.Core;
using Tindervale.Engine.UI;

namespace Tindervale.Client.UI.Widgets;

/// <summary>Shows a countdown.</summary>
public sealed class ClockContainerView : SceneComponentBase
{
    internal TextLabel _timeText = null!;

    public void SetTimeText(string? text) => _timeText.Text = text;
}
