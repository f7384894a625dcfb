/*
 * Turns a level's effect types into entries with an icon id and a description term. The public Of
 * filters and keeps the order, and passes each remaining type to the private overload.
 */
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Localization;

namespace Tindervale.Client.UI.LevelEffects;

/// <summary>One of a level's special effects, as shown to players.</summary>
public readonly record struct LevelEffectPresentationData(LevelEffectType EffectType, string IconId, LocalizationTerm DescriptionTerm)
{
    private static readonly IReadOnlyList<LevelEffectPresentationData> s_none = [];

    /// <summary>Describes a level's effects in their order.</summary>
    public static IReadOnlyList<LevelEffectPresentationData> Of(IReadOnlyList<LevelEffectType>? effects)
    {
        // Null and an empty list both give the shared empty list, so callers get no null.
        if (effects is not { Count: > 0 }) return s_none;
        // Repeated types stay repeated. For example, None followed by BlockSlow gives a single
        // entry with the icon "slow".
        var described = effects.Where(static type => type != LevelEffectType.None).Select(Of).ToArray();
        return described.Length > 0 ? described : s_none;
    }

    private static LevelEffectPresentationData Of(LevelEffectType type)
    {
        // A type without a case still gets an entry, with an empty icon id and a default term, so
        // a new effect type needs a case here.
        var (iconId, term) = type switch
        {
            LevelEffectType.BlockElectrified => ("electrified", LocalizationKeys.Ability.LEVEL_EFFECT_BLOCK_ELECTRIFIED),
            LevelEffectType.BlockPoison => ("poison", LocalizationKeys.Ability.LEVEL_EFFECT_BLOCK_POISON),
            LevelEffectType.BlockSlow => ("slow", LocalizationKeys.Ability.LEVEL_EFFECT_BLOCK_SLOW),
            LevelEffectType.BlockCorrosion => ("corrosion", LocalizationKeys.Ability.LEVEL_EFFECT_BLOCK_CORROSION),
            _ => ("", default),
        };
        return new LevelEffectPresentationData(type, iconId, term);
    }
}
