namespace Brelta.Client;

/// <summary>A line to be ticked, such as "I have read this".</summary>
public sealed class Toggle_Confirm : RowCard
{
    readonly Node activeObject;
    readonly Node disActiveObj;
    readonly TextPrefab labelText;

    public Toggle_Confirm() : this(
        new Image("icon-check-circle") { Width = 60, Height = 60, Tint = Look.Green },
        new Image("icon-minus-circle") { Width = 60, Height = 60, Tint = Look.Grey },
        new TextPrefab { Grow = 1, Wrap = true })
    { }

    Toggle_Confirm(Node on, Node off, TextPrefab label) : base(on, off, label)
    {
        (activeObject, disActiveObj, labelText) = (on, off, label);
        Pressed = Toggle;
        SetState(false);
    }

    public bool isActive { get; private set; }

    public void SetState(bool active)
    {
        isActive = active;
        activeObject.Active = active;
        disActiveObj.Active = !active;
    }

    public void Toggle() => SetState(!isActive);

    public void ResetOff() => SetState(false);

    public void SetLabel(string? text)
    {
        if (!string.IsNullOrEmpty(text))
            labelText.SetText(text);
    }

    public bool GetState() => isActive;
}
