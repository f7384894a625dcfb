/*
 * Checks the controls of a run: when the start button can be pressed, when an ad is offered to
 * bring back a used ability, and how a boss's introduction slows the time. The tests change a
 * condition, let the controller refresh and read the view. The offer test builds a controller of
 * its own with a made-up ability state; the others use the one that belongs to the flow.
 */
using Tindervale.Client.Run.Hud;
using Tindervale.Client.Tests.UI.Ads;
using Tindervale.Engine.Core;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Combat.Abilities;
using Tindervale.Gameplay.Core.Timing;
using Tindervale.Gameplay.Services.Ads;
using Tindervale.Gameplay.Services.Analytics;
using Xunit;

namespace Tindervale.Client.Tests.Run.Hud;

public sealed class RunHudControllerTests : IDisposable
{
    private readonly RunFlow _flow = new();

    public void Dispose() => _flow.Dispose();

    [Fact]
    public void A_battle_starts_when_nothing_stands_in_its_way()
    {
        Assert.True(CanStart());
        _flow.IsStartBlocked = true;
        Assert.False(CanStart());
        _flow.IsStartBlocked = false;
        _flow.HudController.SetFieldFighterDragToDeckActive(true);
        Assert.False(CanStart());
        _flow.HudController.SetFieldFighterDragToDeckActive(false);
        Assert.True(CanStart());
        _flow.Stage.Pack();
        Assert.False(CanStart());
    }

    [Fact]
    public void An_ability_can_be_had_again_for_an_ad_once_in_a_battle()
    {
        // The lambda that builds the ability's state captures this variable, so changing it below
        // changes what the next refresh sees, without a new controller.
        var isResting = true;
        var again = new List<string>();
        using var hud = new RunHudController(
            _flow.Hud, () => _flow.Battle, static () => new NoTutorial(), () => _flow.Economy, () => _flow.Stage.Board.CurrentBackpackService,
            () => _flow.Shop, static () => 50, () => _flow.Stage.Host.Settings,
            () => [new WeaponAbilityButtonUiState("TheBoy", true, isResting ? 0 : 1, 1, 0, !isResting, false, 0f, isResting ? 9f : 0f, 0.5f)],
            static _ => { }, again.Add, _flow.Resolve<TimeManager>(), _flow.Stage.Host.BossIntroPresentation,
            _flow.Resolve<AnalyticsService>(), _flow.Resolve<RewardedAdsService>());
        _flow.FightUntil(BattleState.Battle);
        hud.MarkManualWeaponAbilityUsed("TheBoy");
        hud.RefreshWeaponAbilityButtons();
        Assert.Equal(["TheBoy"], hud.CreateRewardedAbilityCooldownOfferWeaponIdsSnapshot());
        _flow.Stage.Game.Click("AdsAbilityButton_TheBoy");
        _flow.Stage.Game.WatchAd();
        Assert.Equal(["TheBoy"], again);

        isResting = false;
        hud.RefreshWeaponAbilityButtons();
        // The same weapon is used by hand a second time in the same battle, and this time no offer
        // may follow.
        hud.MarkManualWeaponAbilityUsed("TheBoy");
        Assert.Empty(hud.CreateRewardedAbilityCooldownOfferWeaponIdsSnapshot());
    }

    [Fact]
    public void A_boss_is_announced_in_slow_motion()
    {
        _flow.Resolve<BattleDebugSettings>().CustomWaveEnabled = true;
        _flow.FightUntil(BattleState.Battle);
        _flow.Battle.DebugSpawnBoss();
        _flow.Stage.Game.RunUntil(() => _flow.Hud.bossIntroRoot!.ActiveSelf, 3);
        Assert.True(Time.Scale < 1f);
        _flow.Stage.Game.RunUntil(() => !_flow.Hud.bossIntroRoot!.ActiveSelf, 10);
        Assert.Equal(1f, Time.Scale);

        // This introduction is interrupted while it shows: disposing the controller must itself
        // set the time scale back to 1 and hide the root, as no step follows.
        _flow.Battle.DebugSpawnBoss();
        _flow.Stage.Game.RunUntil(() => _flow.Hud.bossIntroRoot!.ActiveSelf, 3);
        _flow.HudController.Dispose();
        Assert.Equal((1f, false), (Time.Scale, _flow.Hud.bossIntroRoot!.ActiveSelf));
    }

    private bool CanStart()
    {
        // Refreshing first lets the button take up the condition just changed; the reading comes
        // after it.
        _flow.HudController.Refresh();
        return _flow.Hud.startBattleButton.Interactable;
    }
}
