using Tindervale.Client.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Backpack.Mastery;

// Each of these stands on a weapon's look and switches the parts of it that tell of the weapon's mastery.

public sealed class DamageFlagMasteryVisualSet : SceneComponentBase
{
    public SceneObject shine = null!;
    public SpriteRenderer body = null!;
    public Sprite greenSprite = null!;
    public Sprite redSprite = null!;

    public void SetStates(bool isShineActive, bool isRedBodyActive)
    {
        shine.SetActive(isShineActive);
        body.Sprite = isRedBodyActive ? redSprite : greenSprite;
    }
}

public sealed class SpeedFlagMasteryVisualSet : SceneComponentBase
{
    public SceneObject lightningBlinks = null!;
    public SceneObject shine = null!;

    public void SetStates(bool isLightningActive, bool isShineActive)
    {
        lightningBlinks.SetActive(isLightningActive);
        shine.SetActive(isShineActive);
    }
}

public sealed class LumberjackMasteryVisualSet : SceneComponentBase
{
    public SceneObject eyes = null!;

    public void SetEyesActive(bool isActive) => eyes.SetActive(isActive);
}

public sealed class EngineerMasteryAuraVisual : SceneComponentBase
{
    /// <summary>The aura to switch; if null, this component's own object is switched.</summary>
    public SceneObject? aura;

    public void SetActive(bool isActive) => (aura ?? Object).SetActive(isActive);
}

public sealed class TomahawkMasteryVisualSet : SceneComponentBase
{
    public SceneObject wind = null!;

    /// <summary>Where the number of collected charges hangs.</summary>
    public Transform chargeCounterAnchor = null!;

    public Transform? ChargeCounterAnchor => chargeCounterAnchor;

    public void SetWindActive(bool isActive) => wind.SetActive(isActive);
}
