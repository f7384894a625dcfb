using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Objects;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;

namespace Tindervale.Client.Menu.Shell;

/// <summary>Keeps clicks from the whole menu, usually for the moment in which a window opens.</summary>
public sealed class WindowInputBlockerController : SceneComponentBase
{
    public SceneObject root = null!;
    public CanvasGroup canvasGroup = null!;
    public Image raycastImage = null!;

    private double _blockedUntil;
    private bool _isReleaseScheduled;

    public bool IsBlocked => root.ActiveSelf;

    public void SetBlocked(bool isBlocked)
    {
        root.SetActive(isBlocked);
        canvasGroup.BlocksRaycasts = canvasGroup.Interactable = raycastImage.RaycastTarget = isBlocked;
    }

    /// <summary>Blocks for seconds of real time. Of several blocks at once the last to end counts.</summary>
    public void BlockFor(float seconds)
    {
        if (seconds <= 0f) return;
        _blockedUntil = Math.Max(_blockedUntil, Time.Real + seconds);
        SetBlocked(true);
        if (!_isReleaseScheduled) ReleaseLaterAsync().Forget(this);
    }

    private async Task ReleaseLaterAsync()
    {
        _isReleaseScheduled = true;
        while (Time.Real < _blockedUntil)
        {
            if (await Frames.DelayReal(_blockedUntil - Time.Real, DestroyToken).Quietly()) return;
        }

        _isReleaseScheduled = false;
        SetBlocked(false);
    }
}
