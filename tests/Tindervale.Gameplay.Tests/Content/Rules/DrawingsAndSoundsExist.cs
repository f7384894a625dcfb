using System.Text.RegularExpressions;
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Core.Weapons;
using Tindervale.Gameplay.Progression.Talents;
using Tindervale.Gameplay.Services.Audio;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>Every drawing and sound is there that content names, or that views find by a rule out of an id.</summary>
internal sealed partial class DrawingsAndSoundsExist : ContentRule
{
    private static readonly string[] s_themeDrawings =
        ["field", "road-straight", "road-corner", "road-start", "gate", "cloth", "crate", "label-1", "label-2", "chapter", "menu"];

    public override IEnumerable<ContentFault> FindFaults(GameContent content)
    {
        var drawings = AuthoredContent.SpriteNames
            .Concat(AuthoredContent.TemplateNames.SelectMany(DrawingsOf))
            .Concat(FoundById(content))
            .Select(static path => path.Split('#')[0]).Distinct().Order(StringComparer.Ordinal).Select(static path => $"art/{path}.svg");
        var sounds = Enum.GetValues<ESound>().Where(sound => sound != ESound.None)
            .Select(sound => $"sounds/{sound}{(sound is ESound.Menu_Music or ESound.Game_Music or ESound.Boss_Music ? ".ogg" : ".wav")}");
        return drawings.Concat(sounds).Where(file => !Resources.Exists(file)).Select(file => new ContentFault(file, "is missing"));
    }

    /// <summary>A fighter has a drawing for each tier, "@90" turns one, and rewards name their frame first.</summary>
    private static IEnumerable<string> DrawingsOf(string template)
    {
        if (template.StartsWith("reward", StringComparison.Ordinal)) return [template[(template.IndexOf('/') + 1)..]];
        var fighter = Fighter().Match(template);
        return fighter.Success ? Enumerable.Range(1, 4).Select(tier => $"fighters/{fighter.Groups[1]}-{tier}") : [template.Split('@')[0]];
    }

    private static IEnumerable<string> FoundById(GameContent content) =>
    [
        .. content.VisualThemeCatalog.Themes.SelectMany(theme => s_themeDrawings.Select(drawing => $"themes/{theme.ThemeId}/{drawing}")),
        .. GameConstants.CurrencyIds.AllIds.Select(id => "icons/currency-" + id),
        .. content.PerkDatabase.Database.perks.Select(perk => "icons/perk-" + perk.perkKind),
        .. TalentDatabaseData.LoadDefault().nodes.Select(node => "icons/talent-" + node.visualId),
        .. Enum.GetValues<LevelEffectType>().Where(effect => effect != LevelEffectType.None).Select(effect => "icons/effect-" + effect),
        .. Enum.GetValues<WeaponDamageType>().Where(type => type != WeaponDamageType.Unknown).Select(type => "icons/type-" + type),
    ];

    [GeneratedRegex("^(?:fighters|shop)/(.+)$")]
    private static partial Regex Fighter();
}
