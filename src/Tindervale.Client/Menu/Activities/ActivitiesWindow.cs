/*
 * Builds the popup that lists the activities and exposes its column and tile template, from which
 * ActivitiesPresenter makes the tiles. Build fills the private fields while it puts the elements
 * together, and OnWake then ties the back button to Close.
 */
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;

namespace Tindervale.Client.Menu.Activities;

/// <summary>Lists the side modes that the player can enter, and what is still to come.</summary>
public sealed class ActivitiesWindow : BaseWindow
{
    public static readonly Template<ActivitiesWindow> Template = new("ActivitiesWindow", () => Build().Object);

    private Template<ActivityButtonView> _viewTemplate = null!;
    private RectTransform _content = null!;
    private Button _backButton = null!;

    public Template<ActivityButtonView> ViewTemplate => _viewTemplate;

    public RectTransform Content => _content;

    protected override void OnWake()
    {
        base.OnWake();
        _backButton.Clicked += Close;
    }

    private static RectTransform Build()
    {
        var window = Popup("Activities", out ActivitiesWindow view).With<ActivitiesPresenterBinding>();
        // The dungeon tile serves for every entry; the field has the base type, so users must
        // check for the derived one before using its extras.
        view._viewTemplate = DungeonsButtonView.Template;
        return window.Holds(
            Panel(
                Ribbon("Common/DUNGEON", "violet"),
                CloseButton().Gives(out view._backButton),
                Column().As(out view._content)));
    }
}
