/*
 * Draws a card's kill progress as a bar, a text, a colour and one of two images, all from a single
 * WeaponCardState.
 */
using Tindervale.Client.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;

namespace Tindervale.Client.Menu.Collection;

/// <summary>How many of the kills that the next level asks for a weapon has.</summary>
public sealed class WeaponCardProgress : SceneComponentBase
{
    internal ImageProgressBar _imageProgressBar = null!;
    internal TextLabel _progressText = null!;

    /// <summary>Switches the bar's colour when the weapon has enough kills.</summary>
    internal ModeGameObjectToggle _colorToggle = null!;

    internal SceneObject? _skillImage;
    internal SceneObject? _arrowImage;

    public void UpdateView(in WeaponCardState state)
    {
        var current = Math.Max(state.CurrentXp, 0);
        var required = state.RequiredXpForNextLevel;
        // A requirement below 1 marks the highest level. It gives a full bar and the MAX term, and
        // keeps the division below from dividing by zero. With 3 of 12 kills the bar gets 0.25 and
        // the text is "3/12".
        var isAtMaxLevel = required < 1;
        _imageProgressBar.SetProgress(isAtMaxLevel ? 1f : (float)current / required);
        _progressText.Object.Get<LocalizedText>()!.Term = isAtMaxLevel ? LocalizationKeys.Common.MAX.FullKey : "";
        if (!isAtMaxLevel) _progressText.Text = FormattableString.Invariant($"{current}/{required}");
        // This also holds at the highest level, where the requirement is below 1 and current is at
        // least 0.
        _colorToggle.SetActiveMode(current >= required);
        _skillImage?.SetActive(!state.CanUpgrade);
        _arrowImage?.SetActive(state.CanUpgrade);
    }
}
