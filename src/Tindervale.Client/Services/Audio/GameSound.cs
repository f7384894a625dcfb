using Tindervale.Client.Core;
using Tindervale.Engine.Services;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Services.Audio;

/// <summary>An object that makes a sound.</summary>
public class GameSound : SceneComponentBase
{
    [Inject]
    private readonly IAudioService _audioService = null!;

    public ESound Sound { get; set; } = ESound.UX_CommonBtn;

    /// <summary>Plays as soon as the object is there.</summary>
    public bool AutoPlay { get; set; }

    /// <summary>Quick repeats cut each other off.</summary>
    public bool StopPrevious { get; set; }

    protected IAudioService AudioService => _audioService;

    public void Play()
    {
        if (StopPrevious) _audioService.StopSfx(Sound);
        _audioService.PlaySfx(Sound);
    }

    public void Stop() => _audioService.StopSfx(Sound);

    protected override void OnStart()
    {
        if (AutoPlay) Play();
    }
}

/// <summary>The sound of the button that stands on the same object. While the button is disabled, a click gives a dull knock instead.</summary>
public sealed class ButtonSound : GameSound
{
    private Button _button = null!;

    protected override void OnWake()
    {
        _button = Object.Get<Button>()!;
        base.OnWake();
    }

    protected override void OnEnable()
    {
        _button.Clicked += Play;
        _button.Refused += PlayRefusal;
    }

    protected override void OnDisable()
    {
        _button.Clicked -= Play;
        _button.Refused -= PlayRefusal;
    }

    private void PlayRefusal() => AudioService.PlaySfx(ESound.UX_DisabledBtn);
}
