using Tindervale.Gameplay.Content;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>The field knows a boss by the name of its drawing, the battle by its record.</summary>
internal sealed class BossesAreDrawnAsBosses : ContentRule
{
    public override IEnumerable<ContentFault> FindFaults(GameContent content)
    {
        foreach (var unit in content.UnitDatabase.Units)
        {
            if (!content.EnemyVisualCatalog.TryGetByUnitId(unit.UnitId, out var look)) continue;
            if (look.prefab!.Name.StartsWith("monsters/boss-", StringComparison.Ordinal) == unit.Definition.isBoss) continue;
            yield return new ContentFault($"unit-visuals, {unit.UnitId}", "drawings of bosses, and no others, begin with monsters/boss-");
        }
    }
}
