using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;
using Tindervale.Engine.Motion;

namespace Tindervale.Client.Presentation.Enemies;

// The flash of the body on a hit.
public sealed partial class EnemyView
{
    private const float InvisibleColorLength = 1e-10f;

    private static readonly int s_hitFlash = Material.Id("_HitFlash");
    private static readonly int s_flashFill = Material.Id("_FlashFill");
    private static readonly int s_flashColor = Material.Id("_FlashColor");
    private static readonly Color s_criticalHitFlashColor = new(1f, 0f, 0f);

    private readonly List<SpriteRenderer> _bodyRenderers = [];

    // PERF: one block serves all writes.
    private readonly PropertyBlock _materialPropertyBlock = new();

    private Tween? _hitFlashTween;
    private float _currentHitFlash;
    private Color _normalHitFlashColor = Color.White;
    private Color _currentHitFlashColor = Color.White;
    private double _criticalHitFlashBlockUntilTime;

    public void SetNormalHitFlashColor(Color color) =>
        _normalHitFlashColor =
            color.R * color.R + color.G * color.G + color.B * color.B + color.A * color.A < InvisibleColorLength ? Color.White : color;

    private void FindBodyRenderers()
    {
        bodyRoot.Object.FindAll(_bodyRenderers, inactive: true);
        if (_bodyRenderers.Count == 0)
            Log.Warning($"EnemyView on '{Name}' has no body SpriteRenderers under bodyRoot. Hit flash will be disabled.", this);
    }

    private void PlayHitFlash(bool isCritical)
    {
        if (_bodyRenderers.Count == 0)
        {
            Log.Warning(InContext("Cannot play hit flash because bodyRoot has no valid SpriteRenderers."), this);
            return;
        }

        if (isCritical) _criticalHitFlashBlockUntilTime = Time.Now + MathF.Max(criticalHitFlashBlockDuration, 0f);
        else if (Time.Now < _criticalHitFlashBlockUntilTime) return;

        _hitFlashTween?.Kill();
        _currentHitFlashColor = isCritical ? s_criticalHitFlashColor : _normalHitFlashColor;
        var start = Numbers.Clamp01(hitFlashStarValue);
        ApplyHitFlash(start);
        if (_hitFlashTween is not null) _hitFlashTween.Restart();
        else
        {
            _hitFlashTween = Tween.Value(start, 0f, hitFlashFadeDuration, ApplyHitFlash)
                .Ease(Ease.Linear).Target(this).Link(this);
        }
    }

    private void StopHitFlash()
    {
        _hitFlashTween?.Kill();
        if (_currentHitFlash > 0f) ApplyHitFlash(0f);
    }

    private void ApplyHitFlash(float value)
    {
        _currentHitFlash = Numbers.Clamp01(value);
        foreach (var renderer in _bodyRenderers)
        {
            if (!renderer.IsAlive()) continue;
            renderer.GetProperties(_materialPropertyBlock);
            _materialPropertyBlock.SetFloat(s_flashFill, 1f);
            _materialPropertyBlock.SetFloat(s_hitFlash, _currentHitFlash);
            _materialPropertyBlock.SetColor(s_flashColor, _currentHitFlashColor);
            renderer.SetProperties(_materialPropertyBlock);
        }
    }
}
