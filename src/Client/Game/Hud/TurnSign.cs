using System.Numerics;

namespace Brelta.Client;

/// <summary>Says below the die whose turn it is.</summary>
sealed class TurnSign : TextPrefab
{
    public TurnSign()
    {
        (FontSize, Weight, Align, MinFontSize) = (40, Weight.Bold, TextAlign.Center, Look.Tiny);
        Place = Place.Center(226, 56, y: 260);
    }

    public void Show(Player seat)
    {
        // Where several people share the device, "you" is nobody in particular.
        if (seat.isThisPlayer && seat.gameState.gameMode != GameMode.OfflinePlayer)
            SetLocalizedText("game.your_turn");
        else
            SetText(LocalizationManager.GetFormatted("game.turn_of", RichText.Name(seat.config.playerInfo.playerName ?? "")));
        Scale = new Vector2(0.7f);
        this.ScaleTo(1, 0.3, Ease.OutBack);
    }
}
