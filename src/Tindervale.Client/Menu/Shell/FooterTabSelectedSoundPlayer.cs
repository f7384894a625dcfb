using Tindervale.Client.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Menu.Shell;

/// <summary>Makes a sound for each tab that is chosen, and none for those that cannot be.</summary>
public sealed class FooterTabSelectedSoundPlayer : SceneComponentBase
{
    private readonly ESound _soundType = ESound.UX_CommonBtn;

    [Inject(Optional = true)]
    private readonly IAudioService? _audioService = null;

    protected override void OnWake()
    {
        base.OnWake();
        if (Object.FindUp<FooterController>(inactive: true) is { } footer) footer.TabSelected += HandleTabSelected;
    }

    private void HandleTabSelected(string tabId) => _audioService?.PlaySfx(_soundType);
}
