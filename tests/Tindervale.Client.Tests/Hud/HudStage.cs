/*
 * Builds the gameplay shell on an InterfaceStage and wires its HUD so that tests can click and
 * then read what happened. The constructor registers the window templates, shows and initialises
 * the shell, connects the HUD to windows and weapon pictures, and binds callbacks that write short
 * words into Told. Hud and Windows read through Shell, so they are usable only once that has been
 * done.
 */
using Autofac;
using Tindervale.Client.Bootstrap;
using Tindervale.Client.Hud;
using Tindervale.Client.Run.Shell;
using Tindervale.Client.Tests.UI.Widgets;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Core.Visuals;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Services.Analytics;
using Tindervale.Gameplay.Services.Audio;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Tests.Hud;

/// <summary>The frame of a run with its HUD and its windows, and a record of the events they raise.</summary>
internal sealed class HudStage : IDisposable
{
    private readonly InterfaceStage _stage = new(static services =>
    {
        services.RegisterType<AnalyticsService>().SingleInstance();
        // The catalog has a single entry, the ticket, whose prefab is a bare element. Flights of
        // tickets can be counted with it.
        services.RegisterInstance(new RewardFlightVisualCatalogSO
        {
            entries = [new RewardFlightVisualEntry { rewardId = "ads_ticket", prefab = new Template<SceneObject>("Ticket", static () => Element("Ticket").Object) }],
        });
    });

    public HudStage()
    {
        // Templates come first, because the windows opened later are made from them.
        WindowTemplates.Register();
        Shell = _stage.Show(GameplayUiShell.Template);
        Shell.InitializeRuntime(_stage.Scope);
        Hud.ConfigureScreenService(Windows);
        Hud.ConfigureWeaponAbilityButtonsUi(_stage.Scope.Resolve<WeaponVisualCatalog>());
        // The result arrives as a bool and is told as "won" or "lost". Perk choices, by contrast,
        // are told by the bare id of the card.
        Hud.ResultShown += isWin => Told.Add(isWin ? "won" : "lost");
        Hud.Bind(new GameplayHudCallbacks
        {
            OnStartBattleClicked = () => Told.Add("start"),
            OnRerollClicked = () => Told.Add("reroll"),
            OnReviveAgreeClicked = () => Told.Add("revive"),
            OnReviveCancelClicked = () => Told.Add("give up"),
            OnPerkChoiceSelected = Told.Add,
            OnResultRewardClaimClicked = () => Told.Add("claim"),
            OnOwnedPerksCloseRequested = () => Told.Add("close perks"),
        });
        // Two frames pass before a test gets the stage, so frame counts in tests start after
        // these.
        Host.Step(2);
    }

    public GameplayUiShell Shell { get; }

    public GameplayLoopHudView Hud => Shell.HudView!;

    public ScreenService Windows => Shell.ScreenService!;

    public HeadlessHost Host => _stage.Host;

    public List<ESound> Sounds => _stage.Sounds;

    /// <summary>
    /// Events are listed in the order they were raised and never cleared here, so a test compares
    /// everything since its start.
    /// </summary>
    public List<string> Told { get; } = [];

    /// <summary>The popups that are open, the lowest first.</summary>
    public string Popups => string.Join(' ', Windows.PopupStack.Select(popup => popup.Config.Id));

    public void Dispose() => _stage.Dispose();
}
