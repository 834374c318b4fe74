namespace Brelta.Client.Tests.Game;

public sealed class PlayedMatchTests
{
    const int MaxMatches = 10;

    /// <summary>Every coin is accounted for, and each decision that the mode knows comes up sooner or later.</summary>
    [Theory]
    [InlineData(GameMode.OfflineBot, "roll buy pass rent card tax look-at-tile plan build")]
    [InlineData(GameMode.OfflinePlayer, "roll buy pass rent card tax")]
    [InlineData(GameMode.FakeOnline4Player, "roll walk buy pass rent card redraw tax luck auction bid give-up")]
    [InlineData(GameMode.FakeOnline2Vs2Player, "roll walk buy pass rent card redraw tax luck auction bid give-up")]
    public void WholeMatchesArePlayedWithTheButtonsOfThePanels(GameMode mode, string decisions)
    {
        var missing = decisions.Split(' ').ToHashSet();
        for (var seed = 1; missing.Count > 0 && seed <= MaxMatches; seed++)
            missing.ExceptWith(Play(mode, seed));
        Assert.Equal([], missing);
    }

    static HashSet<string> Play(GameMode mode, int seed)
    {
        using var host = new HeadlessHost(seed);
        host.LoadMatch(mode);
        // By chance alone, a person who passes as often as this one hardly ever completes a group.
        if (mode == GameMode.OfflineBot && GameManager.Instance is { boardManager: { } board, thisPlayer: { } me })
            board.GetTilesByColor(TileColor.Brown).ForEach(street => street.BuyTile(me, animateVisual: false));
        var audit = new CoinAudit(GameManager.Instance!);
        var person = new PersonAtTable(host);
        host.PlayUntil(() =>
        {
            person.Act();
            audit.Check();
            return GameManager.Instance!.isGameOver;
        }, atMost: 4 * 3600);
        Assert.DoesNotContain(host.Lines, line => line.Level != LogLevel.Info);
        return person.Decisions;
    }
}
