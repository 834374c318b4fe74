/*
 * Stacks a bold sender name above a wrapping text inside a card; SetText fills both at once and
 * takes the content first, although the name stands on top.
 */
namespace Brelta.Client;

/// <summary>What somebody wrote, under their name.</summary>
[Spare]
public class MassageBox : Card
{
    public readonly TextPrefab senderNameText = new(fontSize: Look.Small) { Weight = Weight.Bold, Color = Look.SoftInk };
    public readonly TextPrefab contentText = new() { Wrap = true };

    public MassageBox() => Add(new Column { Gap = 8, Children = [senderNameText, contentText] });

    public virtual void SetText(string content, string senderName)
    {
        contentText.SetPlayerText(content);
        senderNameText.SetPlayerText(senderName);
    }
}
