using System.Text;

namespace Tindervale.Engine.Platform;

/// <summary>An HTTP response. The body is empty unless it succeeded; the status is 0 if the server did not respond.</summary>
public readonly record struct HttpAnswer(bool IsSuccess, int Status, byte[] Body)
{
    public static HttpAnswer None => new(false, 0, []);

    public string Text => Encoding.UTF8.GetString(Body);
}

/// <summary>
/// The network, over https only. A failed request returns an unsuccessful response; only cancellation by the caller throws.
/// Without an address nothing is sent: a probe then succeeds, all else fails.
/// </summary>
public interface IHttp
{
    /// <summary>False when the computer has no usable network at all.</summary>
    bool HasNetwork { get; }

    Task<HttpAnswer> HeadAsync(string address, TimeSpan timeOut, CancellationToken cancellation = default);

    /// <summary>Fetches at most <paramref name="mostBytes"/>; a longer response counts as failed.</summary>
    Task<HttpAnswer> GetAsync(string address, TimeSpan timeOut, int mostBytes, CancellationToken cancellation = default);

    Task<HttpAnswer> PostAsync(string address, string json, TimeSpan timeOut, int mostBytes, CancellationToken cancellation = default);
}
