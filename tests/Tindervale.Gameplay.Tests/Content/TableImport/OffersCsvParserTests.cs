using Tindervale.Gameplay.Content.TableImport;
using Xunit;

namespace Tindervale.Gameplay.Tests.Content.TableImport;

public sealed class OffersCsvParserTests
{
    private const string Header =
        "id,INAPPID,LocalizationKey,Active,Priority,MinLevelFilter,MaxLevelFilter,CustomFilter,CoolDownDuration,HotDuration,Discount,"
        + "RewardType_1,RewardCount_1,RewardType_2,RewardCount_2,RewardType_3,RewardCount_3,RewardType_4,RewardCount_4,RewardType_5,RewardCount_5";

    [Fact]
    public void A_sheet_becomes_offers()
    {
        const string Rows = """"
            A,"one, two!,three.x",PACK,yes,5,1,,"GameDay_3 & ""X""","1,5",24,"30, 40",currency.soft,100,,,weapon_token.any,2
             , 
            B,b,,0,,,,,,,
            """";
        Assert.True(OffersCsvParser.TryParse(Header + "\r\n" + Rows, out var offers, out var error), error);
        var (a, b) = (offers[0], offers[1]);
        Assert.Equal(["one", "two", "three.x"], a.Products.Select(product => product.ProductId));
        Assert.Equal(("PACK", true, 5, 1, 0), (a.LocalizationKey, a.active, a.priority, a.MinLevelFilter, a.MaxLevelFilter));
        Assert.Equal(("GameDay_3 & \"X\"", 1.5f, 24f, "40"), (a.CustomFilter, a.CoolDownDurationHours, a.HotDurationHours, a.GetDiscount(7)));
        Assert.Equal([("soft", 100), ("any", 2)], a.Rewards.Select(reward => (reward.Id, reward.Amount)));
        Assert.Equal(("B", false, ""), (b.Id, b.active, b.GetDiscount(0)));
    }

    [Theory]
    [InlineData("A,a,,maybe", "Row 2 has invalid Active value.")]
    [InlineData(",a,,1", "Row 2 has empty Id.")]
    [InlineData("A,!,,1", "Row 2: InappId has no product ids.")]
    [InlineData("A,\"a,a\",,1", "Row 2: InappId contains duplicate product id 'a'.")]
    [InlineData("A,a,,1,x", "Row 2 has invalid integer value.")]
    [InlineData("A,a,,1,0,-1", "Row 2 has negative level filter.")]
    [InlineData("A,a,,1,0,5,4", "Row 2 has MinLevelFilter greater than MaxLevelFilter.")]
    [InlineData("A,a,,1,0,0,0,(A", "Row 2 has invalid CustomFilter. Missing ')' at position 2.")]
    [InlineData("A,a,,1,0,0,0,,1e5", "Row 2 has invalid duration. Use float hours with '.' or ','.")]
    [InlineData("A,a,,1,0,0,0,,1,1,,currency.soft", "Row 2 has invalid reward slot 1.")]
    [InlineData("A,a,,1,0,0,0,,1,1,,,,soft,1", "Row 2, reward slot 2: Reward namespace id must contain at least one namespace and one id segment.")]
    [InlineData("A,a,,1\nA,b,,1", "Row 3 has duplicate offer Id 'A'.")]
    [InlineData("A,\"a", "CSV contains an unclosed quoted cell.")]
    public void The_first_fault_is_told(string rows, string error)
    {
        Assert.False(OffersCsvParser.TryParse(Header + "\n" + rows, out _, out var found));
        Assert.Equal(error, found);
    }

    [Theory]
    [InlineData(" ", "Downloaded data is empty.")]
    [InlineData("\"\"", "Offers table is empty.")]
    [InlineData("Id,InappId", "Required column 'LocalizationKey' is missing.")]
    [InlineData(Header + ",RewardType_6", "Reward columns for slot 6 are missing.")]
    public void A_sheet_needs_its_columns(string sheet, string error)
    {
        Assert.False(OffersCsvParser.TryParse(sheet, out _, out var found));
        Assert.Equal(error, found);
    }
}
