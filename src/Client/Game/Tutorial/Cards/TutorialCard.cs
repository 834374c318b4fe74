/*
 * Lays out a card of fixed width with text, picture and button, lets a character float above its
 * top edge, and works out where the card stands in the window. TutorialUIManager fills in a step's
 * content first and then calls KeepClearOf, because the card's height is measured from that
 * content. The place is not followed up by itself, so it has to be computed again when the
 * content, the lifted controls or the window change.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>What the parrot says: a speech bubble with a picture and, where nothing else is to be done, a button.</summary>
public sealed class TutorialCard : Column
{
    const float CharacterSize = 210;
    const float CharacterAbove = 150;
    const float FromEdge = 40;

    static readonly Brush paper = new(Color.White, Look.Cream);

    public readonly TextPrefab tutorialText = new(fontSize: 42) { Wrap = true, Grow = 1, LineHeight = 1.45f };
    public readonly Image tutorialImage = new() { Width = 150, Height = 150 };
    public readonly Button nextStepButton = new("tutorial.next", Tone.Green) { Width = 420 };
    public readonly Image character = new("parrot") { Floats = true, Place = Place.TopStart(CharacterSize, CharacterSize, 30, -CharacterAbove) };

    public TutorialCard()
    {
        Width = 920;
        Gap = 30;
        Padding = new Edges(48, 84, 48, 44);
        Across = Align.Center;
        Blocks = true;
        // The 824 is the card's width of 920 less the padding of 48 on either side; change them
        // together.
        Add(new Row { Gap = 32, Width = 824, Children = [tutorialText, tutorialImage] }, nextStepButton, character);
    }

    /// <summary>Stands where it leaves free what it talks about, and in a wide window close to the part of it that matters most.</summary>
    public void KeepClearOf(Rect shown, Vector2 focus, Vector2 window)
    {
        var height = Measure(new Vector2(Width!.Value, float.PositiveInfinity)).Y;
        // A wide window has room at the side.
        var beside = Width.Value + FromEdge;
        var fitsLeft = shown.X >= beside + FromEdge;
        var fitsRight = window.X - shown.Right >= beside + FromEdge;
        if (!shown.IsEmpty && window.X > window.Y && (fitsLeft || fitsRight))
        {
            // Where both sides fit, the left one wins unless the focus lies more than 40 to the
            // right of the window's middle.
            var x = fitsRight && (!fitsLeft || focus.X > window.X / 2 + FromEdge) ? shown.Right + FromEdge : shown.X - beside;
            var y = Math.Clamp(focus.Y - height / 2, CharacterAbove + FromEdge, window.Y - height - FromEdge);
            // TopCenter counts from the middle: in a window 2400 wide, x = 1400 puts the card's
            // middle at 1860, which is 660 from 1200.
            var fromMiddle = x + (Width.Value - window.X) / 2;
            Place = Place.TopCenter(Width.Value, height, Parent is { RightToLeft: true } ? -fromMiddle : fromMiddle, y);
            return;
        }

        var above = shown.Y - CharacterAbove - FromEdge;
        var below = window.Y - shown.Bottom - CharacterAbove;
        var top = shown.IsEmpty ? (window.Y - height) / 2
            : below >= height + FromEdge || below >= above ? Math.Min(shown.Bottom + CharacterAbove + FromEdge, window.Y - height - FromEdge)
            : CharacterAbove + FromEdge;
        Place = Place.TopCenter(Width.Value, height, y: top);
    }

    protected override void Draw(Painter painter)
    {
        painter.Shadow(Area.MovedBy(new(0, 14)), Look.SheetRadius, 50, Look.Shadow);
        painter.Fill(Area, paper, Look.SheetRadius);
        painter.Outline(Area.Grown(-7), Look.Gold, 6, Look.SheetRadius - 7);
    }

    protected override Rect DrawnArea => Area.Grown(74);
}
