using System.Diagnostics.CodeAnalysis;

namespace Tindervale.Engine.Core;

/// <summary>Base of everything that has a name and, for most kinds, an end: objects, components, templates, assets.</summary>
public abstract class EngineObject
{
    public virtual string Name { get; set; } = "";

    /// <summary>True for good once the object was destroyed.</summary>
    public bool IsDestroyed { get; private set; }

    public override string ToString() => $"{Name} ({GetType().Name})";

    /// <summary>Frees unmanaged resources. Called once, after the object is destroyed.</summary>
    protected virtual void Release()
    {
    }

    internal void MarkDestroyed() => IsDestroyed = true;

    internal void ReleaseAfterEnd()
    {
        try
        {
            Release();
        }
        catch (Exception e)
        {
            Log.Exception(e, this);
        }
    }
}

public static class Alive
{
    /// <summary>
    /// The one test for "exists": not null and, for engine objects, not destroyed. Never compare such a value with null.
    /// </summary>
    public static bool IsAlive([NotNullWhen(true)] this object? x) => x is not null and not EngineObject { IsDestroyed: true };
}
