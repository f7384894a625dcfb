using Tindervale.Engine.Services;

namespace Tindervale.Gameplay.Content;

/// <summary>A content file that is being read on another thread.</summary>
/// <param name="createDefault">Stands in for a file that is not there, which otherwise is an error.</param>
internal sealed class ContentReading<T>(string name, Func<T>? createDefault = null) where T : class
{
    private readonly Task<T> _reading = Task.Run(() =>
    {
        var file = $"data/{name}.json";
        return createDefault is null || Resources.Exists(file) ? ContentJson.Read<T>(file) : createDefault();
    });

    /// <summary>Waits for the record; if it is an asset, it is named after its file and its load callback is called.</summary>
    /// <param name="complete">Adds what no file can hold, before the asset's load callback.</param>
    public T Finish(Action<T>? complete = null)
    {
        var record = _reading.GetAwaiter().GetResult();
        complete?.Invoke(record);
        if (record is DataAsset asset) asset.Loaded(asset.Name.Length > 0 ? "" : name);
        return record;
    }
}

internal static class DataAssetExtensions
{
    public static T Loaded<T>(this T asset, string name = "") where T : DataAsset
    {
        if (name.Length > 0) asset.Name = name;
        asset.OnLoaded();
        return asset;
    }
}
