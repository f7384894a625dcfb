using Tindervale.Engine.Objects;

namespace Tindervale.Client.Run.Hud;

/// <summary>A finger that shows the player what to press.</summary>
public interface IPointingFinger
{
    Transform Transform { get; }

    void ShowImmediate(bool mirrorRelativeToYAxis);

    /// <summary>Makes it transparent; it goes on moving.</summary>
    void HideVisualOnly();

    /// <summary>Lets it tap again and again.</summary>
    void SetClickedAnimation(bool isTapping);

    void RestartClickedAnimation();

    /// <summary>Lets it move while the game stands still.</summary>
    void SetUnscaledAnimation(bool isUnscaled);
}
