/*
 * Plays menu deals in a headless game, collects the saves written from the last press on and
 * checks them or starts the game again from them. MakeVeteran builds one rich save, shared through
 * s_veteran. Play opens a window on it, presses the buttons and returns a Session, which
 * CheckPowerCuts compares as text and ComeBack loads into a new game. Belongings is the common
 * measure: chosen parts of a save joined to one string, so equal strings mean equal prices, marks
 * and rewards. Two further tests follow the price of a battle, which may be gone only if a run or
 * a key stands for it.
 */
using System.Text;
using System.Text.Json.Nodes;
using Tindervale.Client.Core;
using Tindervale.Client.Menu.Activities;
using Tindervale.Client.Menu.BattlePass;
using Tindervale.Client.Menu.Shell;
using Tindervale.Client.Tests.Balance;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Client.UI.Ads;
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Offers.Features;
using Tindervale.Gameplay.Meta.Offers.Registration;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Shell;

/// <summary>
/// Closes the game around every claim, purchase and upgrade of the menu. What comes back is the player as he was before it or
/// after it, never a part of the deal, and after it as soon as he has been shown that.
/// </summary>
public sealed class InterruptedClaimTests
{
    private const int Level = 61;
    /// <summary>
    /// Length of a step in seconds. The 160 frames of a full session thus make 8 seconds, and the
    /// 58 that stop just before the end of an ad make 2.9.
    /// </summary>
    private const float Frame = 0.05f;

    /// <summary>Outlasts an ad and the flights after it.</summary>
    private const int FramesWatched = 160;

    /// <summary>The parts of the save that hold prices, marks and rewards.</summary>
    private static readonly string[] s_belongings =
    [
        "Player", "Progress.WaveRewardProgress", "Progress.ActivityStates", "Progress.MetaShop", "Progress.AutoGrind", "Progress.Talents",
        "Progress.BattlePass", "Progress.Quests", "Progress.NoInterstitials.Purchased", "Progress.Offers.Purchased",
        "Settings.IsGameSpeedPurchased",
    ];

    /// <summary>
    /// Made by the first test that needs it and then reused. The time belongs to the save: a player
    /// started with another clock would find waiting times and days moved on.
    /// </summary>
    private static (string Save, DateTime Time)? s_veteran;

    /// <summary>A window or an offer, then the buttons to press, each by some names of its path. The last one closes the deal.</summary>
    public static TheoryData<string, string> Deals => new()
    {
        { "MainMenu", "WaveReward/ButtonPreviewImage" },
        { "MainMenu", "Rewards/Reward/Button" },
        { "BattlePass", "BattlePassLevel_1/ClaimButton" },
        { "BattlePass", "ClaimAllButton" },
        { "BattlePassLongOffer", "PopupLayer/BuyButton" },
        { "BattlePassShortOffer", "PopupLayer/BuyButton" },
        { "DailyQuestsPopup", "ClaimableView/ActionButton" },
        { "DailyQuestsPopup", "ClaimAllButton" },
        { "DailyQuestsPopup", "RewardedAdButton" },
        { "DailyQuestsPopup", "ClaimableView/ActionButton ClaimableView/ActionButton Milestone_0/Button" },
        { "DailyQuestsPopup", "ClaimAllButton RewardedMilestone_0/Button" },
        { "EnergyRefill", "PriceButton" },
        { "EnergyRefill", "AdsButton" },
        { "AutoGrind", "AutoGrind/ClaimButton" },
        { "AutoGrind", "InstantTabButton EnergyButton" },
        { "AutoGrind", "InstantTabButton AdsButton" },
        { "Shop", "soft/FreeButton" },
        { "Shop", "energy/AdsButton" },
        { "Shop", "training_ticket/RewardSlotExchangeButton" },
        { "Shop", "hard/FiatButton" },
        { "Shop", "weapon_token/RewardSlotExchangeButton" },
        { "Shop", "weapon_token/Button" },
        { "Collection", "TheBoy/Button UpgradeButton" },
        { "Collection", "Iceman/Button TicketsButton" },
        { "Collection", "Iceman/Button AdButton" },
        { "Talent", "TalentLine_0/Button BuyButton" },
        { PreDungeonWindowArgs.WindowId, "JustTakeCurrencyButton" },
        { PreDungeonWindowArgs.WindowId, "JustTakeCurrencyButton JustTakeCurrencyButton JustTakeAdsButton" },
        { "offer " + FiatOfferIds.STARTER_BUNDLE, "PopupLayer/BuyButton" },
        { "offer " + FiatOfferIds.GENERAL_PASS, "GeneralPass/Button" },
        { "offer " + FiatOfferIds.ADS_TICKETS, "PopupLayer/FiatButton" },
        { "offer " + FiatOfferIds.X2_GAME_SPEED, "PopupLayer/BuyButton2" },
        { "offer " + FiatOfferIds.FULL_ENERGY_PACK, "PopupLayer/PurchaseButton" },
        { "offer " + FiatOfferIds.UNIQUE_OFFER, "PopupLayer/PriceButton" },
        { "offer " + FiatOfferIds.TALENT_PROGRESSION, "PopupLayer/PriceButton" },
        { "offer " + FiatOfferIds.NO_INTERSTITIALS, "PopupLayer/BasicBuyButton" },
        { "offer " + FiatOfferIds.NO_INTERSTITIALS, "PopupLayer/BonusBuyButton" },
    };

    /// <summary>
    /// Each deal is played several times, because quitting ends a session. The first run goes to
    /// its end and yields the saves for the power cuts, the next two quit early, and a deal with an
    /// ad gets one more run with a ticket in the wallet.
    /// </summary>
    [Theory]
    [MemberData(nameof(Deals))]
    public void A_deal_comes_back_whole_or_not_at_all(string window, string presses)
    {
        var whole = Play(window, presses, FramesWatched, hasTicket: false);
        CheckPowerCuts(whole);

        // A power cut at the end, and quitting at the press, while things fly and just before an ad ends.
        Assert.Equal(whole.Shown, ComeBack(whole.Saves[^1], whole.Time));
        // With 0 frames the game quits right after the press, before another frame of the deal has
        // run.
        foreach (var frames in whole.HadAd ? (int[])[0, 58] : [0, 12])
        {
            var cut = Play(window, presses, frames, hasTicket: false);
            // An ad that was not seen to its end has earned nothing, so the player must return as
            // he was before the press. Without an ad the deal is done with the press, and he must
            // return with what he was shown.
            Assert.Equal(whole.HadAd ? cut.Before : cut.Shown, ComeBack(cut.SaveAfterQuit, cut.Time));
        }

        // The ticket is added before the window opens, so it is part of the state before the deal
        // and its loss counts as the price.
        if (whole.HadAd) CheckPowerCuts(Play(window, presses, FramesWatched, hasTicket: true));
    }

    /// <summary>
    /// Gathers ten states of the save folder, two for each of five moments after the press, and
    /// starts a new game from each. The balance may only be lower where the folder also holds a
    /// saved run.
    /// </summary>
    [Theory]
    [InlineData("MainMenu", "PlayButton", "energy")]
    [InlineData(PreDungeonWindowArgs.WindowId, "TryNextCurrencyButton", "dungeon_red")]
    public void Closing_on_the_way_into_a_battle_leaves_its_price_or_its_run(string window, string button, string currency)
    {
        var (save, time) = s_veteran ??= MakeVeteran();
        var folders = new List<(string, string)[]>();
        var balance = 0;
        // The first frames are tried one by one, since the price and the run could reach the disk
        // in different ones; 30 looks at a later moment.
        foreach (var frames in (int[])[0, 1, 2, 3, 30])
        {
            using var player = new Player(time, ("save.json", save));
            player.WaitForScene(SceneNames.Menu);
            // Read before the press. Each pass starts from the same save, so the value of the last
            // pass holds for the folders of the others too.
            balance = player.Game.Resolve<WalletDomainService>().GetCurrency(currency);
            Open(player.Game, window);
            Press(player.Game, button);
            player.Game.Step(frames);
            // The folder as a power cut would leave it; the second reading, after the quit, adds
            // whatever is written on leaving.
            folders.Add(ReadFolder());
            player.Game.RequestQuit();
            player.Game.Step();
            folders.Add(ReadFolder());
        }

        Assert.All(folders, files =>
        {
            using var player = new Player(time, files);
            player.Game.RunUntil(static () => Scenes.Active.Name == SceneNames.Menu, 5);
            var change = player.Game.Resolve<WalletDomainService>().GetCurrency(currency) - balance;
            // Sign reduces the change to its direction: -1 with a saved run means paid, 0 without
            // one means untouched. The size of the price does not matter, but a gain of +1 fails
            // in both cases.
            Assert.Equal(FileStore.Exists(RunProgressSaveService.FileName) ? -1 : 0, Math.Sign(change));
        });

        // Takes every file, not just the main save, because the run lies in a file of its own.
        // Folder paths are cut off, so that the pairs can be given to a new player as they are.
        static (string, string)[] ReadFolder() => [.. FileStore.List().Select(path => (Path.GetFileName(path), FileStore.ReadText(path)))];
    }

    /// <summary>
    /// Takes the save from between payment and battle and starts the game from it twice. The first
    /// start must turn the lost ticket into a key, the second must not do so again.
    /// </summary>
    [Fact]
    public void A_ticket_that_paid_for_a_dungeon_that_never_opened_comes_back_once_as_a_key()
    {
        var (save, time) = s_veteran ??= MakeVeteran();
        using (var player = new Player(time, ("save.json", save)))
        {
            player.WaitForScene(SceneNames.Menu);
            var wallet = player.Game.Resolve<PlayerMetaSaveData>().Wallet;
            // With no key and a single ticket the ticket is the only means to enter, and both
            // numbers are easy to follow below.
            wallet.SetCurrency("dungeon_red", 0);
            wallet.SetCurrency("ads_ticket", 1);
            Open(player.Game, PreDungeonWindowArgs.WindowId);
            // Watched only from here on, so that the first entry is a save that followed the press
            // and not one from opening the window.
            using var disk = new WatchedDisk();
            Press(player.Game, "TryNextAdsButton");
            player.WaitForScene(SceneNames.Gameplay);
            // The earliest save after the press. It is handed on alone, without the file of a run,
            // so to the next start the dungeon was paid for but never opened.
            save = disk.Saves[0];
        }

        for (var start = 0; start < 2; start++)
        {
            using var player = new Player(time, ("save.json", save));
            player.WaitForScene(SceneNames.Menu);
            var wallet = player.Game.Resolve<PlayerMetaSaveData>().Wallet;
            // The ticket stays spent and one key stands in its place. A second refund would show
            // as (0, 2) in the next round.
            Assert.Equal((0, 1), (wallet.GetCurrency("ads_ticket"), wallet.GetCurrency("dungeon_red")));
            // The next round starts from what this one left on the disk, which must therefore
            // already hold both the key and the fact that it was given.
            save = FileStore.ReadText("save.json");
        }
    }

    /// <summary>
    /// Checks the raw texts of a session without starting a game. Deals for which it is called must
    /// have run long enough to be complete.
    /// </summary>
    private static void CheckPowerCuts(Session session)
    {
        // Guards the checks below: a press that changed nothing would make before and after equal,
        // and they would pass without proving anything.
        Assert.NotEqual(session.Before, session.Shown);
        Assert.NotEmpty(session.Saves);
        // Saves may repeat the old state at first, but from the first different one on each must
        // equal the final state. Old, old, new, new passes; old, half, new fails, and so does old,
        // new, old.
        Assert.All(session.Saves.Select(Belongings).SkipWhile(saved => saved == session.Before), saved => Assert.Equal(session.Shown, saved));
        Assert.Equal(session.Shown, Belongings(session.SaveAfterQuit));
    }

    /// <summary>Makes the deal, lets some frames pass and quits.</summary>
    private static Session Play(string window, string presses, int frames, bool hasTicket)
    {
        var (save, time) = s_veteran ??= MakeVeteran();
        using var player = new Player(time, ("save.json", save));
        var game = player.Game;
        game.RunUntil(static () => Scenes.Active.Name == SceneNames.Menu, 5);
        game.Step(10, Frame);

        // With the seed of the first launch, new offers would get the ids of saved ones.
        EngineRandom.Seed(2);
        if (hasTicket) game.Resolve<WalletDomainService>().AddCurrency("ads_ticket", 1, null);
        Open(game, window);
        var buttons = presses.Split(' ');
        // These presses only lead up to the deal. They get 60 long frames each to play out, so
        // that what they claim or buy is already part of the state before it.
        foreach (var button in buttons[..^1])
        {
            Press(game, button);
            game.Step(60, Time.LongestFrame);
        }

        var before = Belongings(game);
        // Starts after that state is read and before the last press, so the list holds only saves
        // that the deal or the frames after it caused.
        using var disk = new WatchedDisk();
        Press(game, buttons[^1]);
        // Asked straight after the press, as the card will be gone once the frames below have
        // passed.
        var hadAd = game.Find<AdCard>() is not null;

        // What is there at the end of a frame is on the disk.
        for (var i = 0; i < frames; i++)
        {
            // While nothing has been written, the state in memory must still be the old one. With
            // the first save this check ends, and the saves themselves are compared later.
            if (disk.Saves.Count == 0) Assert.Equal(before, Belongings(game));
            game.Step(1, Frame);
        }

        // Copied before the quit, because the watched list goes on growing: its last entry is
        // taken below as the save after quitting and must not slip in among the others.
        var (shown, saves) = (Belongings(game), disk.Saves.ToList());
        game.RequestQuit();
        game.Step();
        return new Session(before, shown, saves, disk.Saves[^1], Clock.UtcNow, hadAd);
    }

    /// <summary>
    /// Starts the game from one save at the given time and reads what the player owns. The 10
    /// frames in the menu give the game time to settle what it finds in the save, so the result may
    /// differ from the save's own text.
    /// </summary>
    private static string ComeBack(string save, DateTime time)
    {
        using var player = new Player(time, ("save.json", save));
        player.Game.RunUntil(static () => Scenes.Active.Name == SceneNames.Menu, 5);
        player.Game.Step(10, Frame);
        return Belongings(player.Game);
    }

    /// <summary>A player for whom something waits everywhere.</summary>
    private static (string, DateTime) MakeVeteran()
    {
        using var player = Player.AtLevel(Level);
        var game = player.Game;
        player.WaitForScene(SceneNames.Menu);
        new Income(player).EarnBefore(Level);
        game.Sleep(3600);
        var meta = game.Resolve<PlayerMetaSaveData>();
        meta.DungeonProgress.SetRedMaxPassedLevelIndex(3);
        meta.Wallet.SetCurrency("hard", 5000);
        meta.Wallet.SetCurrency("energy", 60);
        // One point below the next level, so the card needs just one more to be ready for it.
        var oneKillShort = game.Resolve<WeaponCardProgressionService>().GetRequiredXpForNextLevel(0) - 1;
        game.Resolve<CollectionsDomainService>().TrySetWeaponXp("Iceman", oneKillShort);
        game.Resolve<BattlePassService>().AddXp(500);
        game.Resolve<DailyQuestProgressService>().RegisterSpentEnergy(game.Resolve<DailyQuestDatabaseSO>(), 100);
        var firstRow = game.Resolve<WaveRewardsDatabaseSO>().GetRewardsForLevel(Level)[0];
        // Opens the first reward row of the level, which gives the wave reward deal of the main
        // menu something to take.
        game.Resolve<ProjectSaveState>().SetWaveRewardState(Level, firstRow.waveNumber, WaveRewardProgressState.Open);

        // No offer comes up by itself, and none takes up a slot.
        var offers = game.Resolve<ProjectSaveState>().Offers;
        offers.Hot.Clear();
        // With the current time as the last popup, the pause before the next one begins now.
        offers.LastAutoPopupUtcTicks = Clock.UtcNow.Ticks;
        var quests = game.Resolve<QuestController>();
        // The last quest of the day stays unfinished, so the window shows one that is still open
        // beside those that can be claimed.
        foreach (var quest in quests.GetActiveQuests(QuestProgramType.Daily).SkipLast(1))
            quests.ReportProgress(quest.EventType, quest.TargetValue, quest.FilterId);
        // Forces the changes above onto the disk; the next line reads the file and not the memory.
        game.Resolve<SaveService>().RequestForceSave();
        return (FileStore.ReadText("save.json"), Clock.UtcNow);
    }

    /// <summary>
    /// Brings the game to where the deal's first button can be pressed. Names of the form "offer
    /// id" go through the offer controller, the others through the shell, and MainMenu needs no
    /// opening as the game is already there.
    /// </summary>
    private static void Open(HeadlessHost game, string window)
    {
        var shell = game.Resolve<MenuShell>();
        if (window.Split(' ') is ["offer", var offerId])
        {
            // The talent pack is only for a player who has run out of medals, the unique offer for one who has seen an ad.
            game.Resolve<ProjectSaveState>().HasSeenRealInterstitial = true;
            game.Resolve<PlayerMetaSaveData>().Wallet.SetCurrency(TalentProgressionOfferRules.MEDAL_CURRENCY, 0);
            // The offer is made here from its configuration instead of waiting for the game to
            // bring it up. Each step is asserted, so a failure points to the offer and not to a
            // button missing later.
            var offers = game.Resolve<OfferController>();
            Assert.True(game.Resolve<OffersConfigSO>().TryGet(offerId, out var config));
            Assert.True(game.Resolve<OfferRegistrationContext>().InstanceFactories.TryCreateContext(config, out var context));
            Assert.True(offers.EnsureOffer(offerId, context, out var offer));
            Assert.True(game.Await(offers.ShowOfferAsync(offer.InstanceId, shell)));
        }
        else if (window == "BattlePassShortOffer")
        {
            // The short offer sells Elite to a player who owns Plus, so Plus is marked as bought
            // first. This happens before the state is read and is no part of the deal.
            game.Resolve<BattlePassService>().SetTrackPurchased(BattlePassTrack.Plus);
            game.Await(shell.OpenAsync(window, new BattlePassShortOfferWindowArgs(BattlePassTrack.Elite)));
        }
        else if (window != "MainMenu")
        {
            game.Await(shell.OpenAsync(window, window == PreDungeonWindowArgs.WindowId ? new PreDungeonWindowArgs("hell") : null));
        }

        // 15 frames of 0.05 make 0.75 seconds for the window to come in before its buttons are
        // looked for.
        game.Step(15, Frame);
    }

    /// <summary>Within a frame, as the pointer does, but without having to scroll there.</summary>
    private static void Press(HeadlessHost game, string path)
    {
        var buttons = new List<Button>();
        // Searches the whole active scene but leaves out inactive objects, so a button in a closed
        // tab cannot be pressed by mistake.
        for (var i = 0; i < Scenes.Active.RootCount; i++) Scenes.Active.RootAt(i).FindAll(buttons, inactive: false);
        var names = path.Split('/');
        // The last name must be the button's own, and the others must occur somewhere on its way
        // up, at any distance and in any order. "PopupLayer/BuyButton" thus fits a BuyButton at
        // any depth below PopupLayer. Of several that fit, the first one found is pressed.
        var button = buttons.Find(candidate =>
            candidate.Interactable && candidate.Name == names[^1] && !names.Except(NamesOf(candidate.Transform)).Any());
        Assert.True(button is not null, $"No button {path} is there to be pressed.");
        game.Await(PressAsync());

        async Task PressAsync()
        {
            await Frames.NextUpdate();
            button.Press();
        }

        // Yields the button's own name and those of its parents up to the root. Spaces become
        // underscores, because a space separates the presses of a deal and so cannot stand within
        // a path.
        static IEnumerable<string> NamesOf(Transform? place)
        {
            for (; place is not null; place = place.Parent) yield return place.Name.Replace(' ', '_');
        }
    }

    /// <summary>
    /// Serializes a snapshot of the memory with the game's own serializer, so the result can be
    /// compared as text with a save from the disk.
    /// </summary>
    private static string Belongings(HeadlessHost game)
    {
        Assert.True(game.Resolve<JsonSaveSerializer>().TrySerialize(game.Resolve<SaveRepository>().CaptureSnapshot(), out var json));
        return Belongings(Encoding.UTF8.GetString(json.Span));
    }

    /// <summary>
    /// Walks each dotted path from the root: "Progress.Offers.Purchased" goes through Progress and
    /// Offers to Purchased. A part that is missing or null throws, so two saves that both lack it
    /// are not taken for equal.
    /// </summary>
    private static string Belongings(string save)
    {
        var root = JsonNode.Parse(save);
        return string.Join('\n', s_belongings.Select(path => path.Split('.').Aggregate(root, static (node, name) => node![name])!.ToJsonString()));
    }

    /// <summary>
    /// Before and Shown are extracts made by Belongings, whereas Saves and SaveAfterQuit are whole
    /// save texts that still have to pass through it or be loaded. Time is the game's clock after
    /// the quit, for starting again at the same moment.
    /// </summary>
    private sealed record Session(string Before, string Shown, List<string> Saves, string SaveAfterQuit, DateTime Time, bool HadAd);
}
