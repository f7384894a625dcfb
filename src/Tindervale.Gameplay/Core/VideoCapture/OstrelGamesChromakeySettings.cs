/*
 * Keeps in memory what a filmed battle shows and how large enemies and weapons appear, and tells
 * listeners when that changes. Each setter compares first, stores second and raises its event
 * last, so handlers read the new value, and a handler that sets the same value again starts no
 * loop. Flags share one event and scales another, so a handler must read the properties to learn
 * what changed.
 */
namespace Tindervale.Gameplay.Core.VideoCapture;

/// <summary>How battles look while the publisher films them. Each start of the game begins with the ordinary look.</summary>
public sealed class OstrelGamesChromakeySettings
{
    public const float MinScale = 0.5f;
    public const float MaxScale = 5f;

    /// <summary>
    /// Measured against the stored scale, so small steps add up: from 1, both 1.0004 and 1.0008 are
    /// ignored, but 1.0012 is taken.
    /// </summary>
    private const float SmallestScaleChange = 0.001f;

    public event Action? VisibilityChanged;

    public event Action? ScaleChanged;

    public bool IsBattleUiVisible { get; private set; } = true;

    public bool IsGreenChromakeyVisible { get; private set; }

    public bool IsBlueChromakeyVisible { get; private set; }

    public float EnemyScale { get; private set; } = 1f;

    public float WeaponScale { get; private set; } = 1f;

    public static float ClampScale(float scale) => Math.Clamp(scale, MinScale, MaxScale);

    public void SetBattleUiVisible(bool isVisible)
    {
        if (isVisible == IsBattleUiVisible) return;
        IsBattleUiVisible = isVisible;
        VisibilityChanged?.Invoke();
    }

    /// <summary>
    /// Independent of the blue flag; turning one on does not turn the other off.
    /// </summary>
    public void SetGreenChromakeyVisible(bool isVisible)
    {
        if (isVisible == IsGreenChromakeyVisible) return;
        IsGreenChromakeyVisible = isVisible;
        VisibilityChanged?.Invoke();
    }

    public void SetBlueChromakeyVisible(bool isVisible)
    {
        if (isVisible == IsBlueChromakeyVisible) return;
        IsBlueChromakeyVisible = isVisible;
        VisibilityChanged?.Invoke();
    }

    public void SetEnemyScale(float scale)
    {
        // Clamping comes before the comparison, so asking for 7 when the scale is already 5 raises
        // no event.
        scale = ClampScale(scale);
        if (MathF.Abs(scale - EnemyScale) < SmallestScaleChange) return;
        EnemyScale = scale;
        ScaleChanged?.Invoke();
    }

    public void SetWeaponScale(float scale)
    {
        scale = ClampScale(scale);
        if (MathF.Abs(scale - WeaponScale) < SmallestScaleChange) return;
        WeaponScale = scale;
        ScaleChanged?.Invoke();
    }
}
