using Tindervale.Client.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Backpack.Mastery;

/// <summary>Shows for a moment that the robot has earned experience.</summary>
public sealed class AndroidMasteryVisualSet : SceneComponentBase
{
    private const float BlueXpDuration = 3f;

    public SceneObject blueXp = null!;

    private Tween? _blueXpHideTween;

    /// <summary>Starts the effect from its beginning, also while it is shown.</summary>
    public void PlayBlueXp()
    {
        KillBlueXpHideTween();
        blueXp.SetActive(false);
        blueXp.SetActive(true);
        _blueXpHideTween = new Sequence().Wait(BlueXpDuration).Call(HideBlueXp).Unscaled().Target(this);
    }

    protected override void OnDestroy() => KillBlueXpHideTween();

    private void HideBlueXp()
    {
        _blueXpHideTween = null;
        blueXp.SetActive(false);
    }

    private void KillBlueXpHideTween()
    {
        _blueXpHideTween?.Kill();
        _blueXpHideTween = null;
    }
}
