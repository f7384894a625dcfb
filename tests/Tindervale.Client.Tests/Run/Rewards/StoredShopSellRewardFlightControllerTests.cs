/*
 * Checks that a sale of 7 raises the balance of a RunFlow from 100 to 107 just once, for both sell
 * sources and whether or not the flight hook accepts the coins.
 */
using System.Numerics;
using Tindervale.Client.Run.Rewards;
using Tindervale.Client.UI.RewardFlights;
using Tindervale.Gameplay.Battle.Shop;
using Xunit;

namespace Tindervale.Client.Tests.Run.Rewards;

public sealed class StoredShopSellRewardFlightControllerTests
{
    [Theory]
    [InlineData(SellSourceType.StoredShopAuto, true)]
    [InlineData(SellSourceType.StoredShopAuto, false)]
    [InlineData(SellSourceType.Backpack, true)]
    [InlineData(SellSourceType.Backpack, false)]
    public void A_sale_is_paid_once_whether_its_coins_fly_or_not(SellSourceType source, bool canFly)
    {
        using var flow = new RunFlow();
        var flights = new List<RewardFlightBatchRequest>();
        var sales = new StoredShopSellRewardFlightController(
            flow.Hud, () => flow.Stage.Host.Settings, () => flow.Economy, static () => Vector3.One, static () => Vector3.Zero, flight =>
            {
                flights.Add(flight);
                return canFly;
            });
        sales.TryHandleSellVisual(new SellEventData(
            flow.Stage.Host.WeaponDatabase!.FindWeaponDefinition("TheBoy")!.CreateBackpackItem(1, "sold"), 7, source, "sold", "gone"));
        // Completes refused batches as well: if the controller had paid at once and the callback
        // paid again, the balance would be 114.
        foreach (var flight in flights) flight.OnBatchCompleted!();
        Assert.Equal(107, flow.Economy.CurrentCurrency);
    }
}
