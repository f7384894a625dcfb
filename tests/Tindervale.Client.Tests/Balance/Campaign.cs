using Tindervale.Client.Core;
using Tindervale.Client.Menu.Camp;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.BattlePass;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Tests.Balance;

/// <summary>The simple buyer's way through the game, day by day. He starts the game anew for every run, from its saved files.</summary>
/// <param name="favourites">How many fighters he trains at a time.</param>
internal sealed class Campaign(int seed, int favourites = int.MaxValue)
{
    private const int FirstLevelWithDungeons = 11;

    /// <summary>Past all lessons.</summary>
    private const string FirstSave = """
        { "Progress": { "TutorialStep": 13, "MetaTutorial": { "CompletedSteps": [
            { "TutorialId": "upgrade_pawn", "StepId": "collection_tab" }, { "TutorialId": "upgrade_pawn", "StepId": "pawn_card_click" },
            { "TutorialId": "upgrade_pawn", "StepId": "upgrade_click" }, { "TutorialId": "upgrade_talent", "StepId": "talent_tab" },
            { "TutorialId": "upgrade_talent", "StepId": "talent_click" }, { "TutorialId": "shop", "StepId": "soft_item_click" },
            { "TutorialId": "pawn_mastery_token", "StepId": "pawn_mastery_token_info" } ] } } }
        """;

    private static readonly DateTime s_firstEvening = new(2030, 1, 7, 18, 0, 0, DateTimeKind.Utc);
    private static readonly TimeSpan s_fromMorningToEvening = TimeSpan.FromHours(10);
    private static readonly string[] s_dungeonsOfADay = ["Boiler Room", "Boiler Room", "Old Sewer", "Old Sewer"];

    private (string Name, string Text)[] _files = [("save.json", FirstSave)];
    private DateTime _now = s_firstEvening;
    private int _sessionCount;

    public int Day { get; private set; } = 1;

    /// <summary>The number of the level that he plays next.</summary>
    public int Level { get; private set; } = 1;

    public double MeanCardLevel { get; private set; }

    /// <summary>The card levels and talents that he has bought since the day began.</summary>
    public (int Upgrades, int Talents) Bought { get; private set; }

    /// <summary>The tokens and cards for which a fighter waits who lacks nothing else.</summary>
    public IReadOnlyList<string> Missing { get; private set; } = [];

    /// <summary>His currencies.</summary>
    public IReadOnlyDictionary<string, int> Purse { get; private set; } = new Dictionary<string, int>();

    /// <summary>The currencies that he has found a use for since the day began.</summary>
    public HashSet<string> Used { get; } = [];

    public BattlePassProgress Pass { get; private set; }

    /// <summary>Ends the day. In the morning he looks after the mine, in the evening he plays.</summary>
    public void Sleep()
    {
        Bought = default;
        Used.Clear();
        _now = s_firstEvening.AddDays(Day++) - s_fromMorningToEvening;
        InSession(DrawQuests);
        Shop();
        _now += s_fromMorningToEvening;
    }

    /// <summary>Takes what waits in the camp and spends it.</summary>
    public void Shop() => InSession(player =>
    {
        var shopper = new Shopper(player, favourites);
        shopper.CollectFreeRewards();
        var before = PurseOf(player);
        shopper.Spend();
        Purse = PurseOf(player);
        Used.UnionWith(Purse.Keys.Where(id => Purse[id] < before[id]));
        Bought = (Bought.Upgrades + shopper.Upgrades, Bought.Talents + shopper.Talents);
        Missing = shopper.Missing;
        MeanCardLevel = new Income(player).MeanCardLevel;
        Pass = player.Game.Resolve<BattlePassService>().Progress;
    });

    /// <summary>Returns true if the level is won.</summary>
    public bool PlayLevel() => ShopAndPlay(static player =>
    {
        player.Click("PLAY");
        return Fight(player);
    });

    /// <summary>Uses the day's keys, once dungeons are open; returns how many stages are won.</summary>
    public int PlayDungeons() => Level < FirstLevelWithDungeons ? 0 : s_dungeonsOfADay.Count(PlayDungeon);

    /// <summary>Returns true if a stage is won; false also when none is open to him.</summary>
    private bool PlayDungeon(string name) => ShopAndPlay(player =>
    {
        player.Click(player.Game.Find<DungeonButtonUi>()!.Button.Transform);
        player.Game.Step(60);
        player.Click(name);
        player.Game.Step(60);
        if (player.Game.Find<Button>("TryNextCurrencyButton") is not { } enter) return false;
        player.Click(enter.Transform);
        return Fight(player);
    });

    /// <summary>A game of these tests begins with the same random numbers each time, and so with the same quests on every day.</summary>
    private static void DrawQuests(Player player)
    {
        var quests = player.Game.Resolve<QuestController>();
        quests.State.ResetDaily(quests.State.DailyCycleKey, 0, []);

        // A day without quests gets new ones as soon as somebody asks.
        quests.GetActiveQuests(QuestProgramType.Daily);
    }

    private static Dictionary<string, int> PurseOf(Player player) =>
        GameConstants.CurrencyIds.AllIds.ToDictionary(static id => id, player.Game.Resolve<WalletDomainService>().GetCurrency);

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
        Shop();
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
        _now = Clock.UtcNow + TimeSpan.FromMinutes(1);
    }
}
