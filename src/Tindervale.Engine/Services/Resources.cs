using System.Collections.Concurrent;

namespace Tindervale.Engine.Services;

/// <summary>The authored files that lie beside the program, and the assets built in code and registered by path.</summary>
public static class Resources
{
    private static readonly ConcurrentDictionary<string, object> s_assets = new(StringComparer.Ordinal);
    private static readonly ConcurrentDictionary<string, string> s_texts = new(StringComparer.Ordinal);

    /// <summary>The folder with data, texts, art, fonts and sounds.</summary>
    public static string Folder { get; set; } = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>
    /// A table by its path without extension: "Configs/shop_config" is shop-config.json. Null when there is none.
    /// </summary>
    public static TextAsset? Text(string path)
    {
        if (string.IsNullOrWhiteSpace(path)) return null;
        var name = path[(path.LastIndexOf('/') + 1)..];
        if (s_texts.TryGetValue(path, out var given)) return new TextAsset(name, given);
        var file = "data/" + name.Replace('_', '-') + ".json";
        return Exists(file) ? new TextAsset(name, ReadText(file)) : null;
    }

    /// <summary>Serves <paramref name="text"/> in place of a file; null restores the file. For tests and developer tools.</summary>
    public static void ReplaceText(string path, string? text)
    {
        if (text is null) s_texts.TryRemove(path, out _);
        else s_texts[path] = text;
    }

    public static T? Asset<T>(string path) where T : class => s_assets.TryGetValue(path, out var asset) ? asset as T : null;

    public static void Register(string path, object asset) => s_assets[path] = asset;

    /// <summary>Forgets registered assets and replaced texts, so that one run of the game leaves nothing to the next.</summary>
    public static void Reset()
    {
        s_assets.Clear();
        s_texts.Clear();
    }

    /// <summary>Whether an authored file is there; the path starts at <see cref="Folder"/>.</summary>
    public static bool Exists(string file) => File.Exists(Path.Combine(Folder, file));

    public static string ReadText(string file) => File.ReadAllText(Path.Combine(Folder, file));

    public static Stream OpenRead(string file) => File.OpenRead(Path.Combine(Folder, file));

    /// <summary>Paths, from <see cref="Folder"/>, of the files below a folder, sorted.</summary>
    public static IReadOnlyList<string> List(string folder, string pattern = "*")
    {
        var root = Path.Combine(Folder, folder);
        if (!Directory.Exists(root)) return [];
        return Directory.EnumerateFiles(root, pattern, SearchOption.AllDirectories)
            .Select(f => Path.GetRelativePath(Folder, f).Replace('\\', '/'))
            .Order(StringComparer.Ordinal)
            .ToArray();
    }
}
