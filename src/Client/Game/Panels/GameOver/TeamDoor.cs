namespace Brelta.Client;

/// <summary>One half of the wall behind the standings of two teams.</summary>
public sealed class TeamDoor : Node
{
    readonly Background wall = new(Background.Match);

    public TeamDoor() => Add(wall);

    public PlayerColorType Team
    {
        get;
        set
        {
            field = value;
            var color = Look.Of(value);
            wall.Color = new Brush(Color.Mix(color, Look.Night, 0.35f), Color.Mix(color, Look.DeepNight, 0.6f));
        }
    }
}
