/*
 * Compares two players who earn the same thing: one leaves the game running, the other is cut off
 * and comes back from the files. A moment from s_moments brings a fresh game from Begin to the
 * frame of the earning. Wait then plays on and yields the expected holdings with the states of the
 * disk on the way, while QuitAfter leaves in the regular manner and returns the files.
 * AssertComesBack resumes from such files and compares the holdings as text. Each game is disposed
 * before the next one starts, as the active scene and the files are reached through static
 * members.
 */
using Tindervale.Client.Core;
using Tindervale.Client.Hud;
using Tindervale.Client.Hud.Perks;
using Tindervale.Client.Hud.Results;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Client.Tests.UI.Ads;
using Tindervale.Client.UI.Ads;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Meta.Collection;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Run.Checkpoint;

/// <summary>
/// Whenever the game is closed after the player has earned something, he comes back to just what he would have had by
/// waiting: nothing is missing, and nothing comes twice.
/// </summary>
public sealed class ClosingTheGameTests
{
    /// <summary>
    /// Upper bound for each stretch of watching, and the time given to animations and payments to
    /// finish.
    /// </summary>
    private const int FramesToComeToRest = 420;
    private const int LevelWithInterstitials = 12;

    /// <summary>
    /// Quitting in the very frame of the earning, and at two later points while its effects may
    /// still be under way.
    /// </summary>
    private static readonly int[] s_framesBeforeQuitting = [0, 25, 80];

    /// <summary>Each plays up to the frame in which something is earned.</summary>
    private static readonly Dictionary<string, Action<Player>> s_moments = new()
    {
        ["the start of a wave, while a promotion flies"] = player =>
        {
            player.OfferPerk("promotion");
            player.Game.Click("Card1");
            player.Game.RunUntil(() => player.Game.Find<ChoosePerksScreenView>() is null, 2);
            // Only two frames after the choice has closed, so that the wave starts before the
            // promotion has landed.
            player.Game.Step(2);
            player.Click("START");
        },
        ["the end of a wave that fills the experience bar"] = player =>
        {
            // One point short, so that the experience of this wave fills the bar.
            player.Battle.RunState.currentXp = player.Battle.RunState.currentRequiredXp - 1;
            player.BuyFirstOffer();
            player.Fight();
            player.Battle.DebugFinishWave();
        },
        ["the end of a boss wave, and its interstitial"] = player =>
        {
            while (!player.Battle.HasBossInUpcomingWave()) player.Battle.DebugChangeWave(1);
            player.Loop.DebugController.DebugRegenerateShopWithRewardedPawn();
            player.Fight();
            player.Battle.DebugFinishWave();
            // If no ad came up, the case would no longer test what its name says.
            Assert.NotNull(player.Game.Find<AdCard>());
        },
        ["a merge that fills the experience bar"] = player =>
        {
            var run = player.Battle.RunState;
            run.currentXp = run.currentRequiredXp - 1;
            player.TryMerge();
            // The experience is waited for only after the celebration, so the moment ends with the
            // perk choice pending.
            player.EndCelebration();
            player.Game.RunUntil(() => run.Perks.HasPendingChoice, 5);
        },
        ["a merge to the highest tier, saved during its celebration"] = player =>
        {
            player.Battle.RunState.currentXp = player.Battle.RunState.currentRequiredXp - 1;
            player.TryMerge();
            // Saves without ending the celebration, so that the file is written in the middle of
            // it.
            player.Loop.DebugController.ForceSaveRunProgressCheckpoint();
        },
        ["a reroll for coins"] = player => player.Click(player.Game.Resolve<GameplayLoopHudView>().rerollShopButton.Transform),
        ["a promotion, after a reroll for coins"] = player =>
        {
            player.Click(player.Game.Resolve<GameplayLoopHudView>().rerollShopButton.Transform);
            TakePerk(player, "promotion");
        },
        ["a perk that pays coins, with the shop sold out"] = player =>
        {
            // Pays for the loop below, which buys until the first place of the strip is empty.
            player.Loop.DebugController.DebugGrantRunCurrency(500);
            player.Loop.DebugController.DebugRegenerateShopWithPredefinedWeapons(["TheBoy", "TheBoy", "TheBoy"]);
            player.Game.Step(60);
            while (player.Strip.TryGetItemView(0) is not null) player.BuyFirstOffer();
            TakePerk(player, "gold_pouch");
        },
        ["all perks for an ad"] = player =>
        {
            player.OfferPerk("promotion");
            // ^1 picks the last ad button of the view, while the 0 further down picks the first.
            player.WatchAdOf<ChoosePerksScreenView>(^1);
        },
        ["other perks for free"] = RerollPerksForFree,
        ["other perks for an ad"] = player =>
        {
            RerollPerksForFree(player);
            // Gives the rerolled cards time to settle before the ad is asked for.
            player.Game.Step(60);
            player.WatchAdOf<ChoosePerksScreenView>(0);
        },
        ["a reroll for an ad"] = player => player.RerollForAd(),
        ["an offer for an ad"] = player =>
        {
            player.RerollForAd();
            player.Game.Step(60);
            player.BuyFirstOffer();
            // The first offer has just been bought, so this takes the ad button of the one now in
            // front.
            player.Click(player.Strip.TryGetItemView(0)!.Object.Find<AdsButton>(inactive: false)!.Transform);
            player.PayWithAd();
        },
        ["a revive"] = Revive,
        ["a final loss"] = player =>
        {
            // With the revive marked as already offered, the loss goes straight to its result.
            player.Battle.RunState.ReviveOffered = true;
            player.Battle.DebugForceLose();
        },
        ["a victory"] = player => player.Battle.DebugForceWin(),
        ["a doubled reward"] = player =>
        {
            player.Battle.DebugForceWin();
            player.Game.Step(120);
            player.WatchAdOf<ResultScreenView>(^1);
        },
    };

    /// <summary>
    /// Taken from the dictionary, so a new moment joins both theories without further work.
    /// </summary>
    public static TheoryData<string> Moments => [.. s_moments.Keys];

    [Theory]
    [MemberData(nameof(Moments))]
    public void A_power_cut_in_any_frame_changes_nothing(string moment)
    {
        var (expected, disks) = Wait(moment);
        // One play supplies the states of the disk, and a new game is resumed from each of them.
        foreach (var files in disks) AssertComesBack(expected, files);
    }

    [Theory]
    [MemberData(nameof(Moments))]
    public void Quitting_changes_nothing(string moment)
    {
        var (expected, _) = Wait(moment);
        // Each number of frames needs a play of its own, because quitting ends the game.
        foreach (var frames in s_framesBeforeQuitting) AssertComesBack(expected, QuitAfter(s_moments[moment], frames));
    }

    [Fact]
    public void Who_quits_as_the_last_boss_falls_has_won()
    {
        using var later = RunScenes.Resume(QuitAfter(KillLastBoss, frames: 10));
        Assert.Equal((SceneNames.Menu, LevelWithInterstitials), (Scenes.Active.Name, later.Game.Resolve<ProjectSaveState>().CurrentLevelIndex));

        static void KillLastBoss(Player player)
        {
            while (player.Battle.DebugChangeWave(1)) player.Game.Step();
            // The loop above moves on until DebugChangeWave refuses, so this is the fight of the
            // last wave.
            player.Fight();
            player.Battle.DebugFinishWave();
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_quits_as_the_base_falls_has_lost(bool isReviveUsed)
    {
        using var later = RunScenes.Resume(QuitAfter(LoseBase, frames: 10));
        Assert.Equal(SceneNames.Menu, Scenes.Active.Name);

        void LoseBase(Player player)
        {
            // With true the revive is spent and cannot be offered again. With false the player
            // could still be asked, yet quitting must count as a loss just the same.
            player.Battle.RunState.ReviveOffered = player.Battle.RunState.ReviveUsed = isReviveUsed;
            player.Game.Resolve<BattleDebugSettings>().SkipShoots = true;
            player.Fight();
            // Leaves a hundredth of a percent, so that the next hit brings the base down by the
            // game's own path and not by a forced loss.
            player.Battle.DebugSetBaseHpPercent(0.01f);
            // PrepareLose comes before the loss is settled, which is the gap in which the quit has
            // to fall.
            player.Game.RunUntil(() => player.Battle.State == BattleState.PrepareLose, 60);
        }
    }

    /// <summary>The wave is fought again, so its losses are forgotten, but not what was given for good.</summary>
    [Theory]
    [InlineData("AdsAbilityButton_Marine", 60f)]
    [InlineData("BaseHpBar", 100f)]
    public void An_ad_in_the_midst_of_a_wave_does_not_keep_what_the_wave_has_cost(string offer, float expectedPercent)
    {
        (string, string)[] files;
        using (var player = RunScenes.InSecondWave(LevelWithInterstitials, ("Marine", 4)))
        {
            player.Battle.DebugSetBaseHpPercent(60f);
            // Puts 60 percent on the disk before the wave starts. This is what a restart has to go
            // back to.
            player.Loop.DebugController.ForceSaveRunProgressCheckpoint();
            player.Game.Resolve<BattleDebugSettings>().CustomWaveEnabled = true;
            player.Fight();
            player.Battle.DebugSpawnMob();
            player.Game.RunUntil(() => player.Game.Find<Transform>("WeaponAbilityButton_Marine") is not null, 5);
            player.Game.Step(60);
            player.Game.Click("WeaponAbilityButton_Marine");
            // A loss within the wave, which no file may keep.
            player.Battle.DebugSetBaseHpPercent(5f);
            player.Game.RunUntil(() => player.Game.Find<Transform>("AdsAbilityButton_Marine") is not null, 10);
            player.Click(player.Game.Find<Transform>(offer)!.Object.Find<AdsButton>(inactive: false)!.Transform);
            Assert.True(player.Game.WatchAd());
            // Read right after the ad and without quitting, so only what the ad itself had saved
            // is there.
            files = RunScenes.ReadFiles();
        }

        using var later = RunScenes.Resume(files);
        // After the ad for the ability the base is back at the 60 percent of the checkpoint, not
        // at 5. After the ad for the base it has the 100 that the ad gave.
        Assert.Equal(expectedPercent, later.Battle.RunState.BaseHp / later.Battle.StartingBaseHp * 100f, 0.1f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_victory_is_paid_once_after_a_power_cut_between_any_two_writes(bool isDungeon)
    {
        List<(string, string)[]> folders;
        string expected;
        using (var player = isDungeon ? RunScenes.InDungeon() : Begin())
        {
            // Collects the states of the folder between writes, finer than the frames that Wait
            // looks at.
            using var disk = new WatchedDisk();
            player.Game.Await(WinWithinAFrameAsync(player.Battle));
            player.Game.Step(120);
            player.Click("Claim");
            // The result is ignored, as an ad may or may not follow the claim.
            player.Game.WatchAd();
            player.Game.RunUntil(static () => Scenes.Active.Name == SceneNames.Menu, 10);
            player.Game.Step(FramesToComeToRest);
            (expected, folders) = (Holdings.Of(player), disk.Folders);
        }

        foreach (var files in folders) AssertComesBack(expected, files);

        // Between frames every request to save is written at once.
        static async Task WinWithinAFrameAsync(BattleController battle)
        {
            // Continues inside an update, so that the victory falls within a frame and not between
            // two.
            await Frames.NextUpdate();
            battle.DebugForceWin();
        }
    }

    /// <summary>Before the battle pass opens, and with the day's quests done, nothing but the victory has the game saved.</summary>
    [Fact]
    public void The_kills_of_a_won_wave_are_on_the_disk_with_its_checkpoint()
    {
        using var player = RunScenes.InSecondWave(4, ("TheBoy", 3));
        var quests = player.Game.Resolve<QuestController>();
        // Fills the quests of each kind beforehand, so that their progress during the wave gives
        // no further reason to save.
        foreach (var happening in Enum.GetValues<QuestEventType>()) quests.ReportProgress(happening, int.MaxValue, "");
        player.Fight();
        // A number that is easy to find in the text of the save. If only the checkpoint were
        // written, it would be missing there.
        player.Game.Resolve<CollectionsDomainService>().AddWeaponXp("TheBoy", 123456);
        player.Battle.DebugFinishWave();
        // The game began in the second wave with one completed, and this makes two.
        Assert.Equal(2, RunScenes.ReadCheckpoint()!.completedWaves);
        Assert.Contains("123456", FileStore.ReadText("save.json"));
    }

    [Fact]
    public void Closing_at_the_revive_question_pays_the_loss_and_a_revive_takes_that_back()
    {
        (string, string)[] afterPowerCut;
        using (var player = Begin())
        {
            LoseAfterAWave(player);
            // Taken while the question is open and before the ad, so that these files know nothing
            // of the revive.
            afterPowerCut = RunScenes.ReadFiles();
            player.WatchAdOf<ReviveScreenView>(0);
            // The loss was set down as unpaid when the question came up. Reviving must remove it,
            // or the player would be paid for a run that goes on.
            Assert.Empty(player.Game.Resolve<ProjectSaveState>().UnpaidResultRewards.Rewards);
        }

        string expected;
        // The expected holdings come from quitting at the same question, so a power cut has to end
        // like a regular exit.
        using (var later = RunScenes.Resume(QuitAfter(LoseAfterAWave, frames: 0))) expected = Holdings.Of(later);
        AssertComesBack(expected, afterPowerCut);

        static void LoseAfterAWave(Player player)
        {
            player.PlayWave();
            player.TakePerks();
            player.Fight();
            player.Battle.DebugForceLose();
            player.Game.Step(90);
        }
    }

    [Fact]
    public void The_experience_that_the_Android_gives_for_a_perk_is_saved_before_the_card_lands()
    {
        (string, string)[] files;
        string expected;
        using (var player = Player.AtLevel(7))
        {
            player.WaitForScene(SceneNames.Menu);
            var collection = player.Game.Resolve<CollectionsDomainService>();
            collection.UnlockWeapon("Android");
            collection.TrySetWeaponLevel("Android", 15);
            // Keeps the hint for the first choice from getting in the way of the click on the
            // card.
            player.Game.Resolve<ProjectSaveState>().FirstPerkChoiceHintShown = true;
            player.EnterBattle();
            player.PackOnly(("Android", 1));
            player.OfferPerk(static card => card.weaponId == "Android");
            player.Game.Click("Card1");
            // No frame runs between the click and this, so the experience must already be in the
            // files.
            files = RunScenes.ReadFiles();
            // The running game still shows 0 here and 2 once the card has landed. The resumed game
            // must end with the same 2.
            Assert.Equal(0, player.Battle.RunState.currentXp);
            player.Game.Step(FramesToComeToRest);
            Assert.Equal(2, player.Battle.RunState.currentXp);
            expected = Holdings.Of(player);
        }

        AssertComesBack(expected, files);
    }

    [Fact]
    public void A_restart_gives_no_second_revive()
    {
        using var later = RunScenes.Resume(QuitAfter(Revive, frames: 60));
        later.Battle.DebugForceLose();
        later.Game.Step(60);
        // The loss after the restart must lead to the result at once, with no question in between.
        Assert.Null(later.Game.Find<ReviveScreenView>());
        Assert.NotNull(later.Game.Find<ResultScreenView>());
    }

    [Fact]
    public void After_a_restart_an_ad_reroll_still_gives_one_offer_and_is_used_up()
    {
        using var later = RunScenes.Resume(QuitAfter(RunScenes.RerollForAd, frames: 60));
        Assert.False(later.Game.Resolve<GameplayLoopHudView>().adsRerollShopButton.Object.ActiveSelf);
        later.BuyFirstOffer();
        // Split gives one piece more than there are matches: three pieces mean two rewarded
        // offers, which is what must remain after one of them was bought.
        Assert.Equal(2, later.Loop.DebugController.DebugBuildShopOffersSummary().Split("rewarded=true").Length - 1);
    }

    [Fact]
    public void An_ad_that_ends_after_the_run_does_not_bring_it_back()
    {
        using var player = Begin();
        player.Fight();
        player.Battle.DebugForceLose();
        // Asks for a save as an ad that ends late would. The run is lost, so no checkpoint may
        // appear.
        player.Loop.TrySaveRunProgressCheckpoint(allowFirstWave: true, useCurrentShopState: true);
        Assert.Null(RunScenes.ReadCheckpoint());
    }

    private static Player Begin()
    {
        // Two equal weapons of tier 3 are there for the moments that merge, and the level is one
        // with interstitials.
        var player = RunScenes.InSecondWave(LevelWithInterstitials, ("TheBoy", 3), ("TheBoy", 3), ("Lumberjack", 1));
        player.Game.Resolve<ProjectSaveState>().FirstPerkChoiceHintShown = true;
        return player;
    }

    private static void TakePerk(Player player, string perkTypeId)
    {
        player.OfferPerk(perkTypeId);
        player.Game.Click("Card1");
    }

    private static void RerollPerksForFree(Player player)
    {
        player.OfferPerk("promotion");
        player.Click("Reroll");
        // Confirms that the free reroll is spent, so that the next one has to be paid with an ad.
        Assert.Equal(0, player.Battle.RunState.FreePerkChoiceRerollsRemaining);
    }

    private static void Revive(Player player)
    {
        player.Fight();
        player.Battle.DebugForceLose();
        player.Game.Step(90);
        player.WatchAdOf<ReviveScreenView>(0);
    }

    /// <summary>What the player has who leaves the game running, and every state of the disk on the way there.</summary>
    private static (string Holdings, List<(string, string)[]> Disks) Wait(string moment)
    {
        using var player = Begin();
        s_moments[moment](player);
        List<(string, string)[]> disks = [];
        // The first stretch ends early if a wave is running, since waiting longer would change the
        // holdings by fighting.
        Watch(() => player.Battle.State == BattleState.Battle);
        if (Scenes.Active.Name == SceneNames.Gameplay && player.Game.Find<ResultScreenView>() is not null)
        {
            player.Click("Claim");
            // Never reports a fight, so this runs for the full number of frames and takes in the
            // payment and the way to the menu.
            Watch(static () => false);
        }

        if (Scenes.Active.Name == SceneNames.Gameplay)
        {
            // Whoever waits is still asked about open offers. They are turned down, so that the
            // holdings contain only what was earned.
            player.RefuseOffers();
            player.EndCelebration();
        }

        Watch(() => player.Battle.State == BattleState.Battle);
        return (Holdings.Of(player), disks);

        void Watch(Func<bool> isFighting)
        {
            // The battle is asked only in the gameplay scene, so nothing reaches for it once the
            // menu is there.
            for (var i = 0; i < FramesToComeToRest && !(Scenes.Active.Name == SceneNames.Gameplay && isFighting()); i++)
            {
                player.Game.Step();
                var files = RunScenes.ReadFiles();
                // Compares names and contents with the last state kept. The states A, A, B, A give
                // three entries, as only neighbours are compared.
                if (disks.Count == 0 || !disks[^1].SequenceEqual(files)) disks.Add(files);
            }
        }
    }

    private static (string, string)[] QuitAfter(Action<Player> play, int frames)
    {
        using var player = Begin();
        play(player);
        player.Game.Step(frames);
        player.Game.RequestQuit();
        // Gives the game one frame to act on the request before the files are read.
        player.Game.Step();
        return RunScenes.ReadFiles();
    }

    private static void AssertComesBack(string expected, (string, string)[] files)
    {
        using var later = RunScenes.Resume(files);
        var actual = Holdings.Of(later);
        // Both texts are in the message, because a bare comparison would not show which holding
        // differs.
        Assert.True(expected == actual, $"By waiting: {expected}\nComes back: {actual}");
    }
}
