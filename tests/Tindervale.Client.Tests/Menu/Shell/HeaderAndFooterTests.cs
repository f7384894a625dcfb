/*
 * Checks the bars above and below the menu by handing them policies, as windows do, and reading
 * what their views then show. The header turns a policy into counters and a title, the footer into
 * selected, locked and marked tabs. Most checks look at the result at once; the marker of the
 * talents tab is the exception, as it follows the wallet only with the next frame. Each test gets
 * its own stage with the same wallet, and some rely on its exact sum.
 */
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Shell;

public sealed class HeaderAndFooterTests : IDisposable
{
    private readonly MenuStage _stage = new((state, player) =>
    {
        state.CurrentLevelIndex = 3;
        player.Wallet.AddCurrency("soft", 1_234_567);
    });

    public void Dispose() => _stage.Dispose();

    private HeaderController Header => _stage.Shell.headerController!;

    private string Title => Header.titleText!.Object.Get<TextLabel>()!.Text;

    private FooterController Footer => _stage.Shell.footerController!;

    /// <summary>
    /// An empty wish gives the usual five counters, and squad_tokens stands for four of them. The
    /// order is that of the header's views, not of the wish: "squad_token_frost hard" shows hard
    /// first. Ids mind the case, and an unknown one such as SOFT leaves nothing instead of falling
    /// back to the usual five.
    /// </summary>
    [Theory]
    [InlineData("", "energy soft hard ads_ticket talent_token")]
    [InlineData("squad_tokens", "squad_token_physical squad_token_poison squad_token_frost squad_token_electric")]
    [InlineData("squad_token_frost hard", "hard squad_token_frost")]
    [InlineData("SOFT", "")]
    public void Windows_choose_the_counters(string wanted, string expected)
    {
        Header.ApplyPolicy(new HeaderPolicy { VisibleCurrencyIds = [.. wanted.Split(' ', StringSplitOptions.RemoveEmptyEntries)] });
        // A counter counts as shown when the header offers a place for rewards to fly to.
        var shown = Header.currencyViews.Where(view => Header.TryGetCurrencyFlightTarget(view.id, out _)).Select(view => view.id);
        Assert.Equal(expected, string.Join(' ', shown));
    }

    [Fact]
    public void Counters_show_numbers_and_tell_where_rewards_land()
    {
        Header.ApplyPolicy(null);
        Assert.Equal("1234567", _stage.Counter("soft"));
        Assert.True(Header.TrySetCurrencyAmount("soft", -3));
        // The tuple is built from left to right, so the call has filled shown before it is read.
        // Negative amounts are kept and written as they are.
        Assert.Equal((true, -3, "-3"), (Header.TryGetCurrencyAmount("soft", out var shown), shown, _stage.Counter("soft")));
        Assert.False(Header.TrySetCurrencyAmount("Soft", 1));

        Header.ApplyPolicy(new HeaderPolicy { VisibleCurrencyIds = ["squad_tokens", "soft"] });
        var purse = (RectTransform)Header.Transform;
        // Entries without a view are skipped. The same target is set on the others, yet only the
        // squad token answers with it below; soft keeps a place of its own.
        foreach (var (_, view, _) in Header.currencyViews) view?.negativeDeltaFlightTarget = purse;
        Assert.True(Header.TryGetCurrencyNegativeFlightTarget("squad_token_frost", out var target));
        Assert.Same(purse, target);
        Assert.True(Header.TryGetCurrencyNegativeFlightTarget("soft", out target));
        Assert.NotSame(purse, target);
    }

    [Fact]
    public void Titles_follow_the_language()
    {
        Header.ApplyPolicy(new HeaderPolicy { Title = "Common/SHOP" });
        // No policy is applied after the change of language, so the header itself must translate
        // the title anew.
        TermTable.Language = "Russian";
        Assert.Equal("Лавка", Title);
        // A title that is no term is shown as it stands.
        Header.ApplyPolicy(new HeaderPolicy { Title = "Level 7" });
        Assert.Equal("Level 7", Title);
        Header.ApplyPolicy(null);
        Assert.Equal("", Title);
    }

    /// <summary>Both markers of the tab: that of its selected look and the other one.</summary>
    [Theory]
    [InlineData(false, true, false, false, true)]
    [InlineData(true, true, false, true, true)]
    [InlineData(true, false, false, true, true)]
    [InlineData(true, true, true, false, false)]
    public void Tabs_are_marked_unless_they_are_locked(bool marked, bool markedWhileUnselected, bool locked, bool selectedLook, bool usualLook)
    {
        var tab = Footer.tabs.Find(tab => tab.id == "Shop")!;
        // Locks are found whatever the case, so SHOP locks the tab Shop, whereas the active id
        // shop selects nothing.
        Footer.ApplyPolicy(new FooterPolicy { ActiveTabId = "shop", LockedTabIds = locked ? ["SHOP"] : [] });
        Footer.SetTabInactiveMarkerVisible("shop", markedWhileUnselected);
        // This mark shows on both looks, the one set before it only on the usual look. That is why
        // marked alone gives true and true, and the other alone false and true. A lock hides both.
        Footer.SetTabMarkerVisible("Shop", marked);
        Assert.Equal((selectedLook, usualLook), (tab.activeStateMarker!.ActiveSelf, tab.inactiveStateMarker!.ActiveSelf));
        Assert.Equal((!locked, locked), (tab.button!.Interactable, tab.lockedState!.ActiveSelf));

        // Selection, unlike locks and markers, minds the letters.
        Assert.False(_stage.Game.Find<Image>("Selected") is { } selected && selected.Transform.IsWithin(tab.button.Transform));
    }

    [Fact]
    public void The_talents_tab_is_marked_while_one_can_be_bought()
    {
        var tab = Footer.tabs.Find(tab => tab.id == "Talent")!;
        var wallet = _stage.Game.Resolve<WalletDomainService>();
        // Spends exactly what the stage put into the wallet, so that no talent can be paid for in
        // soft.
        wallet.TrySpendCurrency("soft", 1_234_567, "test");
        _stage.Game.Resolve<PlayerMetaSaveData>().Talents.AddPurchasedNodeId("primary_1_0");
        // A change in another currency gives the footer a reason to look again, and the tab must
        // still stay unmarked.
        wallet.AddCurrency("hard", 1, "test");
        _stage.Game.Step();
        Assert.False(tab.InactiveMarkerVisible);
        wallet.AddCurrency("soft", 100_000, "test");
        // Still unmarked in the same frame: the marker is brought up to date by the next step, not
        // within the call that adds the money.
        Assert.False(tab.InactiveMarkerVisible);
        _stage.Game.Step();
        Assert.True(tab.InactiveMarkerVisible);
    }
}
