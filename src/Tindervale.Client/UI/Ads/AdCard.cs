/*
 * Builds a card in code, plays it for a few seconds and removes it. Open creates the card from the
 * template, stores the callback and calls Play, whose sequence ends in Close. While the card is
 * enabled it holds the time scale at zero, so its tweens have to run unscaled or the card would
 * never close.
 */
using System.Numerics;
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Core.Timing;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.UI.Ads;

/// <summary>
/// Takes the place of an ad: a view of the valley, a bar that fills up, a present if the ad is a rewarded one, and the
/// game goes on. Time stands still meanwhile, also in the middle of a battle.
/// </summary>
public sealed class AdCard : SceneComponentBase
{
    /// <summary>
    /// Time the bar takes to fill. A present adds PresentSeconds, so the card lasts 2.4 seconds
    /// without one and 3.1 with one.
    /// </summary>
    private const float WaitSeconds = 2.4f;
    private const float PresentSeconds = 0.7f;

    // Above every window.
    private const int Order = 1000;

    /// <summary>
    /// Parts of a sprite path: "forest" becomes themes/forest/chapter. A new name needs a sprite at
    /// that path.
    /// </summary>
    private static readonly string[] s_places = ["meadow", "forest", "winter", "beach", "swamp", "city"];
    private static readonly Template<AdCard> s_template = new(nameof(AdCard), Build);

    [Inject] private readonly TimeManager _timeManager = null!;

    private Image _place = null!;
    private RectTransform _rays = null!;
    private Image _fill = null!;
    private Image _present = null!;
    private CanvasGroup _group = null!;
    private Action? _closed;

    /// <summary>Opens a card. The callback runs once, when the card has closed itself.</summary>
    public static AdCard Open(Action closed, bool hasPresent = true)
    {
        var card = Templates.Create(s_template, null);
        card._closed = closed;
        card.Play(hasPresent);

        // The scene below may change before the card is through.
        Lifetime.KeepAcrossScenes(card.Object);
        return card;
    }

    /// <summary>
    /// The card itself is the key, so OnDisable takes back just its own entry and leaves those of
    /// others in place.
    /// </summary>
    protected override void OnEnable() => _timeManager.PushTimeScale(this, 0f);

    protected override void OnDisable() => _timeManager.PopTimeScale(this);

    private static SceneObject Build()
    {
        // The card component has to be created first in the chain, because the calls after it
        // store the parts in its fields.
        var root = Element(nameof(AdCard)).With<Canvas>(canvas => canvas.Order = Order).With(out AdCard card)
            .With(out card._group).Holds(
                Element("Dimmer").Fill().With<Image>(image => image.Color = Color.FromHex("#2A1A3AF0")),
                Picture("ui/rays", out var rays).At(Alignment.Center, 1900f, 1900f).As(out card._rays),
                Picture(null, out card._place).At(Alignment.Center, 1200f, 900f).Holds(
                    Picture("menu/tent", out _).At(Alignment.Center, 280f, 240f, -221f, 194f),
                    Picture("menu/campfire", out _).At(Alignment.Center, 120f, 120f, -61f, 142f)),
                Picture("menu/logo", out _).At(Alignment.Center, 1120f, 308f, 0f, 740f),
                Element("Bar").At(Alignment.Center, 900f, 70f, 30f, -720f).With<Image>(image => SetSliced(image, "ui/bar")).Holds(
                    Element("Fill").Fill(8f).With(out card._fill, image => SetSliced(image, "ui/bar-fill-gold"))),
                Picture("icons/film", out _).At(Alignment.Center, 150f, 150f, -420f, -720f),
                Picture("menu/gift-blue", out card._present).At(Alignment.Center, 260f, 260f, 450f, -690f));
        rays.Color = Color.FromHex("#FFD75E40");
        return root.Object;
    }

    /// <summary>
    /// Without a path the element is named Place and gets its real sprite in Play. Pictures ignore
    /// raycasts, being only decoration.
    /// </summary>
    private static RectTransform Picture(string? path, out Image picture) =>
        Element(path ?? "Place").With(out picture, image =>
        {
            image.Sprite = SpriteStore.Find(path);
            image.PreserveAspect = true;
            image.RaycastTarget = false;
        });

    /// <summary>
    /// Sliced mode stretches the middle of the sprite and keeps its corners in shape, which a wide
    /// bar needs.
    /// </summary>
    private static void SetSliced(Image image, string path)
    {
        image.Sprite = SpriteStore.Find(path);
        image.Mode = SpriteMode.Sliced;
    }

    private void Play(bool hasPresent)
    {
        _present.Object.SetActive(hasPresent);
        _place.Sprite = SpriteStore.Find($"themes/{s_places[EngineRandom.Range(0, s_places.Length)]}/chapter");
        // The starting values must be set before the tweens below are made, which lead from them
        // to the end values.
        _fill.FillAmount = 0f;
        _group.Alpha = 0f;
        _place.Transform.LocalScale = new Vector2(0.9f);
        Tween.Alpha(_group, 1f, 0.2f).Unscaled().Link(Object);
        // This and the turning rays last 3.1 seconds even without a present, when the card closes
        // after 2.4. Linking them to the object keeps them from outliving it.
        Tween.Scale(_place.Transform, 1f, WaitSeconds + PresentSeconds).Ease(Ease.OutCubic).Unscaled().Link(Object);
        Tween.Value(0f, 60f, WaitSeconds + PresentSeconds, angle => _rays.LocalRotation = angle).Ease(Ease.Linear).Unscaled().Link(Object);
        var show = new Sequence().Append(Tween.Fill(_fill, 1f, WaitSeconds).Ease(Ease.Linear));
        // The present opens once the bar is full, and its punch delays Close by another 0.7
        // seconds.
        if (hasPresent) show.Call(OpenPresent).Append(Tween.Punch(_present.Transform, 0.35f, PresentSeconds, 2f, 0.5f));
        show.Call(Close).Unscaled().Link(Object);
    }

    private void OpenPresent() => _present.Sprite = SpriteStore.Find("menu/gift-blue-open");

    private void Close()
    {
        // The callback comes last, when the card has already been given up for destruction, so the
        // caller can go on or open another card.
        var closed = _closed;
        Lifetime.Destroy(Object);
        closed?.Invoke();
    }
}
