/*
 * Checks what CombatPresentationBridge shows for changed damage bonuses and where it predicts that
 * a shot meets its enemy. The constructor builds the bridge over a run with two weapons,
 * initializes the enemy field with the battle and layout, and then binds the combat services. The
 * label tests call the bridge's handlers directly and read the text through Label; the shot test
 * lets the battle run first to get a living enemy.
 */
using System.Numerics;
using Autofac;
using Tindervale.Client.Presentation;
using Tindervale.Client.Presentation.Tooltips;
using Tindervale.Client.Run;
using Tindervale.Client.Tests.Run;
using Tindervale.Engine.Objects;
using Tindervale.Gameplay.Combat.Projectiles;
using Tindervale.Gameplay.Services.Audio;
using Xunit;

namespace Tindervale.Client.Tests.Presentation;

public sealed class CombatPresentationBridgeTests : IDisposable
{
    private readonly RunStage _stage = new(("TheBoy", 1, 0, 0), ("TheBoy", 1, 3, 0));
    private readonly CombatPresentationBridge _bridge;

    public CombatPresentationBridgeTests()
    {
        // The stage is a field initializer and so exists before this body reads the active scene's
        // container.
        var scope = Scenes.Active.Container!;
        var views = new BattlefieldViews(
            _stage.Board, scope.Resolve<GameplayPresentationSettings>(), null, scope.Resolve<IAudioService>(), 0f, scope);
        views.EnemyField.Initialize(_stage.Battle, _stage.Host.CurrentLayout!, null);
        _bridge = views.Bridge;
        _bridge.BindCombatServices(_stage.Battle, _stage.Host.WeaponRuntimeService, null, null);
    }

    /// <summary>
    /// Gives an empty text when no label has been made, which is how the tests see that nothing was
    /// shown.
    /// </summary>
    private string Label => _stage.Game.Find<AttributeChangeView>()?.valueText!.Text ?? "";

    public void Dispose() => _stage.Dispose();

    /// <summary>At first the whole bonus, then the difference. A loss is not shown.</summary>
    [Theory]
    [InlineData(0.1f, 0.25f, false, "+15%")]
    [InlineData(0.1f, 0.25f, true, "+25%")]
    [InlineData(0f, 0.125f, false, "+12%")]
    [InlineData(0.25f, 0.1f, false, "")]
    [InlineData(0.25f, 0.25f, false, "")]
    public void A_label_tells_of_a_new_bonus(float previous, float current, bool isInitialState, string label)
    {
        // The text is in whole percent: 0.1 to 0.25 gives +15%, or +25% as an initial state, where
        // the previous value is ignored. A rise of 0.125 reads +12%, not +13%.
        _bridge.HandleUniqueWeaponDamageBonusChanged("TheBoy-0-0", previous, current, isInitialState);
        Assert.Equal(label, Label);
    }

    [Fact]
    public void Labels_wait_until_the_last_weapon_has_come()
    {
        // Begun twice, the batch has to be completed twice, once in each pass of the loop below.
        _bridge.BeginWeaponCountDamageBonusBatch();
        _bridge.BeginWeaponCountDamageBonusBatch();
        _bridge.TrackWeaponCountDamageBonusBatchRuntime("TheBoy-3-0");
        foreach (var bonus in (ReadOnlySpan<float>)[0.1f, 0.2f])
        {
            _bridge.HandleWeaponCountDamageBonusChanged("TheBoy-3-0", 0f, bonus, false);
            // This weapon is not tracked by the batch, and its bonus must not bring up a label
            // either.
            _bridge.HandleWeaponCountDamageBonusChanged("TheBoy-0-0", 0f, 0.3f, false);
            _bridge.CompleteWeaponCountDamageBonusBatch();
            Assert.Equal("", Label);
        }

        _bridge.Tick();
        // Only the tick after the last completion shows the label, with the latest bonus of the
        // tracked weapon, 0.2, and not the sum of 0.1 and 0.2.
        Assert.Equal("+20%", Label);
    }

    [Theory]
    [InlineData(0f)]
    [InlineData(100f)]
    public void Shots_fly_to_where_their_target_will_be(float stunDuration)
    {
        _stage.Fight();
        _stage.Game.Step(60);
        var enemy = _stage.Battle.RunState.AliveEnemies[0];
        enemy.ApplyStun(stunDuration);
        var shot = new ProjectileService(null).SpawnProjectile(
            "", "", Vector3.Zero, enemy.RuntimeId, null, default, 0, 0, false, false, false, false, default, 8f, 9f, 99f);
        Assert.True(_bridge.TryGetProjectilePredictedTargetWorldPosition(shot, out var meeting));
        // The shot starts at zero, so the length of the meeting point is its flight distance, and
        // dividing by its speed gives the flight time. The enemy walks on for that time, unless
        // the stun holds it in place. A meeting point 4 away at speed 8, for instance, means half
        // a time unit of walking.
        var walk = stunDuration > 0f ? 0f : meeting.Length() / shot.Speed * enemy.UnstunnedSpeed;
        Assert.True(_bridge.TryGetPathWorldPositionAtDistance(enemy.PathDistance + walk, out var place));
        Assert.InRange(Vector3.Distance(place, meeting), 0f, 0.01f);
    }
}
