/*
 * Destroys the children of the node given at construction, on demand.
 */
namespace Brelta.Client;

/// <summary>Empties a container.</summary>
[Spare]
public sealed class ClearContent(Node content)
{
    public void ClearChildren() => content.DestroyChildren();
}
