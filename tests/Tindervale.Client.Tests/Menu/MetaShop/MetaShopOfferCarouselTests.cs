using System.Numerics;
using Tindervale.Client.Menu.MetaShop;
using Tindervale.Client.Tests.Menu.Shell;
using Tindervale.Client.UI.Rewards;
using Tindervale.Gameplay.Meta.MetaShop;
using Xunit;

namespace Tindervale.Client.Tests.Menu.MetaShop;

public sealed class MetaShopOfferCarouselTests : IDisposable
{
    private readonly MenuStage _stage = new(hasRealWindows: true);
    private readonly MetaShopOfferCarouselView _carousel;

    public MetaShopOfferCarouselTests()
    {
        _stage.Game.Click("ShopTab");
        _stage.Game.Step(30);
        _carousel = _stage.Game.Find<MetaShopView>()!.Object.Find<MetaShopOfferCarouselView>(inactive: true)!;
        Apply(new MetaShopOfferCarouselData(true, true, true));
    }

    /// <summary>The card in the middle.</summary>
    private string Shown
    {
        get
        {
            var cards = new List<MetaShopOfferCardView>();
            _carousel.Object.FindAll(cards);
            return cards.MinBy(card => MathF.Abs(card.Transform.Position.X))!.Name;
        }
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Cards_pass_to_the_last_one_and_back()
    {
        var seen = new List<string> { Shown };
        for (var i = 0; i < 5; i++)
        {
            _stage.Game.Step(60 * 5);
            seen.Add(Shown);

            // What changes elsewhere in the shop does not bring the first card back.
            Apply(new MetaShopOfferCarouselData(true, true, true));
        }

        Assert.Equal(["starter_pack", "mutant", "firefighter", "mutant", "starter_pack", "mutant"], seen);
    }

    [Theory]
    [InlineData(-600f, "mutant")]
    [InlineData(-1400f, "mutant")]
    [InlineData(-100f, "starter_pack")]
    [InlineData(600f, "starter_pack")]
    public void A_push_moves_one_card(float way, string expected)
    {
        _stage.Game.Drag(new Vector2(720f - way / 2f, 2300f), new Vector2(720f + way / 2f, 2300f), 0.3);
        _stage.Game.Step(60);
        Assert.Equal(expected, Shown);
    }

    [Fact]
    public void Without_offers_there_is_no_carousel()
    {
        Apply(new MetaShopOfferCarouselData(false, false, false));
        Assert.False(_carousel.Object.ActiveSelf);
    }

    private void Apply(MetaShopOfferCarouselData data)
    {
        _carousel.Apply(data, new MetaShopGeneralPassPresentationData(), _stage.Game.Resolve<IRewardVisuals>());
        _stage.Game.Step(2);
    }
}
