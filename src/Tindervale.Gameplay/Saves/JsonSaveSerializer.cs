/*
 * Turns save documents into JSON text and back through SaveJson, logging exceptions and answering
 * false instead of passing them on. Before a text is read as a save, HasSection scans its tokens
 * for at least one of the main sections.
 */
using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Saves.Format;

namespace Tindervale.Gameplay.Saves;

public sealed class JsonSaveSerializer
{
    private static readonly HashSet<string> s_sections =
        new([nameof(SaveData.Player), nameof(SaveData.Progress), nameof(SaveData.Settings)], StringComparer.Ordinal);

    public bool TrySerialize(SaveData saveData, [NotNullWhen(true)] out string? json)
    {
        json = null;
        try
        {
            json = SaveJson.Write(saveData);
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }

        return !string.IsNullOrWhiteSpace(json);
    }

    /// <summary>Refuses what is no save. A text with one wrong value is refused as a whole.</summary>
    public bool TryDeserialize(string? json, [NotNullWhen(true)] out SaveData? saveData)
    {
        saveData = null;
        try
        {
            if (!string.IsNullOrWhiteSpace(json) && HasSection(json)) saveData = SaveJson.Read<SaveData>(json);
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }

        return saveData is not null;
    }

    /// <summary>
    /// An empty object gives false without a log entry, while an array or broken text throws, which
    /// TryDeserialize catches and logs.
    /// </summary>
    private static bool HasSection(string json)
    {
        using var reader = new JsonTextReader(new StringReader(json));
        reader.Read();
        if (reader.TokenType != JsonToken.StartObject) throw new JsonReaderException("A save file must hold one JSON object.");
        while (reader.Read())
        {
            if (reader.TokenType != JsonToken.PropertyName) continue;
            if (s_sections.Contains((string)reader.Value!)) return true;
            // Steps over the whole value, so that a "Player" nested in another property does not
            // count as a section.
            reader.Skip();
        }

        return false;
    }
}
