/*
 * Shows a plate in gold, silver or bronze for a place from 1 to 3. It starts hidden; ShowPlace
 * sets its colours and text, and Draw paints it.
 */
namespace Brelta.Client;

/// <summary>The plate of the three players who have the most cups.</summary>
public sealed class ProfileGlobalRankBadge : Row
{
    readonly TextPrefab rankText = new(fontSize: Look.Small) { Weight = Weight.Bold };
    readonly Image crown = new("icon-crown") { Width = 44, Height = 44 };
    Tone metal = Tone.Gold;

    public ProfileGlobalRankBadge()
    {
        Height = 72;
        Gap = 10;
        Along = Align.Center;
        Padding = new Edges(20, 0, 24, 6);
        Active = false;
        Add(crown, rankText);
    }

    public static string KeyForPlace(int place) => place switch { 3 => "profile.global_rank_3rd", 2 => "profile.global_rank_2nd", _ => "profile.global_rank_1st" };

    public void ShowPlace(int place)
    {
        // Any other place hides the plate. The fallbacks of MetalOf and KeyForPlace are then set
        // too, but not seen.
        Active = place is >= 1 and <= 3;
        metal = Medal.MetalOf(place);
        crown.Tint = metal.Text;
        rankText.Color = metal.Text;
        rankText.SetLocalizedText(KeyForPlace(place));
        Redraw();
    }

    protected override void Draw(Painter painter)
    {
        painter.Fill(Area, metal.Edge, Look.RowRadius);
        // Six units shorter than the edge below it, which stays visible as a rim.
        painter.Fill(Area with { Height = Size.Y - 6 }, metal.Body, Look.RowRadius);
    }
}
