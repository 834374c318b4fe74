/*
 * Checks what becomes of matches saved on disk: a write that is cut off, the order of the JSON
 * keys, unreadable saves, and the age limit of a match that looks like an online one. The tests
 * read and write through LocalGameStatePersistence while a HeadlessHost is alive. The test runner
 * builds a new host for each case and disposes it afterwards, and its clock lets minutes pass at
 * once.
 */
namespace Brelta.Client.Tests.Online;

public sealed class SaveFileTests : IDisposable
{
    readonly HeadlessHost game = new();

    static OfflineSavedState SaveOf(int players) => new() { PlayerCount = players, PlayersData = new MatchmakingUserData(), GameData = [] };

    [Fact]
    public void AStopInTheMiddleOfSavingLeavesTheSaveBefore()
    {
        LocalGameStatePersistence.SaveOfflineState(SaveOf(2));
        Assert.Throws<InvalidOperationException>(() => SafeFile.Write(LocalGameStatePersistence.OfflinePath, file =>
        {
            // Half an object is written before the exception, so the two players can be read back
            // only if a failed callback leaves the earlier file in place.
            file.Write("""{ "GameMode": 4, "Pla"""u8);
            throw new InvalidOperationException("Killed.");
        }));
        Assert.Equal(2, LocalGameStatePersistence.GetOfflineState()!.PlayerCount);

        LocalGameStatePersistence.SaveOfflineState(SaveOf(4));
        Assert.Equal(4, LocalGameStatePersistence.GetOfflineState()!.PlayerCount);
    }

    [Fact]
    public void EachFileKeepsTheOrderOfItsKeys()
    {
        Assert.Equal("GameMode PlayerCount MatchId PlayerIds PlayersData GameData", KeysOf(SaveOf(2)));
        Assert.Equal("SavedAtUtcTicks MatchId FakeOnlineGameId PlayerIds PlayersData GameData GameMode", KeysOf(new FakeOnlineSavedState()));
        Assert.Equal("user_id username display_name avatar_url metadata color side bot isBot", KeysOf(new MatchmakingEntry()));

        static string KeysOf(object record) => string.Join(' ', Wire.TryParse(Wire.Write(record))!.Select(entry => entry.Key));
    }

    [Theory]
    [InlineData("")]
    [InlineData("  ")]
    [InlineData("{ \"GameMode\": 4, ")]
    [InlineData("{ \"PlayersData\": { \"players\": [] } }")]
    public void ASaveThatMakesNoSenseIsMetOnlyOnce(string text)
    {
        // The last text is valid JSON and is still refused, so parsing alone doesn't decide.
        // Reading must also delete the file, or the same bad save would be met again.
        File.WriteAllText(LocalGameStatePersistence.OfflinePath, text);
        Assert.Null(LocalGameStatePersistence.GetOfflineState());
        Assert.False(File.Exists(LocalGameStatePersistence.OfflinePath));
    }

    [Theory]
    [InlineData(10, false)]
    [InlineData(10.1, true)]
    public void AMatchThatLooksLikeAnOnlineOneWaitsTenMinutes(double minutes, bool isExpired)
    {
        LocalGameStatePersistence.SaveFakeOnlineState(new FakeOnlineSavedState { PlayersData = new MatchmakingUserData(), GameData = [] });
        // The limit is 600 seconds: 10 minutes plays to 599.99 and still gets the state, 10.1
        // plays to 605.99 and gets only the expired flag.
        game.PlayUntil(() => game.Clock.Real >= minutes * 60 - 0.01);
        var (state, expired) = LocalGameStatePersistence.GetFakeOnlineStateIfValid();
        Assert.Equal(!isExpired, state is not null);
        Assert.Equal(isExpired, expired);
    }

    public void Dispose() => game.Dispose();
}
