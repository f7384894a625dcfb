using Tindervale.Engine.Services;
using Xunit;

namespace Tindervale.Gameplay.Tests.Content;

/// <summary>Checks what is authored. Each rule is a case and lists all its faults.</summary>
[Collection(AuthoredContent.TestCollection)]
public sealed class ContentTests
{
    public static TheoryData<string> Rules => [.. ContentRule.All.Select(rule => rule.Name)];

    [Theory]
    [MemberData(nameof(Rules))]
    public void Content_is_sound(string rule)
    {
        var check = (ContentRule)Activator.CreateInstance(ContentRule.All.Single(type => type.Name == rule))!;
        var faults = check.FindFaults(AuthoredContent.Game).Select(fault => fault.ToString()).ToList();
        Assert.True(faults.Count == 0, $"{faults.Count} faults:\n{string.Join('\n', faults)}");
    }

    [Fact]
    public void A_fault_in_any_record_names_a_file_that_exists()
    {
        var faults = ContentWalk.Records<object>(AuthoredContent.Game).Select(found => new ContentFault(found.Place, "is wrong"));
        Assert.All(faults.DistinctBy(fault => fault.File), fault => Assert.True(Resources.Exists(fault.File), fault.ToString()));
    }
}
