using Tindervale.Client.Common;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Saves;

namespace Tindervale.Client.Menu;

/// <summary>Marks a tab of the footer while something waits behind it.</summary>
public abstract class FooterMarker : SceneComponentBase
{
    /// <summary>Left blank, it is the usual tab.</summary>
    public string tabId = "";

    /// <summary>Left empty, it is the one above.</summary>
    public FooterController? footerController;

    [Inject]
    private readonly SaveService _saveService = null!;

    private bool _isStale;

    protected abstract string DefaultTabId { get; }

    /// <summary>Asked only when the save is loaded.</summary>
    protected abstract bool HasSomethingWaiting();

    /// <summary>Asks anew at the end of the frame, when whoever changes something is done with it.</summary>
    protected void MarkStale() => _isStale = true;

    protected override void ValidateDependencies()
    {
        if (!footerController.IsAlive()) footerController = Object.FindUp<FooterController>(inactive: true);
        RequireAssigned(footerController, nameof(footerController));
    }

    protected override void OnEnable()
    {
        Refresh();
        if (!_saveService.IsInitialized) RefreshWhenSaveIsLoadedAsync().Forget(this);
    }

    protected override void OnLateUpdate()
    {
        if (_isStale) Refresh();
    }

    private void Refresh()
    {
        _isStale = false;
        var id = string.IsNullOrWhiteSpace(tabId) ? DefaultTabId : tabId;
        footerController!.SetTabInactiveMarkerVisible(id, _saveService.IsInitialized && HasSomethingWaiting());
    }

    private async Task RefreshWhenSaveIsLoadedAsync()
    {
        if (!await Frames.Until(() => _saveService.IsInitialized, ActiveToken).Quietly()) Refresh();
    }
}
