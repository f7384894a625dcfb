using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Core;

/// <summary>Sets an animator trigger whenever the object is enabled.</summary>
public sealed class TriggerWhenEnabled : Component
{
    public Animator? animator;
    public string trigger = "";

    protected override void OnEnable()
    {
        if (animator.IsAlive()) animator.SetTrigger(trigger);
    }
}
