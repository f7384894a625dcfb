using Newtonsoft.Json.Linq;
using Tindervale.Client.Core;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Client.UI.ResumePrompt;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Save.Player;
using Tindervale.Gameplay.Services.Publisher;
using Xunit;

namespace Tindervale.Client.Tests.Run.Checkpoint;

public sealed class DamagedCheckpointTests
{
    private const string Item = "backpackState.placements[0].item";

    private static readonly string[] s_membersOfLaterVersions =
    [
        "levelSourceId", "displayLevelNumber", "totalWaves", "completedWaves", "savedShopOfferCount", "currentRequiredXp", "reviveUsed",
        "usedFreePerkChoiceRerolls", "isBetweenWaves", "hasShopVisit", "shopVisit",
        "adaptiveDifficultyActualDpsHistory", "weaponAbilityCooldowns",
    ];

    private static (string Name, string Text)[]? s_files;

    [Theory]
    [InlineData("backpackState.gridSize.width", "2147483647")]
    [InlineData("perkState.pendingOwnedPerksUpgradeBatchCount", "2147483647")]
    [InlineData("perkState.pendingChoice.card2", "{}")]
    [InlineData("perkState.persistentEntries[0].perkTypeId", "'gone'")]
    [InlineData("levelIndex", "5000")]
    [InlineData("repeatedLevelTemplateIndex", "50")]
    [InlineData("levelSourceId", "'gone'")]
    [InlineData("waveRowIndex", "5000")]
    [InlineData("currentXp", "2147483647")]
    [InlineData("shopOffers[0].weaponId", "'gone'")]
    [InlineData("shopOffers[0].isStoredFromBackpack", "true")]
    [InlineData(Item + ".itemId", "'gone'")]
    [InlineData(Item + ".tier", "9")]
    [InlineData(Item + ".shape", "null")]
    [InlineData(Item, "null")]
    [InlineData("backpackState.placements[0].origin.x", "99")]
    [InlineData("backpackState.placements[0].origin", "backpackState.placements[1].origin")]
    [InlineData(Item + ".instanceId", "backpackState.placements[1].item.instanceId")]
    public void A_damaged_checkpoint_is_kept_aside_and_the_level_begins_anew(string path, string valueOrPath)
    {
        var files = Change(run => run.SelectToken(path)!.Replace(
            valueOrPath.StartsWith("backpackState", StringComparison.Ordinal) ? run.SelectToken(valueOrPath)! : JToken.Parse(valueOrPath)));
        using var player = new Player(files);
        player.EnterBattle();
        AssertRefused(player, files);
    }

    [Fact]
    public void A_wave_at_another_row_is_refused_when_the_level_is_built()
    {
        var files = Change(static run => run["currentWave"] = 7);
        using var player = RunScenes.Resume(files);
        AssertRefused(player, files);
    }

    [Fact]
    public void A_dungeon_stage_that_the_player_has_not_reached_is_not_offered()
    {
        (string Name, string Text)[] files;
        using (RunScenes.InDungeon()) files = Change(RunScenes.ReadFiles(), static run => run["displayLevelNumber"] = 5000);
        using var player = new Player(files);
        player.EnterBattle();
        AssertRefused(player, files);
    }

    [Fact]
    public void A_replayed_level_is_not_exchanged_for_another()
    {
        (string Name, string Text)[] files;
        int template;
        using (var player = Player.AtLevel(150))
        {
            player.EnterBattle();
            template = player.Game.Resolve<ProjectSaveState>().RepeatedLevelTemplateIndex;
            files = Change(RunScenes.ReadFiles(), run => run["repeatedLevelTemplateIndex"] = template == 50 ? 51 : 50);
        }

        using var later = RunScenes.Resume(files);
        Assert.Equal(template, later.Game.Resolve<ProjectSaveState>().RepeatedLevelTemplateIndex);
    }

    [Fact]
    public void A_wave_past_the_bundled_level_is_offered_if_the_levels_come_from_the_publisher()
    {
        using var player = new Player(Change(static run => (run["waveRowIndex"], run["completedWaves"], run["totalWaves"]) = (200, 40, 50)));
        OstrelKit.gameConfig.levels_config_json = """{ "levels": [] }""";
        player.WaitForScene(SceneNames.Menu);
        Assert.NotNull(player.Game.Find<RunProgressPromptView>());
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_checkpoint_of_an_older_version_is_taken_up(int version)
    {
        using var player = RunScenes.Resume(Change(run =>
        {
            run["saveVersion"] = version;
            foreach (var member in s_membersOfLaterVersions) run.Remove(member);
        }));
        Assert.Equal((2, 2, true), (player.Battle.RunState.CurrentWave, player.Backpack.Placements.Count, player.Battle.RunState.Perks.HasPendingChoice));
    }

    private static void AssertRefused(Player player, (string Name, string Text)[] files)
    {
        Assert.Equal((6, 1), (player.Game.Resolve<ProjectSaveState>().CurrentLevelIndex, player.Battle.RunState.CurrentWave));
        Assert.Equal(
            files.Single(static file => file.Name == RunProgressSaveService.FileName).Text,
            RunScenes.ReadFiles().Single(static file => file.Name.EndsWith(".kept", StringComparison.Ordinal)).Text);
        Assert.Single(player.Game.Log, static line => line.Text.Contains("was refused"));
    }

    private static (string Name, string Text)[] Change(Action<JObject> change) => Change(s_files ??= PlayAndLeave(), change);

    private static (string Name, string Text)[] Change((string Name, string Text)[] files, Action<JObject> change)
    {
        return [.. files.Select(file => file.Name == RunProgressSaveService.FileName ? (file.Name, Changed(file.Text)) : file)];

        string Changed(string text)
        {
            var run = JObject.Parse(text);
            change(run);
            return run.ToString();
        }
    }

    private static (string Name, string Text)[] PlayAndLeave()
    {
        using var player = RunScenes.InSecondWave(("TheBoy", 1), ("Lumberjack", 1));
        player.OfferPerk("global_crit_chance_increase");
        player.TakePerks();
        player.OfferPerk("promotion");
        player.Loop.DebugController.ForceSaveRunProgressCheckpoint();
        return RunScenes.ReadFiles();
    }
}
