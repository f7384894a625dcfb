/*
 * Checks what the windows of a run report when their buttons are pressed. Each test opens a window
 * on the stage, attaches handlers that write a word into a shared list, clicks by object name, and
 * compares the list with the expected words in order. The stage's publisher records the ads shown,
 * which tells windows that merely pass on a wish from the one that shows an ad itself.
 */
using Tindervale.Client.Hud.GameSpeed;
using Tindervale.Client.Hud.MaxMerge;
using Tindervale.Client.Hud.Perks;
using Tindervale.Client.Hud.Results;
using Tindervale.Client.Tests.UI.Widgets;
using Tindervale.Client.UI.Ads;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Progression.Perks;
using Xunit;

namespace Tindervale.Client.Tests.Hud;

public sealed class RunWindowTests : IDisposable
{
    private readonly InterfaceStage _stage = new();
    /// <summary>
    /// Words written by the handlers in order of arrival. xUnit makes a new instance for every test
    /// case, so the list starts empty.
    /// </summary>
    private readonly List<string> _told = [];

    public void Dispose() => _stage.Dispose();

    /// <summary>The run shows the ad: nobody may pay twice.</summary>
    [Fact]
    public void Revive_and_ticket_dialog_only_tell_what_was_pressed()
    {
        var revive = _stage.Open(ReviveScreenView.Template, new ReviveWindowArgs(10, false));
        revive.ApplyArgs(new ReviveWindowArgs(10, true));
        revive.AgreeRequested += () => _told.Add("revive");
        revive.CancelRequested += () => _told.Add("cancel");
        _stage.Host.Click("ReviveAgreeAdsButton");
        _stage.Host.Click("ReviveCancelButton");
        // The first window is destroyed before the dialog opens, so the clicks below can't reach
        // it.
        Lifetime.Destroy(revive.Object);

        var dialog = _stage.Open(AdsTicketDialogPopup.Template, new AdsTicketDialogWindowArgs("reroll", true));
        dialog.AdsRequested += () => _told.Add("ad");
        dialog.TicketRequested += () => _told.Add("ticket");
        dialog.UserCloseRequested += () => _told.Add("close");
        _stage.Host.Click("AdsButton");
        _stage.Host.Click("TicketButton");
        _stage.Host.Click("CloseButton");
        Assert.Equal(["revive", "cancel", "ad", "ticket", "close"], _told);
        // Five buttons were pressed and no ad was shown, so showing one is left to whoever listens
        // to these events.
        Assert.Empty(_stage.Host.Publisher.Shown);
        // A blank first argument is refused when the arguments are built, before any window
        // exists.
        Assert.Throws<ArgumentException>(() => new AdsTicketDialogWindowArgs(" ", true));
    }

    /// <summary>
    /// Fiat mode wins over the free offer: the third row sets both, and BuyButton2 is still the
    /// lone button. Without it, isFree swaps AdsButton for FreeButton and BuyButton1 stays.
    /// </summary>
    [Theory]
    [InlineData(false, false, "AdsButton BuyButton1", "0.99 $")]
    [InlineData(false, true, "FreeButton BuyButton1", "")]
    [InlineData(true, true, "BuyButton2", "0.99 $")]
    public void Double_speed_is_offered_in_three_ways(bool isFiatMode, bool isFree, string buttons, string price)
    {
        var window = _stage.Open(BuyGameSpeedPopupView.Template, new BuyGameSpeedWindowArgs(isFiatMode, false, isFree, price));
        window.AdsRequested += () => _told.Add("for now");
        window.FiatRequested += () => _told.Add("for good");
        string[] all = ["AdsButton", "FreeButton", "BuyButton1", "BuyButton2"];
        Assert.Equal(buttons, string.Join(' ', all.Where(name => _stage.Host.Find<Transform>(name) is not null)));
        foreach (var button in buttons.Split(' ')) _stage.Host.Click(button);
        // AdsButton and FreeButton both raise AdsRequested, so the two rows without fiat mode
        // expect the same words.
        Assert.Equal(isFiatMode ? ["for good"] : ["for now", "for good"], _told);
        // The last name in the list is the button that costs money. With an empty price it has to
        // show a dash instead of a blank label.
        Assert.Equal(price.Length > 0 ? price : "-", _stage.Host.Text(buttons.Split(' ')[^1]));
    }

    [Fact]
    public void The_celebration_ends_when_the_player_has_seen_it()
    {
        var icon = SpriteStore.Find("icons/ability-TheBoy");
        var window = _stage.Open(MaxMergeScreenView.Template, new MaxMergeWindowArgs(icon, icon, icon, " "));
        window.ScreenFinished += () => _told.Add("finished");
        // The description is a single space, which counts as nothing to tell, so the ability block
        // must not be found.
        Assert.Null(_stage.Host.Find<Transform>("AbilityInfoRoot"));
        // A click right after opening is ignored. After 120 steps the first click ends the
        // celebration, and the second must not report the end again.
        _stage.Host.Click("CloseButton");
        Assert.Empty(_told);
        _stage.Host.Step(120);
        _stage.Host.Click("CloseButton");
        _stage.Host.Click("CloseButton");
        Assert.Equal(["finished"], _told);
    }

    /// <summary>
    /// An infinite right to raise outweighs a button that is not interactable, as the third row
    /// shows.
    /// </summary>
    [Theory]
    [InlineData(true, false, true)]
    [InlineData(false, false, false)]
    [InlineData(false, true, true)]
    public void Perks_are_raised_only_when_they_can_be(bool isInteractable, bool isInfinite, bool isRaised)
    {
        var data = new OwnedPerksScreenData
        {
            occupiedCount = 1, slotLimit = 9, upgradeCountPerPress = 3, showUpgradeButton = true, isUpgradeButtonInteractable = isInteractable,
            cards = [new OwnedPerkCardData { perkKind = "GrantGoldOnce", weaponId = "Nobody" }, new OwnedPerkCardData { isEmptySlot = true }],
        };
        // The database and catalog are newly made, not loaded, and the card names a weapon
        // "Nobody", so the window has to open without finding that weapon's visuals.
        var window = _stage.Open(OwnedPerksScreenView.Template, new OwnedPerksWindowArgs(data, new PerkDatabaseSO(), new WeaponVisualCatalog(), isInfinite, false));
        window.UpgradeRequested += () => _told.Add("raise");
        window.UserCloseRequested += () => _told.Add("close");
        Assert.Equal(("1 / 9", "Upgrade x3"), (_stage.Host.Text("SummaryText"), _stage.Host.Text("UpgradeText")));
        // Two cards are given, one of them an empty slot, yet a single child is expected. A
        // missing CardsRoot yields an empty sequence and fails as well.
        Assert.Single(window.Object.Descendant("CardsRoot") is { } cards ? Enumerable.Range(0, cards.Transform.ChildCount) : []);
        _stage.Host.Click("UpgradeAdsButton");
        _stage.Host.Click("CloseButton");
        Assert.Equal(isRaised ? ["raise", "close"] : ["close"], _told);
        // Unlike the revive window, this one shows the ad itself, once when the perks are raised
        // and not at all when the button is dead.
        Assert.Equal(isRaised ? 1 : 0, _stage.Host.Publisher.Shown.Count);
    }
}
