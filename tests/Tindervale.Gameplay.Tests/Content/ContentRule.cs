using System.Reflection;
using Tindervale.Gameplay.Content;

namespace Tindervale.Gameplay.Tests.Content;

/// <summary>Something wrong in a content file.</summary>
/// <param name="Place">File, record and field. A file of content/data goes by its bare name, any other by its path in content/.</param>
public readonly record struct ContentFault(string Place, string Text)
{
    /// <summary>The file to open, as a path in content/.</summary>
    public string File => FirstWord.Contains('/') ? FirstWord : $"data/{FirstWord}.json";

    private string FirstWord => Place.Split(',', ' ')[0];

    public override string ToString() => $"content/{File}{Place[FirstWord.Length..]}: {Text}";
}

/// <summary>One thing that must hold for all content. A new rule is a new class; it is found by itself.</summary>
internal abstract class ContentRule
{
    public static IReadOnlyList<Type> All { get; } =
    [
        .. Assembly.GetExecutingAssembly().GetTypes()
            .Where(type => type is { IsAbstract: false } && type.IsAssignableTo(typeof(ContentRule)))
            .OrderBy(type => type.Name, StringComparer.Ordinal),
    ];

    public abstract IEnumerable<ContentFault> FindFaults(GameContent content);
}
