/*
 * Checks that run progress survives a save and a load, that unusable files are refused with one
 * logged fault, and that rows of a wave table are counted as waves. The service works on real
 * files, so a test can write raw text with FileStore and then let TryLoad judge it. SaveFolder and
 * LogRecorder are set up anew for each test, because xUnit builds a new instance of the class
 * every time, and Dispose releases both. The wave row test uses neither of them.
 */
using Tindervale.Engine.Services;
using Tindervale.Gameplay.Battle.Backpack;
using Tindervale.Gameplay.Battle.Shop;
using Tindervale.Gameplay.Core;
using Tindervale.Gameplay.Core.Levels;
using Tindervale.Gameplay.Progression.Perks;
using Tindervale.Gameplay.Run.Checkpoint;
using Tindervale.Gameplay.Save;
using Tindervale.Gameplay.Tests.Save;
using Xunit;

namespace Tindervale.Gameplay.Tests.Run.Checkpoint;

public sealed class RunProgressSaveServiceTests : IDisposable
{
    private readonly SaveFolder _folder = new();
    private readonly LogRecorder _log = new();
    private readonly RunProgressSaveService _service = new(new LocalJsonSaveStorage());

    public void Dispose()
    {
        _log.Dispose();
        _folder.Dispose();
    }

    /// <summary>
    /// Versions 1 to 3 are the range these cases sit around: 1 and 3 load, 0 and a missing version
    /// count as invalid, and 4 is refused as newer. A null fault means that the file must load.
    /// </summary>
    [Theory]
    [InlineData("""{"saveVersion":1,"levelIndex":7}""", null)]
    [InlineData("""{"saveVersion":3,"levelIndex":7}""", null)]
    [InlineData("""{"saveVersion":0,"levelIndex":7}""", "RunProgressSaveService loaded invalid run progress save.")]
    [InlineData("""{"levelIndex":7}""", "RunProgressSaveService loaded invalid run progress save.")]
    [InlineData("""{"saveVersion":4}""", "RunProgressSaveService cannot load newer run progress save version 4. Supported version: 3.")]
    [InlineData("{ damaged", "RunProgressSaveService failed to load run progress save. ")]
    public void Only_files_of_known_versions_are_taken_up(string file, string? fault)
    {
        FileStore.WriteText(RunProgressSaveService.FileName, file);
        Assert.Equal(fault is null, _service.TryLoad(out var data));
        // On a refused file the out value itself must be null, not a half-filled object.
        Assert.Equal(fault is null ? 7 : null, data?.levelIndex);
        // Single also proves that a refusal logs one message and no more. Only its start is
        // compared, as the message for damaged JSON goes on after the given text.
        if (fault is not null) Assert.StartsWith(fault, Assert.Single(_log.Texts));
        // A refused file stays where it is, so HasSave says that a file exists, not that it can be
        // loaded.
        Assert.True(_service.HasSave);
    }

    [Fact]
    public void A_missing_file_is_no_fault()
    {
        Assert.False(_service.TryLoad(out _));
        Assert.Empty(_log.Entries);
        _service.Clear();
        Assert.Equal("RunProgressSaveService cleared run progress save.", Assert.Single(_log.Texts));
    }

    [Fact]
    public void A_checkpoint_comes_back_as_it_was()
    {
        var saved = new RunProgressSaveData
        {
            baseHp = 71.3f,
            adaptiveDifficultyActualDpsHistory = [1.5f, 0.1f],
            backpackState = new BackpackStateData
            {
                gridSize = new GridSize(7, 5),
                placements = [new BackpackPlacementData { item = new BackpackItemData { itemId = "TheBoy", tier = 3 }, origin = new GridCoord(2, 1) }],
            },
            shopOffers = [new ShopOfferData { weaponId = "Sniper", isStoredFromBackpack = true, storedBackpackItem = new BackpackItemData { itemId = "Sniper" } }],
            perkState = new PerkRunStateSaveData
            {
                hasPendingChoice = true,
                pendingChoice = new PendingPerkChoiceData { choiceId = "choice", card2 = new PerkChoiceEntryData { entryId = "second", incrementValue = 0.2f } },
            },
        };
        // The version is not set above, yet 3 comes back. Comparing both objects as JSON then
        // covers nested lists and states without naming each field.
        Assert.True(_service.TrySave(saved));
        Assert.True(_service.TryLoad(out var loaded));
        Assert.Equal(3, loaded.saveVersion);
        Assert.Equal(RecordJson.Write(saved), RecordJson.Write(loaded));
        Assert.Equal("second", loaded.perkState!.pendingChoice!.card2!.entryId);
    }

    [Fact]
    public void Rows_of_one_wave_count_as_one()
    {
        // The waves are 1/1, 1/2, 2/2 and 2/3, which makes 4. The null row neither counts nor
        // splits wave 1/1 in two, but it does take up a position, so row 2/2 is found at index 5.
        WaveRowConfigData?[] rows = [Row(1, 1), Row(1, 1), null, Row(1, 1), Row(1, 2), Row(2, 2), Row(2, 3)];
        Assert.Equal(4, WaveRows.CountWaves(rows));
        Assert.Equal(2, WaveRows.CountWaves(rows, 5));
        Assert.Equal(5, WaveRows.IndexOf(rows, 2, 2));
        Assert.Equal(-1, WaveRows.IndexOf(rows, 1, 3));

        static WaveRowConfigData Row(int roundId, int waveId) => new() { roundId = roundId, waveId = waveId };
    }
}
