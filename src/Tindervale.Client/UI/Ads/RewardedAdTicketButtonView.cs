/*
 * Swaps a button's picture and label between its usual state and a ticket state. SetTicketMode
 * first remembers the usual label, then either puts a ticket term on the localized text or
 * rewrites the usual label. The remembered values let it be called repeatedly, in either
 * direction.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;

namespace Tindervale.Client.UI.Ads;

/// <summary>Switches a button between watching an ad and spending a ticket.</summary>
public sealed class RewardedAdTicketButtonView : Component
{
    private const string ClaimPrefix = "Claim";
    private const string FreePrefix = "Free";

    public Image? adImage;
    public Image? ticketImage;

    /// <summary>The button's label; defaults to the first text among the children.</summary>
    public TextLabel? labelText;

    public bool replaceLocalizationKey;
    public string ticketLocalizationKey = "";

    private LocalizedText? _labelLocalize;
    private string? _defaultLabel;
    private string? _defaultLocalizationKey;

    public void SetTicketMode(bool isTicketMode)
    {
        CaptureDefaults();
        adImage?.Object.SetActive(!isTicketMode);
        ticketImage?.Object.SetActive(isTicketMode);
        // The ticket term is used only if replacing is switched on, the term is not blank and the
        // label is localized. Otherwise the usual text is restored first and then, in ticket mode,
        // has its first word changed.
        if (isTicketMode && replaceLocalizationKey && !string.IsNullOrWhiteSpace(ticketLocalizationKey) && _labelLocalize.IsAlive())
            _labelLocalize.Term = ticketLocalizationKey.Trim();
        else if (labelText.IsAlive() && RestoreUsualLabel() is { } usual) labelText.Text = isTicketMode ? ToFreeLabel(usual) : usual;
    }

    /// <summary>Returns the normal label, translated again since the language may have changed.</summary>
    private string? RestoreUsualLabel()
    {
        // Without a remembered term there is nothing to translate, so the captured text is used.
        // It is null if no label was found, and the caller then leaves the text alone.
        if (_defaultLocalizationKey is null || !_labelLocalize.IsAlive()) return _defaultLabel;
        _labelLocalize.Term = _defaultLocalizationKey;
        _labelLocalize.UpdateLabel();
        return labelText!.Text;
    }

    /// <summary>"Claim x2" becomes "Free x2"; any other text stays.</summary>
    private static string ToFreeLabel(string label)
    {
        var text = label.AsSpan().TrimStart();
        var isClaim = text.StartsWith(ClaimPrefix, StringComparison.OrdinalIgnoreCase)
            && (text.Length == ClaimPrefix.Length || char.IsWhiteSpace(text[ClaimPrefix.Length]));
        // The part before the trimmed text is kept, so "  Claim x2" becomes "  Free x2". "Claimed"
        // stays as it is, because a letter follows the prefix.
        return isClaim ? string.Concat(label.AsSpan(0, label.Length - text.Length), FreePrefix, text[ClaimPrefix.Length..]) : label;
    }

    private void CaptureDefaults()
    {
        // Captures only once, since a later call could take the ticket text for the usual one. If
        // no label was found, the field is still null and the next call searches again.
        if (_defaultLabel is not null) return;
        if (!labelText.IsAlive()) labelText = Object.Find<TextLabel>(inactive: true);
        if (!labelText.IsAlive()) return;
        _defaultLabel = labelText.Text;
        _labelLocalize = labelText.Object.Get<LocalizedText>();
        if (!string.IsNullOrWhiteSpace(_labelLocalize?.Term)) _defaultLocalizationKey = _labelLocalize.Term;
    }
}
