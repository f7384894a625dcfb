using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Client.Menu.Shell;

/// <summary>Makes a sound for each tab that is chosen, and none for those that cannot be.</summary>
public sealed class FooterTabSelectedSoundPlayer : SceneComponentBase
{
    private readonly ESound _soundType = ESound.UX_CommonBtn;

    /// <summary>The footer; if null, it is looked up among the parents.</summary>
    private FooterController? _footerController;

    [Inject(Optional = true)]
    private readonly IAudioService? _audioService = null;

    protected override void OnWake()
    {
        base.OnWake();
        if (!_footerController.IsAlive()) _footerController = Object.FindUp<FooterController>(inactive: true);
        if (_footerController.IsAlive()) _footerController.TabSelected += HandleTabSelected;
    }

    protected override void OnDestroy()
    {
        if (_footerController.IsAlive()) _footerController.TabSelected -= HandleTabSelected;
    }

    private void HandleTabSelected(string tabId) => _audioService?.PlaySfx(_soundType);
}
