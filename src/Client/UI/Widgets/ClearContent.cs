namespace Brelta.Client;

/// <summary>Empties a container.</summary>
public sealed class ClearContent(Node content)
{
    public void ClearChildren()
    {
        foreach (var child in content.Children.Reverse().ToArray())
            child.Destroy();
    }
}
