using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Content.TableImport;

/// <summary>Reads an exported table. Enum values must stand by name: a number may have meant something else then.</summary>
internal static class TableJson
{
    private static readonly JsonSerializerSettings s_settings = SaveJson.Settings(new StringEnumConverter { AllowIntegerValues = false });

    /// <param name="subject">What the error texts call the table, such as "Weapon database".</param>
    /// <param name="prepare">Brings older forms of the text into the present one.</param>
    public static bool TryRead<T>(
        string? rawJson,
        string subject,
        Func<string, string>? prepare,
        [NotNullWhen(true)] out T? table,
        [NotNullWhen(false)] out string? error)
        where T : class
    {
        table = null;
        if (string.IsNullOrWhiteSpace(rawJson))
        {
            error = subject + " JSON is empty.";
            return false;
        }

        try
        {
            table = JsonConvert.DeserializeObject<T>(prepare?.Invoke(rawJson) ?? rawJson, s_settings);
            error = table is null ? subject + " JSON produced null result." : null;
        }
        catch (JsonException e)
        {
            error = subject + " JSON parse failed: " + e.Message;
        }
        catch (Exception e)
        {
            error = subject + " JSON parse failed: " + e;
        }

        return error is null;
    }
}
