/*
 * Checks the rules that the parts of PlayerMetaSaveData keep by themselves, without services or
 * notices: wallet, premium, activities, dungeons and talents. Each test changes one part through
 * its methods and reads it back. Numbers stop at their limits instead of wrapping round, and blank
 * ids are not stored.
 */
using Tindervale.Gameplay.Save.Player;
using Xunit;

namespace Tindervale.Gameplay.Tests.Save.Player;

public sealed class PlayerMetaSaveDataTests
{
    private readonly PlayerMetaSaveData _player = new();

    [Fact]
    public void A_balance_is_never_overdrawn_and_never_runs_over()
    {
        var wallet = _player.Wallet;
        // Adding 0 does not even create an entry, whereas a balance spent down to 0 keeps its
        // entry, as the count of 1 below shows.
        wallet.AddCurrency("soft", 0);
        Assert.Empty(wallet.Entries);
        wallet.AddCurrency("soft", 5);
        Assert.False(wallet.TrySpendCurrency("soft", 6));
        Assert.False(wallet.TrySpendCurrency("soft", 0));
        Assert.True(wallet.TrySpendCurrency("soft", 5));
        Assert.Equal((0, 1), (wallet.GetCurrency("soft"), wallet.Entries.Count));

        wallet.AddCurrency("soft", int.MaxValue);
        // The sum stays at int.MaxValue instead of turning negative. "Soft" is a currency of its
        // own, since case matters here.
        wallet.AddCurrency("soft", 1);
        wallet.AddCurrency("Soft", 1);
        Assert.Equal((int.MaxValue, 1), (wallet.GetCurrency("soft"), wallet.GetCurrency("Soft")));
    }

    /// <summary>
    /// An empty end means premium without an end, and an end that is no date means no premium. The
    /// dates are judged against the first day of 2026 in UTC.
    /// </summary>
    [Theory]
    [InlineData(false, "", false)]
    [InlineData(true, "", true)]
    [InlineData(true, "2000-01-01T00:00:00.0000000Z", false)]
    [InlineData(true, "2030-01-01T00:00:00.0000000Z", true)]
    [InlineData(true, "for ever", false)]
    public void Premium_lasts_until_its_end(bool isActive, string end, bool expected)
    {
        _player.AccountState.GrantPremium(isActive, end);
        Assert.Equal(expected, _player.AccountState.IsPremiumActive(new DateTime(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc)));
    }

    [Fact]
    public void Activity_values_are_kept_by_context_and_id()
    {
        var progress = _player.ActivityProgress;
        progress.AddActivityPoints("dungeon", "hell", 4);
        // A negative amount is ignored, so 4 remain and not 1. "Dungeon" with a capital is another
        // context and does not add to them either.
        progress.AddActivityPoints("dungeon", "hell", -3);
        progress.AddActivityPoints("Dungeon", "hell", 1);
        progress.IncrementMetaCounter("dungeon", "hell", int.MaxValue);
        progress.IncrementMetaCounter("dungeon", "hell", 1);
        progress.SetActivityStateValue("dungeon", " ", "lost");

        Assert.Equal((4, 0, int.MaxValue), (progress.GetActivityPoints("dungeon", "hell"), progress.GetActivityPoints("dungeon", "sewage"),
            progress.GetMetaCounter("dungeon", "hell")));
        Assert.Empty(progress.ActivityStates);
    }

    [Fact]
    public void A_dungeon_grows_with_every_win_after_the_second_in_a_row()
    {
        var dungeons = _player.DungeonProgress;
        var multipliers = new List<float>();
        foreach (var isWin in new[] { true, true, true, false, true, true })
        {
            // Every second win in a row and each one after it adds 0.3. Wins one to three give 1,
            // 1.3 and 1.6; the loss keeps 1.6 but restarts the row, so the next win adds nothing
            // and the one after it gives 1.9.
            if (isWin) dungeons.ApplyRedAdaptiveDifficultyWin();
            else dungeons.ApplyRedAdaptiveDifficultyLoss();
            multipliers.Add(dungeons.RedAdaptiveDifficultyHpMultiplier);
        }

        Assert.Equal([1f, 1.3f, 1.6f, 1.6f, 1.6f, 1.9f], multipliers);
        // The green dungeon has a multiplier of its own, which red results leave at 1.
        Assert.Equal(1f, dungeons.GreenAdaptiveDifficultyHpMultiplier);
    }

    [Fact]
    public void A_talent_is_bought_once()
    {
        Assert.True(_player.Talents.AddPurchasedNodeId(" primary_1_0 "));
        Assert.False(_player.Talents.AddPurchasedNodeId("primary_1_0"));
        // Null and blank ids are dropped when the list is replaced. The first id was trimmed on
        // purchase, which is why buying it without spaces fails above.
        _player.Talents.ReplacePurchasedNodeIds([.. _player.Talents.PurchasedNodeIds, null, " ", "b"]);
        Assert.Equal(["primary_1_0", "b"], _player.Talents.PurchasedNodeIds);
        Assert.True(_player.Talents.IsPurchased("b"));
    }
}
