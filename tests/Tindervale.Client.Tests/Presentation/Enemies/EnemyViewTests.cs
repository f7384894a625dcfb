using System.Numerics;
using Tindervale.Client.Presentation.Enemies;
using Tindervale.Client.Tests.Presentation.Field;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Gameplay.Battle.Enemies;
using Xunit;

namespace Tindervale.Client.Tests.Presentation.Enemies;

public sealed class EnemyViewTests : IDisposable
{
    private readonly FieldStage _stage = new();
    private readonly EnemyView _view;
    private readonly Animator _animator;
    private readonly EnemyRuntime _enemy = new("enemy_1", 1, 1, "row", "mob", false, 100, 0f, 1f);

    public EnemyViewTests()
    {
        _view = _stage.Pool.Get<EnemyView>(_stage.Visuals.enemyVisualCatalog!.DefaultPrefab, _stage.Roots.spawnedEnemiesRoot);
        _animator = _view.statusAnimator!;
        _view.Initialize(_enemy);
    }

    private Color Flash
    {
        get
        {
            var block = new PropertyBlock();
            _view.bodyRoot!.Object.Get<SpriteRenderer>()!.GetProperties(block);
            return block.GetColor(Material.Id("_FlashColor")).WithAlpha(block.GetFloat(Material.Id("_HitFlash")));
        }
    }

    private float Fill => _view.hpBar!.hpFillTransform!.LocalScale.X;

    private bool IsBarSeen => _view.hpBar!.hpBarRoot!.ActiveSelf;

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_critical_flash_outshines_ordinary_hits_for_a_moment()
    {
        _view.SetNormalHitFlashColor(Color.Clear);
        _view.HandleDamagedWithHpBarDamageFeedback(0, false, false);
        Assert.Equal(0f, Flash.A);
        _view.HandleDamagedWithHpBarDamageFeedback(5, true, false);
        Assert.Equal(new Color(1f, 0f, 0f, 0.8f), Flash);
        _stage.Host.Step(3);
        _view.HandleDamagedWithHpBarDamageFeedback(5, false, false);
        Assert.Equal(0f, Flash.G);
        _stage.Host.Step(3);
        _view.HandleDamagedWithHpBarDamageFeedback(5, false, false);
        Assert.Equal(Color.White.WithAlpha(0.8f), Flash);
        _stage.Host.Step(14);
        Assert.Equal(0f, Flash.A);
    }

    [Fact]
    public void Statuses_reach_the_animator_and_stuns_stop_it()
    {
        _enemy.SetSlowCharges(3);
        _enemy.SetPoisonCharges(1);
        _enemy.AddAbilityStopLock();
        _view.SyncRuntimeState(_enemy);
        Assert.Equal((true, true, true, false, 1f), Statuses());
        _enemy.SetCorrosionCharges(2);
        _enemy.ApplyStun(2f);
        _view.SyncRuntimeState(_enemy);
        Assert.Equal((true, true, true, true, 0f), Statuses());

        _view.ForceClearCorrosionVisuals();
        Assert.False(_animator.Controller!.Values.Bool("IBrokenShield"));
        Assert.False(_view.hpBar!.brokenShieldGameObject!.ActiveSelf);
        _stage.Pool.Release(_view.Object);
        Assert.Equal((false, false, false, false, 1f), Statuses());

        (bool Frozen, bool Stun, bool Poisoned, bool Shield, float Speed) Statuses()
        {
            var values = _animator.Controller!.Values;
            return (values.Bool("IFrozen"), values.Bool("IStun"), values.Bool("IPoisoned"), values.Bool("IBrokenShield"), _animator.Speed);
        }
    }

    [Fact]
    public void A_trigger_that_the_template_lacks_is_reported_once()
    {
        for (var i = 0; i < 3; i++)
        {
            _view.PlayOptionalTrigger("Dance");
            _view.PlayElectrifiedTrigger();
            _view.PlayOptionalTrigger(" ");
        }

        Assert.Equal(
            [
                "EnemyView on 'default' for RuntimeId=enemy_1, UnitId=mob: Animator does not contain optional trigger parameter 'Dance'.",
                "EnemyView on 'default' for RuntimeId=enemy_1, UnitId=mob: Animator does not contain optional trigger parameter 'IElectrified'.",
            ],
            _stage.Host.Log.Select(e => e.Text));
    }

    [Fact]
    public void A_fallen_enemy_rises_shrinks_and_gives_its_view_back()
    {
        _view.SetViewScale(0.8f);
        Assert.Equal(new Vector2(0.8f), _view.Transform.LocalScale);
        _view.BindPoolRelease(v => _stage.Pool.Release(v.Object));
        _view.SetWorldPosition(new Vector3(1f, 1f, 0f));
        _view.PlayDeathAndDestroy();
        _stage.Host.Step(12);
        Assert.Equal((1.2f, 0.28f), (MathF.Round(_view.Transform.Position.Y, 3), MathF.Round(_view.Transform.LocalScale.X, 3)));
        Assert.True(_view.Object.ActiveSelf);
        _stage.Host.Step(2);
        Assert.False(_view.Object.ActiveSelf);
        Assert.Equal(Vector2.One, _view.Transform.LocalScale);
    }

    [Fact]
    public void The_bar_shows_while_the_enemy_is_hurt_and_what_a_hit_took()
    {
        Assert.False(IsBarSeen);
        _enemy.ApplyDamage(40);
        _view.SyncRuntimeState(_enemy);
        Assert.Equal((true, 0.6f), (IsBarSeen, Fill));

        var lost = _view.hpBar!.hpDeltaTransform!;
        _enemy.ApplyDamage(20);
        _view.HandleDamagedWithHpBarDamageFeedback(20, false, true);
        Assert.Equal((0.4f, true, 0.2f), (Fill, lost.Object.ActiveSelf, MathF.Round(lost.LocalScale.X, 5)));
        Assert.Equal(_view.hpBar.hpFillTransform!.ToWorld(new Vector2(2f, 0f)).X, lost.Position.X, 4);
        _stage.Host.Step(20);
        Assert.InRange(lost.LocalScale.X, 0.01f, 0.19f);
        Assert.NotEqual(Vector2.One, _view.hpBar.hpBarBounceTransform!.LocalScale);
        _stage.Host.Step(32);
        Assert.False(lost.Object.ActiveSelf);
        Assert.Equal(Vector2.One, _view.hpBar.hpBarBounceTransform.LocalScale);

        _enemy.Heal(100);
        _view.SyncRuntimeState(_enemy);
        Assert.Equal((false, 1f), (IsBarSeen, Fill));
    }

    [Fact]
    public void A_bar_without_its_parts_names_all_that_is_missing()
    {
        var bar = FieldStage.Of<EnemyHpBar>("Bar").Prototype;
        bar.SyncWithDamageFeedback(1, 2, false, true);
        foreach (var field in (ReadOnlySpan<string>)["hpBarRoot", "hpBarBounceTransform", "hpFillTransform", "hpForeground", "hpDeltaTransform", "hpDeltaRenderer"])
            _stage.Host.Expect($"EnemyHpBar on 'Bar' is missing {field} reference.");
        Assert.Equal(6, _stage.Host.Log.Count);
        _view.hpBar!.SyncWithDamageFeedback(1, 0, false, true);
        _stage.Host.Expect("cannot update because MaxHp is invalid.");
        Assert.Equal(1f, Fill);
    }
}
