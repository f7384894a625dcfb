/*
 * Builds one panel out of the blocks that windows are made of, fills them with sample values and
 * saves a picture of it. The blocks are nested in a single expression, and Gives hands out the
 * parts that need a value afterwards. After that the test checks that the panel fits the height of
 * the canvas and that nothing was logged as a warning or worse.
 */
using Tindervale.Client.Core;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.Core;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Rewards;
using Xunit;
using static Tindervale.Client.UI.Widgets.Blocks;

namespace Tindervale.Client.Tests.UI.Widgets;

public sealed class BlocksTests : IDisposable
{
    private readonly InterfaceStage _stage = new();

    public void Dispose() => _stage.Dispose();

    /// <summary>The picture blocks.png shows what there is to build windows with.</summary>
    [Fact]
    public void All_blocks_find_room_in_one_window()
    {
        _stage.Show(Panel(
            Ribbon("Common/QUESTS", "violet"),
            CloseButton(),
            Row(
                Pill("icons/currency-soft").Gives(out TextLabel coins),
                Pill("icons/currency-energy").Gives(out TextLabel energy),
                RoundButton("icons/settings").Holds(Marker())),
            MainButton("Common/CONTINUE", "icons/flag").Breathes(),
            Row(ClaimButton("Common/CLAIM"), OtherButton("Common/RESTART")),
            Row(PriceButton("soft", "hard").Gives(out Client.UI.Widgets.PriceButton prices), CapAdButton("Common/GO")),
            Row(OtherButton("Common/CLAIMED").Gives(out Button notNow), TileButton("icons/terms", "Common/TERMS")),
            Bar("gold", out var progress),
            Row(Reward().Gives(out RewardSlot slot), Reward("ui/slot-gold"), Reward("ui/slot-epic")),
            Tabbed(
                Row(Tab("Common/MINE").Gives(out ModeGameObjectToggle chosenTab), Tab("Common/QUESTS"), Tab("Common/DUNGEON")),
                Scroll(
                    330f,
                    ListRow(Icon("icons/quests"), PaperText("Common/AUTOGRIND_TEXT").Wrapped().FromLeft(), OtherButton("Common/GO").Wide(240f)),
                    ListRow("ui/row-ready", Icon("icons/quests"), PaperText("Common/MINE").FromLeft(), ClaimButton("Common/CLAIM").Wide(300f))))));
        (coins.Text, energy.Text) = ("1250", "20/25");
        // One price can be paid and the other cannot, so that the picture shows both looks side by
        // side.
        prices.SetPrices([new(250, true), new(40, false)]);
        // Switched off only to have the disabled look in the picture as well.
        notNow.Interactable = false;
        progress.FillAmount = 0.6f;
        slot.SetReward(new Reward(RewardKind.Currency, "hard", 15), _stage, isInteractable: true);
        chosenTab.SetActiveMode(true);
        // The values are set before these steps, so the picture and the measurements below include
        // them.
        _stage.Host.Step(2);
        _stage.Host.SavePng("blocks.png");

        var screen = _stage.Canvas.Rect;
        // The panel is reached through the first ContentSizeFitter that is found, so a block with
        // a fitter of its own placed ahead of it would be measured instead. Its bounds are taken
        // in the canvas's coordinates to be comparable with the screen.
        var panel = ((RectTransform)_stage.Host.Find<ContentSizeFitter>()!.Transform).BoundsIn(_stage.Canvas);
        // Only the height is checked, and the panel has to leave some room at both ends: touching
        // the edge fails.
        Assert.True(panel.Y > screen.Y && panel.MaxY < screen.MaxY);
        Assert.DoesNotContain(_stage.Host.Log, line => line.Level >= LogLevel.Warning);
    }
}
