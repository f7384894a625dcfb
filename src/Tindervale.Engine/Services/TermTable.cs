namespace Tindervale.Engine.Services;

/// <summary>
/// All shown texts: terms named "Group/KEY" with one column for each language, read from texts/Group.csv.
/// </summary>
public static class TermTable
{
    public const string ParameterPrefix = "{[";
    public const string ParameterSuffix = "]}";

    private static readonly Dictionary<string, string?[]> s_terms = new(StringComparer.Ordinal);
    private static readonly List<string> s_languages = [];

    private static bool s_loaded;
    private static string s_language = "";
    private static int s_column;

    /// <summary>Raised after the language or the table changed, so that shown texts can follow.</summary>
    public static event Action? Changed;

    /// <summary>The name of the current language's column.</summary>
    public static string Language
    {
        get
        {
            EnsureLoaded();
            return s_language;
        }
        set
        {
            EnsureLoaded();
            var column = ColumnOf(value);
            if (column < 0) return;
            s_column = column;
            s_language = s_languages[column];
            Changed?.Invoke();
        }
    }

    public static IEnumerable<string> Terms
    {
        get
        {
            EnsureLoaded();
            return s_terms.Keys;
        }
    }

    /// <summary>Whether the table has the language; "English (Canada)" finds "English".</summary>
    public static bool HasLanguage(string name)
    {
        EnsureLoaded();
        return ColumnOf(name) >= 0;
    }

    public static bool Contains(string term)
    {
        EnsureLoaded();
        return s_terms.ContainsKey(term);
    }

    /// <summary>The term's text in the current language, or null.</summary>
    public static string? Translate(string term)
    {
        EnsureLoaded();
        return s_terms.TryGetValue(term, out var texts) && s_column < texts.Length ? texts[s_column] : null;
    }

    /// <summary>Puts a value in the place of the parameter of that name or number.</summary>
    public static string Fill(string text, string parameter, string? value) =>
        text.Replace(ParameterPrefix + parameter + ParameterSuffix, value, StringComparison.Ordinal);

    /// <summary>Adds the rows of a table: a header with Key and the languages, then a line for each term.</summary>
    public static void Add(string group, string csv)
    {
        s_loaded = true;
        Csv.TryReadRows(csv, out var rows);
        if (rows.Count == 0) return;
        var columns = rows[0].Skip(1).Select(ColumnFor).ToArray();
        foreach (var row in rows.Skip(1))
        {
            if (row[0].Length == 0) continue;
            var texts = new string?[s_languages.Count];
            for (var i = 0; i < columns.Length && i + 1 < row.Count; i++) texts[columns[i]] = row[i + 1].Length > 0 ? row[i + 1] : null;
            s_terms[group.Length > 0 ? group + "/" + row[0] : row[0]] = texts;
        }

        if (s_language.Length == 0 && s_languages.Count > 0) s_language = s_languages[0];
    }

    /// <summary>Empties the table; the next use reads the content folder again unless rows were added before.</summary>
    public static void Reset()
    {
        s_terms.Clear();
        s_languages.Clear();
        s_loaded = false;
        s_language = "";
        s_column = 0;
        Changed = null;
    }

    private static void EnsureLoaded()
    {
        if (s_loaded) return;
        s_loaded = true;
        foreach (var file in Resources.List("texts", "*.csv")) Add(Path.GetFileNameWithoutExtension(file), Resources.ReadText(file));
    }

    private static int ColumnOf(string name)
    {
        var column = s_languages.FindIndex(l => string.Equals(l, name, StringComparison.OrdinalIgnoreCase));
        if (column >= 0) return column;
        var region = name.IndexOf('(');
        return region > 0 ? ColumnOf(name[..region].TrimEnd()) : -1;
    }

    private static int ColumnFor(string language)
    {
        var column = s_languages.IndexOf(language);
        if (column >= 0) return column;
        s_languages.Add(language);
        return s_languages.Count - 1;
    }
}
