using System.Globalization;

namespace Tindervale.Client.UI.Widgets;

/// <summary>Writes the amounts of currencies, prices and rewards: plain digits without groups, in every language.</summary>
public static class Amounts
{
    /// <summary>Such as "1250".</summary>
    public static string Plain(int amount) => amount.ToString(CultureInfo.InvariantCulture);

    /// <summary>Such as "x1250", for a number of things below their picture.</summary>
    public static string Times(int amount) => "x" + Plain(amount);
}
