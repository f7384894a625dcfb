/*
 * Builds the counters, buttons, cards and window of the screen and moves them by the clock. Build
 * lays out the tree, which fills the label and window fields through out parameters, and then
 * hides the window. OnUpdate derives coins and wave from the running time and rewrites their texts
 * only when the coins change. A separate countdown flips the window between open and closed, and a
 * tween carries it in or out.
 */
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.Stage;

/// <summary>The edges of the screen: counters that count, cards, buttons, and a window that slides in now and then.</summary>
internal sealed class StageHud : Component
{
    private const float SecondsForWindow = 6f;

    private static readonly string[] s_rarities = ["Common", "Rare", "Epic"];

    private TextLabel _coins = null!;
    private TextLabel _wave = null!;
    private RectTransform _window = null!;
    /// <summary>
    /// The first opening comes after two seconds; later flips follow the shorter or longer rhythm
    /// set in OnUpdate.
    /// </summary>
    private float _untilWindow = 2f;
    private bool _isOpen;
    /// <summary>
    /// No coin count is -1, so the first update writes both texts even at zero coins.
    /// </summary>
    private int _shownCoins = -1;

    public static SceneObject Build()
    {
        var root = Element("Hud").With<Canvas>().With<StageHud>(out var hud).Holds(
            Element("Settings").At(Alignment.UpperLeft, 116, 124, 32, -22).With<Image>(i => i.Sprite = SpriteStore.Find("ui/button-round")).Holds(
                Element("Icon").At(Alignment.Center, 72, 72, 0, 6).With<Image>(i => i.Sprite = SpriteStore.Find("icons/settings"))),
            Element("Wave").At(Alignment.Top, 500, 124, 0, -22).With<Image>(Piece("ui/panel-dark")).Holds(
                Element("Text").Fill().With(out hud._wave, Text(56))),
            Element("Coins").At(Alignment.UpperRight, 300, 88, -40, -40).With<Image>(Piece("ui/pill")).Holds(
                Element("Icon").At(Alignment.Left, 100, 100, -16).With<Image>(i => i.Sprite = SpriteStore.Find("icons/currency-soft")),
                Element("Text").Fill().With(out hud._coins, Text(60))),
            Element("Start").At(Alignment.LowerRight, 770, 156, -46, 30).With<Image>(Piece("ui/button-primary")).Holds(
                Element("Text").Fill().With(Text(84, "START"))),
            Element("Reroll").At(Alignment.LowerLeft, 346, 156, 50, 30).With<Image>(Piece("ui/button-secondary")).Holds(
                Element("Icon").At(Alignment.Left, 90, 90, 30, 6).With<Image>(i => i.Sprite = SpriteStore.Find("icons/reroll")),
                Element("Text").Fill().With(Text(60, "5"))),
            Element("Window").At(Alignment.Center, 1100, 900).As(out hud._window).With<Image>(Piece("ui/panel")).Holds(
                Element("Title").Along(Edge.Top, 200).With(Text(100, "Wave done!")),
                Element("Fighter").At(Alignment.Center, 480, 480).With<Image>(i => i.Sprite = SpriteStore.Find("fighters/Firefighter-4"))));
        // Centres lie at -454, 0 and 454; with cards 410 wide that leaves gaps of 44. The prices
        // come out as 10, 15 and 20.
        for (var i = 0; i < s_rarities.Length; i++)
        {
            var card = "ui/shop-card-" + s_rarities[i];
            var fighter = "fighters/" + (i == 0 ? "TheBoy-1" : i == 1 ? "Iceman-1" : "Sniper-1");
            root.Holds(Element("Card").At(Alignment.Bottom, 410, 340, (i - 1) * 454, 212).With<Image>(p => p.Sprite = SpriteStore.Find(card)).Holds(
                Element("Fighter").At(Alignment.Left, 200, 200, 20, 30).With<Image>(p => (p.Sprite, p.PreserveAspect) = (SpriteStore.Find(fighter), true)),
                Element("Price").Along(Edge.Bottom, 100, 10).With(Text(52, (10 + i * 5).ToString()))));
        }

        // Has to follow the layout above, which is what assigns _window.
        hud._window.Object.SetActive(false);
        return root.Object;
    }

    protected override void OnUpdate()
    {
        // Three coins a second, cut to a whole number, so the texts change about three times a
        // second and not on each frame.
        var coins = (int)(Time.Now * 3f);
        if (coins != _shownCoins)
        {
            _shownCoins = coins;
            _coins.Text = coins.ToString();
            // The wave rises with every 60 coins, or 20 seconds: 125 coins show wave 3.
            _wave.Text = $"Wave {1 + coins / 60}/10";
        }

        _untilWindow -= Time.Delta;
        if (_untilWindow > 0f) return;
        // Half of six seconds lies between two flips, so opening and closing together take the
        // full six.
        _untilWindow = SecondsForWindow * 0.5f;
        _isOpen = !_isOpen;
        // Matters for the first opening, as Build left the window inactive. Afterwards a closed
        // window stays active and rests at 2400.
        _window.Object.SetActive(true);
        // Sets the start of the move, by the new state. The last exit left the window at 2400, so
        // without this it would come back from the top instead of from below.
        _window.AnchoredPosition = new(0f, _isOpen ? -2400f : 0f);
        // At 0.35 seconds the move is over long before the next flip. OutBack overshoots the
        // middle slightly and settles, while InCubic leaves slowly and gathers speed.
        Tween.MoveAnchored(_window, new(0f, _isOpen ? 0f : 2400f), 0.35f).Ease(_isOpen ? Ease.OutBack : Ease.InCubic).Link(_window.Object);
    }

    /// <summary>
    /// Returns an action for With to apply to the new image. Slicing lets the sprite fill any size
    /// without stretching its corners.
    /// </summary>
    private static Action<Image> Piece(string sprite) => i => (i.Sprite, i.Mode) = (SpriteStore.Find(sprite), SpriteMode.Sliced);

    /// <summary>
    /// The empty default is for the coin and wave labels, whose text comes from OnUpdate.
    /// </summary>
    private static Action<TextLabel> Text(float size, string text = "") => l =>
        (l.FontSize, l.Text, l.OutlineWidth, l.Alignment) = (size, text, 0.2f, Alignment.Center);
}
