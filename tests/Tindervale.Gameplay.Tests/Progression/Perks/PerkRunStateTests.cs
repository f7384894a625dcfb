/*
 * Checks how a run keeps its perks: an entry is owned once and numbered in order, one offer waits
 * at a time, and a save survives a round trip or is brought back within its limits. xUnit makes a
 * new instance for each test case, so a case starts with an empty state and shares nothing with
 * the others. The two helpers at the end build the smallest entries and offers that the state
 * accepts, and the tests spoil single fields of them to reach the refusals.
 */
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Progression.Perks;
using Xunit;

namespace Tindervale.Gameplay.Tests.Progression.Perks;

public sealed class PerkRunStateTests
{
    private readonly PerkRunState _perks = new();

    [Fact]
    public void Perks_are_owned_once_and_in_order()
    {
        Assert.True(_perks.TryAddPersistentEntry(Perk("a")));
        Assert.False(_perks.TryAddPersistentEntry(Perk("a")));
        // An order given by the caller is kept and moves the counter on. The first perk came with
        // 0 and was numbered 1, this one stays 7, and the next with 0 gets 8.
        Assert.True(_perks.TryAddPersistentEntry(Perk("b", order: 7)));
        Assert.True(_perks.TryAddPersistentEntry(Perk("c")));
        Assert.Equal([("a", 1), ("b", 7), ("c", 8)], _perks.PersistentEntriesByKey.Select(e => (e.Key, e.Value.acquisitionOrder)));
        var oneShot = Perk("d");
        oneShot.category = PerkCategory.UtilityOneShot;
        // A one-shot perk is a caller's mistake and throws, while a repeated key is an ordinary
        // case and only returns false.
        Assert.Throws<InvalidOperationException>(() => _perks.TryAddPersistentEntry(oneShot));
    }

    [Fact]
    public void One_choice_of_three_cards_waits_at_a_time()
    {
        // An offer without its three cards throws, whereas a complete one that comes while another
        // waits is refused with false and leaves the first in place.
        Assert.Throws<InvalidOperationException>(() => _perks.TrySetPendingChoice(new PendingPerkChoiceData()));
        var choice = Choice();
        Assert.True(_perks.TrySetPendingChoice(choice));
        Assert.False(_perks.TrySetPendingChoice(Choice()));
        Assert.Same(choice, _perks.PendingChoice);
        Assert.True(choice.TryGetEntry("2", out var card));
        Assert.Same(choice.card2, card);
        Assert.False(choice.TryGetEntry(" ", out _));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_checkpoint_brings_everything_back(bool hasChoice)
    {
        _perks.TryAddPersistentEntry(Perk("a", value: 2f));
        _perks.AddResolutionRecord(new PerkChoiceResolutionRecordData { reason = "picked" });
        _perks.MarkOwnedPerksUpgradeUsedForLevel(4);
        _perks.QueueOwnedPerksUpgradeBatch();
        _perks.QueueOwnedPerksUpgradeBatch();
        if (hasChoice) _perks.TrySetPendingChoice(Choice());

        var restored = new PerkRunState();
        var text = RecordJson.Write(_perks.CreateSaveData());
        restored.RestoreFromSaveData(RecordJson.Read<PerkRunStateSaveData>(text));

        // Comparing the whole JSON text covers all saved fields at once. It has to come before the
        // batches are consumed below, since that changes the state.
        Assert.Equal(text, RecordJson.Write(restored.CreateSaveData()));
        Assert.Equal(hasChoice, restored.HasPendingChoice);
        Assert.False(restored.CanShowOwnedPerksUpgradeForLevel(4));
        // The tuple is evaluated from left to right: the first call returns both queued batches
        // and empties the count, so the second finds 0.
        Assert.Equal((2, 0), (restored.ConsumePendingOwnedPerksUpgradeBatches(), restored.ConsumePendingOwnedPerksUpgradeBatches()));
    }

    [Fact]
    public void A_checkpoint_out_of_its_limits_is_cut_back()
    {
        var unknown = Perk("x");
        unknown.category = (PerkCategory)9;
        _perks.RestoreFromSaveData(new PerkRunStateSaveData
        {
            persistentEntries = [Perk("a", value: 1f), Perk("a", value: 50f), Perk("b", value: -1f), Perk(" "), unknown, null!],
            nextAcquisitionOrder = 0,
            pendingOwnedPerksUpgradeBatchCount = -2,
            lastOwnedPerksUpgradeLevelIndex = -5,
        });
        // The doubled key leaves one entry at the cap of 3, and -1 is raised to 0. The blank key,
        // the undefined category and the null entry are dropped.
        Assert.Equal([("a", 3f), ("b", 0f)], _perks.PersistentEntriesByKey.Select(e => (e.Key, e.Value.currentValue)));
        // The negative batch count becomes 0, but the level index of -5 is kept as it was saved.
        Assert.Equal((0, -5), (_perks.PendingOwnedPerksUpgradeBatchCount, _perks.LastOwnedPerksUpgradeLevelIndex));
    }

    private static PersistentPerkRuntimeEntry Perk(string key, int order = 0, float value = 0f) =>
        new() { persistentKey = key, perkTypeId = "type", acquisitionOrder = order, currentValue = value, capValue = 3f };

    private static PendingPerkChoiceData Choice() => new()
    {
        card1 = new PerkChoiceEntryData { entryId = "1" },
        card2 = new PerkChoiceEntryData { entryId = "2" },
        card3 = new PerkChoiceEntryData { entryId = "3" },
    };
}
