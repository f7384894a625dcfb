/*
 * Builds the widget tree of the run progress prompt, a dimmer followed by the panel, and stores
 * the widgets in the private fields that Render, Show, Hide and the click handlers use.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.UI.ResumePrompt;

public sealed partial class RunProgressPromptView
{
    public static readonly Template<RunProgressPromptView> Template = new("RunProgressPromptView", () => Build().Object);

    /// <summary>
    /// The dimmer is a sibling of the panel, so _content can be switched without it. Each button
    /// gives out its label too, because Render sets both labels.
    /// </summary>
    private static RectTransform Build() =>
        Popup("RunProgressPrompt", out RunProgressPromptView view).Holds(
            Element("Dimmer").Fill().With(out view._dimmerImage, image => image.Color = Color.Clear),
            Panel(
                Ribbon().Gives(out view._titleText),
                PaperText(size: Letters.Heading).Wrapped().Gives(out view._messageText),
                Box(Row(Icon("icons/flag"), PaperText(size: Letters.Counter).Gives(out view._pointText))),
                Row(
                    QuietButton().Gives(out view._surrenderButton).Gives(out view._surrenderButtonText),
                    MainButton().Gives(out view._continueButton).Gives(out view._continueButtonText)))
            .Gives(out view._content));
}
