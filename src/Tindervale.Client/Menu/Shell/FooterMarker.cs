using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Services;
using Tindervale.Engine.Tasks;
using Tindervale.Gameplay.Save;

namespace Tindervale.Client.Menu.Shell;

/// <summary>Marks a tab of the footer while something waits behind it.</summary>
public abstract class FooterMarker : SceneComponentBase
{
    /// <summary>The tab to mark; if blank, <see cref="DefaultTabId"/>.</summary>
    public string tabId = "";

    /// <summary>The footer; if null, it is looked up among the parents.</summary>
    public FooterController? footerController;

    [Inject]
    private readonly SaveService _saveService = null!;

    private bool _isStale;

    protected abstract string DefaultTabId { get; }

    /// <summary>Whether the marker should show. Called only once the save is loaded.</summary>
    protected abstract bool HasSomethingWaiting();

    /// <summary>Schedules a refresh for the end of the frame, when the change that caused it is complete.</summary>
    protected void MarkStale() => _isStale = true;

    protected override void ValidateDependencies()
    {
        if (!footerController.IsAlive()) footerController = Object.FindUp<FooterController>(inactive: true);
        RequireAssigned(footerController, nameof(footerController));
    }

    protected override void OnEnable()
    {
        Refresh();
        if (!_saveService.IsLoaded) RefreshWhenSaveIsLoadedAsync().Forget(this);
    }

    protected override void OnLateUpdate()
    {
        if (_isStale) Refresh();
    }

    private void Refresh()
    {
        _isStale = false;
        var id = string.IsNullOrWhiteSpace(tabId) ? DefaultTabId : tabId;
        footerController!.SetTabInactiveMarkerVisible(id, _saveService.IsLoaded && HasSomethingWaiting());
    }

    private async Task RefreshWhenSaveIsLoadedAsync()
    {
        if (!await Frames.Until(() => _saveService.IsLoaded, ActiveToken).Quietly()) Refresh();
    }
}
