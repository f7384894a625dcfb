namespace Tindervale.Client.Core.Pooling;

/// <summary>A component that has to forget its last use when its object is used again.</summary>
public interface IPooledView
{
    /// <summary>Called each time the object is handed out, including the first.</summary>
    void OnTakenFromPool();

    /// <summary>Called each time the object returns to the pool, before it is deactivated.</summary>
    void OnReturnedToPool();
}
