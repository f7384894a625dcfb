using Tindervale.Client.Core;
using Tindervale.Client.Menu.Camp;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Tests.Balance;

/// <summary>The simple buyer's way through the game, day by day. He starts the game anew for every run, from its saved files.</summary>
internal sealed class Campaign(int seed)
{
    /// <summary>Past the first level and all lessons.</summary>
    private const string FirstSave = """
        { "Progress": { "CurrentLevelIndex": 1, "TutorialStep": 13, "MetaTutorial": { "CompletedSteps": [
            { "TutorialId": "upgrade_pawn", "StepId": "collection_tab" }, { "TutorialId": "upgrade_pawn", "StepId": "pawn_card_click" },
            { "TutorialId": "upgrade_pawn", "StepId": "upgrade_click" }, { "TutorialId": "upgrade_talent", "StepId": "talent_tab" },
            { "TutorialId": "upgrade_talent", "StepId": "talent_click" }, { "TutorialId": "shop", "StepId": "soft_item_click" },
            { "TutorialId": "pawn_mastery_token", "StepId": "pawn_mastery_token_info" } ] } } }
        """;

    private static readonly DateTime s_firstMorning = new(2030, 1, 7, 8, 0, 0, DateTimeKind.Utc);

    private (string Name, string Text)[] _files = [("save.json", FirstSave)];
    private DateTime _now = s_firstMorning;
    private int _sessionCount;

    public int Day { get; private set; } = 1;

    /// <summary>The number of the level that he plays next.</summary>
    public int Level { get; private set; } = 2;

    public double MeanCardLevel { get; private set; }

    public void Sleep() => _now = s_firstMorning.AddDays(Day++);

    /// <summary>Returns true if the level is won.</summary>
    public bool PlayLevel() => ShopAndPlay(static player =>
    {
        player.Click("PLAY");
        return Fight(player);
    });

    /// <summary>Returns true if a stage is won; false also when none is open to him.</summary>
    public bool PlayDungeon(string name) => ShopAndPlay(player =>
    {
        player.Click(player.Game.Find<DungeonButtonUi>()!.Button.Transform);
        player.Game.Step(60);
        player.Click(name);
        player.Game.Step(60);
        if (player.Game.Find<Button>("TryNextCurrencyButton") is not { } enter) return false;
        player.Click(enter.Transform);
        return Fight(player);
    });

    private static bool Fight(Player player)
    {
        player.WaitForScene(SceneNames.Gameplay);
        var isWon = new SimpleBuyer(player).Play();
        player.Game.Step(120);

        // Closing the run claims its result.
        player.Loop.Dispose();
        return isWon;
    }

    /// <summary>The camp does not notice what is claimed behind its back, so he shops in a session of his own.</summary>
    private bool ShopAndPlay(Func<Player, bool> play)
    {
        InSession(player =>
        {
            var income = new Income(player);
            income.CollectFreeRewards();
            income.Spend();
            MeanCardLevel = income.MeanCardLevel;
        });
        var isWon = false;
        InSession(player => isWon = play(player));
        return isWon;
    }

    private void InSession(Action<Player> act)
    {
        using var player = new Player(_now, _files);
        player.WaitForScene(SceneNames.Menu);
        player.RefuseOffers();
        EngineRandom.Seed(seed * 1000 + _sessionCount++);
        act(player);

        Level = player.Game.Resolve<ProjectSaveState>().CurrentLevelIndex + 1;
        player.Game.Background(true);
        _files = [.. player.Game.Files.Select(name => (name, File.ReadAllText(Path.Combine(FileStore.DataFolder, name))))];
        _now += TimeSpan.FromMinutes(20);
    }
}
