namespace Brelta.Client;

/// <summary>Says that a press leads on. It points the way in which the language is read.</summary>
public sealed class Chevron : Image
{
    public Chevron(float size, Color color) : base(LocalizationManager.IsRightToLeft ? "icon-chevron-left" : "icon-chevron-right")
    {
        Width = size;
        Height = size;
        Tint = color;
    }
}
