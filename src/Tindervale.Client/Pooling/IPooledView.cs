namespace Tindervale.Client.Pooling;

/// <summary>A component that has to forget its last use when its object is used again.</summary>
public interface IPooledView
{
    /// <summary>Each time the object is handed out, also the first.</summary>
    void OnTakenFromPool();

    /// <summary>Each time it comes back, while it is still switched on.</summary>
    void OnReturnedToPool();
}
