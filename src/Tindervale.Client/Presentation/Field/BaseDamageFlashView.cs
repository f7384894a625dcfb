/*
 * Fades one image in, holds it and fades it out, with its authored alpha as the peak. Initialize
 * has to read that alpha before anything writes the colour, so OnWake and Play both call it first.
 * Play restarts the flash from transparent, and the finished sequence calls HideImmediate, which
 * switches the object off.
 */
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Motion;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Presentation.Field;

/// <summary>Flashes the screen when the base is hit, in real time.</summary>
public sealed class BaseDamageFlashView : SceneComponentBase
{
    public float appearDuration = 0.06f;
    public float holdDuration = 0.08f;
    public float fadeDuration = 0.18f;
    public Ease appearEase = Ease.OutQuad;
    public Ease fadeEase = Ease.InQuad;

    /// <summary>The image that flashes; if null, the one on the same object.</summary>
    private Image? _image;

    private Sequence? _sequence;
    private float _baseAlpha;
    private bool _isInitialized;

    public void Initialize()
    {
        // A second reading could take the 0 left by HideImmediate as the peak, and later flashes
        // would be invisible.
        if (_isInitialized) return;
        _isInitialized = true;
        if (!_image.IsAlive()) _image = Object.Get<Image>();
        if (!_image.IsAlive()) return;
        // Keeps the image from catching pointer input meant for the interface below it.
        _image.RaycastTarget = false;
        _baseAlpha = _image.Color.A;
    }

    public void Play()
    {
        Initialize();
        // A hit during a flash starts over; without this, two sequences would write the same
        // alpha.
        _sequence?.Kill();
        Object.SetActive(true);
        SetAlpha(0f);
        // With the default durations the flash lasts 0.06 + 0.08 + 0.18 = 0.32 seconds.
        _sequence = new Sequence()
            .Append(Tween.Alpha(_image!, _baseAlpha, appearDuration).Ease(appearEase))
            .Wait(holdDuration)
            .Append(Tween.Alpha(_image!, 0f, fadeDuration).Ease(fadeEase))
            .Unscaled().Link(this).OnComplete(HideImmediate);
    }

    public void HideImmediate()
    {
        _sequence?.Kill();
        _sequence = null;
        SetAlpha(0f);
        Object.SetActive(false);
    }

    protected override void OnWake()
    {
        Initialize();
        base.OnWake();
        HideImmediate();
    }

    protected override void ValidateDependencies()
    {
        RequireAssigned(_image, "Image");
        Require(appearDuration >= 0f, "appearDuration must be non-negative.");
        Require(holdDuration >= 0f, "holdDuration must be non-negative.");
        Require(fadeDuration >= 0f, "fadeDuration must be non-negative.");
    }

    protected override void OnDestroy() => _sequence?.Kill();

    private void SetAlpha(float alpha) => _image!.Color = _image.Color.WithAlpha(alpha);
}
