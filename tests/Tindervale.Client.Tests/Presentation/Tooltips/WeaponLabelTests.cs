/*
 * Checks two kinds of labels tied to weapons: bonus texts that pop up one after another, and
 * charge counters that follow their weapon. Both presenters put their views under the same tooltip
 * root, where Views finds them. Time comes from two sides: a presenter's Tick releases waiting
 * bonuses or moves counters, while the stage's host plays a label's own animation. A test has to
 * drive the one it means to check.
 */
using System.Numerics;
using Tindervale.Client.Presentation;
using Tindervale.Client.Presentation.Tooltips;
using Tindervale.Client.Tests.Presentation.Field;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Xunit;

namespace Tindervale.Client.Tests.Presentation.Tooltips;

/// <summary>What is written over weapons: new bonuses and collected charges.</summary>
public sealed class WeaponLabelTests : IDisposable
{
    private readonly FieldStage _stage = new();
    private readonly GameplayPresentationSettings _settings = new();

    public WeaponLabelTests()
    {
        BattleFieldTemplates.Register();
        BattleFieldTemplates.Fill(_settings);
    }

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData("+Corrosion")]
    [InlineData("+Коррозия")]
    public void A_long_bonus_is_no_wider_than_a_cell(string text)
    {
        var labels = new AttributeChangePresenter(_settings.attributeChanges, _stage.Roots.damageTooltipsRoot!, _stage.Pool);
        labels.Show("a", text, Vector3.Zero, AttributeChangeView.AttributeChangeViewType.Corrosion, AttributeChangeDirection.Applied);

        var label = Views<AttributeChangeView>()[0].valueText!;
        // The longer text must be shrunk to fit, but not so far that it becomes tiny.
        Assert.InRange(label.ShownSize.X, 0.5f, 1f);
    }

    [Fact]
    public void Bonuses_of_one_weapon_follow_one_another()
    {
        // Takes just the prefab from the filled settings, so the timings below are the defaults of
        // the settings class.
        var defaults = new AttributeChangePresentationSettings { prefab = _settings.attributeChanges.prefab };
        var labels = new AttributeChangePresenter(defaults, _stage.Roots.damageTooltipsRoot!, _stage.Pool);
        foreach (var weapon in (ReadOnlySpan<string>)["a", "a", "a", "b"]) Show(weapon, AttributeChangeDirection.Applied);
        // Without a weapon, a removed bonus is passed over silently, while an applied one is an
        // error.
        Show("", AttributeChangeDirection.Removed);
        Assert.Equal("weaponRuntimeId", Assert.Throws<ArgumentException>(() => Show("", AttributeChangeDirection.Applied)).ParamName);
        // One label for each weapon at a time: the first of "a" and that of "b" show at once, two
        // of "a" wait.
        Assert.Equal(2, Views<AttributeChangeView>().Count);
        labels.Tick(0.05f);
        Assert.Equal(2, Views<AttributeChangeView>().Count);
        // The pause between labels lies between 0.05 and 0.11 seconds: 0.05 + 0.06 releases the
        // second, another 0.11 the third.
        labels.Tick(0.06f);
        Assert.Equal(3, Views<AttributeChangeView>().Count);
        labels.Tick(0.11f);
        Assert.Equal(4, Views<AttributeChangeView>().Count);
        var label = Views<AttributeChangeView>()[0];
        // No frame has been stepped so far, so the four labels are equally old and vanish
        // together.
        _stage.Host.Step(26);
        Assert.Equal(0.85f, label.Transform.Position.Y, 2);
        Assert.InRange(label._canvasGroup!.Alpha, 0f, 0.2f);
        _stage.Host.Step(4);
        Assert.Empty(Views<AttributeChangeView>());

        Show("a", AttributeChangeDirection.Applied);
        Show("a", AttributeChangeDirection.Applied);
        // Clears the waiting label as well as the shown one, or the long tick would bring it up.
        labels.Clear();
        labels.Tick(1f);
        Assert.Empty(Views<AttributeChangeView>());

        void Show(string weapon, AttributeChangeDirection direction) =>
            labels.Show(weapon, "+15%", Vector3.Zero, AttributeChangeView.AttributeChangeViewType.Damage, direction);
    }

    [Fact]
    public void A_counter_stays_with_its_weapon()
    {
        _settings.masteryCounters.colorsByWeaponId["Cook"] = new Color(1f, 0f, 0f);
        var counters = new MasteryCounterPresenter(_settings.masteryCounters, _stage.Roots.damageTooltipsRoot!, _stage.Pool);
        var anchor = new SceneObject("Anchor", _stage.Roots.backpackPlacedItemsRoot).Transform;
        // No charge yet, so no counter is made.
        counters.SetAttachedValue("w", 0, anchor, "Boy", false);
        Assert.Empty(Views<ChargeCounterView>());
        counters.SetAttachedValue("w", 1, anchor, "Boy", false);
        // The same weapon keeps its counter; value and colour are replaced.
        counters.SetAttachedValue("w", 12, anchor, "Cook", false);
        var view = Assert.Single(Views<ChargeCounterView>());
        Assert.Equal(("12", new Color(1f, 0f, 0f), false), (view.valueText!.Text, view.fillImage!.Color, view.maxChargeFireVfx!.ActiveSelf));

        anchor.Position = new Vector3(2f, 3f, 0f);
        counters.Tick();
        Assert.Equal(anchor.Position, view.Transform.Position);
        // At full charge the fire takes the place of the number.
        counters.SetAttachedValue("w", 20, anchor, "Cook", true);
        Assert.Equal((false, true), (view.valueText.Object.ActiveSelf, view.maxChargeFireVfx.ActiveSelf));

        // A weapon without an anchor has its counter hidden, and a bounce must not bring it back.
        // An unknown weapon is ignored.
        counters.SyncAttachedAnchors(_ => null);
        counters.PlayBounce("w");
        counters.PlayBounce("other");
        Assert.Empty(Views<ChargeCounterView>());
        counters.SyncAttachedAnchors(_ => anchor);
        // The counter was kept while hidden, so the very same view returns.
        Assert.Same(view, Assert.Single(Views<ChargeCounterView>()));
        // An anchor destroyed without notice is found out on the next tick, which hides the
        // counter.
        Lifetime.Destroy(anchor.Object);
        counters.Tick();
        Assert.False(view.Object.ActiveSelf);
    }

    private List<T> Views<T>() where T : class
    {
        var views = new List<T>();
        _stage.Roots.damageTooltipsRoot!.Object.FindAll(views);
        return views;
    }
}
