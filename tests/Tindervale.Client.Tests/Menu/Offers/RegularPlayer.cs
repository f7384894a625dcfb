/*
 * Plays the game as a patient user would, across many starts, and collects the offers and ads he
 * meets. Every visit begins and ends in the camp: Arrive and ReachCamp clear whatever is open, and
 * the public actions rely on that state. ComeBackAfter carries the save files into a new Player at
 * a later time, so only the two collections here outlive a start. Game always leads to the current
 * host.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.Hud;
using Tindervale.Client.Tests.Balance;
using Tindervale.Client.Tests.Run.Loop;
using Tindervale.Client.Tests.UI.Ads;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Hosting;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Platform;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Activities;
using Tindervale.Gameplay.Meta.Offers;
using Tindervale.Gameplay.Save.Player;

namespace Tindervale.Client.Tests.Menu.Offers;

/// <summary>
/// Starts the game again and again, declines whatever comes up and remembers it. His fights are cut short with the developer's
/// commands; all around them is played with the pointer.
/// </summary>
internal sealed class RegularPlayer : IDisposable
{
    /// <summary>
    /// A bound for the loops, so that a window that will not go away ends in an error and not in a
    /// hang.
    /// </summary>
    private const int MostWindowsInARow = 20;

    private readonly List<string> _earlierAds = [];

    private Player _player;

    public RegularPlayer(int levelNumber)
    {
        _player = Player.AtLevel(levelNumber);
        Arrive();
    }

    /// <summary>The ids of the offers that were shown to him.</summary>
    public HashSet<string> Offers { get; } = [];

    /// <summary>The placements of the ads that he has watched.</summary>
    public IEnumerable<string> Ads => _earlierAds.Union(Game.Publisher.Shown);

    /// <summary>
    /// Changes with each ComeBackAfter, so services and views taken from it must be fetched again
    /// after a return.
    /// </summary>
    public HeadlessHost Game => _player.Game;

    public void Dispose() => _player.Dispose();

    /// <summary>
    /// Starts a new game from the files that the old one left, with the clock moved on by the given
    /// hours.
    /// </summary>
    public void ComeBackAfter(double hours)
    {
        // The time is fixed before quitting, and one frame is stepped after the request so that
        // the game can react to it before its files are read.
        var then = Clock.UtcNow.AddHours(hours);
        Game.RequestQuit();
        Game.Step();
        (string, string)[] files = [.. Game.Files.Select(name => (name, FileStore.ReadText(name)))];
        // The list of shown ads belongs to the old host, so it is copied before that host is
        // disposed.
        _earlierAds.AddRange(Game.Publisher.Shown);
        _player.Dispose();
        _player = new Player(then, files);
        Arrive();
    }

    /// <summary>Beats the first boss, then the level, and buys upgrades for the prize.</summary>
    public void WinLevel()
    {
        EnterBattle();
        // Moves on wave by wave until the next one holds a boss, or until the game refuses to go
        // further.
        while (!_player.Battle.HasBossInUpcomingWave() && _player.Battle.DebugChangeWave(1))
        {
        }

        StartWave();
        _player.Battle.DebugFinishWave();
        Game.RunUntil(() => _player.Battle.State is BattleState.Prep or BattleState.Win, 10);
        // If the boss wave was the last one, the level is already won. Otherwise the offers after
        // the boss are declined and the rest of the level is skipped.
        if (_player.Battle.State == BattleState.Prep)
        {
            DeclineAll();
            _player.Battle.DebugForceWin();
        }

        Leave();
        new Income(_player).Spend();
    }

    public void WinDungeon()
    {
        // The dungeon has to be queued first, since the play button then starts it in place of the
        // next level.
        Game.Resolve<DungeonRunSessionService>().QueueLaunch("hell", 0);
        EnterBattle();
        _player.Battle.DebugForceWin();
        Leave();
    }

    public void LoseAndRefuseRevive()
    {
        EnterBattle();
        StartWave();
        _player.Battle.DebugForceLose();
        Wait();
        // Refusing the revive is what can bring an ad, so Watch follows before the way home is
        // clicked.
        _player.Click("Cancel");
        Watch();
        Game.Click("HomeBaseButton");
        ReachCamp();
    }

    /// <summary>Asks for a reroll without coins and looks at the tickets. Returns whether the dialog came.</summary>
    public bool AskForTickets()
    {
        EnterBattle();
        _player.Pack();
        var hud = Game.Resolve<GameplayLoopHudView>();
        // Plain rerolls are pressed until the button for the ad reroll takes over, at most 20
        // times.
        for (var i = 0; i < MostWindowsInARow && !hud.adsRerollShopButton.IsActiveAndEnabled; i++) Press(hud.rerollShopButton.Name);
        Press(hud.adsRerollShopButton.Name);
        // Noted before the next press, which leads away from the dialog.
        var isAsked = Game.Find<AdsTicketDialogPopup>() is not null;
        Press("TicketButton");
        DeclineAll();
        return isAsked;
    }

    /// <summary>Wants to play without energy, and follows the banner to the pack.</summary>
    public void LookAtEnergyPack()
    {
        var wallet = Game.Resolve<WalletDomainService>();
        // Spends the whole balance, so that the play button cannot start a level and offers the
        // energy pack instead.
        wallet.TrySpendCurrency(GameConstants.CurrencyIds.Energy, wallet.GetCurrency(GameConstants.CurrencyIds.Energy), null);
        Press("PlayButton");
        Press("FullEnergyPackBanner");
    }

    public void Press(string name)
    {
        Game.Click(name);
        Wait();
    }

    public void Press(Transform button)
    {
        _player.Click(button);
        Wait();
    }

    /// <summary>
    /// Clears ads, perks, tutorial fingers and popups until no popup is left. One round deals with
    /// one obstacle, since closing it may bring up the next.
    /// </summary>
    public void DeclineAll()
    {
        var screens = Game.Resolve<ScreenService>();
        for (var i = 0; i < MostWindowsInARow; i++)
        {
            Watch();
            _player.TakePerks();
            // A visible tutorial finger is obeyed before any popup is closed, by pressing the spot
            // where it points.
            if (Scenes.Active.Name == SceneNames.Menu && Game.Find<Finger>() is { View.ActiveInHierarchy: true } finger)
            {
                Game.Press(Player.Seen(new Vector2(finger.Transform.Position.X, finger.Transform.Position.Y)));
                Game.Release();
                continue;
            }

            if (screens.TopPopupInstance is not { } popup) return;
            Game.SavePng($"week-{Scenes.Active.Name}-{popup.Config.Id}.png");
            Game.Key(Key.Escape);
        }

        throw new InvalidOperationException($"The player is stuck: {Game.SavePng("week-stuck.png")}");
    }

    private void Arrive()
    {
        // Subscribed before anything is declined, so that offers that come up on arrival are
        // counted. Each start has a new controller and needs this again.
        Game.Resolve<OfferController>().OfferShown += offer => Offers.Add(offer.OfferId);
        ReachCamp();
    }

    private void ReachCamp()
    {
        _player.WaitForScene(SceneNames.Menu);
        DeclineAll();
        Press("MainMenuTab");
        DeclineAll();
        // The reward is not always there. Claiming it can open further windows, so the camp tab is
        // pressed and everything declined once more.
        if (Game.Find<Transform>("ClaimRewardButton") is null) return;
        Press("ClaimRewardButton");
        DeclineAll();
        Press("MainMenuTab");
        DeclineAll();
    }

    private void EnterBattle()
    {
        Game.Click("PlayButton");
        _player.WaitForScene(SceneNames.Gameplay);
        DeclineAll();
    }

    private void StartWave()
    {
        _player.Pack();
        _player.Click("START");
        Game.RunUntil(() => _player.Battle.State == BattleState.Battle, 10);
    }

    private void Leave()
    {
        Wait();
        _player.Click("Claim");
        Watch();
        ReachCamp();
    }

    private void Watch()
    {
        Wait();
        // The second wait is needed only after an ad, to let the game come back from it.
        if (Game.WatchAd()) Wait();
    }

    /// <summary>Two seconds, in long frames.</summary>
    private void Wait() => Game.Step(20, 0.1f);
}
