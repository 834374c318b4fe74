/*
 * Upgrades a real database file in a temporary folder and looks at what is left in it. Open runs
 * its steps on the same file at each call within a test, so the order of calls matters: one call
 * meets what the last one left.
 */
namespace Brelta.Server.Tests;

public sealed class UpgradeTests : IDisposable
{
    const string First = "CREATE TABLE pets (name TEXT); INSERT INTO pets VALUES ('cat')", Second = "ALTER TABLE pets ADD legs INTEGER DEFAULT 4";

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("storage-");

    string DataFile => Path.Combine(folder.FullName, "server.db");

    public void Dispose() => folder.Delete(recursive: true);

    string Open(params string[] steps)
    {
        using var db = new Database(DataFile);
        db.Upgrade([new Schema("pets", steps)]);
        return db.Dump();
    }

    [Fact]
    public void AFileGoesThroughTheStepsThatItLacksOrThroughNone()
    {
        Open(First);
        // The next line expects version 1 and no legs, so the failing third step must take Second
        // back with it.
        Assert.Throws<StorageException>(() => Open(First, Second, "NO SUCH STEP"));
        Assert.Equal("pets: cat\nversions: pets | 1", Open(First));
        Assert.Equal("pets: cat | 4\nversions: pets | 2", Open(First, Second));
    }

    [Theory]
    [InlineData(null)]
    [InlineData(0)]
    [InlineData(3 * 4096)]
    public void ANewerOrDamagedFileIsLeftAsItIs(int? damagedAt)
    {
        Open(First, Second);
        var bytes = File.ReadAllBytes(DataFile);
        if (damagedAt is { } place)
            bytes.AsSpan(place, 200).Fill(0xAB);
        File.WriteAllBytes(DataFile, bytes);
        // Null damages nothing: the file has had two steps and is offered one, so it is the newer
        // one.
        Assert.Throws<StorageException>(() => damagedAt is null ? Open(First) : Open(First, Second));
        Assert.Equal(bytes, File.ReadAllBytes(DataFile));
    }
}
