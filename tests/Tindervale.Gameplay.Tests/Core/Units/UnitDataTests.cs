/*
 * Checks how an enemy's passive list folds into one flag value and how the unit database treats
 * ids. The database test goes from a valid list to a faulty one on the same object.
 */
using Tindervale.Gameplay.Core.Units;
using Xunit;

namespace Tindervale.Gameplay.Tests.Core.Units;

public sealed class UnitDataTests
{
    [Fact]
    public void Passives_join_into_flags()
    {
        var passive = new EnemyPassiveConfigData { passives = [EnemyPassiveType.SpeedFromElectrified, EnemyPassiveType.PoisonHeals] };
        // The two passives are separate bits, 1 and 4, so joining them gives 5.
        Assert.Equal(5, (int)passive.GetPassiveFlags());
        passive.passives = null!;
        Assert.Equal(EnemyPassiveType.None, passive.GetPassiveFlags());
    }

    [Fact]
    public void Unit_ids_differ_by_letter_case_and_must_not_repeat()
    {
        var database = new UnitDatabaseSO { units = [UnitOf("mob"), UnitOf("Mob")] };
        Assert.True(database.TryGetDatabase(out var list, out var error), error);
        Assert.Equal(2, list.units!.Length);

        database.units.Add(UnitOf("mob"));
        // The list has grown since the first read, so OnLoaded runs before the check.
        database.OnLoaded();
        Assert.False(database.ValidateDatabase(out error));
        Assert.Equal("UnitDatabaseSO has duplicate unitId 'mob'.", error);
    }

    private static UnitConfigSO UnitOf(string id) => new() { definition = { unitId = id } };
}
