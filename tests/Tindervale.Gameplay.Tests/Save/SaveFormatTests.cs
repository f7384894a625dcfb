/*
 * Checks how save text becomes game state and turns into text again. Read parses the text and
 * Apply hands the result to a SaveRepository over a new GameStart; the tests then inspect the
 * player and project objects, or capture a snapshot and write it out. Neither helper calls a
 * migration service, so the repairs expected here have to happen in parsing or applying. xUnit
 * creates the class anew for each test, which gives each one its own SaveFolder.
 */
using Newtonsoft.Json.Linq;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Format;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Gameplay.Tests.Save;

public sealed class SaveFormatTests : IDisposable
{
    private readonly SaveFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void Every_value_of_the_file_makes_the_way_into_the_game_and_back()
    {
        using var stream = typeof(SaveFormatTests).Assembly.GetManifestResourceStream("full-save.json")!;
        // The end of the resource is trimmed because the comparison below is exact apart from line
        // endings, and a final newline would fail it.
        var text = new StreamReader(stream).ReadToEnd().TrimEnd();
        var game = new GameStart();
        var repository = new SaveRepository(game.Player, game.Project);

        var saveData = Read(text);
        repository.ApplySnapshot(saveData);
        // The repository gets the player and the project but not the user meta data, so that part
        // is applied and captured through its own service. The write count is likewise copied by
        // hand, or the texts could differ in it.
        game.UserMeta.ApplySaveData(saveData.UserMeta);
        var captured = repository.CaptureSnapshot();
        captured.WriteCount = saveData.WriteCount;
        captured.UserMeta = game.UserMeta.CaptureSaveData();

        // Byte for byte, since a renamed or moved member would cost players what they have.
        Assert.Equal(text, SaveJson.Write(captured), ignoreLineEndingDifferences: true);
    }

    [Fact]
    public void A_nearly_empty_file_is_a_new_player()
    {
        // Covers empty, null and absent sections in one text; the second game gets no save data at
        // all, and both must end in the same defaults.
        var empty = Apply("""{"Settings":{},"Player":null,"Progress":{"Quests":null,"HiddenWeaponMarkers":null}}""");
        var none = new GameStart();
        new SaveRepository(none.Player, none.Project).ApplySnapshot(null);

        foreach (var game in new[] { empty, none })
        {
            Assert.Empty(game.Player.Wallet.Entries);
            // Level 0 is the start, -1 means that no level template is being repeated, and both
            // factors are neutral at 1.
            Assert.Equal((0, -1, 1f, 1f), (game.Project.CurrentLevelIndex, game.Project.RepeatedLevelTemplateIndex,
                game.Project.AdaptiveDifficultyHpMultiplier, game.Project.SelectedBattleTimeScale));
            Assert.Null(game.Project.LanguageValue);
            Assert.Equal(["TheBoy"], game.Project.HiddenWeaponMarkerIds);
            Assert.Equal(-1, game.Project.MetaShop.WeaponTokenRerollsRemaining);
        }
    }

    [Fact]
    public void Entries_that_say_nothing_or_too_much_are_repaired()
    {
        var game = Apply("""
            {
              "schemaversion": -3,
              "Player": {
                "Currency": { "Entries": [null, { "Id": "soft", "Value": -5 }, { "Id": "hard", "Value": "7" }, { "Id": "hard", "Value": 1 }] },
                "Inventory": { "Weapons": [{ "WeaponId": "Sniper", "Xp": 50, "TotalXp": 20, "PurchasedMasteryEffectIds": [" a ", "a", null] }] }
              },
              "Progress": {
                "CurrentLevelIndex": -5, "AdaptiveDifficultyHpMultiplier": 0.5, "TutorialStep": 11, "UnknownToThisVersion": [1],
                "HiddenWeaponMarkers": [{ "WeaponId": "Iceman", "Hidden": true }, { "WeaponId": "Sniper", "Hidden": false }],
                "NewWeaponShopGuarantee": { "TargetLevelIndex": 4, "WeaponIds": [" "] },
                "LevelRewardCheckpointProgress": [{ "LevelIndex": 1, "Checkpoint1": 5 }, { "LevelIndex": 2, "Checkpoint3": 1 }],
                "WaveRewardProgress": [{ "LevelNumber": 1, "Waves": [{ "WaveNumber": 1, "State": 3 }] }, { "LevelNumber": 2, "Waves": null }],
                "MetaShop": {
                  "ItemProgress": [{ "ItemId": "a", "AdsClaimsUsed": -3 }, { "ItemId": "b", "SequentialSoftShopPhase": 5 }],
                  "WeaponTokenRerollsRemaining": -1, "WeaponTokenOffers": [{ "ItemId": "a" }]
                },
                "Offers": {
                  "Hot": [{ "InstanceId": "1", "OfferId": " " }, { "InstanceId": "2", "OfferId": "x" }],
                  "Shown": [{ "ShowMode": 7 }]
                },
                "PerkChoiceAds": { "RerollRemainingUses": -2 }, "BaseHpRestoreAds": { "UsedLevelNumbers": [3, 0, -1, 3] },
                "BattlePass": { "ClaimedRewards": [{ "Level": 0 }, { "Level": 1, "Track": 3 }, { "Level": 2, "Track": 2 }] },
                "Quests": { "DailyQuestIds": [5, 0, 5, -1], "DailyProgress": [{ "QuestId": 0 }, { "QuestId": 1, "Progress": -7 }] }
              },
              "Settings": { "SelectedBattleTimeScale": 2 }
            }
            """);

        // Negative amounts become 0 and the text "7" is read as a number. A repeated currency id
        // stays in the list, and the lookup below returns the first entry, 7 rather than 1.
        Assert.Equal([("soft", 0), ("hard", 7), ("hard", 1)], game.Player.Wallet.Entries.Select(e => (e.Id, e.Value)));
        Assert.Equal(7, game.Player.Wallet.GetCurrency("hard"));
        var sniper = game.Player.Collections.GetWeaponState("sniper")!;
        // TotalXp may not be lower than Xp, so 20 is raised to 50. The mastery ids are trimmed
        // before duplicates go, which leaves one "a".
        Assert.Equal((50, 50), (sniper.Xp, sniper.TotalXp));
        Assert.Equal(["a"], sniper.PurchasedMasteryEffectIds);

        var project = game.Project;
        // A level of -5 is raised to 0 and a multiplier of 0.5 to the lower bound of 0.8.
        Assert.Equal((0, 0.8f), (project.CurrentLevelIndex, project.AdaptiveDifficultyHpMultiplier));
        Assert.Equal(GameplayTutorialStepType.LocationDependenceDescription, project.TutorialStep);
        // TheBoy is in the list although the save does not name it, and Sniper is left out because
        // its marker says Hidden false.
        Assert.Equal(["TheBoy", "Iceman"], project.HiddenWeaponMarkerIds);
        // A target level without a usable weapon id is no guarantee, so level 4 falls back to -1.
        Assert.Equal(-1, project.NewWeaponShopTargetLevelIndex);
        // Level 1 holds just the invalid state 5 and disappears, so the remaining entry is level 2
        // with its third checkpoint open.
        Assert.Equal(LevelRewardCheckpointState.Open, Assert.Single(project.LevelRewardCheckpointProgress).Checkpoint3);
        Assert.Empty(project.WaveRewardProgress);
        // Item "a" has nothing left once its negative claim count is discarded, while "b" stays
        // with its phase cut from 5 to 2.
        var item = Assert.Single(project.MetaShop.ItemProgress);
        Assert.Equal(("b", 2), (item.ItemId, item.SequentialSoftShopPhase));
        Assert.Equal(0, project.MetaShop.WeaponTokenRerollsRemaining);
        Assert.Empty(project.MetaShop.WeaponTokenOffers);
        // A negative count becomes 0, but an absent one stays null; the two must not be mixed up.
        Assert.Equal((0, null), (project.PerkChoiceRerollAdsRemainingUses, project.PerkChoiceClaimAllAdsRemainingUses));
        Assert.Equal([3], project.BaseHpRestoreRewardedUsedLevelNumbers);
        // No flag in the text says so: it follows from the selected battle time scale of 2.
        Assert.True(project.HasEverEnabledGameSpeed);

        var offer = Assert.Single(project.Offers.Hot);
        // The offer with the blank OfferId is gone, and the other one, saved without a context,
        // gets the type "Empty" in version 1.
        Assert.Equal(("2", "Empty", 1), (offer.InstanceId, offer.Context.ContextType, offer.Context.ContextVersion));
        Assert.Equal(OfferShowMode.Automatic, Assert.Single(project.Offers.Shown).ShowMode);
        // Level 0 and track 3 are out of range, which leaves the claim for level 2 on track 2.
        Assert.Equal((2, 2), Assert.Single(game.Player.BattlePass.ClaimedRewards.Select(r => (r.Level, r.Track))));
        // Ids of 0 and below are dropped, but the repeated 5 stays, unlike in the list of used
        // level numbers above.
        Assert.Equal([5, 5], game.Player.Quests.DailyQuestIds);
        Assert.Equal((1, 0), Assert.Single(game.Player.Quests.DailyProgress.Select(p => (p.QuestId, p.Progress))));
    }

    [Fact]
    public void Only_an_offer_without_context_is_written_without_it()
    {
        var game = new GameStart();
        var payload = new JObject { ["tier"] = 1 };
        // A context counts as absent when its type is "Empty" in any casing and it has no payload.
        // The next offer has a blank type but a payload, so its context must be written.
        game.Project.Offers.Hot.Add(new OfferInstanceStateData("1", "a", new OfferContextEnvelopeData("EMPTY", 1, null)));
        game.Project.Offers.Hot.Add(new OfferInstanceStateData("2", "a", new OfferContextEnvelopeData("", 0, payload)));
        // Changing the payload after the offer was added shows that the state holds a copy: the
        // expected text below still has tier 1. It also has version 1, raised from 0.
        payload["tier"] = 2;

        var written = SaveJson.ReadTree(SaveJson.Write(new SaveRepository(game.Player, game.Project).CaptureSnapshot()));

        var hot = written["Progress"]!["Offers"]!["Hot"]!;
        Assert.Null(hot[0]!["Context"]);
        Assert.Equal("""{"ContextType":"","ContextVersion":1,"Payload":{"tier":1}}""", hot[1]!["Context"]!.ToString(Newtonsoft.Json.Formatting.None));
    }

    private static SaveData Read(string text)
    {
        Assert.True(new JsonSaveSerializer().TryDeserialize(text, out var saveData));
        return saveData;
    }

    /// <summary>
    /// Goes straight from text to state, with no storage, backup or migration service in between.
    /// </summary>
    private static GameStart Apply(string text)
    {
        var game = new GameStart();
        new SaveRepository(game.Player, game.Project).ApplySnapshot(Read(text));
        return game;
    }
}
