namespace Brelta.Client.Tests;

public sealed class SaveFileTests : IDisposable
{
    readonly HeadlessHost game = new();

    static OfflineSavedState SaveOf(int players) => new() { PlayerCount = players, PlayersData = new MatchmakingUserData(), GameData = [] };

    [Fact]
    public void A_stop_in_the_middle_of_saving_leaves_the_save_before()
    {
        LocalGameStatePersistence.SaveOfflineState(SaveOf(2));
        Assert.Throws<InvalidOperationException>(() => SafeFile.Write(LocalGameStatePersistence.OfflinePath, file =>
        {
            file.Write("""{ "GameMode": 4, "Pla"""u8);
            throw new InvalidOperationException("Killed.");
        }));
        Assert.Equal(2, LocalGameStatePersistence.GetOfflineState()!.PlayerCount);

        LocalGameStatePersistence.SaveOfflineState(SaveOf(4));
        Assert.Equal(4, LocalGameStatePersistence.GetOfflineState()!.PlayerCount);
    }

    [Theory]
    [InlineData("")]
    [InlineData("  ")]
    [InlineData("{ \"GameMode\": 4, ")]
    [InlineData("{ \"PlayersData\": { \"players\": [] } }")]
    public void A_save_that_makes_no_sense_is_met_only_once(string text)
    {
        File.WriteAllText(LocalGameStatePersistence.OfflinePath, text);
        Assert.Null(LocalGameStatePersistence.GetOfflineState());
        Assert.False(File.Exists(LocalGameStatePersistence.OfflinePath));
    }

    [Theory]
    [InlineData(10, false)]
    [InlineData(10.1, true)]
    public void A_match_that_looks_like_an_online_one_waits_ten_minutes(double minutes, bool isExpired)
    {
        LocalGameStatePersistence.SaveFakeOnlineState(new FakeOnlineSavedState { PlayersData = new MatchmakingUserData(), GameData = [] });
        game.PlayUntil(() => game.Clock.Real >= minutes * 60 - 0.01);
        var (state, expired) = LocalGameStatePersistence.GetFakeOnlineStateIfValid();
        Assert.Equal((!isExpired, isExpired), (state is not null, expired));
    }

    public void Dispose() => game.Dispose();
}
