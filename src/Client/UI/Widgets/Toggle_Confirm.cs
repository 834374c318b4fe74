namespace Brelta.Client;

/// <summary>A line to be ticked, such as "I have read this". A press anywhere on it counts.</summary>
public sealed class Toggle_Confirm : RowCard
{
    readonly TextPrefab labelText = new() { Grow = 1, Wrap = true };
    readonly Toggle toggle = new();

    public Toggle_Confirm()
    {
        Line.Add(labelText, toggle);
        Pressed = Toggle;
    }

    public void SetState(bool active) => toggle.IsOn = active;

    public bool GetState() => toggle.IsOn;

    public void Toggle() => SetState(!GetState());

    public void ResetOff() => SetState(false);

    public void SetLabel(string? text)
    {
        if (!string.IsNullOrEmpty(text))
            labelText.SetText(text);
    }
}
