/*
 * Draws two upright bars and two rungs between invite rows, white if the step they lead to is
 * claimed and wood-coloured if not.
 */
namespace Brelta.Client;

/// <summary>The piece of ladder that leads to a step.</summary>
public sealed class InviteSeprator : Node
{
    static readonly Color wood = Color.Parse("#A64807");

    readonly Color color;

    public InviteSeprator(InviteRewardItemStatus leadsTo) => (Height, color) = (52, leadsTo == InviteRewardItemStatus.Recieved ? Color.White : wood);

    protected override void Draw(Painter painter)
    {
        // Centres the piece on the medal: 28 + (132 - 76) / 2 = 56 from the start edge.
        const float Wide = 76, Bar = 11, FromStart = 28 + (InviteRewardItem.PictureSize - Wide) / 2;
        // Mirrored for right-to-left: at a width of 900, x is 900 - 56 - 76 = 768.
        var x = RightToLeft ? Size.X - FromStart - Wide : FromStart;
        painter.Fill(new Rect(x, 0, Bar, Size.Y), color);
        painter.Fill(new Rect(x + Wide - Bar, 0, Bar, Size.Y), color);
        painter.Fill(new Rect(x, Size.Y * 0.2f, Wide, Bar * 0.8f), color);
        painter.Fill(new Rect(x, Size.Y * 0.64f, Wide, Bar * 0.8f), color);
    }
}
