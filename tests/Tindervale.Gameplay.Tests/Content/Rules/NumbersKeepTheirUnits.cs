using System.Text.RegularExpressions;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Content;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>Between a number and its unit stands a no-break space (U+00A0), or the unit could begin the next line.</summary>
internal sealed partial class NumbersKeepTheirUnits : ContentRule
{
    public override IEnumerable<ContentFault> FindFaults(GameContent content) =>
        from term in TermTable.Terms
        from language in (string[])["English", "Russian"]
        where Torn().IsMatch(TextsExist.TranslateTo(language, term) ?? "")
        select new ContentFault(TextsExist.PlaceOf(term), $"the {language} has a common space between a number and its unit");

    /// <summary>Seconds, the only unit that texts write behind a space.</summary>
    [GeneratedRegex(@"[\d}] [sс]\b")]
    private static partial Regex Torn();
}
