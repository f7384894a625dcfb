/*
 * Shows an enemy's HP as a share from 0 to 1 by scaling the fill along X. Initialize sets the
 * first share without animation, and each sync compares the new share with the last one shown to
 * decide between a plain update and ShowChange. On a loss the fill jumps at once while a second
 * strip, placed at the fill's end, shrinks to nothing. ResetPresentation forgets the shown share,
 * so the next sync starts without a trail from the bar's former use.
 */
using System.Numerics;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;
using Tindervale.Engine.Objects;

namespace Tindervale.Client.Presentation.Enemies;

/// <summary>
/// The small HP bar of an enemy, seen only while it is hurt. What a hit took trails behind the fill for a moment; that and
/// the bar's jump follow the real time.
/// </summary>
public sealed class EnemyHpBar : Component
{
    public SceneObject? hpBarRoot;
    public Transform? hpBarBounceTransform;
    public Transform? hpFillTransform;
    public SpriteRenderer? hpForeground;
    public Transform? hpDeltaTransform;
    public SpriteRenderer? hpDeltaRenderer;
    public Sprite? hpForegroundDefaultSprite;
    public Sprite? hpForegroundBrokenShieldSprite;
    public SceneObject? brokenShieldGameObject;
    /// <summary>
    /// When this is off, the two delta references may be missing, and a loss shows only as a
    /// shorter fill.
    /// </summary>
    public bool useHpDeltaAnimation = true;
    public float hpDeltaAnimationDelay = 0.15f;
    public float hpDeltaAnimationDuration = 0.65f;
    public Ease hpDeltaEase = Ease.OutCubic;
    public bool useHpBarBounce = true;
    public float hpBarBounceDuration = 0.35f;
    public float hpBarBounceStrength = 0.12f;
    public int hpBarBounceVibrato = 5;
    public float hpBarBounceElasticity = 0.5f;

    // PERF: hits are frequent, so each bar keeps its two tweens and starts them anew.
    private Tween? _hpDeltaTween;
    private Tween? _hpBarBounceTween;

    /// <summary>
    /// What SetCorrosion goes back to. It is taken in OnWake, before a corrosion sprite can have
    /// replaced it on the renderer.
    /// </summary>
    private Sprite? _defaultHpForegroundSprite;
    private Vector2 _hpDeltaFullScale = Vector2.One;
    private Vector2 _hpBarInitialScale = Vector2.One;
    /// <summary>
    /// Read by PlaceDelta at each step and not captured by the tween, which is why one tween can
    /// serve hits of different size.
    /// </summary>
    private float _lostHp01;
    private float _displayedHp01 = 1f;
    /// <summary>
    /// False until a share has been shown. The next sync then sets the fill directly, as there is
    /// no earlier share to animate from.
    /// </summary>
    private bool _hasDisplayedHp;

    public void Initialize(int currentHp, int maxHp, bool hasCorrosion)
    {
        StopAnimations();
        if (!CanShow(maxHp)) return;
        _displayedHp01 = GetShare(currentHp, maxHp);
        _hasDisplayedHp = true;
        SetFill(_displayedHp01);
        SetCorrosion(hasCorrosion);
        HideDelta();
        // Stays hidden even for an enemy that starts hurt; the first sync with the same share then
        // shows it, because that share is below 1.
        hpBarRoot!.SetActive(false);
    }

    /// <summary>Shows the enemy's HP. With damage feedback, the bar also bounces and marks the part that was lost.</summary>
    public void SyncWithDamageFeedback(int currentHp, int maxHp, bool hasCorrosion, bool playDamageFeedback)
    {
        // Set before the check, so the corrosion look follows even when the HP itself cannot be
        // shown.
        SetCorrosion(hasCorrosion);
        if (!CanShow(maxHp)) return;
        var share = GetShare(currentHp, maxHp);
        if (_hasDisplayedHp && !Numbers.Approximately(share, _displayedHp01))
        {
            ShowChange(_displayedHp01, share, playDamageFeedback);
            _displayedHp01 = share;
            return;
        }

        _displayedHp01 = share;
        _hasDisplayedHp = true;
        // While the strip trails, the fill already stands at this share and the bar is visible, so
        // nothing is left to set.
        if (_hpDeltaTween is { IsActive: true }) return;
        SetFill(share);
        hpBarRoot!.SetActive(share < 1f);
    }

    /// <summary>Shows or hides the bar's corrosion look.</summary>
    public void SetCorrosion(bool hasCorrosion)
    {
        // If the corrosion sprite is missing, the default one stays, and the separate shield
        // object alone marks the state.
        var sprite = hasCorrosion && hpForegroundBrokenShieldSprite.IsAlive() ? hpForegroundBrokenShieldSprite : _defaultHpForegroundSprite;
        if (hpForeground.IsAlive() && sprite.IsAlive() && hpForeground.Sprite != sprite) hpForeground.Sprite = sprite;
        brokenShieldGameObject?.SetActive(hasCorrosion);
    }

    /// <summary>Resets the bar to its pooled state: full and hidden.</summary>
    public void ResetPresentation()
    {
        // Does without CanShow, so a bar with missing references can be reset without logging
        // errors.
        StopAnimations();
        SetCorrosion(false);
        hpBarRoot?.SetActive(false);
        if (hpFillTransform.IsAlive()) SetFill(1f);
        HideDelta();
        _displayedHp01 = 1f;
        _hasDisplayedHp = false;
    }

    protected override void OnWake()
    {
        // The scales must be read before HideDelta below, which writes the full scale back to the
        // strip. Without a configured default sprite, the one on the renderer is taken.
        _defaultHpForegroundSprite = hpForegroundDefaultSprite.IsAlive() ? hpForegroundDefaultSprite : hpForeground?.Sprite;
        if (hpDeltaTransform.IsAlive()) _hpDeltaFullScale = hpDeltaTransform.LocalScale;
        if (hpBarBounceTransform.IsAlive()) _hpBarInitialScale = hpBarBounceTransform.LocalScale;
        HideDelta();
    }

    protected override void OnDisable()
    {
        StopAnimations();
        HideDelta();
    }

    protected override void OnDestroy()
    {
        _hpDeltaTween?.Kill();
        _hpBarBounceTween?.Kill();
    }

    /// <summary>
    /// The cast keeps the division from being a whole-number one. 30 of 40 gives 0.75, -5 of 40
    /// gives 0 and 50 of 40 gives 1; CanShow has ruled out a maximum below 1.
    /// </summary>
    private static float GetShare(int currentHp, int maxHp) => Numbers.Clamp01(Math.Max(currentHp, 0) / (float)maxHp);

    private void ShowChange(float from, float to, bool playDamageFeedback)
    {
        hpBarRoot!.SetActive(true);
        // Healing, and losses without feedback, take the other branch: the strip goes, the fill
        // jumps, and a bar that is full again is hidden.
        if (to < from && playDamageFeedback && useHpDeltaAnimation) PlayDelta(from, to);
        else
        {
            _hpDeltaTween?.Kill();
            HideDelta();
            SetFill(to);
            if (Numbers.Approximately(to, 1f)) hpBarRoot.SetActive(false);
        }

        if (playDamageFeedback && useHpBarBounce) PlayBounce();
    }

    private void PlayDelta(float from, float to)
    {
        // A new hit replaces the strip of the one before. From 0.8 to 0.5 the strip is 0.3 long;
        // if a hit to 0.4 follows while it shrinks, it starts again at 0.1.
        _hpDeltaTween?.Kill();
        _lostHp01 = from - to;
        SetFill(to);
        hpDeltaTransform!.Object.SetActive(true);
        // Needs the fill at its new share, since the strip is placed by it. Placing it now also
        // covers the delay, before the tween's first step.
        PlaceDelta(0f);
        if (_hpDeltaTween is not null) _hpDeltaTween.Restart();
        else
        {
            // Duration, delay and easing are read here once; changing the fields later does not
            // affect a bar that already has its tween.
            _hpDeltaTween = Tween.Value(0f, 1f, hpDeltaAnimationDuration, PlaceDelta)
                .Delay(hpDeltaAnimationDelay).Ease(hpDeltaEase).Unscaled().Link(this).OnComplete(HideDelta);
        }
    }

    /// <summary>Places the strip of lost HP at the end of the fill.</summary>
    private void PlaceDelta(float progress)
    {
        // The width before scaling, in the fill's own space; ToWorld then applies the fill's
        // scale. A width of 2 at a share of 0.5 puts the strip 1 along.
        var width = hpForeground!.Mode == SpriteMode.Simple ? hpForeground.Sprite?.Bounds.Width ?? 0f : hpForeground.Size.X;
        hpDeltaTransform!.Position = hpFillTransform!.ToWorld(new Vector3(width, 0f, 0f));
        // A loss of 0.3 gives a strip of 0.3 of its full width at the start, 0.15 halfway and 0 at
        // the end. The clamp keeps an easing that overshoots from turning the width negative.
        hpDeltaTransform.LocalScale = _hpDeltaFullScale with { X = _lostHp01 * (1f - Numbers.Clamp01(progress)) * _hpDeltaFullScale.X };
    }

    private void HideDelta()
    {
        if (!hpDeltaTransform.IsAlive()) return;
        hpDeltaTransform.LocalScale = _hpDeltaFullScale;
        hpDeltaTransform.Object.SetActive(false);
    }

    private void PlayBounce()
    {
        // Puts the scale back first, so that quick hits each bounce from the resting size instead
        // of adding up.
        StopBounce();
        if (_hpBarBounceTween is not null) _hpBarBounceTween.Restart();
        else
        {
            _hpBarBounceTween = Tween.Punch(
                    hpBarBounceTransform!, MathF.Max(hpBarBounceStrength, 0f), hpBarBounceDuration, Math.Max(hpBarBounceVibrato, 1),
                    Numbers.Clamp01(hpBarBounceElasticity))
                .Unscaled().Link(this);
        }
    }

    private void StopAnimations()
    {
        _hpDeltaTween?.Kill();
        StopBounce();
    }

    private void StopBounce()
    {
        if (_hpBarBounceTween is not { IsActive: true }) return;
        _hpBarBounceTween.Kill();
        if (hpBarBounceTransform.IsAlive()) hpBarBounceTransform.LocalScale = _hpBarInitialScale;
    }

    private void SetFill(float share) =>
        hpFillTransform!.LocalScale = hpFillTransform.LocalScale with { X = Numbers.Clamp01(share) };

    private bool CanShow(int maxHp)
    {
        // The single "&" checks every reference without stopping at the first failure, so one call
        // reports all that are missing.
        var canShow = Has(hpBarRoot, nameof(hpBarRoot))
            & Has(hpBarBounceTransform, nameof(hpBarBounceTransform))
            & Has(hpFillTransform, nameof(hpFillTransform))
            & Has(hpForeground, nameof(hpForeground))
            & (!useHpDeltaAnimation || Has(hpDeltaTransform, nameof(hpDeltaTransform)) & Has(hpDeltaRenderer, nameof(hpDeltaRenderer)));
        if (!canShow || maxHp >= 1) return canShow;
        Log.Error($"EnemyHpBar on '{Name}' cannot update because MaxHp is invalid.", this);
        return false;
    }

    private bool Has(EngineObject? reference, string field)
    {
        if (reference.IsAlive()) return true;
        Log.Error($"EnemyHpBar on '{Name}' is missing {field} reference.", this);
        return false;
    }
}
