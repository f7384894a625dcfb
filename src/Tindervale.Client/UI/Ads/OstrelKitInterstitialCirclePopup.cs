using System.Globalization;
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Objects;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Services.Publisher;
using static Tindervale.Engine.UI.Elements;

namespace Tindervale.Client.UI.Ads;

/// <summary>
/// Counts down to an interstitial, so that it surprises nobody. Only interstitials that are asked for with a countdown come
/// this way; there is one popup, and it stays through all scenes.
/// </summary>
public sealed class OstrelKitInterstitialCirclePopup : SceneComponentBase
{
    private const int DefaultCountdownSeconds = 3;

    // Above all windows, below an ad.
    private const int Order = 900;

    private static readonly Template<OstrelKitInterstitialCirclePopup> s_template =
        new($"[{nameof(OstrelKitInterstitialCirclePopup)}]", Build, startsActive: false);

    private Image _progress = null!;
    private TextLabel _timer = null!;

    private string _place = "";
    private Action? _closed;
    private float _duration;
    private float _remaining;

    /// <summary>The popup, made when it is first asked for.</summary>
    public static OstrelKitInterstitialCirclePopup Instance
    {
        get
        {
            if (Scenes.Boot.Find<OstrelKitInterstitialCirclePopup>(inactive: true) is { } popup) return popup;
            popup = Templates.Create(s_template, null);
            Lifetime.KeepAcrossScenes(popup.Object);
            return popup;
        }
    }

    public bool IsShowing => Object.ActiveSelf;

    /// <summary>Shows the interstitial when the time is up, and calls back when that has closed or did not come.</summary>
    /// <param name="countdown">Seconds; 0 for the default.</param>
    public void ShowPopup(string place, Action? onInterstitialClosed, int countdown)
    {
        if (IsShowing)
        {
            OstrelKit.TrackEvent("oz_interstitial_popup_skip", place, _place);
            return;
        }

        (_place, _closed) = (place, onInterstitialClosed);
        _duration = _remaining = countdown > 0 ? countdown : DefaultCountdownSeconds;
        ShowRemaining();
        OstrelKit.TrackEvent("oz_interstitial_popup_show", countdown.ToString(CultureInfo.InvariantCulture), place);
        Object.SetActive(true);
    }

    /// <summary>Ends the countdown without an interstitial.</summary>
    /// <param name="rewardedPlace">The rewarded ad that took its place, if one did.</param>
    public void ForceHide(string rewardedPlace = "")
    {
        if (IsShowing) Hide(rewardedPlace)?.Invoke();
    }

    protected override void OnUpdate()
    {
        _remaining -= Time.UnscaledDelta;
        ShowRemaining();
        if (_remaining > 0f) return;
        var closed = Hide();
        if (!OstrelKit.showInterstitial(_place, () => closed?.Invoke())) closed?.Invoke();
    }

    private static SceneObject Build()
    {
        var root = Element("Popup").With<Canvas>(canvas => canvas.Order = Order).With(out OstrelKitInterstitialCirclePopup popup).Holds(
            Element("Circle").At(Alignment.UpperRight, 220f, 220f, -60f, -320f).Holds(
                Element("Back").Fill().With<Image>(image => image.Sprite = SpriteStore.Find("ui/button-round")),
                Element("Progress").Fill().With(out popup._progress, image =>
                {
                    image.Sprite = SpriteStore.Find("ui/glow");
                    image.FillsUpwards = true;
                }),
                Element("Timer").Fill().With(out popup._timer, label => (label.FontSize, label.OutlineWidth) = (100f, 0.2f))));
        return root.Object;
    }

    private Action? Hide(string rewardedPlace = "")
    {
        OstrelKit.TrackEvent(
            "oz_interstitial_popup_hide", _place, rewardedPlace.Length > 0 ? "rewarded_placement: " + rewardedPlace : "");
        Object.SetActive(false);
        var closed = _closed;
        _closed = null;
        return closed;
    }

    private void ShowRemaining()
    {
        _progress.FillAmount = MathF.Max(0f, _remaining / _duration);
        _timer.Text = Math.Max(0, Numbers.CeilToInt(_remaining)).ToString(CultureInfo.InvariantCulture);
    }
}
