/*
 * Checks the button that offers double speed and later switches it, and the finger that points it
 * out. The controller under test works on the view, the time manager and the screens of a RunFlow.
 * The level number and the finger come from this class through functions, so a test can change the
 * one and watch the other. Time.Scale shows the speed in force, SelectedBattleTimeScale the one
 * chosen for fights.
 */
using Tindervale.Client.Hud.GameSpeed;
using Tindervale.Client.Run.Hud;
using Tindervale.Client.UI.TutorialOverlay;
using Tindervale.Client.UI.Windows;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Analytics;
using Xunit;

namespace Tindervale.Client.Tests.Run.Hud;

public sealed class GameSpeedHandlerControllerTests : IDisposable
{
    private readonly RunFlow _flow = new();
    private readonly Finger _finger = new();
    private readonly GameSpeedHandlerController _speed;
    private int _levelNumber = 5;

    public GameSpeedHandlerControllerTests()
    {
        _speed = new GameSpeedHandlerController(
            View, Times, _flow.Resolve<RewardedAdsService>(), _flow.Resolve<AnalyticsService>(), _flow.Resolve<SaveService>(), () => _finger,
            () => _levelNumber);
        _speed.ConfigureScreenService(_flow.Screens);
        _speed.Initialize();
    }

    public void Dispose()
    {
        // The controller goes first, while the services it was given still exist.
        _speed.Dispose();
        _flow.Dispose();
    }

    private GameSpeedView View => _flow.Hud.GameSpeedView;

    private TimeManager Times => _flow.Resolve<TimeManager>();

    [Fact]
    public void The_first_levels_have_no_choice_of_speed()
    {
        // The controller asks for the level through a function, so 2 takes effect although it was
        // built with 5.
        _levelNumber = 2;
        View.OnClicked!();
        _flow.Stage.Game.Step(30);
        Assert.True(View.IsBlocked);
        Assert.Equal((0, 1f), (_flow.Screens.PopupStack.Count, Time.Scale));
    }

    [Fact]
    public void The_game_stands_still_while_double_speed_is_offered()
    {
        Offer();
        Assert.Equal(0f, Time.Scale);
        _flow.Stage.Game.Click("CloseButton");
        // Closing the offer lets time run again at once and grants nothing.
        Assert.Equal((1f, false), (Time.Scale, View.IsBusted));
        _flow.Rest();
        Offer();
        Assert.Equal(0f, Time.Scale);
        Assert.True(_flow.Screens.TryGetWindow<BuyGameSpeedPopupView>(out var popup));
        // The offer can also be closed by a redirect, without its button, and the pause must end
        // then too.
        popup.Close(WindowCloseReason.Redirect);
        _flow.Rest();
        Assert.Equal(1f, Time.Scale);
    }

    [Fact]
    public void Double_speed_got_while_packing_begins_with_the_fight()
    {
        Offer();
        _flow.Stage.Game.Click("FreeButton");
        _flow.Rest();
        // The choice is kept while packing, where Time.Scale stays 1, and takes effect on entering
        // the fight.
        Assert.Equal(1f, Time.Scale);
        _flow.FightUntil(BattleState.Battle);
        Assert.Equal(2f, Time.Scale);
    }

    [Fact]
    public void Who_has_double_speed_switches_it_on_and_off()
    {
        Offer();
        _flow.Stage.Game.Click("FreeButton");
        Assert.Equal((true, true, 2f), (View.IsBusted, Times.HasEverEnabledGameSpeed, Times.SelectedBattleTimeScale));
        _flow.Rest();
        View.OnClicked!();
        Assert.Equal(1f, Times.SelectedBattleTimeScale);
        View.OnClicked!();
        // Once double speed is owned, clicks go from 2 to 1 and back, and no offer opens again.
        Assert.Equal((2f, 0), (Times.SelectedBattleTimeScale, _flow.Screens.PopupStack.Count));
    }

    [Fact]
    public void A_finger_points_the_speed_out_once()
    {
        _speed.HandleBattleStateChanged(BattleState.Battle);
        // The finger is out after 90 frames and gone after 240 more. A second report of a battle
        // does not bring it back.
        _flow.Stage.Game.Step(90);
        Assert.True(_finger.IsShown);
        _flow.Stage.Game.Step(240);
        Assert.False(_finger.IsShown);
        _speed.HandleBattleStateChanged(BattleState.Battle);
        _flow.Stage.Game.Step(90);
        Assert.False(_finger.IsShown);
    }

    private void Offer()
    {
        View.OnClicked!();
        _flow.Rest();
        Assert.True(_flow.Screens.TryGetWindow<BuyGameSpeedPopupView>(out _));
    }

    /// <summary>
    /// Remembers only whether it is shown. The animation calls do nothing, as the tests read no
    /// more than IsShown.
    /// </summary>
    private sealed class Finger : IPointingFinger
    {
        public bool IsShown { get; private set; }

        public Transform Transform { get; } = new SceneObject("Finger").Transform;

        public void ShowImmediate(bool mirrorRelativeToYAxis) => IsShown = true;

        public void HideVisualOnly() => IsShown = false;

        public void SetClickedAnimation(bool isTapping)
        {
        }

        public void RestartClickedAnimation()
        {
        }

        public void SetUnscaledAnimation(bool isUnscaled)
        {
        }
    }
}
