namespace Brelta.Client;

/// <summary>A button with a picture alone.</summary>
public class IconButton : Button
{
    public IconButton(string picture, Tone tone, float size = 110) : base(null, tone, picture)
    {
        Width = size;
        Height = size;
        Label.Active = false;
        Icon!.Width = size * 0.56f;
        Icon.Height = size * 0.56f;
        // Plain icons take the colour that a text would have.
        if (picture.StartsWith("icon-", StringComparison.Ordinal))
            Icon.Tint = tone.Text;
    }

    /// <param name="tone">Null keeps its colour.</param>
    public void Restyle(Picture picture, Tone? tone)
    {
        Icon!.Picture = picture;
        if (tone is not null)
            Recolor(tone);
    }
}
