namespace Brelta.Client;

/// <summary>Things that are shown and hidden together wherever they stand.</summary>
public sealed class ObjectsPack(params Node?[] gameObjects)
{
    public void SetActive(bool isActive)
    {
        foreach (var thing in gameObjects)
            thing.Live()?.Active = isActive;
    }
}
