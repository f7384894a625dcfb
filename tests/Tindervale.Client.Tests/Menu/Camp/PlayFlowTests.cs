using Tindervale.Client.Core;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Client.UI.ResumePrompt;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.Quests;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Client.Tests.Menu.Camp;

/// <summary>The player has 25 energy and stands at level 4, of which a battle costs 5.</summary>
public sealed class PlayFlowTests : IDisposable
{
    private readonly MenuStage _stage = new(static (state, _) => state.CurrentLevelIndex = 3, hasRealWindows: true);
    private readonly RunProgressSaveService _runs = new(new LocalJsonSaveStorage());

    private int Energy => _stage.Wallet.GetCurrency("energy");

    private int EnergyOfTheDay =>
        _stage.Game.Resolve<DailyQuestProgressService>().GetCurrentSnapshot(_stage.Game.Resolve<DailyQuestDatabaseSO>()).SpentEnergy;

    private string? TopPopup => _stage.Shell.ScreenService!.TopPopupInstance?.Config.Id;

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_battle_takes_its_energy_once()
    {
        _stage.Game.Click("PlayButton");

        // The curtain is closing: another press reaches nothing.
        _stage.Game.Press(_stage.Game.PlaceOf("PlayButton"));
        _stage.Game.Release();
        _stage.Game.RunUntil(static () => Scenes.Active.Name == SceneNames.Gameplay && Scenes.Find(SceneNames.Menu) is null, 2);
        _stage.Game.Step(2);
        Assert.Equal((20, 5), (Energy, EnergyOfTheDay));
        Assert.Single(_stage.Game.Tracked, static e => e.Name == "click" && e["element"] is "play");
    }

    [Fact]
    public void A_battle_that_does_not_begin_costs_nothing()
    {
        Scenes.Define(SceneNames.Gameplay, static _ => throw new InvalidOperationException("No battle today."));
        _stage.Game.Expect("No battle today.");
        _stage.Game.Expect(SceneNames.Gameplay);
        _stage.Game.Click("PlayButton");
        _stage.Game.Step(20);
        Assert.Equal((25, 0, SceneNames.Menu), (Energy, EnergyOfTheDay, Scenes.Active.Name));

        Scenes.Define(SceneNames.Gameplay, static _ => { });
        _stage.Game.Click("PlayButton");
        _stage.Game.RunUntil(static () => Scenes.Active.Name == SceneNames.Gameplay, 2);
    }

    [Fact]
    public void Without_energy_the_player_is_shown_where_to_get_some()
    {
        Spend(21);
        Assert.Equal("5", _stage.Game.Text("RequireEnergyText"));
        _stage.Game.Click("PlayButton");
        _stage.Game.Step(20);
        Assert.Equal((4, "EnergyRefill", SceneNames.Menu), (Energy, TopPopup, Scenes.Active.Name));
    }

    [Theory]
    [InlineData("ContinueButton", 0, SceneNames.Gameplay, true)]
    [InlineData("SurrenderButton", 20, SceneNames.Gameplay, false)]
    [InlineData(null, 25, SceneNames.Menu, true)]
    public void A_run_that_was_left_goes_on_for_free(string? answer, int energyLeft, string scene, bool isRunKept)
    {
        // Whoever goes on needs no energy at all.
        if (energyLeft == 0) Spend(25);
        _runs.TrySave(new RunProgressSaveData { levelSourceId = "hell", totalWaves = 10 });
        _stage.Game.Click("PlayButton");
        _stage.Game.RunUntil(() => _stage.Game.Find<RunProgressPromptView>() is { State: WindowState.Opened }, 2);
        if (answer is not null) _stage.Game.Click(answer);
        else _stage.ClickBeside();
        _stage.Game.Step(60);
        Assert.Equal((energyLeft, scene, isRunKept), (Energy, Scenes.Active.Name, _runs.HasSave));
        Assert.Equal(answer == "ContinueButton", _stage.Game.Resolve<DungeonRunSessionService>().TryGetPendingLaunch(out _));
    }

    private void Spend(int energy)
    {
        _stage.Game.Resolve<WalletDomainService>().TrySpendCurrency("energy", energy, "test");
        _stage.Game.Step(2);
    }
}
