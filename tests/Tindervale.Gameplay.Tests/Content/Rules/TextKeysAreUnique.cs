using Tindervale.Engine.Services;
using Tindervale.Gameplay.Content;

namespace Tindervale.Gameplay.Tests.Content.Rules;

/// <summary>A key stands in its file only once: the later text would hide the earlier one.</summary>
internal sealed class TextKeysAreUnique : ContentRule
{
    public override IEnumerable<ContentFault> FindFaults(GameContent content) =>
        from file in Resources.List("texts", "*.csv")
        from key in Resources.ReadText(file).Split('\n').Select(line => line.Split(',')[0]).Where(key => key.Length > 0).GroupBy(key => key)
        where key.Count() > 1
        select new ContentFault($"{file}, {key.Key}", $"stands there {key.Count()} times");
}
