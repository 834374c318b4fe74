namespace Brelta.Client;

/// <summary>
/// The match as it is seen: the board in the middle, the seats' cards around it in the order of their turns,
/// clockwise from the person at this device, and that person's controls at the foot (<see cref="TableLayout"/>).
/// </summary>
public sealed class MatchTable : Node
{
    const float BoardSize = TableLayout.BoardSize;

    /// <summary>What the tiles leave free in the middle of the board.</summary>
    const float FieldSize = 676;

    readonly Crown crown = new();
    readonly TurnSign turnSign = new();
    readonly Node board;
    readonly Node[] cards;
    readonly Node controls;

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
            seat.dice.Offered += () => turnSign.Advise(seat);
            seat.Rerolled += () => turnSign.ExplainReroll(seat);
            seat.pawnLeaveTarget = seat.playerDisplay.PawnPlace;
        }

        manager.boardManager!.MeansChanged += turnSign.Advise;
        PointOut(seats[0]);

        board = Add(new Node { Direction = Direction.LeftToRight, Children = [manager.boardManager, new LogsSpot(), bank, turnSign, .. seats] });
        cards = [.. seats.Select((seat, index) => Add(Card(seat, isLeft: index < 2)))];
        controls = Add(new Node { Children = [seats[0].thisPlayerUI ?? new Node()] });
        seats[0].thisPlayerUI?.Active = manager.canSpendCoinAndGemAndToken || manager.IsOfflineWithBot;
        Add(crown);
    }

    protected override void OnEnabled() => Host.SpreadsFor = this;

    protected override void Arrange()
    {
        var layout = new TableLayout(Size);
        Put(board, layout.Board);
        Put(controls, layout.Controls);
        foreach (var (card, spot) in cards.Zip(layout.Cards))
            Put(card, spot);
        foreach (var child in Children.Except([board, controls, .. cards]))
            SetBounds(child, child.Place.In(Size, RightToLeft));
    }

    static void Put(Node part, TableLayout.Spot spot)
    {
        part.Scale = new(spot.Zoom);
        SetBounds(part, Rect.Around(spot.Middle, spot.Size));
    }

    /// <summary>What the tutorial shows of the person at this device.</summary>
    static void PointOut(Player seat)
    {
        seat.playerDisplay!.Add(new TutorialTarget(TutorialTargetKeys.PlayerDisplayFirstPlayer));
        seat.dice.Add(new TutorialTarget(TutorialTargetKeys.Dice) { NeedsPress = true });
        seat.dice.Add(new TutorialTarget(TutorialTargetKeys.RolledDice));
        seat.pawn.Add(new TutorialTarget(TutorialTargetKeys.Pawn) { NeedsPress = true });
    }

    /// <summary>A seat's card beside the board: its picture stands at the outer edge, and its bills fly above the board.</summary>
    static Node Card(Player seat, bool isLeft)
    {
        seat.playerDisplay!.Direction = isLeft ? Direction.LeftToRight : Direction.RightToLeft;
        return new Node { Layer = 1, Children = [seat.playerDisplay] };
    }

    /// <summary>In a window of another size the cards stand elsewhere.</summary>
    protected override void OnResized() => After(0, crown.FollowHolder, ClockKind.Real);
}
