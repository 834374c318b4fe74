namespace Brelta.Client;

// Rolling: to move, or to learn the rent of a public service.
public partial class Player
{
    /// <summary>Rolls the die; with a tile, for the rent of that public service.</summary>
    public void TossDice(int publicServiceRentTileId = NoTile)
    {
        if (isOnline)
        {
            RequestToss(publicServiceRentTileId);
            return;
        }

        var face = publicServiceRentTileId >= 0 ? Dice.GetRandTossIndex() : DrawMovementFace();
        Offline_TossDice(face, publicServiceRentTileId);
    }

    void Offline_TossDice(int face, int publicServiceRentTileId)
    {
        SetDiceClickEnabled(false);
        if (publicServiceRentTileId >= 0)
        {
            RollForPublicServiceRent(face, publicServiceRentTileId);
        }
        else
        {
            NameRentAhead(face);
            SetUnCompletedAction(Offline_OnFinishReroll);
            dice.TossDice(face, OnMovementRollShown);
        }

        TellTutorial(StepType.TossDice);
    }

    int DrawMovementFace()
    {
        // Whoever paid for another roll gets another face.
        var replaced = isTutorial || IsFakeOnline ? dice.LastValue : -1;
        return isTutorial && isThisPlayer ? GetTutorialDiceResultIndexExcluding(replaced) : Dice.GetRandTossIndexExcluding(replaced);
    }

    [Spare]
    public int GetTutorialDiceResultIndex() => GetTutorialDiceResultIndexExcluding(-1);

    public int GetTutorialDiceResultIndexExcluding(int face) => isInJail ? GetTutorialJailDiceIndexExcluding(face) : TutorialDice.Roll(TutorialWeights(), face);

    [Spare]
    public static int GetTutorialJailDiceIndex() => GetTutorialJailDiceIndexExcluding(-1);

    /// <summary>Nearly always the face that opens the door.</summary>
    public static int GetTutorialJailDiceIndexExcluding(int face) => TutorialDice.Roll([1, 1, 1, 1, 1, 30], face);

    int[] TutorialWeights() =>
        [.. board.GetNextSixTiles(pawn.finalTile!).Select(tile => tile.GetTutorialLandingWeight(this) * (TutorialManager.instance?.GetLessonFactor(tile, this) ?? 1))];

    void OnMovementRollShown()
    {
        if (!isPlayablePlayer)
            HandleBotPostRoll();
        else if (!canSpendCoinAndGemAndToken || !IsMyTurn)
            Offline_OnFinishReroll();
        else if (isAutoPlayActive)
            AutoPlay(Offline_OnFinishReroll);
        else if (isTutorial || HasTurnTimeAtLeast(1.5f))
            OfferReroll();
        // Else the time is as good as over, and its end walks the pawn.
    }
}
