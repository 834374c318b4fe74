namespace Brelta.Client;

/// <summary>How far a player has come in one event that runs.</summary>
public sealed class ProfileEventSection : RowCard
{
    public readonly TextPrefab title, status = new(fontSize: 32) { Weight = Weight.Bold };
    readonly Image icon;

    /// <param name="name">The key of the title that stands where the event has none.</param>
    public ProfileEventSection(string picture, string name)
    {
        Height = 104;
        Active = false;
        Blocks = false;
        Line.Add(icon = new Image(picture) { Width = 68, Height = 68 }, title = new TextPrefab(name, 34) { Weight = Weight.Bold, Grow = 1 }, status);
    }

    /// <param name="progress">Null for a player who takes no part.</param>
    public void Show(string? eventTitle, string? progress)
    {
        Active = true;
        if (!string.IsNullOrEmpty(eventTitle))
            title.SetText(eventTitle);
        status.SetText(progress ?? LocalizationManager.Get("profile.event_not_member"));
        icon.Grey = progress is null;
        Pale = progress is null;
        status.Color = progress is null ? Look.SoftInk : Look.DarkGreen;
    }
}
