namespace Brelta.Client;

/// <summary>The home screen of a connected player.</summary>
public partial class HomePanel : Panel
{
    public override bool IsHome => true;

    public Task UpdateFreeGifts() => Task.CompletedTask;
}
