/*
 * Fetches the list of games to advertise, stores their films through FileStore and steps through
 * those that can be shown. InitAsync runs the chain in order: list the stored films, request the
 * lines, drop films the answer no longer names, download missing ones, then let MarkLines look at
 * the files and set the flags that IsSuitable reads. IsAvailable stays false until that chain has
 * reached its end; Advance moves _currentLine over the same _lines array. A failed request or an
 * unreadable answer ends the chain early, and the same instance does not try again.
 */
using System.Globalization;
using Tindervale.Engine.Core;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Core.Localization;
using Tindervale.Gameplay.Services.Publisher;

namespace Tindervale.Gameplay.Services.Promotion;

/// <summary>
/// The publisher's other games that may be advertised, with short films that are fetched once and kept. Without an address
/// in the settings it fetches nothing and stays empty. What the server sends is not trusted, and learns nothing by which a
/// player could be recognised.
/// </summary>
public sealed class CrossPromoCatalog
{
    internal const string FilePrefix = "crosspromo_";
    internal const string VideoExtension = ".mp4";

    private const string OldFilePrefix = "ostrelpromo_";
    private const int LargestAnswerBytes = 1024 * 1024;
    private const int LargestCreativeBytes = 8 * 1024 * 1024;
    /// <summary>
    /// Counts different ids; games that are installed or already have their film use up places too.
    /// </summary>
    private const int MostCreatives = 12;
    /// <summary>
    /// Bounds the search in Advance, which would otherwise never end when no line is suitable.
    /// </summary>
    private const int MostSteps = 100;

    private static readonly TimeSpan s_timeout = TimeSpan.FromSeconds(3);

    private CrossPromoResponseLine[] _lines = [];
    /// <summary>
    /// -1 until the first Advance, whose increment then lands on index 0.
    /// </summary>
    private int _currentLine = -1;
    private bool _wasStarted;

    public bool IsInitialized { get; private set; }

    /// <summary>Whether there is a film about a game that the player does not have yet.</summary>
    public bool IsAvailable => IsInitialized && _lines.Any(IsSuitable);

    /// <summary>The film that was chosen last.</summary>
    public CrossPromoResponseLine? Current => _currentLine >= 0 && _currentLine < _lines.Length ? _lines[_currentLine] : null;

    /// <summary>Logs an error and reports it to the publisher; the player sees nothing of it.</summary>
    public static void Report(string message, string externalId = "")
    {
        Log.Error("[CrossPromo] " + message);
        OstrelKit.TrackEvent("exception", message, externalId);
    }

    /// <summary>Fetches list and films. Only the first call counts.</summary>
    public async Task InitAsync(CancellationToken cancellation)
    {
        if (_wasStarted)
        {
            Log.Info("[CrossPromo] init was started earlier.");
            return;
        }

        // Set before the first await, so that a call made while the first is still fetching
        // returns as well.
        _wasStarted = true;
        if (ServiceSettings.Current.promotionUrl.Length == 0) return;
        foreach (var name in ListFiles(OldFilePrefix)) FileStore.Delete(name);
        // Cuts the id out of the file name: crosspromo_ab1.mp4 loses 11 characters in front and 4
        // behind, which leaves ab1. The ids are needed twice, for the request and for the clean-up
        // after it.
        string[] cachedIds = [.. ListFiles(FilePrefix).Where(name => name.EndsWith(VideoExtension, StringComparison.Ordinal))
            .Select(name => name[FilePrefix.Length..^VideoExtension.Length])];
        // Null means that request or parsing failed, and the stored films are left alone. An empty
        // list is a valid answer: the loop below then deletes every film in cachedIds.
        if (await FetchLinesAsync(cachedIds, cancellation) is not { } lines) return;

        _lines = lines;
        OstrelKit.TrackEvent("cross_config", RecordJson.Write(lines.Select(line => line.external_id).ToArray()));
        foreach (var id in cachedIds)
        {
            if (!lines.Any(line => line.external_id == id)) FileStore.Delete(FilePrefix + id + VideoExtension);
        }

        await DownloadCreativesAsync(cancellation);
        // Must follow the downloads, since it looks for the files themselves.
        MarkLines();
        // Comes last because IsAvailable relies on the flags set by MarkLines. An exception in the
        // steps above leaves it false.
        IsInitialized = true;
    }

    /// <summary>Turns to the next film that can be shown, and after the last to the first again.</summary>
    public CrossPromoResponseLine? Advance()
    {
        if (_lines.Length == 0) return null;
        for (var step = 0; step < MostSteps; step++)
        {
            // The remainder wraps the index: with three lines, 2 becomes (2 + 1) % 3 = 0. If no
            // line is suitable, the index rests where the last step left it and that line is
            // returned, so IsAvailable is the test for whether there is something to show.
            _currentLine = (_currentLine + 1) % _lines.Length;
            if (IsSuitable(_lines[_currentLine])) break;
        }

        return Current;
    }

    private static bool IsSuitable(CrossPromoResponseLine line) => line is { WasLoaded: true, WasInstalled: false };

    private static IEnumerable<string> ListFiles(string prefix) => FileStore.List()
        .Select(path => Path.GetFileName(path))
        .Where(name => name.StartsWith(prefix, StringComparison.Ordinal));

    /// <summary>Builds the request's address, which names the system, the language and the version.</summary>
    private static string CreateUrl()
    {
        var system = OperatingSystem.IsWindows() ? "windows" : OperatingSystem.IsMacOS() ? "macos" : "linux";
        // The version is escaped because a character such as & would otherwise begin a new
        // parameter. The last value is random, so repeated requests rarely share an address.
        return string.Create(
            CultureInfo.InvariantCulture,
            $"{ServiceSettings.Current.promotionUrl}?bundle=tindervale&os={system}&lang={GameLocalization.CurrentLanguageCode}"
            + $"&ostrelkit={Uri.EscapeDataString(Machine.Device.Version)}&_={EngineRandom.Range(100000000, 900000000)}");
    }

    private static async Task<CrossPromoResponseLine[]?> FetchLinesAsync(string[] cachedIds, CancellationToken cancellation)
    {
        // The ids of stored films go out as a JSON array; with none stored the body is empty.
        var body = cachedIds.Length > 0 ? RecordJson.Write(cachedIds) : "";
        var answer = await Machine.Http.PostAsync(CreateUrl(), body, s_timeout, LargestAnswerBytes, cancellation);
        if (!answer.IsSuccess || answer.Body.Length == 0) return null;
        try
        {
            // A missing list counts as empty. The pattern drops null entries and ids such as ../a,
            // and must do so before LocalName makes a file name of the id.
            var lines = RecordJson.Read<CrossPromoResponse>(answer.Text)?.lines ?? [];
            return [.. lines.Where(line => line is { HasSafeId: true })];
        }
        catch (ArgumentException e)
        {
            Report($"Error parsing response. Message: {e.Message}, Data Size: {answer.Body.Length}");
            return null;
        }
    }

    /// <summary>
    /// Sends the map from id to title as JSON, or the given sentence when the map is empty.
    /// </summary>
    private static void TrackReport(string name, Dictionary<string, string> report, string textWithout) =>
        OstrelKit.TrackEvent(name, report.Count > 0 ? RecordJson.Write(report) : textWithout);

    /// <summary>
    /// True only once the film is written. False lets the caller's loop go on with the next line,
    /// so one failed film does not stop the others; exceptions other than the two file errors
    /// caught below pass up through InitAsync.
    /// </summary>
    private static async Task<bool> TryDownloadAsync(CrossPromoResponseLine line, CancellationToken cancellation)
    {
        var answer = await Machine.Http.GetAsync(line.creative_url, s_timeout, LargestCreativeBytes, cancellation);
        if (!answer.IsSuccess)
        {
            Log.Info($"Download error: True. (external_id: {line.external_id}, creative_url: {line.creative_url}).");
            return false;
        }

        try
        {
            FileStore.WriteBytes(line.LocalName, answer.Body);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Report(
                $"[DownloadCrossPromoCreatives] Error saving file. Line: {line.external_id}, Exception: {e.Message}", line.external_id);
            return false;
        }
    }

    private async Task DownloadCreativesAsync(CancellationToken cancellation)
    {
        if (_lines.Length == 0)
        {
            Log.Warning("[CrossPromo][DownloadCrossPromoCreatives] lines is empty");
            return;
        }

        var downloaded = new Dictionary<string, string>();
        // Lines may share an id, and only the first of them is downloaded. Duplicates are removed
        // before the limit is applied, so they take no places.
        foreach (var line in _lines.DistinctBy(line => line.external_id).Take(MostCreatives))
        {
            // An installed game needs no film, and a film kept from an earlier run is not fetched
            // again. Only new downloads enter the report.
            if (OstrelKit.IsAppInstalled(line.app_scheme))
                Log.Info($"app_title: {line.app_title} with {line.external_id} already installed.");
            else if (!FileStore.Exists(line.LocalName) && await TryDownloadAsync(line, cancellation))
                downloaded[line.external_id] = line.app_title;
        }

        TrackReport("cross_downloaded", downloaded, "No downloaded cross promo creatives");
    }

    /// <summary>All films about one game share whether it is installed and whether there is something to show.</summary>
    private void MarkLines()
    {
        var installed = new Dictionary<string, string>();
        var cached = new Dictionary<string, string>();
        foreach (var app in _lines.GroupBy(line => line.external_id))
        {
            var isInstalled = app.Any(line => line.app_scheme.Length > 0 && OstrelKit.IsAppInstalled(line.app_scheme));
            // Asks the file store and not the download report, so films of earlier runs count as
            // well.
            var isLoaded = app.Any(line => FileStore.Exists(line.LocalName));
            // Empty titles are left out, so "Farm" and "" give "Farm" without a stray comma.
            var titles = string.Join(", ", app.Select(line => line.app_title).Where(title => title.Length > 0));
            if (isInstalled) installed[app.Key] = titles;
            if (isLoaded) cached[app.Key] = titles;
            foreach (var line in app) (line.WasInstalled, line.WasLoaded) = (isInstalled, isLoaded);
        }

        TrackReport("cross_installed", installed, "No installed apps");
        TrackReport("cross_cached", cached, "No cached creatives");
    }
}
