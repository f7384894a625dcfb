/*
 * Switches a trap's idle look and replays its two snap effects. SetTrapIdleActive shows or hides
 * the idle object and tells the animator, while the two Play methods restart their effect through
 * Restart. Both pool callbacks go through ResetState, so each use begins with everything off.
 */
using Tindervale.Client.Core;
using Tindervale.Client.Core.Pooling;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Effects;

/// <summary>Shows a trap as armed during its owner's ability, and plays its snap.</summary>
public sealed class ShotgunTrapAbilityVisualSet : SceneComponentBase, IPooledView
{
    private static readonly int s_trapVfxOn = Animator.Id("TrapVfxOn");

    public SceneObject trapIdle = null!;
    public SceneObject instaKill = null!;
    public SceneObject bossDamage = null!;
    public Animator trapAnimator = null!;

    private readonly List<ParticleEffect> _particles = [];

    private bool _isTrapIdleActive;

    public void SetTrapIdleActive(bool isActive)
    {
        // Repeated calls with the same state leave the object and the animator untouched.
        if (isActive != _isTrapIdleActive) ShowTrapIdle(isActive);
    }

    public void PlayInstaKill() => Restart(instaKill);

    public void PlayBossDamage() => Restart(bossDamage);

    public void OnTakenFromPool() => ResetState();

    public void OnReturnedToPool() => ResetState();

    private void ShowTrapIdle(bool isActive)
    {
        _isTrapIdleActive = isActive;
        trapIdle.SetActive(isActive);
        trapAnimator.SetBool(s_trapVfxOn, isActive);
    }

    private void Restart(SceneObject effect)
    {
        // Turning the object off and on, then clearing and replaying its particles, lets a second
        // snap start afresh while the first is still showing.
        effect.SetActive(false);
        effect.SetActive(true);
        _particles.Clear();
        effect.FindAll(_particles, inactive: true);
        foreach (var particles in _particles)
        {
            particles.Stop(clear: true);
            particles.Play();
        }
    }

    private void ResetState()
    {
        // Calls ShowTrapIdle directly, past the check for a change, so that the object and the
        // animator are set even if the flag is already false.
        ShowTrapIdle(false);
        instaKill.SetActive(false);
        bossDamage.SetActive(false);
    }
}
