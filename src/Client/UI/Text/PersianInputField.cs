namespace Brelta.Client;

/// <summary>Repeats in a label what is typed into a field.</summary>
[Spare]
public sealed class PersianInputField(TextField inputField, TextPrefab textInput) : Node
{
    protected override void OnCreated() => inputField.Changed += ValueUpdated;

    public void ValueUpdated(string text) => textInput.SetPlayerText(text);

    protected override void OnDestroyed() => inputField.Changed -= ValueUpdated;
}
