namespace Brelta.Gallery;

/// <summary>Lifelike texts for the pages, in the language that is drawn. What the game itself says has its key in content/texts.</summary>
static class Say
{
    public static string In(string persian, string english) => LocalizationManager.IsRightToLeft ? persian : english;

    public static TextPrefab Text(string persian, string english, float size = Look.Body) => new TextPrefab(fontSize: size).Saying(persian, english);

    public static T Saying<T>(this T label, string persian, string english) where T : TextPrefab
    {
        label.SetText(In(persian, english));
        return label;
    }

    public static Button Button(string persian, string english, Tone tone, string? picture = null, ButtonSize size = ButtonSize.Normal)
    {
        var button = new Button(null, tone, picture, size) { Pressed = () => { } };
        button.Label.Saying(persian, english);
        return button;
    }
}
