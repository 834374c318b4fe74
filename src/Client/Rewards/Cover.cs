namespace Brelta.Client;

/// <summary>Keeps the room of something that is not ready to be seen or pressed, and shows a faint picture in its place.</summary>
public sealed class Cover : Stack
{
    readonly Node content;
    readonly Image sign;

    public Cover(string picture, Node content)
    {
        (this.content = Add(content)).Alpha = 0;
        sign = Add(new Image(picture) { Floats = true, Place = Place.Center(240, 240), Alpha = 0.25f });
    }

    public void Lift() => (content.Alpha, sign.Active) = (1, false);
}
