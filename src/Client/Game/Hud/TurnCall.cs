using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// Tells at the top of the window whose turn it is while something hides the board. It goes when the board is seen again, or the turn no
/// longer waits for its person.
/// </summary>
sealed class TurnCall : Chip
{
    const float SignHeight = 76;
    const double LookSeconds = 0.1;

    TurnCall(Player seat, TextPrefab words) : base(Tone.Gold, new Image("die") { Width = 48, Height = 48 }, words)
    {
        Gap = 12;
        Padding = new Edges(44, 0);
        Layer = SceneUI.DialogLayer;
        words.FontSize = 40;
        TurnSign.Tell(seat, words);
        // Above the title of the tallest card.
        Place = Place.TopCenter(Measure(new Vector2(1000, SignHeight)).X, SignHeight, y: 8);
        Every(LookSeconds, () => LookAt(seat), ClockKind.Real);
    }

    public static void Show(Player seat)
    {
        Single<TurnCall>.Current?.Destroy();
        var call = new TurnCall(seat, new TextPrefab { MaxLines = 1 });
        Single<TurnCall>.Replace(call);
        GameUICache.PlaceInLayer(call, GameUILayer.TopOverlay);
        call.Scale = new Vector2(0.7f);
        call.ScaleTo(1, 0.3, Ease.OutBack).OnRealTime();
    }

    void LookAt(Player seat)
    {
        if (!seat.IsAwaited || !seat.board.IsCovered)
            Destroy();
    }
}
