/*
 * Checks a store of encrypted texts that lives in two files of one folder, the secrets and their
 * key. Each test opens a store, disturbs one of the files and opens the folder again to see what
 * can still be read. Leaving a using block writes what is still open, so the order of the blocks
 * matters. A secret that can't be decrypted reads as null, while a file that is held throws.
 */
namespace Brelta.Engine.Tests;

public sealed class SecretsTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);

    public void Dispose() => host.Dispose();

    [Fact]
    public void OnlyTheRightKeyOpensThem()
    {
        using (var before = new Secrets(host.DataFolder))
        {
            before.Set("session", "a very secret session");
            before.Set("other", "x");
        }

        var stored = File.ReadAllText(Path.Combine(host.DataFolder, "secrets.json"));
        Assert.DoesNotContain("very secret", stored);
        // Twelve Base64 characters stand for the first nine bytes, "a very se". A secret that was
        // merely encoded would start with just these.
        Assert.DoesNotContain(Convert.ToBase64String("a very secret"u8)[..12], stored);
        var key = Path.Combine(host.DataFolder, "secrets.key");
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(key));
        using (var after = new Secrets(host.DataFolder))
            Assert.Equal("a very secret session", after.Get("session"));

        // The encrypted text now stands under another name. It must not open there, so each one is
        // bound to the name it was stored under.
        File.WriteAllText(Path.Combine(host.DataFolder, "secrets.json"), stored.Replace("\"other\"", "\"moved\""));
        using (var moved = new Secrets(host.DataFolder))
            Assert.Null(moved.Get("moved"));

        File.Delete(key);
        // Without its key the old secret is lost, but the store has to take new ones.
        using var stranger = new Secrets(host.DataFolder);
        Assert.Null(stranger.Get("session"));
        stranger.Set("session", "new");
        Assert.Equal("new", stranger.Get("session"));
    }

    [Fact]
    public void WhereNothingCanBeWrittenTheyLastUntilTheGameEnds()
    {
        var file = Path.Combine(host.DataFolder, "file");
        File.WriteAllText(file, "");
        // A path that leads through a plain file can never become a folder, so every write fails.
        using var secrets = new Secrets(Path.Combine(file, "folder"));
        secrets.Set("session", "short");
        host.PlayFrame();
        Assert.Equal("short", secrets.Get("session"));
        Assert.All(host.Lines, line => Assert.Equal(LogLevel.Warning, line.Level));
    }

    [Theory]
    [InlineData("secrets.key")]
    [InlineData("secrets.json")]
    public void WhileAFileIsHeldNothingTakesTheirPlace(string held)
    {
        using (var before = new Secrets(host.DataFolder))
            before.Set("id", "mine");
        Secrets game;
        using (new FileStream(Path.Combine(host.DataFolder, held), FileMode.Open, FileAccess.Read, FileShare.None))
        {
            game = new Secrets(host.DataFolder);
            // Null would look as if there were no secret, and the caller might then put a new one
            // in its place. Hence both calls throw.
            Assert.Throws<FileHeldException>(() => game.Get("id"));
            Assert.Throws<FileHeldException>(() => game.Set("id", "new"));
            host.PlayFrame();
        }

        // The same store, not a fresh one, finds the old secret once the file is free.
        using (game)
            Assert.Equal("mine", game.Get("id"));
    }

    [Fact]
    public void NothingIsWrittenWithAKeyThatCouldNotBeKept()
    {
        // This folder blocks the temporary file of the key. Secrets written now could not be
        // opened after a restart.
        var obstacle = Directory.CreateDirectory(Path.Combine(host.DataFolder, "secrets.key.new"));
        using (var game = new Secrets(host.DataFolder))
        {
            game.Set("id", "mine");
            host.PlayFrame();
            // With the way clear, leaving the block has to write the key and the secrets together.
            obstacle.Delete();
        }

        using var after = new Secrets(host.DataFolder);
        Assert.Equal("mine", after.Get("id"));
    }
}
