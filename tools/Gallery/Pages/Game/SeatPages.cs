/*
 * Shows the dice and pawns of four seats side by side without starting a match, so each seat is
 * given here what it needs: config, colour, pawn and die. Put lays the parts out in columns, and
 * the dice are then driven by hand into different states.
 */
using System.Numerics;

namespace Brelta.Gallery;

static class SeatPages
{
    static readonly string[] people = ["آرش", "Sara", "محمدرضا", "Alexandra"];

    /// <summary>The die of each seat while it asks for a tap, lies still and tumbles, and the pawns of a two-against-two match.</summary>
    [Page]
    static Node DiceAndPawns()
    {
        Host.Current.Own<GameState>().gameMode = GameMode.FakeOnline2Vs2Player;
        Host.Current.Resize(new Vector2(Host.CanvasWidth, 900));
        var table = new Node { Direction = Direction.LeftToRight, Children = [new GameManager(), new Background(Background.Match)] };
        for (var i = 0; i < 4; i++)
        {
            var seat = table.Add(new Player { id = i });
            // Colours are numbered one above the seat, so seat 0 takes value 1 and seat 3 takes
            // value 4.
            seat.config = new GamePlayerInfo { playerColorType = (PlayerColorType)(i + 1), playerInfo = new PlayerInfo { playerName = people[i] } };
            seat.isPlayablePlayer = true;
            Put(table, seat.dice, i, 250);
            Put(table, seat.pawn, i, 560);
            seat.pawn.Initialize(seat);
            Host.Current.After(0, () => seat.ApplyPlayerColorVisuals(seat.config.playerColorType));
            seat.dice.Initialize(() => { });
            seat.dice.ActiveDicePlace(true);
        }

        var dice = table.FindAll<Dice>().ToArray();
        dice[0].ActiveDiceClick(true);
        dice[1].TossDice(6, () => { });
        // Starts a second after the toss of die 1, which keeps the two at different points of
        // their tumble.
        Host.Current.After(1, () => dice[2].TossDice(3, () => { }));
        table.Find<Pawn>()!.SetActivateBounce(true);
        return table;
    }

    /// <summary>
    /// Columns are 220 wide and 260 apart, so column 3 starts at 820 and ends at 1040.
    /// </summary>
    static void Put(Node table, Node part, int column, float y) =>
        table.Add(new Node { Place = Place.TopStart(220, 220, 40 + column * 260, y) }).Add(part);
}
