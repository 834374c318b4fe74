/*
 * Switches the deck between resting and ready to draw. ActiveCard sets the click handler and the
 * swaying together, and a click turns both off before it asks the manager given to Initialize for
 * a card.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The chance deck that lies on the board. It sways while a card can be drawn.</summary>
public sealed class ChanceCard : Node
{
    public new const float Width = 100;
    public new const float Height = 130;
    const float Sway = 5;
    const double SwaySeconds = 0.35;

    internal static readonly Brush Back = new(Color.Parse("#FFD262"), Color.Parse("#F2A227"));
    readonly Picture question = Host.Content.Picture("question");
    ChanceCardManager? manager;

    public bool isActive;

    public void Initialize(ChanceCardManager deck) => manager = deck;

    public void ActiveCard(bool active)
    {
        if (isActive == active)
            return;
        isActive = active;
        Pressed = active ? ClickOnCard : null;
        // The old tween must end first, or it would go on turning the deck after the angle is set
        // below.
        Host.Tweens.Kill(this);
        Turn = active ? -Sway : 0;
        if (active)
            this.TurnTo(Sway, SwaySeconds, Ease.InOutSine).Repeat(how: Loop.Yoyo);
    }

    void ClickOnCard()
    {
        // Takes the click handler away before drawing, so a second click can't draw again.
        ActiveCard(false);
        manager?.DrawCard();
    }

    protected override void Draw(Painter painter)
    {
        // Painted from the back: depth 2 lies 8 right and 10 down, depth 0 on Area itself.
        for (var depth = 2; depth >= 0; depth--)
        {
            var place = Area.MovedBy(new Vector2(depth * 4, depth * 5));
            painter.Fill(place.MovedBy(new Vector2(0, 4)), Look.Shadow, 16);
            painter.Fill(place, Back, 16);
            painter.Outline(place, Color.White, 5, 16);
        }

        painter.Picture(question, Area.Grown(-28));
    }

    /// <summary>
    /// The lowest shadow reaches 14 below Area, so more than Area is drawn on.
    /// </summary>
    protected override Rect DrawnArea => Area.Grown(20);
}
