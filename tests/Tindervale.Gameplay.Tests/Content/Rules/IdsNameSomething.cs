using System.Reflection;
using Tindervale.Gameplay.Content;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Meta.Rewards;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Progression.Talents;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>Every id that a file names exists.</summary>
internal sealed class IdsNameSomething : ContentRule
{
    /// <summary>Words with a meaning of their own in wave rows.</summary>
    private static readonly string[] s_waveWords = ["Empty", "boss_random"];

    public override IEnumerable<ContentFault> FindFaults(GameContent content)
    {
        var known = new Dictionary<ContentId, HashSet<string>>
        {
            [ContentId.Weapon] = [.. content.WeaponDatabase.Weapons.Select(weapon => weapon.WeaponId)],
            [ContentId.Unit] = [.. content.UnitDatabase.Units.Select(unit => unit.UnitId), .. s_waveWords],
            [ContentId.Layout] = [.. content.LayoutDatabase.Layouts.Select(layout => layout.fieldLayoutId)],
            [ContentId.Theme] = [.. content.VisualThemeCatalog.Themes.Select(theme => theme.ThemeId)],
            [ContentId.Currency] = [.. GameConstants.CurrencyIds.AllIds],
            [ContentId.PerkKind] = ConstantsOf(typeof(PerkCombatKinds)),
            [ContentId.TalentEffect] = ConstantsOf(typeof(TalentEffectKinds)),
        };
        foreach (var (names, place, id) in ContentWalk.Texts<NamesAttribute>(content))
        {
            var fault = names.Kind == ContentId.Reward ? FindRewardFault(id, known) : known[names.Kind].Contains(id) ? null : $"no {names.Kind} '{id}'";
            if (fault is not null) yield return new ContentFault(place, fault);
        }
    }

    private static HashSet<string> ConstantsOf(Type type) =>
        [.. type.GetFields(BindingFlags.Static | BindingFlags.Public).Select(field => (string)field.GetRawConstantValue()!)];

    private static string? FindRewardFault(string text, Dictionary<ContentId, HashSet<string>> known)
    {
        if (!RewardNamespaceIdParser.TryParse(text, 1, out var reward, out var error)) return error;
        var kind = reward.Kind switch
        {
            RewardKind.Currency when reward.Id != RewardNamespaceIdParser.AnySquadTokenId => ContentId.Currency,
            RewardKind.WeaponCard or RewardKind.WeaponXp or RewardKind.WeaponUnlock => ContentId.Weapon,
            RewardKind.WeaponToken when reward.Id != GameConstants.WeaponTokenIds.Any => ContentId.Weapon,
            _ => (ContentId?)null,
        };
        return kind is { } wanted && !known[wanted].Contains(reward.Id!) ? $"no {wanted} '{reward.Id}'" : null;
    }
}
