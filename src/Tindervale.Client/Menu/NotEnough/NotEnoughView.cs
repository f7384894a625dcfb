/*
 * Builds and fills the popup that tells the player what is missing and lists where to earn it.
 * Build creates the window and loads a table from source key to row templates; Render then looks
 * up the key, creates the rows and picks the title and the buttons that suit them. If the shop is
 * among the sources, the player can choose to go there, which is raised as ShopRequested for the
 * presenter to handle. A key that the table lacks still gives a working popup, with general text
 * and no rows.
 */
using Tindervale.Client.Core;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Rewards;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Menu.NotEnough;

/// <summary>Shows what the player lacks and where to get it.</summary>
public sealed class NotEnoughView : BaseWindow
{
    public static readonly Template<NotEnoughView> Template = new("NotEnoughView", () => Build().Object);

    /// <summary>What to list for each currency or kind of item.</summary>
    private Dictionary<string, List<Template<CurrencySourceItem>>> _sourceTemplatesByCurrency = null!;

    private SizeImageAdapter _mainCurrencyImageAdapter = null!;
    private LocalizedText _needText = null!;
    private RectTransform _contentItem = null!;
    private Button _noButton = null!;
    private Button _yesButton = null!;
    private Button _gotItButton = null!;
    private UiForceRebuildView _uiForceRebuilder = null!;
    private Button _closeButton = null!;
    private ModeGameObjectToggle _shopToggle = null!;

    /// <summary>
    /// Raised by the yes button, which does not call Close as the other three buttons do.
    /// </summary>
    public event Action? ShopRequested;

    /// <param name="getLevelToWin">Returns the level that opens a source; 0 if it is open.</param>
    public void Render(
        string sourceKey, RewardKind rewardKind, string rewardId, RewardVisualService rewardVisualService,
        Func<CurrencySourceType, int> getLevelToWin)
    {
        // Removes the rows of an earlier Render; otherwise the new ones would be added below them.
        Lifetime.DestroyChildren(_contentItem);
        // A missing sprite is only logged. The picture is then left as it was, and the text, rows
        // and buttons are still filled in.
        if (rewardVisualService.TryGetSpriteData(rewardKind, rewardId, out var spriteData)) _mainCurrencyImageAdapter.SetSprite(spriteData);
        else Log.Warning($"NotEnoughView could not resolve reward sprite for '{rewardKind}:{rewardId}'.", this);
        // The table also decides whether a text of its own is used: a listed key "gems" would give
        // "Camp/NEED_GEMS", an unlisted one the general term.
        _needText.Term = _sourceTemplatesByCurrency.ContainsKey(sourceKey) ? $"Camp/NEED_{sourceKey.ToUpperInvariant()}" : "Camp/NOT_ENOUGH";
        // CreateSources both fills the list and returns the mode: with a shop row the player gets
        // the pair of buttons, without one the single "got it" button.
        _shopToggle.SetActiveMode(CreateSources(sourceKey, getLevelToWin));
        // Comes last because the new rows and the switched buttons both change the size of the
        // content.
        _uiForceRebuilder.ForceRebuild();
    }

    protected override void OnWake()
    {
        base.OnWake();
        _noButton.Clicked += Close;
        _gotItButton.Clicked += Close;
        _closeButton.Clicked += Close;
        _yesButton.Clicked += HandleYesClicked;
    }

    protected override void ValidateDependencies() => RequireNotNull(_sourceTemplatesByCurrency, nameof(_sourceTemplatesByCurrency));

    private static RectTransform Build()
    {
        // The view is handed out before its children are made, so that the Gives and As calls
        // below can store each child straight in its field.
        var window = Popup("NotEnough", out NotEnoughView view).With<NotEnoughBinding>().With(out view._uiForceRebuilder);
        view._sourceTemplatesByCurrency = LoadSources();
        return window.Holds(
            Panel(
                Ribbon("Camp/NOT_ENOUGH", "blue"),
                CloseButton().Gives(out view._closeButton),
                Framed(
                    Element("Night").Fill().With<Image>(image => image.Color = Palette.Lining),
                    Icon("ui/rays").At(Alignment.Center, 1200f, 1200f, 0f, 46f).Colored(Palette.Violet),
                    Text(size: Letters.Button).Along(Edge.Bottom, 80f, 24f, 30f).Gives(out view._needText),
                    Icon(null).At(Alignment.Center, 250f, 250f, 0f, 46f).With<SizeImageAdapter>(adapter => adapter._image = adapter.Object.Get<Image>())
                        .Gives(out view._mainCurrencyImageAdapter)).Tall(430f),
                PaperText("Camp/WHERE_TO_GET", Letters.Counter),
                Column().As(out view._contentItem),
                Row(
                    QuietButton("Camp/NOT_NOW").Gives(out view._noButton),
                    MainButton("Camp/TO_SHOP").Gives(out view._yesButton)).As(out var choice),
                MainButton("Camp/GOT_IT").Gives(out view._gotItButton).As(out var answer)))
            .Toggles(choice, answer).Gives(out view._shopToggle);
    }

    private static Dictionary<string, List<Template<CurrencySourceItem>>> LoadSources()
    {
        // One template is made for each source type and shared by all the currencies that list it.
        // Two enum members with the same number would make ToDictionary throw over a duplicate
        // key.
        var templates = Enum.GetValues<CurrencySourceType>().ToDictionary(type => type, CurrencySourceItem.TemplateOf);
        // The order of types in the data is the order of the rows. The lists are built at once, so
        // a type without a template throws here, while the window is being built, and not later in
        // Render.
        return ContentJson.Read<Dictionary<string, CurrencySourceType[]>>("data/currency-sources.json")
            .ToDictionary(entry => entry.Key, entry => entry.Value.Select(type => templates[type]).ToList());
    }

    /// <summary>Creates the source rows. Returns whether the shop is among them.</summary>
    private bool CreateSources(string sourceKey, Func<CurrencySourceType, int> getLevelToWin)
    {
        // An unknown key counts as having no shop, so the popup ends up with the single button.
        if (!_sourceTemplatesByCurrency.TryGetValue(sourceKey, out var sources))
        {
            Log.Warning($"NotEnoughView has no source templates for '{sourceKey}'.", this);
            return false;
        }

        var hasShop = false;
        foreach (var source in sources)
        {
            var row = Templates.Create(source, _contentItem);
            row.Render(getLevelToWin(row.SourceType));
            // Once true, this stays true while the loop goes on to draw the remaining rows:
            // Battle, Shop, Mine gives false, true, true.
            hasShop |= row.SourceType == CurrencySourceType.Shop;
        }

        return hasShop;
    }

    private void HandleYesClicked() => ShopRequested?.Invoke();
}
