/*
 * Sends HEAD, GET and POST requests over https and turns their outcomes into HttpAnswer values.
 * The three request methods differ only in what they pass to SendAsync, which checks the address,
 * applies the time limit and maps failures; ReadAsync then collects the body up to a size limit.
 * One HttpClient serves all requests until Dispose.
 */
using System.Net.NetworkInformation;
using System.Text;

namespace Tindervale.Engine.Platform;

/// <summary>The real network.</summary>
public sealed class HttpsClient : IHttp, IDisposable
{
    // A redirect counts as a failure: the caller has not approved its target.
    private readonly HttpClient _client = new(new SocketsHttpHandler { AllowAutoRedirect = false }) { Timeout = Timeout.InfiniteTimeSpan };

    public bool HasNetwork => NetworkInterface.GetIsNetworkAvailable();

    /// <summary>
    /// A blank address is answered here as a success with status 204, because SendAsync would
    /// reject it as a failure.
    /// </summary>
    public Task<HttpAnswer> HeadAsync(string address, TimeSpan timeOut, CancellationToken cancellation = default) =>
        string.IsNullOrWhiteSpace(address)
            ? Task.FromResult(new HttpAnswer(true, 204, []))
            : SendAsync(HttpMethod.Head, address, null, timeOut, mostBytes: 0, cancellation);

    public Task<HttpAnswer> GetAsync(string address, TimeSpan timeOut, int mostBytes, CancellationToken cancellation = default) =>
        SendAsync(HttpMethod.Get, address, null, timeOut, mostBytes, cancellation);

    public Task<HttpAnswer> PostAsync(
        string address, string json, TimeSpan timeOut, int mostBytes, CancellationToken cancellation = default) =>
        SendAsync(HttpMethod.Post, address, json, timeOut, mostBytes, cancellation);

    public void Dispose() => _client.Dispose();

    private async Task<HttpAnswer> SendAsync(
        HttpMethod method, string address, string? json, TimeSpan timeOut, int mostBytes, CancellationToken cancellation)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var target) || target.Scheme != Uri.UriSchemeHttps) return HttpAnswer.None;
        // Either the caller's token or the time limit cancels this source. It also covers reading
        // the body, so a slow download cannot outlast timeOut.
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        limit.CancelAfter(timeOut);
        try
        {
            using var request = new HttpRequestMessage(method, target);
            if (json is not null) request.Content = new StringContent(json, Encoding.UTF8, "application/json");
            // Returns once the headers are in, before the body is buffered, so that ReadAsync can
            // stop early.
            using var response = await _client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, limit.Token);
            if (!response.IsSuccessStatusCode) return new HttpAnswer(false, (int)response.StatusCode, []);
            if (method == HttpMethod.Head) return new HttpAnswer(true, (int)response.StatusCode, []);
            return await ReadAsync(response, mostBytes, limit.Token) is { } body
                ? new HttpAnswer(true, (int)response.StatusCode, body)
                : new HttpAnswer(false, (int)response.StatusCode, []);
        }
        catch (Exception e) when (e is HttpRequestException or IOException or OperationCanceledException)
        {
            // Both a timeout and the caller's cancellation can land here; only the latter throws,
            // while a timeout gives status 0.
            cancellation.ThrowIfCancellationRequested();
            return HttpAnswer.None;
        }
    }

    /// <summary>The body, or null if it is longer than allowed, whatever the headers promised.</summary>
    private static async Task<byte[]?> ReadAsync(HttpResponseMessage response, int mostBytes, CancellationToken cancellation)
    {
        await using var stream = await response.Content.ReadAsStreamAsync(cancellation);
        using var body = new MemoryStream();
        var part = new byte[16 * 1024];
        int count;
        while ((count = await stream.ReadAsync(part, cancellation)) > 0)
        {
            // Checked before writing, so body never exceeds the limit. With mostBytes 20000, parts
            // of 16384 and 3616 bytes still fit; one byte more returns null.
            if (body.Length + count > mostBytes) return null;
            body.Write(part, 0, count);
        }

        return body.ToArray();
    }
}
