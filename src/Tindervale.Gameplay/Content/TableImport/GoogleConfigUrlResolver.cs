using System.Diagnostics.CodeAnalysis;

namespace Tindervale.Gameplay.Content.TableImport;

/// <summary>
/// Derives the addresses from which tables are fetched: of the spreadsheet service, of the folders it is kept in and of
/// the script that exports single sheets. A reference is an address or a bare id. Nothing here throws: unreadable input is returned
/// unchanged or as null.
/// </summary>
public static class GoogleConfigUrlResolver
{
    public const string SpreadsheetIdParameter = "spreadsheetId";

    private const string ActionParameter = "action";
    private const string FolderIdParameter = "folderId";
    private const string SpreadsheetPath = "/spreadsheets/d/";
    private const string FolderPath = "/folders/";
    private const string DrivePath = "/drive";

    // Set these before anything else is asked.
    public static string SpreadsheetHost { get; set; } = "";
    public static string DriveHost { get; set; } = "";
    public static string ScriptHost { get; set; } = "";

    /// <summary>The id in a spreadsheet reference; null for a blank one and for any other address.</summary>
    public static string? ExtractSpreadsheetId(string? documentUrlOrId) =>
        TryExtractGoogleSpreadsheetIdFromGoogleUrl(documentUrlOrId, out var id) ? id : AsBareId(documentUrlOrId);

    public static bool TryExtractGoogleSpreadsheetId(string? documentUrlOrId, [NotNullWhen(true)] out string? spreadsheetId)
    {
        spreadsheetId = ExtractSpreadsheetId(documentUrlOrId);
        return spreadsheetId is not null;
    }

    /// <summary>Extracts the id from a spreadsheet address; returns false for a bare id.</summary>
    public static bool TryExtractGoogleSpreadsheetIdFromGoogleUrl(string? url, [NotNullWhen(true)] out string? spreadsheetId)
    {
        spreadsheetId = PathOn(SpreadsheetHost, url) is { } path && path.StartsWith(SpreadsheetPath, StringComparison.OrdinalIgnoreCase)
            ? FirstSegment(path[SpreadsheetPath.Length..])
            : null;
        return spreadsheetId is not null;
    }

    public static bool TryExtractGoogleDriveFolderId(string? folderUrlOrId, [NotNullWhen(true)] out string? folderId)
    {
        folderId = FolderIdOfUrl(folderUrlOrId) ?? AsBareId(folderUrlOrId);
        return folderId is not null;
    }

    public static string GetGoogleDriveFolderUrl(string folderId) => $"https://{DriveHost}{DrivePath}{FolderPath}{folderId}";

    /// <summary>The address of a referenced document for people; null without one.</summary>
    public static string? GetDocumentUrl(string? documentUrlOrId)
    {
        if (TryExtractGoogleSpreadsheetIdFromGoogleUrl(documentUrlOrId, out _)) return documentUrlOrId;
        return AsBareId(documentUrlOrId) is { } id ? DocumentAddress(id) + "/edit" : null;
    }

    public static string? GetDocumentUrl(string? documentUrlOrId, string? fallbackUrlOrId) =>
        GetDocumentUrl(documentUrlOrId) ?? GetDocumentUrl(fallbackUrlOrId);

    /// <summary>The default address, pointed at another document.</summary>
    public static string? Resolve(string? defaultUrl, string? documentUrlOrId)
    {
        if (string.IsNullOrWhiteSpace(defaultUrl) || ExtractSpreadsheetId(documentUrlOrId) is not { } id) return defaultUrl;
        if (!TryExtractGoogleSpreadsheetIdFromGoogleUrl(defaultUrl, out var oldId))
            return AddOrReplaceQueryParameter(defaultUrl, SpreadsheetIdParameter, id);
        var start = defaultUrl.IndexOf(SpreadsheetPath, StringComparison.OrdinalIgnoreCase) + SpreadsheetPath.Length;
        return defaultUrl[..start] + id + defaultUrl[(start + oldId.Length)..];
    }

    /// <summary>An export action by its name or out of an address that holds one.</summary>
    public static string NormalizeAction(string? actionOrUrl, string? fallbackAction)
    {
        var action = actionOrUrl?.Trim();
        if (IsAddress(action)) action = ReadParameter(QueryOf(action), ActionParameter)?.Trim();
        return string.IsNullOrEmpty(action) ? fallbackAction?.Trim() ?? "" : action;
    }

    public static string? ResolveAppsScriptActionUrl(string? appsScriptUrl, string? action)
    {
        if (string.IsNullOrWhiteSpace(appsScriptUrl)) return null;
        var url = appsScriptUrl.Trim();
        var name = NormalizeAction(action, null);
        return name.Length == 0 ? url : AddOrReplaceQueryParameter(url, ActionParameter, name);
    }

    /// <summary>The script address that lists a folder's content.</summary>
    public static string? ResolveAppsScriptFolderInfoUrl(string? appsScriptUrl, string? folderUrlOrId) =>
        TryExtractGoogleDriveFolderId(folderUrlOrId, out var folderId) && ResolveAppsScriptActionUrl(appsScriptUrl, "FolderInfo") is { } url
            ? AddOrReplaceQueryParameter(url, FolderIdParameter, folderId)
            : null;

    /// <summary>The script address that returns a document's title; null for a request that does not go to the script.</summary>
    public static string? ResolveDocumentTitleRequestUrl(string? sourceRequestUrl, string? documentUrl)
    {
        if (PathOn(ScriptHost, sourceRequestUrl) is null) return null;
        var id = ExtractSpreadsheetId(documentUrl) ?? ReadParameter(QueryOf(sourceRequestUrl!), SpreadsheetIdParameter);
        if (string.IsNullOrWhiteSpace(id)) return null;
        var url = AddOrReplaceQueryParameter(sourceRequestUrl!.Trim(), ActionParameter, "DocumentTitle");
        return AddOrReplaceQueryParameter(url, SpreadsheetIdParameter, id);
    }

    /// <summary>Where a sheet of a document is exported as JSON: the named one, or the one that the address shows.</summary>
    public static string? ResolveGoogleSheetJsonDownloadUrl(string? sourceUrl, string? sheetName = null)
    {
        if (!TryExtractGoogleSpreadsheetIdFromGoogleUrl(sourceUrl, out var id)) return sourceUrl;
        var export = DocumentAddress(id) + "/gviz/tq?tqx=out:json&";
        if (!string.IsNullOrWhiteSpace(sheetName)) return export + "sheet=" + Uri.EscapeDataString(sheetName.Trim());
        var sheet = ReadParameter(QueryOf(sourceUrl!), "gid") ?? ReadParameter(FragmentOf(sourceUrl!), "gid");
        return export + "gid=" + (string.IsNullOrEmpty(sheet) ? "0" : sheet);
    }

    /// <summary>Sets one parameter, whatever letter case its old name had, and keeps the fragment at the end.</summary>
    public static string AddOrReplaceQueryParameter(string url, string name, string value)
    {
        var fragment = FragmentOf(url);
        var query = QueryOf(url);
        var address = url[..(url.Length - fragment.Length - query.Length)];
        var pairs = PairsOf(query).Where(pair => !IsNamed(pair, name)).Append(name + "=" + Uri.EscapeDataString(value));
        return address + "?" + string.Join('&', pairs) + fragment;
    }

    /// <summary>The first value of a parameter in a query or fragment, or null.</summary>
    public static string? ReadParameter(string? source, string name)
    {
        foreach (var pair in PairsOf(source))
        {
            if (!IsNamed(pair, name)) continue;
            var value = pair.IndexOf('=');
            return value < 0 ? "" : Uri.UnescapeDataString(pair[(value + 1)..]);
        }

        return null;
    }

    private static string DocumentAddress(string id) => $"https://{SpreadsheetHost}{SpreadsheetPath}{id}";

    private static string? FolderIdOfUrl(string? url)
    {
        if (PathOn(DriveHost, url) is not { } path || !path.StartsWith(DrivePath + "/", StringComparison.OrdinalIgnoreCase)) return null;
        path = path[DrivePath.Length..];
        // Someone with several accounts sees the number of the account in the address.
        if (path.StartsWith("/u/", StringComparison.OrdinalIgnoreCase) && FirstSegment(path[3..]) is { } account && account.All(char.IsAsciiDigit))
            path = path[(3 + account.Length)..];
        return path.StartsWith(FolderPath, StringComparison.OrdinalIgnoreCase) ? FirstSegment(path[FolderPath.Length..]) : null;
    }

    /// <summary>What follows the host in an address, with or without its scheme; null for another host.</summary>
    private static string? PathOn(string host, string? url)
    {
        var rest = url?.Trim() ?? "";
        foreach (var scheme in (ReadOnlySpan<string>)["https://", "http://"])
        {
            if (rest.StartsWith(scheme, StringComparison.OrdinalIgnoreCase)) rest = rest[scheme.Length..];
        }

        return rest.StartsWith(host + "/", StringComparison.OrdinalIgnoreCase) ? rest[host.Length..] : null;
    }

    private static string? FirstSegment(string path)
    {
        var end = path.AsSpan().IndexOfAny('/', '?', '#');
        if (end >= 0) path = path[..end];
        return path.Length > 0 ? path : null;
    }

    private static string? AsBareId(string? reference) =>
        string.IsNullOrWhiteSpace(reference) || IsAddress(reference) ? null : reference.Trim();

    private static bool IsAddress([NotNullWhen(true)] string? text) => text?.Contains("://", StringComparison.Ordinal) == true;

    private static string FragmentOf(string url)
    {
        var start = url.IndexOf('#');
        return start < 0 ? "" : url[start..];
    }

    private static string QueryOf(string url)
    {
        var start = url.IndexOf('?');
        var end = url.Length - FragmentOf(url).Length;
        return start < 0 || start > end ? "" : url[start..end];
    }

    private static string[] PairsOf(string? source) =>
        source?.TrimStart('?', '#').Split('&', StringSplitOptions.RemoveEmptyEntries) ?? [];

    private static bool IsNamed(string pair, string name)
    {
        var end = pair.IndexOf('=');
        return Uri.UnescapeDataString(end < 0 ? pair : pair[..end]).Equals(name, StringComparison.OrdinalIgnoreCase);
    }
}
