namespace Brelta.Client;

/// <summary>
/// The match as it is seen: the board in the middle, the seats' cards above and below it in the order of their turns,
/// clockwise from the person at this device, and that person's controls at the foot.
/// </summary>
public sealed class MatchTable : Node
{
    const float BoardSize = 1020;

    /// <summary>What the tiles leave free in the middle of the board.</summary>
    const float FieldSize = 676;

    /// <summary>Between the board and the cards. Taller windows have more room above and below, never between them.</summary>
    const float Gap = 48;

    /// <summary>Where the menu above the table ends.</summary>
    const float Top = 112;

    readonly Crown crown = new();
    readonly TurnSign turnSign = new();

    public MatchTable(GameManager manager)
    {
        manager.crown = crown;
        manager.teamMoneyFxRouter = Add(new GameMoneyFxRouter());
        var bank = new BankHolderBootstrap { Place = Place.Center(FieldSize, FieldSize), moneyFxRouter = manager.teamMoneyFxRouter };
        var seats = manager.playerList.ToArray();
        foreach (var seat in seats)
        {
            // The die lies before the bank.
            seat.Place = Place.Center(BoardSize, BoardSize, y: 84);
            seat.playerDisplay = new PlayerDisplay();
            seat.playerDisplay.TurnBegan += () => turnSign.Show(seat);
            seat.pawnLeaveTarget = seat.playerDisplay.PawnPlace;
        }

        PointOut(seats[0]);

        Add(new Column
        {
            Place = Place.Fill(28, Top, 28, 32),
            Gap = Gap,
            Children =
            [
                new Node { Grow = 1 },
                Cards(seats[1], seats[2]),
                new Node { Direction = Direction.LeftToRight, Width = BoardSize, Height = BoardSize, Children = [manager.boardManager!, new LogsSpot(), bank, turnSign, .. seats] },
                Cards(seats[0], seats[3]),
                new Node { Grow = 1 },
                Controls(manager, seats[0]),
            ],
        });
        Add(crown);
    }

    /// <summary>What the tutorial shows of the person at this device.</summary>
    static void PointOut(Player seat)
    {
        seat.playerDisplay!.Add(new TutorialTarget(TutorialTargetKeys.PlayerDisplayFirstPlayer));
        seat.dice.Add(new TutorialTarget(TutorialTargetKeys.Dice) { NeedsPress = true });
        seat.pawn.Add(new TutorialTarget(TutorialTargetKeys.Pawn) { NeedsPress = true });
    }

    /// <summary>
    /// Where nothing can be paid for there is nothing to control. Among bots their room stays free all the same: the way home
    /// appears there when the person is out, and the table must not jump then.
    /// </summary>
    static Node Controls(GameManager manager, Player seat)
    {
        var controls = seat.thisPlayerUI ?? new Node();
        (controls.Height, controls.Active) = (ThisPlayerUI.ControlsHeight, manager.canSpendCoinAndGemAndToken || manager.gameState.gameMode == GameMode.OfflineBot);
        return controls;
    }

    /// <summary>Two cards with their pictures at the outer edges. Their bills fly above the board.</summary>
    static Row Cards(Player left, Player right)
    {
        left.playerDisplay!.Direction = Direction.LeftToRight;
        right.playerDisplay!.Direction = Direction.RightToLeft;
        return new Row { Direction = Direction.LeftToRight, Layer = 1, Along = Align.Fill, Children = [left.playerDisplay, right.playerDisplay] };
    }

    /// <summary>In a window of another size the cards stand elsewhere.</summary>
    protected override void OnResized() => After(0, crown.FollowHolder, ClockKind.Real);
}
