using System.Numerics;
using Tindervale.Client.Presentation.Enemies;
using Tindervale.Client.Tests.Presentation.Field;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Units;
using Tindervale.Gameplay.Core.Visuals;
using Xunit;

namespace Tindervale.Client.Tests.Presentation.Enemies;

public sealed class EnemyFieldPresenterTests : IDisposable
{
    // Ten cells to the right, three down, two to the right and three down.
    private static readonly FieldLayoutConfigData s_layout = FieldStage.Layout(
        new GridSize(20, 10), [.. Enumerable.Range(-1, 11).Select(x => new GridCoord(x, 5)), new(9, 4), new(9, 3), new(9, 2), new(10, 2), new(11, 2), new(11, 1), new(11, 0), new(11, -1)]);

    private readonly FieldStage _stage = new();
    private readonly BattleController _battle;
    private readonly EnemyFieldPresenter _field;

    public EnemyFieldPresenterTests()
    {
        _stage.Roots.enemyFieldRoot!.Position = Vector3.Zero;
        _stage.Visuals.enemyVisualCatalog!.entries =
        [
            new EnemyVisualConfig { unitId = "slow", prefab = FieldStage.Monster("slow") },
            new EnemyVisualConfig { unitId = "bare", normalHitFlashColor = new Color(1f, 0f, 1f) },
        ];
        _battle = FieldStage.StartBattle(s_layout, [Unit("slow", 1f), Unit("fast", 1.5f), Unit("bare", 1f)], _stage.Debug);
        _field = _stage.CreateField();
        _field.Initialize(_battle, s_layout, null);
    }

    public void Dispose()
    {
        _field.Dispose();
        _stage.Dispose();
    }

    [Fact]
    public void An_overtaker_steps_aside_and_comes_back_in_the_bend()
    {
        var slow = Spawn("slow", 3f);
        var fast = Spawn("fast", 1.9f);
        _field.Tick(0.1f);
        Assert.Equal(0f, OffsetOf(fast));

        // 0.5 cells a second faster: the gap may be 1.01.
        fast.PathDistance = 2f;
        _field.Tick(0.1f);
        Assert.Equal(0.054f, MathF.Abs(OffsetOf(fast)), 3);
        Assert.Equal(0f, OffsetOf(slow));
        _field.Tick(-1f);
        _field.Tick(0.6f);
        Assert.Equal(0.32f, MathF.Abs(OffsetOf(fast)), 3);

        // The bend is at 10: there the curve begins, and ends on the middle of the road.
        Move(slow, 8f);
        Move(fast, 9.5f);
        _field.Tick(0.1f);
        Move(fast, 10.7f);
        _field.Tick(0.1f);
        Assert.Equal(new Vector2(9.5f, 4.8f), Round(PlaceOf(fast)));
        _stage.Debug.VisualEnemySpreadEnabled = false;
        _field.Tick(0.1f);
        Assert.Equal(Round(new Vector3(fast.PathPosition, 0f)), Round(PlaceOf(fast)));
    }

    [Fact]
    public void They_fan_out_before_the_gate()
    {
        var length = _battle.GetEnemyRemainingPathDistance(Spawn("slow", 0f));
        var enemies = Enumerable.Range(0, 6).Select(i => Spawn("slow", length - 0.1f - i * 0.05f)).ToList();
        _field.Tick(2f);
        Assert.Equal([0f, -0.32f, 0.32f, -0.5f, 0.5f, 0f], enemies.Select(e => MathF.Round(PlaceOf(e).X - e.PathPosition.X, 3)));
    }

    [Fact]
    public void Who_is_lower_or_ahead_stands_in_front_and_stays_there_for_a_moment()
    {
        var (a, b) = (Spawn("slow", 2f), Spawn("bare", 1.95f));
        _field.Tick(0.01f);
        Assert.Equal((501, 500 - 50), (OrderOf(a) + 50, OrderOf(b)));
        Move(b, 2.2f);
        _field.Tick(0.06f);
        Assert.True(OrderOf(a) > OrderOf(b));
        _field.Tick(0.06f);
        Assert.True(OrderOf(b) > OrderOf(a));
    }

    [Fact]
    public void Looks_come_from_the_theme_the_catalog_or_the_default()
    {
        Assert.Equal("slow", ViewOf(Spawn("slow", 1f)).Name);
        Assert.Equal("default", ViewOf(Spawn("fast", 2f)).Name);
        Assert.Equal("default", ViewOf(Spawn("bare", 3f)).Name);
        var theme = new VisualThemeConfig { themeId = "cave" };
        theme.enemyPrefabOverrides.Add(new EnemyThemePrefabOverride { unitId = "slow", prefab = FieldStage.Monster("themed") });
        theme.enemyPrefabOverrides.Add(new EnemyThemePrefabOverride { unitId = "bare" });
        _field.Initialize(_battle, s_layout, theme);
        Assert.Equal("themed", ViewOf(Spawn("slow", 4f)).Name);
        Assert.Equal("default", ViewOf(Spawn("bare", 5f)).Name);
        Assert.Contains(_stage.Host.Log, e => e.Text.EndsWith("override without prefab. themeId=cave, unitId=bare.", StringComparison.Ordinal));
    }

    [Fact]
    public void Views_leave_with_their_enemies()
    {
        var (dying, arriving, other) = (Spawn("slow", 1f), Spawn("slow", 2f), Spawn("slow", 3f));
        var falling = ViewOf(dying);
        _battle.ApplyRawDamage(dying, 9_999_999);
        Assert.Equal(3, ShownViews());
        _battle.SendEnemyToBase(arriving);
        Assert.Equal(2, ShownViews());

        // At the pause nobody stays, not even who is still falling.
        _field.SetPrepPhase(true);
        Assert.Equal(0, ShownViews());
        Assert.False(falling.Object.ActiveInHierarchy);
        Assert.Equal(other.PathPosition, Round(PlaceOf(other)));
    }

    [Fact]
    public void With_the_developers_switch_enemies_stay_and_bring_the_gate_down()
    {
        _stage.Debug.EnemiesAttackBaseEnabled = true;
        var enemy = Spawn("slow", 1f);
        _battle.SendEnemyToBase(enemy);
        Assert.Equal(1, ShownViews());
        enemy.HasReachedBase = true;
        _battle.Tick(9f);
        _stage.Host.Step();
        Assert.Equal("Lost", _stage.Roots.enemyRoadRoot!.Object.Find<Animator>()!.CurrentState()!.Name);
    }

    [Fact]
    public void Marks_in_animations_are_passed_on_once()
    {
        _field.Initialize(_battle, s_layout, null);
        var marks = new List<string>();
        _field.OnEnemyAnimationCallback += (enemy, mark) => marks.Add($"{enemy.UnitId} {mark}");
        _field.PlayBossAbilityTrigger(Spawn("slow", 1f), "Roar");
        _stage.Host.Step(3);
        Assert.Equal(["slow 1"], marks);
    }

    [Fact]
    public void Between_runs_nothing_is_anywhere()
    {
        var enemy = Spawn("slow", 1f);
        Assert.True(_field.TryGetWorldPosition(new Vector2(2f, 3f), out var place));
        Assert.Equal(new Vector3(2f, 3f, 0f), place);
        _field.Dispose();
        Assert.False(_field.TryGetWorldPosition(new Vector2(2f, 3f), out place) || _field.TryGetEnemyShootWorldPosition(enemy, out place));
        Assert.Equal(Vector3.Zero, place);
        _field.Tick(1f);
    }

    private static UnitTypeConfigData Unit(string id, float speed) => new() { unitId = id, speed = speed };

    private static Vector2 Round(Vector3 v) => new(MathF.Round(v.X, 3), MathF.Round(v.Y, 3));

    private EnemyRuntime Spawn(string unitId, float distance)
    {
        _battle.DebugSpawnBoss(unitId);
        var enemy = _battle.RunState.AliveEnemies[^1];
        Move(enemy, distance);
        return enemy;
    }

    private void Move(EnemyRuntime enemy, float distance)
    {
        enemy.PathDistance = distance;
        _battle.TryGetPathPositionAtDistance(distance, out var position);
        enemy.PathPosition = position;
    }

    private Vector3 PlaceOf(EnemyRuntime enemy) => _field.TryGetEnemyWorldPosition(enemy, out var place) ? place : default;

    /// <summary>To the left of somebody who walks to the right.</summary>
    private float OffsetOf(EnemyRuntime enemy) => PlaceOf(enemy).Y - enemy.PathPosition.Y;

    private int OrderOf(EnemyRuntime enemy) => ViewOf(enemy).Object.Get<SortingGroup>()!.Order;

    private int ShownViews()
    {
        var views = new List<EnemyView>();
        _stage.Roots.spawnedEnemiesRoot!.Object.FindAll(views);
        return views.Count;
    }

    private EnemyView ViewOf(EnemyRuntime enemy)
    {
        _field.Tick(0f);
        var views = new List<EnemyView>();
        _stage.Roots.spawnedEnemiesRoot!.Object.FindAll(views);
        return views.Single(v => v.Transform.Position == PlaceOf(enemy));
    }
}
