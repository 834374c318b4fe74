/*
 * Checks a store of named values kept in a JSON file: what survives a restart, a damaged file, a
 * file held by somebody else and a write that fails. Values that were set are written by Save, in
 * a frame of the host or at Dispose. Most checks therefore open a second Preferences on the same
 * path, which sees only what reached the disk. Each test has a temporary folder of its own.
 */
using System.Text;

namespace Brelta.Engine.Tests;

public sealed class PreferencesTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose()
    {
        host.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void ValuesAreBackAtTheNextStart()
    {
        // The folder "profile" does not exist yet, so saving has to create it.
        var file = Path.Combine(folder, "profile", "preferences.json");
        var before = new Preferences(file);
        before.Set("coins", 11);
        before.Set("name", "آرش \"پهلوان\"");
        before.Set("gone", 1);
        before.Delete("gone");
        before.Save();
        before.Set("coins", 12);
        // Reading again must not throw away the 12 that is not saved yet; the frame after it
        // writes that value.
        before.Read();
        host.PlayFrame();

        var after = new Preferences(file);
        Assert.Equal(12, after.GetInt("coins"));
        Assert.Equal("آرش \"پهلوان\"", after.GetText("name"));
        Assert.False(after.Has("gone"));
        // A text asked for as a number gives the fallback.
        Assert.Equal(5, after.GetInt("name", otherwise: 5));
    }

    [Theory]
    [InlineData("{ \"coins\": 12, \"na")]
    [InlineData("{ \"coins\": 12, \"name\": \"\u00ff\" }")]
    public void ADamagedFileDoesNotStopTheGame(string content)
    {
        var file = Path.Combine(folder, "preferences.json");
        File.WriteAllText(file, content, Encoding.Latin1);
        Assert.Equal(12, new Preferences(file).GetInt("coins"));
        Assert.Contains(host.Lines, line => line.Level == LogLevel.Warning);
    }

    [Fact]
    public void ACrashWhileWritingLosesNothing()
    {
        var file = Path.Combine(folder, "preferences.json");
        var before = new Preferences(file);
        before.Set("coins", 12);
        before.Save();
        // This is what a crash leaves behind: a half-written file beside the whole one. It must
        // not be read, nor hinder the next save.
        File.WriteAllText(file + ".new", "{ \"coi");

        var after = new Preferences(file);
        Assert.Equal(12, after.GetInt("coins"));
        after.Set("coins", 13);
        after.Save();
        Assert.Equal(13, new Preferences(file).GetInt("coins"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AFileThatCantBeOpenedIsNeverWrittenOverAndIsReadLater(bool endsMeanwhile)
    {
        var file = Path.Combine(folder, "preferences.json");
        File.WriteAllText(file, """{ "coins": 12 }""");
        Preferences game;
        // Nobody else can open the file inside this block. Creating the store and setting values
        // still work, only Read throws.
        using (new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.None))
        {
            game = new Preferences(file);
            game.Set("coins", 1);
            game.Set("level", 3);
            host.PlayFrame();
            Assert.Throws<FileHeldException>(game.Read);
            if (endsMeanwhile)
                game.Dispose();
        }

        Assert.Equal(12, new Preferences(file).GetInt("coins"));
        game.Read();
        // The value in the file wins over the 1 that was set without knowing it. The level, which
        // the file lacks, is kept and written within the 11 seconds below.
        Assert.Equal(12, game.GetInt("coins"));
        host.Play(11);
        Assert.Equal(12, new Preferences(file).GetInt("coins"));
        Assert.Equal(3, new Preferences(file).GetInt("level"));
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, true)]
    public void WhatCouldNotBeWrittenIsWrittenLaterOrAtTheEnd(bool inBackground, bool atTheEnd)
    {
        using var files = host.Own(new FileQueue { InBackground = inBackground });
        var file = Path.Combine(folder, "preferences.json");
        var game = new Preferences(file);
        // A folder with the name of the temporary file makes the write fail.
        var obstacle = Directory.CreateDirectory(file + ".new");
        game.Set("coins", 12);
        host.PlayFrame();
        // The failed attempt has to be over before the obstacle goes, or a slow background write
        // could still succeed.
        files.Finish();
        obstacle.Delete();
        Assert.False(File.Exists(file));
        if (atTheEnd)
            game.Dispose();
        else
            host.Play(11);
        files.Finish();
        Assert.Equal(12, new Preferences(file).GetInt("coins"));
    }

    [Fact]
    public void WhoReliesOnAChangeCanWaitForTheDisk()
    {
        using var files = host.Own(new FileQueue { InBackground = true });
        using var diskIsBusy = new ManualResetEventSlim();
        var file = Path.Combine(folder, "preferences.json");
        // The store calls the wait on the writing thread, so the write hangs there until the event
        // is set while the test runs on.
        var game = new Preferences(file, diskIsBusy.Wait);
        game.Set("volume", 1);
        host.PlayFrame();
        game.Set("prize", 300);
        // The first frame has already sent off the volume, so the prize is saved while that write
        // is still stuck.
        var prize = game.Save();
        host.PlayFrame();
        Assert.False(prize.IsCompleted || File.Exists(file));
        diskIsBusy.Set();
        // Nothing else has to happen for it: another file that is waited for comes behind it.
        files.Finish();
        Assert.Equal(300, new Preferences(file).GetInt("prize"));
        // The word of it comes from the thread that writes.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            host.PlayFrame();
            return prize.IsCompletedSuccessfully;
        }, TimeSpan.FromSeconds(10)));
    }
}
