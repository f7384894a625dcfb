using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.UI.Rewards;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.UI;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.UI.Widgets;

// The blocks that show or change a value.
public static partial class Blocks
{
    private const float TabHeight = 124f;

    /// <summary>An on/off indicator. The view sets its state; it does not react to clicks.</summary>
    public static RectTransform Switch() =>
        Element("Switch").Sized(200f, 108f).Holds(
            Element("On").Fill().On("ui/toggle-on").As(out var on),
            Element("Off").Fill().On("ui/toggle-off").As(out var off).Off())
        .Toggles(on, off);

    /// <summary>A row of settings: its button switches, its toggle shows the state.</summary>
    public static RectTransform SwitchRow(string icon, string term) =>
        Pressable("ui/row", s_onRow, out _, Icon(icon, 96f), PaperText(term, Letters.Counter).FromLeft(), Switch()).Tall(150f);

    /// <summary>A row with a checkbox, for choosing one of several. The view sets the tick, not the row.</summary>
    public static RectTransform ChoiceRow() =>
        Pressable("ui/row", s_onRow, out _,
            PaperText(size: Letters.Heading).FromLeft(),
            Element("Box").Sized(92f, 92f).On("ui/checkbox").Holds(Element("Tick").Fill().On("ui/checkbox-on").As(out var tick).Off())).Tall(160f)
        .Toggles(tick, null);

    /// <summary>A progress bar that fills from the left.</summary>
    /// <param name="color">The fill's colour: gold, blue, teal, green, violet or white.</param>
    public static RectTransform Bar(string color, out Image fill) =>
        Element("Bar").Tall(60f).On("ui/bar").Holds(Element("Fill").Fill(8f).On($"ui/bar-fill-{color}").Gives(out fill));

    /// <summary>A counter with the icon over its left end.</summary>
    public static RectTransform Pill(string icon) => Pill(icon, out _);

    /// <summary>A counter that hands out its icon, for code to set.</summary>
    public static RectTransform Pill(string? icon, out Image image) =>
        Element("Pill").Sized(320f, 92f).On("ui/pill").Holds(
            Text(size: Letters.Counter).Fill(new Padding(84f, 0f, 28f, 0f)),
            Icon(icon, 108f).At(Alignment.Left, 108f, 108f, -20f).Gives(out image));

    /// <summary>The counter of a currency, which sparkles when something arrives.</summary>
    /// <param name="least">How narrow it may become beside others.</param>
    public static RectTransform CurrencyPill(string currency, float width = 320f, float least = 160f) =>
        Pill($"icons/currency-{currency}").Sized(width, 92f).Hinted(hints => hints.MinWidth = MathF.Min(width, least)).Holds(Sparks().At(Alignment.Left, 0f, 0f, 34f))
        .With<HeaderCurrencyItemView>(view =>
        {
            view.amountText = view.Object.Find<TextLabel>(inactive: true)!;
            view._vfx = view.Object.Find<ParticleEffect>(inactive: true);
        });

    /// <summary>A burst of sparks, played when a reward arrives.</summary>
    public static RectTransform Sparks() =>
        Element("Sparks").With<ParticleEffect>(effect =>
        {
            effect.Sprite = SpriteStore.Find("effects/sparkle");
            effect.Burst = 9;
            effect.Speed = new Spread(160f, 420f);
            effect.Drag = 2.5f;
            effect.Size = new Spread(36f, 72f);
            effect.Lifetime = new Spread(0.35f, 0.7f);
            effect.Unscaled = true;
            effect.PlaysWhenEnabled = false;
        });

    /// <summary>A small number on the upper right corner of something.</summary>
    public static RectTransform Badge(string look = "ui/badge") =>
        Element("Badge").At(Alignment.UpperRight, 80f, 80f, 20f, 20f).Loose().On(look).Holds(
            Text(size: Letters.Counter).Fill(new Padding(12f, 14f, 12f, 8f)));

    /// <summary>A hopping marker that shows that something can be collected.</summary>
    public static RectTransform Marker(string icon = "icons/marker")
    {
        var marker = Icon(icon).At(Alignment.UpperRight, 80f, 80f, 20f, 20f).Loose();
        var hops = new Clip(2f, loop: true).Shift(marker, 0f, new Curve((0.84f, 0f), (0.89f, 18f), (0.94f, 0f), (0.97f, 6f), (1f, 0f)));
        return marker.With<Animator>(animator =>
        {
            animator.Controller = new AnimatorController().Layer("Base", layer => layer.State("Hop", hops));
            animator.Unscaled = true;
        });
    }

    /// <summary>A reward in a panel of rewards, with its amount.</summary>
    /// <param name="margin">Free room around the icon.</param>
    public static RectTransform RewardItem(string slot = "ui/slot", string? icon = null, float margin = 34f) =>
        Element("Reward").Sized(212f, 218f).On(slot).Holds(
            Icon(icon).Fill(new Padding(margin, margin + 34f, margin, margin - 18f)),
            AmountOnSlot(Letters.Counter).Gives(out TextLabel amount))
        .With<RewardItemView>(view => view._amountText = amount);

    /// <summary>A reward without an amount, for things of which there is only one.</summary>
    public static RectTransform SingleRewardItem(string slot, string? icon, float margin) =>
        Element("Reward").Sized(212f, 218f).On(slot).Holds(Icon(icon).Fill(new Padding(margin, margin + 12f, margin, margin - 8f)));

    /// <summary>A reward with its amount where there is little room.</summary>
    public static RectTransform SmallRewardItem(string icon) =>
        Element("Reward").Sized(120f, 120f).Holds(
            Icon(icon).Fill(new Padding(8f, 16f, 8f, 0f)),
            Text(size: Letters.Counter).Along(Edge.Bottom, 50f, -10f).Gives(out TextLabel amount))
        .With<RewardItemView>(view => view._amountText = amount);

    /// <summary>A panel that grows with the rewards in it.</summary>
    /// <param name="look">What the rewards lie on.</param>
    public static RectTransform RewardPanel(string look = "ui/panel-small") =>
        Element("Rewards").Tall(400f).On(look).Holds(
            PaperText(size: Letters.Heading).Along(Edge.Top, 80f, 52f),
            Element("Items").Fill().As(out var items))
        .With<RewardPanelView>(view =>
        {
            view.itemsRoot = items;
            view.itemSize = new Vector2(212f, 218f);
            view.horizontalSpacing = 36f;
            view.verticalSpacing = 48f;
            view.titleHeight = 110f;
            view.paddingBottom = 84f;
        });

    /// <summary>A reward, or the price of something, that may be clicked.</summary>
    public static RectTransform Reward(string slot = "ui/slot") =>
        Pressable(slot, default, out var parts).Sized(180f, 186f).Holds(
            Icon(null).At(Alignment.Center, 112f, 112f, 0f, 22f).Gives(out Image icon).With(out SizeImageAdapter picture, p => p._image = icon),
            AmountOnSlot(46f).Gives(out TextLabel amount))
        .With<RewardSlot>(view => (view._button, view._sizeImageAdapter, view._countText) = (parts.Button, picture, amount));

    /// <summary>A reward with its amount that is only looked at: clicks go to what lies below.</summary>
    /// <param name="slot">What it lies on, if anything.</param>
    /// <param name="size">The size of the picture.</param>
    /// <param name="letters">The size of the amount.</param>
    public static RectTransform ShownReward(string? slot = "ui/slot", float size = 136f, float letters = Letters.Counter) =>
        Element("Reward").Sized(1.56f * size, 1.6f * size).On(slot).With(out Button button).Holds(
            Icon(null).At(Alignment.Center, size, size, 0f, (slot is null ? 0.1f : 0.18f) * size).Gives(out Image icon).With(out SizeImageAdapter picture, p => p._image = icon),
            (slot is null ? Text(size: letters).Along(Edge.Bottom, 1.2f * letters, -20f, -12f) : AmountOnSlot(letters)).Gives(out TextLabel amount))
        .PassesClicks()
        .With<RewardSlot>(view => (view._button, view._sizeImageAdapter, view._countText) = (button, picture, amount));

    /// <summary>One of the sheets that <see cref="Tabbed"/> shows.</summary>
    public static RectTransform Tab(string term) =>
        Pressable("ui/tab", default, out _).Tall(TabHeight).Holds(
            Element("Active").Fill(new Padding(0f, -10f, 0f, 0f)).On("ui/tab-active").As(out var active).Off(),
            Text(term, Letters.Counter).Fill(new Padding(30f, 10f, 30f, 20f)))
        .Toggles(active, null);

    /// <summary>A framed sheet below its tabs.</summary>
    public static RectTransform Tabbed(RectTransform tabs, params ReadOnlySpan<RectTransform> children) =>
        Column(
            Column(children).On("ui/frame").Padded(40f).Holds(tabs.Along(Edge.Top, TabHeight, -TabHeight, 40f).Loose()))
        .Padded(new Padding(0f, 0f, 0f, TabHeight));

    /// <summary>A vertical scroll view of the given height.</summary>
    public static RectTransform Scroll(float height, params ReadOnlySpan<RectTransform> children) =>
        Element("Scroll").Tall(height).With<RectMask>().With<Image>(image => image.Color = Engine.Drawing.Color.Clear).Holds(
            Column(children).Along(Edge.Top, 0f).FitsHeight().As(out var content))
        .With<ScrollView>(view => (view.Content, view.Vertical) = (content, true));

    /// <summary>An amount that stays inside its slot, whose outline would otherwise run through the digits.</summary>
    private static RectTransform AmountOnSlot(float letters) => Text(size: letters).Along(Edge.Bottom, 1.2f * letters, 12f, 14f);

    extension(RectTransform element)
    {
        /// <summary>Adds a toggle that shows one element when on and the other when off.</summary>
        public RectTransform Toggles(RectTransform? on, RectTransform? off) => element.With<ModeGameObjectToggle>(toggle =>
        {
            toggle._enables = [on?.Object];
            toggle._disables = [off?.Object];
        });
    }
}
