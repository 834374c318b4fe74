using System.Numerics;

namespace Brelta.Client;

/// <summary>The stand-in server sends no text messages. In the window that runs it, they slide in at the top, and stay until they are pressed or used.</summary>
public sealed class TextMessageCard : Card
{
    const double MaxStaySeconds = 120;
    static readonly Vector2 aboveWindow = new(0, -240);

    readonly string code;

    TextMessageCard(string phone, string code)
    {
        this.code = code;
        Place = Place.TopCenter(1000, 180, y: 24);
        Layer = int.MaxValue;
        Padding = new Edges(32, 16);
        Pressed = Leave;
        var receiver = new TextPrefab(fontSize: 34) { Weight = Weight.Bold };
        var digits = new TextPrefab(fontSize: 64) { Weight = Weight.Bold, Color = Look.DarkGreen };
        receiver.SetText(LocalizationManager.GetFormatted("account.stand_in_text_for", phone));
        digits.SetText(code);
        var words = new Column { Grow = 1, Children = [new TextPrefab("account.stand_in_text", Look.Small) { Color = Look.SoftInk }, receiver] };
        Add(new Row { Gap = 24, Children = [new Image("speech") { Width = 88, Height = 88 }, words, digits] });
    }

    /// <summary>Takes the place of the one before.</summary>
    public static void Show(string phone, string code)
    {
        Host.Root.Find<TextMessageCard>()?.Destroy();
        var card = Host.Root.Add(new TextMessageCard(phone, code) { Offset = aboveWindow });
        card.MoveTo(default, 0.35, Ease.OutBack).OnRealTime();
        card.After(MaxStaySeconds, card.Leave, ClockKind.Real);
    }

    /// <summary>Another's message may have taken its place meanwhile, and stays.</summary>
    public static void Dismiss(string usedCode)
    {
        if (Host.Root.Find<TextMessageCard>() is { } card && card.code == usedCode)
            card.Leave();
    }

    void Leave() => this.MoveTo(aboveWindow, 0.2, Ease.InQuad).OnRealTime().Then(Destroy);
}
