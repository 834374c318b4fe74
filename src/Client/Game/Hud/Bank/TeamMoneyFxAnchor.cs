using System.Numerics;

namespace Brelta.Client;

/// <summary>A team's safe with the money of the team.</summary>
public sealed class TeamMoneyFxAnchor : Node
{
    const float WholeWidth = 136;
    const float SafeHeight = 118;
    const float WholeHeight = 174;
    const float HolderHeight = 52;

    readonly Counter teamMoneyText = new() { Weight = Weight.Bold, FontSize = 36, Align = TextAlign.Center, MinFontSize = Look.Tiny, Place = Place.Fill(8, 0) };
    readonly Image brokeWarningObject = new("warning") { Place = Place.BottomCenter(50, 50, y: HolderHeight - 12), Active = false };

    /// <param name="x">How far to the side of the bank it stands.</param>
    public TeamMoneyFxAnchor(float x)
    {
        Place = Place.TopCenter(WholeWidth, WholeHeight, x, Bank.Top);
        ProfileAnchor = Add(new Node { Place = Place.Top(SafeHeight) });
        // On the outer corner: above the safe pass the lines of the event log.
        CrownContainer = Add(x < 0 ? new Node { Place = Place.TopStart(0, 0, 10, 12), Turn = -24 } : new Node { Place = Place.TopEnd(0, 0, 10, 12), Turn = 24 });
        Add(new Node { Place = Place.Bottom(HolderHeight), Children = [teamMoneyText] });
        Add(brokeWarningObject);
        PopupScoreManager = Add(new PopupScoreManager { Place = Place.TopCenter(0, 0, y: WholeHeight + 20) });
    }

    /// <summary>Where the bills of the team leave and arrive.</summary>
    public Node ProfileAnchor { get; }

    public Node CrownContainer { get; }

    public PopupScoreManager PopupScoreManager { get; }

    public PlayerColorType Team { get; set { field = value; Redraw(); } } = PlayerColorType.Blue;

    /// <summary>The team is running out of money.</summary>
    public bool HasBrokeWarning { get => brokeWarningObject.Active; set => brokeWarningObject.Active = value; }

    public int Money => (int)teamMoneyText.Value;

    /// <summary>An amount that it shows already is not pointed out again.</summary>
    public void ShowMoney(int amount)
    {
        if (amount == teamMoneyText.Value)
            return;
        teamMoneyText.Value = amount;
        teamMoneyText.Beat();
    }

    protected override void Draw(Painter painter)
    {
        var color = Look.Of(Team);
        var dark = Color.Mix(color, Look.DeepNight, 0.45f);
        var safe = new Rect(4, 0, Size.X - 8, SafeHeight - 10);
        painter.Fill(new Rect(safe.X + 14, safe.Bottom - 4, 26, 12), dark, 5);
        painter.Fill(new Rect(safe.Right - 40, safe.Bottom - 4, 26, 12), dark, 5);
        painter.Shadow(safe.MovedBy(new(0, 6)), 24, 18, Look.Shadow);
        painter.Fill(safe, new Brush(color, Color.Mix(color, dark, 0.6f)), 24);
        var door = safe.Grown(-13);
        painter.Fill(door, new Brush(Color.Mix(color, Color.White, 0.35f), color), 14);
        painter.Outline(door, dark.Fade(0.7f), 4, 14);
        painter.Circle(door.Center, 25, dark);
        painter.Circle(door.Center, 19, new Brush(Color.White, Look.Cream));
        painter.Fill(SeatSign.Of(Team, door.Center, 12)!, dark);

        var holder = new Rect(0, Size.Y - HolderHeight, Size.X, HolderHeight);
        painter.Fill(holder, dark, HolderHeight / 2);
        painter.Fill(holder.Grown(-4), new Brush(Color.White, Look.Cream), HolderHeight / 2 - 4);
    }

    protected override Rect DrawnArea => Area.Grown(24);
}
