/*
 * Plays real runs on a headless game up to the point where an ad or its ticket dialog is on
 * screen, then does something else in the meantime. Reach stops at an interstitial and
 * ReachOfferForAd at a shop card that costs an ad; both start a player at level 12 and use debug
 * commands to skip the waves between. The tests then quit, answer the dialog or press buttons
 * beneath it, and compare the save, the backpack, the wallet or the state of the battle. The
 * caller disposes the player it gets.
 */
using Tindervale.Client.Hud;
using Tindervale.Client.Menu.Offers;
using Tindervale.Client.Presentation.ShopStrip;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.Rewards;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.UI.Ads;

/// <summary>The cards and the ticket dialog take time, in which the player can do other things.</summary>
public sealed class AdsInARunTests
{
    public enum Moment
    {
        Boss,
        Victory,
        /// <summary>
        /// The battle is lost and the offered revive is declined with Cancel.
        /// </summary>
        RefusedRevive,
    }

    [Theory]
    [InlineData(Moment.Boss)]
    [InlineData(Moment.Victory)]
    [InlineData(Moment.RefusedRevive)]
    public void Who_quits_during_an_interstitial_keeps_what_he_would_have_had_after_it(Moment moment)
    {
        // The same scenario is played twice, once to the end of the ad and once cut short. No
        // fixed amounts are expected, so changes in balance do not break the test.
        Assert.Equal(Belongings(isPatient: true), Belongings(isPatient: false));

        // Describes what is left on disk after quitting: the run checkpoint if there is one, the
        // level index and the wallet. All of it is read back from storage, because what counts is
        // what the next start would find.
        string Belongings(bool isPatient)
        {
            using var player = Reach(moment);
            if (isPatient)
            {
                player.WatchAd();
                // An offer to be rid of interstitials may follow the ad. It is closed so that the
                // game can go on to what comes after it.
                if (player.Game.Find<NoInterstitialsOfferView>() is not null) player.Game.Click("CloseButton");
                player.Game.Step(240);
            }

            // Quitting is only requested here; the step gives the game a frame to act on it before
            // the save is read.
            player.Game.RequestQuit();
            player.Game.Step();
            new JsonSaveSerializer().TryDeserialize(FileStore.ReadText("save.json"), out var save);
            // Sorted, so that the order in which currencies were stored cannot make equal wallets
            // differ.
            var wallet = string.Join(' ', save!.Player.Currency.Entries.Select(currency => $"{currency!.Id}={currency.Value}").Order());
            var run = new RunProgressSaveService(new LocalJsonSaveStorage()).TryLoad(out var checkpoint)
                ? $"coins={checkpoint.runCurrency} xp={checkpoint.currentXp}"
                : "no run";
            return $"{run} level={save.Progress.CurrentLevelIndex} {wallet}";
        }
    }

    [Theory]
    [InlineData(true, "AdsButton", true)]
    [InlineData(true, "TicketButton", true)]
    [InlineData(true, "CloseButton", false)]
    [InlineData(false, "AdsButton", true)]
    [InlineData(false, "TicketButton", true)]
    public void A_fighter_that_costs_an_ad_joins_once_the_dialog_is_paid(bool isDragged, string answer, bool joins)
    {
        // A dragged fighter is dropped on its cell first and the dialog then asks for the payment.
        // With a click on the card's ad button the payment comes first, and the fighter is dragged
        // into the backpack afterwards.
        using var player = ReachOfferForAd(out var card);
        var game = player.Game;
        var packed = player.Backpack.Placements.Count;
        // The free cell is found before anything is paid, since both ways need it as the place to
        // drop the fighter.
        Assert.True(player.Backpack.TryFindFreeOriginForShape(card.CurrentShape, out var cell));
        if (isDragged)
        {
            player.Buy(card, cell);
            game.SavePng("ticket-dialog-over-fighter.png");
            // The fighter must stay on the drag layer while the dialog is open, neither put down
            // nor thrown away.
            Assert.Equal(SortingPlace.DragLayer, game.Find<SortingGroup>("BackpackDragItem")?.LayerName);
        }
        else
        {
            player.Click(card.adsButton.Transform);
            game.Step(30);
        }

        Press(answer);
        if (answer == "TicketButton")
        {
            // He has none, takes a single one, and it is spent when he has claimed it.
            Press("FiatButton");
            player.Click("Claim");
        }

        // Does nothing unless an ad is on screen, so the ticket and close answers can pass through
        // here too.
        player.WatchAd();
        game.Step(60);
        // Paying through the card only unlocks the fighter, so it still has to be bought and
        // dropped. The view is fetched again from slot 0 rather than taken from `card`.
        if (!isDragged) player.Buy(player.Strip.TryGetItemView(0)!, cell);
        Assert.Equal(packed + (joins ? 1 : 0), player.Backpack.Placements.Count);
        // Zero for each answer: a ticket bought in the dialog has been spent on the fighter, and
        // the other answers never brought one.
        Assert.Equal(0, game.Resolve<WalletDomainService>().GetCurrency("ads_ticket"));
        // Whatever the answer, the run must not be stuck: the battle can still be started.
        player.Click("START");
        game.RunUntil(() => player.Battle.State == BattleState.Battle, 10);

        void Press(string button)
        {
            game.Click(button);
            game.Step(120);
        }
    }

    /// <summary>Between the windows of the purchase lies a frame in which nothing covers the battle.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Neither_fight_nor_reroll_begins_before_a_fighter_is_paid_with_a_new_ticket(bool isFight)
    {
        using var player = ReachOfferForAd(out var card);
        var game = player.Game;
        var hud = game.Resolve<GameplayLoopHudView>();
        // The position is taken now, while the button is still uncovered, because the press comes
        // later as raw input.
        var place = Player.Seen((isFight ? hud.startBattleButton : hud.adsRerollShopButton).Transform);
        var popups = game.Resolve<ScreenService>().PopupStack;
        player.Click(card.adsButton.Transform);
        game.Step(60);
        game.Click("TicketButton");
        game.Step(120);
        game.Click("FiatButton");
        // Stops as soon as no popup is left, which is after the purchase but before the reward
        // summary has opened.
        game.RunUntil(() => popups.Count == 0, 2);
        // Posts the whole press at once, so that it falls into this short gap. If the button
        // reacted, the battle would start or the strip would be rerolled before the fighter is
        // paid for.
        foreach (var act in (InputKind[])[InputKind.PointerMove, InputKind.PointerDown, InputKind.PointerUp]) InputFeed.Post(new InputEvent(act, place));
        game.RunUntil(() => game.Find<RewardSummaryView>() is { State: WindowState.Opened }, 2);
        player.Click("Claim");
        game.Step(60);
        // Still packing, with the strip still filled and no window left open.
        Assert.Equal((true, true, 0), (player.Battle.IsPlayerPacking, player.Strip.HasStoredItems(), popups.Count));
    }

    [Fact]
    public void The_reroll_button_keeps_its_look_while_the_dialog_asks_about_it()
    {
        using var player = Player.AtLevel(12);
        player.EnterBattle();
        player.Pack();
        var hud = player.Game.Find<GameplayLoopHudView>()!;
        player.Click(hud.adsRerollShopButton.Transform);
        player.Game.Step(60);
        // The button stays visible but cannot be pressed. Closing the dialog without paying must
        // make it usable again.
        Assert.Equal((true, false), (hud.adsRerollShopButton.IsActiveAndEnabled, hud.adsRerollShopButton.Interactable));

        player.Game.Click("CloseButton");
        player.Game.Step(60);
        Assert.Equal((true, true), (hud.adsRerollShopButton.IsActiveAndEnabled, hud.adsRerollShopButton.Interactable));
    }

    /// <summary>
    /// Moves on one wave at a time until the upcoming one has a boss. The assertion ends the test
    /// when no further wave can be reached, where the loop would otherwise run forever.
    /// </summary>
    private static void GoToBoss(Player player)
    {
        while (!player.Battle.HasBossInUpcomingWave()) Assert.True(player.Battle.DebugChangeWave(1));
    }

    /// <summary>Packs before a boss, where one of the fighters costs an ad.</summary>
    private static Player ReachOfferForAd(out ShopItemView card)
    {
        var player = Player.AtLevel(12);
        player.EnterBattle();
        player.Pack();
        GoToBoss(player);
        player.Loop.DebugController.DebugRegenerateShopWithRewardedPawn();
        player.Game.Step(60);
        // Looks through the three slots for the card whose ad button is showing. First throws if
        // there is none, so a failed setup does not pass unnoticed.
        card = Enumerable.Range(0, 3).Select(player.Strip.TryGetItemView).First(card => card!.adsButton.IsActiveAndEnabled)!;
        return player;
    }

    /// <summary>Plays until the interstitial is on screen.</summary>
    private static Player Reach(Moment moment)
    {
        var player = Player.AtLevel(12);
        player.EnterBattle();
        if (moment == Moment.Boss) GoToBoss(player);
        else player.Battle.DebugChangeWave(2);
        player.Pack();
        // Sets the experience for the next level high, so that a level-up with its perk choice
        // does not get in the way of the ad.
        player.Battle.RunState.currentRequiredXp = 1000;
        player.Click("START");
        player.Game.RunUntil(() => player.Battle.State == BattleState.Battle, 10);
        if (moment == Moment.Boss) player.Battle.DebugFinishWave();
        else
        {
            if (moment == Moment.Victory) player.Battle.DebugForceWin();
            else player.Battle.DebugForceLose();
            player.Game.Step(120);
            // The interstitial comes after the result window is left: a victory is claimed, a
            // defeat is cancelled.
            player.Click(moment == Moment.Victory ? "Claim" : "Cancel");
        }

        player.Game.RunUntil(() => player.Game.Find<AdCard>() is not null, 10);
        // Lets the card run for a while, so that the tests act in the middle of the ad and not in
        // its first frame.
        player.Game.Step(40);
        return player;
    }
}
