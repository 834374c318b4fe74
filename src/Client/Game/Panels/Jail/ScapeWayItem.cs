namespace Brelta.Client;

/// <summary>One way out of jail. Closed ways can be pressed too, and say why they are closed. The row can't: it comes to lie where the die was.</summary>
public sealed class ScapeWayItem : RowCard
{
    readonly TextPrefab detail = new(fontSize: 42) { Weight = Weight.Bold, Color = Look.Price };
    public readonly Button okButton;
    Action? action;
    string refusal = "";

    public ScapeWayItem(string picture, string key, string buttonKey)
    {
        Height = 132;
        okButton = new Button(buttonKey, Tone.Green, size: ButtonSize.Small) { Width = 210, Pressed = ClickOnButton };
        Line.Add(new Image(picture) { Width = 76, Height = 76 }, new TextPrefab(key) { Grow = 1, Weight = Weight.Bold, MinFontSize = Look.Tiny }, detail, okButton);
    }

    public string Detail { set => detail.SetText(value); }

    public bool IsActive { get; private set; }

    public void SetAction(Action callback, string refusalKey) => (action, refusal) = (callback, refusalKey);

    public void SetActive(bool active)
    {
        IsActive = active;
        okButton.Refused = !active;
        Line.Children[0].Alpha = active ? 1 : 0.4f;
    }

    void ClickOnButton()
    {
        if (IsActive)
            action?.Invoke();
        else
            ErrorHandler.Instance?.TypeError(LocalizationManager.Get(refusal));
    }
}
