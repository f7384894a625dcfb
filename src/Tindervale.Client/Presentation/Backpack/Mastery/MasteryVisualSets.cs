using Tindervale.Client.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Backpack.Mastery;

// Each of these stands on a weapon's look and switches the parts of it that tell of the weapon's mastery.

public sealed class DamageFlagMasteryVisualSet : SceneComponentBase
{
    public SceneObject? shine;
    public SpriteRenderer? body;
    public Sprite? greenSprite;
    public Sprite? redSprite;

    public void SetStates(bool isShineActive, bool isRedBodyActive)
    {
        shine!.SetActive(isShineActive);
        body!.Sprite = isRedBodyActive ? redSprite : greenSprite;
    }

    protected override void ValidateDependencies()
    {
        RequireAssigned(shine, nameof(shine));
        RequireAssigned(body, nameof(body));
        RequireAssigned(greenSprite, nameof(greenSprite));
        RequireAssigned(redSprite, nameof(redSprite));
    }
}

public sealed class SpeedFlagMasteryVisualSet : SceneComponentBase
{
    public SceneObject? lightningBlinks;
    public SceneObject? shine;

    public void SetStates(bool isLightningActive, bool isShineActive)
    {
        lightningBlinks!.SetActive(isLightningActive);
        shine!.SetActive(isShineActive);
    }

    protected override void ValidateDependencies()
    {
        RequireAssigned(lightningBlinks, nameof(lightningBlinks));
        RequireAssigned(shine, nameof(shine));
    }
}

public sealed class LumberjackMasteryVisualSet : SceneComponentBase
{
    public SceneObject? eyes;

    public void SetEyesActive(bool isActive) => eyes!.SetActive(isActive);

    protected override void ValidateDependencies() => RequireAssigned(eyes, nameof(eyes));
}

public sealed class EngineerMasteryAuraVisual : SceneComponentBase
{
    /// <summary>The aura to switch; if null, this component's own object is switched.</summary>
    public SceneObject? aura;

    public void SetActive(bool isActive) => (aura ?? Object).SetActive(isActive);
}

public sealed class TomahawkMasteryVisualSet : SceneComponentBase
{
    public SceneObject? wind;

    /// <summary>Where the number of collected charges hangs.</summary>
    public Transform? chargeCounterAnchor;

    public Transform? ChargeCounterAnchor => chargeCounterAnchor;

    public void SetWindActive(bool isActive) => wind!.SetActive(isActive);

    protected override void ValidateDependencies()
    {
        RequireAssigned(wind, nameof(wind));
        RequireAssigned(chargeCounterAnchor, nameof(chargeCounterAnchor));
    }
}
