namespace Brelta.Client;

/// <summary>The home screen of a connected player.</summary>
public partial class HomePanel : Panel
{
    public Task UpdateFreeGifts() => Task.CompletedTask;
}
