namespace Brelta.Client;

/// <summary>An amount beside its picture, such as the player's coins. With <see cref="Node.Pressed"/> it shows a plus and leads to more.</summary>
public sealed class Pill : Pressable
{
    readonly Image plus = new("icon-plus-circle") { Width = 48, Height = 48, Tint = Look.Gold };

    public Pill(string picture, float height = 84)
    {
        Height = height;
        Counter = new Counter { FontSize = height * 0.45f, Color = Color.White, Weight = Weight.Bold, Align = TextAlign.Center, Grow = 1 };
        Icon = new Image(picture) { Width = height * 0.72f, Height = height * 0.72f };
        Add(new Row { Gap = 14, Padding = new Edges(height * 0.14f, 0, height * 0.2f, 0), Children = [Icon, Counter, plus] });
    }

    public Image Icon { get; }

    public Counter Counter { get; }

    protected override void OnEnabled() => plus.Active = Pressed is not null;

    protected override void Draw(Painter painter) => painter.Fill(Area, Look.Glass, Size.Y / 2);
}
