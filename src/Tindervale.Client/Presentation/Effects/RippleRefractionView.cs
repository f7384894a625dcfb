/*
 * Keeps the clock and the visibility of a ripple, and leaves its look to the derived classes. They
 * call Begin with a duration, which shows the renderer and the first moment. OnUpdate then
 * advances the time and calls ShowMoment until the duration is over and Stop hides the renderer.
 */
using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Drawing;

namespace Tindervale.Client.Presentation.Effects;

/// <summary>
/// Plays ripples on the sprite beside it, which is seen only meanwhile. The material is shared: all changes stay with this
/// renderer.
/// </summary>
public abstract class RippleRefractionView : SceneComponentBase
{
    private protected const float ShortestDuration = 0.01f;

    private readonly PropertyBlock _propertyBlock = new();

    private SpriteRenderer? _targetRenderer;
    private float _playbackDurationSeconds;

    private protected float ElapsedSeconds { get; private set; }

    private protected bool IsPlaying { get; private set; }

    private protected abstract IReadOnlyList<string> RequiredProperties { get; }

    public void Stop()
    {
        IsPlaying = false;
        _targetRenderer!.Enabled = false;
    }

    protected override void ValidateDependencies()
    {
        _targetRenderer = Object.Get<SpriteRenderer>();
        RequireAssigned(_targetRenderer, nameof(_targetRenderer));
        RequireAssigned(_targetRenderer?.Material, "sharedMaterial");
        foreach (var property in RequiredProperties)
            Require(_targetRenderer!.Material!.Has(Material.Id(property)), $"material must have the {property} shader property.");
    }

    protected override void OnWake()
    {
        base.OnWake();
        Stop();
    }

    protected override void OnUpdate()
    {
        if (!IsPlaying) return;
        ElapsedSeconds += Time.Delta;
        // Capped so that the last moment shown is exactly the end: with a duration of 2 seconds,
        // an elapsed 2.02 is shown as 2.
        ShowMoment(MathF.Min(ElapsedSeconds, _playbackDurationSeconds));
        if (ElapsedSeconds >= _playbackDurationSeconds) Stop();
    }

    protected override void OnDisable()
    {
        // Stop uses the renderer without a check, and it may already be gone here.
        if (_targetRenderer.IsAlive()) Stop();
    }

    private protected abstract void ShowMoment(float seconds);

    private protected void Begin(float durationSeconds)
    {
        ElapsedSeconds = 0f;
        _playbackDurationSeconds = durationSeconds;
        IsPlaying = true;
        _targetRenderer!.Enabled = true;
        ShowMoment(0f);
    }

    /// <summary>
    /// Reads the material and not the property block, so a new start sees the original values even
    /// after playback has overridden them, such as a wave speed set to zero.
    /// </summary>
    private protected float Authored(int property) => _targetRenderer!.Material!.GetFloat(property);

    private protected void SetProperty(int property, float value)
    {
        // Fetches the current block first, so that properties set by earlier calls are kept when
        // this one is written.
        _targetRenderer!.GetProperties(_propertyBlock);
        _propertyBlock.SetFloat(property, value);
        _targetRenderer.SetProperties(_propertyBlock);
    }
}
