using Tindervale.Content.Files;

namespace Tindervale.Content.Rules;

/// <summary>The icon of each kind of perk, which is drawn under its name.</summary>
internal static class PerkIcons
{
    public static IContentRule Rule { get; } = new RuledList("perks", "icons", ["perkKind"], static () =>
        new ContentFile("perks").Content.SelectTokens("database.perks[*].perkKind").Select(kind => (string?)kind).Distinct()
            .Select(kind => new Row { perkKind = kind, sprite = "icons/perk-" + kind }));

    private sealed class Row
    {
        public string? perkKind;
        public string? sprite;
    }
}
