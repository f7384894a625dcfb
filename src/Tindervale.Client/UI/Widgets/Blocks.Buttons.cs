using Tindervale.Client.Core;
using Tindervale.Client.Services.Audio;
using Tindervale.Client.UI.Ads;
using Tindervale.Client.UI.Rewards;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Services.Audio;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.UI.Widgets;

// The buttons. Each colour has one meaning, and a disabled button turns grey.
public static partial class Blocks
{
    private const float ButtonHeight = 170f;

    // Keeps a button's contents off the lip at its lower edge.
    private static readonly Padding s_onButton = new(44f, 34f, 44f, 14f);
    private static readonly Padding s_besideBadge = s_onButton with { Right = 68f };
    private static readonly Padding s_onRound = new(0f, 18f, 0f, 0f);
    private static readonly Padding s_onRow = new(40f, 16f, 40f, 8f);
    private static readonly Padding s_onTile = new(14f, 20f, 14f, 8f);

    /// <summary>A yellow button, for the one main action of a screen.</summary>
    public static RectTransform MainButton(string? term = null, string? icon = null) =>
        TextButton("ui/button-primary", term, icon, Letters.MainButton);

    /// <summary>The yellow main button, with custom contents in place of a text.</summary>
    public static RectTransform MainButton(RectTransform contents) => Pressable("ui/button-primary", s_onButton, out _, contents).Tall(ButtonHeight);

    /// <summary>A blue button, for secondary actions.</summary>
    public static RectTransform OtherButton(string? term = null, string? icon = null) =>
        TextButton("ui/button-secondary", term, icon, Letters.Button);

    /// <summary>A grey button, for declining.</summary>
    public static RectTransform QuietButton(string? term = null, string? icon = null) =>
        TextButton("ui/button-quiet", term, icon, Letters.Button);

    /// <summary>A green button, for claiming what the player has earned.</summary>
    public static RectTransform ClaimButton(string? term = null, string? icon = null) =>
        TextButton("ui/button-good", term, icon, Letters.Button).Sounds(ESound.UX_QuestBtn);

    /// <summary>A violet button with a film icon that starts a rewarded ad.</summary>
    /// <param name="ticketTerm">Its text while the player can pay with a ticket instead.</param>
    public static RectTransform AdButton(string? term = null, string? ticketTerm = null) => AdButton<AdsButton>(term, ticketTerm, out _);

    /// <summary>An ad button with limited uses. The uses left are shown in a corner badge if it has one.</summary>
    public static RectTransform CapAdButton(string? term = null, string? ticketTerm = null, bool hasBadge = true)
    {
        var button = AdButton<CapAdsButton>(term, ticketTerm, out var view);
        if (!hasBadge) return button;
        view._contentRoot.Fill(s_besideBadge);
        button.Holds(Badge().Gives(out TextLabel count));
        view._attemptTexts = [count];
        return button;
    }

    /// <summary>An ad button whose view is a subclass of <see cref="AdsButton"/>.</summary>
    public static RectTransform AdButton<TButton>(string? term = null, string? ticketTerm = null) where TButton : AdsButton, new() =>
        AdButton<TButton>(term, ticketTerm, out _);

    /// <summary>A button with custom contents in place of a text.</summary>
    /// <param name="look">The button's drawing: primary, secondary, good, boss, ad or quiet.</param>
    /// <param name="children">From left to right.</param>
    public static RectTransform ButtonWith(string look, params ReadOnlySpan<RectTransform> children) =>
        Pressable($"ui/button-{look}", s_onButton, out _, children).Tall(ButtonHeight);

    /// <summary>A blue button with up to two prices in place of a text.</summary>
    public static RectTransform PriceButton(params ReadOnlySpan<string> currencies)
    {
        var icons = new Image[currencies.Length];
        var texts = new TextLabel[currencies.Length];
        var prices = new RectTransform[currencies.Length];
        for (var i = 0; i < prices.Length; i++)
        {
            prices[i] = Row(
                Icon($"icons/currency-{currencies[i]}", 92f).Gives(out icons[i]),
                Text(size: Letters.MainButton).Gives(out texts[i])).Spaced(10f);
        }

        return Pressable("ui/button-secondary", s_onButton, out var parts, prices).Tall(ButtonHeight).Sounds(ESound.UX_BuyBtn)
            .With<PriceButton>(view =>
            {
                view.Button = parts.Button;
                view._priceIcons = icons;
                view._priceTexts = texts;
            });
    }

    /// <summary>A button with a caption, followed by what it costs or brings.</summary>
    /// <param name="face">The button's drawing: primary, secondary or good.</param>
    public static RectTransform CostButton(string face, string term)
    {
        var icon = Icon(null).Gives(out Image image).With(out SizeImageAdapter picture, adapter => adapter._image = image);
        var size = face == "primary" ? Letters.MainButton : Letters.Button;
        return Pressable($"ui/button-{face}", s_onButton, out var parts, Text(term, size), icon, Text(size: size).Gives(out TextLabel count))
            .Tall(ButtonHeight)
            .With<RewardSlot>(slot => (slot._button, slot._sizeImageAdapter, slot._countText) = (parts.Button, picture, count));
    }

    /// <summary>An icon on a round piece of paper.</summary>
    public static RectTransform RoundButton(string icon, float width = 160f) =>
        Pressable("ui/button-round", s_onRound, out var parts, Icon(icon, 0.625f * width).Gives(out Image image)).Sized(width, 1.075f * width)
            .With<UIIconButtonView>(view =>
            {
                FillIn(view, parts);
                view._iconImage = image;
            });

    /// <summary>An icon in a square slot, for choices that stand side by side.</summary>
    public static RectTransform SlotButton(string slot, string icon) =>
        Pressable(slot, new Padding(0f, 12f, 0f, 0f), out _, Icon(icon)).Sized(150f, 155f);

    /// <summary>A round button for a place around the camp, with its name, or a time, below it.</summary>
    public static RectTransform PlaceButton(string icon)
    {
        var button = Element("Place").Sized(248f, 262f).Holds(
            RoundButton(icon, 172f).At(Alignment.Top, 172f, 185f),
            Text().Along(Edge.Bottom, 96f).Gives(out TextLabel name));
        (name.Wrap, name.Alignment) = (true, Alignment.Top);
        return button;
    }

    /// <summary>A round paper button with custom contents.</summary>
    public static RectTransform RoundButton(RectTransform content) => Pressable("ui/button-round", s_onRound, out _, content).Sized(160f, 172f);

    /// <summary>Leaves the window; it sits on the upper right corner of a panel.</summary>
    public static RectTransform CloseButton() =>
        Pressable("ui/button-close", default, out _).At(Alignment.UpperRight, 148f, 159f, 40f, 44f).Loose();

    /// <summary>A paper button with an icon above a caption, for minor actions.</summary>
    public static RectTransform TileButton(string icon, string term) =>
        Pressable("ui/row", s_onTile, out _, Column(Icon(icon, 88f), PaperText(term)).Spaced(4f)).Tall(192f);

    private static RectTransform TextButton(string face, string? term, string? icon, float size)
    {
        var text = Text(term, size).Gives(out TextLabel label);
        if (icon is null)
        {
            return Pressable(face, s_onButton, out var plain, text).Tall(ButtonHeight).With<UITextButtonView>(view =>
            {
                FillIn(view, plain);
                view._labelText = label;
            });
        }

        return Pressable(face, s_onButton, out var parts, Icon(icon).Gives(out Image image), text).Tall(ButtonHeight)
            .With<UIIconTextButtonView>(view =>
            {
                FillIn(view, parts);
                view._labelText = label;
                view._iconImage = image;
            });
    }

    private static RectTransform AdButton<TButton>(string? term, string? ticketTerm, out TButton view) where TButton : AdsButton, new()
    {
        var signs = Element("Signs").Sized(100f, 100f).Holds(
            Element("Ready").Fill().As(out var ready).Holds(
                Icon("icons/film").Gives(out Image film),
                Icon("icons/currency-ads_ticket").Gives(out Image ticket).Off()),
            Icon("ui/spinner").As(out var waiting).Off());
        return Pressable("ui/button-ad", s_onButton, out var parts, signs, Text(term, Letters.Button).Gives(out TextLabel label))
            .Tall(ButtonHeight)
            .Toggles(ready, waiting).Gives(out ModeGameObjectToggle availability)
            .With(out RewardedAdTicketButtonView tickets, t =>
            {
                t.adImage = film;
                t.ticketImage = ticket;
                t.labelText = label;
                t.replaceLocalizationKey = ticketTerm is not null;
                t.ticketLocalizationKey = ticketTerm ?? "";
            })
            .With(out view, v =>
            {
                FillIn(v, parts);
                v._availableRv = availability;
                v._ticketButtonView = tickets;
            });
    }

    /// <summary>Builds a button whose face, with its contents, sinks when pressed.</summary>
    private static RectTransform Pressable(string face, Padding margin, out PressableParts parts, params ReadOnlySpan<RectTransform> children)
    {
        var element = Element("Button").On(face).Gives(out Image image).With(out Button button).With<ButtonSound>().Holds(
            Row(children).Fill(margin).As(out var content));
        element.With<ButtonMotion>(motion =>
        {
            motion.button = button;
            motion.face = image;
            motion.content = content;
            motion.disabledFace = face.StartsWith("ui/button-", StringComparison.Ordinal) && image.Mode == SpriteMode.Sliced
                ? SpriteStore.Find("ui/button-disabled")
                : null;
        });
        parts = new PressableParts(button, image, content);
        return element;
    }

    private static void FillIn(UIButtonBaseView view, PressableParts parts)
    {
        view._button = parts.Button;
        view._backgroundImage = parts.Face;
        view._contentRoot = parts.Content;
    }

    private readonly record struct PressableParts(Button Button, Image Face, RectTransform Content);

    extension(RectTransform element)
    {
        /// <summary>Sets the sound that the button plays on a click.</summary>
        public RectTransform Sounds(ESound sound)
        {
            element.Object.Get<ButtonSound>()!.Sound = sound;
            return element;
        }

        /// <summary>Makes a button of any element that catches clicks; the whole element shrinks when pressed.</summary>
        public RectTransform Pressed(out Button pressed)
        {
            var button = pressed = element.Object.Add<Button>();
            return element.With<ButtonSound>().With<ButtonMotion>(motion => motion.button = button);
        }

        /// <summary>Makes the button pulse; meant for the one that starts the game.</summary>
        public RectTransform Breathes()
        {
            element.Object.Get<ButtonMotion>()!.breathes = true;
            return element;
        }
    }
}
