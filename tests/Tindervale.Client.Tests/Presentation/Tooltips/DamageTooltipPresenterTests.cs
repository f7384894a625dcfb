/*
 * Checks the numbers that rise where damage is dealt: their text, colour, place and lifetime, and
 * when two of them become one. The constructor fills the presentation settings and builds one
 * presenter over the stage's two tooltip roots, one of them for critical hits. Tests send damage
 * through Show or ShowBaseAttackDamage and collect the live views from both roots with Views. The
 * views move and vanish as the stage's host steps frames.
 */
using System.Numerics;
using Tindervale.Client.Presentation;
using Tindervale.Client.Presentation.Tooltips;
using Tindervale.Client.Tests.Presentation.Field;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Battle.Enemies;
using Tindervale.Gameplay.Combat;
using Xunit;

namespace Tindervale.Client.Tests.Presentation.Tooltips;

public sealed class DamageTooltipPresenterTests : IDisposable
{
    private static readonly EnemyRuntime s_enemy = new("enemy_1", 1, 1, "row", "mob", false, 100, 0f, 1f);

    private static readonly Vector3 s_anchor = new(0f, 3f, 0f);

    private readonly FieldStage _stage = new();
    private readonly DamageTooltipPresentationSettings _settings = new();
    private readonly DamageTooltipPresenter _presenter;

    public DamageTooltipPresenterTests()
    {
        BattleFieldTemplates.Register();
        var all = new GameplayPresentationSettings();
        BattleFieldTemplates.Fill(all);
        // The presenter gets this same object, so the tests compare with the colours and offsets
        // it really uses.
        _settings = all.damageTooltips;
        _presenter = new DamageTooltipPresenter(_settings, _stage.Roots.damageTooltipsRoot!, _stage.Roots.criticalDamageTooltipsRoot, _stage.Pool);
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_number_pops_stands_and_goes()
    {
        Show(125, "Hit", isCritical: true);
        var view = Assert.Single(Views());
        Assert.Equal(("!125", Color.White, _stage.Roots.criticalDamageTooltipsRoot), (view.valueText!.Text, view.valueText.Color, view.Transform.Parent));
        Assert.NotNull(view.valueText.CriticalSprite);
        _stage.Host.Step(8);
        // After eight frames the rise is complete, and the number stands at the anchor plus both
        // offsets.
        Assert.Equal((s_anchor + _settings.worldOffset + view.riseWorldOffset).Y, view.Transform.Position.Y, 4);
        _stage.Host.Step(25);
        // Still there after 33 frames in all, and gone after 36.
        Assert.Single(Views());
        _stage.Host.Step(3);
        Assert.Empty(Views());
    }

    [Theory]
    [InlineData("w", "AoE|Perk", 1, "!55")]
    [InlineData("other", "AoE|Perk", 2, "40")]
    [InlineData("w", "Hit", 2, "40")]
    public void What_a_perk_adds_joins_the_hit(string weapon, string type, int views, string first)
    {
        Show(40, "hit|Direct");
        // Comes between the two hits to show that it neither joins them nor keeps them from
        // joining. It is the one extra view counted below.
        _presenter.ShowBaseAttackDamage(12.5f, Vector3.Zero);
        // Damage marked as a perk's is added to the number of the same weapon: 40 + 15 = 55, now
        // with the critical mark. From another weapon, or without the perk, it gets a number of
        // its own and the 40 stays.
        Show(15, type, weapon, isCritical: true);
        Assert.Equal(views + 1, Views().Count);
        Assert.Contains(Views(), v => v.valueText!.Text == first);
        Assert.Contains(Views(), v => v.valueText!.Text == "-12.5");
        _presenter.Clear();
        Assert.Empty(Views());
    }

    [Fact]
    public void Numbers_at_the_edge_stay_in_sight_and_apart()
    {
        // One anchor near the corner for three numbers: they must be pulled inwards and still not
        // cover one another.
        for (var i = 0; i < 3; i++) _presenter.ShowBaseAttackDamage(7f, new Vector3(4f, 6f, 0f));
        var places = Views().ConvertAll(view => view.Transform.Position);
        Assert.All(places, place => Assert.True(place is { X: < 3.5f, Y: < 6.5f }));
        Assert.Equal(3, places.Distinct().Count());
    }

    [Fact]
    public void Colours_tell_the_status()
    {
        // A poison tick beats slowness, corrosion beats slowness, and slowness beats the normal
        // colour.
        Show(1, "PoisonTick", slow: true);
        Show(2, "Hit", slow: true, corrosion: true);
        Show(3, "Hit", slow: true);
        Show(4, "Hit");
        // Damage of 0 shows nothing, so six calls leave five colours.
        _presenter.ShowBaseAttackDamage(0f, Vector3.Zero);
        _presenter.ShowBaseAttackDamage(3f, Vector3.Zero);
        Assert.Equal(
            [_settings.poisonTickDamageColor, _settings.corrosionDamageColor, _settings.slowDamageColor, _settings.normalDamageColor, _settings.baseAttackDamageColor],
            Views().Select(v => v.valueText!.Color));
    }

    [Fact]
    public void It_wants_a_canvas_in_the_world()
    {
        // The first root has no canvas at all; the second has one, but in the wrong mode. Each
        // gets its own message.
        var error = Assert.Throws<InvalidOperationException>(() => new DamageTooltipPresenter(_settings, _stage.Roots.projectilesRoot!, null, _stage.Pool));
        Assert.Equal("DamageTooltipPresenter requires a world-space Canvas root for defaultRoot.", error.Message);
        _stage.Roots.damageTooltipsRoot!.Object.Get<Canvas>()!.Mode = CanvasMode.Camera;
        error = Assert.Throws<InvalidOperationException>(() => new DamageTooltipPresenter(_settings, _stage.Roots.damageTooltipsRoot, null, _stage.Pool));
        Assert.Equal("DamageTooltipPresenter requires a world-space Canvas for defaultRoot.", error.Message);
    }

    /// <summary>
    /// Enemy, fighter and anchor are the same in all calls, so whether numbers join depends on
    /// weapon and type.
    /// </summary>
    private void Show(int damage, string type, string weapon = "w", bool isCritical = false, bool slow = false, bool corrosion = false) =>
        _presenter.Show(
            new DamageTooltipRequest(s_enemy, "enemy_1", "Boy", 1, weapon, type, damage, isCritical, false, AppliedSlow: slow, AppliedCorrosion: corrosion),
            s_anchor);

    private List<DamageTooltipView> Views()
    {
        // Normal numbers come before critical ones. The order is that of showing as long as one
        // root is used.
        var views = new List<DamageTooltipView>();
        _stage.Roots.damageTooltipsRoot!.Object.FindAll(views);
        _stage.Roots.criticalDamageTooltipsRoot!.Object.FindAll(views);
        return views;
    }
}
