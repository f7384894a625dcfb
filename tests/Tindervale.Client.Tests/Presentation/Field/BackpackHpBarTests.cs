/*
 * Checks when the health bar of the base appears, where it stands and what it shows. The
 * constructor starts a battle on a small field and gives the presenter a bar built in code, and
 * the tests change the health through the battle, so the presenter has to notice it by itself.
 * Movement needs frames, which the host of the stage steps by hand.
 */
using Autofac;
using Tindervale.Client.Core;
using Tindervale.Client.Presentation;
using Tindervale.Client.Presentation.Field;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Battle;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Units;
using Xunit;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Tests.Presentation.Field;

public sealed class BackpackHpBarTests : IDisposable
{
    private readonly FieldStage _stage = new();
    private readonly BattleController _battle;
    private readonly BackpackHpBarPresenter _presenter;
    private readonly Color _good = new(0f, 1f, 0f);
    private readonly Color _bad = new(1f, 0f, 0f);

    public BackpackHpBarTests()
    {
        var layout = FieldStage.Layout(new GridSize(7, 1), new(3, 1), new(3, 0), new(3, -1));
        _battle = FieldStage.StartBattle(layout, [new UnitTypeConfigData { unitId = "mob" }], _stage.Debug);
        // The keys of hpBarColors are the lowest share of health for a colour: 62.5% reaches 0.6
        // and is good, 30% falls back to the entry at 0 and is bad.
        var settings = new BackpackHpBarPresentationSettings
        {
            prefab = new Template<BackpackHpBar>("bar", Build), hpBarColors = new() { [0f] = _bad, [0.6f] = _good },
            hiddenWorldOffset = new(0f, -1f, 0f), battleStartYOffset = 0.5f,
        };
        _presenter = new BackpackHpBarPresenter(settings, _stage.Roots, _stage.Settings, new ContainerBuilder().Build());
        _presenter.Initialize(null, layout);
        Assert.Equal(0, _stage.Roots.healthBarCanvasRoot!.ChildCount);
        // Without a battle no bar is made, and a second call with the same battle must not add
        // another. The Bar property relies on that, since it fails unless there is exactly one.
        _presenter.Initialize(_battle, layout);
        _presenter.Initialize(_battle, layout);
    }

    private BackpackHpBar Bar => Assert.Single(Enumerable.Range(0, _stage.Roots.healthBarCanvasRoot!.ChildCount)
        .Select(i => _stage.Roots.healthBarCanvasRoot.ChildAt(i).Object.Get<BackpackHpBar>()!));

    public void Dispose()
    {
        // The presenter goes first, because its bar hangs under the roots of the stage.
        _presenter.Dispose();
        _stage.Dispose();
    }

    [Fact]
    public void A_hurt_base_shows_its_bar()
    {
        Assert.False(Bar.Object.ActiveSelf);
        _battle.DebugSetBaseHpPercent(62.5f);
        Assert.Equal(("62/100", _good, true), (Bar._lastHpText!.Text, Bar._fillImage!.Color, Bar.Object.ActiveSelf));

        // What was lost hangs at the end of the fill and shrinks away, whatever the game's speed.
        Engine.Core.Time.Scale = 0f;
        // The full bar is 100 wide, so widths read as percent: 62.5 is left and 37.5 was lost.
        Assert.Equal((62.5f, 37.5f), (Bar._fillImage.Area.Size.X, Bar._hpDeltaRect!.Size.X));
        _stage.Host.Step(20);
        Assert.InRange(Bar._hpDeltaRect.Size.X, 1f, 36f);
        _stage.Host.Step(40);
        Assert.Equal(0f, Bar._hpDeltaRect.Size.X);
        Assert.Equal(1.9167f, Bar.Transform.Position.Y, 3);

        _battle.DebugSetBaseHpPercent(30f);
        Assert.Equal(_bad, Bar._fillImage.Color);
        _battle.DebugSetBaseHpPercent(100f);
        Assert.False(Bar.Object.ActiveSelf);
    }

    [Fact]
    public void The_run_and_an_offer_show_it_too()
    {
        var offers = 0;
        _presenter.SetVisible(true);
        _stage.Host.Step(33);
        // This is 0.5 above the 1.9167 of a bar shown by damage, which equals battleStartYOffset.
        Assert.Equal(2.4167f, Bar.Transform.Position.Y, 3);
        _presenter.SetVisible(false);
        Assert.False(Bar.Object.ActiveSelf);
        _presenter.ConfigureAdsButton("place", () => true, null, () => offers++, null);
        // The base is unhurt and SetVisible is off, so the offer alone shows the bar. Its callback
        // runs once within the call, before any frame.
        Assert.Equal((true, 1), (Bar.Object.ActiveSelf, offers));
    }

    /// <summary>
    /// Children are built before the bar component is added, so the lambda at the end can wire the
    /// parts that the out variables caught.
    /// </summary>
    private static SceneObject Build() => Element("Bar").Holds(
            Element("Fill").At(Alignment.Left, 100f, 10f).With<Image>(out var fill).With<ImageProgressBar>(out var progress, p => p._fullSize = 100f),
            Element("Change").At(Alignment.Left, 100f, 10f).As(out var change),
            Element("Text").With<TextLabel>(out var text))
        .As(out var root)
        .With<BackpackHpBar>(b => (b._fillImage, b._imageProgressBar, b._hpDeltaRect, b._lastHpText, b._root) = (fill, progress, change, text, root)).Object;
}
