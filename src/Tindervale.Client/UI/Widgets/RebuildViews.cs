using Tindervale.Client.Core;
using Tindervale.Engine.Core;
using Tindervale.Engine.Tasks;
using Tindervale.Engine.UI;

namespace Tindervale.Client.UI.Widgets;

/// <summary>Rebuilds a layout at once, for views that need the resulting sizes.</summary>
public sealed class UiForceRebuildView : SceneComponentBase
{
    /// <summary>The element to rebuild; the component's own if null.</summary>
    public RectTransform? targetRoot;

    public void ForceRebuild()
    {
        var root = targetRoot.IsAlive() ? targetRoot : Transform as RectTransform;
        RequireAssigned(root, nameof(targetRoot));
        Layout.UpdateCanvases();
        Layout.RebuildNow(root!);
    }

    public async Task ForceRebuildAfterFramesAsync(int frames)
    {
        for (var i = 0; i < frames; i++) await Frames.NextUpdate(DestroyToken);
        ForceRebuild();
    }
}

/// <summary>Fits elements to the size of their contents, at once or some frames later.</summary>
public sealed class ContentSizeFitterRebuildView : SceneComponentBase
{
    private readonly List<ContentSizeFitter> _contentSizeFitters = [];
    private readonly int _frameDelay = 0;

    public void ForceRebuild()
    {
        if (_frameDelay < 1) Rebuild();
        else RebuildLater().Forget(this);
    }

    protected override void ValidateDependencies()
    {
        RequireNotEmpty(_contentSizeFitters, nameof(_contentSizeFitters));
        for (var i = 0; i < _contentSizeFitters.Count; i++) RequireAssigned(_contentSizeFitters[i], $"{nameof(_contentSizeFitters)}[{i}]");
    }

    private async Task RebuildLater()
    {
        for (var i = 0; i < _frameDelay; i++) await Frames.NextUpdate(DestroyToken);
        Rebuild();
    }

    private void Rebuild()
    {
        foreach (var fitter in _contentSizeFitters)
        {
            fitter.FitHorizontal();
            fitter.FitVertical();
        }
    }
}
