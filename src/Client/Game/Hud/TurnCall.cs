using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// Tells at the top of the window what waits for its person while something hides it: their turn, or an auction in which they can bid. It
/// goes when that is seen again, or no longer waits.
/// </summary>
sealed class TurnCall : Chip
{
    const float SignHeight = 76;
    const double LookSeconds = 0.1;

    TurnCall(string picture, TextPrefab words) : base(Tone.Gold, new Image(picture) { Width = 48, Height = 48 }, words)
    {
        Gap = 12;
        Padding = new Edges(44, 0);
        Layer = SceneUI.DialogLayer;
        words.FontSize = 40;
        // Above the title of the tallest card.
        Place = Place.TopCenter(Measure(new Vector2(1000, SignHeight)).X, SignHeight, y: 8);
    }

    public static bool Stands => Single<TurnCall>.Current is not null;

    /// <returns>False when they see it for themselves, or nothing waits for them.</returns>
    public static bool Show(Player seat)
    {
        var words = new TextPrefab { MaxLines = 1 };
        TurnSign.Tell(seat, words);
        return Show("die", words, () => seat.IsAwaited && seat.board.IsCovered);
    }

    public static bool Show(AuctionManager auctions)
    {
        var words = new TextPrefab { MaxLines = 1 };
        words.SetText(LocalizationManager.GetFormatted("auction.auction", auctions.currentAuction!.Tile.GetName()));
        return Show("hammer", words, () => auctions.IsMissedByPerson);
    }

    static bool Show(string picture, TextPrefab words, Func<bool> isMissed)
    {
        if (!isMissed())
            return false;
        Single<TurnCall>.Current?.Destroy();
        var call = new TurnCall(picture, words);
        Single<TurnCall>.Replace(call);
        GameUICache.PlaceInLayer(call, GameUILayer.TopOverlay);
        call.Scale = new Vector2(0.7f);
        call.ScaleTo(1, 0.3, Ease.OutBack).OnRealTime();
        call.Every(LookSeconds, () => call.GoUnless(isMissed()), ClockKind.Real);
        return true;
    }

    void GoUnless(bool isMissed)
    {
        if (!isMissed)
            Destroy();
    }

    /// <summary>For whoever looks at something else, also at another window.</summary>
    public static void Ring()
    {
        AudioManager.Play("Notification");
        Host.AskForAttention();
    }
}
