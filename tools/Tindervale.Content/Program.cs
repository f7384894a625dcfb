using Tindervale.Content.Files;
using Tindervale.Content.Rules;
using Tindervale.Engine.Services;

// Writes the records that follow a rule into the files of content/data, or only into the files named, and lays these out
// anew. Later rules read what earlier ones wrote.
Resources.Folder = ContentFile.Folder;
IContentRule[] rules =
[
    new WeaponCardLevels(), MainLevels.Rule, DungeonLevels.Hell, DungeonLevels.Sewage,
    .. LevelResults.Rules, WaveRewards.Rule, Talents.Rule, CardCosts.Rule, EnergyQuest.Rule,
    .. RewardLooks.Rules, PerkIcons.Rule, .. Quests.Rules, BattlePass.Rule,
];

foreach (var name in args.Length > 0 ? args : rules.Select(rule => rule.File).Distinct())
{
    var file = new ContentFile(name);
    var changed = rules.Where(rule => rule.File == name).SelectMany(rule => rule.Apply(file.Content)).ToList();
    file.Save();
    if (changed.Count > 0) Console.WriteLine($"{name}: {string.Join(", ", changed)}");
}
