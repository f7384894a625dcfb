using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Common;

/// <summary>Lets an animator know that its object was switched on.</summary>
public sealed class TriggerWhenEnabled : Component
{
    public Animator? animator;
    public string trigger = "";

    protected override void OnEnable()
    {
        if (animator.IsAlive()) animator.SetTrigger(trigger);
    }
}
