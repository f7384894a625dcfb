using Tindervale.Engine.Objects;

namespace Tindervale.Client.UI.TutorialOverlay;

/// <summary>A finger that shows the player what to press.</summary>
public interface IPointingFinger
{
    Transform Transform { get; }

    void ShowImmediate(bool mirrorRelativeToYAxis);

    /// <summary>Makes the finger transparent; its animation goes on.</summary>
    void HideVisualOnly();

    /// <summary>Turns the repeating tap animation on or off.</summary>
    void SetClickedAnimation(bool isTapping);

    void RestartClickedAnimation();

    /// <summary>Runs the finger's animation in real time, so that it moves while the game is paused.</summary>
    void SetUnscaledAnimation(bool isUnscaled);
}
