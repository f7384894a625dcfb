using System.Runtime.CompilerServices;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Tindervale.Content.Files;

/// <summary>One of the files below content/data.</summary>
internal sealed class ContentFile
{
    /// <summary>The authored files as they lie in the project, not the copies beside a program.</summary>
    public static readonly string Folder = FindFolder();

    private readonly string _path;

    public ContentFile(string name)
    {
        _path = Path.Combine(Folder, "data", name + ".json");
        using var reader = new JsonTextReader(new StringReader(File.Exists(_path) ? File.ReadAllText(_path) : "{}"))
        {
            DateParseHandling = DateParseHandling.None,
        };
        Content = JObject.Load(reader);
    }

    public JObject Content { get; }

    public void Save() => File.WriteAllText(_path, JsonLayout.Write(Content));

    private static string FindFolder([CallerFilePath] string file = "") =>
        Path.GetFullPath(Path.Combine(Path.GetDirectoryName(file)!, "..", "..", "..", "content"));
}
