using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Client.Services.Audio;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.UI;
using static Tindervale.Client.UI.Widgets.Blocks;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.UI.Widgets;

/// <summary>The building blocks of offer popups, in addition to <see cref="Blocks"/>.</summary>
internal static class OfferBlocks
{
    private const float PosterHeight = 500f;

    /// <summary>Stacks an offer's poster above its panel, which ends with the decline button.</summary>
    public static RectTransform Offer(RectTransform poster, RectTransform panel, RectTransform noThanks) =>
        Stack(poster, panel.Holds(noThanks)).Spaced(34f);

    /// <summary>What is offered, in rays of light. Friends of the squad come up at its sides to see it.</summary>
    /// <param name="left">The fighter on the left, mirrored to face the middle.</param>
    public static RectTransform Poster(string picture, Color light, string? left = null, string? right = null)
    {
        var width = left is null && right is null ? 640f : 420f;
        var poster = Element("Poster").Sized(1180f, PosterHeight).Holds(
            Icon("ui/rays").At(Alignment.Center, 2300f, 2300f).Colored(light),
            Icon("ui/glow").At(Alignment.Center, 900f, 900f));
        var enter = new Clip(0.6f);
        if (left is not null) Invite(left, -390f, mirrored: true);
        if (right is not null) Invite(right, 390f, mirrored: false);
        var offered = Standing(picture, width, 450f);
        enter.Scale(offered, new Curve((0f, 0.5f), (0.45f, 1.12f), (0.7f, 0.97f), (1f, 1f)));
        return poster.Holds(offered).With(out Animator animator, a =>
        {
            a.Unscaled = true;
            a.Controller = new AnimatorController().Trigger("Enter").Layer("Base", layer => layer
                .State("Rest").State("Enter", enter).GoAny("Enter", p => p.Trigger("Enter")).GoWhenDone("Enter", "Rest"));
        }).With<TriggerWhenEnabled>(start => (start.animator, start.trigger) = (animator, "Enter"));

        void Invite(string who, float x, bool mirrored)
        {
            var friend = Standing(FighterPictures.PictureOf(who), 350f, 430f);
            friend.AnchoredPosition += new Vector2(x, 0f);
            if (mirrored) friend.LocalScale = new Vector2(-1f, 1f);
            enter.Shift(friend, 0f, new Curve((0f, -420f), (0.35f, -420f), (0.75f, 26f), (1f, 0f)));
            poster.Holds(friend);
        }
    }

    /// <summary>The offer's name, and what it holds.</summary>
    public static RectTransform OfferPanel(string? term, string? ribbon, params ReadOnlySpan<RectTransform> children) =>
        Column(children).Padded(new Padding(76f, 96f, 76f, 104f)).On("ui/panel").Holds(term is null ? [] : [Ribbon(term, ribbon)]);

    /// <summary>The rewards of an offer, side by side. Their amounts reach out below.</summary>
    public static RectTransform Goods(params ReadOnlySpan<RectTransform> rewards) => Row(rewards).Padded(new Padding(0f, 28f, 0f, 8f));

    /// <summary>How much cheaper the offer is; hidden without a text.</summary>
    public static RectTransform DiscountBadge() =>
        Element("Discount").At(Alignment.UpperRight, 250f, 250f, -40f, -30f).Loose().On("ui/badge-discount").Holds(
            Text(size: 72f).Fill(new Padding(36f, 40f, 36f, 40f)));

    /// <summary>A pill that shows the offer's remaining time.</summary>
    public static RectTransform Clock() =>
        Pill("icons/timer").Sized(380f, 92f).With<ClockContainerView>(clock => clock._timeText = clock.Object.Find<TextLabel>(inactive: true)!);

    /// <summary>The "No, thanks" button.</summary>
    /// <param name="isAwaited">Shows the button at once, for offers that only the player opens.</param>
    public static RectTransform NoThanks(bool isAwaited = false)
    {
        var words = Element("Words").At(Alignment.Center, 520f, 120f).On("ui/row").Holds(
            PaperText("Offers/NO_THANKS", Letters.Counter).Fill(new Padding(30f, 16f, 30f, 8f)));
        var bounce = new Clip(4f, loop: true).Scale(words, new Curve((0f, 1f), (0.9f, 1f), (0.94f, 1.06f), (0.98f, 0.99f), (1f, 1f)));
        var spawn = new Clip(1.6f).Scale(words, new Curve((0f, 0f), (0.8f, 0f), (0.93f, 1.1f), (1f, 1f)));
        return Element("NoThanks").Sized(760f, 120f).CatchesPointer().With(out Button button).With<ButtonSound>()
            .With<ButtonMotion>(motion => motion.button = button)
            .Holds(words)
            .With(out Animator animator, a =>
            {
                a.Unscaled = true;
                a.Controller = new AnimatorController().Layer("Base", layer => layer
                    .State(NoThanksButtonView.ImmediateState, bounce)
                    .State(NoThanksButtonView.DelayedState, spawn)
                    .GoWhenDone(NoThanksButtonView.DelayedState, NoThanksButtonView.ImmediateState));
            })
            .With<NoThanksButtonView>(view => (view._animator, view._textRoot, view._showImmediately) = (animator, words, isAwaited));
    }

    /// <summary>A picture as large as it finds room in the box, with its feet on the ground.</summary>
    private static RectTransform Standing(string path, float width, float height)
    {
        var size = SpriteStore.Find(path)?.Size ?? Vector2.One;
        var scale = MathF.Min(width / size.X, height / size.Y);
        return Icon(path).At(Alignment.Bottom, size.X * scale, size.Y * scale);
    }

    /// <summary>Shows the discount on its badge, or hides the badge if there is none.</summary>
    public static void ShowDiscount(this TextLabel label, string discount)
    {
        label.Text = discount;
        label.Transform.Parent!.Object.SetActive(discount.Length > 0);
    }
}
