using Tindervale.Gameplay.Battle.Enemies;

namespace Tindervale.Gameplay.Combat.Hits;

/// <summary>
/// Lends copies of enemy lists. Code that hits several enemies walks a copy: each hit may kill, and a kill may hit others and
/// change the list that is being walked. Always skip those that have died meanwhile.
/// </summary>
internal sealed class EnemyListPool
{
    private readonly Stack<List<EnemyRuntime>> _lists = new();

    public List<EnemyRuntime> Copy(IReadOnlyList<EnemyRuntime?>? enemies)
    {
        if (!_lists.TryPop(out var copy)) copy = [];
        for (var i = 0; i < enemies?.Count; i++)
        {
            if (enemies[i] is { } enemy) copy.Add(enemy);
        }

        return copy;
    }

    public void Return(List<EnemyRuntime> copy)
    {
        copy.Clear();
        _lists.Push(copy);
    }
}
