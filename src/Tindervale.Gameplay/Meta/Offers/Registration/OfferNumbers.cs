using System.Globalization;

namespace Tindervale.Gameplay.Meta.Offers.Registration;

/// <summary>Numbers as authors write them, with a point or a comma.</summary>
internal static class OfferNumbers
{
    public static bool TryParse(string text, out float number) => float.TryParse(
        text.Replace(',', '.'), NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out number);
}
