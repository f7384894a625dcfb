using Tindervale.Client.Core;
using Tindervale.Client.Core.Localization;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Localization;
using static Tindervale.Client.UI.Widgets.Blocks;

namespace Tindervale.Client.Menu.Shell;

/// <summary>Says in a list what the player can do. As long as he cannot, the level that opens it stands below.</summary>
public sealed class PlaceCaption : SceneComponentBase
{
    private LocalizedText _text = null!;
    private LocalizedText _openingText = null!;
    private SceneObject _opening = null!;

    public static RectTransform Build(out PlaceCaption caption) =>
        Column(
            PaperText(size: Letters.Counter).FromLeft().Gives(out LocalizedText text),
            Row(Icon("icons/lock", 52f), PaperText().FromLeft().Gives(out LocalizedText openingText))
                .Spaced(10f).Aligned(Alignment.Left).Off().As(out var opening))
        .Spaced(4f).Aligned(Alignment.Left)
        .With(out caption, view => (view._text, view._openingText, view._opening) = (text, openingText, opening.Object));

    /// <param name="term">What he can do.</param>
    /// <param name="levelToWin">The level that he must win first; 0 for none.</param>
    public void Render(string term, int levelToWin)
    {
        _text.Term = term;
        _opening.SetActive(levelToWin > 0);
        if (levelToWin > 0) _openingText.SetText(LocalizationKeys.Common.COMPLETE_LEVEL0, levelToWin);
    }
}
