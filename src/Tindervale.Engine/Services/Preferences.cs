/*
 * Keeps settings as text in one dictionary, filled from preferences.json on first use. Getters
 * parse the text and setters format it, both in the invariant culture, so numbers read alike under
 * any system language. Changes stay in memory until Save writes the whole dictionary out.
 */
using System.Globalization;
using Tindervale.Engine.Core;

namespace Tindervale.Engine.Services;

/// <summary>Small values by key that belong to this computer, not to the save. Booleans are 0 and 1.</summary>
public static class Preferences
{
    private const string FileName = "preferences.json";

    /// <summary>
    /// Null means not read yet. Load returns a dictionary even when reading fails, so the file is
    /// tried once until Reset.
    /// </summary>
    private static Dictionary<string, string>? s_values;

    private static Dictionary<string, string> Values => s_values ??= Load();

    /// <summary>
    /// A missing key and a text that is no whole number both give the fallback: after SetFloat
    /// stores "1.5", GetInt returns the fallback.
    /// </summary>
    public static int GetInt(string key, int fallback = 0) =>
        Values.TryGetValue(key, out var text) && int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value)
            ? value : fallback;

    public static float GetFloat(string key, float fallback = 0f) =>
        Values.TryGetValue(key, out var text) && float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
            ? value : fallback;

    public static string GetString(string key, string fallback = "") => Values.GetValueOrDefault(key, fallback);

    public static void SetInt(string key, int value) => Values[key] = value.ToString(CultureInfo.InvariantCulture);

    public static void SetFloat(string key, float value) => Values[key] = value.ToString("R", CultureInfo.InvariantCulture);

    public static void SetString(string key, string? value) => Values[key] = value ?? "";

    public static bool HasKey(string key) => Values.ContainsKey(key);

    public static void DeleteKey(string key) => Values.Remove(key);

    public static void DeleteAll() => Values.Clear();

    public static void Save()
    {
        try
        {
            // The real name is touched only once the full text is written, so a failed write
            // leaves the earlier settings in place.
            FileStore.WriteText(FileName + ".tmp", SaveJson.Write(Values));
            FileStore.Move(FileName + ".tmp", FileName);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Exception(e);
        }
    }

    /// <summary>Forgets what was read, so that the next use reads the data folder of that moment.</summary>
    public static void Reset() => s_values = null;

    private static Dictionary<string, string> Load()
    {
        try
        {
            // A blank file or the text "null" reads as null and falls through to the empty
            // dictionary below.
            if (FileStore.Exists(FileName) && SaveJson.Read<Dictionary<string, string>>(FileStore.ReadText(FileName)) is { } values)
                return new Dictionary<string, string>(values, StringComparer.Ordinal);
        }
        catch (Exception e)
        {
            // Lost settings are a nuisance, a game that does not start is worse.
            Log.Exception(e);
        }

        return new Dictionary<string, string>(StringComparer.Ordinal);
    }
}
