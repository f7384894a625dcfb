/*
 * Checks how rewards are laid out in a panel and when a single slot hides itself. The stage hosts
 * the views and is also handed to them when they are filled. Positions are compared as exact
 * numbers, so a change to slot size, spacing or margins shows up here.
 */
using System.Numerics;
using Tindervale.Client.Tests.UI.Widgets;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Widgets;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.Rewards;
using Xunit;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Tests.UI.Rewards;

public sealed class RewardPanelViewTests : IDisposable
{
    private readonly InterfaceStage _stage = new();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Rewards_stand_in_centred_rows()
    {
        _stage.Show(Element("Panel").At(Alignment.Center, 1000, 100).As(out var area).Holds(Element("Items").As(out var items))
            .With(out RewardPanelView panel, p => p.itemsRoot = items));
        var rewards = Enumerable.Range(1, 5).Select(i => new Reward(RewardKind.Currency, "soft", i)).ToArray();
        // One text is given for five rewards: it replaces the first amount, and the others show
        // their own.
        panel.Show(rewards, _stage, ["many"]);
        Assert.Equal((462f, 300f), (area.Size.Y, items.Size.Y));
        Assert.Equal(["many", "2", "3", "4", "5"], Enumerable.Range(0, 5).Select(i => items.ChildAt(i).Object.Find<TextLabel>()!.Text));
        // Four fit in a row, 180 apart from -270 to 270, and the fifth stands alone in the middle
        // of the next. Rows are 168 apart, so the centres lie at 66 and 234 in a height of 300.
        Assert.Equal(new Vector2(-270f, -66f), ((RectTransform)items.ChildAt(0)).AnchoredPosition);
        Assert.Equal(new Vector2(0f, -234f), ((RectTransform)items.ChildAt(4)).AnchoredPosition);

        Assert.True(panel.TryGetRewardItem(rewards[4], out var last) && last == items.ChildAt(4));
        // Items are found by the reward object itself; a copy with the same content does not
        // count.
        Assert.False(panel.TryGetRewardItem(rewards[4].Clone(), out _));
        // An empty list removes the old items and hides the panel.
        panel.Show([], _stage);
        Assert.Equal((false, 0), (panel.Object.ActiveSelf, items.ChildCount));
    }

    [Theory]
    [InlineData("soft", 5, true)]
    [InlineData("soft", 0, false)]
    [InlineData(" ", 5, false)]
    public void A_slot_hides_what_is_no_reward(string id, int amount, bool isShown)
    {
        _stage.Show(Reward().Gives(out RewardSlot slot));
        // A blank id hides the slot just as an amount of zero does. A shown slot that is not
        // interactable still shows its count.
        slot.SetReward(new Reward(RewardKind.Currency, id, amount), _stage, isInteractable: false);
        Assert.Equal(isShown, slot.Object.ActiveSelf);
        if (isShown) Assert.Equal(("5", false), (slot.CountText.Text, slot.Button.Interactable));
    }
}
