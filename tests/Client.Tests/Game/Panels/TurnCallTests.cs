namespace Brelta.Client.Tests;

public sealed class TurnCallTests : PanelFixture
{
    const int Pink = 7;

    [Theory]
    [InlineData("nothing", 0)]
    [InlineData("a tile's card", 1)]
    [InlineData("the price of an offer", 1)]
    [InlineData("a group to build on", 1)]
    [InlineData("a loan", 1)]
    [InlineData("the chat", 1)]
    [InlineData("another window", 1)]
    [InlineData("the chat, played by the device", 0)]
    public void TheOwnTurnCallsWhoLooksElsewhere(string at, int calls)
    {
        Begin(GameMode.FakeOnline4Player);
        Match.Manager.currentPlayer = Match[1];
        Me.isAutoPlayActive = at.EndsWith("device");
        Match.IsLeftAlone = at == "another window";
        if (at == "a tile's card")
            Panel<TileDetailBoughtPanel>().ShowTile(Match.Board.GetTileById(Pink)!);
        if (at == "the price of an offer")
            Panel<OfferPanel>().ShowSellOffer(Own(Pink));
        if (at == "a group to build on")
            Match.Board.ShowColorSetPanel(TileColor.Pink, Me);
        if (at == "a loan")
            Panel<TileLoanPanel>().ShowForTile(Own(Pink));
        if (at.StartsWith("the chat"))
            Panel<GameChatPanel>().Open();
        Match.Play(1);
        var open = Open();
        Match.Manager.currentPlayer = Me;
        Me.StartTurn();
        Match.Play(1);
        Assert.Equal(calls, Match.CallsForAttention);
        Assert.Equal(calls, Match.Audio.Played.Count(sound => sound == "Notification"));
        Assert.Equal(open, Open());
        Assert.Equal(calls > 0 && open.Length > 0, IsCalled);

        // Either is enough.
        if (at == "the chat")
            Match.Manager.currentPlayer = Match[1];
        else
            Array.ForEach(open, popup => popup.Close());
        Match.Play(0.2);
        Assert.False(IsCalled);
    }

    [Theory]
    [InlineData("it is played by the device")]
    [InlineData("its time is over")]
    [InlineData("its player is out")]
    [InlineData("the match is over")]
    public void WhoeverWritesInTheirTurnIsCalledUntil(string end)
    {
        Begin(GameMode.FakeOnline4Player);
        Match.Manager.currentPlayer = Me;
        Me.StartTurn();
        Match.Play(1);
        Panel<GameChatPanel>().Open();
        Match.Play(1);
        Assert.True(IsCalled);

        if (end == "it is played by the device")
            Me.EnableAutoPlay();
        else if (end == "its time is over")
            Match.Play(Me.playerTurnManager.duration - 2);
        else if (end == "its player is out")
            Me.Broke();
        else
            Match.Manager.LocalGameOver();
        Match.Play(0.2);
        Assert.False(IsCalled);
        Panel<GameChatPanel>().Close();
        Panel<GameChatPanel>().Open();
        Match.Play(0.2);
        Assert.False(IsCalled);
    }

    GameUIPopup[] Open() => [.. Match.Root.FindAll<GameUIPopup>().Where(popup => popup.IsOpen)];

    bool IsCalled => Match.Root.FindAll<TextPrefab>().Any(text => text.ActiveInTree && text.GetText() == LocalizationManager.Get("game.your_turn"));
}
