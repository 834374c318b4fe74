using Brelta.Server;

namespace Brelta.Client.Tests;

/// <summary>Sara and another person in a match of the real server. The other plays along; Sara does only what the test has her do.</summary>
public abstract class RunningMatch : ConnectionFixture
{
    protected OnlineMatch Match { get; private set; } = null!;

    protected Device Sara { get; private set; } = null!;

    protected Device Other { get; private set; } = null!;

    protected LoadedLuck Luck { get; private set; } = null!;

    protected MatchSeat Seat => Match.SeatOf(Sara);

    protected Player Me => Sara.Find<GameManager>()!.thisPlayer!;

    protected void Begin(GameMode mode = GameMode.Online4Player)
    {
        var games = OnlineMatch.People(World, 2);
        Sara = games[0];
        Other = games[1];
        Match = new OnlineMatch(mode, games);
        Match.Server.Luck = Luck = new LoadedLuck(World.Random);
        Match.Players[0].IsIdle = true;
    }

    protected void StartSaraAgain() => Match.Add(Sara = Sara.StartAgain()).IsIdle = true;

    protected void LetSaraPlay() => Match.Players.Last(player => player.Game == Sara).IsIdle = false;

    /// <param name="isKilled">Else the line only breaks, and the game mends it by itself.</param>
    protected void LeaveAndReturn(bool isKilled)
    {
        if (isKilled)
        {
            Sara.Kill();
            StartSaraAgain();
        }
        else
        {
            BreakLine();
        }
    }

    protected void BreakLine()
    {
        Sara.Line.Cut();
        Sara.Line.Mend();
    }

    protected void CutLine()
    {
        Sara.Line.Cut();
        Sara.PlayUntil(() => ShowsMatchError, atMost: 6);
    }

    protected void Retry()
    {
        Sara.Line.Mend();
        PressRetry(Sara);
    }

    protected void PlayUntilBack()
    {
        var before = TimesBack;
        Sara.PlayUntil(() => TimesBack > before, atMost: 20);
        Assert.False(ShowsLoading || ShowsMatchError);
    }

    /// <summary>How often Sara has told the match that she sees the table again.</summary>
    protected int TimesBack => Sara.Line.Sent("match_data_send").Count(packet => packet.Text.Contains($"\"op_code\":\"{OpCodes.BackToGameConnected}\""));

    /// <summary>Brings Sara onto a tile with the roll of her next turn.</summary>
    protected void RollOnto(MatchTile tile)
    {
        Match.PlayUntil(() => Match.Server.Turn.Seat != Seat, atMost: 60);
        Match.PlayUntil(() => Me.dice.IsClickable, atMost: 200);
        Match.Arrange(_ => Me.board.SetPawn(Me.pawn, Seat.Tile = tile.id - 1));
        Luck.Faces.Enqueue(1);
        Sara.Play(0.5);
        Sara.Press(Me.dice);
    }
}
