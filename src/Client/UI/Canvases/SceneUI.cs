using Brelta.Engine;

namespace Brelta.Client;

/// <summary>All that a scene needs to show screens. Every scene has one, in front of its own things.</summary>
public sealed class SceneUI : Node
{
    public SceneUI() => Add(new PanelUICanves(), new PopupUICanves(), new ClientCoordinator());
}
