/*
 * Runs FileStore against a temporary folder by pointing its static DataFolder there for each test
 * and back again in Dispose. The tests check that Keep makes an independent copy and that Replace
 * turns the file it overwrites into the backup.
 */
using Tindervale.Engine.Services;
using Xunit;

namespace Tindervale.Engine.Tests.Services;

[Collection("host")]
public sealed class FileStoreTests : IDisposable
{
    private readonly string _before = FileStore.DataFolder;

    public FileStoreTests() => FileStore.DataFolder = Directory.CreateTempSubdirectory("tindervale-files-").FullName;

    public void Dispose()
    {
        Directory.Delete(FileStore.DataFolder, recursive: true);
        FileStore.DataFolder = _before;
    }

    [Fact]
    public void A_kept_file_does_not_change_with_its_original()
    {
        FileStore.WriteText("a", "old");
        FileStore.WriteText("b", "older");
        FileStore.Keep("a", "b");
        FileStore.WriteText("a", "new");

        Assert.Equal(("new", "old"), (FileStore.ReadText("a"), FileStore.ReadText("b")));
    }

    [Fact]
    public void A_replaced_file_becomes_the_backup()
    {
        foreach (var text in new[] { "1", "2", "3" })
        {
            FileStore.WriteText("next", text);
            // The first round moves, as there is no "file" to replace yet. Round 2 leaves "2" and
            // backup "1", round 3 "3" and backup "2".
            if (text == "1") FileStore.Move("next", "file");
            else FileStore.Replace("next", "file", "file.bak");
        }

        Assert.Equal(("3", "2"), (FileStore.ReadText("file"), FileStore.ReadText("file.bak")));
        Assert.Equal(["file", "file.bak"], FileStore.List().Select(path => Path.GetFileName(path)));
    }
}
