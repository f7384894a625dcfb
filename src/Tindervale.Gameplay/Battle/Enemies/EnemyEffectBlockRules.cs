/*
 * Translates a level's effects into four flags, one for each status that enemies can't receive.
 * FromLevelEffects sends each level effect through LevelEffectEnemyEffectMapper and collects the
 * answers in an immutable value, which IsBlocked then looks up by status.
 */
using Tindervale.Gameplay.Core.Levels;

namespace Tindervale.Gameplay.Battle.Enemies;

/// <summary>The statuses that a level forbids.</summary>
public readonly record struct EnemyEffectBlockRules(
    bool BlocksSlow, bool BlocksPoison, bool BlocksElectrified, bool BlocksCorrosion)
{
    /// <summary>
    /// The default value has all flags false, so a caller that passes no rules blocks nothing.
    /// </summary>
    public static EnemyEffectBlockRules None => default;

    public static EnemyEffectBlockRules FromLevelEffects(IReadOnlyList<LevelEffectType>? levelEffects)
    {
        var rules = None;
        if (levelEffects is null) return rules;
        foreach (var levelEffect in levelEffects)
        {
            // The returned bool can be ignored, because a level effect without a blocked status
            // gives None, which falls to the default arm and leaves the rules as they are.
            LevelEffectEnemyEffectMapper.TryMapBlockedEnemyEffect(levelEffect, out var blocked);
            // Flags are only ever switched on, so order and duplicates in the list do not matter.
            rules = blocked switch
            {
                EnemyEffectType.Slow => rules with { BlocksSlow = true },
                EnemyEffectType.Poison => rules with { BlocksPoison = true },
                EnemyEffectType.Electrified => rules with { BlocksElectrified = true },
                EnemyEffectType.Corrosion => rules with { BlocksCorrosion = true },
                _ => rules,
            };
        }

        return rules;
    }

    public bool IsBlocked(EnemyEffectType effectType) => effectType switch
    {
        EnemyEffectType.Slow => BlocksSlow,
        EnemyEffectType.Poison => BlocksPoison,
        EnemyEffectType.Electrified => BlocksElectrified,
        EnemyEffectType.Corrosion => BlocksCorrosion,
        _ => false,
    };
}

/// <summary>
/// Pairs level effects with statuses one to one. A new blockable status needs an arm here as well
/// as one in both switches of EnemyEffectBlockRules, or it passes as not blocked.
/// </summary>
public static class LevelEffectEnemyEffectMapper
{
    /// <summary>Which status a level effect forbids; false for effects that forbid none.</summary>
    public static bool TryMapBlockedEnemyEffect(LevelEffectType levelEffect, out EnemyEffectType enemyEffect)
    {
        enemyEffect = levelEffect switch
        {
            LevelEffectType.BlockSlow => EnemyEffectType.Slow,
            LevelEffectType.BlockPoison => EnemyEffectType.Poison,
            LevelEffectType.BlockElectrified => EnemyEffectType.Electrified,
            LevelEffectType.BlockCorrosion => EnemyEffectType.Corrosion,
            _ => EnemyEffectType.None,
        };
        return enemyEffect != EnemyEffectType.None;
    }
}
