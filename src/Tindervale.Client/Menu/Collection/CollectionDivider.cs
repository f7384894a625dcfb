/*
 * Shows a localized group name followed by the counts as "current/total". The counts are kept in
 * fields, so that ShowText can rebuild the whole line when SetProgress brings new ones, when the
 * component is enabled and when TermTable reports a change.
 */
using System.Globalization;
using Tindervale.Client.Core;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;

namespace Tindervale.Client.Menu.Collection;

/// <summary>Heads a group of cards with its name and their number.</summary>
public sealed class CollectionDivider : SceneComponentBase
{
    internal TextLabel _text = null!;

    /// <summary>True for the header of the found weapons.</summary>
    internal bool _isFound;

    private int _currentCount;
    private int _totalCount;

    public void SetProgress(int currentCount, int totalCount)
    {
        (_currentCount, _totalCount) = (Math.Max(currentCount, 0), Math.Max(totalCount, 0));
        ShowText();
    }

    protected override void OnEnable()
    {
        TermTable.Changed += ShowText;
        // A change of the terms does not reach a disabled divider, so the text is built anew here.
        ShowText();
    }

    protected override void OnDisable() => TermTable.Changed -= ShowText;

    private void ShowText()
    {
        var name = GameLocalization.GetText(_isFound ? LocalizationKeys.Common.FOUND_PP : LocalizationKeys.Common.NOT_FOUND_PP);
        _text.Text = string.Create(CultureInfo.InvariantCulture, $"{name} {_currentCount}/{_totalCount}");
    }
}
