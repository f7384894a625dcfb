using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Rewards;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>Every level has its chapter rewards, and every weapon comes exactly once.</summary>
internal sealed class RewardsArePaidOnce : ContentRule
{
    private static readonly string[] s_startWeapons =
        [GameConstants.WeaponIds.TheBoy, GameConstants.WeaponIds.Iceman, GameConstants.WeaponIds.GreenSnake, GameConstants.WeaponIds.Marine];

    public override IEnumerable<ContentFault> FindFaults(GameContent content)
    {
        var database = content.WaveRewardsDatabase;
        foreach (var row in database.Rewards)
        {
            if (row.rewardType.Length != row.rewardAmount.Length || row.rewardAmount.Any(amount => amount < 1))
                yield return Fault(WaveRewardsDatabaseSO.BuildKey(row.levelNumber, row.waveNumber), "each reward needs an amount above 0");
        }

        foreach (var (level, number) in content.LevelDatabase.Levels.Select((level, index) => (level, index + 1)))
        {
            int[] waves = [level.waveIndexReward1, level.waveIndexReward2, level.waveIndexReward3];
            if (!database.GetRewardsForLevel(number).Select(row => (row.levelNumber, row.waveNumber)).SequenceEqual(waves.Select(wave => (number, wave))))
                yield return Fault($"{number}", "rewards must stand at the level's three reward waves");

            // The player cannot go on before he took the last one.
            if (!database.TryGetLastRewardForLevel(number, out var last) || last.rewardType.Any(type => !type.StartsWith("currency.", StringComparison.Ordinal)))
                yield return Fault($"{number}", "the last reward must be currency");
        }

        var unlocked = database.Rewards.SelectMany(row => row.rewardType).Where(type => type.StartsWith("weapon_unlock.", StringComparison.Ordinal)).ToList();
        foreach (var weapon in content.WeaponDatabase.Weapons.Select(weapon => weapon.Definition))
        {
            var wanted = weapon.hideInCollection || s_startWeapons.Contains(weapon.weaponId) ? 0 : 1;
            var count = unlocked.Count(type => type == "weapon_unlock." + weapon.weaponId);
            if (count != wanted) yield return Fault(weapon.weaponId, $"is unlocked {count} times");
        }

        static ContentFault Fault(string record, string text) => new("wave-rewards, " + record, text);
    }
}
