namespace Brelta.Client;

/// <summary>A mission's picture on a disc, which turns green and gets a tick when it is done.</summary>
public sealed class MissionMedal : Node
{
    readonly Image picture = new() { Place = Place.Fill(24) };
    readonly Image tick = new("check") { Place = Place.BottomEnd(50, 50, -4, -4), Active = false };

    public MissionMedal()
    {
        Width = 128;
        Height = 128;
        Add(picture, tick);
    }

    public bool IsCompleted { get => tick.Active; set { tick.Active = value; Redraw(); } }

    public void Show(string name) => picture.Picture = Host.Content.Picture(name);

    protected override void Draw(Painter painter)
    {
        painter.Circle(Area.Center, Size.X / 2, (IsCompleted ? Tone.Green : Tone.Gold).Body);
        painter.Circle(Area.Center, Size.X / 2 - 9, Color.White);
    }
}
