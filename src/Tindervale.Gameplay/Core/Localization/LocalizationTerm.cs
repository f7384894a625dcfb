namespace Tindervale.Gameplay.Core.Localization;

/// <summary>The name of one text: its group in the term table and its key there.</summary>
public readonly record struct LocalizationTerm
{
    private readonly string? _key;
    private readonly string? _group;

    public LocalizationTerm(string? key, string? group)
    {
        _key = key;
        _group = group;
    }

    public string Key => _key ?? "";

    public string Group => _group ?? "";

    public string FullKey => GameLocalization.GetTermWithGroup(Key, Group);
}
