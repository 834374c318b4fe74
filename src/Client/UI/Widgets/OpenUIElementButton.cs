/*
 * Hooks itself to its parent's press when it is created, and at each press finds the screen's
 * class by reflection. The fields are read only then, so they may be set after creation. A parent
 * that is not a Pressable, or a name that fits no class, is logged and opens nothing.
 */
namespace Brelta.Client;

/// <summary>Makes the button in which it stands open a screen that is known only by the name of its class.</summary>
[Spare]
public sealed class OpenUIElementButton : Node
{
    public enum UIType { Panel, Popup }

    public string elementName = "";
    public UIType uIType;
    public bool keepLastPanel;
    public bool showOnTop;

    public OpenUIElementButton() => Floats = true;

    protected override void OnCreated()
    {
        if (Parent is Pressable button)
            button.Pressed += OpenUIElement;
        else
            Log.Error(nameof(OpenUIElementButton), $"{Parent?.Name} is no button.");
    }

    public void OpenUIElement()
    {
        var kind = uIType == UIType.Popup ? typeof(Popup) : typeof(Panel);
        // The name is case-sensitive and must belong to a true subclass: "Panel" itself is
        // refused.
        if (kind.Assembly.GetType($"{kind.Namespace}.{elementName}") is not { } screen || !screen.IsSubclassOf(kind))
            Log.Error(nameof(OpenUIElementButton), $"There is no {kind.Name} class called \"{elementName}\".");
        else if (ClientCoordinator.Instance is { } coordinator)
            Host.Run(() => uIType == UIType.Popup ? coordinator.OpenPopup(screen, showOnTop) : (Task)coordinator.OpenPanel(screen, keepLastPanel));
    }
}
