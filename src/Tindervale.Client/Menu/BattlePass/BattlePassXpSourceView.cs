/*
 * Builds the popup that explains where pass experience comes from. On waking it creates one item
 * per configured source, together with the level that source needs, and both buttons raise the
 * same event, which leaves the closing to the presenter.
 */
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.BattlePass;
using static Tindervale.Client.UI.Widgets.Blocks;

namespace Tindervale.Client.Menu.BattlePass;

/// <summary>The popup that lists the sources of pass experience.</summary>
public sealed class BattlePassXpSourceView : BaseWindow
{
    public static readonly Template<BattlePassXpSourceView> Template = new("BattlePassXpSourceView", () => Build().Object);

    private readonly Template<XpSourceViewItem> _itemPrefab = XpSourceViewItem.Template;

    [Inject] private readonly BattlePassXpSourceConfigSO _config = null!;
    [Inject] private readonly MenuPlaces _menuPlaces = null!;

    private Button _closeButton = null!;
    private Button _okButton = null!;
    private RectTransform _contentContainer = null!;

    /// <summary>
    /// Hides an inherited member of the same name, so code that holds this window as a BaseWindow
    /// reaches that one instead.
    /// </summary>
    public new event Action? CloseRequested;

    protected override void OnWake()
    {
        base.OnWake();
        // Clears the container first, so that the list holds nothing but the entries created
        // below.
        Lifetime.DestroyChildren(_contentContainer);
        foreach (var entry in _config.Entries)
        {
            // Empty slots in the config are skipped. Items are made once, on waking, so later
            // changes to the entries do not show in this instance.
            if (entry is not null) Templates.Create(_itemPrefab, _contentContainer).Render(entry, GetLevelToWin(entry.source));
        }

        _closeButton.Clicked += HandleCloseClicked;
        _okButton.Clicked += HandleCloseClicked;
    }

    private static RectTransform Build() =>
        Popup("BattlePassXpSources", out BattlePassXpSourceView view).With<BattlePassXpSourceBinding>().Holds(
            Panel(
                Ribbon("BattlePass/XP_TITLE", "blue"),
                CloseButton().Gives(out view._closeButton),
                Column().As(out view._contentContainer),
                MainButton("BattlePass/OK").Gives(out view._okButton)));

    /// <summary>
    /// Two sources are tied to a menu place and take their level from it; the rest yield 0.
    /// </summary>
    private int GetLevelToWin(BattlePassXpSource source) => source switch
    {
        BattlePassXpSource.DungeonLevelWon => _menuPlaces.GetLevelToWin(MenuPlace.Dungeons),
        BattlePassXpSource.AutoGrindRewardsClaimed => _menuPlaces.GetLevelToWin(MenuPlace.Mine),
        _ => 0,
    };

    private void HandleCloseClicked() => CloseRequested?.Invoke();
}
