using System.Diagnostics.CodeAnalysis;
using Tindervale.Engine.Core;
using Tindervale.Engine.UI;
using Tindervale.Gameplay.Tutorials;

namespace Tindervale.Client.UI.TutorialOverlay;

/// <summary>Finds the controls that tutorials point at. Ids ignore case; blank ids are never registered.</summary>
public sealed class TutorialAnchorRegistry
{
    private readonly Dictionary<string, List<TutorialAnchor>> _anchorsById = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The registry that all anchors register with.</summary>
    public static TutorialAnchorRegistry Shared { get; } = new();

    public static void ResetStaticState() => Shared._anchorsById.Clear();

    public static bool HasLiveAnchor(IReadOnlyList<TutorialAnchor> anchors) => FindLive(anchors) is not null;

    public void Register(TutorialAnchor? anchor)
    {
        if (!anchor.IsAlive() || anchor.AnchorId.Length == 0) return;
        if (!_anchorsById.TryGetValue(anchor.AnchorId, out var anchors)) _anchorsById.Add(anchor.AnchorId, anchors = []);
        if (!anchors.Contains(anchor)) anchors.Add(anchor);
    }

    public void Unregister(TutorialAnchor? anchor)
    {
        if (!anchor.IsAlive() || !_anchorsById.TryGetValue(anchor.AnchorId, out var anchors)) return;
        anchors.Remove(anchor);
        if (anchors.Count == 0) _anchorsById.Remove(anchor.AnchorId);
    }

    /// <summary>Resolves a point of the first enabled anchor with that id. Returns false while the point is inactive.</summary>
    public bool TryResolve(string? anchorId, TutorialAnchorRolePoint rolePoint, [NotNullWhen(true)] out RectTransform? target)
    {
        target = null;
        if (string.IsNullOrWhiteSpace(anchorId) || !_anchorsById.TryGetValue(anchorId.Trim(), out var anchors)) return false;
        target = FindLive(anchors)?.Resolve(rolePoint);
        return target.IsAlive() && target.Object.ActiveInHierarchy;
    }

    /// <summary>The sorted ids that have an enabled anchor.</summary>
    public IReadOnlyList<string> GetRegisteredAnchorIds()
    {
        var ids = new List<string>();
        foreach (var (id, anchors) in _anchorsById)
        {
            if (HasLiveAnchor(anchors)) ids.Add(id);
        }

        ids.Sort(StringComparer.Ordinal);
        return ids;
    }

    private static TutorialAnchor? FindLive(IReadOnlyList<TutorialAnchor> anchors)
    {
        // PERF: called every frame of a tutorial, so avoid allocating an enumerator.
        for (var i = 0; i < anchors.Count; i++)
        {
            if (anchors[i].IsAlive() && anchors[i].IsActiveAndEnabled) return anchors[i];
        }

        return null;
    }
}
