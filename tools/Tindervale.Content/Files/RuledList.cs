using Newtonsoft.Json.Linq;

namespace Tindervale.Content.Files;

/// <summary>Something in a content file that follows a rule.</summary>
internal interface IContentRule
{
    /// <summary>The file without folder and extension.</summary>
    string File { get; }

    /// <summary>Writes the rule's records into the file; returns the names of those that changed.</summary>
    IReadOnlyList<string> Apply(JObject content);
}

/// <summary>
/// A list whose records a rule makes. Records named in <paramref name="byHand"/> are the designer's: they stay as they
/// stand in the file.
/// </summary>
/// <param name="list">The way to the list in the file, such as "main.entries".</param>
/// <param name="key">The members that together name a record.</param>
internal sealed class RuledList(string file, string list, string[] key, Func<IEnumerable<object>> records, params string[] byHand)
    : IContentRule
{
    public string File => file;

    public IReadOnlyList<string> Apply(JObject content)
    {
        var old = (content.SelectToken(list) as JArray ?? []).OfType<JObject>().ToDictionary(KeyOf);
        var changed = new List<string>();
        var written = new JArray();
        foreach (var name in byHand)
        {
            if (!old.ContainsKey(name)) throw new InvalidOperationException($"{file}.json has no '{name}', which is made by hand.");
        }

        foreach (var record in records().Select(record => Tokens.Of(record, key)))
        {
            var name = KeyOf(record);
            var isKept = old.TryGetValue(name, out var before) && byHand.Contains(name);
            if (!isKept && !JToken.DeepEquals(before, record)) changed.Add(name);
            written.Add(isKept ? before! : record);
        }

        Owner(content)[list[(list.LastIndexOf('.') + 1)..]] = written;
        return changed;
    }

    /// <summary>The object that holds the list; made where the file has none yet.</summary>
    private JObject Owner(JObject content)
    {
        foreach (var member in list.Split('.').SkipLast(1)) content = (JObject)(content[member] ??= new JObject());
        return content;
    }

    private string KeyOf(JObject record) => string.Join(':', key.Select(member => (string?)record[member]));
}
