using System.Diagnostics.CodeAnalysis;

namespace Tindervale.Client.Presentation.Enemies;

/// <summary>The views of the enemies on the road, by the enemies' runtime ids.</summary>
public sealed class EnemyViewRegistry
{
    private readonly Dictionary<string, EnemyView> _views = new(StringComparer.Ordinal);

    public Dictionary<string, EnemyView>.ValueCollection Views => _views.Values;

    public void Register(string runtimeId, EnemyView view) => _views[runtimeId] = view;

    public bool TryGet(string runtimeId, [NotNullWhen(true)] out EnemyView? view) => _views.TryGetValue(runtimeId, out view);

    public bool Unregister(string runtimeId, [NotNullWhen(true)] out EnemyView? view) => _views.Remove(runtimeId, out view);

    public void Clear() => _views.Clear();
}
