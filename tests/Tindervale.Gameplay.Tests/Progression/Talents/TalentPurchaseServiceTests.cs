/*
 * Checks the buying of talents: which node of a track comes next, why a purchase is refused, and
 * that money and progress change together or not at all. The service works on the progress, wallet
 * and save objects held by the test, so a test sets these up, buys, and reads the outcome from the
 * same objects. Spending is seen through a callback that writes a line into a list. A flag read
 * through a delegate makes prices free.
 */
using Tindervale.Gameplay.Progression.Talents;
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Gameplay.Tests.Progression.Talents;

public sealed class TalentPurchaseServiceTests
{
    private readonly TalentProgressStateData _progress = new();
    private readonly WalletStateData _wallet = new();
    private readonly ProjectSaveState _save = new();
    private readonly List<string> _spent = [];
    private bool _isFree;

    [Fact]
    public void A_track_is_bought_in_its_order()
    {
        // The rows stand out of order on purpose. The unlock level sorts first, which puts c last
        // despite its lower index; a and b agree in level and index, so the id decides between
        // them.
        var table = TableOf(Node("c", unlock: 2), Node("b", index: 1), Node("other", track: "secondary"), Node("a", index: 1));
        // Needed for c, which opens at level 2; with 0 the third purchase would be refused as
        // locked.
        _save.CurrentLevelIndex = 2;
        var service = CreateService();
        // Buying is lazy here: Assert.Equal pulls the sequence, and each step makes one purchase.
        // The track id matches in spite of its spaces and capitals.
        Assert.Equal(["a", "b", "c"], Enumerable.Range(0, 3).Select(_ => service.TryPurchaseNext(table, " PRIMARY ").Node?.nodeId));

        var result = service.TryPurchaseNext(table, "primary");
        Assert.Equal((TalentPurchaseStatus.TrackCompleted, "Talent track is completed."), (result.Status, result.Message));
        Assert.Equal((3, 3), (service.CountPurchasedInTrack(table, "primary"), service.CountAvailableInTrack(table, "primary")));
        Assert.Equal(0, service.CountPurchasedInTrack(table, "secondary"));
    }

    [Theory]
    [InlineData(0, null, 0, 0, TalentPurchaseStatus.Success, "Purchased.")]
    [InlineData(50, "soft", 0, 50, TalentPurchaseStatus.Success, "Purchased.")]
    [InlineData(50, "soft", 0, 49, TalentPurchaseStatus.NotEnoughCurrency, "Not enough currency.")]
    [InlineData(50, " ", 0, 50, TalentPurchaseStatus.InvalidCost, "Talent node has cost without currency id.")]
    [InlineData(50, "soft", 1, 50, TalentPurchaseStatus.LockedByLevel, "Talent node is locked by completed level.")]
    public void Each_refusal_has_its_reason_and_costs_nothing(
        int cost, string? currency, int unlock, int balance, TalentPurchaseStatus status, string message)
    {
        _wallet.AddCurrency("soft", balance);
        var result = CreateService().TryPurchaseNext(TableOf(Node("a", cost: cost, currency: currency, unlock: unlock)), "primary");
        // A refusal still carries the node it was about, so a caller can show which talent is
        // locked or too dear.
        Assert.Equal((status, message, "a"), (result.Status, result.Message, result.Node?.nodeId));
        Assert.Equal(result.IsSuccess, _progress.IsPurchased("a"));
        Assert.Equal(result.IsSuccess ? balance - cost : balance, _wallet.GetCurrency("soft"));
        // A free node succeeds without a spend record; for a cost of 50 the callback runs once,
        // with the reason talent_upgrade.
        Assert.Equal(result.IsSuccess && cost > 0 ? ["soft -50 talent_upgrade"] : [], _spent);
    }

    [Fact]
    public void A_node_that_cannot_be_recorded_is_not_charged()
    {
        _wallet.AddCurrency("soft", 100);
        var table = TableOf(Node(" a ", cost: 10));
        var service = CreateService();
        Assert.True(service.TryPurchaseNext(table, "primary").IsSuccess);
        // The answer is InvalidConfig and not TrackCompleted: the node with the padded id is still
        // taken as the next one, but is refused before money moves. The balance stays at 90, after
        // the single charge of 10.
        Assert.Equal(TalentPurchaseStatus.InvalidConfig, service.TryPurchaseNext(table, "primary").Status);
        Assert.Equal(90, _wallet.GetCurrency("soft"));
    }

    [Fact]
    public void Developers_get_nodes_for_nothing()
    {
        var table = TableOf(Node("a", cost: 10), Node("b", cost: 10, unlock: 90), Node("c", cost: 10));
        var service = CreateService();
        // The wallet is empty, so a price of 10 is out of reach until the flag is set. The service
        // asks for the flag at each price, so it need not be built anew.
        Assert.False(service.CanAfford(table.nodes[0]));
        _isFree = true;
        Assert.True(service.CanAfford(table.nodes[0]));
        Assert.Equal(0, service.GetResolvedCostAmount(table.nodes[0]));
        Assert.True(service.TryPurchaseNext(table, "primary").IsSuccess);
        // Ten are asked for and the two that remain are bought, among them b, whose unlock level
        // of 90 stops an ordinary purchase at level 0.
        Assert.Equal(2, service.DebugPurchaseNextMany(table, "primary", 10));
        service.Clear();
        Assert.Empty(_progress.PurchasedNodeIds);
    }

    [Fact]
    public void Without_a_writer_of_the_wallet_nothing_is_sold()
    {
        _wallet.AddCurrency("soft", 100);
        // The balance would cover the price, but the wallet service is left at its default. The
        // spend fails, and the node must then stay unrecorded.
        var result = new TalentPurchaseService(_progress, _wallet, _save, null).TryPurchaseNext(TableOf(Node("a", cost: 10)), "primary");
        Assert.Equal("Currency spend failed.", result.Message);
        Assert.Empty(_progress.PurchasedNodeIds);
    }

    private static TalentDatabaseData TableOf(params TalentNodeConfigData[] nodes) => new() { nodes = nodes };

    /// <summary>
    /// The defaults give a node that can be bought at once: no cost, no level lock, first place in
    /// the primary track. A test names only what it is about.
    /// </summary>
    private static TalentNodeConfigData Node(
        string id, int index = 0, int unlock = 0, int cost = 0, string? currency = "soft", string track = "primary") => new()
    {
        nodeId = id,
        talentId = TalentEffectKinds.BaseHpFlat,
        trackId = track,
        trackIndex = index,
        unlockCompletedLevelIndex = unlock,
        costAmount = cost,
        costCurrencyId = currency!,
    };

    private TalentPurchaseService CreateService() => new(
        _progress, _wallet, _save, new MetaPriceResolver(() => _isFree),
        new WalletDomainService(
            _wallet, new MetaStateChangeNotifier(), (id, amount, _, place, _) => _spent.Add($"{id} -{amount} {place}")));
}
