using System.Numerics;

namespace Brelta.Client;

/// <summary>Says below the die whose turn it is, what the person on turn has to know first, or who has paid to roll again.</summary>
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

    public void Show(Player seat)
    {
        Tell(seat, this);
        Advise(seat);
        Pop();
    }

    /// <summary>Another face counts now, which would look like cheating. Whoever has paid for it knows.</summary>
    public void ExplainReroll(Player seat)
    {
        if (seat.isThisPlayer)
            return;
        SetText(LocalizationManager.GetFormatted("game.paid_to_roll_again", NameOf(seat)));
        Pop();
    }

    void Pop()
    {
        Scale = new Vector2(0.7f);
        this.ScaleTo(1, 0.3, Ease.OutBack);
    }

    /// <summary>Says what to know before tapping the die. After that tap it stays as it is, whatever the turn brings.</summary>
    public void Advise(Player seat)
    {
        if (!seat.dice.IsClickable)
            return;
        if (AdviceTo(seat) is { } advice)
            SetText(LocalizationManager.GetFormatted(advice, seat.moneyForBreak));
        else
            Tell(seat, this);
    }

    /// <summary>Null in a turn like any other.</summary>
    static string? AdviceTo(Player seat) =>
        seat.OwesRollForRent ? "game.roll_to_see_rent"
        : seat.PaysFineWithDie ? seat.MeansFor(seat.moneyForBreak) switch
        {
            Means.OutOfReach => "game.beyond_means",
            Means.InReach => seat.WayToRaiseMoney,
            _ => "game.tap_to_pay_fine",
        }
        : seat is { HasBrokeWarning: true, HasTileToSell: true, CouldGoBroke: true } ? "game.your_turn_low_money"
        : null;

    /// <summary>Writes whose turn it is. Where several people share the device, "you" is nobody in particular.</summary>
    public static void Tell(Player seat, TextPrefab words)
    {
        if (seat.isThisPlayer && seat.gameState.gameMode != GameMode.OfflinePlayer)
            words.SetLocalizedText("game.your_turn");
        else
            words.SetText(LocalizationManager.GetFormatted("game.turn_of", NameOf(seat)));
    }

    static string NameOf(Player seat) => RichText.Name(seat.config.playerInfo.playerName ?? "");
}
