namespace Tindervale.Gameplay.Battle.Backpack;

/// <summary>Where tools that live longer than a run find its backpack; null between runs.</summary>
public sealed class BackpackServiceAccessor
{
    public BackpackService? Current { get; private set; }

    public void SetCurrent(BackpackService? backpackService) => Current = backpackService;
}
