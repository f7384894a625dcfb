using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Content.Configs;

/// <summary>Reads the documents that derive from <see cref="RemoteConfigData"/>.</summary>
internal static class RemoteConfigJson
{
    private const int SchemaVersion = 1;

    /// <summary>
    /// Reads a document; <paramref name="read"/> returns its content or why it is rejected. Any error of the JSON reader rejects
    /// the whole document.
    /// </summary>
    /// <param name="subject">What the error texts call the content, such as "level".</param>
    /// <param name="passesWithoutSchema">Decides which documents may lack their schema version.</param>
    public static bool TryRead<T>(
        string? rawJson,
        string subject,
        Func<JObject, (T? Document, string? Error)> read,
        [NotNullWhen(true)] out T? document,
        out string? error,
        Func<JObject, bool>? passesWithoutSchema = null)
        where T : RemoteConfigData
    {
        document = null;
        if (string.IsNullOrWhiteSpace(rawJson))
        {
            error = $"Remote {subject} JSON is empty.";
            return false;
        }

        try
        {
            if (SaveJson.ReadToken(rawJson) is not JObject root)
            {
                error = $"Remote {subject} JSON root must be an object.";
                return false;
            }

            error = FindSchemaFault(root, subject, passesWithoutSchema);
            if (error is not null) return false;
            (document, error) = read(root);
            if (document is not null) ReadHeader(root, document);
        }
        catch (Exception e) when (IsReaderError(e))
        {
            document = null;
            error = e.ToString();
        }

        return document is not null;
    }

    /// <summary>Errors of the JSON reader and of the conversions of its values.</summary>
    public static bool IsReaderError(Exception e) =>
        e is JsonException or FormatException or OverflowException or ArgumentException or InvalidCastException;

    private static string? FindSchemaFault(JObject root, string subject, Func<JObject, bool>? passesWithoutSchema)
    {
        if (root["schemaVersion"] is not { } version)
            return passesWithoutSchema?.Invoke(root) == true ? null : $"Remote {subject} JSON has no schemaVersion.";
        // Read as a wide number, so that 1.2 and huge numbers are refused as what they are.
        var value = (double)version;
        return value == SchemaVersion
            ? null
            : FormattableString.Invariant($"Unsupported remote {subject} JSON schemaVersion: {value}.");
    }

    private static void ReadHeader(JObject root, RemoteConfigData document)
    {
        document.schemaVersion = SchemaVersion;
        document.configVersion = root["configVersion"] is { Type: not JTokenType.Null } version ? (int)version : 0;
        document.balanceId = (string?)root["balanceId"] ?? "";
        document.updatedAt = (string?)root["updatedAt"] ?? "";
    }
}
