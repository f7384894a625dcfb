using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Save.Format;

namespace Tindervale.Gameplay.Save;

public sealed class JsonSaveSerializer
{
    private static readonly HashSet<string> s_sections =
        new([nameof(SaveData.Player), nameof(SaveData.Progress), nameof(SaveData.Settings)], StringComparer.Ordinal);

    // PERF: one buffer for all saves. As strings, the largest ones would cost a full garbage collection every few saves.
    private readonly MemoryStream _buffer = new();

    /// <summary>Serializes a save as UTF-8; the bytes are valid until the next call.</summary>
    public bool TrySerialize(SaveData saveData, out ReadOnlyMemory<byte> json)
    {
        json = default;
        try
        {
            _buffer.SetLength(0);
            using (var writer = new StreamWriter(_buffer, leaveOpen: true)) SaveJson.Write(saveData, writer);
            json = _buffer.GetBuffer().AsMemory(0, (int)_buffer.Length);
            return true;
        }
        catch (Exception e)
        {
            Log.Exception(e);
            return false;
        }
    }

    /// <summary>Returns false for a text that is no save; one value of the wrong type rejects the whole text.</summary>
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

    private static bool HasSection(string json)
    {
        using var reader = new JsonTextReader(new StringReader(json));
        reader.Read();
        if (reader.TokenType != JsonToken.StartObject) throw new JsonReaderException("A save file must hold one JSON object.");
        while (reader.Read())
        {
            if (reader.TokenType != JsonToken.PropertyName) continue;
            if (s_sections.Contains((string)reader.Value!)) return true;
            reader.Skip();
        }

        return false;
    }
}
