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
        var file = Path.Combine(folder, "profile", "preferences.json");
        var before = new Preferences(file);
        before.Set("coins", 12);
        before.Set("name", "آرش \"پهلوان\"");
        before.Set("gone", 1);
        before.Delete("gone");
        host.PlayFrame();

        var after = new Preferences(file);
        Assert.Equal(12, after.GetInt("coins"));
        Assert.Equal("آرش \"پهلوان\"", after.GetText("name"));
        Assert.False(after.Has("gone"));
        Assert.Equal(5, after.GetInt("name", otherwise: 5));
    }

    [Fact]
    public void ADamagedFileDoesNotStopTheGame()
    {
        var file = Path.Combine(folder, "preferences.json");
        File.WriteAllText(file, "{ \"coins\": 12, \"na");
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
        File.WriteAllText(file + ".new", "{ \"coi");

        var after = new Preferences(file);
        Assert.Equal(12, after.GetInt("coins"));
        after.Set("coins", 13);
        after.Save();
        Assert.Equal(13, new Preferences(file).GetInt("coins"));
    }
}
