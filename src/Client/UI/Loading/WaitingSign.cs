namespace Brelta.Client;

/// <summary>The spinner, alone or on a card that says what is awaited. Over a board, a bare die would look like a roll.</summary>
sealed class WaitingSign : Column
{
    readonly TextPrefab caption = new("game.reconnecting", Look.Heading) { Color = Color.White, Weight = Weight.Bold, Align = TextAlign.Center, Active = false };

    public WaitingSign()
    {
        Width = 720;
        Gap = 24;
        Across = Align.Center;
        Padding = new Edges(40, 40, 40, 40);
        Add(new LoadingSpinner(), caption);
    }

    public bool SaysReconnecting
    {
        get => caption.Active;
        set
        {
            caption.Active = value;
            Redraw();
        }
    }

    protected override void Draw(Painter painter)
    {
        if (!SaysReconnecting)
            return;
        painter.Fill(Area, Look.Teal, Look.SheetRadius);
        painter.Fill(Area.Grown(-6), Look.Night, Look.SheetRadius - 6);
    }
}
