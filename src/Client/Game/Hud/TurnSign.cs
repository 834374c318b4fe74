using System.Numerics;

namespace Brelta.Client;

/// <summary>Says below the die whose turn it is.</summary>
sealed class TurnSign : TextPrefab
{
    public TurnSign()
    {
        FontSize = 40;
        Weight = Weight.Bold;
        Align = TextAlign.Center;
        MinFontSize = Look.Tiny;
        Wrap = true;
        Place = Place.Center(560, 92, y: 260);
    }

    /// <summary>Writes the sign anew. It may have spoken of a fine that is paid now.</summary>
    public void Correct(Player seat)
    {
        if (seat.IsMyTurn)
            Write(seat);
    }

    public void Show(Player seat)
    {
        Write(seat);
        Scale = new Vector2(0.7f);
        this.ScaleTo(1, 0.3, Ease.OutBack);
    }

    void Write(Player seat)
    {
        if (seat is { PaysFineWithDie: true, isPlayablePlayer: true } && seat.MeansFor(seat.moneyForBreak) == Means.OutOfReach)
            SetLocalizedText("game.beyond_means");
        else if (seat is { PaysFineWithDie: true, isPlayablePlayer: true })
            SetText(LocalizationManager.GetFormatted("game.tap_to_pay_fine", seat.moneyForBreak));
        else
            Tell(seat, this);
    }

    /// <summary>Writes whose turn it is. Where several people share the device, "you" is nobody in particular.</summary>
    public static void Tell(Player seat, TextPrefab words)
    {
        if (seat.isThisPlayer && seat.gameState.gameMode != GameMode.OfflinePlayer)
            words.SetLocalizedText("game.your_turn");
        else
            words.SetText(LocalizationManager.GetFormatted("game.turn_of", RichText.Name(seat.config.playerInfo.playerName ?? "")));
    }
}
