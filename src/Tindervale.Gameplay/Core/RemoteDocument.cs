using Newtonsoft.Json;
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Core;

/// <summary>
/// A remote JSON document that may replace built-in settings as a whole. It is read on every access, but parsed only when its text
/// has changed. If it is invalid the defaults apply, and the reason is kept for the developer tools.
/// </summary>
public sealed class RemoteDocument<TDocument, TConfig>
    where TDocument : class
{
    private readonly TConfig _defaults;
    private readonly Func<TDocument, string?> _findFault;
    private readonly Func<TDocument, TConfig> _accept;

    private TConfig _config;
    private string _fallbackReason = "";
    private Func<string?>? _readJson;
    private string? _lastJson;
    private bool _isResolved;

    /// <param name="findFault">Returns the first error in a document, or null to accept it.</param>
    public RemoteDocument(TConfig defaults, Func<TDocument, string?> findFault, Func<TDocument, TConfig> accept)
    {
        _defaults = _config = defaults;
        _findFault = findFault;
        _accept = accept;
    }

    public TConfig Config
    {
        get
        {
            Resolve();
            return _config;
        }
    }

    /// <summary>"Remote Config" or "Default".</summary>
    public string Source => FallbackReason.Length == 0 ? "Remote Config" : "Default";

    /// <summary>Why the defaults apply; empty while the remote document is in use.</summary>
    public string FallbackReason
    {
        get
        {
            Resolve();
            return _fallbackReason;
        }
    }

    public void SetProvider(Func<string?>? readJson)
    {
        _readJson = readJson;
        _lastJson = null;
        _isResolved = false;
    }

    private void Resolve()
    {
        string? json = null;
        string? fault = null;
        try
        {
            json = _readJson?.Invoke();
        }
        catch (Exception e)
        {
            // The hook belongs to the publisher's side; whatever it does wrong must not reach a running battle.
            fault = "Remote Config read failed: " + e.Message;
        }

        if (_isResolved && fault is null && string.Equals(json, _lastJson, StringComparison.Ordinal)) return;
        _isResolved = true;
        _lastJson = json;
        _config = _defaults;
        _fallbackReason = fault ?? TryAccept(json) ?? "";
    }

    private string? TryAccept(string? json)
    {
        if (string.IsNullOrWhiteSpace(json)) return "Remote Config is unavailable or empty.";
        try
        {
            var document = SaveJson.Read<TDocument>(json);
            var fault = document is null ? "Remote Config JSON does not contain an object." : _findFault(document);
            if (fault is null) _config = _accept(document!);
            return fault;
        }
        catch (JsonException e)
        {
            return "Remote Config JSON parsing failed: " + e.Message;
        }
    }
}
