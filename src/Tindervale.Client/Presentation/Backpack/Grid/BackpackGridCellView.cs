/*
 * Draws one backpack cell as a tinted sprite and can make it pulse in size and opacity. Starting a
 * pulse saves the resting scale and colour, and stopping it writes them back. Placing,
 * recolouring, hiding or disabling the cell therefore ends the pulse first, so that the saved
 * values can't overwrite newer ones.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Gameplay.Core;

namespace Tindervale.Client.Presentation.Backpack.Grid;

/// <summary>The picture of one cell: an empty pocket, or one that lights up below a weapon or for a tutorial.</summary>
public class BackpackGridCellView : SceneComponentBase
{
    private const float ShortestPulse = 0.1f;

    public SpriteRenderer spriteRenderer = null!;

    /// <summary>Seconds from the pulse's lowest point to its highest.</summary>
    public float tutorialPulseHalfDuration = 0.65f;

    public float tutorialPulseMinScale = 0.9f;
    public float tutorialPulseMinAlpha = 0.55f;

    private Tween? _tutorialPulse;
    private Vector2 _tutorialBaseScale;
    private Color _tutorialBaseColor;

    public GridCoord Coord { get; private set; }

    public void Initialize(
        GridCoord coord, Vector3 worldPosition, float cellSize, Color color, string sortingLayerName, int sortingOrder)
    {
        StopTutorialPulse();
        Coord = coord;
        Object.Name = FormattableString.Invariant($"Cell_{coord.x}_{coord.y}");
        Transform.Position = worldPosition;
        Transform.LocalScale = new Vector2(cellSize);
        spriteRenderer.Color = color;
        spriteRenderer.LayerName = sortingLayerName;
        spriteRenderer.Order = sortingOrder;
    }

    public void SetColor(Color color)
    {
        StopTutorialPulse();
        spriteRenderer.Color = color;
    }

    public void SetVisualVisible(bool isVisible)
    {
        // Showing the cell again does not restart a pulse that hiding it ended.
        if (!isVisible) StopTutorialPulse();
        spriteRenderer.Enabled = isVisible;
    }

    /// <summary>Pulses the cell until stopped, also while the game is paused.</summary>
    public void PlayTutorialPulse()
    {
        // Comes before the values are saved below, or a restart in mid-pulse would take a
        // shrunken, faded state for the resting one.
        StopTutorialPulse();
        if (!IsActiveAndEnabled || !spriteRenderer.Enabled) return;
        _tutorialBaseScale = Transform.LocalScale;
        _tutorialBaseColor = spriteRenderer.Color;
        // The pulse starts at its low point: with the defaults, a cell of scale 1 and alpha 0.5
        // jumps to 0.9 and 0.275, then takes 0.65 seconds to return to 1 and 0.5.
        Transform.LocalScale = _tutorialBaseScale * Math.Clamp(tutorialPulseMinScale, 0.8f, 1f);
        spriteRenderer.Color = _tutorialBaseColor.WithAlpha(_tutorialBaseColor.A * Math.Clamp(tutorialPulseMinAlpha, 0.2f, 1f));

        var half = MathF.Max(ShortestPulse, tutorialPulseHalfDuration);
        _tutorialPulse = new Sequence()
            .Append(Tween.Scale(Transform, _tutorialBaseScale, half).Ease(Ease.InOutSine))
            .Join(Tween.Color(spriteRenderer, _tutorialBaseColor, half).Ease(Ease.InOutSine))
            .Loops(-1, backAndForth: true).Unscaled().Link(Object);
    }

    public void StopTutorialPulse()
    {
        // Without a pulse the saved values are unset or out of date, and restoring them could
        // shrink the cell to zero.
        if (_tutorialPulse is null) return;
        _tutorialPulse.Kill();
        _tutorialPulse = null;
        Transform.LocalScale = _tutorialBaseScale;
        if (spriteRenderer.IsAlive()) spriteRenderer.Color = _tutorialBaseColor;
    }

    protected override void OnDisable() => StopTutorialPulse();
}
