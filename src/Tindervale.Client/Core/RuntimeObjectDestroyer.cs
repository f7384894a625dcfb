using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Core;

public static class RuntimeObjectDestroyer
{
    /// <summary>Destroys the object, now or after scaled seconds; does nothing for one that is null or gone.</summary>
    public static void Destroy(EngineObject? instance, float delay = 0f)
    {
        if (instance.IsAlive()) Lifetime.Destroy(instance, delay);
    }
}
